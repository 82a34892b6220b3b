import { wallTime } from '#core/graphics/frames.ts'
import { isNewRelease } from '#shared/pet/collection.ts'
import type { BoxPrize } from '#shared/pet/shop.ts'
import { react } from '../state/reactions.ts'

export const cheerFor = (prize?: Partial<BoxPrize>): void =>
  react((prize?.rarity ?? 'comum') === 'comum' ? 'happy' : 'excited', 2200)

export const isNewGoods = ({ item, accessory }: Partial<BoxPrize>): boolean =>
  isNewRelease(item ? 'item' : 'accessory', item ?? accessory ?? '', wallTime())
