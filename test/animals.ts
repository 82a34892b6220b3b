import { createHash } from 'node:crypto'
import { Vector3 } from 'three'
import type { AnimalData } from '../procedural-animals/core/animal-data.ts'
import { createMotionEngine } from '../procedural-animals/core/motion/create.ts'
import type { MotionEvents, MotionOptions } from '../procedural-animals/core/motion/engine.ts'
import { buildSkeleton } from '../procedural-animals/core/render/skeleton.ts'
import type { AnimalSpecies } from '../procedural-animals/core/species.ts'

/** An animal but for the time that its build took. Its arrays are hashes: comparing their numbers takes seconds. */
export function comparable({ stats, ...data }: AnimalData): object {
  const record = { ...data, stats: { ...stats, buildMs: 0, weightsMs: 0, coatMs: 0 } }
  const hashed = (_key: string, value: unknown) => {
    if (!ArrayBuffer.isView(value)) return value
    const bytes = new Uint8Array(value.buffer, value.byteOffset, value.byteLength)
    return `${value.constructor.name} ${createHash('sha1').update(bytes).digest('hex')}`
  }
  return JSON.parse(JSON.stringify(record, hashed)) as object
}

type Heard = {
  [Type in keyof MotionEvents]: { type: Type; time: number } & MotionEvents[Type]
}[keyof MotionEvents]

interface Moving extends Partial<MotionOptions> {
  lod?: number
  /** Seconds of a frame. */
  dt?: number
}

/** An animal that moves without being drawn: what it does is read from its bones, its state and its events. */
export function movingAnimal(
  species: AnimalSpecies,
  data: AnimalData,
  { lod = 0, dt = 1 / 60, ...options }: Moving = {},
) {
  const skeleton = buildSkeleton(data)
  const heard: Heard[] = []
  let time = 0
  const engine = createMotionEngine(species.plan, {
    species,
    data,
    skeleton,
    emit: (type, payload) => void heard.push({ ...payload, type, time } as Heard),
    ...options,
  }).setLod(lod)
  const axis = (bone: string, column: number) =>
    new Vector3().setFromMatrixColumn(skeleton.byName[bone].matrixWorld, column)

  return {
    engine,
    skeleton,
    heard,
    /** A bone's first joint, in the world. */
    joint: (bone: string) => axis(bone, 3),
    /** The end of a bone that is as long as at rest. */
    tip: (bone: string) => {
      const { headJ, tailJ } = data.bones[skeleton.index[bone]]
      const length = new Vector3(...data.joints[headJ]).distanceTo(new Vector3(...data.joints[tailJ]))
      return axis(bone, 3).addScaledVector(axis(bone, 1), length)
    },
    /** Where a bone points. */
    along: (bone: string) => axis(bone, 1).normalize(),
    left: () => new Vector3(Math.cos(engine.state.heading), 0, -Math.sin(engine.state.heading)),
    run: (seconds: number, eachFrame?: (time: number) => void) => {
      for (const end = time + seconds; time < end - dt / 2; time += dt) {
        engine.update(dt)
        eachFrame?.(time)
      }
    },
    /** The same, but promises settle between frames. */
    runAwaiting: async (seconds: number, until: () => boolean = () => false) => {
      for (const end = time + seconds; time < end - dt / 2 && !until(); time += dt) {
        engine.update(dt)
        await Promise.resolve()
      }
    },
  }
}
