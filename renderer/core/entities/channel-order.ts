import { compareIds } from '#shared/ids.ts'
import type { Channel } from '#shared/protocol/records.ts'

interface ChannelGroups {
  /** Outside any category, or in one that the user can't see. */
  root: Channel[]
  categories: { category: Channel; items: Channel[] }[]
}

export const byPosition = (a: Channel, b: Channel): number =>
  a.position - b.position || compareIds(a.id, b.id)

/** Text channels first, then voice channels. */
export const textFirst = (a: Channel, b: Channel) =>
  Number(a.type === 'voice') - Number(b.type === 'voice') || byPosition(a, b)

/** The channel list as the sidebar shows it. */
export function groupChannels(channels: readonly Channel[]): ChannelGroups {
  const categories = channels.filter(({ type }) => type === 'category').sort(byPosition)
  const known = new Set(categories.map(({ id }) => id))
  const items = channels.filter(({ type }) => type !== 'category')
  const within = (parentId: string | null) =>
    items.filter((channel) => (channel.parentId ?? null) === parentId).sort(textFirst)
  const orphans = items.filter(({ parentId }) => parentId && !known.has(parentId))
  return {
    root: [...within(null), ...orphans],
    categories: categories.map((category) => ({ category, items: within(category.id) })),
  }
}
