import { Mesh, MeshLambertMaterial, type Vector3 } from 'three'
import { lerp } from '#shared/numbers.ts'
import { facetedSolid } from '../shapes/shape-builder.ts'
import type { StageKit } from '../stage-kit.ts'

export interface SmokeLook {
  puffs: number
  radius: number
  color: string
  /** How often a puff rises in a second. */
  speed: number
  /** How far it drifts, rises and sways. */
  way: readonly [x: number, y: number, z: number]
  /** Its scale when it leaves, and by how much it grows on its way. */
  start: number
  growth: number
  opacity: readonly [day: number, night: number]
}

export const CHIMNEY_SMOKE: SmokeLook = {
  puffs: 7,
  radius: 0.4,
  color: '#f2f2f2',
  speed: 0.16,
  way: [1.6, 5, 0.4],
  start: 0.5,
  growth: 2.4,
  opacity: [0.5, 0.25],
}

interface SmokyKit extends Pick<StageKit, 'scene' | 'keep'> {
  onFrame: (callback: (frame: { t: number; night: number }) => void) => void
}

/** Puffs that rise from a chimney, again and again. */
export function addSmoke({ scene, keep, onFrame }: SmokyKit, source: Vector3, look: SmokeLook): void {
  const material = keep(
    new MeshLambertMaterial({ name: 'smoke', color: look.color, transparent: true, depthWrite: false }),
  )
  const geometry = keep(facetedSolid(look.radius, 1))
  const puffs = Array.from({ length: look.puffs }, () => new Mesh(geometry, material))
  scene.add(...puffs)
  const [drift, rise, sway] = look.way
  onFrame(({ t, night }) => {
    material.opacity = lerp(...look.opacity, night)
    puffs.forEach((puff, at) => {
      const phase = at / look.puffs
      const done = (look.speed * t + phase) % 1
      puff.position.set(
        source.x + drift * done,
        source.y + rise * done,
        source.z + sway * Math.sin(6 * done + 9 * phase),
      )
      puff.scale.setScalar(look.start + look.growth * done)
    })
  })
}
