import { Group, type Object3D } from 'three'
import {
  runnerChunk,
  type RunnerObstacle,
  runnerObstacleY,
  type RunnerPowerSpot,
} from '#shared/party/levels/runner.ts'
import { chunkAt, obstacleKey } from '#shared/party/levels/runner-lookup.ts'
import { RUNNER_POWERS, RUNNER_RULES } from '#shared/party/runner-rules.ts'
import { glowTexture } from '../../../core/textures.ts'
import { addUnshadowed, discard, makeSprite } from '../../../core/models.ts'
import { runnerItemTexture } from '../power-texture.ts'
import { addGround, buildStart } from './ground.ts'
import { buildObstacle, type ObstacleModel } from './obstacles.ts'
import { createTrackParts, RUNNER_PLAYER_Z, type TrackParts } from './parts.ts'

const { CHUNK } = RUNNER_RULES
const CHUNKS_BEHIND = 1
const CHUNKS_AHEAD = 3

interface Chunk {
  group: Group
  obstacles: Map<string, ObstacleModel & { obstacle: RunnerObstacle }>
  pickups: { spot: RunnerPowerSpot; group: Group; orb: Object3D }[]
}

export function buildPower(spot: RunnerPowerSpot, { mats, geos }: TrackParts) {
  const { color } = RUNNER_POWERS[spot.k]
  const group = new Group().add(makeSprite(glowTexture(), color, 2, true, 0.75))
  const orb = addUnshadowed(group, geos.orb, mats[spot.k])
  const icon = Object.assign(makeSprite(runnerItemTexture(spot.k), '#fff', 0.62, false), { renderOrder: 1 })
  icon.material.toneMapped = false
  group.add(icon).position.set(spot.x, spot.y, RUNNER_PLAYER_Z)
  return { spot, group, orb }
}

/** A picture of the track's records around the camera. The play never reads it. */
export class Track {
  readonly chunks = new Map<number, Chunk>()
  /** The spots that anybody has taken, or that the user is taking. */
  readonly got = new Set<number>()
  private readonly parts = createTrackParts()
  readonly group = new Group().add(buildStart(this.parts))
  private seed = 0

  reset(seed: number): void {
    for (const index of this.chunks.keys()) this.dropChunk(index)
    this.got.clear()
    this.seed = seed
  }

  hide(obstacle: RunnerObstacle): void {
    const model = this.chunks.get(chunkAt(obstacle.x))?.obstacles.get(obstacleKey(obstacle))
    if (model) model.group.visible = false
  }

  update(cameraX: number, raceMs: number, time: number): void {
    const [first, last] = [chunkAt(cameraX) - CHUNKS_BEHIND, chunkAt(cameraX) + CHUNKS_AHEAD]
    for (let index = Math.max(0, first); index <= last; index++)
      if (!this.chunks.has(index)) this.buildChunk(index)
    for (const [index, { obstacles, pickups }] of this.chunks) {
      if (index < first || index > last) this.dropChunk(index)
      for (const { obstacle, saw } of obstacles.values()) {
        if (!saw || obstacle.k !== 'saw') continue
        saw.mount.position.y = runnerObstacleY(obstacle, Math.max(0, raceMs))
        saw.blade.rotation.z = -14 * time
      }
      for (const { spot, group, orb } of pickups) {
        group.visible = !this.got.has(spot.i)
        group.position.y = spot.y + 0.12 * Math.sin(3 * time + spot.i)
        orb.rotation.y = 1.6 * time
      }
    }
  }

  /** The chunks go with the scene. */
  dispose(): void {
    this.parts.dispose()
  }

  private buildChunk(index: number): void {
    const { parts } = this
    const { obs, pw } = runnerChunk(this.seed, index)
    const group = new Group()
    addGround(group, parts, index * CHUNK, (index + 1) * CHUNK, obs)
    const obstacles = new Map(
      obs.map((obstacle) => [obstacleKey(obstacle), { obstacle, ...buildObstacle(obstacle, parts) }]),
    )
    const pickups = pw.map((spot) => buildPower(spot, parts))
    for (const model of [...obstacles.values(), ...pickups]) group.add(model.group)
    this.group.add(group)
    this.chunks.set(index, { group, obstacles, pickups })
  }

  private dropChunk(index: number): void {
    discard(this.chunks.get(index)?.group)
    this.chunks.delete(index)
  }
}
