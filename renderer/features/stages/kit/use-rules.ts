import { startTransition, useOptimistic } from 'react'

/** The rules of a room, and how its host changes some of them: that shows at once, and goes back if the server refuses. */
export function useRules<Rules extends object>(
  told: Rules,
  configure: (change: Partial<Rules>) => Promise<unknown>,
) {
  const [rules, show] = useOptimistic(told, (held: Rules, change: Partial<Rules>) => ({ ...held, ...change }))
  const change = (some: Partial<Rules>) =>
    startTransition(async () => {
      show(some)
      await configure(some)
    })
  return [rules, change] as const
}
