/*
 * Draws an oval mirror in a carved gilt frame, with a crest, side scrolls and rosettes. The frame
 * is a stack of ever smaller ovals on one centre, each covering the middle of the last and leaving
 * a ring visible. Window reflections and a sweeping shine are clipped to the glass, and a fixed
 * highlight goes on top.
 */
import { BothSides, Box, Clip, Dot, each, Line, Linear, Oval, Shape, url } from '../../../../kit/index.ts'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The frame rings spread this for its centre and then give their own rx and ry. Those must come
 * after the spread, since the later prop wins.
 */
const GLASS = { x: 60, y: 42, rx: 14, ry: 19.5 }
/**
 * Pairs mirrored about x 60, such as 41 and 79; move both together to keep the frame even.
 */
const ROSETTES = [
  [41, 28],
  [79, 28],
  [38, 44],
  [82, 44],
  [43, 59],
  [77, 59],
]

export function EspelhoBarrocoArt({ c: [gilt, glass, dark], uid }: RoomArtProps) {
  const carved = { fill: gilt, stroke: dark }
  // Radii step down from 21 by 27 for the gilt to 16.5 by 22.5 for the dark groove, then 14 by
  // 19.5 for the glass. The dashed gilt line at 15.2 by 21.2 falls inside the groove that remains.
  return (
    <g>
      <Linear
        id={`${uid}-glass`}
        dir="diagonal"
        stops={[
          [0, '#fff'],
          [0.45, glass],
          [1, glass, 0.7],
        ]}
      />
      <Shape d="M48 18Q60 4 72 18Q60 14 48 18Z" {...carved} sw={0.8} />
      <Shape d="M60 6V15M54 8L56 16M66 8L64 16" stroke={dark} sw={0.6} />
      <Dot x={60} y={8} r={2.4} {...carved} sw={0.8} />
      <BothSides x={60}>
        <Shape d="M80 20Q88 18 89 26Q86 21.5 82 23Q86 27 83 32Q78 27 80 20Z" {...carved} sw={0.6} />
        <Shape d="M73 64Q79 68 73 72Q66.6 69 73 64Z" {...carved} sw={0.6} />
      </BothSides>
      <Shape d="M54 68Q60 72 66 68Q60 76 54 68Z" {...carved} sw={0.6} />
      <Oval {...GLASS} rx={21} ry={27} {...carved} sw={1} />
      {each(ROSETTES, ([x, y]) => (
        <Dot x={x} y={y} r={2.6} {...carved} sw={0.8} />
      ))}
      <Oval {...GLASS} rx={16.5} ry={22.5} fill={dark} />
      <Oval {...GLASS} rx={15.2} ry={21.2} stroke={gilt} sw={1} strokeDasharray="1.5 1.5" />
      <Oval {...GLASS} fill={url(`${uid}-glass`)} />
      <Clip id={`${uid}-clip`} shape={<Oval {...GLASS} />}>
        {each([52, 61], (x) => (
          <Box x={x} y={30} w={8} h={10} fill="#fff" o={0.3} />
        ))}
        <Shape d="M46 52Q52 46 59 50T72 50V61H46Z" fill="#fff" o={0.22} />
        <ShineBar from={38} to={86} y={20} w={6} h={50} o={0.55} turn={[25, 60, 42]} dur={4.5} sweep={0.4} />
      </Clip>
      <Line d="M49 33Q50 25 57 21" stroke="#fff" sw={1.6} o={0.85} />
    </g>
  )
}
