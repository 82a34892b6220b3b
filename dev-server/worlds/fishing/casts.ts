/*
 * Takes a line through its three steps: cast picks the fish and the time of the bite, hook charges
 * for it, and finish lands it or lets it go. Between the calls the server keeps the line,
 * including the fish, and the castId ties each later step to it. All three answer or notify
 * through changed, after the angler's record is up to date.
 */
import { lerp, roundCents } from '#shared/numbers.ts'
import { castSchema, finishCastSchema, hookSchema } from '#shared/protocol/requests/fishing.ts'
import type { FishDef } from '#shared/world/fish.ts'
import type { Point } from '#shared/world/geometry.ts'
import { castLanding, minCatchMs } from '#shared/world/lake/casting.ts'
import { depthZone, FISH_RARITIES } from '#shared/world/lake/fish-kinds.ts'
import type { CaughtFish, FishingCast, FishingResult, MeltedCast } from '#shared/world/lake/fishing.ts'
import { spotNear } from '#shared/world/lake/ground.ts'
import { FISHING_SPOT_BY_ID } from '#shared/world/lake/spots.ts'
import { BAITS, type BaitId, BUCKET_SIZE, rodAtLeast } from '#shared/world/lake/tackle.ts'
import { type App, areaState } from '../../core/app.ts'
import { check } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { heardIn, positionOf, worldNow } from '../rooms.ts'
import {
  type Angler,
  anglerOf,
  breakWornRod,
  changed,
  levelOf,
  refuse,
  rodInHand,
  type StoredRod,
} from './anglers.ts'
import { drawFish } from './bites.ts'
import { isSkeletonTaken } from './skeleton.ts'

/**
 * The rod is the angler's own object and not a copy, so the hook wears down the rod that was cast,
 * even if another is in hand by then. Without a fish, biteAt lies just before the cast, and hook
 * refuses on the missing fish instead.
 */
interface Line {
  castId: string
  at: Point
  rod: StoredRod
  bait: BaitId
  fish?: FishDef
  biteAt: number
  isHooked?: true
}

const BITE_MS = { least: 2000, most: 7000 }
const HOOK_WINDOW_MS = 1500
/** Of what a fish's agility would make of it. */
const FIGHT = 0.8
const MELTED_SHARE = 0.3

/** At most one for each angler. */
const lines = areaState(() => new Map<string, Line>())

export const lineOf = (app: App, userId: string): Line | undefined => lines(app).get(userId)

/** Their line is no longer in the water. Whether the rod broke. */
export function reelIn(app: App, angler: Angler): boolean {
  lines(app).delete(angler.userId)
  return breakWornRod(angler)
}

function cast(app: App, userId: string, body: unknown): FishingCast | MeltedCast {
  const { bait, power, aim } = check(castSchema, body)
  const angler = anglerOf(app, userId)
  const place = heardIn(app, userId)
  const from = positionOf(app, place)
  if (place.area !== 'lago' || !spotNear(from)) throw refuse('Chegue mais perto da água')
  // An earlier line is given up before the checks below, and stays given up if one of them
  // refuses. It also comes before the rod is read, since reeling in may break that rod and bring
  // another into the hand.
  if (lineOf(app, userId)) {
    reelIn(app, angler)
    changed(app, angler)
  }
  const rod = rodInHand(angler)
  if (!rod) throw refuse('Você está sem vara')
  if (!angler.hasBucket) throw refuse('Você ainda não tem um balde')
  if (angler.bucket.length >= BUCKET_SIZE) throw refuse('O balde está cheio')
  if (!angler.baits[bait]) throw refuse(`Acabou: ${BAITS[bait].name}`)

  const { x, y, spot: spotId, depth } = castLanding(from, power, rod.id, aim)
  if (!spotId) throw refuse('A boia caiu fora da água')
  const spot = FISHING_SPOT_BY_ID[spotId]
  // The line melts: no bait is spent and no line is kept. A rod with a max of 120 loses 36 casts,
  // and one with fewer left stops at 0 and breaks.
  if (spot.minRod && !rodAtLeast(rod.id, spot.minRod)) {
    rod.left = Math.max(0, rod.left - Math.ceil(rod.max * MELTED_SHARE))
    // The order counts: the state has to be built after the worn rod is gone.
    return { snapped: true, rodBroke: breakWornRod(angler), state: changed(app, angler) }
  }

  const now = worldNow(app)
  const fish = drawFish(app.random, { spot, depth, rod: rod.id, bait, now }, isSkeletonTaken(app, userId))
  // A draw of 0.5 gives 4500 ms, times the spot's own factor. The value -1 tells that nothing will
  // bite.
  const biteInMs = fish ? Math.round(lerp(BITE_MS.least, BITE_MS.most, app.random()) * (spot.bite ?? 1)) : -1
  const at = { x, y }
  const castId = newId()
  lines(app).set(userId, { castId, at, rod, bait, fish, biteAt: now + biteInMs })
  return {
    castId,
    biteInMs,
    hookWindowMs: HOOK_WINDOW_MS,
    difficulty: FIGHT * (fish?.agility ?? 0),
    behavior: fish?.behavior ?? 'suave',
    rod: rod.id,
    legendary: fish?.rarity === 'lendario',
    halloween: fish?.eventOnly ?? false,
    at,
    zone: depthZone(depth),
    state: changed(app, angler),
  }
}

/**
 * The cast and the bait are paid here and not when casting, so a line that is never hooked costs
 * nothing. isHooked keeps a second call from charging again. A rod that reaches 0 stays in use
 * until the line is reeled in.
 */
function hook(app: App, userId: string, body: unknown): void {
  const { castId } = check(hookSchema, body)
  const angler = anglerOf(app, userId)
  const line = lineOf(app, userId)
  if (line?.castId !== castId || !line.fish || line.isHooked || worldNow(app) < line.biteAt)
    throw refuse('Nada mordeu ainda')
  line.isHooked = true
  line.rod.left--
  angler.baits[line.bait]!--
  changed(app, angler)
}

function land(app: App, angler: Angler, fish: FishDef, quality: number): CaughtFish {
  // Luck and skill count half each: for a fish of 1 to 3 kg, a draw of 0.2 and a quality of 0.8
  // meet at 0.5, so 2 kg. At 4 a kilo it is worth 8.
  const kg = Math.max(0.01, roundCents(lerp(...fish.kg, (app.random() + quality) / 2)))
  const caught = { id: newId(), speciesId: fish.id, kg, value: roundCents(kg * fish.pricePerKg) }
  angler.bucket.push(caught)
  app.data.catches.push({ userId: angler.userId, species: fish.id, kg, at: app.clock.now() })
  angler.discovered = [...new Set([...angler.discovered, fish.id])]
  return caught
}

function finish(app: App, userId: string, body: unknown): FishingResult {
  const { castId, result, quality } = check(finishCastSchema, body)
  const angler = anglerOf(app, userId)
  const line = lineOf(app, userId)
  const isOut = line?.castId === castId
  const levelBefore = levelOf(angler)
  let caught: CaughtFish | null = null
  let xpGained = 0
  if (result === 'caught') {
    const { fish } = line ?? {}
    const isFought =
      isOut && line.isHooked && worldNow(app) >= line.biteAt + minCatchMs(FIGHT * fish!.agility)
    // Thrown before the line is reeled in, so a fight reported too early can be finished later.
    if (!isFought) throw refuse('Essa linha não trouxe nada')
    // Somebody else may have landed the only one meanwhile.
    if (!fish!.unique || !isSkeletonTaken(app, userId)) {
      // If the only one is taken, this is skipped: no fish and no xp, but the line is still used
      // up and the answer is a normal one.
      caught = land(app, angler, fish!, quality)
      xpGained = Math.round(lerp(...FISH_RARITIES[fish!.rarity].xp, app.random()))
      angler.xp += xpGained
    }
  }
  // A castId that is not in the water leaves any other line alone. With a result other than
  // 'caught' it is answered without an error.
  const rodBroke = isOut && reelIn(app, angler)
  return { state: changed(app, angler), caught, xpGained, leveledUp: levelOf(angler) > levelBefore, rodBroke }
}

export function casts(app: App): void {
  const { routes } = app
  routes.post('/fishing/@me/cast', ({ me, body }) => cast(app, me.id, body))
  routes.post('/fishing/@me/hook', ({ me, body }) => hook(app, me.id, body))
  routes.post('/fishing/@me/finish', ({ me, body }) => finish(app, me.id, body))
}
