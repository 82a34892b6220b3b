import { type ReactNode, type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { useGameShown } from '#core/ui/play/playing.ts'
import { useNightness } from '#features/pet/world/index.ts'
import { type CastLanding, catchBarSize } from '#shared/world/lake/casting.ts'
import { lakeAmbience, stopLakeAmbience } from '../../sounds/lake-ambience.ts'
import { HookMinigame } from './fight/hook-minigame.tsx'
import { createFishingLoop, type Fisher } from './loop.ts'
import * as fishing from './store.ts'

interface SessionOptions {
  /** A cast fell on dry ground. */
  onDry?: (landing: CastLanding) => void
}

/** Fishing on the lake's screen. `position` is the user's pet, kept current in each frame. */
export function useFishingSession(
  enabled: boolean,
  position: RefObject<Fisher | null>,
  { onDry }: SessionOptions = {},
) {
  const state = fishing.useFishing(({ state }) => state)
  const [loop] = useState(createFishingLoop)
  const { phase, caught } = loop.useLoop()
  // A bite lasts a moment: under a dialog it would be missed.
  useGameShown('dialog', phase.kind !== 'idle')
  const tellDry = useEffectEvent((landing: CastLanding) => onDry?.(landing))

  useEffect(() => {
    if (!enabled) return
    void fishing.load().then(loop.showUnframed)
    return loop.open({ fisher: () => position.current, onDry: tellDry })
  }, [enabled, loop, position])

  const isNight = useNightness() > 0.5
  const hasSounds = useSession(({ settings }) => settings.notifications.sounds)
  useEffect(() => {
    if (enabled && hasSounds) lakeAmbience(isNight)
  }, [enabled, hasSounds, isNight])
  useEffect(() => (enabled ? stopLakeAmbience : undefined), [enabled])

  let overlay: ReactNode = null
  if (phase.kind === 'game') {
    const { difficulty, behavior, rod, legendary, halloween } = phase.cast
    overlay = (
      <HookMinigame
        {...{ difficulty, behavior, legendary, halloween }}
        barSize={catchBarSize(state?.level ?? 1, rod)}
        {...loop.fight}
      />
    )
  }
  return {
    state,
    rod: state?.rod ?? null,
    phase,
    caught,
    dismissCaught: loop.dismissCaught,
    ready: loop.isReady,
    beginCharge: loop.beginCharge,
    /** Reels in, or gives up. */
    cancel: loop.cancel,
    /** The fight, while there is one. */
    overlay,
    /** Where the user aims, while charging. */
    aimRef: loop.aim,
  }
}
