import type { Point } from '#shared/world/geometry.ts'
import type { LakeController, LakePick } from '../lake-controller.ts'

/** The valley's picture, asked about points of the window as what lies over a world does. */
export type LakeWorld = Omit<LakeController, 'pick'> & {
  pick: (clientX: number, clientY: number) => Point | null
  pickWater: (clientX: number, clientY: number) => LakePick | null
}

export function lakeWorld(lake: LakeController, canvas: HTMLCanvasElement): LakeWorld {
  function pickWater(clientX: number, clientY: number): LakePick | null {
    const { left, top } = canvas.getBoundingClientRect()
    return lake.pick(clientX - left, clientY - top)
  }
  return { ...lake, pickWater, pick: (x, y) => pickWater(x, y)?.p ?? null }
}
