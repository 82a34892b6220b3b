/*
 * Paints a cave as one layered picture, from back to front: wall, far ridge, hanging rocks, floor,
 * puddles of shadow, light, crystals and the two rings on the ground. Later shapes cover earlier
 * ones, so their order is part of the drawing. One colour, `glow`, tints the light, the crystals,
 * the floor's edge and one ring. As it is the only prop and a string, the memo skips redrawing
 * until the colour changes.
 */
import { memo, useId } from 'react'
import {
  At,
  Box,
  each,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'
import { ArenaPicture } from './field.tsx'

/**
 * Each is x, y and scale on the arena's grid. They stand close to the floor's upper edge, which
 * runs from 320 at the left to 300 at the right.
 */
const CRYSTALS = [
  [90, 300, 1.1],
  [170, 318, 0.7],
  [820, 296, 1.2],
  [905, 320, 0.8],
  [640, 306, 0.6],
] as const

/** For the cave's creatures and bosses, lit in the colour of the one that waits there. */
export const CaveArena = memo(function CaveArena({ glow = '#8b5cf6' }: { glow?: string }) {
  // References to gradients are looked up in the whole document. Without an id of its own, a
  // second cave with another glow could be painted with the first one's colours.
  const uid = useId()
  return (
    <ArenaPicture>
      <Linear id={`wall${uid}`} stops={['#07060c', '#241f33']} />
      <Linear id={`floor${uid}`} stops={['#2c2838', '#0d0b14']} />
      <Radial id={`glow${uid}`} cx={0.73} cy={0.55} r={0.45} stops={glowStops(glow, 0.5)} />
      <Radial id={`light${uid}`} stops={glowStops(glow, 0.45)} />
      <Box w={1000} h={330} fill={url(`wall${uid}`)} />
      <Shape
        d="M0 330V214L60 186L118 214L176 168L238 206L300 160L352 196L420 150L486 192L548 164L622 204L690 158L756 198L824 170L880 208L942 176L1000 210V330Z"
        fill="#15111f"
      />
      {times(18, (at) => {
        // Dividing by 17 spreads 18 rocks over the full width, and the remainder shifts each by
        // -11 to 11. For 1 that is 58.8 + 14 - 11, about 61.8. Plain arithmetic instead of chance
        // gives the same cave at every drawing.
        const tip = (at * 1000) / 17 + ((37 * at) % 23) - 11
        // From 40 to 109; 93 for the rock at 1.
        const length = 40 + ((53 * at) % 70)
        // From 22 to 47. The rock at 1 gets 25, so its base reaches from about 36.8 to 86.8.
        const half = 22 + ((29 * at) % 26)
        return (
          <>
            <Shape
              d={path`M${tip - half} 0H${tip + half}L${tip} ${length}Z`}
              fill={at % 2 ? '#1a1724' : '#221e30'}
            />
            <Line
              d={path`M${tip - 0.45 * half} 2L${tip - 1} ${0.8 * length}`}
              stroke="#fff"
              sw={1.6}
              o={0.08}
            />
          </>
        )
      })}
      <Shape d="M0 320L1000 300V560H0Z" fill={url(`floor${uid}`)} />
      <Line d="M0 320L1000 300" stroke={glow} sw={2} o={0.25} />
      {each(
        [
          [150, 410, 130, 16],
          [560, 352, 110, 11],
          [780, 486, 170, 22],
        ],
        ([x, y, rx, ry]) => (
          <Oval x={x} y={y} rx={rx} ry={ry} fill="#07060c" o={0.4} />
        ),
      )}
      <Box w={1000} h={560} fill={url(`glow${uid}`)} />
      {each(CRYSTALS, ([x, y, scale]) => (
        <At x={x} y={y} scale={scale}>
          <Oval y={2} rx={54} ry={13} fill={url(`light${uid}`)} />
          <g stroke="#07060c" strokeWidth={2} strokeLinejoin="round">
            <path d="M-26 4L-40 -28L-24 -42L-8 4Z" fill={glow} opacity={0.7} />
            <path d="M26 4L38 -20L26 -34L8 4Z" fill={glow} opacity={0.6} />
            <path d="M-15 6L-17 -52L0 -78L16 -50L14 6Z" fill={glow} opacity={0.92} />
          </g>
          <Shape d="M-11 0L-12 -50L0 -70L-3 -48L-4 0Z" fill="#fff" o={0.45} />
        </At>
      ))}
      <Oval x={730} y={372} rx={110} ry={24} fill={glow} o={0.3} />
      <Oval x={730} y={372} rx={110} ry={24} stroke={glow} sw={2.5} o={0.8} />
      <Oval x={230} y={506} rx={160} ry={36} fill="#fff" o={0.08} />
      <Oval x={230} y={506} rx={160} ry={36} stroke="#fff" sw={2} o={0.22} />
    </ArenaPicture>
  )
})
