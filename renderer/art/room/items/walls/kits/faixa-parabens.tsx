/*
 * Draws a birthday banner of lettered pennants on a sagging string, with two balloons and
 * scattered confetti below. The pennants follow the same curve as the string, and their colours,
 * like the confetti's, are picked from c by index.
 */
import { At, Box, cyclePick, each, Oval, Shape, sinHash, times } from '../../../../kit/index.ts'
import { Lettering } from '../../../blocks/lettering.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const LETTERS = 'PARABÉNS'.split('')

export function FaixaParabensArt({ c }: RoomArtProps) {
  // The balloons take c[1] and c[2]. The confetti is placed from its index through sinHash, with
  // different offsets so that position and turn do not follow each other.
  return (
    <g>
      <Shape d="M30 22Q60 34 90 22" stroke="#a8a29e" sw={0.7} />
      {each(LETTERS, (letter, pennant) => {
        // The half step centres each pennant in its share of the string. The string's curve works
        // out to x = 30 + 60t and y = 22 + 24t(1 - t), the formula used below, so altering the
        // path means altering both. The first letter gets 0.5 / 8 = 0.0625, hence x 33.75, y about
        // 23.4 and a turn of 10.5.
        const along = (pennant + 0.5) / LETTERS.length
        return (
          <At x={30 + 60 * along} y={22 + 24 * along * (1 - along)} turn={-24 * (along - 0.5)}>
            <Shape d="M-3.6 0H3.6V8L0 10.6L-3.6 8Z" fill={cyclePick(c, pennant)} />
            <Lettering y={6.2} size={5.2} weight={900} fill="#fff">
              {letter}
            </Lettering>
          </At>
        )
      })}
      {each(
        [
          [33, 44],
          [87, 46],
        ],
        ([x, y], balloon) => (
          <At x={x} y={y}>
            <Oval rx={5} ry={6.4} fill={c[balloon + 1]} />
            <Shape d="M0 7q2.4 4 0 8t-1 8" stroke="#e5e7eb" sw={0.5} />
            <Oval x={-1.8} y={-2.4} rx={1.1} ry={1.9} fill="#fff" o={0.55} />
          </At>
        ),
      )}
      {times(14, (bit) => (
        <At x={36 + 48 * sinHash(bit)} y={40 + 24 * sinHash(bit + 30)} turn={180 * sinHash(bit + 9)}>
          <Box w={1.8} h={0.8} fill={cyclePick(c, bit)} o={0.85} />
        </At>
      ))}
    </g>
  )
}
