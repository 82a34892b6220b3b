import type { ReactElement } from 'react'
import { DecorationIcon } from '#features/worlds/icons/buildings.tsx'
import { ItemIcon } from '#features/worlds/icons/item-icon.tsx'
import { EnergyIcon, EspigaIcon, NoPowerIcon, QualityStar } from '#features/worlds/icons/marks.tsx'
import { OwlArt } from '#features/worlds/icons/owl-art.tsx'
import { BUILDING_KINDS } from '#shared/world/farm/land/buildings.ts'
import { FARM_ITEM_IDS } from '#shared/world/farm/goods/items.ts'
import type { Sheet } from '../graphics/sheet.tsx'

/** Large, as in a slot and as beside a number, on the ground of the bag. */
const inUse = (draw: (size: number) => ReactElement) => () => (
  <div style={{ display: 'flex', alignItems: 'end', gap: 6, padding: 8, background: '#f0d9ab' }}>
    {draw(84)}
    {draw(30)}
    {draw(14)}
  </div>
)

export default {
  ...Object.fromEntries(FARM_ITEM_IDS.map((id) => [id, inUse((size) => <ItemIcon id={id} size={size} />)])),
  ...Object.fromEntries(
    BUILDING_KINDS.map((k) => [`obra ${k}`, inUse((size) => <DecorationIcon k={k} size={size} />)]),
  ),
  owl: () => <OwlArt size={140} />,
  espiga: inUse((size) => <EspigaIcon size={size} />),
  energy: inUse((size) => <EnergyIcon size={size} />),
  'no power': inUse((size) => <NoPowerIcon size={size} />),
  silver: inUse((size) => <QualityStar q={1} size={size} />),
  gold: inUse((size) => <QualityStar q={2} size={size} />),
} satisfies Sheet
