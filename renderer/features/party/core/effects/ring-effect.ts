import {
  AdditiveBlending,
  type ColorRepresentation,
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  RingGeometry,
  type Vector3Like,
} from 'three'

interface Ring {
  mesh: Mesh<RingGeometry, MeshBasicMaterial>
  elapsed: number
  duration: number
  size: number
}

const SMALLEST = 0.1

/** Rings that flash outward and fade. */
export class RingEffect {
  private readonly scene: Object3D
  private readonly geometry = new RingGeometry(0.85, 1, 48)
  private readonly rings = new Set<Ring>()
  /** Freeing the last ring's material would free its shader, to be compiled again in the middle of the next hit. */
  private readonly spare: Ring['mesh'][] = []

  constructor(scene: Object3D) {
    this.scene = scene
  }

  /** `flat` lays it on the ground; otherwise it faces +z. */
  spawn(position: Vector3Like, color: ColorRepresentation, size = 3, duration = 0.6, flat = true): void {
    const mesh = this.spare.pop() ?? this.makeMesh()
    mesh.material.color.set(color)
    mesh.material.opacity = 1
    mesh.position.copy(position)
    mesh.rotation.x = flat ? -Math.PI / 2 : 0
    mesh.scale.setScalar(SMALLEST)
    this.scene.add(mesh)
    this.rings.add({ mesh, elapsed: 0, duration, size })
  }

  private makeMesh(): Ring['mesh'] {
    const material = new MeshBasicMaterial({
      transparent: true,
      side: DoubleSide,
      forceSinglePass: true,
      blending: AdditiveBlending,
      depthWrite: false,
      toneMapped: false,
    })
    return new Mesh(this.geometry, material)
  }

  update(dt: number): void {
    for (const ring of this.rings) {
      const left = 1 - (ring.elapsed += dt) / ring.duration
      if (left <= 0) this.end(ring)
      ring.mesh.scale.setScalar(SMALLEST + ring.size * (1 - left ** 3))
      ring.mesh.material.opacity = left
    }
  }

  private end(ring: Ring): void {
    this.rings.delete(ring)
    this.spare.push(ring.mesh.removeFromParent())
  }

  dispose(): void {
    for (const ring of this.rings) this.end(ring)
    for (const { material } of this.spare.splice(0)) material.dispose()
    this.geometry.dispose()
  }
}
