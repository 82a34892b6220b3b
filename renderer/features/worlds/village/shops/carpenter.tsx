import type { ReactNode } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { AUTOMATION_IDS, AUTOMATION_ITEMS } from '#shared/world/farm/goods/supplies.ts'
import {
  beautyEnergy,
  BUILD_MOVE_COST,
  buildCost,
  buildCount,
  BUILDING_KINDS,
  BUILDINGS,
  type BuildingKind,
} from '#shared/world/farm/land/buildings.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import {
  BARN_LEVELS,
  CHEST_MAX_SLOTS,
  CHEST_UPGRADES,
  chestSlots,
  FEEDER_COST,
  type UpgradeCost,
} from '#shared/world/farm/upgrades.ts'
import { FeedCareIcon } from '../../icons/barn.tsx'
import { DecorationIcon } from '../../icons/buildings.tsx'
import { MachineIcon } from '../../icons/supplies.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import { Done, ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { lacksRequirements, RequirementChips } from './requirements.tsx'
import { type SectionProps, usePurchase } from './use-purchase.ts'
import { WareRow } from './ware-row.tsx'

const MACHINES: readonly BuildingKind[] = ['bateria', 'botao']
const ofGroup = (group: string) =>
  BUILDING_KINDS.filter((kind) => BUILDINGS[kind].group === group && !MACHINES.includes(kind))

export function CarpenterPanel({ s }: { s: FarmState }) {
  const shop = usePurchase()
  const { barn, kits, beauty } = s
  const biggerBarn = barn.level > 0 ? BARN_LEVELS[barn.level + 1] : undefined
  const rows = (kinds: readonly BuildingKind[]) =>
    kinds.map((kind) => <BuildRow key={kind} {...{ s, shop, kind }} />)
  return (
    <>
      {kits.length === 0 && (
        <Note icon="home">
          Eu construo, você escolhe o lugar. Beleza de {beauty}: dá {beautyEnergy(beauty)} de energia a mais.
        </Note>
      )}
      <ItemRows>
        {kits.length > 0 && (
          <ItemRow
            icon={<DecorationIcon k={kits[0]} />}
            name={
              kits.length > 1
                ? `${kits.length} obras esperando um lugar`
                : `${BUILDINGS[kits[0]].name} esperando um lugar`
            }
            end={
              <button type="button" className="btn sm" onClick={() => farm.plan(null)}>
                Abrir o mapa
              </button>
            }
          >
            <p>Escolha onde fica no mapa. O lugar precisa estar limpo (sem mato, galho ou pedra).</p>
          </ItemRow>
        )}
        <ItemRow
          icon={<DecorationIcon k="celeiro" />}
          name="Mudar obras de lugar"
          end={
            <button
              type="button"
              className="btn sm secondary"
              disabled={s.builds.length === 0}
              onClick={() => farm.plan(null, true)}
            >
              Mudar de lugar
            </button>
          }
        >
          <p>
            Escolha a obra no mapa e o lugar novo. {BUILD_MOVE_COST} Espigas por mudança; a horta leva junto o
            que está plantado.
          </p>
        </ItemRow>
      </ItemRows>
      <h3>Obras</h3>
      <ItemRows className="shop-wares">
        {rows(ofGroup('obra'))}
        {biggerBarn && (
          <WorkRow
            {...{ s, shop }}
            id="barn"
            icon={<DecorationIcon k="celeiro" />}
            name="Aumentar o celeiro"
            hint={`De ${barn.cap} para ${biggerBarn.cap} vagas de bicho.`}
            cost={biggerBarn}
            verb="Aumentar"
            order={farm.barnUp}
            ordered={`Celeiro com ${biggerBarn.cap} vagas!`}
          />
        )}
      </ItemRows>
      <h3>Automação</h3>
      <ItemRows className="shop-wares">
        {rows(MACHINES)}
        <WorkRow
          {...{ s, shop }}
          id="feeder"
          icon={<FeedCareIcon id="racao" />}
          name="Comedouro automático"
          hint="No celeiro: quando falta ração, a máquina alimenta o bicho e gasta 1 de carga do Armazém de bateria por bicho, a cada 4 h conectado. Para sempre."
          done={s.auto?.feeder && 'Já tem'}
          lock={!barn.level && 'Precisa do celeiro'}
          cost={FEEDER_COST}
          verb="Instalar"
          order={farm.feederBuy}
          ordered="Comedouro automático instalado no celeiro!"
        />
      </ItemRows>
      <AutomationSection s={s} />
      <h3>Baús</h3>
      <ItemRows className="shop-wares">
        <ChestRenovationRow {...{ s, shop }} />
        {rows(ofGroup('guarda'))}
      </ItemRows>
      <h3>Enfeites</h3>
      <ItemRows className="shop-wares">{rows(ofGroup('enfeite'))}</ItemRows>
    </>
  )
}

interface WorkRowProps extends SectionProps {
  id: string
  icon: ReactNode
  name: string
  detail?: ReactNode
  hint: string
  /** Why it can't be ordered any more, or not yet. */
  done?: string | false
  lock?: string | false
  cost: UpgradeCost
  verb: string
  order: () => Promise<boolean>
  /** What is said once it is. */
  ordered: string
}

/** Something that the carpenter makes for Espigas and materials. */
function WorkRow({ s, shop, id, icon, name, detail, hint, done, lock, cost, verb, ...more }: WorkRowProps) {
  const { order, ordered } = more
  const isLocked = !done && (lock || (s.level < cost.level && `Nível ${cost.level}`))
  return (
    <ItemRow
      {...{ icon, name, detail }}
      lock={isLocked}
      flash={shop.flash === id}
      end={
        done ? (
          <Done>{done}</Done>
        ) : (
          <BusyButton
            className="btn sm"
            disabled={shop.busy || lacksRequirements(s, cost)}
            onClick={() => shop.buy(id, order, ordered)}
          >
            {verb}
          </BusyButton>
        )
      }
    >
      <p>{hint}</p>
      {!done && !isLocked && <RequirementChips s={s} {...cost} />}
    </ItemRow>
  )
}

function BuildRow({ s, shop, kind }: SectionProps & { kind: BuildingKind }) {
  const { name, hint, group, max, beauty } = BUILDINGS[kind]
  const owned = buildCount(kind, s.builds, s.kits)
  const isHere = useIsHere()
  async function order() {
    const isBought = await farm.kit(kind)
    // Only the counter shows the map: without it, the open map would hold the pet unseen.
    if (isBought && isHere()) farm.plan(kind)
    return isBought
  }
  return (
    <WorkRow
      {...{ s, shop, name, order }}
      id={kind}
      icon={<DecorationIcon k={kind} />}
      detail={
        group === 'guarda'
          ? owned > 0 && `você tem ${owned} a mais`
          : max > 1 && `${Math.min(owned, max)}/${max}`
      }
      hint={beauty ? `${hint} Beleza +${beauty}.` : hint}
      done={owned >= max && (max === 1 ? 'Já tem' : 'Todas')}
      lock={kind === 'horta' && owned === 0 && 'A primeira é do Sr. Coruja'}
      cost={buildCost(kind, owned)}
      verb="Comprar"
      ordered={`${name}: escolha o lugar no mapa`}
    />
  )
}

function ChestRenovationRow({ s, shop }: SectionProps) {
  const next = CHEST_UPGRADES[s.chestLv]
  const [slots, more] = [chestSlots(s.chestLv), chestSlots(s.chestLv + 1)]
  const chests = 1 + (s.chests?.length ?? 0)
  return (
    <WorkRow
      {...{ s, shop }}
      id="chests"
      icon={<DecorationIcon k="bau" />}
      name="Reformar os baús"
      detail={`${slots} vagas`}
      hint={
        next
          ? `${slots} para ${more} vagas${chests > 1 ? `, nos ${chests} baús` : ''}.`
          : `Já no máximo: ${CHEST_MAX_SLOTS} vagas.`
      }
      done={!next && 'Máximo'}
      cost={next}
      verb="Reformar"
      order={farm.chestUp}
      ordered={`Baús com ${more} vagas!`}
    />
  )
}

function AutomationSection({ s }: { s: FarmState }) {
  const shop = usePurchase()
  return (
    <>
      <h3>Semeadores e baterias</h3>
      <Note icon="sparkle">
        Tudo vai para a bolsa. O semeador vai num canto entre quatro quadrados da horta; a bateria, no Armazém
        de bateria. A semente fica no silo do Botão.
      </Note>
      <ItemRows className="shop-wares">
        {AUTOMATION_IDS.map((id) => {
          const ware = AUTOMATION_ITEMS[id]
          const { name, price, uses, hint } = ware
          return (
            <WareRow
              key={id}
              {...{ s, shop, id, ware, name, hint }}
              icon={<MachineIcon id={id} />}
              detail={uses && `${uses} usos · ${formatEspigas(price / uses)} por uso`}
              counts={uses ? [1, 5] : [1, 4]}
              format={formatEspigas}
              tip={formatEspigas}
              buy={(n) => farm.autoBuy(id, n)}
              bought={(n) => `+${n} ${name.toLowerCase()} na bolsa`}
            />
          )
        })}
      </ItemRows>
    </>
  )
}
