import { BufferAttribute, BufferGeometry, type Material, Mesh } from 'three'
import type { AnimalData } from '../animal-data.ts'
import { MATERIAL } from '../coat-kit.ts'
import { sharedGeometry } from './body-geometry.ts'

export type Membranes = NonNullable<ReturnType<typeof createMembraneMesh>>

/** Sorts out the triangles that are made of one material alone. Null when there are none. */
export function splitMembrane(
  { index, tint }: Pick<AnimalData, 'index' | 'tint'>,
  id: number = MATERIAL.FIN,
): { opaque: Uint32Array; membrane: Uint32Array } | null {
  const isMembrane = (corner: number) => Math.round(tint[4 * index[corner] + 3]) === id
  const thin = (at: number) => isMembrane(at) && isMembrane(at + 1) && isMembrane(at + 2)
  let count = 0
  for (let at = 0; at < index.length; at += 3) if (thin(at)) count += 3
  if (!count) return null
  const opaque = new Uint32Array(index.length - count)
  const membrane = new Uint32Array(count)
  let inOpaque = 0
  let inMembrane = 0
  for (let at = 0; at < index.length; at += 3) {
    const corners = index.subarray(at, at + 3)
    if (thin(at)) {
      membrane.set(corners, inMembrane)
      inMembrane += 3
    } else {
      opaque.set(corners, inOpaque)
      inOpaque += 3
    }
  }
  return { opaque, membrane }
}

interface MembraneOptions {
  castShadow?: boolean
  receiveShadow?: boolean
}

/** Draws thin fins after the body, so that it shows through them; or whiskers, after its fur and without a shadow. */
export function createMembraneMesh(
  data: AnimalData,
  body: BufferGeometry,
  material: Material,
  { depth, distance }: { depth: Material; distance: Material },
  { castShadow = true, receiveShadow = true }: MembraneOptions = {},
) {
  const fins = splitMembrane(data)
  const split = fins ?? splitMembrane(data, MATERIAL.WHISKER)
  if (!split) return null
  const opaque = new BufferAttribute(split.opaque, 1)
  const inCrowd = fins ? body.index : opaque
  const geometry = sharedGeometry(new BufferGeometry(), body, new BufferAttribute(split.membrane, 1))
  const mesh = new Mesh(geometry, material)
  Object.assign(mesh, {
    name: 'membranes',
    frustumCulled: false,
    renderOrder: fins ? 5 : 12,
    castShadow: castShadow && fins !== null,
    receiveShadow,
  })
  mesh.customDepthMaterial = depth
  mesh.customDistanceMaterial = distance
  body.setIndex(opaque)
  return {
    mesh,
    hasFins: fins !== null,
    /** In a crowd the body draws its fins itself, and there are no whiskers. */
    setCrowd(on: boolean): void {
      mesh.visible = !on
      body.setIndex(on ? inCrowd : opaque)
    },
    dispose: () => geometry.dispose(),
  }
}
