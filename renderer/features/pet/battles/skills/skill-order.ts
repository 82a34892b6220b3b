export const isSameOrder = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && a.every((id, at) => id === b[at])

/** What the user has arranged stays so; skills that left go, and new ones come last. */
export function followServer(order: string[], before: string[], now: string[]): string[] {
  if (isSameOrder(order, before)) return now
  const kept = order.filter((id) => now.includes(id))
  return [...kept, ...now.filter((id) => !kept.includes(id))]
}

/** Swaps it with its neighbour, where it has one. */
export function moveSkill(order: string[], at: number, by: 1 | -1): string[] {
  const to = at + by
  if (to < 0 || to >= order.length) return order
  return order.with(at, order[to]!).with(to, order[at]!)
}
