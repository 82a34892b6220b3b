import { useEffect, useEffectEvent } from 'react'
import { useSession } from '#core/session/store.ts'
import { enterArea, leaveArea, useWorld } from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'

/** Puts the user's pet into the area for as long as its screen is there. `onIn` is called each time that it has come in. */
export function useInArea(area: AreaId, onIn?: () => void): void {
  const tell = useEffectEvent(() => onIn?.())
  useEffect(() => {
    async function enter(): Promise<void> {
      if (await enterArea(area)) tell()
    }
    void enter()
    // While the connection was down it may have failed to come in.
    const forget = useSession.subscribe(({ gateway }, before) => {
      const isBack = gateway === 'connected' && before.gateway !== 'connected'
      if (isBack && useWorld.getState().room?.area !== area) void enter()
    })
    return () => {
      forget()
      leaveArea()
    }
  }, [area])
}
