/*
 * Draws the roach and the stain it leaves, both on a 64 by 64 grid and both memoized. Position,
 * size and rotation belong to the element around them, so a running roach moves without its
 * drawing being made again.
 */
import { memo, useId } from 'react'
import { Dot, each, Line, Linear, Oval, Shape, url } from '#art/kit/index.ts'

/** From above, its head up. The two groups of legs swing in turn, by the style sheet. */
export const RoachArt = memo(function RoachArt({ tough }: { tough: boolean }) {
  // Many roaches are on the page at once, in two colourings. With a common id one could be filled
  // with the gradient of another.
  const p = `ro${useId()}`
  const [back, line] = tough ? ['#431407', '#a3441a'] : ['#5b2a0b', '#e0893a']
  // Legs and feelers come before the body, which covers their roots. Each group has the front and
  // hind leg of one side and the middle leg of the other.
  return (
    <svg aria-hidden viewBox="0 0 64 64">
      <Linear id={`${p}a`} dir="diagonal" stops={tough ? ['#7c2d12', '#431407'] : ['#b45309', '#5b2a0b']} />
      <Oval x={34} y={38} rx={17} ry={22} fill="#000" o={0.3} />
      <Line className="roach-legs" d="M20 26L7 18M44 37L58 36M20 47L8 56" stroke={back} sw={3.2} />
      <Line className="roach-legs is-other" d="M44 26L57 18M20 37L6 36M44 47L56 56" stroke={back} sw={3.2} />
      <Line className="roach-feelers" d="M28 11Q22 2 12 3M36 11Q42 2 52 3" stroke={back} sw={2} />
      <Oval x={32} y={38} rx={15} ry={21} fill={url(`${p}a`)} stroke="#2a1005" sw={1.4} />
      <Line d="M32 24V58" stroke="#2a1005" sw={1.6} />
      <Line d="M19 32Q32 37 45 32M18 41Q32 46 46 41M21 50Q32 54 43 50" stroke="#2a1005" sw={1.2} o={0.7} />
      <Line d="M22 30Q20 38 23 46" stroke={line} sw={2.6} o={0.8} />
      <Oval x={32} y={20} rx={12.6} ry={8} fill={url(`${p}a`)} stroke="#2a1005" sw={1.4} />
      {tough && <Line d="M21 19Q32 11 43 19" stroke="#fb923c" sw={3.4} />}
      <Oval x={32} y={11.6} rx={7.6} ry={5.6} fill={back} stroke="#2a1005" sw={1.2} />
      {each([28.4, 35.6], (x) => (
        <>
          <Dot x={x} y={10} r={2.3} fill="#fde047" />
          <Dot x={x} y={9.4} r={1} fill="#1c0a02" />
        </>
      ))}
    </svg>
  )
})

/**
 * Takes no props and uses flat colours, so it needs no ids. Variety comes from the angle that
 * PestsGame gives each stain.
 */
export const SplatArt = memo(function SplatArt() {
  return (
    <svg aria-hidden viewBox="0 0 64 64">
      <Shape
        d="M14 30Q6 22 16 18Q18 8 28 14Q36 4 42 15Q54 12 51 24Q62 30 51 38Q55 50 42 48Q36 60 29 50Q16 56 16 44Q4 40 14 30Z"
        fill="#3b1a07"
        o={0.85}
      />
      <Shape d="M22 30Q20 22 30 22Q40 20 42 29Q46 38 35 41Q23 42 22 30Z" fill="#6b3410" />
      <Line d="M46 44L58 55M15 20L5 9" stroke="#3b1a07" sw={3.4} o={0.8} />
      {each(
        [
          [57, 16, 3],
          [8, 48, 2.6],
          [34, 61, 2],
          [60, 44, 1.8],
        ] as const,
        ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill="#3b1a07" o={0.8} />
        ),
      )}
    </svg>
  )
})
