import { useCallback, useEffect, useRef, useState } from 'react'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { later, petAreas, sceneOfArea, setScene } from '#features/pet/index.ts'
import { stopWalking, takeExit } from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import type { WorldController } from '../../stage/world-controller.ts'
import { pause } from './start-world.ts'

/** What covers a world while it is built, and while its pet leaves. */
export type Curtain = 'closed' | 'opening' | 'open' | 'closing'

interface CurtainOptions {
  world: WorldController | null
  isReady: boolean
  opensMs: number
  /** From ready until the user may act. */
  liveAfterMs: number
  closesMs: number
}

/** Of the flight back in, where the server keeps the pet from leaving. */
const BACK_MS = 1200

export function useCurtain({ world, isReady, opensMs, liveAfterMs, closesMs }: CurtainOptions) {
  const [curtain, setCurtain] = useState<Curtain>('opening')
  const [isLive, setLive] = useState(false)
  /** A new one for each start, so that what an old one began ends there. */
  const visit = useRef<{ isLeaving: boolean } | null>(null)
  /** Unlike the visit it outlasts a world that is built anew, or the pet would leave without the user. */
  const isHere = useIsHere()

  useEffect(() => {
    if (!isReady) return
    visit.current = { isLeaving: false }
    const timers = [later(opensMs, () => setCurtain('open')), later(liveAfterMs, () => setLive(true))]
    return () => {
      visit.current = null
      for (const cancel of timers) cancel()
      setCurtain('opening')
      setLive(false)
    }
  }, [isReady, opensMs, liveAfterMs])

  /** Takes the pet to another area. `onGone` comes before its screen. */
  const leave = useCallback(
    async (to: AreaId, onGone?: () => void): Promise<void> => {
      const here = visit.current
      if (!here || here.isLeaving || !petAreas.has(to)) return
      here.isLeaving = true
      setLive(false)
      stopWalking()
      world?.outro(closesMs)
      setCurtain('closing')
      await pause(closesMs)
      if (!isHere()) return
      if (await takeExit(to, isHere)) {
        onGone?.()
        return setScene(sceneOfArea(to))
      }
      if (visit.current !== here) return
      setCurtain('opening')
      world?.intro(BACK_MS)
      await pause(opensMs)
      if (visit.current !== here) return
      here.isLeaving = false
      setCurtain('open')
      setLive(true)
    },
    [world, opensMs, closesMs, isHere],
  )

  return { curtain: isReady ? curtain : 'closed', isLive, leave } as const
}
