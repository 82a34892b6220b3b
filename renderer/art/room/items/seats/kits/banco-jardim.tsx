/*
 * Draws an iron and wood garden bench with a climbing rose and a hat left on the seat. Coordinates
 * are relative to the seat slot's anchor, with x = 0 as the middle, which lets the iron frame be
 * written for one side and mirrored. The rose is not mirrored: one list of points places both its
 * leaves and its flowers.
 */
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  GroundShadow,
  Line,
  Oval,
  Shape,
  times,
} from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Flower, Leaf } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Points along the climbing stem, from low on the left side up to the backrest. The stem's own
 * path is written separately, so moving a point here doesn't move the stem. The index matters too:
 * nodes 1, 2, 4, 5 and 7 carry flowers, larger on the odd ones, and odd and even leaves turn to
 * different sides, such as -20 degrees at node 1 and -154 at node 2.
 */
const VINE = [
  [-39, -6],
  [-36, -14],
  [-41, -22],
  [-37, -30],
  [-36, -39],
  [-32, -46],
  [-25, -49],
  [-17, -51],
]

export function BancoJardimArt({ c: [iron, wood, roses], uid }: RoomArtProps) {
  // Uses the same uid and wood colour that Lighting receives below; change them together.
  const slat = lit(uid, wood)
  return (
    <At {...SLOT_ANCHOR.assento}>
      <Lighting uid={uid} colors={[wood]} />
      <GroundShadow cx={0} cy={-1} rx={43} />
      <BothSides>
        <Rod d="M30-18q-2 9 1 14M33-20V-44Q16-46 0-55" color={iron} sw={1.7} />
        <Rod d="M0-44c1-8 10-8 10-3.4c0 2.6-3.6 2.6-3.6.4M12-44q5-6 10-1" color={iron} sw={0.7} />
      </BothSides>
      <Dot y={-56.4} r={1.7} {...inked(iron)} />
      {times(3, (board) => (
        <At y={-43.6 + 6.6 * board}>
          <Box x={-35} w={70} h={5} r={1.2} {...slat} />
          <Line d={`M${-24 + 9 * board} 2.4q8-1 16 0t14 0`} stroke={darker(wood)} sw={0.3} />
          <Line d="M-32 2.5h0M32 2.5h0" stroke={iron} sw={1.1} />
        </At>
      ))}
      <Shape d="M-34-23H34L38-17H-38Z" {...inked(lighter(wood, 0.2))} />
      <Shape d="M-36-20.2H36" stroke={darker(wood, 0.4)} sw={0.6} />
      <Box x={-38.6} y={-17} w={77.2} h={3.4} r={1.2} {...slat} />
      <BothSides>
        <Rod
          d="M34-33Q43-35 42-28c-.6 4-5 3-4 .2M41-26Q37-21 38-15C43-9 34-6 39-.6h2"
          color={iron}
          sw={1.8}
        />
        <Rod d="M36-8q-4-6-10-4.6c-3 1.4-1 4.6 1 3" color={iron} sw={0.7} />
      </BothSides>
      {/* A rose has climbed it, and somebody left a hat */}
      <Line d="M-37 0C-45-10-31-12-40-21S-34-32-36-39S-26-50-15-51" stroke="#3f6212" sw={0.8} />
      {each(VINE, ([x, y], node) => (
        <Leaf
          x={x}
          y={y}
          length={6.4}
          turn={node % 2 ? -30 + 10 * node : -170 + 8 * node}
          color={node % 3 ? '#4d9a3a' : '#3f7d2c'}
        />
      ))}
      {each(
        VINE,
        ([x, y], node) => node % 3 !== 0 && <Flower x={x} y={y} r={node % 2 ? 3.5 : 2.8} color={roses} />,
      )}
      <Oval x={16} y={-21} rx={11} ry={2.4} {...inked('#f0d58c', 0.4)} />
      <Shape d="M10.4-21.6q0-7 5.6-7t5.6 7q-5.6 2-11.2 0Z" {...inked('#f0d58c', 0.4)} />
      <Line d="M10.9-23q5.1 1.6 10.2 0l3 5v5" stroke={roses} sw={1.4} />
    </At>
  )
}
