/*
 * Finds the picture for a bare item id by asking one check after another: the first that matches
 * returns its icon, and an id that none of them claims goes on to MaterialIcon, which leaves the
 * place empty if it doesn't know it either. The checks come from the shared farm code and narrow
 * the string to the id type that each icon expects. Through memo, an icon is not drawn again while
 * id, tier and size stay the same.
 */
import { memo } from 'react'
import { ToolIcon } from '#art/tools/tool-icon.tsx'
import { ANIMAL_SUPPLY_IDS, isAnimalProduct } from '#shared/world/farm/goods/animals.ts'
import { cropOfSeed, isCrop } from '#shared/world/farm/goods/crops.ts'
import { isArtisanGood } from '#shared/world/farm/goods/factory.ts'
import { isDish } from '#shared/world/farm/goods/recipes.ts'
import { FIELD_SUPPLY_IDS, isAutomationItem, isGearItem } from '#shared/world/farm/goods/supplies.ts'
import { isFarmTool } from '#shared/world/farm/tools.ts'
import { FeedCareIcon, ProductIcon } from './barn.tsx'
import { CropIcon, SeedIcon } from './crops.tsx'
import { DiaryIcon } from './diary-icon.tsx'
import { DishIcon, GoodsIcon } from './food.tsx'
import { MaterialIcon } from './materials.tsx'
import { FieldSupplyIcon, GearIcon, MachineIcon } from './supplies.tsx'

interface ItemIconProps {
  id: string
  /** Of a tool. */
  tier?: number
  size?: number
}

/** Whatever may lie in a bag. */
export const ItemIcon = memo(function ItemIcon({ id, tier = 0, size = 30 }: ItemIconProps) {
  if (isFarmTool(id)) return <ToolIcon tool={id} tier={tier} size={size} />
  if (isAutomationItem(id)) return <MachineIcon id={id} size={size} />
  if (isGearItem(id)) return <GearIcon id={id} size={size} />
  if (isDish(id)) return <DishIcon id={id} size={size} />
  // Unlike includes, find hands back the supply in its narrow type, or undefined when there is no
  // match.
  const fieldSupply = FIELD_SUPPLY_IDS.find((supply) => supply === id)
  if (fieldSupply) return <FieldSupplyIcon id={fieldSupply} size={size} />
  if (id === 'diario') return <DiaryIcon size={size} />
  // SeedIcon is given the crop that grows from the seed, not the item's own id.
  const seed = cropOfSeed(id)
  if (seed) return <SeedIcon c={seed} size={size} />
  if (isCrop(id)) return <CropIcon c={id} size={size} />
  if (isAnimalProduct(id)) return <ProductIcon p={id} size={size} />
  const animalSupply = ANIMAL_SUPPLY_IDS.find((supply) => supply === id)
  if (animalSupply) return <FeedCareIcon id={animalSupply} size={size} />
  if (isArtisanGood(id)) return <GoodsIcon id={id} size={size} />
  // In a slot materials sit a little smaller than the rest.
  return <MaterialIcon m={id} size={Math.round(0.85 * size)} />
})
