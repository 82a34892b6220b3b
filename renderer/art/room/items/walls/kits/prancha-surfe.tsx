/*
 * Draws a surfboard hung at a slant on two pegs, with its shadow, fin and leash. One outline path
 * drives the shadow, the body, the clip for the printed pattern and the final edge line, so they
 * stay in register. The variant picks the print, and the rest is the same for both.
 */
import { At, Clip, Dot, each, Line, Oval, Shape } from '../../../../kit/index.ts'
import { darker, Glint, inked, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Flower, Leaf } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Tail at x -35, nose at x 38, with a notch cut into the tail at (-31.6, 0). Drawn lying flat; the
 * groups that use it apply the turn.
 */
const BOARD = 'M-35-5C-14-12.6 20-13 38 0C20 13-14 12.6-35 5L-31.6 0Z'

export function PranchaSurfeArt({ c: [deck, cream, accent], uid, variant }: RoomArtProps) {
  // The shadow has its own group, so its turn of -42 must match the board's. The leash is drawn
  // outside the turned group: the tail notch, turned by -42, lands near (-23.5, 21.1), which is
  // where the leash starts, so a new angle means moving it by hand. Any variant other than
  // 'hibisco', or none, gets the wave and sun.
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Lighting uid={uid} colors={[deck]} />
      <At x={1.2} y={2} turn={-42}>
        <Shape d={BOARD} fill="#000" o={0.2} />
      </At>
      <At turn={-42}>
        <Shape d="M-19 8Q-21 15-29 16Q-26 11-27 6Z" {...inked(accent)} />
        <Shape d={BOARD} {...lit(uid, deck)} />
        <Clip id={`${uid}-board`} shape={BOARD}>
          <Shape d="M-36 0H40" stroke={cream} sw={0.8} />
          <Shape d="M-24-13V13M25-13V13" stroke={cream} sw={6} />
          <Shape d="M-24-13V13M25-13V13" stroke={accent} sw={2.6} />
          {variant === 'hibisco' ? (
            <>
              {each([160, 205, -20, 25], (turn) => (
                <Leaf length={15} turn={turn} girth={0.3} color={accent} />
              ))}
              <Flower x={0} y={0} r={7} color={cream} heart={deck} />
              <Line d="M0 0l4-3" stroke="#f59e0b" sw={0.9} />
              <Flower x={-15} y={0.4} r={3} color={cream} heart={deck} />
              <Flower x={16} y={-0.4} r={3} color={cream} heart={deck} />
            </>
          ) : (
            <>
              <Dot x={11} y={-2} r={4.4} fill={accent} />
              <Shape
                d="M-21 12V5C-13 5-12-7-2-7C4-7 6-2 3 0C1-3-3-2-3 1C-3 7 12 6 22 3V12Z"
                fill={darker(deck, 0.4)}
              />
              <Line
                d="M-20 4.6C-13 4-12-7-2-7C4-7 6-2 3 0C1-3-3-2-3 1C-3 7 12 6 21 3.2M-11 4Q-9-3-4-4"
                stroke={cream}
                sw={1.3}
              />
            </>
          )}
        </Clip>
        <Shape d={BOARD} stroke={darker(deck, 0.45)} sw={0.5} />
        <Glint d="M-17-7.4Q2-10.4 19-6.4" sw={0.9} />
        {each([-12, 15], (x) => (
          <Rod d={`M${x} 7.8v3.4`} color="#a16207" sw={2.2} />
        ))}
      </At>
      <Line d="M-23.6 21C-31 24-30 31-25 29.4" stroke={cream} sw={0.6} />
      <Oval x={-22.6} y={28.6} rx={2.4} ry={1.5} turn={-20} stroke={accent} sw={1.2} />
    </At>
  )
}
