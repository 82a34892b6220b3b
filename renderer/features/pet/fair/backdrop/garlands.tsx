/*
 * Draws the strings of flags and lanterns across the square and, as a separate component, the glow
 * of the lights at night. Both read the same list of strings and find the hanging points with the
 * same formula, so a glow sits on its lantern without any shared state. The lines and lanterns go
 * in one drawing and the swinging flags in another, which alone is marked as moving.
 */
import { memo, useId } from 'react'
import {
  AnimTransform,
  At,
  Dot,
  each,
  Line,
  Oval,
  path,
  type Point,
  Radial,
  Shape,
  url,
} from '#art/kit/index.ts'
import { lerp } from '#shared/numbers.ts'
import { MapDrawing } from '../../world/scenery/index.ts'

const FLAG_COLOURS = ['#e05a4f', '#f0a33a', '#4fae7c', '#4a8fd6', '#a46ad4', '#e56fa5']

interface GarlandString {
  from: Point
  to: Point
  sag: number
  hangs: 'flags' | 'lanterns'
}

const FAIR_STRINGS: GarlandString[] = [
  { from: [-6, 26], to: [202, 44], sag: 16, hangs: 'flags' },
  { from: [278, 44], to: [486, 26], sag: 16, hangs: 'flags' },
  { from: [-6, 74], to: [206, 60], sag: 18, hangs: 'lanterns' },
  { from: [274, 60], to: [486, 74], sag: 18, hangs: 'lanterns' },
]
/** The strings' ends at the gate reach for its wood. */
const TIES = 'M202 44L201 40M278 44L279 40M206 60H209M274 60H271'
/**
 * From the string to the lantern's centre. With a half-height of 2.2 its top lies 1.2 below the
 * string, so it overlaps the 1.6 long thread.
 */
const LANTERN_DROP = 3.4

/**
 * A quadratic curve whose control point lies sag below the middle of the chord; the string itself
 * drops only half as far.
 */
const curveOf = ({ from, to, sag }: GarlandString) =>
  path`M${from[0]} ${from[1]}Q${(from[0] + to[0]) / 2} ${(from[1] + to[1]) / 2 + sag} ${to[0]} ${to[1]}`

/**
 * Must follow the same curve as curveOf, or the flags and lanterns leave their string.
 */
const hangingPoints = ({ from, to, sag }: GarlandString): Point[] =>
  Array.from({ length: 11 }, (_, k) => {
    // The half step centres the eleven points, so none falls on an end of the string.
    const t = (k + 0.5) / 11
    // The sag term is the curve's own: on the first string k = 5 gives t = 0.5, hence x 98 and y
    // 35 + 8 = 43.
    return [lerp(from[0], to[0], t), lerp(from[1], to[1], t) + 2 * t * (1 - t) * sag]
  })

/** Each string of a kind, with its place in the list. */
const stringsWith = (kind: GarlandString['hangs']) =>
  FAIR_STRINGS.flatMap((string, index) =>
    string.hangs === kind ? { index, points: hangingPoints(string) } : [],
  )

/** Strung across the square, before the pets. */
export const FairGarlands = memo(function FairGarlands() {
  return (
    <>
      <MapDrawing box={[0, 0, 480, 100]}>
        <Line d={FAIR_STRINGS.map(curveOf).join('') + TIES} stroke="#3b2f24" sw={0.8} />
        {each(stringsWith('lanterns'), ({ points }) =>
          each(points, ([x, y]) => (
            <>
              <Line d={path`M${x} ${y}v1.6`} stroke="#3b2f24" sw={0.6} />
              <Oval x={x} y={y + LANTERN_DROP} rx={1.6} ry={2.2} fill="#fff1c2" stroke="#b8975e" sw={0.5} />
            </>
          )),
        )}
      </MapDrawing>
      <MapDrawing box={[0, 20, 480, 44]} moves>
        {each(stringsWith('flags'), ({ index, points }) =>
          each(points, ([x, y], k) => (
            <At x={x} y={y}>
              <Shape d="M-4 0H4L0 8Z" fill={FLAG_COLOURS[(k + index) % FLAG_COLOURS.length]}>
                <AnimTransform type="rotate" v={[-7, 7, -7]} d={6.4} b={0.7 * k} ease />
              </Shape>
            </At>
          )),
        )}
      </MapDrawing>
    </>
  )
})

/**
 * Centre and radius of each glow, copied by hand from the lamps: two on the gate's lanterns, one
 * on the lamp post's, which hangs 8 right of and 40 above its foot at 168, 152. Move a lamp and
 * its entry must follow.
 */
const LAMPS = [
  [204, 66, 22],
  [276, 66, 22],
  [176, 112, 30],
]

/** Over the night's veil. */
export const FairNightLights = memo(function FairNightLights() {
  // Its own prefix, since this component defines its gradient itself and takes none from the
  // backdrop.
  const uid = useId()
  const glow = url(`${uid}glow`)
  return (
    <MapDrawing>
      <Radial
        id={`${uid}glow`}
        stops={[
          [0, '#ffe9a8', 0.95],
          [0.35, '#fbbf24', 0.45],
          [1, '#f59e0b', 0],
        ]}
      />
      {each(LAMPS, ([x, y, r]) => (
        <Dot x={x} y={y} r={r} fill={glow} />
      ))}
      {each(stringsWith('lanterns'), ({ points }) =>
        each(points, ([x, y]) => <Dot x={x} y={y + LANTERN_DROP} r={9} fill={glow} />),
      )}
      <Oval x={240} y={200} rx={150} ry={70} fill={glow} o={0.22} />
    </MapDrawing>
  )
})
