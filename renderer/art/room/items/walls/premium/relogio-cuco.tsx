/*
 * Draws a cuckoo clock with a swinging pendulum and a bird that appears in its doorway. Weights
 * and pendulum are painted first, then body, roof, doorway and dial, so the body hides the points
 * they hang from. Bird and door leaf share one set of key times, which makes the bird show just as
 * the leaf fades out. The pendulum and the turning hand run on separate clocks.
 */
import { AnimTransform, At, Box, Dot, each, Fade, Line, Oval, Shape, Turning } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Key times for the door and the bird: with 6 s in all, the change starts at 3.3 s, is complete at
 * 3.6 s, holds until 4.92 s and is undone by 5.22 s. Every animation that spreads this must list
 * six values, one for each key time.
 */
const CALL = { d: 6, k: [0, 0.55, 0.6, 0.82, 0.87, 1] }
const DOOR = 'M55.5 28V22a4.5 4.5 0 0 1 9 0V28Z'
/**
 * Left open on purpose of its two uses: a fill closes the triangle by itself, while the brass
 * stroke follows just the two slopes and leaves the base at y 29 bare.
 */
const ROOF = 'M33 29L60 8L87 29'
const DARK_WOOD = '#451a03'
const BRONZE = '#a16207'

function Cuckoo() {
  // The group's base opacity of 0 keeps the bird hidden when no animation runs. While fading in it
  // also rises 2.5 units, from 2 below its drawn place to 0.5 above it.
  return (
    <g opacity={0} fill="#facc15">
      <Fade v={[0, 0, 1, 1, 0, 0]} {...CALL} />
      <AnimTransform type="translate" v="0 2;0 2;0 -0.5;0 -0.5;0 2;0 2" {...CALL} />
      <Oval x={60} y={25} rx={3} ry={2.6} />
      <Dot x={62.2} y={22.4} r={1.9} />
      <Shape d="M63.8 22.2L66.4 22.9L63.8 23.7Z" fill="#ef4444" />
      <Dot x={62.6} y={22} r={0.45} fill="#111827" />
      <Line d="M57.4 25.5L54.4 27.1" stroke="#eab308" sw={1.4} />
    </g>
  )
}

export function RelogioCucoArt({ c: [wood, face, brass] }: RoomArtProps) {
  // The doorway is built as a sandwich: dark opening, bird, then a wooden leaf of the same outline
  // that fades away to reveal them. The dial moves its origin to (60, 40), so its marks are
  // written around zero and the long hand turns about that point once in 24 s, while the short
  // hand stands still.
  return (
    <g>
      <Shape d="M48 52V66M72 52V66" stroke={brass} sw={1} strokeDasharray="1.6 1" />
      {each([48, 72], (x) => (
        <Shape d={`M${x} 64q4.5 3 0 8q-4.5-5 0-8Z`} fill={BRONZE} stroke={DARK_WOOD} sw={0.6} />
      ))}
      <Turning v={[-10, 10, -10]} about={[60, 52]} d={2}>
        <Shape d="M60 52V66" stroke={brass} sw={1.2} />
        <Dot x={60} y={68} r={3.6} fill={brass} stroke={BRONZE} sw={0.6} />
      </Turning>
      <Box x={40} y={27} w={40} h={26} r={2} fill={wood} stroke="#000" strokeOpacity={0.25} sw={1} />
      <Shape d={ROOF} fill={wood} />
      <Shape d={ROOF} fill="#000" o={0.2} />
      <Shape d="M40 24L60 12L80 24M45 28L60 17L75 28" stroke="#000" sw={0.8} o={0.22} />
      <Shape d={ROOF} stroke={brass} sw={1.6} />
      <Dot x={60} y={8} r={1.8} fill={brass} />

      <Shape d={DOOR} fill="#1c1917" />
      <Cuckoo />
      <Shape d={DOOR} fill={wood} stroke="#000" strokeOpacity={0.3} sw={0.6}>
        <Fade v={[1, 1, 0, 0, 1, 1]} {...CALL} />
      </Shape>
      <Dot x={60} y={23} r={0.8} fill={brass} />

      <At x={60} y={40}>
        <Dot r={10} fill={brass} />
        <Dot r={8.2} fill={face} />
        <Shape d="M0-7.2v1.8M7.2 0h-1.8M0 7.2v-1.8M-7.2 0h1.8" stroke={DARK_WOOD} sw={1} />
        <Turning v={[0, 360]} d={24}>
          <Line d="M0 0V-6" stroke={DARK_WOOD} sw={1.1} />
        </Turning>
        <Line d="M0 0L4 2" stroke={DARK_WOOD} sw={1.5} />
        <Dot r={1.2} fill={DARK_WOOD} />
      </At>
    </g>
  )
}
