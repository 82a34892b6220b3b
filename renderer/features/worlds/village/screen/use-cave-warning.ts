import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { worldOnScreen } from '#features/pet/world/index.ts'
import { CAVE_MIN_LEVEL } from '#shared/world/cave/map.ts'
import { distance } from '#shared/world/geometry.ts'
import { CAVE_GATE } from '#shared/world/village.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import type { VillageController } from '../engine/village-controller.ts'

const OWL_REACH = 75
const CHECK_MS = 200

interface CaveWarningOptions {
  world: VillageController | null
  /** The user may act, and nothing is open. */
  isQuiet: boolean
  onMeet: () => void
}

/** The owl waits at the cave's gate and stops who comes near, once, to tell what is down there. */
export function useCaveWarning({ world, isQuiet, onMeet }: CaveWarningOptions) {
  const isWaiting = useFarm(({ s }) => !!s && s.level >= CAVE_MIN_LEVEL && !s.flags.coruja_caverna)
  const [isTalking, setTalking] = useState(false)
  const hasSpoken = useRef(false)
  const meet = useEffectEvent(onMeet)

  useEffect(() => world?.setOwl(isWaiting), [world, isWaiting])
  useEffect(() => {
    if (!isWaiting || !isQuiet) return
    const timer = setInterval(() => {
      const me = walkerNow('vila')
      if (!me || hasSpoken.current || distance(me, CAVE_GATE) > OWL_REACH) return
      // Behind a dialog he would talk unseen, and take its keys.
      if (!isOnTop(worldOnScreen())) return
      hasSpoken.current = true
      meet()
      setTalking(true)
    }, CHECK_MS)
    return () => clearInterval(timer)
  }, [isWaiting, isQuiet])

  return {
    isTalking,
    end: (): void => {
      setTalking(false)
      world?.owlFlee()
      void farm.owlCave()
    },
  }
}
