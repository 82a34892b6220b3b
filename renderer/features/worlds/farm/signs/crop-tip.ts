import { CROPS } from '#shared/world/farm/goods/crops.ts'
import { ACCELERATOR_FACTOR } from '#shared/world/farm/goods/supplies.ts'
import type { PlantedCrop } from '#shared/world/farm/state.ts'
import { clamp } from '#shared/numbers.ts'
import { farmDurationText } from '../../screen/panels/amounts.ts'

/** A plant's name, and when it can be harvested. */
export function cropTipLines({ c, p, f, ripe, left }: PlantedCrop, isWet: boolean): [string, string] {
  // The server may know crops that this program doesn't yet.
  const crop = CROPS[c] as (typeof CROPS)[typeof c] | undefined
  const name = crop?.name ?? c
  const more = left > 1 ? ` · ${left} colheitas` : ''
  if (ripe) return [name, `Pronta para colher${more}`]
  const pace = f === 'acelerador' ? ACCELERATOR_FACTOR : 1
  const time = farmDurationText((crop?.growS ?? 0) * pace * (1 - clamp(p, 0, 1)))
  return [name, isWet ? `Pronta em ${time} conectado${more}` : `Terra seca: regue (faltam ${time})`]
}
