/*
 * Brings a farm from the moment it was last counted up to now. bringUpTo turns the date, then
 * walks the gap in steps of at most STEP_S, and each step runs passTime for soil, crops, energy,
 * forge and barn. Where a step crosses from night into day and the owner is at home, beginDay may
 * follow with weeds, a crow and a letter. Progress is kept in countedTo, so no second is counted
 * twice.
 */
import { formatAmount } from '#shared/amounts.ts'
import {
  anniversaryLetter,
  ANNIVERSARY_GIFTS,
  farmDateKey,
  isRainingOnFarm,
} from '#shared/world/farm/calendar.ts'
import { isDarkFloor } from '#shared/world/cave/map.ts'
import { CROPS } from '#shared/world/farm/goods/crops.ts'
import { ACCELERATOR_FACTOR, SPRINKLER_AREAS } from '#shared/world/farm/goods/supplies.ts'
import { FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import { arableTiles, buildDoor, buildRect, fieldTiles } from '#shared/world/farm/land/footprints.ts'
import { areaTiles } from '#shared/world/farm/land/grid.ts'
import { HOUSE_DOOR } from '#shared/world/farm/land/map.ts'
import { distance, inCornerRect, type Point } from '#shared/world/geometry.ts'
import { dayNightAt } from '#shared/world/day-night.ts'
import type { PlantedCrop } from '#shared/world/farm/state.ts'
import { pickOne, shuffled } from '#shared/random.ts'
import type { App } from '../../core/app.ts'
import { writeLetter } from '../../pets/mail/mailbox.ts'
import { activePet } from '../../pets/pet.ts'
import { peopleIn, placeOf, positionOf } from '../rooms.ts'
import { passBarnTime } from './barn-time.ts'
import { DAWN, ENERGY, FIRST_LETTERS, WET_S } from './numbers.ts'
import { energyMax, hasBuilt, type StoredFarm } from './record.ts'
import { hangOrders } from './shops/orders.ts'
import { earn } from './turn.ts'

/** No farm has a timer: its time passes when somebody looks, in steps short enough for rain and nightfall. */
const STEP_S = 60
const DAY_MS = 86_400_000

/** Rain, sprinklers and glass keep the soil wet. */
export function soak({ builds, soil, sprinklers }: StoredFarm, now: number): void {
  // Rain reaches every tilled tile; without it only the tiles under glass start out wet, and
  // sprinklers add theirs in either case.
  const wet = new Set(isRainingOnFarm(now) ? soil.keys() : fieldTiles(builds).glass)
  for (const [tile, kind] of sprinklers)
    for (const near of areaTiles(tile, SPRINKLER_AREAS[kind], arableTiles(builds))) wet.add(near)
  // Wetness is set to its full length, not added up, and tiles in reach that were never tilled are
  // passed over.
  for (const [tile, plot] of soil) if (wet.has(tile)) plot.wetS = WET_S
}

function grow(crop: PlantedCrop, seconds: number): void {
  const factor = crop.f === 'acelerador' ? ACCELERATOR_FACTOR : 1
  // The progress p is a share from 0 to 1. With a growS of 600 and no accelerator, 60 wet seconds
  // add 0.1.
  crop.p = Math.min(1, crop.p + seconds / (CROPS[crop.c].growS * factor))
  // Many short steps may fall a hair short of 1.
  crop.ripe = crop.p > 1 - 1e-9
}

/** Moves everything that runs on time. */
export function passTime(farm: StoredFarm, now: number, seconds: number): void {
  // Must come first: a dry plot would otherwise grow nothing in a step that begins in the rain.
  soak(farm, now)
  for (const plot of farm.soil.values()) {
    // Crops grow only while their soil is wet. With 20 seconds of wetness left, a step of 60 grows
    // the crop by 20, so this has to read wetS before the next line lowers it.
    if (plot.crop && !plot.crop.ripe) grow(plot.crop, Math.min(seconds, plot.wetS))
    plot.wetS = Math.max(0, plot.wetS - seconds)
  }
  farm.clock += seconds
  farm.energy = Math.min(energyMax(farm), farm.energy + seconds / ENERGY.everyS)
  // Runs wherever the owner is, and stops at 0, the value at which the tool can be fetched.
  if (farm.forge) farm.forge.left = Math.max(0, farm.forge.left - seconds)
  passBarnTime(farm, seconds)
}

function turnDate(farm: StoredFarm, now: number): void {
  const today = farmDateKey(now)
  if (farm.today === today) return
  const days = (Date.parse(today) - Date.parse(farm.today)) / DAY_MS
  // Falls by one for each date gone by, also those the owner was away, and stops at 0: 3 becomes 0
  // after five days.
  farm.cave.boss = Math.max(0, farm.cave.boss - days)
  Object.assign(farm, { today, playedS: 0 })
  // After the new date is set, because the orders are drawn from farm.today.
  hangOrders(farm)
}

function growWeeds(app: App, farm: StoredFarm): void {
  const doors = farm.builds.flatMap((build) => buildDoor(build)?.out ?? [])
  const pets = peopleIn(app, { area: 'fazenda', owner: farm.userId }).map((id) =>
    positionOf(app, placeOf(app, id)!),
  )
  const keepFree: Point[] = [HOUSE_DOOR, ...doors, ...pets]
  // Only small debris that was cleared before can return, and only away from doors and from the
  // pets now on the farm, and clear of every building.
  const back = farm.cleared.filter((id) => {
    const piece = FARM_DEBRIS[id]
    return (
      ['mato', 'galho', 'pedraP'].includes(piece.kind) &&
      keepFree.every((point) => distance(point, piece) > DAWN.away) &&
      !farm.builds.some((build) => inCornerRect(piece, buildRect(build), piece.r))
    )
  })
  const chosen = new Set(shuffled(app.random, back).slice(0, DAWN.weeds))
  // Taking a piece off the cleared list is what puts it back on the land. Fewer than DAWN.weeds
  // return if fewer qualify.
  farm.cleared = farm.cleared.filter((id) => !chosen.has(id))
}

function sendCrow(app: App, farm: StoredFarm): void {
  const { glass, orchard } = fieldTiles(farm.builds)
  const ripe = [...farm.soil].filter(
    ([tile, { crop }]) => crop?.ripe && !glass.has(tile) && !orchard.has(tile),
  )
  // Either kind of scarecrow protects the whole farm, and without a ripe crop in the open there is
  // nothing to eat.
  if (!ripe.length || hasBuilt(farm, 'espantalho', 'espantalho_palha')) return
  const [, plot] = pickOne(app.random, ripe)
  const { name } = CROPS[plot.crop!.c]
  // The plot is the very object held in farm.soil, so this empties the tile, which stays tilled.
  // The name had to be read before.
  plot.crop = undefined
  const text = `Um corvo comeu uma planta sua: ${name}. O Marceneiro da Vila faz espantalhos.`
  app.gateway.send([farm.userId], 'FARM_NOTE', { text, kind: 'crow' })
}

export function beginDay(app: App, farm: StoredFarm, now: number): void {
  farm.fDay++
  growWeeds(app, farm)
  if (farm.fDay % DAWN.crowEvery === 0) sendCrow(app, farm)
  // Keyed by the farm's day number; a day found in neither list brings no gift and no letter.
  // Should both lists name a day, the anniversary's amount wins.
  const espigas = new Map([...FIRST_LETTERS, ...ANNIVERSARY_GIFTS]).get(farm.fDay)
  if (!espigas) return
  earn(farm, espigas, now)
  const { id, sender, subject, body } = anniversaryLetter(farm.fDay, espigas)
  writeLetter(app, activePet(app, farm.userId), id, {
    sender,
    role: 'Carteiro da Vila da Colheita',
    subject,
    body: [body],
    signature: 'Com um abraço de asa,',
    postscript: `P.S.: São ${formatAmount(espigas)} Espigas. Já estão na sua conta da fazenda.`,
  })
}

/** Only where it is needed. */
function burnTorch(farm: StoredFarm, seconds: number): void {
  // Standing on a lit floor costs no torch time; once the time is used up, the torch becomes null.
  if (!farm.torch || !isDarkFloor(farm.cave.floor)) return
  const left = farm.torch.left - seconds
  farm.torch = left > 0 ? { ...farm.torch, left } : null
}

const FARM_LIFE = ['fazenda', 'vila', 'caverna']

/** Counts the time that the owner has been connected since somebody last looked. */
export function bringUpTo(app: App, farm: StoredFarm, now: number): void {
  // Comes before the loop and resets playedS, so a gap that spans midnight counts wholly towards
  // the new date.
  turnDate(farm, now)
  // Read once for the whole gap, which is therefore counted as spent where the owner is now.
  const place = placeOf(app, farm.userId)
  const isHome = place?.area === 'fazenda' && place.owner === farm.userId
  // A null countedTo means the owner is away, and then no time passes at all.
  while (farm.countedTo !== null && farm.countedTo < now) {
    const from = farm.countedTo
    // The last step takes what is left: a gap of 150 seconds runs as 60, 60 and 30.
    const to = Math.min(now, from + STEP_S * 1000)
    passTime(farm, from, (to - from) / 1000)
    if (place?.area === 'caverna') burnTorch(farm, (to - from) / 1000)
    if (place && FARM_LIFE.includes(place.area)) farm.playedS += (to - from) / 1000
    farm.countedTo = to
    const evening = dayNightAt(from)
    const isDawn = evening.night && !dayNightAt(to).night
    // Both ends of the step are compared, so a dawn is met once. No day begins here if sleptIn
    // already names this night, or if the owner is elsewhere.
    if (isDawn && isHome && farm.sleptIn !== evening.startedAt) beginDay(app, farm, to)
  }
}
