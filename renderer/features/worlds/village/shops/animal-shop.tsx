import { BusyButton } from '#core/ui/controls/controls.tsx'
import { serverNow } from '#features/pet/world/index.ts'
import { FAIR_ANIMALS, isFairDay } from '#shared/world/farm/calendar.ts'
import {
  ANIMAL_DAY_HOURS,
  ANIMAL_IDS,
  ANIMAL_PRODUCTS,
  ANIMAL_SUPPLIES,
  type AnimalId,
  type AnimalSupplyId,
  FARM_ANIMALS,
} from '#shared/world/farm/goods/animals.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { BARN_LEVELS } from '#shared/world/farm/upgrades.ts'
import { FeedCareIcon, ProductIcon } from '../../icons/barn.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { Espigas } from '../../screen/panels/espigas.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { type SectionProps, usePurchase } from './use-purchase.ts'
import { WareRow } from './ware-row.tsx'

export function AnimalShopPanel({ s }: { s: FarmState }) {
  const shop = usePurchase()
  const { level, cap, perDay, animals } = s.barn
  const isFair = isFairDay(serverNow())
  const { price } = ANIMAL_SUPPLIES.racao
  return (
    <>
      <Note icon="home">
        {level > 0
          ? `Celeiro com ${animals.length} de ${cap} vagas. Os bichos chegam sozinhos; cuide deles lá todo dia.`
          : `Primeiro construa o celeiro: o Seu Damião, o Marceneiro da Vila, faz (nível ${BARN_LEVELS[1].level}). Os bichos chegam lá.`}
      </Note>
      {isFair && (
        <Note icon="star">
          Hoje tem feira de animais: alpaca e avestruz, no máximo {FAIR_ANIMALS} por semana.
        </Note>
      )}
      <h3>Ração</h3>
      <ItemRows className="shop-wares">
        <CareRow {...{ s, shop }} id="racao_premium" counts={[10, 50]} />
        <CareRow {...{ s, shop }} id="racao_cria" counts={[1, 5]} />
        <CareRow
          {...{ s, shop }}
          id="racao"
          counts={[10, 50, 99]}
          hint={`${price} Espigas a porção · o rebanho come ${perDay} a cada ${ANIMAL_DAY_HOURS} h`}
          bought={(n) => `+${n} porções de ração na bolsa`}
        />
      </ItemRows>
      <h3>Bichos</h3>
      <ItemRows className="shop-wares">
        {ANIMAL_IDS.map((id) => (
          <AnimalRow key={id} {...{ s, shop, id, isFair }} />
        ))}
      </ItemRows>
    </>
  )
}

interface CareRowProps extends SectionProps {
  id: AnimalSupplyId
  counts: readonly number[]
  hint?: string
  bought?: (count: number) => string
}

/** Feed or medicine. */
function CareRow({ id, hint, bought, ...rest }: CareRowProps) {
  const ware = ANIMAL_SUPPLIES[id]
  return (
    <WareRow
      {...{ id, ware, ...rest }}
      icon={<FeedCareIcon id={id} />}
      name={ware.name}
      hint={hint ?? `${ware.price} Espigas · ${ware.hint}`}
      buy={(n) => farm.care(id, n)}
      bought={bought ?? ((n) => `+${n} ${ware.name}`)}
    />
  )
}

const hours = (days: number) => formatEspigas(days * ANIMAL_DAY_HOURS)

function AnimalRow({ s, shop, id, isFair }: SectionProps & { id: AnimalId; isFair: boolean }) {
  const { name, level, price, product, every, feed, fair } = FARM_ANIMALS[id]
  const { barn } = s
  const problem = !barn.level
    ? 'Construa o celeiro no Marceneiro'
    : barn.animals.length >= barn.cap
      ? 'Celeiro cheio'
      : undefined
  const made = ANIMAL_PRODUCTS[product]
  return (
    <ItemRow
      icon={<ProductIcon p={product} />}
      name={name}
      lock={s.level < level ? `Nível ${level}` : fair && !isFair && 'Só na feira'}
      flash={shop.flash === id}
      end={
        <BusyButton
          className="btn sm"
          disabled={shop.busy || problem !== undefined || s.espigas < price}
          title={problem}
          onClick={() => shop.buy(id, () => farm.animal(id), `${name} a caminho do celeiro!`)}
        >
          <Espigas amount={price} />
        </BusyButton>
      }
    >
      <p>
        {made.name.toLowerCase()} a cada {hours(every)} h conectado · vende {made.sell} · come {feed} a cada{' '}
        {ANIMAL_DAY_HOURS} h
      </p>
    </ItemRow>
  )
}

export function PharmacyPanel({ s }: { s: FarmState }) {
  const shop = usePurchase()
  const ill = s.barn.animals.filter(({ health }) => health !== 'ok')
  return (
    <>
      <Note icon="heart">
        {ill.length > 0
          ? `No seu celeiro: ${ill.map(({ name, health }) => `${name} (${health})`).join(', ')}.`
          : 'Bicho bem cuidado (ração e carinho todo dia) nem precisa de mim. Mas é bom ter um frasco na bolsa!'}
      </Note>
      <ItemRows className="shop-wares">
        {(['tonico', 'remedio'] as const).map((id) => {
          const { name, hint } = ANIMAL_SUPPLIES[id]
          const bought = (n: number) => `+${n} ${name.toLowerCase()} na bolsa`
          return <CareRow key={id} {...{ s, shop, id, hint, bought }} counts={[1, 5]} />
        })}
      </ItemRows>
    </>
  )
}
