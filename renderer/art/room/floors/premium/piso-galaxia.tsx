/*
 * Draws a turning spiral galaxy over a space gradient, with drifting nebulae and small stars
 * behind it and shooting stars and sparkles in front. The spiral is worked out once at module
 * load, in flat coordinates around 0, 0, as if seen from straight above. The component then turns
 * it in that flat plane and squashes the result to lie on the floor. Arms, dust and arm stars
 * share one radius formula, which keeps them together.
 */
import { round1 } from '#shared/numbers.ts'
import {
  AnimAttr,
  AnimTransform,
  At,
  Blur,
  Dot,
  each,
  Fade,
  hash01,
  Line,
  Linear,
  Oval,
  polylinePath,
  Radial,
  Turning,
  url,
  type Point,
} from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import { SparkleField, StarField, Twinkle } from '../../blocks/twinkles.tsx'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * A logarithmic spiral: the radius grows by a constant factor for equal turns. It gives about 8.7
 * at angle 0.3 and 96 at angle 5.1, the two ends of an arm.
 */
const armRadius = (angle: number) => 7.5 * Math.exp(angle / 2)

/**
 * The phase turns the whole arm without changing its shape, because it is added to the direction
 * and left out of the radius. The 25 points are 0.2 radians apart, from 0.3 to 5.1.
 */
function armPath(phase: number): string {
  const points = Array.from({ length: 25 }, (_, step): Point => {
    const angle = 0.3 + 0.2 * step
    return [armRadius(angle) * Math.cos(angle + phase), armRadius(angle) * Math.sin(angle + phase)]
  })
  return polylinePath(points)
}

const opposedArms = (phase: number) => armPath(phase) + armPath(phase + Math.PI)

const MAIN_ARMS = opposedArms(0)
/**
 * A quarter turn from the main pair, so the two pairs make four evenly spaced arms.
 */
const FAINT_ARMS = opposedArms(Math.PI / 2)
/**
 * The same curves turned by 0.2 radians, which lays the dark lanes along one side of the main
 * arms.
 */
const DUST_LANES = opposedArms(0.2)

/**
 * Stars are dealt to the four arms in turn by their remainder by 4. Each is then moved off the
 * curve, by up to 0.15 radians and by a distance that widens outwards: about 3.5 either way at the
 * inner end and 10.8 at the outer.
 */
const ARM_STARS = Array.from({ length: 130 }, (_, star) => {
  const along = 0.3 + 4.9 * hash01(star + 600)
  const distance = armRadius(along) + (hash01(star + 700) - 0.5) * (6 + 3 * along)
  const angle = along + ((star % 4) * Math.PI) / 2 + 0.3 * (hash01(star + 800) - 0.5)
  return {
    x: distance * Math.cos(angle),
    y: distance * Math.sin(angle),
    r: round1(0.5 + 1.1 * hash01(star + 900)),
  }
})

const SHOOTING_STARS = [
  { from: [250, 106], middle: [200, 118], to: [150, 130], period: 6.5, phase: 0 },
  { from: [90, 150], middle: [50, 140], to: [10, 128], period: 9, phase: 3.5 },
]
/**
 * Both the fade and the movement use these five times, so their value lists must have five entries
 * as well. With a period of 6.5 the star waits unseen until about 3.6 seconds, is brightest at 3.9
 * and has gone by 4.7; the rest is a pause.
 */
const SHOOTING_TIMES = [0, 0.55, 0.6, 0.72, 1]
const SPARKLES = [
  [96, 112, 3.2],
  [152, 142, 3.8],
  [66, 136, 3],
  [190, 118, 3.4],
  [120, 108, 2.4],
  [20, 124, 2.8],
  [222, 144, 3],
] as const

export function PisoGalaxiaArt({ c: [space, violet, pink], uid }: RoomArtProps) {
  const id = `${uid}-gx`
  const nebulae = [
    [50, 118, 40, 9, violet],
    [190, 136, 44, 9, '#f472b6'],
    [128, 140, 30, 7, '#22d3ee'],
  ] as const
  // The squashing At must stay outside Turning: the other way round, the flattened ellipse itself
  // would tumble. The glowing core comes after Turning, so it doesn't rotate and covers the inner
  // ends of the arms. Arm stars with an index divisible by 4 twinkle, and by the dealing above
  // these belong to the first arm.
  return (
    <g>
      <Linear id={`${id}-1`} stops={['#05031a', space, '#05031a']} />
      <Radial
        id={`${id}-2`}
        stops={[
          [0, violet, 0.5],
          [0.6, violet, 0.18],
          [1, violet, 0],
        ]}
      />
      <Radial
        id={`${id}-3`}
        stops={[
          [0, '#fff'],
          [0.25, pink, 0.95],
          [0.6, violet, 0.45],
          [1, violet, 0],
        ]}
      />
      <Blur id={`${id}-4`} by={3} margin={0.2} />
      <Blur id={`${id}-5`} by={5} margin={0.6} />
      <FloorBand fill={url(`${id}-1`)} />
      <g filter={url(`${id}-5`)}>
        {each(nebulae, ([x, y, rx, ry, color], nebula) => (
          <Oval x={x} y={y} rx={rx} ry={ry} fill={color} o={0.3}>
            <AnimAttr a="cx" v={[x, x + 14, x]} d={12 + 3 * nebula} />
            <Fade v={[0.18, 0.42, 0.18]} d={6 + 2 * nebula} />
          </Oval>
        ))}
      </g>
      <StarField
        count={70}
        seeds={[30, 80, 10]}
        y={[105, 44]}
        r={[0.35, 0.7]}
        tinted={[4, pink]}
        low={0.1}
        base={1.8}
      />
      <At x={120} y={127} scale={[1, 0.36]}>
        <Dot r={105} fill={url(`${id}-2`)} />
        <Turning v={[0, 360]} d={42}>
          <g filter={url(`${id}-4`)}>
            <Line d={MAIN_ARMS} stroke={violet} sw={16} o={0.4} />
            <Line d={FAINT_ARMS} stroke={violet} sw={9} o={0.25} />
          </g>
          <Line d={MAIN_ARMS} stroke={pink} sw={5.5} o={0.55} />
          <Line d={FAINT_ARMS} stroke={pink} sw={3} o={0.3} />
          <Line d={DUST_LANES} stroke="#0b0830" sw={2.6} o={0.5} />
          <Line d={MAIN_ARMS} stroke="#fff" sw={1.1} o={0.7} />
          {each(ARM_STARS, (disc, star) => (
            <Dot {...disc} fill={star % 5 === 0 ? pink : star % 3 === 0 ? violet : '#fff'}>
              {star % 4 === 0 && <Twinkle seed={star + 200} low={0.3} base={1.6} />}
            </Dot>
          ))}
        </Turning>
        <Dot r={26} fill={url(`${id}-3`)}>
          <AnimAttr a="r" v={[22, 30, 22]} d={4.6} />
        </Dot>
        <Dot r={6} fill="#fff" o={0.95} />
      </At>
      {each(SHOOTING_STARS, ({ from, middle, to, period, phase }) => (
        <Line d="M0 0L16-4.5" stroke="#fff" o={0}>
          <Fade v={[0, 0, 1, 0, 0]} k={SHOOTING_TIMES} d={period} b={phase} />
          <AnimTransform
            type="translate"
            v={[from, from, middle, to, to]}
            k={SHOOTING_TIMES}
            d={period}
            b={phase}
          />
        </Line>
      ))}
      <SparkleField spots={SPARKLES} seed={300} low={0} base={2} />
    </g>
  )
}
