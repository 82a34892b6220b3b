import { AREA_MAPS } from '#shared/world/areas.ts'
import type { App } from '../../core/app.ts'
import { found } from '../../core/failure.ts'
import { nameOf, placeOf, worldAreas } from '../rooms.ts'
import { anglerOf, fishingState } from './anglers.ts'
import { casts, lineOf, reelIn } from './casts.ts'
import { demoAnglers } from './demo.ts'
import { framing } from './skeleton.ts'
import { stall } from './stall.ts'

export function fishing(app: App): void {
  worldAreas(app).set('lago', {
    map: () => AREA_MAPS.lago,
    seen(userId) {
      const { rod, hasBucket, bucket } = anglerOf(app, userId)
      const line = lineOf(app, userId)
      return {
        rod: rod ?? undefined,
        line: line?.at,
        fighting: line?.isHooked,
        bucket: hasBucket ? bucket.length : undefined,
      }
    },
    onArrive: (userId) => void reelIn(app, anglerOf(app, userId)),
    onLeave(userId) {
      // Who lost the connection in a fight, or left with its end untold, may still report the fish.
      if (!lineOf(app, userId)?.isHooked) reelIn(app, anglerOf(app, userId))
    },
  })

  app.routes.get('/fishing/@me', ({ me }) => fishingState(app, anglerOf(app, me.id)))
  app.routes.get('/fishing/bucket/:userId', ({ params: { userId } }) => {
    const owner = placeOf(app, userId)?.area === 'lago' ? anglerOf(app, userId) : undefined
    const { bucket } = found(owner?.hasBucket ? owner : undefined, 'Esse balde não está mais aqui')
    return { name: nameOf(app, userId), fish: bucket }
  })
  casts(app)
  stall(app)
  framing(app)
  demoAnglers(app)
}
