/*
 * Draws a racecourse in coordinates 1200 wide and 560 high: sky, sun and hills, a stand full of
 * spectators under a striped roof, then turf and a dirt track. The constants work out the repeated
 * geometry once at load, and the component lays it out from back to front, since SVG paints later
 * elements over earlier ones. It returns a fragment, so the caller has to supply the surrounding
 * svg. Gradients and the crowd pattern are looked up by id across the whole document, so those ids
 * must stay unique in it.
 */
import { memo } from 'react'
import { Linear, Radial } from '#art/kit/gradients.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import './race-track.css'

const SHIRTS = ['#e63946', '#f2c230', '#2a6fdb', '#16a34a', '#f97316', '#ec4899', '#fdf7ea', '#8b5cf6']
const HEADS = ['#f0c39b', '#c98a5c', '#8a5a3a', '#e8b088']
/**
 * Eight spectators 15 apart fill exactly 120: the last stands at 113 and the first of the next
 * tile at 128, so the spacing holds across the seam. The stand of 1080 by 96 takes nine tiles by
 * three.
 */
const CROWD_W = 120
const CROWD_H = 32
/** One row of spectators, repeated across the stand. */
const ROW = Array.from({ length: 8 }, (_, at) => ({
  x: 8 + 15 * at,
  shirt: SHIRTS[(at * 3) % SHIRTS.length],
  head: HEADS[(at * 5 + 1) % HEADS.length],
}))

const POSTS = [60, 332, 860, 1132]
const LANE_LINES = [332, 372, 412, 452, 492]
const STRIPES = Array.from({ length: 27 }, (_, at) => 60 + 40 * at)
/**
 * Dark squares of 7 that swap between two columns from row to row, over a light strip 14 wide.
 * After 34 full rows the pattern is at y 530, so the last square is only 2 high and ends with the
 * track at 532.
 */
const CHEQUERS = Array.from(
  { length: 35 },
  (_, row) => `M${1080 + 7 * (row % 2)} ${292 + 7 * row}h7v${row === 34 ? 2 : 7}h-7z`,
)

function Cloud({ x, y, s }: { x: number; y: number; s: number }) {
  return (
    <At x={x} y={y} scale={s} fill="#fff" o={0.75}>
      <Oval rx={46} ry={13} />
      <Dot x={-14} y={-9} r={15} />
      <Dot x={12} y={-13} r={19} />
    </At>
  )
}

/** The racecourse at dusk, without horses. */
export const RaceTrackBackdrop = memo(function RaceTrackBackdrop() {
  // The crowd is painted twice. The pattern is anchored at y 176 in user space, so the second box
  // at y 208, one tile lower, repeats the middle row exactly over itself. Moving the stand means
  // moving the pattern's origin too.
  return (
    <>
      <defs>
        <Linear id="race-sky" stops={['#27357e', '#c8628f', '#ffc46b']} />
        <Radial
          id="race-sun"
          stops={[
            [0, '#fff3c4', 1],
            [0.35, '#ffe08a', 0.8],
            [1, '#ffc46b', 0],
          ]}
        />
        <Linear id="race-dirt" stops={['#b27a48', '#c98f5a', '#a86e3e']} />
        <Linear id="race-gold" stops={['#ffe9a3', '#d99a25']} />
        <pattern
          id="race-crowd"
          x={60}
          y={176}
          width={CROWD_W}
          height={CROWD_H}
          patternUnits="userSpaceOnUse"
        >
          <Box w={CROWD_W} h={CROWD_H} fill="#4b2b3f" />
          <Box y={29} w={CROWD_W} h={3} fill="#6d4058" />
          {ROW.map(({ x, shirt, head }) => (
            <At key={x} x={x} y={16}>
              <Box x={-5.5} y={2} w={11} h={12} r={4} fill={shirt} />
              <Dot y={-2} r={4.4} fill={head} />
            </At>
          ))}
        </pattern>
      </defs>
      <Box w={1200} h={300} fill="url(#race-sky)" />
      <Dot x={880} y={190} r={120} fill="url(#race-sun)" />
      <g className="race-clouds">
        <Cloud x={180} y={64} s={1.1} />
        <Cloud x={700} y={44} s={0.9} />
      </g>
      <g className="race-clouds is-far">
        <Cloud x={430} y={102} s={0.65} />
        <Cloud x={1060} y={92} s={0.75} />
      </g>
      <Shape d="M0 236C140 170 260 190 380 224S640 160 800 206S1060 168 1200 222V300H0Z" fill="#6b4a86" />
      <Shape d="M0 262C200 214 330 236 520 252S900 214 1200 256V300H0Z" fill="#3f7a4c" />

      <Box x={60} y={176} w={1080} h={96} fill="url(#race-crowd)" />
      <g className="race-crowd">
        <Box x={60} y={208} w={1080} h={32} fill="url(#race-crowd)" />
      </g>
      {POSTS.map((x) => (
        <Box key={x} x={x - 5} y={150} w={10} h={136} fill="#fdf7ea" stroke="#8d7a6a" sw={1.5} />
      ))}
      <Box x={44} y={128} w={1112} h={44} fill="#fdf7ea" />
      {STRIPES.map((x, at) => (
        <Shape key={x} d={`M${x} 128h20v44a10 10 0 0 1 -20 0z`} fill={at % 2 ? '#d62f3f' : '#c2273a'} />
      ))}
      <Line d="M44 128H1156" stroke="#8f1727" sw={5} />
      <Box x={400} y={138} w={400} h={32} r={6} fill="url(#race-gold)" stroke="#6b3d10" sw={2.5} />
      <text className="race-sign" x={600} y={161}>
        HIPÓDROMO BRAMBLO
      </text>

      <Box y={272} w={1200} h={20} fill="#4c9a4f" />
      <Box y={292} w={1200} h={248} fill="url(#race-dirt)" />
      <Box y={286} w={1200} h={6} fill="#fffdf6" />
      {LANE_LINES.map((y) => (
        <Line key={y} d={`M0 ${y}H1200`} stroke="#fff" sw={1.6} strokeDasharray="16 14" o={0.32} />
      ))}
      <Line d="M104 294V532" stroke="#fff" sw={4} o={0.4} />
      <Box x={1080} y={292} w={14} h={240} fill="#fffdf6" />
      <path d={CHEQUERS.join('')} fill="#17121d" />
      <Box y={532} w={1200} h={7} fill="#fffdf6" />
      <Box y={539} w={1200} h={21} fill="#3f8a45" />
      {[286, 532].map((y) => (
        <Box key={y} x={1083} y={y - 44} w={7} h={48} fill="#fffdf6" stroke="#8d7a6a" sw={1.5} />
      ))}
      <g className="race-pennant">
        <Shape d="M1090 242L1134 253L1090 264Z" fill="#ffd23f" stroke="#a8740d" sw={2} />
      </g>
    </>
  )
})
