/*
 * Draws a projector table with a hologram floating above it. MesaHologramaArt paints the metal
 * base and the glowing emitter, then hands palette and uid to Hologram, which adds the beam and
 * side panels and places Globe over the middle. The projection follows the base so that its
 * translucent light falls over the metal. Movement comes from animation elements nested in the
 * shapes they change.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimAttr,
  AnimMotion,
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  each,
  Fade,
  glowStops,
  GroundShadow,
  Line,
  Linear,
  Oval,
  Radial,
  Shape,
  Sliding,
  times,
  url,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { discSidePath, ovalLapPath, trapezoidPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The globe's size, from which its clip, grid lines and scrolling land are derived. The scan bar
 * and the orbit have their own numbers and do not follow it.
 */
const RADIUS = 13
/**
 * Three closed outlines between x -11 and 11. They must fit within the globe's width of 26,
 * because the map is repeated at that distance and wider land would overlap its copy.
 */
const LAND =
  'M-11-4Q-9-8.5-5-7.3Q-1.5-6-2.5-3Q-5-2-6 0Q-10.5 0-11-4Z' +
  'M2 3.5Q4 .5 8 1.5Q11 3 10 5.5Q7 8.5 4.5 8Q2 6 2 3.5Z' +
  'M-4 5.5Q-2.5 4-1 5.3Q-1 7-2.8 6.8Z'

/**
 * Passed down unchanged from the table to Hologram and on to Globe.
 */
interface PartProps {
  /**
   * Both parts skip the first colour, which belongs to the metal base.
   */
  c: VariantColors
  /**
   * Prefix for gradient and clip ids. The parts of one table share it, so their suffixes (beam,
   * globe, sphere) have to differ.
   */
  uid: string
}

/** Centred on the origin. */
function Globe({ c: [, light, pale], uid }: PartProps) {
  // Two copies of the land, 26 apart, slide left by 26 in 9 seconds; at the end the second stands
  // where the first began, so the restart does not show. Parallels narrow with height: at y 8 the
  // half width is sqrt(169 - 64), about 10.2. Meridians are ellipses whose rx runs from 13 to 0
  // and back, set 1.6 seconds apart, a third of the 4.8 second cycle, which gives the look of
  // turning. The outline is drawn outside the clip, which would cut its stroke in half.
  return (
    <>
      <Radial
        id={`${uid}-globe`}
        stops={[
          [0, light, 0.1],
          [0.75, light, 0.3],
          [1, pale, 0.55],
        ]}
      />
      <Dot r={RADIUS} fill={url(`${uid}-globe`)} />
      <Clip id={`${uid}-sphere`} shape={<Dot r={RADIUS} />}>
        <Sliding
          v={[
            [0, 0],
            [-2 * RADIUS, 0],
          ]}
          d={9}
        >
          {times(2, (copy) => (
            <At x={2 * RADIUS * copy}>
              <Shape d={LAND} fill={pale} o={0.6} />
            </At>
          ))}
        </Sliding>
        <Box x={-15} y={-13} w={30} h={1.6} fill={pale} o={0.85}>
          <AnimAttr a="y" v={[-13, 12, -13]} d={3.4} />
        </Box>
      </Clip>
      <Dot r={RADIUS} stroke={pale} sw={0.9} />
      {each([-8, 0, 8], (y) => (
        <Oval y={y} rx={Math.sqrt(RADIUS ** 2 - y ** 2)} ry={2.4} stroke={pale} sw={0.5} o={0.7} />
      ))}
      {times(3, (meridian) => (
        <Oval rx={RADIUS} ry={RADIUS} stroke={pale} sw={0.5} o={0.7}>
          <AnimAttr a="rx" v={[RADIUS, 0, RADIUS]} d={4.8} b={1.6 * meridian} />
        </Oval>
      ))}
      <At turn={-18}>
        <Oval rx={21} ry={4} stroke={light} sw={0.8} strokeDasharray="3 2" o={0.9} />
        <Dot r={1.5} fill="#fff">
          <AnimMotion path={ovalLapPath(0, 0, 21, 4, -1)} d={4} />
        </Dot>
      </At>
    </>
  )
}

/**
 * Everything projected lives in one group, so a single Fade can make it flicker as a whole.
 */
function Hologram({ c, uid }: PartProps) {
  // Globe needs the palette as one value, so it is unpacked here and not in the parameters.
  const [, light, pale] = c
  // The beam is wide at the top, x 99 to 141, and narrows to the emitter at 126. Globe is drawn
  // about the origin and moved into place by its wrapper. The bars animate height and y as a pair
  // whose sum stays 17 at each step (3 + 14, 10 + 7, 5 + 12), so they grow upwards from the
  // panel's bottom edge; changing one list or duration alone would make them float.
  return (
    <g>
      <Fade v={[0.92, 1, 0.8, 1, 0.95]} d={2.3} />
      <Linear id={`${uid}-beam`} dir="up" stops={glowStops(light, 0.6)} />
      <Shape d={trapezoidPath([94, 99, 141], [126, 113, 127])} fill={url(`${uid}-beam`)} />
      <Oval x={120} y={94} rx={21} ry={3} fill={light} o={0.18} />
      <At x={120} y={101}>
        <Globe c={c} uid={uid} />
      </At>
      <At x={82} y={99}>
        <Box w={22} h={17} fill={light} fillOpacity={0.12} stroke={light} sw={0.7} />
        {times(4, (bar) => (
          <Box x={3 + 4.6 * bar} y={10} w={2.6} h={4} fill={pale} o={0.9}>
            <AnimAttr a="height" v={[3, 10, 5, 9, 3]} d={2 + 0.4 * bar} />
            <AnimAttr a="y" v={[14, 7, 12, 8, 14]} d={2 + 0.4 * bar} />
          </Box>
        ))}
        <Line d="M2 4H12" stroke={pale} sw={0.8} o={0.8} />
      </At>
      <At x={142} y={96}>
        <Line d="M0 0H14M0 5H9M0 10H12" stroke={pale} sw={1}>
          <Fade v={[0.4, 1, 0.4]} d={2} />
        </Line>
        <Dot x={16} y={12} r={1.4} fill={pale}>
          <Fade v={[1, 0, 1]} d={1.2} />
        </Dot>
      </At>
    </g>
  )
}

/**
 * The plain Oval under the hologram and the beam's narrow end are both centred on x 120, as is the
 * globe, so they have to be moved together.
 */
export function MesaHologramaArt({ c, uid }: RoomArtProps) {
  // Hull is the metal, light its edges and the sparkles without a fill of their own nearby, pale
  // the brightest details.
  const [hull, light, pale] = c
  // Holds no stroke width, since each metal part sets its own, from 0.8 to 1.
  const metal = { fill: hull, stroke: light }
  // The disc's side is painted before its top, which covers the upper edge, and the circuit traces
  // go on after both. They are written once, for the right half, inside BothSides centred on 120.
  // The emitter's pulse of 1.6 seconds is separate from the 2.4 second one shared by the floor
  // glow and the two light strips.
  return (
    <g>
      <GroundShadow cx={120} cy={143} rx={34} />
      <Oval x={120} y={142} rx={26} ry={3.6} fill={light} o={0.2}>
        <Fade v={[0.12, 0.34, 0.12]} d={2.4} />
      </Oval>
      <Oval x={120} y={141} rx={24} ry={3.6} {...metal} sw={0.9} />
      <Oval x={120} y={140.4} rx={16} ry={2} stroke={light} sw={0.6} o={0.7} />
      <Shape d="M109 131H131L127 139Q120 141 113 139Z" {...metal} sw={0.8} />
      <Shape d="M110.4 134.4q9.6 2 19.2 0" stroke={pale} sw={1}>
        <Fade v={[0.5, 1, 0.5]} d={2.4} />
      </Shape>
      <Shape d="M112 131L113.4 138" stroke="#fff" sw={0.7} o={0.25} />
      <Shape d={discSidePath(120, 127, 32, 7, 4.4)} {...metal} sw={0.9} />
      <Shape d="M90 129.4a30 6.4 0 0 0 60 0" stroke={light} sw={1} o={0.8}>
        <Fade v={[0.5, 1, 0.5]} d={2.4} />
      </Shape>
      <Oval x={120} y={127} rx={32} ry={7} {...metal} sw={1} />
      <Oval x={120} y={127} rx={32} ry={7} fill="#fff" o={0.05} />
      <Oval x={120} y={127} rx={25} ry={5.3} stroke={pale} sw={0.7} o={0.7} />
      <BothSides x={120}>
        <Line d="M144 128H136L133 130.4M132 123.6L129 125.4H126" stroke={light} sw={0.7} o={0.75} />
        <Dot x={144} y={128} r={1} fill={pale} />
      </BothSides>
      <Oval x={120} y={127} rx={13} ry={2.8} fill={light} o={0.4}>
        <Fade v={[0.25, 0.7, 0.25]} d={1.6} />
      </Oval>
      <Oval x={120} y={126.6} rx={6} ry={1.5} fill={pale} />
      <Hologram c={c} uid={uid} />
      <AnimatedSparkle x={99} y={93} s={0.9} dur={2.2} />
      <AnimatedSparkle x={142} y={88} s={0.9} fill={pale} dur={2.6} begin={0.9} />
      <AnimatedSparkle x={120} y={86} s={1.1} dur={2} begin={0.4} />
      <AnimatedSparkle x={152} y={123} s={0.8} fill={pale} begin={1.5} />
      <AnimatedSparkle x={88} y={124} s={0.8} dur={2.8} begin={0.2} />
    </g>
  )
}
