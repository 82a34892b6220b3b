/*
 * Draws a pine table with two mugs of hot chocolate and a gingerbread man on a plate of biscuits.
 * One helper draws both mugs, while their toppings are placed separately in the table's own
 * coordinates. Paint order sets the depth: the candy cane comes before its mug, which hides its
 * foot, and the cream comes after.
 */
import { At, Box, Dot, each, GroundShadow, heartPath, Line, Oval, Shape } from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { SteamWisp } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Both mugs stand at y -15 and `x` is their centre, so the rims lie at -24.4. Toppings do not
 * follow `x`: move a mug and they must be moved by hand.
 */
function Mug({ x, color, mark }: { x: number; color: string; mark: string }) {
  // The handle comes first so that the body covers its ends. On the rim, `fill` is written after
  // the spread and so wins over a fill from `inked`.
  return (
    <At x={x} y={-15}>
      <Line d="M4.4-7.4c5-.6 4.6 5.4-.4 5" stroke={darker(color, 0.12)} sw={1.4} />
      <Shape d="M-5-9.4H5V-2.6Q5 0 2.4 0H-2.4Q-5 0-5-2.6Z" {...inked(color, 0.4)} />
      <Oval y={-9.4} rx={5} ry={1.3} {...inked(color, 0.4)} fill="#5b2f14" />
      <Shape d={heartPath(0, -4.2, 2.4)} fill={mark} />
      <Glint d="M-3.8-7v4" sw={0.6} />
    </At>
  )
}

/**
 * The mugs swap `cream` and `china`, so each wears the other's colour as its heart.
 */
export function ChocolateQuenteArt({ c: [pine, china, cream], uid }: RoomArtProps) {
  // The candy cane is one path stroked twice, white and then dashed, which leaves stripes of 1 on
  // and 1 off. The `h0` segments have no length; SVG shows them as dots only with round or square
  // line caps.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[pine]} />
      <GroundShadow cx={0} cy={0.6} rx={27} />
      <Rod d="M-15-11L-20 1M15-11L20 1M-17-4H17" color={darker(pine, 0.15)} sw={2.6} />
      <Shape d="M-30-16v3.4a30 4.4 0 0 0 60 0V-16Z" {...lit(uid, pine)} />
      <Oval y={-16} rx={30} ry={4.2} {...inked(lighter(pine, 0.35))} />
      <Oval y={-16} rx={25} ry={3} stroke={pine} sw={0.3} />
      <Shape d="M-9-20H9L11-12V-7L0-3L-11-7V-12Z" {...inked(cream, 0.35)} />
      <Line d="M-9.4-8L0-4.8L9.4-8M-2-9h4M0-11v4M-1.4-10.4l2.8 2.8m0-2.8l-2.8 2.8" stroke={china} sw={0.6} />
      {/* One with marshmallows, one with cream and a candy cane */}
      <Mug x={-19} color={cream} mark={china} />
      {each(
        [
          [-22.4, -15],
          [-18.8, 20],
        ],
        ([x, turn]) => (
          <Box x={x} y={-26.8} w={3} h={2.7} r={0.8} turn={turn} {...inked('#fff1f2', 0.25)} />
        ),
      )}
      <SteamWisp x={-21} y={-28} h={6} />
      <SteamWisp x={-17} y={-28} h={6} begin={-1} />
      <Line d="M1-25l2.6-8c1.2-3.4 5-2 4 1" stroke="#fff" sw={1.4} />
      <Shape d="M1-25l2.6-8c1.2-3.4 5-2 4 1" stroke={china} sw={1.4} strokeDasharray="1" />
      <Mug x={-1} color={china} mark={cream} />
      <Shape
        d="M-5.8-24.4q-1-3 2-3.2q0-2.6 2.6-3.8q0 1.6 2.6 3.6q3.2.4 2.4 3.4q-5 1.6-9.6 0Z"
        {...inked('#fffbeb', 0.3)}
      />
      <Line d="M-3.4-26h0M.4-26.2h0M-1.4-28.4h0" stroke="#78350f" sw={0.7} />
      {/* A gingerbread man on a plate of biscuits */}
      <Oval x={19} y={-15.6} rx={8} ry={1.8} {...inked('#f8fafc', 0.3)} />
      <At x={17} y={-22} turn={8}>
        <Rod d="M-3.4-.6H3.4M0-3V2L-2.2 5M0 2L2.2 5" color="#c47a35" sw={2.3} />
        <Dot y={-4} r={2.6} {...inked('#c47a35', 0.4)} />
        <Line d="M-.9-4.6h0M.9-4.6h0M-1-3.2q1 .9 2 0M-3-1.4v1.6M3-1.4v1.6" stroke="#fff" sw={0.55} />
        <Line d="M0-.2h0M0 1.6h0" stroke={china} sw={1} />
      </At>
      {each([-16.6, -18], (y) => (
        <Oval x={23.4} y={y} rx={2.8} ry={1.1} {...inked('#e0a45e', 0.3)} />
      ))}
    </At>
  )
}
