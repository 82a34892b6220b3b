import { useEffect } from 'react'
import { later, type SceneProps } from '#features/pet/index.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { FarmScreen } from './farm-screen.tsx'

let cancelEnd: (() => void) | undefined

/** The farm of the user or of who they visit, each on a screen of its own. */
export function FarmWorld({ pet, onBack }: SceneProps) {
  const host = useFarm(({ vis }) => vis)
  useEffect(() => farm.setMe(pet.name || 'Mascote'), [pet.name])
  useEffect(() => {
    cancelEnd?.()
    // React's strict mode takes each screen away once and brings it back, and the server would still have the guest
    // on the other's farm.
    return () => void (cancelEnd = later(0, farm.endVisit))
  }, [])
  return <FarmScreen key={host ?? 'me'} {...{ pet, onBack }} />
}
