// While somebody is in the fair, the field or the bank, house players walk about there too.
import { boundingBox } from '#shared/world/geometry.ts'
import { areaState } from '../core/app.ts'
import { playAs } from '../house/players.ts'
import { isPlayed } from '../pets/social/neighbours.ts'
import { demoUser } from '../seed/demo.ts'
import { leaveRoom, mapOf, nameOf, peopleIn, placeOf, putInRoom, walkOn } from './rooms.ts'

/**
 * The order counts: it sets who arrives first, and who answers when several are in the same area.
 */
const STROLLERS = ['duda', 'teodoro', 'rafa_r']
const AREAS = ['feira', 'campo', 'banco'] as const

const ARRIVE_MS = 1500
const WALK_MS = { least: 6000, most: 10_000 }
const ANSWER_MS = 2000

/**
 * One set of strollers for each app. A person's arrival starts a chain of turns for each house
 * player, and the chain ends by itself once no person is left in these areas.
 */
export const strollers = areaState((app) => {
  const all = STROLLERS.map((username) => demoUser(app, username))
  // Who has a turn pending. It keeps a second `join` from starting another chain for the same
  // player.
  const strolling = new Set<string>()
  const greeted = new Set<string>()
  const hasPeople = (area: (typeof AREAS)[number]) =>
    peopleIn(app, { area, owner: '' }).some((userId) => !isPlayed(app, userId))

  function stroll(me: string): void {
    const here = placeOf(app, me)?.area
    const lively = AREAS.filter(hasPeople)
    // A stroller stays where it is while people are there; otherwise it goes to the first lively
    // area in the order of `AREAS`.
    const area = lively.find((area) => area === here) ?? lively[0]
    // A pet that is no longer played by the house is left where it stands, and only its chain
    // ends.
    if (!area || !isPlayed(app, me)) {
      strolling.delete(me)
      if (isPlayed(app, me)) leaveRoom(app, me)
      return
    }
    if (here !== area) putInRoom(app, me, { area, owner: '' })
    const { x0, y0, x1, y1 } = boundingBox(mapOf(app, { area, owner: '' }).pieces[0])
    walkOn(app, me, { wanted: { x: x0 + app.random() * (x1 - x0), y: y0 + app.random() * (y1 - y0) } })
    // The next turn comes after 6 to 10 seconds: a random 0.5 gives 6000 + 0.5 × 4000 = 8000 ms.
    app.clock.after(WALK_MS.least + app.random() * (WALK_MS.most - WALK_MS.least), () => stroll(me))
  }

  return {
    /** Somebody has come. */
    join(): void {
      for (const [at, me] of all.entries()) {
        if (strolling.has(me)) continue
        strolling.add(me)
        app.clock.after((at + 1) * ARRIVE_MS, () => stroll(me))
      }
    },
    /** The first thing that a person says is answered. */
    hear(userId: string): void {
      if (isPlayed(app, userId) || greeted.has(userId)) return
      const area = placeOf(app, userId)?.area
      const listener = all.find((me) => isPlayed(app, me) && placeOf(app, me)?.area === area)
      if (!listener) return
      // Noted only once a listener is found, so words said where no stroller is don't use up the
      // answer.
      greeted.add(userId)
      const text = `Oi, ${nameOf(app, userId)}! Bora dar uma volta?`
      app.clock.after(ANSWER_MS, () => playAs(app, listener, 'POST', '/world/chat', { text }))
    },
  }
})
