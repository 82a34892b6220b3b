/*
 * Draws the plain items of the window slot: three windows, a bookshelf and an aquarium. The
 * windows are put together from a shared pane, frame and, except for the broken one, glazing bars,
 * always with the pane first so that the frame covers its edges. Shelf and aquarium stand alone
 * and share none of these parts. The colours arrive as a list whose meaning differs from one item
 * to the next.
 */
import { Box, Dot, each, Line, Oval, Shape } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

const STARS = [
  [160, 26],
  [172, 40],
  [184, 24],
  [162, 52],
]

/** With a `moon` it is night outside. */
function Pane({ sky, moon }: { sky: string; moon?: string }) {
  // The white fill on the group is inherited by stars and clouds, which set none of their own.
  // Without a moon colour the clouds are drawn instead of moon and stars.
  return (
    <g fill="#fff">
      {/* It reaches under the frame, or the wall would show in its corners. */}
      <Box x={149} y={17} w={60} h={48} r={2} fill={sky} />
      {moon ? (
        <>
          <Shape d="M196 26A7 7 0 1 0 202 36A6 6 0 0 1 196 26Z" fill={moon} />
          {each(STARS, ([x, y]) => (
            <Dot x={x} y={y} r={1} />
          ))}
        </>
      ) : (
        <>
          <Oval x={168} y={30} rx={9} ry={4} o={0.9} />
          <Oval x={192} y={44} rx={7} ry={3} o={0.8} />
        </>
      )}
    </g>
  )
}

/**
 * The stroke of 4 is centred on the box edge, so it reaches 2 units to each side and leaves an
 * opening from x 150 to 208 and y 18 to 64. The glazing bars end exactly there.
 */
const Frame = ({ color }: { color: string }) => (
  <Box x={148} y={16} w={62} h={50} r={2} stroke={color} sw={4} />
)

const GlazingBars = ({ color }: { color: string }) => (
  <Shape d="M179 18V64M150 41H208" stroke={color} sw={2.5} />
)

export function JanelaArt({ c: [sky, moon, wood], variant }: RoomArtProps) {
  // The moon colour is always in the list but is passed on just for the 'noite' variant; any other
  // variant gets the day sky.
  return (
    <g>
      <Pane sky={sky} moon={variant === 'noite' ? moon : undefined} />
      <Frame color={wood} />
      <GlazingBars color={wood} />
      <Box x={144} y={64} w={70} h={5} r={2} fill={wood} />
    </g>
  )
}

export function JanelaCortinaArt({ c: [sky, curtain, wood] }: RoomArtProps) {
  // The curtains come last to hang over the frame. Their halves mirror each other about the middle
  // bar at x 179, as 144 and 214 do, so an edit on one side needs its counterpart.
  return (
    <g>
      <Pane sky={sky} />
      <Frame color={wood} />
      <GlazingBars color={wood} />
      <Line d="M144 12H214" stroke="#57534e" sw={3} />
      <Shape d="M144 12Q168 26 158 66H142V12ZM214 12Q190 26 200 66H216V12Z" fill={curtain} />
      <Shape d="M150 20Q158 38 158 62M208 20Q200 38 200 62" stroke="#000" o={0.15} />
    </g>
  )
}

export function PrateleiraArt({ c: [wood, cover, otherCover] }: RoomArtProps) {
  // Each book names the top edge of the board it stands on, and its y is worked out from that:
  // board 40 with height 22 gives y 18. Changing a height therefore keeps the foot on the board.
  const books = [
    { board: 40, x: 150, h: 22, w: 8, fill: cover },
    { board: 40, x: 159, h: 26, w: 6, fill: otherCover },
    { board: 40, x: 166, h: 20, w: 7, fill: '#16a34a' },
    { board: 40, x: 174, h: 28, w: 9, fill: cover },
    { board: 40, x: 190, h: 24, w: 6, fill: '#facc15' },
    { board: 66, x: 152, h: 50, w: 7, fill: otherCover },
    { board: 66, x: 160, h: 48, w: 6, fill: '#16a34a' },
    { board: 66, x: 168, h: 52, w: 10, fill: cover },
  ]
  return (
    <g>
      {each([40, 66], (y) => (
        <Box x={146} y={y} w={66} h={4} r={1} fill={wood} />
      ))}
      {each(books, ({ board, ...book }) => (
        <Box {...book} y={board - book.h} r={1} />
      ))}
      <Dot x={200} y={62} r={4} fill="#fde68a" />
      <Shape d="M196 40L200 34L204 40Z" fill="#a78bfa" />
    </g>
  )
}

export function AquarioArt({ c: [water, fish, stand] }: RoomArtProps) {
  // The water surface repeats one wave 8 times, and 8 x 7.25 = 58 is exactly the tank's width; a
  // new width needs a new count or wave length. Fish and bubble have no animation here, just class
  // names by which a stylesheet can reach them.
  return (
    <g>
      <Box x={146} y={58} w={66} h={8} r={2} fill={stand} />
      <Box x={150} y={22} w={58} h={36} r={3} fill={water} stroke="#e0f2fe" sw={2} o={0.75} />
      <Shape d={`M150 50${'q3.625 4 7.25 0'.repeat(8)}V58H150Z`} fill="#0ea5e9" o={0.5} />
      <g className="room-fish" fill={fish}>
        <Shape d="M170 38Q176 32 182 38Q176 44 170 38Z" />
        <Shape d="M182 38L187 35V41Z" />
      </g>
      <Shape d="M160 58V48M164 58V44M198 58V50" stroke="#22c55e" sw={1.6} />
      <g className="room-bubble">
        <Dot x={192} y={30} r={1.4} fill="#fff" o={0.8} />
      </g>
    </g>
  )
}

export function JanelaQuebradaArt({ c: [, tape, wood] }: RoomArtProps) {
  // The first colour of the list is skipped, since the sky behind the broken glass is a fixed
  // grey.
  return (
    <g>
      <Pane sky="#cbd5e1" />
      <Frame color={wood} />
      <Shape d="M168 30L176 38L170 44L180 54M176 38L186 34L192 42" stroke="#475569" />
      <Shape d="M156 22L202 62M202 22L156 62" stroke={tape} sw={5} o={0.9} />
    </g>
  )
}
