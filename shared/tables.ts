/** The ids of a table that is keyed by them, in the table's order. */
export const idsOf = <Id extends string>(table: Record<Id, unknown>) =>
  Object.keys(table) as readonly string[] as readonly Id[]

/** A test for ids that come from outside: `id in table` would also find `constructor`. */
export const isIdOf =
  <Id extends string>(table: Record<Id, unknown>) =>
  (id: string | null | undefined): id is Id =>
    typeof id === 'string' && Object.hasOwn(table, id)

/** The items in groups of the same key, in their order. */
export function groupBy<Item, Key>(items: readonly Item[], keyOf: (item: Item) => Key): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>()
  for (const item of items) {
    const key = keyOf(item)
    const group = groups.get(key)
    if (group) group.push(item)
    else groups.set(key, [item])
  }
  return groups
}
