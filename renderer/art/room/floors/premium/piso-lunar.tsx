/*
 * Draws a moon surface with specks, rocks, craters, a trail of footprints, drifting dust and
 * sparkles. Rocks and craters come from fixed lists, specks and dust from hashed indices, and the
 * footprints from a formula for a curved path. Craters are painted after the rocks and footprints
 * after the craters, so the trail runs across whatever it meets.
 */
import { round1 } from '#shared/numbers.ts'
import {
  AnimAttr,
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  hash01,
  Linear,
  Oval,
  path,
  polar,
  Radial,
  Shape,
  times,
  url,
} from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import { SparkleField } from '../../blocks/twinkles.tsx'
import type { RoomArtProps } from '../../drawer.ts'
import { nearness } from '../scatter.ts'

const ROCKS = [
  [84, 131, 2.2],
  [136, 121, 1.6],
  [170, 111, 1.8],
  [56, 146, 2.4],
  [205, 134, 1.7],
] as const
const CRATERS = [
  [150, 138, 20],
  [70, 117, 14],
  [190, 121, 11],
  [34, 139, 12],
  [123, 112, 7],
  [99, 144, 9],
  [222, 142, 10],
  [12, 118, 7],
] as const
const SPARKLES = [
  [96, 124, 1.8],
  [160, 116, 1.6],
  [58, 132, 2],
  [126, 140, 1.8],
  [202, 128, 1.6],
] as const
/**
 * It sets both how many prints are drawn and how far apart they are, as the trail keeps its
 * length.
 */
const FOOTPRINTS = 14

/**
 * The smaller box lies behind the larger along x, so the print points to the right until it is
 * turned. It has no fill of its own and takes that of the group around it, which lets one drawing
 * serve as both rim and hollow.
 */
const SOLE = (
  <>
    <Box x={-3.2} y={-0.7} w={5} h={2.6} r={1.2} />
    <Box x={-6.2} y={-0.5} w={2.2} h={2.2} r={0.9} />
  </>
)

function Footprint({ step, light }: { step: number; light: string }) {
  // Dividing by one less than the count puts the first print at 0 and the last at exactly 1.
  const along = step / (FOOTPRINTS - 1)
  // The trail climbs from x 30 to 205, with a slight wave in its height.
  const [x, y] = [30 + 175 * along, 147 - 38 * along + 3 * Math.sin(5 * along)]
  // The direction of the trail, from the derivatives of the line above: 175 sideways, and -38 + 15
  // cos(5 along) in height. At step 0 that is -23 over 175, about -7.5 degrees. A change to the
  // path needs the same change here, or the feet point off the trail.
  const heading = (Math.atan2(-38 + 15 * Math.cos(5 * along), 175) * 180) / Math.PI
  const scale = 0.6 + 0.6 * nearness(y)
  // Odd and even steps are set off to opposite sides, at right angles to the heading, as left and
  // right feet. The offset shrinks with the print's scale.
  const [footX, footY] = polar(2.2 * scale, heading + (step % 2 ? 90 : -90), x, y)
  // The dark copy lies 0.6 higher than the light one, so a light edge shows along the bottom and
  // the print looks pressed in.
  return (
    <At x={round1(footX)} y={round1(footY)} turn={round1(heading)} scale={round1(scale)}>
      <At fill={light} o={0.5}>
        {SOLE}
      </At>
      <At y={-0.6} fill="#000" o={0.32}>
        {SOLE}
      </At>
    </At>
  )
}

export function PisoLunarArt({ c: [dust, shade, light], uid }: RoomArtProps) {
  return (
    <g>
      <Linear
        id={`${uid}-lu-1`}
        stops={[
          [0, shade],
          [0.6, dust],
          [1, light, 0.55],
        ]}
      />
      <Radial id={`${uid}-lu-2`} stops={glowStops(light, 0.4)} />
      <FloorBand fill={dust} />
      <FloorBand fill={url(`${uid}-lu-1`)} />
      <Oval x={80} y={130} rx={95} ry={22} fill={url(`${uid}-lu-2`)} />
      {times(80, (speck) => (
        <Dot
          x={240 * hash01(speck + 400)}
          y={105 + 44 * hash01(speck + 450)}
          r={round1(0.25 + 0.45 * hash01(speck + 500))}
          fill={speck % 3 ? '#000' : '#fff'}
          o={0.25}
        />
      ))}
      {each(ROCKS, ([x, y, r]) => (
        <At x={x} y={y} scale={r}>
          <Oval x={0.5} y={0.35} rx={1.5} ry={0.5} fill="#000" o={0.3} />
          <Oval rx={1} ry={0.7} fill={shade} />
          <Oval x={-0.3} y={-0.3} rx={0.45} ry={0.25} fill={light} o={0.7} />
        </At>
      ))}
      {each(CRATERS, ([x, y, rx]) => {
        // Craters are flattened to 0.31 of their width, so one with a radius of 20 is 6.2 high.
        // The other ovals are fractions of these two radii and keep their proportions at each
        // size. The last stroke follows the lower half of the outline and lights the near rim.
        const ry = 0.31 * rx
        return (
          <At x={x} y={y}>
            <Oval y={0.12 * ry} rx={rx + 1.4} ry={ry + 0.6} fill={light} o={0.3} />
            <Oval rx={rx} ry={ry} fill={shade} />
            <Oval x={0.18 * rx} y={0.25 * ry} rx={0.5 * rx} ry={0.45 * ry} fill={dust} o={0.5} />
            <Oval x={-0.08 * rx} y={-0.2 * ry} rx={0.86 * rx} ry={0.75 * ry} fill="#000" o={0.28} />
            <Shape d={path`M${-rx} 0A${rx} ${ry} 0 0 0 ${rx} 0`} stroke={light} sw={0.7} o={0.8} />
          </At>
        )
      })}
      {times(FOOTPRINTS, (step) => (
        <Footprint step={step} light={light} />
      ))}
      {times(10, (mote) => {
        // Kept in a variable because the resting position and the start of the drift must agree.
        const x = 10 + 220 * hash01(mote + 520)
        // Drift and fade share this timing, so the mote is clear at both ends of its cycle and its
        // jump back by 12 units can't be seen.
        const timing = { d: 7 + 5 * hash01(mote), b: 8 * hash01(mote + 3) }
        return (
          <Dot
            x={x}
            y={108 + 38 * hash01(mote + 540)}
            r={round1(0.5 + 0.5 * hash01(mote + 560))}
            fill={light}
            o={0}
          >
            <AnimAttr a="cx" v={[x, x + 12]} {...timing} />
            <Fade v={[0, 0.7, 0]} {...timing} />
          </Dot>
        )
      })}
      <SparkleField spots={SPARKLES} seed={120} low={0.05} base={2.6} />
    </g>
  )
}
