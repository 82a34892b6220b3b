/*
 * Picks one line and a tone for an animal. The first case that fits wins, so goods to collect hide
 * an illness, and an illness hides hunger.
 */
import { describeAnimal } from '#shared/world/farm/goods/animals.ts'
import type { BarnAnimal } from '#shared/world/farm/state.ts'

export interface AnimalStatus {
  text: string
  /** Something waits, something is wrong, or neither. */
  tone: 'gold' | 'bad' | 'ok'
}

/** What to do for an animal next. */
export function animalStatus({ sp, ready, health, petted, hungry, nextIn }: BarnAnimal): AnimalStatus {
  const { makes } = describeAnimal(sp)
  if (ready) return { text: `Recolher ${ready > 1 ? `${ready} ` : ''}${makes.toLowerCase()}`, tone: 'gold' }
  if (health === 'doente') return { text: 'Doente: dar remédio', tone: 'bad' }
  if (health === 'fraco') return { text: 'Fraco: dar tônico', tone: 'bad' }
  if (!petted) return { text: 'Carinho', tone: 'ok' }
  if (hungry) return { text: 'Com fome: ração no comedouro', tone: 'bad' }
  // Seconds become whole hours, at least one: 5400 gives 2, and 600 would round to 0 but gives 1.
  const hours = Math.max(1, Math.round(nextIn / 3600))
  return { text: nextIn ? `${makes} em ~${hours} h` : 'Tudo bem hoje', tone: 'ok' }
}
