import { agreeing } from '#core/text/agreeing.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { bagCount, farmItemName } from '#shared/world/farm/goods/items.ts'
import { DISH_RESTORE_PCT, type Recipe, RECIPES } from '#shared/world/farm/goods/recipes.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import { playEatSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { eatBestDish } from './food.ts'
import type { HousePageProps } from './house-panel.tsx'

export function StovePage({ s, onClose }: HousePageProps) {
  const { busy, act, submit } = useFarmAct()
  const cook = ({ id, name }: Recipe) =>
    act(() => farm.cook(id), {
      text: `${name} ${agreeing(name, 'pronto', 'pronta')}, na bolsa. Coma quando quiser (tecla C).`,
      sound: playEatSound,
    })
  return (
    <FarmSheet
      title="Fogão"
      sub={`Energia ${s.energy} de ${s.energyMax}. O prato vai para a bolsa (até 5 por vaga) e se come em qualquer lugar, até na caverna.`}
      onClose={onClose}
      size="lg"
    >
      <ItemRows>
        {RECIPES.map((recipe) => {
          const { id, name, out, energy, level } = recipe
          const inBag = bagCount(s, out)
          const lacks = recipe.in.some(([item, count]) => bagCount(s, item) < count)
          const ingredients = recipe.in.map(([item, count]) => `${count} ${farmItemName(item)}`).join(' + ')
          return (
            <ItemRow
              key={id}
              icon={<ItemIcon id={out} size={26} />}
              name={name}
              lock={s.level < level && `Nível ${level}`}
              end={
                <>
                  {inBag > 0 && (
                    <BusyButton
                      className="btn sm secondary"
                      disabled={busy}
                      onClick={() => submit(() => eatBestDish(out))}
                    >
                      Comer
                    </BusyButton>
                  )}
                  <BusyButton quick className="btn sm" disabled={busy || lacks} onClick={() => cook(recipe)}>
                    Cozinhar
                  </BusyButton>
                </>
              }
            >
              <p>
                {ingredients} · +{energy} de energia e {DISH_RESTORE_PCT}% de vida
                {inBag > 0 && ` · ${inBag} na bolsa`}
              </p>
            </ItemRow>
          )
        })}
      </ItemRows>
      <p className="farm-sheet-end">
        Os ingredientes saem da bolsa. Para comer fora de casa: o botão do prato ao lado da energia, a tecla C
        ou o prato na mão.
      </p>
    </FarmSheet>
  )
}
