/*
 * Gives two demo users something to fish with: ana a full kit and a bucket with two fish, bruno
 * one rod and a little bait.
 */
import { FISH } from '#shared/world/fish.ts'
import { BAIT_IDS, ROD_IDS } from '#shared/world/lake/tackle.ts'
import type { App } from '../../core/app.ts'
import { newId } from '../../core/ids.ts'
import { demoUser } from '../../seed/demo.ts'
import { addRod, anglerOf, xpOfLevel } from './anglers.ts'

export function demoAnglers(app: App): void {
  const ana = anglerOf(app, demoUser(app, 'ana'))
  // 224 + 12 = 236 xp, inside level 6, as level 7 begins at 294.
  ana.xp = xpOfLevel(6) + 12
  // The rarest fish bite only on the best.
  for (const id of ROD_IDS) addRod(ana, id)
  // Each addRod above put its rod in the hand, so this has to follow the loop.
  ana.rod = 'iniciante'
  ana.baits = Object.fromEntries(BAIT_IDS.map((id) => [id, 20]))
  ana.hasBucket = true
  ana.bucket = [
    { id: newId(), speciesId: 'tilapia', kg: 1.5, value: 3.6 },
    { id: newId(), speciesId: 'piaba', kg: 0.5, value: 6.3 },
  ]
  ana.discovered = FISH.slice(0, 12).map(({ id }) => id)

  const bruno = anglerOf(app, demoUser(app, 'bruno'))
  addRod(bruno, 'iniciante')
  bruno.baits = { minhoca: 15 }
  bruno.hasBucket = true
}
