import { CylinderGeometry, Mesh, MeshLambertMaterial, Vector3 } from 'three'
import type { Point } from '#shared/world/geometry.ts'
import type { LakeController } from '../../lake-controller.ts'
import { rodColour } from '../../rod-colours.ts'
import { toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'

const UP = new Vector3(0, 1, 0)

/** Where a rod begins, seen from the walker's feet, and from there its tip. */
const HAND = { ahead: 0.2, up: 0.75 }
const TIP = { ahead: 1.05, up: 1.7 }

type Rods = Pick<LakeController, 'setRods' | 'rodTip'>

/** The rods in the walkers' hands. */
export function createRods({ scene, keep, shadowy, standHeight }: LakeKit): Rods {
  const shape = keep(new CylinderGeometry(0.025, 0.05, 1, 6).translate(0, 0.5, 0))
  const paints = new Map<string, MeshLambertMaterial>()
  const rods = new Map<string, Mesh>()
  const slant = new Vector3()

  function paint(color: string): MeshLambertMaterial {
    const material = paints.get(color) ?? keep(new MeshLambertMaterial({ name: 'rod', color }))
    paints.set(color, material)
    return material
  }

  function newRod(id: string): Mesh {
    const rod = shadowy(new Mesh(shape))
    rods.set(id, rod)
    scene.add(rod)
    return rod
  }

  function inFront(place: Vector3, at: Point, { x, y }: Point, { ahead, up }: typeof HAND): Vector3 {
    const far = ahead / (Math.hypot(x, y) || 1)
    return place.set(toWorldX(at.x) + far * x, standHeight(at) + up, toWorldZ(at.y) + far * y)
  }
  const rodTip = (at: Point, dir: Point) =>
    inFront(new Vector3(), at, dir, { ahead: HAND.ahead + TIP.ahead, up: HAND.up + TIP.up })

  return {
    rodTip,
    setRods(list) {
      for (const { id, at, rod, dir } of list) {
        const mesh = rods.get(id) ?? newRod(id)
        mesh.material = paint(rodColour(rod))
        slant.copy(rodTip(at, dir)).sub(inFront(mesh.position, at, dir, HAND))
        mesh.scale.y = slant.length()
        mesh.quaternion.setFromUnitVectors(UP, slant.normalize())
      }
      for (const [id, mesh] of rods) {
        if (list.some((rod) => rod.id === id)) continue
        scene.remove(mesh)
        rods.delete(id)
      }
    },
  }
}
