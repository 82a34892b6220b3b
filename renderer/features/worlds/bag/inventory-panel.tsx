import {
  type MouseEvent,
  type ReactNode,
  startTransition,
  useEffect,
  useOptimistic,
  useRef,
  useState,
} from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import type { SlotRef } from '#shared/protocol/requests/farm.ts'
import { chestNameOf } from '#shared/world/farm/chest-name.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { BagSlot, itemLabel } from '../hud/bag-slot.tsx'
import { ItemIcon } from '../icons/item-icon.tsx'
import { FarmSheet } from '../screen/panels/farm-sheet.tsx'
import * as farm from '../stores/farm-actions.ts'
import { useFarm } from '../stores/farm.ts'
import { ChestNameField } from './chest-name-field.tsx'
import { HeldPicture } from './held-picture.tsx'
import { bagPlaces, isSameSlot, placesIn, quickMoveTarget, slotAt, withMove } from './slots.ts'
import './bag.css'

interface Held {
  ref: SlotRef
  /** What lay there when it was taken up. */
  id: string
  /** Of a part of the stack; else all of it is held. */
  n?: number
}

const WORN = [
  { item: 'botas', text: 'Botas (Shift corre)' },
  { item: 'tocha', text: 'Tochas (T acende na caverna)' },
]

/** Else the first slot, or the chest's name, would have it, and E would write instead of closing. */
const takeFocus = (boxes: HTMLElement | null) => boxes?.focus()

/** What belongs into an empty place. */
const Ghost = ({ id }: { id: string }) => (
  <span className="inventory-ghost">
    <ItemIcon id={id} size={34} />
  </span>
)

/** A chest has more places than fit in the bag's columns once it was enlarged. */
const columnsFor = (places: number) => (places > 24 ? 8 : 5)

/** The bag, what is worn, and the chest that is open. */
export function InventoryPanel({ onClose }: { onClose: () => void }) {
  const state = useFarm(({ s }) => s)
  return state && <Inventory state={state} onClose={onClose} />
}

function Inventory({ state: told, onClose }: { state: FarmState; onClose: () => void }) {
  const chest = useFarm(({ ui, cx }) => (ui === 'chest' ? cx : undefined))
  const { state, held, press } = useHeldStack(told, chest)
  const stack = held && slotAt(state, held.ref)

  const slot = (place: SlotRef, { key, empty }: { key?: number; empty?: ReactNode } = {}) => {
    const lies = slotAt(state, place)
    const isHeld = held && isSameSlot(held.ref, place)
    const rest = isHeld ? (held.n ?? lies!.n) : 0
    const seen = lies && lies.n > rest ? { ...lies, n: lies.n - rest } : null
    const title = lies ? itemLabel(state, lies) + (lies.n > 1 ? ` (${lies.n})` : '') : 'Vaga vazia'
    return (
      <BagSlot
        key={place.i}
        {...{ state, title, empty }}
        held={seen}
        shortcut={key}
        aria-label={title}
        data-held={isHeld || undefined}
        onMouseDown={(event) => onMouse(event, place)}
        // A key presses a button without a mouse.
        onClick={({ detail, shiftKey }) => !detail && press(place, 'left', shiftKey)}
      />
    )
  }
  function onMouse(event: MouseEvent, place: SlotRef): void {
    event.preventDefault()
    if (event.button === 0) press(place, 'left', event.shiftKey)
    if (event.button === 2) press(place, 'right')
  }

  const { bar, pack } = bagPlaces(state)
  const chestPlaces = chest === undefined ? [] : placesIn(state, { box: 'chest', c: chest })
  return (
    <FarmSheet
      title={chest === undefined ? 'Bolsa' : 'Baú e bolsa'}
      onClose={onClose}
      closesOutside={!held}
      size={chest === undefined ? 'md' : 'lg'}
      className="inventory"
    >
      <div
        ref={takeFocus}
        className="inventory-boxes"
        data-chest={chest !== undefined || undefined}
        tabIndex={-1}
        onContextMenu={(event) => event.preventDefault()}
      >
        {chest !== undefined && (
          <section className="inventory-chest">
            <ChestNameField key={chest} cx={chest} saved={chestNameOf(state, chest)} />
            <div className="slot-grid" style={cssVars({ columns: columnsFor(chestPlaces.length) })}>
              {chestPlaces.map((place) => slot(place))}
            </div>
          </section>
        )}
        <section className="inventory-worn">
          <h3>Equipamento</h3>
          {placesIn(state, { box: 'equip' }).map((place) => (
            <div key={place.i}>
              {slot(place, { empty: <Ghost id={WORN[place.i].item} /> })}
              {WORN[place.i].text}
            </div>
          ))}
        </section>
        <section className="inventory-bag">
          <h3>Bolsa</h3>
          <div className="slot-grid">{pack.map((place) => slot(place))}</div>
          <h4>Barra de baixo</h4>
          <div className="slot-grid">{bar.map((place) => slot(place, { key: place.i + 1 }))}</div>
        </section>
      </div>
      <p className="farm-sheet-end">
        Clique pega e solta · botão direito pega metade (ou solta um) · Shift + clique passa direto
        {chest !== undefined && ' entre o baú e a bolsa'}
      </p>
      <HeldPicture stack={stack && { ...stack, n: held?.n ?? stack.n }} state={state} />
    </FarmSheet>
  )
}

/** What the mouse has taken up. It stays in its place until it is put down elsewhere, which shows at once. */
function useHeldStack(told: FarmState, chest?: number) {
  const [state, show] = useOptimistic(told)
  const [taken, setHeld] = useState<Held | null>(null)
  // News of the farm may have changed what lies there.
  const held = taken && slotAt(state, taken.ref)?.id === taken.id ? taken : null

  useEffect(() => {
    if (!held) return
    const onMouseDown = ({ target }: Event) =>
      target instanceof Element && target.matches('.backdrop') && setHeld(null)
    // On the document, after the dialog's own listener: with the hands empty again the same press would close the bag.
    document.addEventListener('mousedown', onMouseDown, true)
    return () => document.removeEventListener('mousedown', onMouseDown, true)
  }, [held])

  /** The last move: the next one waits for it, and is dropped with it, as it relies on the place that it left. */
  const last = useRef(Promise.resolve(true))
  function move(from: SlotRef, to: SlotRef, n?: number): void {
    const before = last.current
    const id = slotAt(state, from)?.id
    const isThere = () => slotAt(useFarm.getState().s!, from)?.id === id
    const sent = (async () => {
      if ((await before) && isThere() && (await farm.mv(from, to, n))) return true
      last.current = Promise.resolve(true)
      setHeld(null)
      return false
    })()
    last.current = sent
    startTransition(async () => {
      show(withMove(state, from, to, n))
      await sent
    })
  }

  function takeUp(place: SlotRef, button: 'left' | 'right', isQuick: boolean): void {
    const stack = slotAt(state, place)
    if (!stack) return
    if (isQuick) {
      const target = quickMoveTarget(state, place, chest)
      if (target) move(place, target)
      return
    }
    const n = button === 'right' && stack.n > 1 ? Math.ceil(stack.n / 2) : undefined
    setHeld({ ref: place, id: stack.id, n })
  }

  function putDown({ ref, id, n }: Held, place: SlotRef, button: 'left' | 'right'): void {
    if (isSameSlot(ref, place)) return setHeld(null)
    const left = button === 'left' ? 0 : (n ?? slotAt(state, ref)?.n ?? 1) - 1
    setHeld(left > 0 ? { ref, id, n: n && left } : null)
    move(ref, place, button === 'left' ? n : 1)
  }

  function press(place: SlotRef, button: 'left' | 'right', isQuick = false): void {
    if (held) putDown(held, place, button)
    else takeUp(place, button, isQuick)
  }
  return { state, held, press }
}
