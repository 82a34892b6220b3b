/*
 * Joins the set-up of all the worlds into one, with a last step that dresses a demo pet.
 */
import { type App, together } from '../core/app.ts'
import { storedPets } from '../pets/records.ts'
import { demoUser } from '../seed/demo.ts'
import { cave } from './cave/index.ts'
import { farms } from './farm/index.ts'
import { fishing } from './fishing/index.ts'
import { village } from './village.ts'
import { walking } from './walking.ts'

/** Duda's pet leaves star dust behind. */
function demoTrail(app: App): void {
  // Overwrites just these two fields; whatever else `luxury` holds stays.
  Object.assign(storedPets(app).get(demoUser(app, 'duda'))!.luxury, {
    owned: ['rastro-brilho'],
    trail: 'brilho',
  })
}

export default together(walking, farms, village, cave, fishing, demoTrail)
