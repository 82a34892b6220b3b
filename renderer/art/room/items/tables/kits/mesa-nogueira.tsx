/*
 * Draws an oval walnut table with a drawer, a magazine niche and things standing on top. The body
 * hides the upper ends of the legs, and the two ovals of the top then hide the body's upper edge.
 * Lighting is given the three colours that lit uses further down, under the same uid.
 */
import { At, BothSides, Box, Dot, each, GroundShadow, Line, Oval, Shape } from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit } from '../../../blocks/finish.tsx'
import { SteamWisp } from '../../../blocks/fire.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * The raw top colour fills just the lower oval. The polished oval sits 1.6 higher, so at the front
 * the lower one shows from y -14.8 to -13 and reads as the thickness of the top.
 */
export function MesaNogueiraArt({ c: [wood, top, legs], uid }: RoomArtProps) {
  // Its kit's floor is the same walnut: the polish and a heavy outline set it off.
  const polish = lighter(top, 0.3)
  // Spread after lit where both are used, so this stroke and width win over any that lit supplies.
  const outline = { stroke: darker(wood, 0.7), sw: 0.8 }
  // Heights are stacked by hand. The lower book spans y -21 to -18, the upper one starts at -23.6
  // and is 2.6 high, and the cup's bottom is -28.4 + 4.8 = -23.6, so moving one means moving what
  // rests on it. Stems and leaves come before the vase, whose mouth at -28 covers the stems' start
  // at -27. The cup likewise covers the ends of its handle.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[wood, polish, '#eadbc3']} />
      <GroundShadow cx={0} cy={0} rx={31} />
      <BothSides>
        <Shape d="M11-14h3l3.4 12h-1.4Z" fill={darker(legs, 0.2)} />
        <Shape d="M18-14h4.4l5 15h-1.8Z" fill={legs} {...outline} />
        <Shape d="M24.2-1.8h2.3l.9 2.8h-1.8Z" fill="#d4a24c" />
      </BothSides>
      {/* A drawer and a niche for magazines */}
      <Box x={-23} y={-16} w={46} h={9.4} r={2} {...lit(uid, wood)} {...outline} />
      <Box x={-21} y={-12.6} w={20} h={4.6} r={1} fill={darker(legs)} />
      <Shape d="M-19-8.8h15" stroke="#eadbc3" sw={1.2} />
      <Shape d="M-17.6-10.2h12" stroke="#b5652a" sw={1.2} />
      <Box x={1} y={-12.6} w={20} h={4.6} r={1} {...inked(polish, 0.4)} />
      <Dot x={11} y={-10.2} r={1} fill="#d4a24c" />
      <Oval y={-17.4} rx={33} ry={4.4} fill={top} {...outline} />
      <Oval y={-19} rx={33} ry={4.2} {...lit(uid, polish)} />
      <Line d="M-28-19Q-10-23 14-21M-20-17.4Q0-20 28-19M-6-16.2Q8-17.6 20-17" stroke={wood} sw={0.4} />
      {/* A vase, books and a coffee */}
      <Line d="M-14-27Q-14-32-17-35M-14-27Q-13-31-10-33" stroke="#3f6212" sw={0.5} />
      {each(
        [
          [-16.4, -34, -130],
          [-15, -32, 190],
          [-10.6, -32.6, -50],
          [-12.6, -30, 0],
          [-14.6, -31.6, -75],
        ],
        ([x, y, turn]) => (
          <Leaf x={x} y={y} length={5} turn={turn} color="#5f8a3a" />
        ),
      )}
      <Shape d="M-15.6-28h3.2v2C-7-24-9-18.6-12-18.6h-4C-19-18.6-21-24-15.6-26Z" {...lit(uid, '#eadbc3')} />
      <Shape d="M-18.8-22.4h9.6" stroke="#b5652a" sw={1} />
      <Box x={3} y={-21} w={17} h={3} r={0.5} {...inked('#365314', 0.3)} />
      <Box x={5} y={-23.6} w={14} h={2.6} r={0.5} {...inked('#9f1239', 0.3)} />
      <Shape d="M5-19.5h15M7-22.3h12" stroke="#f5ead6" sw={1.2} />
      <Line d="M14.6-27.4c3-.4 2.6 2.8-.4 2.4" stroke="#f5ead6" sw={0.8} />
      <Shape d="M8.6-28.4h6.4q0 4.8-3.2 4.8t-3.2-4.8Z" {...inked('#f5ead6', 0.3)} />
      <SteamWisp x={11.8} y={-29.4} h={6} />
    </At>
  )
}
