import { useEffect, useState } from 'react'
import { type CompanionAction, usePetCompanion } from '../state/companion.ts'
import { type PetScene, setScene, useMarketNav } from '../state/scene.ts'
import { useCalmMode } from '../state/store.ts'
import { later } from '../state/timers.ts'

export const WALK_MS = 650

/** Another walk, or a fit of rage, may have begun meanwhile. */
function endWalk(walk: CompanionAction): void {
  if (usePetCompanion.getState().action === walk) usePetCompanion.setState({ action: 'none' })
}

/** The walks out of the room and back. The black market lies to its right, everything else to its left. */
export function useWalkOut() {
  const calm = useCalmMode()
  const [goal, setGoal] = useState<PetScene | null>(null)
  useEffect(() => {
    if (!goal) return
    const walk = goal === 'market' ? 'leave' : 'leave-left'
    usePetCompanion.setState({ action: walk })
    const cancel = later(WALK_MS, () => {
      setGoal(null)
      setScene(goal)
    })
    return () => {
      cancel()
      endWalk(walk)
    }
  }, [goal])

  return {
    isLeaving: goal !== null,
    walkTo: (scene: PetScene) => (calm ? setScene(scene) : setGoal((held) => held ?? scene)),
    walkBack: () => {
      const walk = useMarketNav.getState().scene === 'market' ? 'return' : 'return-left'
      setScene('room')
      if (calm) return
      usePetCompanion.setState({ action: walk })
      later(WALK_MS, () => endWalk(walk))
    },
  }
}
