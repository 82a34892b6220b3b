/*
 * Renders the first slots of the bag as a toolbar, with the name of the held item before it and,
 * on request, a button that uses that item for as long as it is pressed. The farm comes from the
 * store unless a caller passes one, but the selected slot is read from the store in both cases. A
 * click on a slot goes back through the farm actions instead of changing anything here.
 */
import type { PointerEvent } from 'react'
import { ItemSlot } from '#core/ui/play/items.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { farmItemName, type ItemSlot as Held } from '#shared/world/farm/goods/items.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { FARM_TOOLS, isFarmTool, toolName } from '#shared/world/farm/tools.ts'
import { BagIcon } from '../icons/bag-icon.tsx'
import { ItemIcon } from '../icons/item-icon.tsx'
import { startStopUse } from '../screen/hand/use-hand.ts'
import * as farm from '../stores/farm-actions.ts'
import { TOOL_BAR_SLOTS, useFarm } from '../stores/farm.ts'
import { BagSlot, itemLabel, tierOf } from './bag-slot.tsx'
import './hud.css'

interface FarmToolbarProps {
  /** A guest's own farm; null while it isn't known. Without it, the farm on screen. */
  state?: FarmState | null
  /** What the bag's button does instead of opening the bag. */
  onBag?: { title: string; open: () => void }
  /** With a button for fingers that uses what is in hand. */
  touch?: boolean
}

/** What the user may take in hand. Choosing it again empties the hand. */
export function FarmToolbar({ state, onBag, touch }: FarmToolbarProps) {
  const shown = useFarm(({ s }) => s)
  const sel = useFarm(({ sel }) => sel)
  // Only undefined falls back to the farm on screen. With `??` a null would fall back too, and the
  // wrong bag would show while the guest's own is still unknown.
  const mine = state === undefined ? shown : state
  // Must stay below both useFarm calls, since React needs the same hooks in the same order on each
  // render.
  if (!mine) return null
  const { title, open } = onBag ?? { title: 'Abrir a bolsa (E)', open: () => farm.open('bag') }
  // An index of -1, which a slot sends to empty the hand, finds nothing in the array, so the label
  // is left out.
  const inHand = mine.bag[sel]
  return (
    <div className="farm-toolbar">
      {inHand && (
        <output className="farm-in-hand" aria-label="Na mão">
          {itemLabel(mine, inHand)}
        </output>
      )}
      <div className="hotbar" role="toolbar" aria-label="Barra de itens">
        {mine.bag.slice(0, TOOL_BAR_SLOTS).map((held, slot) => (
          <ToolSlot key={slot} {...{ held, slot }} state={mine} isInHand={slot === sel} />
        ))}
        <ItemSlot shortcut="E" title={title} aria-label={title} onClick={open}>
          <BagIcon size={36} />
        </ItemSlot>
      </div>
      {touch && <UseButton held={mine.bag[sel] ?? null} state={mine} />}
    </div>
  )
}

interface ToolSlotProps {
  held: Held
  slot: number
  state: FarmState
  isInHand: boolean
}

function ToolSlot({ held, slot, state, isInHand }: ToolSlotProps) {
  const { tools, water, waterMax } = state
  // Null for an empty slot as well as for an item that isn't a tool. Icon size, caption and water
  // meter depend on it.
  const tool = isFarmTool(held?.id) ? held.id : null
  const label = tool
    ? `${toolName(tool, tools[tool])}: ${FARM_TOOLS[tool].hint}`
    : held
      ? farmItemName(held.id)
      : 'Vaga vazia (mão vazia)'
  return (
    <BagSlot
      {...{ held, state }}
      size={tool ? 28 : 34}
      shortcut={slot + 1}
      title={`${label} (${slot + 1})`}
      aria-label={label}
      aria-pressed={isInHand}
      onClick={() => farm.pick(isInHand ? -1 : slot)}
    >
      {tool && <small>{FARM_TOOLS[tool].name}</small>}
      {tool === 'regador' && (
        <Meter
          thin
          title={`Água: ${water} de ${waterMax}`}
          label="Água"
          value={water}
          max={waterMax}
          tone="var(--toy-blue)"
        />
      )}
    </BagSlot>
  )
}

/**
 * Cancelling the event keeps the browser from sending the mouse events that would follow a touch.
 */
const press = (event: PointerEvent) => {
  event.preventDefault()
  startStopUse(true)
}
/**
 * Bound to up, cancel and leave, so that use also ends when the finger slides off the button. One
 * touch can trigger it twice, by up and then leave.
 */
const release = () => startStopUse(false)

const UseButton = ({ held, state }: Pick<ToolSlotProps, 'held' | 'state'>) => (
  <button
    type="button"
    className="farm-use"
    aria-label="Usar o que está na mão"
    onPointerDown={press}
    onPointerUp={release}
    onPointerCancel={release}
    onPointerLeave={release}
    onContextMenu={(event) => event.preventDefault()}
  >
    {held ? <ItemIcon id={held.id} tier={tierOf(state, held.id)} size={26} /> : <span />}
  </button>
)
