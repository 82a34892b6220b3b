import { Mesh, Vector3 } from 'three'
import { points } from '#shared/world/geometry.ts'
import { toWorldX, toWorldZ } from '../../../terrain/index.ts'
import type { LakeKit } from '../../lake-kit.ts'
import { makeSign, paintSign } from '../sign.ts'
import { STALL_LANTERNS, stallModel } from './stall-model.ts'

const MIDDLE = { x: 360, y: 1592 }
const UNDER_IT = [MIDDLE, ...points([334, 1578], [386, 1578], [334, 1606], [386, 1606])]

/** Returns where its keeper stands, and where its lanterns hang. */
export function addStall(kit: LakeKit): { keeper: Vector3; lanterns: Vector3[] } {
  const { scene, keep, shadowy, rock } = kit
  const floor = Math.max(...UNDER_IT.map(kit.groundHeight)) + 0.18
  const stall = shadowy(new Mesh(keep(stallModel().geometry()), rock))
  stall.position.set(toWorldX(MIDDLE.x), floor, toWorldZ(MIDDLE.y))
  const writing = paintSign(
    [
      { text: 'DONA CIDA', size: 92, color: '#4a2a10' },
      { text: 'Varas · Iscas · Peixes', size: 46, color: '#7a3b14' },
    ],
    768,
    256,
  )
  const sign = makeSign(kit, writing, 3, 1)
  sign.position.set(0, 3.48, 1.4)
  sign.rotation.x = -0.1
  stall.add(sign)

  scene.add(stall)
  const toWorld = (place: Vector3) => place.add(stall.position)
  return {
    keeper: toWorld(new Vector3(0, 1.14, 0.69)),
    lanterns: STALL_LANTERNS.map((place) => toWorld(new Vector3(...place))),
  }
}
