import { type RefObject, useEffect, useLayoutEffect, useReducer, useRef, useState } from 'react'
import { watchContext } from '#core/graphics/context-loss.ts'
import { isTyping } from '#core/ui/controls/typing.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { useTimed } from '#core/ui/play/time.ts'
import type { PartyView } from '#shared/party/views.ts'
import { useParty } from '../client.ts'
import { PartyCore } from '../core/party-core.ts'
import { isInGame } from '../hud/players.ts'
import { resetPartyHud } from '../hud/store.ts'
import { LOCK_KEEP_GAMES } from './phases.ts'

const WANTS_LOCK_CHECK_MS = 150
/** The press of Escape that released the pointer may still reach the page. */
const SAME_PRESS_MS = 400

/** The render core in `host`, with the pointer lock and the menu that takes turns with it. */
export function usePartyCore(host: RefObject<HTMLElement | null>, v: PartyView, me: string) {
  const [core, setCore] = useState<PartyCore | null>(null)
  const [noGl, setNoGl] = useState(false)
  const [isStopped, setStopped] = useState(false)
  const [attempt, tryAgain] = useReducer((attempts: number) => attempts + 1, 0)
  const [locked, setLocked] = useState(false)
  const [menuOpen, setMenuOpen] = useState(false)
  const justUnlocked = useRef<ReturnType<typeof setTimeout>>(undefined)
  const isPaused = Boolean(v.pause)
  if (isPaused && menuOpen) setMenuOpen(false)

  useEffect(() => {
    let made: PartyCore
    const hooks = {
      locked() {
        setLocked(true)
        setMenuOpen(false)
      },
      unlocked() {
        setLocked(false)
        // The menu would take the keyboard from the dialog that took the mouse.
        if (!isOnTop(host.current)) return
        clearTimeout(justUnlocked.current)
        justUnlocked.current = setTimeout(() => (justUnlocked.current = undefined), SAME_PRESS_MS)
        if (made.mode?.wantsLock() && !made.input.blind && !useParty.getState().v?.pause) setMenuOpen(true)
      },
    }
    try {
      made = new PartyCore(host.current!, hooks)
    } catch {
      // Only trying tells.
      // oxlint-disable-next-line react/set-state-in-effect
      return setNoGl(true)
    }
    setCore(made)
    // Mostly it comes back by itself.
    const unwatch = watchContext(made.canvas, (isLost) => {
      made.input.blind = isLost
      setStopped(isLost)
      if (isLost) made.input.unlock()
    })
    return () => {
      unwatch()
      setStopped(false)
      made.dispose()
      clearTimeout(justUnlocked.current)
      resetPartyHud()
    }
  }, [host, attempt])

  const keep = v.phase === 'intro' && LOCK_KEEP_GAMES.has(v.game) && v.ready.includes(me)
  const playing = v.phase === 'play'
  const takesPart = playing && isInGame(v, me)
  useLayoutEffect(() => {
    if (!core) return
    Object.assign(core, { frozen: isPaused, keep })
    Object.assign(core.input, { covered: isPaused || menuOpen, playing: takesPart })
    if (isPaused) core.input.unlock()
  }, [core, isPaused, menuOpen, keep, takesPart])

  useEffect(() => {
    function onKeyDown(event: KeyboardEvent): void {
      if (event.key !== 'Escape') return
      if ((isTyping(event.target) || !isOnTop(host.current)) && !justUnlocked.current) return
      // The call would otherwise take it, and leave the party's large view.
      event.stopPropagation()
      event.preventDefault()
      if (!core?.input.locked && !justUnlocked.current && !event.repeat) setMenuOpen(true)
    }
    window.addEventListener('keydown', onKeyDown, true)
    return () => window.removeEventListener('keydown', onKeyDown, true)
  }, [core, host])

  const wantsLock = useTimed(() => core?.mode?.wantsLock() ?? false, playing ? WANTS_LOCK_CHECK_MS : null)

  return {
    core,
    noGl,
    /** The graphics card took the picture away. */
    isStopped,
    tryAgain,
    locked,
    menuOpen,
    asksForLock: playing && wantsLock && !locked && !menuOpen && !isPaused,
    openMenu: () => setMenuOpen(true),
    resume: () => {
      setMenuOpen(false)
      if (core?.mode?.wantsLock()) core.input.lock()
    },
    /** For the click on "ready". The server's word comes some frames later, and the hub would let go meanwhile. */
    lockForGame: () => {
      if (!core) return
      Object.assign(core, { keep: true })
      core.input.lock()
    },
  }
}
