import {
  BoxGeometry,
  CylinderGeometry,
  Group,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  TorusGeometry,
  Vector3,
} from 'three'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import { BRIDGE_RULES, type BridgeLayout } from '#shared/party/levels/bridge.ts'
import { addGlow } from '../../core/effects/glow.ts'
import type { Particles } from '../../core/effects/particles.ts'
import { bridgePointAt } from './deck.ts'

const OFF_CENTRE = BRIDGE_RULES.WIDTH / 2 + 0.45
const GLASS_Y = 1.33
/** The lantern hangs so far from its pole, toward the bridge. */
const REACH = 0.42
const SPARK = { v: { x: 0, y: 0.6, z: 0 }, color: 0xffb347, life: 0.4, size: 0.14 }

const ironwork = () =>
  mergeGeometries([
    new BoxGeometry(0.04, 0.04, REACH + 0.08).translate(0, 1.78, REACH / 2),
    new TorusGeometry(0.07, 0.012, 5, 10).translate(0, 1.69, REACH),
    new CylinderGeometry(0.03, 0.19, 0.13, 10).translate(0, GLASS_Y + 0.23, REACH),
    new CylinderGeometry(0.16, 0.13, 0.05, 10).translate(0, GLASS_Y - 0.19, REACH),
    ...Array.from({ length: 6 }, (_, wire) =>
      new BoxGeometry(0.014, 0.34, 0.014)
        .translate(0.14, 0, 0)
        .rotateY((wire * Math.PI) / 3)
        .translate(0, GLASS_Y, REACH),
    ),
  ])

/** One for each torch, all dark. */
export function buildLamps(parent: Object3D, path: BridgeLayout) {
  const pole = new CylinderGeometry(0.05, 0.075, 2.2, 8).translate(0, 0.75, 0)
  const iron = ironwork()
  const pane = new CylinderGeometry(0.125, 0.125, 0.33, 10).translate(0, GLASS_Y, REACH)
  const fading = (color: number, roughness: number) =>
    new MeshStandardMaterial({ color, roughness, transparent: true, opacity: 0 })

  return path.torches.map((s, index) => {
    const side = index % 2 ? 1 : -1
    const { x, z, tx, tz } = bridgePointAt(path, s, side * OFF_CENTRE)
    const [wood, metal, glass] = [fading(0x6b4526, 0.85), fading(0x3a3440, 0.45), fading(0xffd98a, 0.3)]
    glass.emissive.set(0xffa63d)
    glass.depthWrite = false
    const group = new Group().add(new Mesh(pole, wood), new Mesh(iron, metal), new Mesh(pane, glass))
    group.position.set(x, 0, z)
    group.rotation.y = Math.atan2(side * tz, -side * tx)
    group.visible = false
    const [light, core] = [addGlow(group, 0xff9a3d, 3.2, 0), addGlow(group, 0xfff2c4, 0.2, 0)]
    for (const sprite of [light, core]) {
      sprite.position.set(0, GLASS_Y, REACH)
      // After the bridge, which would paint over them.
      sprite.renderOrder = 3
    }
    parent.add(group)
    const sparksAt = group.localToWorld(new Vector3(0, GLASS_Y + 0.22, REACH))
    return { group, wood, metal, glass, light, core, sparksAt }
  })
}
export type BridgeLamp = ReturnType<typeof buildLamps>[number]

export function lightLamp(lamp: BridgeLamp, level: number, flickerPhase: number, sparks: Particles): void {
  const { group, wood, metal, glass, light, core } = lamp
  group.visible = level > 0.01
  if (!group.visible) return
  const flicker = 0.85 + 0.08 * Math.sin(flickerPhase) + 0.07 * Math.random()
  wood.opacity = metal.opacity = level
  glass.opacity = 0.85 * level
  glass.emissiveIntensity = 1.2 + 0.6 * flicker
  light.material.opacity = 0.7 * level * flicker
  core.material.opacity = level * flicker
  core.scale.set(0.14 + 0.03 * flicker, 0.2 + 0.06 * flicker, 1)
  if (level > 0.5 && Math.random() < 0.08) sparks.emit({ p: lamp.sparksAt, ...SPARK })
}
