import { playFanfareSound } from '../../sounds/farm-sounds.ts'
import { useFarm } from '../../stores/farm.ts'
import type { floatsFrom } from '../view/feedback.ts'

/** To be asked before work that may raise it. */
export const farmerLevel = (): number => useFarm.getState().s?.level ?? 1

/** Celebrates a level that was gained. */
export function tellNewLevel(
  rise: ReturnType<typeof floatsFrom>,
  before: number,
  { level }: { level: number },
  higher: number,
): void {
  if (level <= before) return
  playFanfareSound()
  rise(`Nível ${level} de fazendeiro!`, 'lv', higher)
}
