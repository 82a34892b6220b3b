import { useEffect } from 'react'
import { useSession } from '#core/session/store.ts'
import { enterArea, leaveArea, useWorld } from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'

/** Puts the user's pet into the area for as long as its screen is there. */
export function useInArea(area: AreaId): void {
  useEffect(() => {
    void enterArea(area)
    // While the connection was down it may have failed to come in.
    const forget = useSession.subscribe(({ gateway }, before) => {
      const isBack = gateway === 'connected' && before.gateway !== 'connected'
      if (isBack && useWorld.getState().room?.area !== area) void enterArea(area)
    })
    return () => {
      forget()
      leaveArea()
    }
  }, [area])
}
