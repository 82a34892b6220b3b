import { useEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import type { ItemStack } from '#shared/world/farm/goods/items.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { tierOf } from '../hud/bag-slot.tsx'
import { ItemIcon } from '../icons/item-icon.tsx'

const OFFSET_PX = 6

/** What is held follows the mouse. It is there before anything is, to know where the mouse is. */
export function HeldPicture({ stack, state }: { stack: ItemStack | null; state: FarmState }) {
  const picture = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const follow = ({ clientX, clientY }: PointerEvent) => {
      picture.current!.style.translate = `${clientX + OFFSET_PX}px ${clientY + OFFSET_PX}px`
    }
    addEventListener('pointermove', follow, true)
    addEventListener('pointerdown', follow, true)
    return () => {
      removeEventListener('pointermove', follow, true)
      removeEventListener('pointerdown', follow, true)
    }
  }, [])
  return createPortal(
    <div ref={picture} className="held-picture" data-play="farm" aria-hidden>
      {stack && <ItemIcon id={stack.id} tier={tierOf(state, stack.id)} size={34} />}
      {stack && stack.n > 1 && <span className="item-count">{stack.n}</span>}
    </div>,
    layerRoot(),
  )
}
