import type { FarmState } from './state.ts'

export const CHEST_NAME_MAX = 24

export const cleanChestName = (text: string): string =>
  text
    .replace(/\s+/g, ' ')
    // oxlint-disable-next-line no-control-regex -- removing them is the point
    .replace(/[\u0000-\u001F\u007F]/g, '')
    .trim()
    .slice(0, CHEST_NAME_MAX)
    .trim()

/** What the owner calls the chest of that number; empty without a name. */
export const chestNameOf = (
  { chestName, chests }: Pick<FarmState, 'chestName' | 'chests'>,
  chest: number,
): string => (chest ? chests?.[chest - 1]?.name : chestName) ?? ''
