// What the server tells at any time. Catalogues and the farm's store load only when it is needed.
import { showToast } from '#core/ui/store.ts'
import type { FarmState } from '#shared/world/farm/state.ts'

/** Somebody else worked on the user's farm. */
export async function onOwnFarm(state: FarmState): Promise<void> {
  ;(await import('../stores/farm.ts')).putOwnFarmState(state)
}

/** Somebody was the first in the world to meet a feat. */
export async function onFarmFirst({ name, trophy }: { name: string; trophy: string }): Promise<void> {
  const { prizeName } = await import('#shared/world/farm/diary/prizes.ts')
  const prize = prizeName(trophy)
  if (prize) showToast(`${name} chegou primeiro e levou ${prize}, peça única no mundo!`, 'success')
}

const NOTE_KINDS = { crow: 'error', faint: 'error', loot: 'success' } as const

/** A crow ate something, the pet fainted in the cave or found something there. */
export async function onFarmNote({ kind, text }: { kind: string; text: string }): Promise<void> {
  if (text) showToast(text, NOTE_KINDS[kind as keyof typeof NOTE_KINDS])
  if (kind === 'faint') (await import('../stores/faint.ts')).faint()
}
