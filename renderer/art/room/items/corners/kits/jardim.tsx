/*
 * Draws three swaying sunflowers in a pot, using absolute coordinates instead of a slot anchor.
 * The stems share the root 211,130, which is also the sway pivot, and the pot is painted last to
 * hide it.
 */
import { Box, Dot, each, GroundShadow, Oval, path, polar, Shape, times } from '../../../../kit/index.ts'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const SUNFLOWERS = [
  [199, 84, 5],
  [214, 72, 5.6],
  [226, 94, 4.6],
]

export function GirassoisArt({ c: [pot, petals, green] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={211} cy={145.5} rx={14} />
      {each(SUNFLOWERS, ([x, y, r], flower) => {
        // Halfway between root and head. The first flower gives 205,107, and its curve control
        // shifts 4 left to 201; the last shifts 4 right, so the outer stems bow outwards.
        const [middleX, middleY] = [(211 + x) / 2, (130 + y) / 2]
        const side = flower ? 1 : -1
        return (
          <SwayGroup x={211} y={130} deg={2.4} dur={4 + 0.6 * flower} begin={0.4 * flower}>
            <Shape
              d={path`M211 130Q${middleX + 4 * (flower - 1)} ${middleY} ${x} ${y}`}
              stroke={green}
              sw={1.6}
            />
            <Shape
              d={path`M${middleX} ${middleY + 6}q${7 * side} -4 ${10 * side} 4q${-7 * side} 2 ${-10 * side} -4Z`}
              fill={green}
            />
            {times(12, (petal) => {
              // Twelve steps of 30 degrees close the ring. The disc of 0.78 * r painted afterwards
              // covers the petals' inner ends.
              const [petalX, petalY] = polar(r, 30 * petal, x, y)
              return <Oval x={petalX} y={petalY} rx={0.62 * r} ry={0.3 * r} turn={30 * petal} fill={petals} />
            })}
            <Dot x={x} y={y} r={0.78 * r} fill="#78350f" />
            <Dot x={x} y={y} r={0.5 * r} fill="#451a03" o={0.5} />
            <Dot x={x - 0.3 * r} y={y - 0.3 * r} r={0.18 * r} fill="#a16207" o={0.6} />
          </SwayGroup>
        )
      })}
      <Shape d="M200 126H222L219 146H203Z" fill={pot} />
      <Box x={198} y={123} w={26} h={5} r={1.2} fill={pot} />
      <Box x={198} y={123} w={26} h={1.6} r={0.8} fill="#fff" o={0.2} />
      <Shape d="M213 128L211.6 146" stroke="#000" sw={2.4} o={0.08} />
    </g>
  )
}
