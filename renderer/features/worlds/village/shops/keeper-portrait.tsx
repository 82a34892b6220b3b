/*
 * Draws the bust of a shopkeeper from plain shapes in a box of 48 units, in the colours that
 * NPC_LOOKS holds for the shop. Later shapes cover earlier ones, so the order matters: a bun
 * first, then clothes, neck, head and face, and last the hair or hat that HATS draws for the
 * look's `hatKind`.
 */
import type { ReactNode } from 'react'
import { Box, Dot, Line, Oval, Shape } from '#art/kit/index.ts'
import type { ShopId } from '#shared/world/village.ts'
import { Drawing, lineOf, shadeOf, Solid } from '../../icons/drawing.tsx'
import { type KeeperLook, NPC_LOOKS } from '../engine/shops/looks.ts'

/** Behind the head. */
const Bun = ({ hat }: KeeperLook) => <Dot x={24} y={7.6} r={5.4} fill={hat} stroke={lineOf(hat)} sw={1.2} />

/**
 * Takes the `hat` colour for the hair. It is painted over the face, so its fringe has to end above
 * the eyes at y 22.
 */
const Hair = ({ hat }: KeeperLook) => (
  <Solid
    d="M12.6 22C11 10.6 17 7 24 7S37 10.6 35.4 22C33.4 17.6 30.6 15.4 27 14.6Q19 18.4 14.8 17.4Z"
    fill={hat}
  />
)

/**
 * Typed as a Record over `hatKind`, so a new kind does not compile until it has a drawing here.
 */
const HATS: Record<KeeperLook['hatKind'], (look: KeeperLook) => ReactNode> = {
  // The brim comes last, as it covers the lower edges of the crown and the band.
  palha: ({ hat }) => (
    <>
      <Solid d="M15.4 14.4Q15.6 3.4 24 3.4T32.6 14.4Z" fill={hat} />
      <Shape d="M15.4 14.6L15.8 10.4Q24 12.6 32.2 10.4L32.6 14.6Z" fill="#c0392b" />
      <Oval x={24} y={15} rx={18} ry={3.8} fill={hat} stroke={lineOf(hat)} sw={1.2} />
    </>
  ),
  boina: ({ hat }) => (
    <>
      <Solid d="M11.6 14.6Q11.4 5.6 23 5.4T36 13.4Q30 15.6 24 15.6T11.6 14.6Z" fill={hat} />
      <Solid d="M12.4 15.4Q24 11.6 35.6 15.4Q30 19.2 24 18.6T12.4 15.4Z" fill={hat} />
    </>
  ),
  cabelo: (look) => <Hair {...look} />,
  // The same hair as `cabelo`. The bun lies behind the head, so KeeperPortrait has to draw it
  // before everything else.
  coque: (look) => <Hair {...look} />,
}

/** Who stands behind a counter, as in the village itself. */
export function KeeperPortrait({ id, size = 44 }: { id: ShopId; size?: number }) {
  const look = NPC_LOOKS[id]
  const { skin, shirt, apron, hatKind } = look
  return (
    <Drawing box={48} size={size}>
      {hatKind === 'coque' && <Bun {...look} />}
      <Solid d="M6.6 48Q7 35 18.4 33.6H29.6Q41 35 41.4 48Z" fill={shirt} />
      {apron && <Solid d="M16 48V40Q24 42.4 32 40V48ZM16.4 40L18.4 34M31.6 40L29.6 34" fill={apron} />}
      <Box x={20} y={29} w={8} h={7.4} r={3.4} fill={shadeOf(skin)} />
      <Dot x={24} y={21.4} r={11.4} fill={skin} stroke={lineOf(skin)} sw={1.2} />
      <Dot x={19.8} y={22} r={1.4} fill="#2a1a10" />
      <Dot x={28.2} y={22} r={1.4} fill="#2a1a10" />
      <Oval x={16.6} y={25.4} rx={2} ry={1.3} fill="#e2604f" o={0.4} />
      <Oval x={31.4} y={25.4} rx={2} ry={1.3} fill="#e2604f" o={0.4} />
      <Line d="M20.4 26.4Q24 29.6 27.6 26.4" stroke="#b4553a" sw={1.5} />
      {HATS[hatKind](look)}
    </Drawing>
  )
}
