import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { ToolIcon } from '#art/tools/tool-icon.tsx'
import { countIn, countItem } from '#shared/world/farm/goods/items.ts'
import { GEAR_IDS, GEAR_ITEMS, type GearId } from '#shared/world/farm/goods/supplies.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { FARM_TOOL_IDS, FARM_TOOLS, type FarmToolId, TOOL_TIERS, toolName } from '#shared/world/farm/tools.ts'
import { TOOL_UPGRADES } from '#shared/world/farm/upgrades.ts'
import { GearIcon } from '../../icons/supplies.tsx'
import { farmDurationText, formatEspigas } from '../../screen/panels/amounts.ts'
import { Done, ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Note } from '../../screen/panels/note.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { MaterialSaleSection } from './sales.tsx'
import { lacksRequirements, RequirementChips } from './requirements.tsx'
import { type Purchase, usePurchase } from './use-purchase.ts'
import { WareRow } from './ware-row.tsx'

export function SmithPanel({ s }: { s: FarmState }) {
  const shop = usePurchase()
  const { forge } = s
  return (
    <>
      {forge ? (
        <ItemRows className="shop-wares">
          <ItemRow
            icon={<ToolIcon tool={forge.tool} tier={forge.tier} size={30} />}
            name={toolName(forge.tool, forge.tier)}
            end={
              <BusyButton
                className="btn sm"
                disabled={shop.busy || forge.left > 0}
                onClick={() => shop.buy('forge', farm.forgeClaim, 'Ferramenta nova na bolsa!')}
              >
                Pegar
              </BusyButton>
            }
          >
            <p>
              {forge.left > 0
                ? `Fica pronta em ${farmDurationText(forge.left)} de tempo conectado (pode jogar em qualquer lugar do Bramblo).`
                : 'Pronta! Pegue antes que esfrie.'}
            </p>
          </ItemRow>
        </ItemRows>
      ) : (
        <Note icon="sparkle">
          Traga a ferramenta na bolsa, os materiais e as Espigas. Ela fica aqui enquanto o Seu Bento trabalha.
        </Note>
      )}
      <ItemRows className="shop-wares">
        {FARM_TOOL_IDS.map((tool) => (
          <ToolRow key={tool} {...{ s, shop, tool }} />
        ))}
      </ItemRows>
      <Note art={<ToolIcon tool="enxada" tier={0} size={18} />}>
        Enxada e regador melhores pegam mais quadrados de uma vez; foice, machado e picareta tiram mais coisas
        com menos golpes. A foice também colhe em área.
      </Note>
      <GearSection s={s} />
      <MaterialSaleSection s={s} />
    </>
  )
}

function ToolRow({ s, shop, tool }: { s: FarmState; shop: Purchase; tool: FarmToolId }) {
  const tier = s.tools[tool]
  const upgrade = TOOL_UPGRADES[tier + 1]
  const isHere = countIn(s.bag, tool) > 0
  if (!upgrade)
    return (
      <ItemRow icon={<ToolIcon tool={tool} tier={tier} size={30} />} name={toolName(tool, tier)}>
        <p>No máximo.</p>
      </ItemRow>
    )
  const { name } = FARM_TOOLS[tool]
  return (
    <ItemRow
      icon={
        <>
          <ToolIcon tool={tool} tier={tier + 1} size={30} />
          <span className="tool-better" title="Melhoria">
            <Icon name="chevronUp" size={16} strokeWidth={4} />
          </span>
        </>
      }
      name={toolName(tool, tier + 1)}
      detail={`a sua é de ${TOOL_TIERS[tier].toLowerCase()}`}
      end={
        <BusyButton
          className="btn sm"
          disabled={shop.busy || Boolean(s.forge) || !isHere || lacksRequirements(s, upgrade)}
          onClick={() => shop.buy(tool, () => farm.forge(tool), `${name} com o Seu Bento`)}
        >
          Melhorar
        </BusyButton>
      }
    >
      <RequirementChips s={s} {...upgrade}>
        <Tag icon="clock">{farmDurationText(upgrade.waitS)}</Tag>
        {!isHere && <Tag tone="var(--toy-red)">a ferramenta não está na bolsa</Tag>}
      </RequirementChips>
    </ItemRow>
  )
}

function detailOf(id: GearId): string {
  const { burnS, guard } = GEAR_ITEMS[id]
  if (!burnS) return 'para sempre'
  return `${burnS / 60} min do andar 35 para baixo${guard ? ' · nada ataca' : ''}`
}

function GearSection({ s }: { s: FarmState }) {
  const shop = usePurchase()
  const hasBoots = countItem(s, 'botas') + countIn(s.equip, 'botas') > 0
  return (
    <>
      <h3>Equipamento</h3>
      <Note icon="shield">
        Vai para a bolsa; na bolsa (E), ponha na vaga de equipamento. Do andar 35 para baixo a caverna é
        escura e tem bicho.
      </Note>
      <ItemRows className="shop-wares">
        {GEAR_IDS.map((id) => {
          const ware = GEAR_ITEMS[id]
          return (
            <WareRow
              key={id}
              {...{ s, shop, id, ware }}
              icon={<GearIcon id={id} />}
              name={ware.name}
              detail={detailOf(id)}
              hint={ware.hint}
              counts={id === 'botas' ? [1] : [1, 5]}
              format={formatEspigas}
              buy={(n) => farm.gearBuy(id, n)}
              bought={(n) => `+${n} ${ware.name.toLowerCase()} na bolsa: ponha na vaga de equipamento (E)`}
              end={id === 'botas' && hasBoots && <Done>Já tem</Done>}
            />
          )
        })}
      </ItemRows>
    </>
  )
}
