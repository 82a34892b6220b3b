/** What shows for a moment and then removes itself. */
import { CircleGeometry, CylinderGeometry, Group, Mesh, Vector3, type Vector3Like } from 'three'
import { clamp } from '#shared/numbers.ts'
import { TOWER_ITEMS, TOWER_RULES } from '#shared/party/tower-rules.ts'
import type { AnvilDrop } from '#shared/party/views/tower.ts'
import { between } from '../../../core/motion.ts'
import { showBanner } from '../../../hud/store.ts'
import { partySynth } from '../../../sound/synth.ts'
import { onCircle } from '../level/site.ts'
import { buildAnvil } from '../models/anvil.ts'
import { powSprite, TowerPunchArm } from '../models/glove.ts'
import { addUnshadowed, flatMaterial, GLOWING, QUARTER, TURN } from '../../../core/models.ts'
import { above, type Arena, DOWN, flatDistance } from './arena.ts'
import type { Climber } from './climber.ts'

const { GLOVE_RANGE, ANVIL_WARN_MS, ANVIL_R } = TOWER_RULES
const TOWER_TRACER_S = 0.18
const TOWER_GLOVE_S = 0.6
const TOWER_SHADOW_R = 1.6
const TOWER_ANVIL_FALL = { height: 30, ms: 450 }
const ANVIL_STAYS_MS = 900
const MINT = 0x9dffcf

export interface Passing {
  model: Group
  /** False when it is over. */
  step: (dt: number) => boolean
}

/** A shot's line. */
export function tracer(from: Vector3, to: Vector3): Passing {
  const model = new Group()
  const rod = new CylinderGeometry(0.03, 0.03, from.distanceTo(to), 6).rotateX(QUARTER)
  const core = addUnshadowed(model, rod, flatMaterial(0xfff3b0, GLOWING))
  const halo = addUnshadowed(model, rod, flatMaterial(MINT, { ...GLOWING, opacity: 0.35 }))
  halo.scale.set(4, 4, 1)
  model.position.lerpVectors(from, to, 0.5)
  model.lookAt(to)
  function step(dt: number): boolean {
    core.material.opacity -= dt / TOWER_TRACER_S
    halo.material.opacity = 0.35 * core.material.opacity
    return core.material.opacity > 0
  }
  return { model, step }
}

/** The arm that shoots out of a robot, wherever its feet go meanwhile. `onFull` gets the glove's place at full reach. */
export function glovePunch(feet: Vector3Like, way: Vector3, onFull: (tip: Vector3) => void): Passing {
  const arm = new TowerPunchArm(GLOVE_RANGE)
  arm.group.rotation.y = Math.atan2(way.x, way.z)
  let age = 0
  function step(dt: number): boolean {
    const wasOut = age >= 0.3
    age += dt / TOWER_GLOVE_S
    arm.group.position.copy(feet).addScaledVector(way, 0.35).y += 1
    arm.set(age < 0.3 ? 1 - (1 - age / 0.3) ** 3 : clamp(1 - (age - 0.45) / 0.55, 0, 1))
    if (!wasOut && age >= 0.3) onFull(arm.tipWorld(new Vector3()))
    return age < 1
  }
  return { model: arm.group, step }
}

export function pow(at: Vector3): Passing {
  const sprite = powSprite()
  sprite.position.copy(at)
  let age = 0
  function step(dt: number): boolean {
    age += dt
    sprite.scale.setScalar(Math.max(0.01, age < 0.15 ? (age / 0.15) * 1.6 : 1.6 - 0.4 * (age - 0.15)))
    sprite.material.opacity = Math.min(1, 1 - 3 * (age - 0.5))
    sprite.material.rotation = 0.08 * Math.sin(20 * age)
    return age <= 0.85
  }
  return { model: new Group().add(sprite), step }
}

/** One anvil of a rain, with the shadow that warns of it. Each screen judges whether its own robot is hit. */
export function fallingAnvil(arena: Arena, climber: Climber, { x, z, at: impact }: AnvilDrop): Passing {
  const { ctx, solids } = arena
  const shade = flatMaterial(0, { transparent: true, opacity: 0, depthWrite: false })
  const shadow = new Mesh(new CircleGeometry(TOWER_SHADOW_R, 32).rotateX(-QUARTER), shade).translateY(0.03)
  const model = new Group().add(shadow)
  model.position.set(x, solids.hit({ x, y: 60, z }, DOWN, 90)?.point.y ?? -30, z)
  model.visible = false
  let anvil: Group | undefined
  let hasLanded = false

  function step(dt: number): boolean {
    const leftMs = impact - ctx.serverNow()
    if (hasLanded) {
      shade.opacity = Math.max(0, shade.opacity - dt)
      return leftMs > -ANVIL_STAYS_MS
    }
    if (leftMs > ANVIL_WARN_MS) return true
    if (!model.visible) partySynth.fxs.whistle()
    model.visible = true
    const nearness = Math.min(1, 1 - leftMs / ANVIL_WARN_MS)
    shade.opacity = 0.55 * nearness
    shadow.scale.setScalar(0.4 + 0.6 * nearness)
    if (leftMs > TOWER_ANVIL_FALL.ms) return true
    if (!anvil) model.add((anvil = buildAnvil().rotateY(between(0, TURN))))
    anvil.position.y = 0.6 + Math.max(0, leftMs / TOWER_ANVIL_FALL.ms) * TOWER_ANVIL_FALL.height
    hasLanded = leftMs <= 0
    if (hasLanded) landAnvil(arena, climber, model.position)
    return true
  }
  return { model, step }
}

function landAnvil({ fx, walker, isPlayer, isShielded }: Arena, climber: Climber, ground: Vector3): void {
  partySynth.fxs.clang()
  fx.dust.burst(above(ground, 0.2), 40, 6, {
    color: 0xc9b89a,
    color2: 0xffffff,
    size: 0.5,
    grow: 2,
    life: 0.9,
    drag: 2.5,
  })
  fx.rings.spawn(above(ground, 0.1), 0xffffff, 3.5, 0.5)
  if (!isPlayer()) return
  const { feet } = walker
  const distance = flatDistance(feet, ground)
  fx.shake.kick(clamp(1.6 - 0.12 * distance, 0.2, 1.5))
  if (distance >= ANVIL_R || feet.y < ground.y - 1 || feet.y > ground.y + 2.6 || isShielded()) return
  const [dx, dz] = distance > 0.1 ? [feet.x - ground.x, feet.z - ground.z] : onCircle(between(0, TURN), 1)
  climber.push(dx, dz, TOWER_ITEMS.bigorna.push!)
  showBanner('BIGORNADA!', 'bad', 1200)
}
