import { cropOfSeed } from '#shared/world/farm/goods/crops.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { TOOL_BAR_SLOTS } from '../../stores/farm.ts'

export const HOW_TO_PLANT = 'Para plantar, abra a bolsa (E) e ponha a semente na barra de baixo.'

/** A new farmer's tools fill the bar, so the first seeds lie where no key reaches them. */
export const areSeedsInPack = ({ bag }: Pick<FarmState, 'bag'>): boolean =>
  bag.findIndex((held) => held && cropOfSeed(held.id)) >= TOOL_BAR_SLOTS
