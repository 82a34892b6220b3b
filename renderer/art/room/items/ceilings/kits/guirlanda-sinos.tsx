/*
 * Draws a fir garland in two swags with bells, baubles and bows, placed at the ceiling slot's
 * anchor. The bells come first, so the greenery covers the tops of their ribbons. The needles,
 * baubles and end bows are worked out for the right half only and mirrored by BothSides.
 */
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  Line,
  particleHash,
  polar,
  polylinePath,
  seriesPath,
  Shape,
  times,
  type Point,
} from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit } from '../../../blocks/finish.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * The right half must stay the curve that swagPoint computes: share 0 gives (0, 8) and share 1
 * gives (31, 5). Otherwise needles and baubles drift off the branch.
 */
const SWAGS = 'M-31 5Q-16 23 0 8Q16 23 31 5'
/**
 * Position, ribbon length and size. A size below 1 also marks a side bell, which hangs straight,
 * swings wider and starts at its own time. The full-sized pair tilts by -4 * x, so 12 and -12
 * degrees splay the two apart, and they swing in step.
 */
const BELLS = [
  [-18, 15, 7, 0.8],
  [18, 15, 7, 0.8],
  [-3, 11, 16, 1],
  [3, 11, 16, 1],
]

/** The point of the right swag at a share of its length. */
const swagPoint = (share: number): Point => [32 * share - share ** 2, 8 + 30 * share - 33 * share ** 2]

/**
 * Drawn about the origin so that it can be placed and scaled. The knot comes last to cover the
 * point where the mirrored loops meet.
 */
function Bow({ color }: { color: string }) {
  return (
    <>
      <BothSides>
        <Shape d="M0 0L6 8.4L3.4 7.8L2.4 10.4L-.6 1Z" {...inked(darker(color, 0.12), 0.35)} />
        <Shape d="M0 0C3-6 9-5.6 8.6-1C8.6 4 3 3 0 0ZL5-1" {...inked(color, 0.4)} />
      </BothSides>
      <Box x={-1.8} y={-2} w={3.6} h={4} r={1.3} {...inked(color, 0.4)} />
    </>
  )
}

export function GuirlandaSinosArt({ c: [fir, gold, ribbon], uid }: RoomArtProps) {
  // The salt gives each of the two coats its own needle directions. Hashing rather than drawing
  // random numbers keeps them the same from one render to the next.
  const needles = (salt: number) =>
    seriesPath(46, (needle) => {
      // Dividing by 45 for 46 needles puts one on both ends of the swag.
      const root = swagPoint(needle / 45)
      return polylinePath([root, polar(4.8, 360 * particleHash(needle, salt), ...root)])
    })
  return (
    <At {...SLOT_ANCHOR.teto}>
      <Lighting uid={uid} colors={[gold]} />
      <Line d="M-31 0v5M0 0v8M31 0v5" stroke={ribbon} sw={0.8} />
      {each(BELLS, ([x, y, drop, size], bell) => (
        <At x={x} y={y} turn={size < 1 ? 0 : -4 * x}>
          <SwayGroup x={0} y={0} deg={size < 1 ? 8 : 4} dur={2.6} begin={size < 1 ? -bell : 0}>
            <Line d={`M0 0V${drop}`} stroke={ribbon} sw={0.8} />
            <At y={drop} scale={size}>
              <Dot r={1.3} stroke={darker(gold)} sw={0.7} />
              <Dot y={13} r={1.7} {...inked(darker(gold, 0.3), 0.3)} />
              <Shape d="M0 1C6 1 3.6 8 7 11Q0 14-7 11C-3.6 8-6 1 0 1Z" {...lit(uid, gold)} />
              <Line d="M-5.4 9Q0 11 5.4 9" stroke={darker(gold, 0.35)} sw={0.5} />
              <Glint d="M-1.8 3q-1.2 1-1.2 4" o={0.8} />
            </At>
          </SwayGroup>
        </At>
      ))}
      <Line d={SWAGS} stroke={darker(fir)} sw={6} />
      <BothSides>
        <Line d={needles(2)} stroke={fir} sw={1.3} />
        <Line d={needles(5)} stroke={lighter(fir, 0.25)} sw={0.6} />
        {times(5, (bauble) => {
          // Shares run from 0.28 to 0.84; the first bauble sits at x of about 8.9, beside the
          // middle bow rather than under it.
          const [x, y] = swagPoint(0.28 + 0.14 * bauble)
          // Odd baubles are small, golden and fading. The comparison with 1 matters: a bare
          // remainder of 0 would be passed on as a child, and React renders 0 as text.
          return (
            <Dot
              x={x}
              y={y + (bauble % 2 ? 1.2 : -1)}
              r={bauble % 2 ? 1.2 : 1.7}
              {...inked(bauble % 2 ? lighter(gold, 0.4) : ribbon, 0.25)}
            >
              {bauble % 2 === 1 && <Fade v={[1, 0.4, 1]} d={2} b={bauble / 2} />}
            </Dot>
          )
        })}
        <At x={30.6} y={5} scale={0.55}>
          <Bow color={ribbon} />
        </At>
      </BothSides>
      <At y={8.6}>
        <Bow color={ribbon} />
      </At>
    </At>
  )
}
