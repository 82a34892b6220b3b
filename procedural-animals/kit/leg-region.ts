import { smoothstep } from '../core/scalar.ts'
import type { RegionPlan } from '../core/species.ts'

interface FinerLegs {
  /** Metres above the ground up to which the legs' own mesh shows. The body's cells must hold them there. */
  top: number
  /** Its cells, as long as the thinnest part of a leg is thick. */
  cell: number
}

/**
 * Thin legs fall through the cells of a crowd's coarse bodies. Where the first region's cells are that large, what
 * it has below a height gets a finer mesh of its own, `legs`.
 */
export function withFinerLegs(plan: RegionPlan, { top, cell }: FinerLegs): RegionPlan {
  const [[body, ...besides], ...others] = plan.jobs
  if (body.h <= cell) return plan
  const { clip = () => true, bmax } = body
  const band = 1.1 * body.h
  const depth = (y: number) => top - y
  // Both meshes end where they have faded.
  const bodyEnd = 0.61 * band + 1.5 * body.h
  const legsEnd = 0.61 * band + 1.5 * cell
  const above = {
    ...body,
    clip: (x: number, y: number, z: number) => depth(y) < bodyEnd && clip(x, y, z),
  }
  const legs = {
    ...body,
    name: 'legs',
    bmax: [bmax[0], top + legsEnd + 2 * cell, bmax[2]] as const,
    h: cell,
    clip: (x: number, y: number, z: number) => depth(y) > -legsEnd && clip(x, y, z),
  }
  return {
    jobs: [[above, ...besides], ...others.slice(0, -1), [...(others.at(-1) ?? []), legs]],
    fade(x, y, z, region, inPatch) {
      const ofLegs = smoothstep(-band, band, depth(y))
      if (region === 'legs') return ofLegs
      const shown = plan.fade?.(x, y, z, region, inPatch) ?? 1
      return region === 'body' ? shown * (1 - ofLegs) : shown
    },
  }
}
