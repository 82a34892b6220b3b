/*
 * Draws a beach towel around its own origin, then moves it to the rug slot's anchor with the
 * outermost At. One outline serves as shadow, clip, cloth and edge line, so these layers stay
 * aligned. The fringe goes beneath the cloth, while the folded corner, sandals and sunglasses are
 * painted after the clip and so aren't cut by it.
 */
import { At, BothSides, Clip, each, Line, path, seriesPath, Shape, times } from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

const TOWEL = 'M-46-12Q-20-13.6 0-12T46-12L60 7L49 13.4Q24 14.6 0 13T-62 13Z'

export function ToalhaPraiaArt({ c: [stripe, cloth, accent], uid }: RoomArtProps) {
  const fringe = seriesPath(11, (thread) => {
    const [out, y] = [46 + 1.55 * thread, -11.6 + 2.42 * thread]
    // The right side stops after thread 7, at y 5.34, because the towel's edge gives way to the
    // folded corner at y 7; the left side gets all 11 threads.
    return path`M${-out} ${y}l-3.4 -.3` + (thread < 8 ? path`M${out + 0.2 * thread} ${y}l3.4 -.3` : '')
  })
  return (
    <At {...SLOT_ANCHOR.tapete}>
      <At y={1.4}>
        <Shape d={TOWEL} fill="#000" o={0.16} />
      </At>
      <Line d={fringe} stroke={cloth} sw={0.8} />
      <Clip id={`${uid}-towel`} shape={TOWEL}>
        <Shape d={TOWEL} fill={cloth} />
        {times(7, (band) => {
          // Bands are numbered -3 to 3 from the middle. Their spacing grows from 13 at the far end
          // to 18 at the near one for perspective, and the clip trims their overlong ends.
          const across = band - 3
          return (
            <>
              <Shape d={path`M${13 * across - 3.8} -14h7.6L${18 * across + 5.2} 15h-10.4Z`} fill={stripe} />
              <Shape d={`M${13 * across + 6.5} -14L${18 * across + 9} 15`} stroke={accent} sw={1} />
            </>
          )
        })}
        <Line d="M-52 4q14-2 26 0M4-6q14 1.6 28-.4" stroke="#000" sw={1.2} o={0.06} />
      </Clip>
      <Shape d={TOWEL} stroke={darker(stripe)} sw={0.4} />
      {/* The wind has turned a corner over */}
      <Shape d="M60 7Q52 8 46 4.6Q49 9 49 13.4Z" {...inked(lighter(cloth, 0.4), 0.4)} />
      {each(
        [
          [-41, 4, -16],
          [-29, 5, 10],
        ],
        ([x, y, turn]) => (
          <At x={x} y={y} turn={turn} scale={[1, 0.8]}>
            <Shape d="M0-7C5.6-7 4 0 3.2 2C4 8.6-4 8.6-3.2 2C-4 0-5.6-7 0-7Z" {...inked(accent)} />
            <Line d="M-3.2 1Q-2.6-3 0-4.4Q2.6-3 3.2 1" stroke="#fff" sw={1.2} />
          </At>
        ),
      )}
      <At x={32} y={1} turn={7}>
        <BothSides>
          <Line d="M0-1.4h1M8-2l1-4.4" stroke={darker(accent)} sw={0.9} />
          <Shape d="M1-2.4H8.4Q8.6 3 4.6 3T1-2.4Z" fill="#1e293b" stroke={accent} sw={1} />
        </BothSides>
        <Glint d="M-6.4.6l2-1.8M3 .6l2-1.8" sw={0.6} o={0.7} />
      </At>
    </At>
  )
}
