import type { App } from '../core/app.ts'
import { isHousePlayer } from '../house/players.ts'
import { demoUser } from '../seed/demo.ts'
import { openPurse } from './wallet.ts'

/** The money that the demo's people begin with. */
export default function wallet(app: App): void {
  // Ana and Bruno then buy chips: 500 and 200.
  openPurse(app, demoUser(app, 'ana'), 20_500)
  openPurse(app, demoUser(app, 'bruno'), 1200)
  openPurse(app, demoUser(app, 'caio'), 500)
  for (const id of app.data.accounts.keys()) if (isHousePlayer(app, id)) openPurse(app, id, 2000, 500)
}
