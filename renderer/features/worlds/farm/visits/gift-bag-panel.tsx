import { farmItemName, type ItemStack } from '#shared/world/farm/goods/items.ts'
import { isFarmTool } from '#shared/world/farm/tools.ts'
import { BagSlot } from '../../hud/bag-slot.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import './visits.css'

interface GiftBagPanelProps {
  onClose: () => void
  /** The guest stands at the host's chest. */
  nearChest: boolean
}

const staysHere = (id: string) => isFarmTool(id) || id === 'diario'

function giftTitle({ id, n }: ItemStack): string {
  const name = farmItemName(id)
  return staysHere(id) ? `${name} (fica com você)` : `Dar ${n}× ${name}`
}

/** A guest's own bag, from which they leave presents. */
export function GiftBagPanel({ onClose, nearChest }: GiftBagPanelProps) {
  const owner = useFarm(({ visName }) => visName)
  const mine = useFarm(({ gs }) => gs)
  const { busy, act } = useFarmAct()
  return (
    <FarmSheet
      title="Sua bolsa"
      sub={
        nearChest
          ? `Clique num item para deixar de presente no baú de ${owner}. Não volta!`
          : `Chegue perto do baú de ${owner} para deixar um presente`
      }
      onClose={onClose}
      size="sm"
    >
      {mine ? (
        <div className="slot-grid">
          {mine.bag.map((held, slot) => (
            <BagSlot
              key={slot}
              held={held}
              state={mine}
              title={held ? giftTitle(held) : 'Vaga vazia'}
              aria-label={held ? giftTitle(held) : 'Vaga vazia'}
              data-stays={(held && (staysHere(held.id) || !nearChest)) || undefined}
              disabled={!held || staysHere(held.id) || !nearChest || busy}
              onClick={() => void act(() => farm.donate(slot))}
            />
          ))}
        </div>
      ) : (
        <p className="farm-sheet-empty">Abrindo a bolsa…</p>
      )}
    </FarmSheet>
  )
}

/** Opened at the host's chest. */
export function GiftBag() {
  const gifts = useFarmScene(({ gifts }) => gifts)
  const isVisiting = useFarm(({ vis }) => vis !== null)
  if (!gifts || !isVisiting) return null
  return <GiftBagPanel {...gifts} onClose={() => useFarmScene.setState({ gifts: null })} />
}
