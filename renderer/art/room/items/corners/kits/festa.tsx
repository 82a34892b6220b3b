/*
 * Draws party pieces for the room corner: a bunch of balloons tied to a weight, and a stack of
 * three gifts. Coordinates are written directly in room space, with the floor near y 145, so there
 * is no corner anchor to move them by. Both paint from back to front, and Gift draws each parcel
 * from its size and two colours.
 */
import {
  At,
  BothSides,
  Box,
  cyclePick,
  Dot,
  each,
  GroundShadow,
  Oval,
  path,
  Shape,
} from '../../../../kit/index.ts'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const BALLOONS = [
  [197, 88],
  [213, 74],
  [229, 90],
  [212, 98],
]

export function BaloesArt({ c }: RoomArtProps) {
  // The strings end at (211, 139), which is also the sway pivot, so the bunch swings while its
  // knot stays on the weight. Even strings bend left and odd ones right: balloon 0 has its control
  // point at x (197 + 211) / 2 - 4 = 200. The parts of a balloon without a fill take the group's
  // colour.
  return (
    <g>
      <GroundShadow cx={211} cy={145.5} rx={9} ry={2} />
      <SwayGroup x={211} y={139} deg={3} dur={4.6}>
        {each(BALLOONS, ([x, y], balloon) => (
          <>
            <Shape
              d={path`M${x} ${y + 11}Q${(x + 211) / 2 + (balloon % 2 ? 4 : -4)} ${(y + 150) / 2} 211 139`}
              stroke="#e5e7eb"
              sw={0.6}
            />
            <At x={x} y={y} fill={cyclePick(c, balloon)}>
              <Oval rx={8} ry={10} />
              <Shape d="M0-10A8 10 0 0 1 0 10A5 10 0 0 0 0-10Z" fill="#000" o={0.12} />
              <Shape d="M0 9.4L1.6 11.2H-1.6Z" />
              <Oval x={-3} y={-4} rx={1.8} ry={3} turn={-20} fill="#fff" o={0.55} />
            </At>
          </>
        ))}
      </SwayGroup>
      <Shape d="M205 146H217L215.6 139H206.6Z" fill="#a855f7" />
      <Shape d="M205.8 142.5H216.3" stroke="#facc15" sw={1.2} />
      <Dot x={211} y={139} r={1.4} fill="#facc15" />
    </g>
  )
}

/**
 * The position is the top left corner of the box; the lid rises 3 units above it and sticks out 1
 * unit on either side.
 */
interface GiftProps {
  x: number
  y: number
  w: number
  h: number
  paper: string
  ribbon: string
}

function Gift({ x, y, w, h, paper, ribbon }: GiftProps) {
  return (
    <At x={x} y={y}>
      <Box w={w} h={h} r={1.2} fill={paper} />
      <Box x={0.62 * w} w={0.38 * w} h={h} fill="#000" o={0.13} />
      <Box x={-1} y={-3} w={w + 2} h={4} r={1} fill={paper} />
      <Box x={-1} y={-3} w={w + 2} h={4} r={1} fill="#fff" o={0.18} />
      <Box x={w / 2 - 1.6} y={-3} w={3.2} h={h + 3} fill={ribbon} />
      <At x={w / 2} y={-3}>
        <BothSides>
          <Shape d="M0 0C2-4.6 7.6-4.6 7-1.6C6.6.2 2 0 0 0Z" fill={ribbon} stroke="#00000044" sw={0.4} />
        </BothSides>
      </At>
    </At>
  )
}

export function PresentesArt({ c: [big, small, top] }: RoomArtProps) {
  // A gift's y is its support minus its height: 120 + 25 and 130 + 15 both meet the floor at 145,
  // while 104 + 13 = 117 is the top of the big gift's lid. The upper gift swaps its ribbon colour
  // because its paper already has the ribbon colour of the others.
  return (
    <g>
      <GroundShadow cx={212} cy={145} rx={25} />
      <Gift x={190} y={120} w={26} h={25} paper={big} ribbon={top} />
      <Gift x={214} y={130} w={20} h={15} paper={small} ribbon={top} />
      <Gift x={196} y={104} w={15} h={13} paper={top} ribbon={small} />
      <Shape d="M190 126H216" stroke={top} sw={1.6} o={0.85} />
      {each(
        [
          [194, 135],
          [208, 139],
          [201, 129],
        ],
        ([x, y]) => (
          <Dot x={x} y={y} r={1} fill="#fff" o={0.6} />
        ),
      )}
    </g>
  )
}
