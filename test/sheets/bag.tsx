import { BagArt } from '#art/bag/bag.tsx'
import { BagItemArt } from '#art/bag/items.tsx'
import { SkillScrollArt } from '#art/bag/scroll.tsx'
import { BATTLE_ITEM_IDS } from '#shared/battle/items.ts'
import { ELEMENTS } from '#shared/battle/elements.ts'
import type { Sheet } from '../graphics/sheet.tsx'

export default {
  ...Object.fromEntries(BATTLE_ITEM_IDS.map((id) => [id, () => <BagItemArt id={id} size={200} />])),
  ...Object.fromEntries(
    [...ELEMENTS, null].map((type) => [
      `pergaminho ${type ?? 'normal'}`,
      () => <SkillScrollArt type={type} size={200} />,
    ]),
  ),
  mochila: () => <BagArt />,
} satisfies Sheet
