import { ToolSwing } from '#art/tools/tool-icon.tsx'
import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut, useCalmMode } from '#features/pet/index.ts'
import type { ItemSlot } from '#shared/world/farm/goods/items.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { isFarmTool } from '#shared/world/farm/tools.ts'
import { useFarm } from '../../stores/farm.ts'

/** What the tool bar's chosen slot holds. */
export const heldItem = (state: Pick<FarmState, 'bag'> | null, sel: number): ItemSlot =>
  state?.bag[sel] ?? null

/** The strokes of the tool in hand, counted: each new number swings it. Back at 0 it rests. */
const useSwings = createStore(() => ({ count: 0 }))
emptyOnSignOut(useSwings)

export const swingTool = (): void => useSwings.setState(({ count }) => ({ count: count + 1 }))
const rest = () => useSwings.setState({ count: 0 })

/** Over the user's pet, while it strikes. */
export function HeldTool({ left }: { left: boolean }) {
  const count = useSwings(({ count }) => count)
  // Also on others' farms one works with one's own.
  const mine = useFarm(({ s, gs, vis }) => (vis ? gs : s))
  const sel = useFarm(({ sel }) => sel)
  const tool = heldItem(mine, sel)?.id
  const isCalm = useCalmMode()
  // Without motion a stroke has no end: the tool would stay over the pet.
  if (isCalm || !count || !mine || !isFarmTool(tool)) return null
  return <ToolSwing key={count} tool={tool} tier={mine.tools[tool]} left={left} onEnd={rest} />
}
