import { Vector3 } from 'three'
import type { AnimalData } from '../../procedural-animals/core/animal-data.ts'
import { finishBuild } from '../../procedural-animals/core/build/finish.ts'
import { mergeRegions, type MergedMesh } from '../../procedural-animals/core/build/merge.ts'
import { meshJob, prepare, type PreparedBuild } from '../../procedural-animals/core/build/prepare.ts'
import type { BuildRequest } from '../../procedural-animals/core/quality.ts'
import type { AnimalSpecies } from '../../procedural-animals/core/species.ts'
import { movingAnimal } from '../animals.ts'

export interface BuiltAnimal {
  build: PreparedBuild
  mesh: MergedMesh
  data: AnimalData
}

const built = new Map<string, BuiltAnimal>()

export const requestName = (request: BuildRequest): string => JSON.stringify(request)

/** Builds each animal once for all the tests of its species. */
export function builtAnimal(animal: AnimalSpecies, request: BuildRequest): BuiltAnimal {
  const key = animal.id + requestName(request)
  const made = built.get(key) ?? make(animal, request)
  built.set(key, made)
  return made
}

function make(animal: AnimalSpecies, request: BuildRequest): BuiltAnimal {
  const build = prepare(animal, { ...request, quality: 'crowd' })
  const parts = build.reg.jobs.map((_, job) => meshJob(animal, build.o, job, build))
  const mesh = mergeRegions(parts, build)
  return { build, mesh, data: finishBuild(animal, build.o, parts, build) }
}

/** A bone's ends as it was built. */
export function restEnds({ bones, joints }: AnimalData, bone: string): [head: Vector3, tail: Vector3] {
  const { headJ, tailJ } = bones.find(({ name }) => name === bone)!
  return [new Vector3(...joints[headJ]), new Vector3(...joints[tailJ])]
}

export function restLength(data: AnimalData, bone: string): number {
  const [head, tail] = restEnds(data, bone)
  return head.distanceTo(tail)
}

export type Mover = ReturnType<typeof movingAnimal>

export interface Stroll {
  speed: number
  /** Seconds of a frame. */
  dt: number
  /** The ground's. */
  height: (z: number) => number
}

/** Walks in the two slowest gears, on level ground and uphill, in full detail and as part of a crowd. */
export function stroll(
  animal: AnimalSpecies,
  data: AnimalData,
  visit: (mover: Mover, stroll: Stroll) => () => void,
): void {
  for (const detail of [
    { lod: 0, dt: 1 / 60 },
    { lod: 2, dt: 1 / 30 },
  ]) {
    for (const slope of [0, 0.15]) {
      const mover = movingAnimal(animal, data, { ...detail, ground: (_x, z) => slope * z })
      const gears = Object.values(mover.engine.gears).sort((a, b) => a - b)
      for (const speed of gears.slice(0, 2)) {
        mover.engine.input.speed = speed
        mover.run(2)
        const eachFrame = visit(mover, { speed, dt: detail.dt, height: (z) => slope * z })
        mover.run(3, (time) => {
          // A crowd's birds slide along in every other frame.
          if (mover.engine.rigidCarry) return
          try {
            eachFrame()
          } catch (error) {
            ;(error as Error).message += `\n(${speed} m/s, slope ${slope}, level ${detail.lod}, ${time} s)`
            throw error
          }
        })
      }
    }
  }
}
