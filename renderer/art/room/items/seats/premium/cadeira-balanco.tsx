/*
 * Draws a rocking chair whose whole frame tilts about one point on the floor while its shadow
 * stays still. The wooden bars go through a helper that gives them an outline, and the flat parts
 * are outlined boxes. Shapes are ordered so that rails, seat and cushion hide the ends of the bars
 * beneath them.
 */
import { Box, Dot, each, GroundShadow, Line, Shape, Turning } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/** A bar with an outline one unit wide. */
function EdgedStroke({ d, w, fill, edge }: { d: string; w: number; fill: string; edge: string }) {
  // The wider line goes first and shows only as a rim: a bar of 3 lies on a line of 5, which
  // leaves 1 on each side.
  return (
    <>
      <Line d={d} stroke={edge} sw={w + 2} />
      <Line d={d} stroke={fill} sw={w} />
    </>
  )
}

export function CadeiraBalancoArt({ c: [wood, cushion, edge] }: RoomArtProps) {
  const bar = { fill: wood, edge }
  const panel = { fill: wood, stroke: edge }
  // The pivot (50, 146) is the lowest point of the rocker curve, halfway between 137 and its
  // control height of 155. Reshape the rocker and the pivot must move too.
  return (
    <g>
      <GroundShadow cx={50} cy={144} rx={42} ry={3.4} o={0.2} />
      <Turning v={[-2.5, 2.5, -2.5]} about={[50, 146]} d={4.4}>
        <EdgedStroke d="M10 137Q50 155 90 137" w={3} {...bar} />
        <EdgedStroke d="M28 122L25 141M72 122L75 141" w={3.4} {...bar} />
        <EdgedStroke d="M30 134H70" w={2} {...bar} />
        <EdgedStroke d="M30 118L33 67M70 118L67 67" w={3.6} {...bar} />
        <EdgedStroke d="M39 108V70M46 108V70M54 108V70M61 108V70" w={2} {...bar} />
        <Box x={27} y={63} w={46} h={8} r={4} {...panel} sw={0.9} />
        <Box x={35} y={89} w={30} h={5} r={2.5} {...panel} sw={0.8} />
        <Box x={21} y={116} w={58} h={8} r={4} {...panel} sw={0.9} />
        {each([18, 60], (x) => (
          <Box x={x} y={97} w={22} h={5} r={2.5} {...panel} sw={0.8} />
        ))}
        <EdgedStroke d="M26 102V116M74 102V116" w={3} {...bar} />
        <Box x={25} y={107} w={50} h={11} r={5} fill={cushion} stroke={edge} sw={0.8} />
        {each([36, 50, 64], (x) => (
          <Dot x={x} y={112.5} r={1.1} fill={edge} o={0.8} />
        ))}
        <Shape d="M38 80Q50 74 62 80L60 90H40Z" fill={cushion} stroke={edge} sw={0.7} />
        <Shape d="M44 84Q50 81 56 84" stroke={edge} sw={0.7} o={0.6} />
      </Turning>
    </g>
  )
}
