import type { AnimalData } from '../animal-data.ts'
import type { BuildOptions } from '../quality.ts'
import type { MeshPart } from './mesher.ts'

/** What a page asks of a build worker, one thing at a time. Without a known task it gets the whole animal. */
export type BuildTask = { species: string; opts: BuildOptions } & (
  | { task: 'mesh'; job: number }
  /** With the meshes of all jobs, in the jobs' order. */
  | { task: 'finish'; jobs: MeshPart[][] }
  | { task?: undefined }
)

export type BuildReply =
  /** `t` in milliseconds since the species was loaded. More replies follow. */
  | { type: 'progress'; msg: string; t: number }
  | { type: 'mesh'; job: number; parts: MeshPart[] }
  | { type: 'done'; data: AnimalData }
  | { type: 'error'; message: string }
