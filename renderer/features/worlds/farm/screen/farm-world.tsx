import { useEffect } from 'react'
import { later, type SceneProps } from '#features/pet/index.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { FarmScreen } from './farm-screen.tsx'

/** So long the server keeps a guest there, who comes back to the same farm until then. */
const STAYS_MS = 400
let cancelEnd: (() => void) | undefined

/** The farm of the user or of who they visit, each on a screen of its own. */
export function FarmWorld({ pet, onBack }: SceneProps) {
  const host = useFarm(({ vis }) => vis)
  useEffect(() => farm.setMe(pet.name || 'Mascote'), [pet.name])
  useEffect(() => {
    cancelEnd?.()
    return () => void (cancelEnd = later(STAYS_MS, farm.endVisit))
  }, [])
  return <FarmScreen key={host ?? 'me'} {...{ pet, onBack }} />
}
