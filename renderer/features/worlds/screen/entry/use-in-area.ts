import { useEffect, useEffectEvent } from 'react'
import { enterArea, leaveArea } from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'

/** Puts the user's pet into the area for as long as its screen is there; `onIn` is called once it has come in. */
export function useInArea(area: AreaId, onIn?: () => void): void {
  const tell = useEffectEvent(() => onIn?.())
  useEffect(() => {
    void enterArea(area).then((isIn) => {
      if (isIn) tell()
    })
    return leaveArea
  }, [area])
}
