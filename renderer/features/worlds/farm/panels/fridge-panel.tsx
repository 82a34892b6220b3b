/*
 * Lists the food in the bag that restores the pet's life and lets the player eat it. The bag comes
 * from the farm's state, but life belongs to the pet's profile, which is loaded when the panel
 * opens and again after a meal.
 */
import { useEffect } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { showToast } from '#core/ui/store.ts'
import { loadProfile, useBattle } from '#features/pet/index.ts'
import { bagCount, eatRestorePct, farmItemName, type FarmItemId } from '#shared/world/farm/goods/items.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import { playEatSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import type { HousePageProps } from './house-panel.tsx'

/**
 * Null means that the profile isn't there yet. Rounding is for display only: a life of 99.6 reads
 * as 100% but doesn't count as full.
 */
function lifeText(life: number | null): string {
  if (life === null) return 'Comer recupera a vida do mascote'
  return life >= 100 ? 'A vida do mascote está cheia' : `Vida do mascote: ${Math.round(life)}%`
}

export function FridgePanel({ s, onClose }: HousePageProps) {
  // A fainted pet counts as 0, whatever its stored percentage says. A missing profile stays null,
  // which leaves the eating buttons enabled.
  const life = useBattle(({ profile }) => profile && (profile.fainted ? 0 : profile.hpPct))
  const { busy, submit } = useSubmit()
  useEffect(() => void loadProfile(), [])
  const eat = (id: FarmItemId) =>
    submit(async () => {
      // A refused meal stops here, without sound, toast or reload. After a successful one the
      // reload is awaited inside submit, so the buttons stay busy until the new life is known.
      if (!(await farm.eat(id))) return
      playEatSound()
      showToast(`Nhac! ${farmItemName(id)} devolveu ${eatRestorePct(id)}% da vida.`, 'success')
      // Until then nobody knows whether the pet has room for more.
      await loadProfile()
    })
  // One entry for each kind of food, in the order of its first slot. Empty slots give undefined,
  // which must be ruled out before the restore value is asked for. Items that restore nothing are
  // left out.
  const food = [...new Set(s.bag.map((slot) => slot?.id))].filter(
    (id) => id !== undefined && eatRestorePct(id) > 0,
  ) as FarmItemId[]
  return (
    <FarmSheet title="Geladeira" sub={lifeText(life)} onClose={onClose}>
      <Note icon="heartPulse">
        Tudo que você colhe fica fresco na bolsa e no baú: nada estraga por aqui. Comer recupera a vida do
        mascote, e quanto mais vale a comida, mais recupera.
      </Note>
      {food.length === 0 && (
        <p className="farm-sheet-empty">Nada para comer na bolsa. Colheita e ovo, leite ou mel servem.</p>
      )}
      <ItemRows>
        {food.map((id) => (
          <ItemRow
            key={id}
            icon={<ItemIcon id={id} size={26} />}
            name={farmItemName(id)}
            end={
              <BusyButton
                quick
                className="btn sm"
                disabled={busy || (life !== null && life >= 100)}
                onClick={() => eat(id)}
              >
                Comer
              </BusyButton>
            }
          >
            <p>
              {bagCount(s, id)} na bolsa · +{eatRestorePct(id)}% de vida
            </p>
          </ItemRow>
        ))}
      </ItemRows>
    </FarmSheet>
  )
}
