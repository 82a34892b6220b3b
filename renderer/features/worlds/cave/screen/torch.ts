import { wallTime } from '#core/graphics/frames.ts'
import { secondsLeft, useTimed } from '#core/ui/play/time.ts'
import { isDarkFloor } from '#shared/world/cave/map.ts'
import { isTorch } from '#shared/world/farm/goods/supplies.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { playFanfareSound } from '../../sounds/farm-sounds.ts'
import { showHint } from '../../screen/view/feedback.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'

const TICK_MS = 250

/** When the torch goes out, by this computer's clock. It is counted anew for each state that comes. */
const ends = new WeakMap<FarmState, number>()

function torchEnd(state: FarmState): number {
  const end = ends.get(state) ?? wallTime() + (state.torch?.left ?? 0) * 1000
  ends.set(state, end)
  return end
}

/** It burns down only in the dark. */
function torchSeconds(now: number): number {
  const { s } = useFarm.getState()
  if (!s?.torch) return 0
  return isDarkFloor(s.cave.floor) ? secondsLeft(torchEnd(s), now) : s.torch.left
}

/** Reads anew when the torch is lit and while it burns. */
function useTorch<T>(read: (now: number) => T): T {
  const hasTorch = useFarm(({ s }) => Boolean(s?.torch))
  return useTimed(read, hasTorch ? TICK_MS : null)
}

/** The seconds of light that are left. */
export const useTorchSeconds = (): number => useTorch(torchSeconds)

/** One sees no further than the lantern on the pet's head. */
export function useIsUnlit(): boolean {
  const isDark = useFarm(({ cv }) => isDarkFloor(cv.floor))
  return useTorch((now) => isDark && !torchSeconds(now))
}

/** In the slot for them. */
export function torchesAtHand({ equip }: Pick<FarmState, 'equip'>): number {
  const [, held] = equip
  return held && isTorch(held.id) ? held.n : 0
}

export async function lightTorch(): Promise<void> {
  const { s } = useFarm.getState()
  if (!s) return
  if (torchSeconds(wallTime())) return showHint('Já tem uma tocha acesa.')
  if (!torchesAtHand(s))
    return showHint('Sem tocha na vaga de tochas: o Ferreiro vende, e ela vai na bolsa (E).')
  if (await farm.torch()) playFanfareSound()
}
