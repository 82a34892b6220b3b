import { useEffect, useState } from 'react'
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { isPowerOff, isSiloEmpty } from '#shared/world/farm/automation.ts'
import { CROPS, cropOfSeed, type SeedId } from '#shared/world/farm/goods/crops.ts'
import { bagCount, farmItemName, FULL_STACK } from '#shared/world/farm/goods/items.ts'
import type { FarmAutomation, FarmState } from '#shared/world/farm/state.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { NoPowerIcon } from '../../icons/marks.tsx'
import { MachineIcon } from '../../icons/supplies.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import { playEatSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { pressSeederButton } from './press-seeder-button.ts'
import './automation.css'

function pressLabel(s: FarmState, { pins }: FarmAutomation) {
  if (isPowerOff(s))
    return (
      <>
        <NoPowerIcon size={16} /> Sem energia: ponha bateria no armazém
      </>
    )
  if (isSiloEmpty(s)) return 'Ponha semente no silo para apertar'
  if (!pins.length) return 'Ponha semeadores nos cantos da horta'
  return `Apertar o botão (${plural(pins.length, 'semeador', 'semeadores')})`
}

/** Those that a silo takes, in the bag's order. */
function seedsInBag({ bag }: FarmState): SeedId[] {
  const ids = bag.flatMap((slot) => {
    const crop = slot && cropOfSeed(slot.id)
    return crop && !CROPS[crop].tree ? [slot.id as SeedId] : []
  })
  return [...new Set(ids)]
}

/** The button that makes every seeder plant, and the silo beside it. */
export function SeederButtonPanel({ onClose }: { onClose: () => void }) {
  const s = useFarm(({ s }) => s)
  const { busy, act, submit } = useFarmAct()
  const [result, setResult] = useState<Awaited<ReturnType<typeof pressSeederButton>>>(null)
  if (!s?.auto) return null
  const { silo, pins } = s.auto
  const isFull = silo.every((packet) => packet && packet.n >= FULL_STACK)
  const move = (request: () => Promise<boolean>, text: string) => act(request, { text, sound: playEatSound })
  const seeds = seedsInBag(s)
  return (
    <FarmSheet
      title="Botão do semeador"
      sub="Os semeadores plantam em volta deles com a semente do silo, na ordem dos pacotes."
      onClose={onClose}
    >
      <ol className="farm-silo">
        {silo.map((packet, at) => (
          <li key={at} data-empty={!packet || undefined}>
            {packet ? (
              <>
                <span className="farm-silo-seed">
                  <ItemIcon id={packet.id} size={34} />
                  <b className="item-count">{packet.n}</b>
                </span>
                <small>{farmItemName(packet.id)}</small>
                <BusyButton
                  className="btn sm secondary"
                  disabled={busy}
                  aria-label={`Tirar ${farmItemName(packet.id)}`}
                  onClick={() => move(() => farm.siloTake(at), 'O pacote voltou para a bolsa')}
                >
                  Tirar
                </BusyButton>
              </>
            ) : (
              <>
                <b>Vazio</b>
                <small>Pacote {at + 1}</small>
              </>
            )}
          </li>
        ))}
      </ol>
      <BusyButton
        className="btn wide"
        disabled={busy || isPowerOff(s) || isSiloEmpty(s) || pins.length === 0}
        onClick={() => submit(async () => setResult(await pressSeederButton()))}
      >
        {pressLabel(s, s.auto)}
      </BusyButton>
      <p className={result?.failed ? 'farm-press-result error' : 'farm-press-result'} role="status">
        {result?.text}
      </p>
      <h3>Sementes da bolsa</h3>
      {seeds.length === 0 && (
        <p className="farm-sheet-empty">
          Nenhuma semente na bolsa. Árvore não vai no silo: muda se planta no pomar.
        </p>
      )}
      <ItemRows>
        {seeds.map((id) => (
          <ItemRow
            key={id}
            icon={<ItemIcon id={id} size={26} />}
            name={farmItemName(id)}
            end={
              <BusyButton
                quick
                className="btn sm"
                disabled={busy || isFull}
                onClick={() => move(() => farm.siloPut(id), 'Semente no silo')}
              >
                Pôr no silo
              </BusyButton>
            }
          >
            <p>{bagCount(s, id)} na bolsa</p>
          </ItemRow>
        ))}
      </ItemRows>
    </FarmSheet>
  )
}

/** One seeder that stands in the field. */
export function SeederPinPanel({ onClose }: { onClose: () => void }) {
  const corner = useFarm(({ pv }) => pv)
  const isThere = useFarm(({ s }) => s?.auto?.pins.some(({ v }) => v === corner))
  const { busy, act } = useFarmAct()
  // It may also have gone unheard; an open panel that shows nothing would hold the pet and its hand.
  useEffect(() => {
    if (!isThere) farm.open(null)
  }, [isThere])
  if (!isThere) return null
  const pickUp = () => act(() => farm.pinAct('pickup', corner), { text: 'Semeador de volta na bolsa' })
  return (
    <FarmSheet
      title="Semeador automático"
      sub="Planta nos quatro quadrados em volta quando o Botão é apertado."
      onClose={onClose}
      size="sm"
    >
      <ItemRows>
        <ItemRow icon={<MachineIcon id="semeador" size={34} />} name="Pronto para plantar">
          <p>Ele usa a semente do silo, do lado do Botão. Planta só na terra arada e vazia.</p>
        </ItemRow>
      </ItemRows>
      <BusyButton className="btn wide secondary" disabled={busy} onClick={pickUp}>
        Guardar o semeador na bolsa
      </BusyButton>
    </FarmSheet>
  )
}
