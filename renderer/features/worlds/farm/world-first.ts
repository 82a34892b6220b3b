import { showToast } from '#core/ui/store.ts'

/** Somebody was the first in the world to meet a feat. The catalogues that name its prize load only now. */
export async function onFarmFirst({ name, trophy }: { name: string; trophy: string }): Promise<void> {
  const { prizeName } = await import('#shared/world/farm/diary/prizes.ts')
  const prize = prizeName(trophy)
  if (prize) showToast(`${name} chegou primeiro e levou ${prize}, peça única no mundo!`, 'success')
}
