/*
 * Shows the charge that the farm's automations share, the batteries that can refill it and the
 * automations that the farm has. What it shows comes from the farm store, so a battery put in
 * appears once the store's state changes. Putting one in is the only action here; the automations
 * are listed with a hint on where to get those still lacking.
 */
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { isPowerOff } from '#shared/world/farm/automation.ts'
import { bagCount } from '#shared/world/farm/goods/items.ts'
import { AUTOMATION_ITEMS, BATTERY_IDS, type BatteryId } from '#shared/world/farm/goods/supplies.ts'
import { DecorationIcon } from '../../icons/buildings.tsx'
import { NoPowerIcon } from '../../icons/marks.tsx'
import { MachineIcon } from '../../icons/supplies.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import './automation.css'

/** The battery store, and everything that lives on it. */
export function BatteryPanel({ onClose }: { onClose: () => void }) {
  const s = useFarm(({ s }) => s)
  const { busy, act } = useFarmAct()
  // A farm without automation data has no battery store, so the panel stays empty. The hooks must
  // remain above this return.
  if (!s?.auto) return null
  const { charge, max, feeder, button, pins, silo } = s.auto
  // Decides the icon, the text and the data-off mark together. The mark is undefined rather than
  // false while there is power, because React would write false out as an attribute value that a
  // plain [data-off] selector still matches.
  const isOff = isPowerOff(s)
  // The automatic feeder spends one charge for an animal it feeds, so this is the most it can use
  // in one farm day.
  const animals = s.barn.animals.length
  // Silo places may be empty and then add nothing: packets of 3 and 5 with an empty place between
  // them make 8 seeds.
  const seeds = silo.reduce((sum, packet) => sum + (packet?.n ?? 0), 0)
  // The name and uses serve the message only. The action gets just the id, and the charge on
  // screen is not raised here but read from the store.
  function put(id: BatteryId) {
    const { name, uses } = AUTOMATION_ITEMS[id]
    return act(() => farm.charge(id), { text: `${name} no armazém: +${uses} de carga` })
  }
  return (
    <FarmSheet
      title="Armazém de bateria"
      sub="A energia de todas as automações da fazenda."
      onClose={onClose}
    >
      <div className="farm-power" data-off={isOff || undefined}>
        <p className="farm-power-charge">
          {isOff ? <NoPowerIcon size={26} /> : <Icon name="sparkle" size={26} />}
          <b>{charge}</b>
          <small>de {max} usos</small>
        </p>
        <Meter label="Carga" value={charge} max={max} tone="var(--toy-yellow)" />
        <p>
          {isOff
            ? 'Sem energia: ponha uma bateria. Sem carga, o comedouro automático e o botão param.'
            : 'Cada aperto do botão gasta 1. O comedouro automático gasta 1 por bicho que ele alimenta no dia.'}
        </p>
      </div>
      <h3>Baterias</h3>
      <ItemRows>
        {BATTERY_IDS.map((id) => {
          // With none in the bag the row is dimmed, its button is disabled and the text tells who
          // sells the battery.
          const held = bagCount(s, id)
          return (
            <ItemRow
              key={id}
              icon={<MachineIcon id={id} />}
              name={AUTOMATION_ITEMS[id].name}
              detail={`+${AUTOMATION_ITEMS[id].uses} usos`}
              dim={held === 0}
              end={
                <BusyButton quick className="btn sm" disabled={busy || held === 0} onClick={() => put(id)}>
                  Pôr
                </BusyButton>
              }
            >
              <p>{held ? `${held} na bolsa` : 'O Marceneiro vende'}</p>
            </ItemRow>
          )
        })}
      </ItemRows>
      <h3>Automações</h3>
      <ItemRows>
        <ItemRow icon={<Icon name="egg" size={26} />} name="Comedouro automático" dim={!feeder}>
          <p>
            {feeder
              ? `Ligado: até ${plural(animals, 'uso', 'usos')} a cada 4 h conectado (só quando falta ração)`
              : 'Ainda não tem: o Marceneiro instala no celeiro'}
          </p>
        </ItemRow>
        <ItemRow icon={<MachineIcon id="semeador" />} name="Semeadores" dim={pins.length === 0}>
          <p>{pins.length ? `${pins.length} na horta` : 'Nenhum na horta: o Marceneiro vende'}</p>
        </ItemRow>
        <ItemRow icon={<DecorationIcon k="botao" />} name="Botão e silo" dim={!button}>
          <p>
            {button ? `${plural(seeds, 'semente', 'sementes')} no silo` : 'Ainda não tem: o Marceneiro faz'}
          </p>
        </ItemRow>
      </ItemRows>
    </FarmSheet>
  )
}
