import { useEffect } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { isActive, type Pet } from '#shared/pet/records.ts'
import { careState, isFuture } from '../state/care-state.ts'
import { usePetCompanion } from '../state/companion.ts'
import { react } from '../state/reactions.ts'
import { loadPet, patchPet, usePet } from '../state/store.ts'
import { later } from '../state/timers.ts'
import { followCall } from './microphone.ts'
import { chatter, companionSay } from './remarks.ts'

const TICK_MS = 1000
const CHATTER_MS = 360_000
const BUILDING_REMARK_MS = 40_000
const REVEAL_MS = 1400
const RELOAD_GUARD_MS = 15_000
const BUTTERFLY = { everyMs: 240_000, chance: 0.12, staysMs: 14_000 }

function reveal(): void {
  if (usePetCompanion.getState().revealing) return
  usePetCompanion.setState({ revealing: true })
  later(REVEAL_MS, () => {
    usePetCompanion.setState({ revealing: false })
    react('excited', 2600)
    companionSay('built', true)
  })
}

function rollButterfly(): void {
  const { pet } = usePet.getState()
  const { action, butterfly } = usePetCompanion.getState()
  if (!isActive(pet) || careState(pet).busy || pet.pest || action !== 'none' || butterfly) return
  if (!document.hasFocus() || Math.random() >= BUTTERFLY.chance) return
  usePetCompanion.setState({ butterfly: true })
  later(BUTTERFLY.staysMs, () => usePetCompanion.setState({ butterfly: false }))
}

/** Notices what ends by itself, of which no event tells: the building, a pest, a walk. */
function watchTime(): () => void {
  let wasBuilding = false
  let remarkedAt = wallTime()
  let pest: { id: string; until: number } | undefined
  let awaitsReturn = false

  /** True when the building has just ended. */
  function noteBuilding(pet: Pet): boolean {
    const isBuilding = isFuture(pet.home.buildingUntil)
    const hasEnded = wasBuilding && !isBuilding
    wasBuilding = isBuilding
    if (hasEnded) reveal()
    return hasEnded
  }

  function onPet(pet: Pet | null): void {
    if (!isActive(pet)) return
    noteBuilding(pet)
    if (!pet.pest || pet.pest.id === pest?.id) return
    pest = { id: pet.pest.id, until: wallTime() + pet.pest.seconds * 1000 }
    companionSay('pest', true)
  }

  function tick(): void {
    const { pet, speech } = usePet.getState()
    if (!isActive(pet)) return
    const now = wallTime()
    if (noteBuilding(pet)) void loadPet()
    if (wasBuilding && now - remarkedAt > BUILDING_REMARK_MS && !speech && document.hasFocus()) {
      remarkedAt = now
      companionSay('building', true)
    }
    if (pet.pest && pest && now > pest.until) {
      patchPet({ pest: null })
      companionSay('pest_gone')
    }
    if (pet.expedition && !isFuture(pet.expedition.until) && !awaitsReturn) {
      awaitsReturn = true
      void loadPet().then(() => later(RELOAD_GUARD_MS, () => (awaitsReturn = false)))
    }
  }

  onPet(usePet.getState().pet)
  const unsubscribe = usePet.subscribe(({ pet }, before) => pet !== before.pet && onPet(pet))
  const timers = [
    setInterval(tick, TICK_MS),
    setInterval(rollButterfly, BUTTERFLY.everyMs),
    setInterval(chatter, CHATTER_MS),
  ]
  return () => {
    unsubscribe()
    timers.forEach(clearInterval)
  }
}

export function usePetCompanionLoop(): void {
  useEffect(followCall, [])
  useEffect(watchTime, [])
}
