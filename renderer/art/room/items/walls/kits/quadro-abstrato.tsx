/*
 * Draws a framed abstract print: a dark frame, a pale mat, and a canvas of arches, a sun, a sprig
 * and a dot grid clipped to the picture area. Shapes on the canvas run to y 24 and the clip trims
 * them at 23.5, so their lower edges need no exact fit. The glass reflection is painted last, over
 * mat and canvas.
 */
import { At, Box, Clip, Dot, each, Line, seriesPath, Shape, times } from '../../../../kit/index.ts'
import { inked, lighter } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

export function QuadroAbstratoArt({ c: [bold, sun, deep], uid }: RoomArtProps) {
  // All the arches centre on x -5.5 and spring from y 6, so they must move together. Leaf pairs
  // climb the curved stem: pair 2 sits at x 12 - 0.28 * 4 = 10.88, y -2.4. Dot 5 of the grid falls
  // in column 2, row 1, at (-8, -16.5).
  return (
    <At {...SLOT_ANCHOR.parede}>
      <Box x={-21} y={-26} w={45} h={56} r={1} fill="#000" o={0.2} />
      <Box x={-22.5} y={-28} w={45} h={56} r={0.8} {...inked('#111827')} />
      <Box x={-20.7} y={-26.2} w={41.4} h={52.4} fill="#fffdf7" />
      <Clip id={`${uid}-canvas`} shape="M-18-23.5H18V23.5H-18Z">
        <Box x={-18} y={-24} w={36} h={48} fill="#f3e7d3" />
        <Shape d="M-18-24H-1C3-14-8-14-9-8S-15-1-18-2Z" fill={lighter(bold, 0.6)} />
        <Dot x={7} y={-11} r={8.4} fill={sun} />
        <Shape d="M-17 24V6a11.5 11.5 0 0 1 23 0V24Z" fill={bold} />
        <Shape
          d="M-13.4 24V6a7.9 7.9 0 0 1 15.8 0V24M-10.6 24V6a5.1 5.1 0 0 1 10.2 0V24"
          stroke="#f3e7d3"
          sw={0.8}
        />
        <Shape d="M-8 24V6a2.5 2.5 0 0 1 5 0V24Z" fill={sun} />
        <Shape d="M0 24A18 15 0 0 1 18 9V24Z" fill={deep} />
        <Line d="M11 12Q13 2 9-8" stroke={deep} sw={0.6} />
        {times(4, (pair) =>
          each([-150, -45], (turn) => (
            <Leaf x={12 - 0.28 * pair ** 2} y={6 - 4.2 * pair} length={5.4} turn={turn} color={deep} />
          )),
        )}
        <Line
          d={seriesPath(9, (dot) => `M${-14 + 3 * (dot % 3)} ${-19.5 + 3 * Math.floor(dot / 3)}h0`)}
          stroke={deep}
          sw={1.2}
        />
        <Line d="M6 20q2-3 4 0t4 0t4 0" stroke={sun} sw={0.7} />
      </Clip>
      <Shape d="M-20.7-26.2H-4L-20.7-3Z" fill="#fff" o={0.14} />
    </At>
  )
}
