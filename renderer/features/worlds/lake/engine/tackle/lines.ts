import { Vector3, type Vector3Like } from 'three'
import { distance, type Point } from '#shared/world/geometry.ts'
import { easeShare } from '../../../stage/ease.ts'
import type { LakeController, LakeLine } from '../../lake-controller.ts'
import { toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import type { Splash } from './droplets.ts'
import { type Gear, gearMaker } from './gear.ts'
import { EMBER, FOAM, type Ring, type Ripple } from './rings.ts'

const FLIGHT_S = 0.75
const ARC = 2.2
/** How long a cast on dry ground bounces, and when after its start it vanishes. */
const BOUNCE_S = 0.9
const DRY_S = 1.8
/** A bobber that moves by more, on the map, has been cast again. */
const SAME_PLACE = 0.5

interface Cast {
  gear: Gear
  place: Point
  /** The rod's tip, and where the bobber rests. */
  from: Vector3
  to: Vector3
  castAt: number
  hasLanded: boolean
  lava: boolean
  biting: boolean
  fighting: boolean
  /** When the last ring of a fight spread. */
  tuggedAt: number
}

/** The lines from the walkers' rods, and what their bobbers do to the water. */
export function createLines(
  kit: LakeKit,
  ripple: Ripple,
  splash: Splash,
): Pick<LakeController, 'setLines' | 'dry'> {
  const { scene, shared, surfaceAt, standHeight } = kit
  const makeGear = gearMaker(kit)
  /** From casts that ended. */
  const idle: Gear[] = []
  const casts = new Map<string, Cast>()
  const dryCasts = new Set<Cast>()

  function startLine(tip: Vector3Like, place: Point, height: number, lava = false): Cast {
    const gear = idle.pop() ?? makeGear()
    scene.add(gear.model)
    return {
      gear,
      place: { x: place.x, y: place.y },
      from: new Vector3().copy(tip),
      to: new Vector3(toWorldX(place.x), height, toWorldZ(place.y)),
      castAt: shared.time.value,
      hasLanded: false,
      lava,
      biting: false,
      fighting: false,
      tuggedAt: 0,
    }
  }

  function dropLine({ gear }: Cast): void {
    scene.remove(gear.model)
    idle.push(gear)
  }

  const ringAt = ({ x, y, z }: Vector3, ring: Ring) => ripple(x, z, { height: y - 0.04, ...ring })

  function castOf({ id, tip, to }: LakeLine): Cast {
    const held = casts.get(id)
    if (held && distance(held.place, to) <= SAME_PLACE) return held
    if (held) dropLine(held)
    const { y, lava } = surfaceAt(to)
    const cast = startLine(tip, to, y + 0.04, lava)
    casts.set(id, cast)
    return cast
  }

  /** Gives how far it has come, from 0 to 1. */
  function fly({ gear, from, to, castAt }: Cast, t: number): number {
    const way = Math.min(1, (t - castAt) / FLIGHT_S)
    gear.bobber.lerpVectors(from, to, way)
    gear.bobber.y += ARC * Math.sin(Math.PI * way)
    return way
  }

  function land(cast: Cast): void {
    cast.hasLanded = true
    splash(cast.to, false)
    if (!dryCasts.has(cast)) ringAt(cast.to, { size: 0.9, life: 1.6, color: cast.lava ? EMBER : FOAM })
  }

  function bounce({ gear, to, castAt }: Cast, t: number): void {
    const way = Math.min(1, (t - castAt - FLIGHT_S) / BOUNCE_S)
    gear.bobber.copy(to)
    gear.bobber.y += 0.4 * Math.abs(Math.sin(2 * Math.PI * way)) * (1 - way)
  }

  /** A fish drags it about. */
  function fight(cast: Cast, t: number): void {
    const { gear, to, lava } = cast
    const sway = 0.12 * Math.sin(7.3 * t)
    const { x, z } = gear.bobber.copy(to).add({
      x: sway,
      y: 0.08 * Math.sin(11 * t) - 0.16,
      z: sway * Math.cos(5.1 * t),
    })
    if (t - cast.tuggedAt <= 0.34) return
    cast.tuggedAt = t
    const color = lava ? EMBER : FOAM
    ripple(x, z, { size: 0.8 + 0.5 * Math.random(), life: 1.1, height: to.y - 0.04, color })
  }

  function wait({ gear, to, biting }: Cast, t: number, dt: number): void {
    gear.bobber.copy(to)
    gear.bobber.y += biting ? 0.06 * Math.sin(18 * t) - 0.12 : 0.025 * Math.sin(2.2 * t)
    if (Math.random() >= easeShare(biting ? 0.08 : 0.01, dt)) return
    ringAt(to, biting ? { size: 0.5, life: 0.6 } : { size: 0.35, life: 1.2 })
  }

  function move(cast: Cast, t: number, dt: number): void {
    const isFlying = fly(cast, t) < 1
    if (!isFlying) {
      if (!cast.hasLanded) land(cast)
      if (dryCasts.has(cast)) bounce(cast, t)
      else if (cast.fighting) fight(cast, t)
      else wait(cast, t, dt)
    }
    cast.gear.hang(cast.from, isFlying ? 0.1 : 0.45)
  }

  kit.onFrame(({ t, dt }) => {
    for (const cast of casts.values()) move(cast, t, dt)
    for (const cast of dryCasts) {
      move(cast, t, dt)
      if (t - cast.castAt <= DRY_S) continue
      dropLine(cast)
      dryCasts.delete(cast)
    }
  })

  return {
    setLines(list) {
      for (const line of list) {
        const { biting, fighting = false } = line
        const cast = castOf(line)
        cast.from.copy(line.tip)
        if (biting && !cast.biting) {
          ringAt(cast.to, { size: 1.1, life: 0.9 })
          splash(cast.to, false)
        }
        if (fighting && !cast.fighting) splash(cast.to, true)
        Object.assign(cast, { biting, fighting })
      }
      for (const [id, cast] of casts) {
        if (list.some((line) => line.id === id)) continue
        if (cast.hasLanded) ringAt(cast.to, { size: 0.6, life: 0.9 })
        dropLine(cast)
        casts.delete(id)
      }
    },
    dry: (tip, point) => void dryCasts.add(startLine(tip, point, standHeight(point) + 0.1)),
  }
}
