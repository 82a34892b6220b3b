/*
 * Draws a stadium as three stacked pictures in a space 1000 wide: the wall with its screen and the
 * still crowd, then the waving fans and light beams, then the pennants and the floor. Later
 * pictures cover earlier ones, so the floor's edge hides the lower ends of the beams. Only the
 * middle picture is given a pace, and both pictures with people share one crowd, split between
 * them by a fixed rule. The screen, the floor's edge and its rings take their colour from the CSS
 * variable --tint.
 */
import { memo, useId } from 'react'
import { At, Box, Dot, each, Line, Linear, Oval, path, Radial, Shape, times, url } from '#art/kit/index.ts'
import { ArenaPicture } from './field.tsx'

/**
 * From the farthest row to the nearest: lower, larger and fewer heads. The order counts, since
 * nearer rows must be painted over farther ones and the row's index goes into each head's place.
 */
const STADIUM_CROWD_ROWS = [
  { y: 150, heads: 34, r: 11, fill: '#2b2250' },
  { y: 184, heads: 30, r: 13, fill: '#352a63' },
  { y: 222, heads: 26, r: 15, fill: '#40336f' },
  { y: 262, heads: 22, r: 17, fill: '#4a3b7c' },
]
const PENNANT_COLORS = ['#ff7a59', '#23b59a', '#ffd83d', '#8b5cf6', '#3b82f6']
const TINT = 'var(--tint)'

/**
 * The cord and the flags both ask here, so that each flag hangs on the cord. The first eight hang
 * 6 lower: number 0 is at (30, 102).
 */
const pennant = (at: number) => ({
  x: 30 + 62 * at,
  y: 96 + 8 * Math.sin(0.8 * at) + (at < 8 ? 6 : 0),
})

/** For duels, training and wild pets. What moves is a picture of its own: over the still ones it costs little. */
export const StadiumArena = memo(function StadiumArena() {
  return (
    <>
      <StadiumWall />
      <StadiumLife />
      <StadiumFloor />
    </>
  )
})

function StadiumWall() {
  const uid = useId()
  return (
    <ArenaPicture>
      <Linear id={`wall${uid}`} stops={['#0d0f24', '#2a2150']} />
      <Radial
        id={`screen${uid}`}
        stops={[
          [0, TINT, 0.85],
          [1, TINT, 0.15],
        ]}
      />
      <Box w={1000} h={310} fill={url(`wall${uid}`)} />
      <Line d="M404 34V0M596 34V0" stroke="#0a0b1c" sw={6} />
      <Box x={372} y={34} w={256} h={92} r={12} fill="#0a0b1c" stroke="#4a3b7c" sw={5} />
      <Box x={382} y={44} w={236} h={72} r={6} fill={url(`screen${uid}`)} />
      <Line d="M392 56H608M392 68H608M392 80H608M392 92H608M392 104H608" stroke="#0a0b1c" sw={2} o={0.25} />
      <Crowd waving={false} />
    </ArenaPicture>
  )
}

/** Either those who wave, or all others. */
const Crowd = ({ waving }: { waving: boolean }) =>
  each(STADIUM_CROWD_ROWS, ({ y, heads, r, fill }, row) =>
    times(heads, (at) => {
      // Fixed arithmetic instead of chance: both pictures must agree on who waves, or heads would
      // be doubled or missing. In row 0, heads 2, 7, 12 and so on give 1 and wave, as 53 * 2 % 5 =
      // 1.
      const kind = (53 * at + 29 * row) % 5
      if ((kind === 1) !== waving) return null
      // Odd rows shift by half a gap, so that heads show between those of the next row.
      const x = ((at + (row % 2) / 2) * 1000) / heads
      // Moves each head by -3 to 3 units, which breaks up the straight row.
      const head = (
        <Dot x={x} y={y + ((37 * at + 11 * row) % 7) - 3} r={r} fill={fill} o={kind ? undefined : 0.9} />
      )
      // A negative delay starts a fan in the middle of its movement, so they don't all wave in
      // step: head 2 of row 0 gets -0.8s.
      return waving ? (
        <g className="arena-fan" style={{ animationDelay: `${-((at * 7 + row * 3) % 10) / 5}s` }}>
          {head}
        </g>
      ) : (
        head
      )
    }),
  )

/**
 * Each beam is a trapezoid, 24 wide at the lamp and 236 at the floor, and the outer two lean
 * towards the centre. The one at 120 ends between 62 and 298.
 */
function StadiumLife() {
  const uid = useId()
  return (
    <ArenaPicture pace={15}>
      <Linear
        id={`beam${uid}`}
        stops={[
          [0, '#fff', 0.9],
          [1, '#fff', 0.05],
        ]}
      />
      <Crowd waving />
      {each(
        [
          [120, 0.34, 60],
          [500, 0.2, 0],
          [880, 0.34, -60],
        ],
        ([x, o, lean]) => (
          <g className="arena-beam" style={{ transformOrigin: `${x}px 10px` }}>
            <Shape
              d={path`M${x - 12} 12H${x + 12}L${x + lean + 118} 314H${x + lean - 118}Z`}
              fill={url(`beam${uid}`)}
              o={o}
            />
          </g>
        ),
      )}
    </ArenaPicture>
  )
}

/**
 * The long floor lines keep 12 percent of their distance from the centre at the far edge: one that
 * ends at x 50 in front starts at 446. The cross lines lie farther apart towards the viewer, which
 * completes the depth.
 */
function StadiumFloor() {
  const uid = useId()
  return (
    <ArenaPicture>
      <Linear id={`floor${uid}`} stops={['#3a3f5e', '#1b1e33']} />
      <Line
        d={Array.from({ length: 16 }, (_, at) => {
          const { x, y } = pennant(at)
          // The cord starts and ends outside the picture, so that no loose end shows. The first
          // piece is M-10 88L30 102.
          return path`${at ? 'L' : 'M-10 88L'}${x} ${y}`
        })
          .join('')
          .concat('L1010 92')}
        stroke="#c9bcc9"
        sw={2}
        o={0.7}
      />
      {times(16, (at) => {
        const { x, y } = pennant(at)
        return (
          <Shape d={path`M${x - 14} ${y - 1}h28l-14 27z`} fill={PENNANT_COLORS[at % PENNANT_COLORS.length]} />
        )
      })}
      {each([120, 500, 880], (x) => (
        <At x={x}>
          <Shape d="M-22 0H22L15 16H-15Z" fill="#0a0b1c" stroke="#4a3b7c" sw={2} />
          <Oval y={16} rx={14} ry={4} fill="#fffbe6" />
        </At>
      ))}
      <Box y={292} w={1000} h={24} fill="#15172c" />
      <Box y={296} w={1000} h={4} fill={TINT} />
      <Box y={314} w={1000} h={246} fill={url(`floor${uid}`)} />
      <Line
        d={[-420, -250, -100, ...Array.from({ length: 10 }, (_, at) => 50 + 150 * at)]
          .map((x) => path`M${500 + (x - 500) * 0.12} 314L${x} 560`)
          .concat([330, 352, 382, 422, 476, 548].map((y) => `M0 ${y}H1000`))
          .join('')}
        stroke="#fff"
        sw={1.5}
        o={0.07}
      />
      <Oval x={500} y={440} rx={430} ry={104} stroke="#fff" sw={7} o={0.3} />
      <Oval x={500} y={440} rx={430} ry={104} stroke={TINT} sw={3} o={0.85} />
      <Line d="M500 336V544" stroke="#fff" sw={3} o={0.25} />
      <Oval x={500} y={440} rx={62} ry={15} stroke="#fff" sw={3} o={0.3} />
      {each(
        [
          [730, 372, 96, 22],
          [230, 506, 160, 36],
        ],
        ([x, y, rx, ry]) => (
          <>
            <Oval x={x} y={y} rx={rx} ry={ry} fill={TINT} o={0.22} />
            <Oval x={x} y={y} rx={rx} ry={ry} stroke="#fff" sw={2.5} o={0.5} />
          </>
        ),
      )}
    </ArenaPicture>
  )
}
