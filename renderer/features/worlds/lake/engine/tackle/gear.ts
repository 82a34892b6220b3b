import {
  BufferGeometry,
  CylinderGeometry,
  Float32BufferAttribute,
  Group,
  Line,
  LineBasicMaterial,
  Mesh,
  SphereGeometry,
  type Vector3,
} from 'three'
import { lerp } from '#shared/numbers.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { matteMaterial } from '../../../stage/view/materials.ts'
import type { LakeKit } from '../lake-kit.ts'

const POINTS = 16
const RED = '#ef4444'

export function bobberModel(): ShapeBuilder {
  const half = (from: number) => new SphereGeometry(0.17, 12, 6, 0, 2 * Math.PI, from, Math.PI / 2)
  return new ShapeBuilder()
    .add(half(0), RED, 0)
    .add(half(Math.PI / 2), '#f8fafc', 0)
    .add(new CylinderGeometry(0.02, 0.02, 0.26, 4).translate(0, 0.26, 0), RED, 0)
}

/** A line with its bobber. */
export interface Gear {
  model: Group
  bobber: Vector3
  /** Lets the line hang from a rod's tip to the bobber, its middle so much lower. */
  hang: (tip: Vector3, sag: number) => void
}

export function gearMaker({ keep, shared }: LakeKit): () => Gear {
  const thread = keep(
    new LineBasicMaterial({ name: 'line', color: '#f8fafc', transparent: true, opacity: 0.85 }),
  )
  const ball = keep(bobberModel().geometry())
  const paint = keep(matteMaterial('bobber', shared))
  return () => {
    const places = new Float32BufferAttribute(new Float32Array(POINTS * 3), 3)
    const line = new Line(keep(new BufferGeometry()).setAttribute('position', places), thread)
    // It moves, and its bounds stay what they first were.
    line.frustumCulled = false
    line.renderOrder = 3
    const bobber = new Mesh(ball, paint)
    return {
      model: new Group().add(line, bobber),
      bobber: bobber.position,
      hang({ x, y, z }, sag) {
        const end = bobber.position
        for (let at = 0; at < POINTS; at++) {
          const way = at / (POINTS - 1)
          const low = Math.sin(Math.PI * way) * sag
          places.setXYZ(at, lerp(x, end.x, way), lerp(y, end.y, way) - low, lerp(z, end.z, way))
        }
        places.needsUpdate = true
      },
    }
  }
}
