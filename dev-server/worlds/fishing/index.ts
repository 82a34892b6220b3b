import { AREA_MAPS } from '#shared/world/areas.ts'
import type { App } from '../../core/app.ts'
import { found } from '../../core/failure.ts'
import { nameOf, placeOf, worldAreas } from '../rooms.ts'
import { anglerOf, changed, fishingState } from './anglers.ts'
import { casts, lineOf, reelIn } from './casts.ts'
import { demoAnglers } from './demo.ts'
import { framing } from './skeleton.ts'
import { stall } from './stall.ts'

/** For so long the page may still be trying to tell of a catch. */
const REPORT_MS = 60_000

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
    onLeave(userId) {
      const angler = anglerOf(app, userId)
      const line = lineOf(app, userId)
      if (!line?.isHooked) return void reelIn(app, angler)
      // Who lost the connection in a fight, or left with its end untold, may still report the fish, also from back here.
      app.clock.after(REPORT_MS, () => {
        if (lineOf(app, userId) !== line) return
        reelIn(app, angler)
        changed(app, angler)
      })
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
