/*
 * Lays out the seed counter: free seeds, orders, the harvest sale, seeds, the seeder and field
 * supplies. `usePurchase` is called once and its result goes to each section, so all of them share
 * one busy state and one flash. What is on offer follows from the farm state and from `serverNow`,
 * which is read during rendering, so a new day or festival shows with the next render. Purchases
 * go through the farm actions, each with the text for its success.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { serverNow } from '#features/pet/world/index.ts'
import { farmDateKey, farmFestivalAt } from '#shared/world/farm/calendar.ts'
import { CROP_IDS, CROPS, type CropId, seedOf } from '#shared/world/farm/goods/crops.ts'
import { farmItemName } from '#shared/world/farm/goods/items.ts'
import { FIELD_SUPPLIES, FIELD_SUPPLY_IDS } from '#shared/world/farm/goods/supplies.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { TOOL_TIERS } from '#shared/world/farm/tools.ts'
import { SEEDER_AREA_NAMES, SEEDER_UPGRADES } from '#shared/world/farm/upgrades.ts'
import { SeedIcon } from '../../icons/crops.tsx'
import { FieldSupplyIcon } from '../../icons/supplies.tsx'
import { farmDurationText, formatEspigas } from '../../screen/panels/amounts.ts'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { HarvestSale } from './sales.tsx'
import { OrderBoard } from './order-board.tsx'
import { lacksRequirements, RequirementChips } from './requirements.tsx'
import { type SectionProps, usePurchase } from './use-purchase.ts'
import { DEAR, WareRow } from './ware-row.tsx'

const ICON = 34

/**
 * A crop that names no `safra` needs 0, and a farm without one counts as 0. A crop that needs 2 is
 * hidden at 1 and listed at 2. One with `event` also needs a festival to be on.
 */
function isOnSale({ safra = 0 }: FarmState, crop: CropId): boolean {
  const { event, safra: needed = 0 } = CROPS[crop]
  return safra >= needed && (!event || farmFestivalAt(serverNow()) !== null)
}

export function SeedHousePanel({ s }: { s: FarmState }) {
  const shop = usePurchase()
  return (
    <>
      <FreeSeeds {...{ s, shop }} />
      <OrderBoard {...{ s, shop }} />
      <HarvestSale {...{ s, shop }} />
      <h3>Sementes</h3>
      <ItemRows className="shop-wares">
        {CROP_IDS.filter((crop) => isOnSale(s, crop)).map((crop) => {
          // The farm's level does not filter the list; WareRow gets the crop's level along with
          // its price.
          const { name, growS, regrowS, sell, seed, level } = CROPS[crop]
          // A crop without a regrowing time gets no such words in its hint.
          const again = regrowS ? `, rebrota em ${farmDurationText(regrowS)}` : ''
          return (
            <WareRow
              key={crop}
              {...{ s, shop, name }}
              id={crop}
              icon={<SeedIcon c={crop} size={ICON} />}
              hint={`${farmDurationText(growS)}${again} · vende ${sell}`}
              ware={{ price: seed, level }}
              counts={[1, 5, 10]}
              tip={String}
              buy={(n) => farm.buy(crop, n)}
              bought={(n) => `+${n} ${farmItemName(seedOf(crop))} na bolsa`}
            />
          )
        })}
      </ItemRows>
      <SeederSection {...{ s, shop }} />
      <h3>Adubo e aspersores</h3>
      <ItemRows className="shop-wares">
        {FIELD_SUPPLY_IDS.map((id) => {
          // From the price DEAR upwards a supply is sold one at a time, below it also by 5 and 10.
          // The sprinkler at 900 has a single button.
          const ware = FIELD_SUPPLIES[id]
          return (
            <WareRow
              key={id}
              {...{ s, shop, id, ware }}
              icon={<FieldSupplyIcon id={id} size={ICON} />}
              name={ware.name}
              hint={ware.hint}
              counts={ware.price >= DEAR ? [1] : [1, 5, 10]}
              format={formatEspigas}
              tip={String}
              buy={(n) => farm.supply(id, n)}
              bought={(n) => `+${n} ${ware.name.toLowerCase()} na bolsa`}
            />
          )
        })}
      </ItemRows>
    </>
  )
}

/**
 * Stays in place after the seeds are taken, with another text and a disabled button.
 */
function FreeSeeds({ s, shop }: SectionProps) {
  // `freeDay` keeps the key of the day on which seeds were last taken. On the next day the keys
  // differ, so nothing has to be reset.
  const isTaken = s.stats.freeDay === farmDateKey(serverNow())
  // Also gets the busy state of the shared `shop`, so it cannot overlap with another purchase at
  // this counter.
  const take = () => shop.buy('free', farm.free, '+10 sementes de rabanete na bolsa')
  return (
    <Note
      art={<SeedIcon c="rabanete" size={ICON} />}
      end={
        <BusyButton className="btn sm" disabled={shop.busy || isTaken} onClick={take}>
          Pegar as de hoje
        </BusyButton>
      }
    >
      {isTaken
        ? 'Já pegou as sementes de hoje. Amanhã tem mais!'
        : 'Seu Zeca dá 10 sementes de rabanete por dia, de graça.'}
    </Note>
  )
}

/**
 * The seeder borrows the tier names of the tools, in lower case as they stand within a sentence.
 */
const tierName = (level: number) => TOOL_TIERS[level].toLowerCase()

/**
 * Shows the seeder as it is and, while there is a next tier, what that one costs.
 */
function SeederSection({ s, shop }: SectionProps) {
  const next = s.seeder + 1
  // Undefined beyond the last tier. The button and the chips then go, so `improve` cannot be
  // reached with a `next` that has no upgrade.
  const upgrade = SEEDER_UPGRADES[next]
  // The text is put together before the purchase changes the state, so `next` still names the tier
  // being bought. 'seeder' must match the key that the row compares with `shop.flash`, or the row
  // would not light up.
  const improve = () =>
    shop.buy('seeder', farm.seederUp, `Semeadeira de ${tierName(next)}: planta ${SEEDER_AREA_NAMES[next]}!`)
  return (
    <>
      <h3>Semeadeira</h3>
      <ItemRows className="shop-wares">
        <ItemRow
          icon={<SeedIcon c="cenoura" size={ICON} />}
          name={`Semeadeira de ${tierName(s.seeder)}`}
          detail={`planta ${SEEDER_AREA_NAMES[s.seeder]}`}
          flash={shop.flash === 'seeder'}
          end={
            upgrade && (
              <BusyButton
                className="btn sm"
                disabled={shop.busy || lacksRequirements(s, upgrade)}
                onClick={improve}
              >
                Melhorar
              </BusyButton>
            )
          }
        >
          {upgrade ? (
            <>
              <p>Próxima: {SEEDER_AREA_NAMES[next]} de uma vez.</p>
              <RequirementChips s={s} {...upgrade} />
            </>
          ) : (
            <p>No máximo. Shift na hora de plantar põe um quadrado só.</p>
          )}
        </ItemRow>
      </ItemRows>
    </>
  )
}
