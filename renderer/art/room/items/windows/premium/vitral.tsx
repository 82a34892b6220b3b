/*
 * Draws an arched stained-glass window with a rose of eight slices above a grid of coloured panes.
 * The glass is painted first, lead lines over its seams and a moving shine over both, all clipped
 * to the arch, and the stone border then covers the cut edge.
 */
import { Box, Clip, cyclePick, Dot, path, polar, Shape, times } from '../../../../kit/index.ts'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Has to stay open and end at the peak (179, 7), because ARCH continues the same path from there.
 */
const LEFT_SIDE = 'M150 68V32C150 18 164 10 179 7'
const ARCH = `${LEFT_SIDE}C194 10 208 18 208 32V68Z`
const [GREEN, PURPLE, ORANGE] = ['#22c55e', '#a855f7', '#f97316']
const LEAD = '#1f2937'
const STONE = '#78716c'
const ROSE = { x: 179, y: 28, r: 12 }

/**
 * Builds a wedge from the centre to the rim and back. Each slice spans 22.5 degrees either side of
 * 45 * slice, so slice 1 runs from 22.5 to 67.5 and meets slice 0 exactly.
 */
function slicePath(slice: number): string {
  const { x, y, r } = ROSE
  const [from, to] = [-22.5, 22.5].map((edge) => polar(r, 45 * slice + edge, x, y))
  return path`M${x} ${y}L${from[0]} ${from[1]}A${r} ${r} 0 0 1 ${to[0]} ${to[1]}Z`
}

export function VitralArt({ c, uid }: RoomArtProps) {
  // The fixed colours extend the variant's own, which still come first. Pane indexes grow by 1
  // downwards and by 2 sideways, so neighbours differ.
  const palette = [...c, GREEN, PURPLE, ORANGE]
  // Panes are 0.1 larger than their 14.5 by 9.4 spacing, so no gap shows between them. The lead
  // lines repeat that spacing as numbers.
  return (
    <g>
      <Clip id={`${uid}-arch`} shape={ARCH}>
        <Box x={150} y={6} w={29} h={35} fill={PURPLE} />
        <Box x={179} y={6} w={29} h={35} fill={GREEN} />
        <Dot {...ROSE} r={13} fill={LEAD} />
        {times(8, (slice) => (
          <Shape d={slicePath(slice)} fill={cyclePick(c, slice)} />
        ))}
        <Dot {...ROSE} r={3.4} fill="#fff" o={0.9} />
        {times(3, (row) =>
          times(4, (pane) => (
            <Box
              x={150 + 14.5 * pane}
              y={41 + 9.4 * row}
              w={14.6}
              h={9.5}
              fill={cyclePick(palette, row + 2 * pane)}
            />
          )),
        )}
        <Dot {...ROSE} stroke={LEAD} sw={1.5} />
        <Shape
          d="M150 41H208M150 50.4H208M150 59.8H208M164.5 41V68M179 40V68M193.5 41V68M179 7V16"
          stroke={LEAD}
          sw={1.5}
        />
        <Shape d="M168 16L166 28L168 38M190 16L192 28L190 38" stroke={LEAD} sw={1} />
        <ShineBar from={130} to={220} y={0} w={9} h={80} o={0.35} turn={[20, 179, 39]} dur={5} sweep={0.5} />
        <Shape d={LEFT_SIDE} stroke="#fff" sw={1.4} o={0.4} />
      </Clip>
      <Shape d={ARCH} stroke={STONE} sw={4.5} />
      <Shape d={ARCH} stroke="#d6d3d1" sw={0.8} o={0.7} />
      <Box x={146} y={66} w={66} h={5} r={2} fill={STONE} />
      <Box x={154} y={66} w={50} h={1.6} fill="#fff" o={0.4} />
    </g>
  )
}
