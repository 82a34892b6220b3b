import { BusyButton } from '#core/ui/controls/controls.tsx'
import { bagCount, farmItemName } from '#shared/world/farm/goods/items.ts'
import {
  MUSEUM_BONUS,
  MUSEUM_ITEMS,
  MUSEUM_PIECE_REWARD,
  type MuseumItemId,
} from '#shared/world/farm/goods/materials.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { Done, ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import { playFanfareSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'

/** What the village's museum shows, and still looks for. Its counter gives it a frame. */
export function MuseumPanel({ s }: { s: FarmState }) {
  const { busy, act } = useFarmAct()
  const donate = (id: MuseumItemId) =>
    act(() => farm.museum(id), {
      text: `Doada! +${MUSEUM_PIECE_REWARD} Espigas de agradecimento.`,
      sound: playFanfareSound,
    })
  return (
    <>
      <Note icon="bank">
        Gemas e fósseis saem da caverna. Traga uma de cada: {MUSEUM_PIECE_REWARD} Espigas por peça e mais{' '}
        {formatEspigas(MUSEUM_BONUS)} quando completar.
      </Note>
      <ItemRows>
        {MUSEUM_ITEMS.map((id) => {
          const isShown = s.museum.includes(id)
          const held = bagCount(s, id)
          return (
            <ItemRow
              key={id}
              icon={<ItemIcon id={id} size={26} />}
              name={farmItemName(id)}
              dim={!isShown && held === 0}
              end={
                isShown ? (
                  <Done>Na vitrine</Done>
                ) : (
                  <BusyButton className="btn sm" disabled={busy || held === 0} onClick={() => donate(id)}>
                    Doar
                  </BusyButton>
                )
              }
            >
              {!isShown && <p>{held ? `${held} na bolsa` : 'Ainda não trouxe'}</p>}
            </ItemRow>
          )
        })}
      </ItemRows>
    </>
  )
}
