import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Slider } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { clamp } from '#shared/numbers.ts'
import { DEFAULT_TINT } from '#shared/pet/furniture/tint.ts'
import type { PlacedMailbox } from '#shared/pet/mailbox.ts'
import { ITEM_SCALE, maxItemScale } from '#shared/pet/placement.ts'
import type { PlacedItem } from '#shared/pet/room.ts'
import { oneTimer } from '../../state/timers.ts'
import { roomRequest } from '../requests.ts'
import { refitted } from './layout.ts'
import { workingLayout } from './store.ts'
import '../controls.css'

const BAR = { width: 212, height: 38, gap: 6, spare: 4 }
const TINT_DELAY_MS = 350

/** Of the selected thing, in pixels of the preview, whose own size is `width` by `height`. */
interface Selection {
  middle: number
  top: number
  bottom: number
  width: number
  height: number
}

/** Keeps the element that gets the returned `ref` where `place` puts its top centre. */
function useBesideSelection<T extends HTMLElement>(
  wrap: HTMLElement,
  thing: object,
  place: (selection: Selection) => [left: number, top: number],
) {
  const handle = useRef<T>(null)
  useLayoutEffect(() => {
    const element = handle.current
    if (!element) return
    const follow = () => {
      const box = wrap.querySelector('.selected')?.getBoundingClientRect()
      if (!box) return
      const { left, top, width, height } = wrap.getBoundingClientRect()
      const middle = box.left + box.width / 2 - left
      const [x, y] = place({ middle, top: box.top - top, bottom: box.bottom - top, width, height })
      Object.assign(element.style, { left: `${x}px`, top: `${y}px` })
    }
    // What is pressed again and again stays under the pointer: a press beside it would drop the selection.
    const followUnlessPressed = () => {
      if (!element.matches(':hover')) follow()
    }
    followUnlessPressed()
    // Out of view the room isn't drawn: a piece taken from a lower shelf has a box only a frame after one is back at it.
    const view = new IntersectionObserver(() => requestAnimationFrame(followUnlessPressed))
    view.observe(wrap)
    element.addEventListener('pointerleave', follow)
    addEventListener('resize', follow)
    return () => {
      view.disconnect()
      element.removeEventListener('pointerleave', follow)
      removeEventListener('resize', follow)
    }
  }, [wrap, thing, place])
  return handle
}

function underPiece({ middle, top, bottom, width, height }: Selection): [number, number] {
  const side = BAR.width / 2 + BAR.gap
  const lowest = height - BAR.height - BAR.spare
  const y = bottom + BAR.gap <= lowest ? bottom + BAR.gap : Math.max(BAR.spare, top - BAR.gap - BAR.height)
  return [clamp(middle, side, width - side), Math.min(y, lowest)]
}

const overMailbox = ({ middle, top, width }: Selection): [number, number] => [
  clamp(middle, 56, width - 56),
  Math.max(10, top - 36),
]

/** Where the size bar has had to go over the piece, this goes over the bar, or under it. */
function overFire(selection: Selection): [number, number] {
  const [, barTop] = underPiece(selection)
  const wanted = Math.max(BAR.spare, selection.top - 28)
  const overBar = barTop - BAR.height
  const beside = overBar >= BAR.spare ? overBar : barTop + BAR.height + BAR.spare
  return [
    clamp(selection.middle, 70, selection.width - 70),
    Math.abs(wanted - barTop) < BAR.height ? beside : wanted,
  ]
}

interface HandleProps {
  /** The preview. */
  wrap: HTMLElement
  piece: PlacedItem
}

export function ItemScaleSlider({ wrap, piece }: HandleProps) {
  const bar = useBesideSelection<HTMLDivElement>(wrap, piece, underPiece)
  const { itemId, s: scale = 1 } = piece
  const { min, step } = ITEM_SCALE
  const max = maxItemScale(piece.slot, piece.item)
  if (max <= 1) return null
  const resize = (s: number) => workingLayout.preview((layout) => refitted(layout, itemId, { s }))
  const resizeTo = (s: number) => () => void workingLayout.change((layout) => refitted(layout, itemId, { s }))
  return (
    <div
      ref={bar}
      className="room-controls room-handle item-scale"
      role="group"
      aria-label="Tamanho do móvel"
      style={{ width: BAR.width, height: BAR.height }}
      onPointerUp={workingLayout.commit}
      onKeyUp={workingLayout.commit}
    >
      <IconButton
        icon="minus"
        size={16}
        label="Diminuir"
        disabled={scale <= min}
        onClick={resizeTo(scale - step)}
      />
      <Slider label="Tamanho" {...{ min, max, step }} value={scale} onChange={resize} />
      <IconButton
        icon="plus"
        size={16}
        label="Aumentar"
        disabled={scale >= max}
        onClick={resizeTo(scale + step)}
      />
      <button
        type="button"
        className="item-scale-value"
        title="Voltar ao tamanho normal"
        onClick={resizeTo(1)}
      >
        {Math.round(scale * 100)}%
      </button>
    </div>
  )
}

const flipMailbox = () =>
  void workingLayout.change((layout) => ({
    ...layout,
    mailbox: { ...layout.mailbox, flip: !layout.mailbox.flip },
  }))

export function MailboxMirrorToggle({ wrap, mailbox }: { wrap: HTMLElement; mailbox: PlacedMailbox }) {
  return (
    <button
      ref={useBesideSelection<HTMLButtonElement>(wrap, mailbox, overMailbox)}
      type="button"
      className="btn secondary sm room-handle"
      title="Espelhar a caixa de correios para o outro lado"
      onClick={flipMailbox}
    >
      <Icon name="flip" size={16} />
      Espelhar
    </button>
  )
}

const tintTimer = oneTimer()

/** `onTry` gets the colour that the room is to show until the server has answered. */
export function FireTintPicker({
  wrap,
  piece,
  onTry,
}: HandleProps & { onTry: (color: string | null) => void }) {
  const [chosen, setChosen] = useState<string>()
  const { itemId } = piece
  useEffect(() => {
    if (!chosen) return
    let isNewest = true
    onTry(chosen)
    // It outlives the picker: the click that closes it may follow at once.
    tintTimer(TINT_DELAY_MS, async () => {
      await roomRequest('post', '/pets/@me/luxury/tint', { itemId, color: chosen })
      if (isNewest) onTry(null)
    })
    return () => {
      isNewest = false
      onTry(null)
    }
  }, [chosen, itemId, onTry])
  return (
    <label
      ref={useBesideSelection<HTMLLabelElement>(wrap, piece, overFire)}
      className="room-handle fire-tint"
    >
      Cor do fogo
      <input
        type="color"
        value={chosen ?? piece.tint ?? DEFAULT_TINT}
        onChange={(event) => setChosen(event.currentTarget.value.toLowerCase())}
      />
    </label>
  )
}
