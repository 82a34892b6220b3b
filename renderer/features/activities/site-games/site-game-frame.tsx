import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { takeKeyboard } from '#core/ui/layers/keyboard.ts'
import { useGameShown } from '#core/ui/play/playing.ts'
import { openCallChannel } from '#features/call/index.ts'
import { focusActivity } from '../rooms/inside.ts'
import { endSiteGame, followSiteGame, useSiteFrame } from './actions.ts'
import { siteGameById } from './site-activity.ts'
import { SiteGameIcon } from './site-game-icon.tsx'
import './site-game-frame.css'

/** A slot that moves without changing its size tells nobody. */
const MEASURE_MS = 500

type Box = Pick<DOMRect, 'left' | 'top' | 'width' | 'height'>

/** The running game of the games site: over its place in the call, else floating. It plays on through every change. */
export function SiteGameFrame() {
  const { id, name, color } = useCall(({ activity }) => siteGameById(activity?.game ?? ''))
  const loads = useSiteFrame((site) => site.loads)
  const dock = useSlotBox()
  const [isBig, setBig] = useState(false)
  const frame = useRef<HTMLIFrameElement>(null)

  useGameShown('call', useHasKeys(frame))
  useEffect(() => talvio.activity.onNavigate(followSiteGame), [])
  useEffect(() => {
    const { activity } = useCall.getState()
    if (activity) frame.current!.src = activity.url
    takeKeyboard(frame.current)
  }, [loads])

  return (
    <section
      className="site-game-frame"
      aria-label="Vortil"
      data-panel
      data-floating={dock ? undefined : isBig ? 'big' : 'normal'}
      style={dock ?? undefined}
    >
      <header>
        <span className="site-game-badge">
          <SiteGameIcon game={id} size={16} color={color} />
        </span>
        <span className="grow cut">
          <b>{name}</b> <span className="muted">· Vortil</span>
        </span>
        {!dock && (
          <>
            <IconButton
              icon={isBig ? 'minimize' : 'maximize'}
              size={16}
              label={isBig ? 'Diminuir' : 'Aumentar'}
              onClick={() => setBig(!isBig)}
            />
            <IconButton icon="pip" size={16} label="Voltar para a call" onClick={backToCall} />
          </>
        )}
        <button type="button" className="btn danger sm" title="Fechar a atividade" onClick={endSiteGame}>
          <Icon name="x" size={16} />
          Fechar
        </button>
      </header>
      <iframe
        ref={frame}
        title={`Atividade: ${name}`}
        sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-pointer-lock allow-modals"
        allow="fullscreen; autoplay; gamepad; clipboard-write"
        referrerPolicy="strict-origin-when-cross-origin"
      />
    </section>
  )
}

/** Whether the user plays in the frame, or only has it beside a conversation. */
function useHasKeys(frame: RefObject<HTMLIFrameElement | null>): boolean {
  const [hasKeys, setHasKeys] = useState(false)
  useEffect(() => {
    const listening = new AbortController()
    const look = () => setHasKeys(document.activeElement === frame.current)
    // A frame tells nobody that it got them: only the window loses them.
    for (const event of ['blur', 'focus', 'focusin'])
      addEventListener(event, look, { signal: listening.signal })
    return () => listening.abort()
  }, [frame])
  return hasKeys
}

/** The frame also floats over the call's own view, where going there alone would do nothing. */
function backToCall(): void {
  focusActivity('activity')
  openCallChannel()
}

/** Where the call's grid keeps room for the frame; null where it doesn't. */
function useSlotBox(): Box | null {
  const slot = useSiteFrame((site) => site.slot)
  const [box, setBox] = useState<Box | null>(null)
  useLayoutEffect(() => {
    if (!slot) return
    function measure(): void {
      const { left, top, width, height } = slot!.getBoundingClientRect()
      const next = { left, top, width, height }
      setBox((kept) => (JSON.stringify(kept) === JSON.stringify(next) ? kept : next))
    }
    measure()
    const sizes = new ResizeObserver(measure)
    sizes.observe(slot)
    const timer = setInterval(measure, MEASURE_MS)
    addEventListener('resize', measure)
    return () => {
      sizes.disconnect()
      clearInterval(timer)
      removeEventListener('resize', measure)
    }
  }, [slot])
  return slot && box?.width ? box : null
}
