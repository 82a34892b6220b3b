import { useState } from 'react'
import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'
import type { PetScene } from '../state/scene.ts'
import type { PetTabId } from '../state/tabs.ts'
import { SCENES } from './scenes.ts'

function useStoredSwitch(key: string, atFirst: boolean): [boolean, (on: boolean) => void] {
  const [on, setOn] = useState(() => (atFirst ? readStoredWord(key) !== '0' : readStoredWord(key) === '1'))
  const store = (wanted: boolean) => {
    setOn(wanted)
    writeStoredWord(key, wanted ? '1' : '0')
  }
  return [on, store]
}

/**
 * `both` columns, the tabs as a `rail` of icons beside a large scene, or the casino's table `wide` without a scene.
 * Whoever opens the panel for one of its tabs sees that.
 */
export function usePanelLayout(tab: PetTabId, scene: PetScene, opensTab: boolean) {
  const [betsWide, setBetsWide] = useStoredSwitch('kiv.pet.betsWide', true)
  const [roomFull, setRoomFull] = useStoredSwitch('kiv.pet.roomFull', false)
  const [expandedIn, expandIn] = useState(opensTab ? scene : null)
  const is3d = scene !== 'room' && SCENES[scene].is3d === true
  // Each world is entered with the rail.
  if (expandedIn && expandedIn !== scene) expandIn(null)

  const isRail = (is3d || (scene === 'room' && roomFull)) && expandedIn !== scene
  const mode = tab === 'bets' && betsWide ? 'wide' : isRail ? 'rail' : 'both'
  return {
    mode,
    is3d,
    setBetsWide,
    expand: () => {
      if (!isRail) return
      expandIn(scene)
      setRoomFull(false)
    },
    shrink: () => {
      expandIn(null)
      if (!is3d) setRoomFull(true)
    },
    /** Beside the casino's wide table, nobody would see where it has gone. */
    showPet: () => {
      if (mode !== 'wide') return
      setBetsWide(false)
      expandIn(null)
    },
  } as const
}

export type PanelLayout = ReturnType<typeof usePanelLayout>
