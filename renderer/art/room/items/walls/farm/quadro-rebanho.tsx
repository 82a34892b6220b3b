/*
 * Draws a framed family portrait of six animal heads in a grid of three columns and two rows. Each
 * head is a small component drawn about (0, 0); PortraitMedallion supplies the oval behind it and
 * moves both into place. QuadroRebanhoArt lists the heads through HERD and adds the frame,
 * patterned backing and name plate.
 */
import type { ReactNode } from 'react'
import { At, BothSides, Box, Dot, each, Line, Oval, Shape, SIDES, times, url } from '../../../../kit/index.ts'
import { Lettering } from '../../../blocks/lettering.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const INK = '#1c1917'
/** White heads would vanish on the pale mat without an outline. */
const WHITE = { fill: '#fff', stroke: '#a8a29e', sw: 0.3 }

/**
 * The value apart is multiplied by each side, so it measures from the middle line to one dot, not
 * from dot to dot. Cow and Pig use this a second time, in another colour, for the nostrils.
 */
const Eyes = ({ apart, y, fill = INK }: { apart: number; y: number; fill?: string }) =>
  each(SIDES, (side) => <Dot x={apart * side} y={y} r={0.6} fill={fill} />)

/**
 * The comb is painted before the head, whose top edge is at 1 - 4.6 = -3.6, so the head hides the
 * comb's lower part.
 */
const Chicken = () => (
  <>
    {each(
      [
        [-1.8, -3.8],
        [0, -4.8],
        [1.8, -3.8],
      ],
      ([x, y]) => (
        <Dot x={x} y={y} r={1.4} fill="#dc2626" />
      ),
    )}
    <Dot y={1} r={4.6} {...WHITE} />
    <Eyes apart={1.9} y={0} />
    <Oval y={4} rx={0.8} ry={1.2} fill="#dc2626" />
    <Shape d="M-1.4 1.4H1.4L0 3.6Z" fill="#f97316" />
  </>
)

/**
 * One ear is described and BothSides supplies its partner. The pink inner ear repeats the outer
 * one's centre and turn, so change those in both.
 */
const Rabbit = () => (
  <>
    <BothSides>
      <Oval x={2} y={-3.6} rx={1.4} ry={3.8} turn={8} {...WHITE} />
      <Oval x={2} y={-3.6} rx={0.6} ry={2.6} turn={8} fill="#fbcfe8" />
    </BothSides>
    <Oval y={2.6} rx={4.2} ry={3.8} {...WHITE} />
    <Eyes apart={1.7} y={1.8} />
    <Shape d="M-.9 3.2H.9L0 4.3Z" fill="#f472b6" />
  </>
)

/**
 * Five puffs at steps of 72 degrees close a full circle about the origin. The dark face comes
 * afterwards and covers the middle where they meet.
 */
const Sheep = () => (
  <>
    {times(5, (puff) => (
      <Dot y={-3.4} r={2.8} turn={[72 * puff, 0, 0]} {...WHITE} />
    ))}
    <Oval y={0.6} rx={2.9} ry={3.6} fill="#44403c" />
    <Eyes apart={1.2} y={0} fill="#fff" />
  </>
)

/**
 * Horns and ears are mirrored, but the two dark patches are placed singly so that the face is not
 * symmetrical. The muzzle must come before the nostrils that sit on it.
 */
const Cow = () => (
  <>
    <BothSides>
      <Line d="M2.6-3.6Q4.2-4.2 4-6" stroke="#a8a29e" sw={1.1} />
      <Oval x={5} y={-1.8} rx={1.6} ry={0.9} {...WHITE} />
    </BothSides>
    <Oval y={0.4} rx={4.4} ry={4.8} {...WHITE} />
    <Oval x={-2.3} y={-2.3} rx={1.6} ry={1.1} turn={-40} fill={INK} />
    <Oval x={3} y={-1.4} rx={0.9} ry={1.3} turn={-20} fill={INK} />
    <Eyes apart={1.6} y={0} />
    <Oval y={3.4} rx={3.2} ry={2.1} fill="#f9a8d4" />
    <Eyes apart={1.2} y={3.4} fill="#be185d" />
  </>
)

/**
 * The beard runs from y 4 to 7.6 and is painted before the face, which ends at 4.9, so their join
 * is hidden.
 */
const Goat = () => (
  <>
    <BothSides>
      <Line d="M1.4-3.2Q2-7.2 4.6-5.2" stroke="#78716c" sw={1.1} />
      <Oval x={4.3} y={-1} rx={1.8} ry={0.8} turn={20} fill="#a8a29e" />
    </BothSides>
    <Shape d="M-1.4 4H1.4L0 7.6Z" fill="#78716c" />
    <Oval y={0.5} rx={3.3} ry={4.4} fill="#bdb8b3" />
    <Eyes apart={1.5} y={-0.4} />
    <Oval y={3} rx={0.9} ry={0.6} fill="#57534e" />
  </>
)

const Pig = () => (
  <>
    <BothSides>
      <Shape d="M1.4-3.6L4.8-5.6L4.6-1Z" fill="#f472b6" />
    </BothSides>
    <Dot y={0.8} r={4.9} fill="#f9a8d4" />
    <Eyes apart={2} y={-0.6} />
    <Oval y={2.4} rx={2.4} ry={1.7} fill="#f472b6" />
    <Eyes apart={0.9} y={2.4} fill="#9d174d" />
  </>
)

/**
 * Order here is position in the frame: the first three fill the top row from left to right, the
 * rest the bottom row.
 */
const HERD = [Chicken, Rabbit, Sheep, Cow, Goat, Pig]

/**
 * The children land on the medallion's centre and are not clipped here, so a head has to keep
 * within the pale oval, 7.2 by 8.4 from its middle, by its own measurements.
 */
function PortraitMedallion({ x, y, children }: { x: number; y: number; children: ReactNode }) {
  return (
    <At x={x} y={y}>
      <Oval rx={8.6} ry={9.8} fill="#a16207" />
      <Oval rx={7.2} ry={8.4} fill="#fef3c7" stroke="#78350f" sw={0.3} />
      {children}
    </At>
  )
}

/**
 * The place in HERD gives the spot: place 4 has remainder 1, so x is 42 + 18 = 60, and being past
 * the first row it gets y 49. A seventh animal would land on the fourth, as there are just two
 * rows. The backing box is painted twice, in plain green and then with the pattern, because the
 * pattern's tiles leave gaps between the diamonds. The uid in the pattern's id keeps copies with
 * different uids from sharing a definition.
 */
export function QuadroRebanhoArt({ c: [frame, brass], uid }: RoomArtProps) {
  return (
    <g>
      <pattern id={`${uid}-dam`} width={6} height={6} patternUnits="userSpaceOnUse">
        <Shape d="M3 .8L5.2 3L3 5.2L.8 3Z" fill="#4d7c0f" />
      </pattern>
      <Box x={30} y={10} w={64} h={64} r={2} fill="#000" o={0.2} />
      <Box x={28} y={8} w={64} h={64} r={2} fill={frame} stroke="#713f12" sw={0.8} />
      <Box x={31} y={11} w={58} h={58} stroke={brass} />
      {each(['#3f6212', url(`${uid}-dam`)], (fill) => (
        <Box x={33} y={13} w={54} h={54} fill={fill} />
      ))}
      {each(HERD, (Animal, place) => (
        <PortraitMedallion x={42 + 18 * (place % 3)} y={place < 3 ? 24 : 49}>
          <Animal />
        </PortraitMedallion>
      ))}
      <Box x={46} y={62} w={28} h={6.4} r={0.8} fill={brass} stroke="#713f12" sw={0.4} />
      <Lettering x={60} y={66.8} size={4.2} weight={800} fill="#713f12">
        A FAMÍLIA
      </Lettering>
    </g>
  )
}
