/*
 * Shows the farm's money and the pet's coins as two chips, each read from its own store.
 */
import { Amount } from '#core/ui/play/facts.tsx'
import { HudChip } from '#core/ui/play/hud.tsx'
import { usePet } from '#features/pet/index.ts'
import { Espigas } from '../screen/panels/espigas.tsx'
import { useFarm } from '../stores/farm.ts'

/** What the user has. On others' farms their Espigas are nobody else's business. */
export function FarmWallet() {
  // Undefined on another's farm and also while no farm is loaded; both hide the chip. A balance of
  // 0 still shows.
  const espigas = useFarm(({ s, vis }) => (vis ? undefined : s?.espigas))
  const coins = usePet(({ pet }) => pet?.coins ?? 0)
  return (
    <>
      {espigas !== undefined && (
        <HudChip title="Suas Espigas (o dinheiro da fazenda)">
          <Espigas amount={espigas} />
        </HudChip>
      )}
      <HudChip title="Suas moedas atuais">
        <Amount value={coins} />
      </HudChip>
    </>
  )
}
