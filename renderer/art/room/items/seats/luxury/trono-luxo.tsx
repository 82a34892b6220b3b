/*
 * Draws a jewelled throne as SVG in two pieces, so that a seated pet can sit between them. The
 * larger piece defines its gradients first, then paints glow, metal, velvet, gems and twinkles
 * from back to front, since later shapes cover earlier ones. The armrests come from a second
 * component that reads the same colour slots but shares no gradient with the first. The variant
 * decides between crown and spikes and picks some of the gem colours.
 */
import { useId } from 'react'
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  GroundShadow,
  Linear,
  Oval,
  Radial,
  Shape,
  times,
  TwinkleDot,
  url,
} from '../../../../kit/index.ts'
import { FacetGem, MetalSheenGradient } from '../../../blocks/luxury.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const EDGE = '#00000055'
const RUBY = '#ef4444'

const BACK = 'M18 122V84Q18 72 30 72Q34 62 44 66Q50 60 56 66Q66 62 70 72Q82 72 82 84V122Z'
const PANEL = 'M24 120V86Q24 78 33 78Q37 70.6 46 74Q50 70 54 74Q63 70.6 67 78Q76 78 76 86V120Z'
/**
 * One outline round both the apron and the rail under it. It has to match the two sheen shapes
 * drawn later, the apron from y 119 to 127 and the box from x 14 to 86 down to y 134, or the flat
 * colour would stick out or leave gaps.
 */
const APRON_AND_RAIL = 'M16 119H84L87 127H86V134H14V127H13Z'
/**
 * The folds bend at the velvet's buttons: (32, 88), (38, 98) and (44, 108) are the first buttons
 * of a fold line. Move the button grid and this path must follow.
 */
const PLEATS = 'M32 88L38 98L44 88L50 98L56 88L62 98L68 88M38 98L44 108L50 98L56 108L62 98'

/**
 * Heights are y values, so a smaller tip is a taller spike. The middle one runs from 70 up to 52.
 */
const SPIKES = [
  { x: 28, base: 72, tip: 61 },
  { x: 39, base: 72, tip: 58 },
  { x: 50, base: 70, tip: 52 },
  { x: 61, base: 72, tip: 58 },
  { x: 72, base: 72, tip: 61 },
]

function Crown({ metal }: { metal: string }) {
  return (
    <>
      <Shape d="M36 70L40 60L45 66L50 57L55 66L60 60L64 70Z" fill={metal} stroke={EDGE} sw={0.5} />
      {each(
        [
          [40, 59, 1.4],
          [60, 59, 1.4],
          [50, 56, 1.7],
        ],
        ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill="#fff7c2" />
        ),
      )}
    </>
  )
}

/**
 * Each spike is 8 wide, so the one at x 50 stands on 46 to 54. The white facet line at the end is
 * fixed to that middle spike and does not follow the table.
 */
function Spikes({ color }: { color: string }) {
  return (
    <>
      {each(SPIKES, ({ x, base, tip }) => (
        <Shape
          d={`M${x - 4} ${base}L${x} ${tip}L${x + 4} ${base}Z`}
          fill={color}
          stroke="#ffffffaa"
          sw={0.4}
        />
      ))}
      <Shape d="M50 68V52L46 66" stroke="#fff" sw={0.5} o={0.8} />
    </>
  )
}

export function TronoLuxoArt({ c: [metalColor, velvetColor, gem], uid, variant }: RoomArtProps) {
  const metal = { fill: url(`${uid}m`), stroke: EDGE, sw: 0.5 }
  const velvet = url(`${uid}v`)
  // Gold swaps the spikes for the crown and makes the centre gem ruby.
  const golden = variant === 'ouro'
  return (
    <g>
      <MetalSheenGradient id={`${uid}m`} c={metalColor} />
      <Linear
        id={`${uid}v`}
        stops={[
          [0, velvetColor],
          [1, '#000', 0.55],
        ]}
      />
      <Radial id={`${uid}h`} cy={0.4} r={0.6} stops={glowStops(gem, 0.5)} />
      <GroundShadow cx={50} cy={145} rx={40} ry={3.6} o={0.32} />
      <Oval x={50} y={96} rx={44} ry={38} fill={url(`${uid}h`)}>
        <Fade v={[0.6, 1, 0.6]} d={3.6} />
      </Oval>

      {/* The sheen is partly clear: without this, wall and floor would show through the metal. */}
      {each([BACK, APRON_AND_RAIL], (part) => (
        <Shape d={part} fill={metalColor} />
      ))}
      <Shape d={BACK} {...metal} sw={0.6} />
      {each([velvetColor, velvet], (fill) => (
        <Shape d={PANEL} fill={fill} />
      ))}
      {each([4, 3, 4], (buttons, row) =>
        times(buttons, (button) => (
          <Dot x={32 + 6 * (row % 2) + 12 * button} y={88 + 10 * row} r={0.9} fill={metalColor} o={0.85} />
        )),
      )}
      <Shape d={PLEATS} stroke="#00000033" sw={0.35} />
      {golden ? <Crown metal={metal.fill} /> : <Spikes color={metalColor} />}
      <FacetGem x={50} y={70} r={4.4} c={golden ? RUBY : gem} />
      {each([30, 70], (x) => (
        <FacetGem x={x} y={76} r={2.4} c={variant === 'ametista' ? '#f0abfc' : '#38bdf8'} />
      ))}

      <Shape d="M16 119H84L87 127H13Z" {...metal} />
      <Box x={14} y={127} w={72} h={7} r={1.2} {...metal} />
      <Shape d="M18 134L15 145H24L27 134Z" {...metal} />
      <Shape d="M82 134L85 145H76L73 134Z" {...metal} />
      <Oval x={50} y={119.5} rx={30} ry={4.4} fill={velvet} stroke={metalColor} sw={0.6} />
      {each([26, 38, 50, 62, 74], (x) => (
        <FacetGem x={x} y={130.5} r={1.7} c={x === 50 ? RUBY : gem} />
      ))}
      <TwinkleDot x={24} y={70} r={4} />
      <TwinkleDot x={78} y={64} r={3.2} begin={1.1} />
      <TwinkleDot x={50} y={58} r={3.6} begin={0.5} />
      <TwinkleDot x={16} y={112} r={2.6} begin={1.8} />
      <TwinkleDot x={84} y={124} r={2.8} begin={2.3} />
    </g>
  )
}

/** The armrests, for a layer over the seated pet: it needs the scene's view box and the throne's transform. */
export function LuxuryThroneFront({ c: [metal, , knob] }: { c: VariantColors }) {
  // No uid is passed in here, so the gradient gets an id of its own; two thrones on one page then
  // keep separate sheens.
  const sheen = useId()
  return (
    <g>
      <MetalSheenGradient id={sheen} c={metal} />
      <BothSides x={50}>
        <Shape
          d="M89 127V107Q89 100 82 100H77.5a3.5 3.5 0 0 0 0 7H81V127Z"
          fill={url(sheen)}
          stroke={EDGE}
          sw={0.5}
        />
        <Dot x={77} y={103.5} r={2.2} fill={knob} stroke="#00000044" sw={0.3} />
      </BothSides>
    </g>
  )
}
