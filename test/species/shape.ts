import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { comparable } from '../animals.ts'
import type { MergedMesh } from '../../procedural-animals/core/build/merge.ts'
import { buildInThread } from '../../procedural-animals/core/build/pipeline.ts'
import type { BuildRequest } from '../../procedural-animals/core/quality.ts'
import { DualQuatSkin } from '../../procedural-animals/core/render/dual-quat.ts'
import { buildSkeleton } from '../../procedural-animals/core/render/skeleton.ts'
import { eyeFrame } from '../../procedural-animals/core/rig/eye-frame.ts'
import { evalList } from '../../procedural-animals/core/rig/sdf.ts'
import type { AnimalSpecies } from '../../procedural-animals/core/species.ts'
import { vCross, vDot, vLength, vLerp, vSub, type Vec3 } from '../../procedural-animals/core/vec.ts'
import { builtAnimal, type BuiltAnimal, requestName } from './built.ts'
import type { Quirks } from './index.ts'

/** Numbers for each vertex. */
const PER_VERTEX = { pos: 3, nrm: 3, skinIndex: 4, skinWeight: 4, comb: 3, tint: 4, coat: 4, pat: 4, surf: 4 }

/** Its skin: whole, on its bones, and the same each time. */
export const testShape = (
  animal: AnimalSpecies,
  request: BuildRequest,
  { mayTouch = 0, lopsided, foot: along = 1 }: Quirks,
) =>
  describe(requestName(request), () => {
    let { build, mesh, data } = {} as BuiltAnimal
    beforeAll(() => {
      ;({ build, mesh, data } = builtAnimal(animal, request))
    })

    const place = (vertex: number): Vec3 => [
      mesh.pos[3 * vertex],
      mesh.pos[3 * vertex + 1],
      mesh.pos[3 * vertex + 2],
    ]
    const shown = () => Array.from(mesh.fade.keys()).filter((vertex) => mesh.fade[vertex] >= 0.5)
    const nearestTo = (point: Vec3) => {
      const away = (vertex: number) => vLength(vSub(place(vertex), point))
      return shown().reduce((best, vertex) => (away(vertex) < away(best) ? vertex : best))
    }
    const largestCell = () => Math.max(...mesh.hOf)

    test('is a sound record', () => {
      const { nV, index, nrm, skinIndex, bones, joints } = data
      for (const [key, count] of Object.entries(PER_VERTEX)) {
        const numbers = data[key as keyof typeof PER_VERTEX]
        expect(numbers, key).toHaveLength(count * nV)
        expect(numbers.every(Number.isFinite), key).toBe(true)
      }
      expect(index.every((vertex) => vertex < nV)).toBe(true)
      expect(skinIndex.every((bone) => bone < bones.length)).toBe(true)
      const lengths = Array.from({ length: nV }, (_, vertex) =>
        Math.hypot(...nrm.subarray(3 * vertex, 3 * vertex + 3)),
      )
      expect([Math.min(...lengths), Math.max(...lengths)]).toEqual([
        expect.closeTo(1, 5),
        expect.closeTo(1, 5),
      ])
      expect(Object.values(joints).flat().every(Number.isFinite)).toBe(true)
    })

    test.runIf(request.seed === 1)('is the same each time', () => {
      const again = buildInThread(animal, { ...request, quality: 'crowd' })
      expect(comparable(again)).toEqual(comparable(data))
    })

    test('is cut open only where another region takes over', () => {
      const border = openBorder(mesh)
      for (const [region, name] of mesh.regionNames.entries()) {
        const ofRegion = border.filter((vertex) => mesh.regionOf[vertex] === region)
        const open = new Set(ofRegion.filter((vertex) => mesh.fade[vertex] >= 0.5))
        expect(open.size, name).toBeLessThanOrEqual(mayTouch)
        if (!ofRegion.length) expect(volume(mesh, region), name).toBeGreaterThan(0)
      }
    })

    test.runIf(animal.plan === 'quadruped')('has flesh around the joints of its legs', () => {
      const meshed = new Set(build.reg.jobs.flat().map(({ part = 'body' }) => part))
      const body = build.model.prims.filter(({ part }) => meshed.has(part))
      for (const { group, name, head } of build.rig.BONES) {
        if (build.rig.LIMBS[group]) expect(evalList(body, ...head), name).toBeLessThan(largestCell())
      }
    })

    test.runIf(animal.plan !== 'swimmer')('stands on the ground, as wide to the left as to the right', () => {
      const isEven = (vertex: number) => mesh.regionNames[mesh.regionOf[vertex]] !== lopsided
      const places = shown().filter(isEven).map(place)
      const extent = (axis: number, sign: 1 | -1) =>
        places.reduce((most, point) => Math.max(most, sign * point[axis]), -Infinity)
      expect(Math.abs(extent(1, -1))).toBeLessThan(largestCell())
      expect(Math.abs(extent(0, 1) - extent(0, -1))).toBeLessThan(largestCell())
    })

    test('moves each vertex with bones that are near, and each foot with its own limb', () => {
      const { skinIndex, skinWeight, bones: all } = data
      for (let vertex = 0; vertex < data.nV; vertex++) {
        const [a, b, c, d] = skinWeight.subarray(4 * vertex, 4 * vertex + 4)
        if (!(a >= b && b >= c && c >= d && d >= 0 && Math.abs(a + b + c + d - 1) < 1e-4)) {
          expect.fail(`vertex ${vertex} has the weights ${[a, b, c, d].join(', ')}`)
        }
      }
      for (const { bones } of Object.values(build.rig.LIMBS)) {
        const foot = build.rig.BONE[bones.at(-1)!]
        const onFoot = vLerp(foot.head, foot.tail, along)
        expect(bones).toContain(all[skinIndex[4 * nearestTo(onFoot)]].name)
      }
    })

    test('stays as it was built while no bone moves', () => {
      const skin = new DualQuatSkin(buildSkeleton(data))
      const posed = new Vector3()
      const moved = Array.from({ length: data.nV }, (_, vertex) => {
        const [x, y, z] = data.pos.subarray(3 * vertex, 3 * vertex + 3)
        return skin.skinPoint(data, vertex, posed).distanceTo({ x, y, z })
      })
      expect(Math.max(...moved)).toBeLessThan(1e-5)
    })

    test.runIf(animal.eyeSpecs)('has its eyes in its face', () => {
      for (const { spec, headOrigin, side } of animal.eyeSpecs!(build.params, build.rig)) {
        const { c } = eyeFrame(spec, headOrigin, side)
        expect(vLength(vSub(place(nearestTo(c)), c))).toBeLessThan(2 * spec.r + largestCell())
      }
    })
  })

/** The vertices of edges that have a triangle on one side only. */
function openBorder({ index, nV }: MergedMesh): number[] {
  const open = new Set<number>()
  for (let at = 0; at < index.length; at++) {
    const from = index[at]
    const to = index[at % 3 === 2 ? at - 2 : at + 1]
    // Neighbours run along their common edge in opposite directions.
    if (!open.delete(to * nV + from)) open.add(from * nV + to)
  }
  return Array.from(open).flatMap((edge) => [Math.floor(edge / nV), edge % nV])
}

function volume({ pos, index, regionOf }: MergedMesh, region: number): number {
  const corner = (at: number): Vec3 => [pos[3 * index[at]], pos[3 * index[at] + 1], pos[3 * index[at] + 2]]
  let sixfold = 0
  for (let at = 0; at < index.length; at += 3) {
    if (regionOf[index[at]] === region) sixfold += vDot(corner(at), vCross(corner(at + 1), corner(at + 2)))
  }
  return sixfold / 6
}
