/*
 * Draws a golden throne in front of a turning sun, with wheat, pumpkins and flames around it.
 * Small helpers draw the sun, a pumpkin and an armrest about their own origin, and the exported
 * component places them and hands down the paints. Later elements cover earlier ones, so the order
 * runs from sun to back, wheat, seat, armrests and sparkles. Gradient ids are built from uid,
 * which keeps several thrones on a page apart.
 */
import {
  AnimAttr,
  At,
  BothSides,
  Box,
  Dot,
  each,
  glowStops,
  GroundShadow,
  Linear,
  Oval,
  path,
  Radial,
  seriesPath,
  Shape,
  SIDES,
  times,
  Turning,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { WheatEar } from '../../../../kit/wheat-ear.tsx'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Spread into the wheat ears around the throne. The top ear sets its own fill after the spread,
 * and that later prop wins, leaving just the dark tone shared.
 */
const RIPE_WHEAT = { fill: '#fde047', dark: '#92400e' }

/**
 * Twelve rays at 30 degrees close the circle. They reach from 22 to 33 units out, so their tips
 * still show when the halo swells from 23 to 28. The caller supplies the gradient id because ids
 * are global to the page.
 */
function Sun({ glow }: { glow: string }) {
  return (
    <At x={50} y={84}>
      <Radial id={glow} stops={glowStops('#fff1a8', 0.8, '#fbbf24')} />
      <Dot r={23} fill={url(glow)}>
        <AnimAttr a="r" v={[23, 28, 23]} d={4} />
      </Dot>
      <Turning v={[0, 360]} d={40}>
        {times(12, (ray) => (
          <Shape d="M0-22L1.6-30L0-33L-1.6-30Z" fill="#fbbf24" o={0.85} turn={30 * ray} />
        ))}
      </Turning>
    </At>
  )
}

/**
 * The centre sits at 139 with a vertical radius of 7, which puts the bottom at 146, the height of
 * the throne's ground shadow.
 */
function Pumpkin({ x }: { x: number }) {
  return (
    <At x={x} y={139}>
      <Oval rx={8} ry={7} fill="#f97316" stroke="#9a3412" sw={0.6} />
      {each(SIDES, (side) => (
        <Oval x={3 * side} rx={2.2} ry={6.6} stroke="#9a3412" sw={0.4} />
      ))}
      <Oval x={-3} y={-3} rx={1.6} ry={1} fill="#fff" o={0.35} />
    </At>
  )
}

/**
 * Moving the origin to x first lets the mirrored ear and eye fall on both sides of the post rather
 * than of the whole throne. The flames above use the same x values, 10 and 90, so they have to
 * move along with the armrests.
 */
function Armrest({ x, gold, ears }: { x: number; gold: string; ears: string }) {
  return (
    <At x={x}>
      <Box x={-3.4} y={106} w={6.8} h={17} r={2.4} fill={gold} stroke="#78350f" sw={0.7} />
      <Dot y={103} r={5} fill={gold} stroke="#78350f" sw={0.6} />
      <BothSides>
        <Shape d="M4.2 100.4L5 95.6L1.6 98.4Z" fill={ears} stroke="#78350f" sw={0.3} />
        <Dot x={1.6} y={102.4} r={0.6} fill="#1c1917" />
      </BothSides>
      <Oval y={105} rx={1.8} ry={1.1} fill="#fff1a8" />
    </At>
  )
}

export function HarvestThroneArt({ c: [deepGold, paleGold, velvet], uid }: RoomArtProps) {
  // Refers to the diagonal gradient defined first in the drawing; the back, crown, seat rail and
  // armrests all share it.
  const gold = url(`${uid}-go`)
  return (
    <g>
      <Linear id={`${uid}-go`} dir="diagonal" stops={[paleGold, deepGold, '#92400e']} />
      <GroundShadow cx={50} cy={146} rx={42} ry={3.8} />
      <Sun glow={`${uid}-su`} />

      <Shape d="M22 118V84Q22 70 34 68L50 63L66 68Q78 70 78 84V118Z" fill={gold} stroke="#78350f" sw={0.9} />
      <Shape
        d="M28 118V86Q28 77 36 75L50 70L64 75Q72 77 72 86V118Z"
        fill={velvet}
        stroke="#450a0a"
        sw={0.6}
      />
      <Shape d="M28 96H72M28 108H72M40 73.6V118M60 73.6V118" stroke="#450a0a" sw={0.5} />
      {each([84, 102], (y) =>
        each([34, 46, 54, 66], (x) => <Dot x={x} y={y} r={1} fill={paleGold} stroke="#78350f" sw={0.25} />),
      )}

      <BothSides x={50}>
        {times(4, (ear) => (
          <WheatEar x={81 + ear} y={116 - 12 * ear} h={14} r={14 + 2 * ear} {...RIPE_WHEAT} />
        ))}
        <WheatEar x={64} y={66} h={13} r={24} {...RIPE_WHEAT} />
      </BothSides>
      <WheatEar x={50} y={63} h={15} {...RIPE_WHEAT} fill="#fff1a8" />
      <Shape d="M41 62L40 53L45 57L50 50L55 57L60 53L59 62Z" fill={gold} stroke="#78350f" sw={0.6} />
      <Dot x={50} y={58} r={1.5} fill="#dc2626" />

      <Shape d="M14 121Q50 114 86 121V126H14Z" fill={velvet} stroke="#450a0a" sw={0.6} />
      <Shape d="M18 121Q50 116 82 121" stroke={paleGold} sw={0.6} />
      <Box x={12} y={126} w={76} h={7} fill={gold} stroke="#78350f" sw={0.8} />
      <Shape
        d={seriesPath(10, (chevron) => path`M${16 + 7.6 * chevron} 126l2.4 3.5l-2.4 3.5`)}
        stroke="#78350f"
        sw={0.45}
      />
      {each([17, 83], (x) => (
        <Pumpkin x={x} />
      ))}
      {each([10, 90], (x) => (
        <Armrest x={x} gold={gold} ears={deepGold} />
      ))}

      <FlameFlicker x={10} y={92} s={0.6} outer="#fbbf24" />
      <FlameFlicker x={90} y={92} s={0.6} outer="#fbbf24" begin={-0.4} />
      <TwinkleStar x={24} y={70} r={1.3} />
      <TwinkleStar x={76} y={66} r={1.3} begin={-0.9} />
      <TwinkleStar x={50} y={44} fill="#fff1a8" begin={-1.5} />
      <TwinkleStar x={6} y={118} fill="#fde047" begin={-0.4} />
      <TwinkleStar x={94} y={116} fill="#fde047" begin={-1.2} />
    </g>
  )
}
