import { type ComponentProps, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { moveBeside } from '#core/ui/layers/placement.ts'

const SHOW_AFTER_MS = 120
const CHECK_EVERY_MS = 300

/** A button whose hint is shown by the `TooltipLayer` around it. */
export function TipButton({ tip, ...rest }: ComponentProps<typeof IconButton> & { tip: string }) {
  return <IconButton size={18} title={undefined} data-tip={tip} aria-description={tip} {...rest} />
}

/** Shows the `data-tip` of whatever is pointed at or focused inside `root`. */
export function TooltipLayer({ root }: { root: RefObject<HTMLElement | null> }) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const tipped = (target: EventTarget | null) =>
      (target as Element | null)?.closest<HTMLElement>('[data-tip]')
    const enter = ({ target }: Event) => {
      const element = tipped(target)
      clearTimeout(timer)
      if (element) timer = setTimeout(() => setAnchor(element), SHOW_AFTER_MS)
    }
    const leave = ({ target, relatedTarget }: FocusEvent | PointerEvent) => {
      if (tipped(target) === tipped(relatedTarget)) return
      clearTimeout(timer)
      setAnchor(null)
    }
    const ending = new AbortController()
    for (const name of ['pointerover', 'focusin'] as const)
      root.current?.addEventListener(name, enter, ending)
    for (const name of ['pointerout', 'focusout'] as const)
      root.current?.addEventListener(name, leave, ending)
    return () => {
      ending.abort()
      clearTimeout(timer)
    }
  }, [root])
  return anchor && <Tooltip anchor={anchor} />
}

function Tooltip({ anchor }: { anchor: HTMLElement }) {
  const tip = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const element = tip.current!
    const follow = () => {
      element.hidden = !anchor.isConnected
      element.textContent = anchor.dataset.tip ?? ''
      moveBeside(element, anchor, anchor.dataset.tipPos === 'below' ? 'bottom' : 'top', 'center')
    }
    follow()
    const changes = new MutationObserver(follow)
    changes.observe(anchor, { attributeFilter: ['data-tip'] })
    // An element that leaves the page tells nobody.
    const check = setInterval(follow, CHECK_EVERY_MS)
    return () => {
      changes.disconnect()
      clearInterval(check)
    }
  }, [anchor])
  return createPortal(<div ref={tip} className="music-tip" role="tooltip" />, layerRoot())
}
