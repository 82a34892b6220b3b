/*
 * Builds several individuals of each listed species and checks their finished meshes for
 * soundness, closed surfaces and a plausible place on the ground. The species are loaded before
 * the tests are declared, because the list of individuals has to exist by then. Each individual is
 * built once, and its tests share that build and its parts without changing them. Where a check
 * needs tolerance for coarse meshing, it takes the size of the largest cell.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import type { MeshPart } from '../core/build/mesher.ts'
import { meshJob, prepare, type PreparedBuild } from '../core/build/prepare.ts'
import type { BuildRequest } from '../core/quality.ts'
import { eyeFrame } from '../core/rig/eye-frame.ts'
import { evalList } from '../core/rig/sdf.ts'
import type { AnimalSpecies } from '../core/species.ts'
import { vCross, vDot, vLength, vSub, type Vec3 } from '../core/vec.ts'
import { SPECIES } from './index.ts'

const species = await Promise.all(Object.values(SPECIES).map((load) => load()))

const individuals = species.flatMap((animal): [string, AnimalSpecies, BuildRequest][] => {
  const variants = (animal.variants ?? []).map((variant) =>
    typeof variant === 'string' ? variant : variant.id,
  )
  // One of any kind, one juvenile, and one for each variant the species names.
  const requests = [
    { seed: 1 },
    { seed: 2, age: 'juvenile' },
    ...variants.map((variant) => ({ seed: 3, variant })),
  ]
  return requests.map((request) => [`${animal.id} ${JSON.stringify(request)}`, animal, request])
})

describe.each(individuals)('%s', (_name, animal, request) => {
  let build: PreparedBuild
  let parts: MeshPart[]
  // Meshes all jobs anew on each call, so that a test can compare a second run with the first.
  const mesh = () => build.reg.jobs.flatMap((_, job) => meshJob(animal, build.o, job, build))

  beforeAll(() => {
    build = prepare(animal, { ...request, quality: 'crowd' })
    parts = mesh()
  })

  const place = ({ positions }: MeshPart, vertex: number) =>
    Array.from(positions.subarray(3 * vertex, 3 * vertex + 3)) as unknown as Vec3
  // Without a fade a vertex counts as fully shown, which is 1.
  const fade = (part: MeshPart, vertex: number) =>
    build.reg.fade?.(...place(part, vertex), part.name, part.patch?.[vertex] ?? 0) ?? 1
  /** The places of all vertices that show. */
  const surface = () =>
    parts.flatMap((part) =>
      Array.from({ length: part.count }, (_, vertex) => vertex)
        .filter((vertex) => fade(part, vertex) >= 0.5)
        .map((vertex) => place(part, vertex)),
    )
  const regions = () => build.reg.jobs.flat()
  const largestCell = () => Math.max(...regions().map(({ h }) => h))

  test('is a sound mesh, the same each time', () => {
    for (const { positions, normals, indices, count } of parts) {
      expect(positions.every(Number.isFinite)).toBe(true)
      expect(indices.every((vertex) => vertex < count)).toBe(true)
      for (let at = 0; at < normals.length; at += 3) {
        expect(Math.hypot(...normals.subarray(at, at + 3))).toBeCloseTo(1, 5)
      }
    }
    // Meshing the same build again has to give equal parts; state left over from the first run
    // would show here.
    expect(mesh()).toEqual(parts)
  })

  test('is cut open only where another region takes over', () => {
    for (const part of parts) {
      // Where two regions overlap, each is cut open, but the cut has to lie where the fade hides
      // it, below 0.5. A closed part has no border, so the added 0 lets it pass. It needs a
      // positive volume instead, which fails if its triangles face inward.
      const border = openBorder(part)
      const shown = border.map((vertex) => fade(part, vertex))
      expect(Math.max(0, ...shown), part.name).toBeLessThan(0.5)
      if (!border.length) expect(volume(part), part.name).toBeGreaterThan(0)
    }
  })

  test.runIf(animal.plan === 'quadruped')('has flesh around the joints of its legs', () => {
    const body = build.model.forPart('body')
    for (const { group, name, head } of build.rig.BONES) {
      // The distance is negative inside the body, so a joint may lie at most one cell outside it.
      if (build.rig.LIMBS[group]) expect(evalList(body, ...head), name).toBeLessThan(largestCell())
    }
  })

  test.runIf(animal.plan !== 'swimmer')('stands on the ground, as wide to the left as to the right', () => {
    const places = surface()
    // How far the surface reaches along an axis in one direction. With axis 1 and sign −1 this is
    // the depth of the lowest point below y = 0. An empty surface gives −Infinity and fails the
    // test.
    const extent = (axis: number, sign: 1 | -1) =>
      places.reduce((most, point) => Math.max(most, sign * point[axis]), -Infinity)
    expect(Math.abs(extent(1, -1))).toBeLessThan(largestCell())
    expect(Math.abs(extent(0, 1) - extent(0, -1))).toBeLessThan(largestCell())
  })

  test.runIf(animal.eyeSpecs)('has its eyes in its face', () => {
    const places = surface()
    for (const { spec, headOrigin, side } of animal.eyeSpecs!(build.params, build.rig)) {
      const { c } = eyeFrame(spec, headOrigin, side)
      const nearest = places.reduce((least, point) => Math.min(least, vLength(vSub(point, c))), Infinity)
      // Some visible vertex has to lie within two eye radii, plus a cell, of the eye's centre.
      expect(nearest).toBeLessThan(2 * spec.r + largestCell())
    }
  })
})

/** The vertices of edges that have a triangle on one side only. */
function openBorder({ indices, count }: MeshPart): number[] {
  const open = new Set<number>()
  for (let at = 0; at < indices.length; at += 3) {
    for (let corner = 0; corner < 3; corner++) {
      const from = indices[at + corner]
      const to = indices[at + ((corner + 1) % 3)]
      // Neighbours run along their common edge in opposite directions.
      if (!open.delete(to * count + from)) open.add(from * count + to)
    }
  }
  // Splits the number again, 307 into 3 and 7. A vertex may appear more than once.
  return Array.from(open).flatMap((edge) => [Math.floor(edge / count), edge % count])
}

/**
 * Adds up the signed tetrahedra between the origin and each triangle; each product is six times
 * such a volume. For a closed mesh the sum does not depend on where the origin lies, and it is
 * positive when the triangles face outward.
 */
function volume({ positions, indices }: MeshPart): number {
  const corner = (at: number) =>
    Array.from(positions.subarray(3 * indices[at], 3 * indices[at] + 3)) as unknown as Vec3
  let sixfold = 0
  for (let at = 0; at < indices.length; at += 3) {
    sixfold += vDot(corner(at), vCross(corner(at + 1), corner(at + 2)))
  }
  return sixfold / 6
}
