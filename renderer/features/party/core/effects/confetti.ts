import {
  Color,
  DoubleSide,
  DynamicDrawUsage,
  InstancedMesh,
  MeshBasicMaterial,
  Object3D,
  PlaneGeometry,
  Vector3,
  type Vector3Like,
} from 'three'
import { between } from '../motion.ts'

const COLORS = [0xff4f6d, 0xffd23f, 0x3dd6ff, 0x7cff6b, 0xb76bff, 0xff8a3d, 0xffffff]
const AIR_DRAG = 1.6
const GRAVITY = 9
/** Paper sinks slowly. */
const FALLING_GRAVITY = GRAVITY / 4
const FASTEST_FALL = 1.6

const makePiece = () => ({
  position: new Vector3(),
  velocity: new Vector3(),
  angles: new Vector3(),
  spin: new Vector3(),
  life: 0,
})

const placed = new Object3D()

export class Confetti {
  readonly mesh: InstancedMesh<PlaneGeometry, MeshBasicMaterial>
  private readonly pieces: ReturnType<typeof makePiece>[]
  private head = 0

  constructor(capacity = 500) {
    const paper = new MeshBasicMaterial({ side: DoubleSide, toneMapped: false })
    this.mesh = new InstancedMesh(new PlaneGeometry(0.07, 0.12), paper, capacity)
    this.mesh.frustumCulled = false
    this.mesh.instanceMatrix.setUsage(DynamicDrawUsage)
    this.pieces = Array.from({ length: capacity }, makePiece)
    const color = new Color()
    for (let slot = 0; slot < capacity; slot++) {
      this.mesh.setColorAt(slot, color.set(COLORS[slot % COLORS.length]))
      this.place(slot)
    }
  }

  burst(position: Vector3Like, count: number, spread = 6, up = 6): void {
    for (let left = count; left > 0; left--) {
      const piece = this.next(between(3, 5.5), 7)
      const heading = between(0, 2 * Math.PI)
      const speed = spread * between(0.3, 1)
      piece.position.copy(position)
      piece.velocity.set(speed * Math.cos(heading), up * between(0.5, 1.5), speed * Math.sin(heading))
    }
  }

  /** Over a square. */
  rain({ x, y, z }: Vector3Like, halfWidth: number, count: number): void {
    for (let left = count; left > 0; left--) {
      const piece = this.next(6, 5)
      piece.position.set(
        x + between(-halfWidth, halfWidth),
        y + between(0, 2),
        z + between(-halfWidth, halfWidth),
      )
      piece.velocity.set(between(-0.3, 0.3), -0.5, between(-0.3, 0.3))
    }
  }

  private next(life: number, spin: number) {
    const piece = this.pieces[this.head]
    this.head = (this.head + 1) % this.pieces.length
    piece.life = life
    piece.angles.set(between(0, 6), between(0, 6), between(0, 6))
    piece.spin.set(between(-spin, spin), between(-spin, spin), between(-spin, spin))
    return piece
  }

  update(dt: number): void {
    let moved = false
    for (let slot = 0; slot < this.pieces.length; slot++) {
      const piece = this.pieces[slot]
      if (piece.life <= 0) continue
      const { position, velocity, angles } = piece
      piece.life -= dt
      velocity.x *= 1 - AIR_DRAG * dt
      velocity.z *= 1 - AIR_DRAG * dt
      velocity.y = Math.max(-FASTEST_FALL, velocity.y - (velocity.y > 0 ? GRAVITY : FALLING_GRAVITY) * dt)
      position.addScaledVector(velocity, dt)
      angles.addScaledVector(piece.spin, dt)
      position.x += Math.sin(angles.x) * dt * 0.6
      this.place(slot)
      moved = true
    }
    if (moved) this.mesh.instanceMatrix.needsUpdate = true
  }

  private place(slot: number): void {
    const { position, angles, life } = this.pieces[slot]
    placed.position.copy(position)
    placed.rotation.setFromVector3(angles)
    placed.scale.setScalar(life > 0 ? Math.min(1, 2 * life) : 0)
    placed.updateMatrix()
    this.mesh.setMatrixAt(slot, placed.matrix)
  }

  dispose(): void {
    this.mesh.geometry.dispose()
    this.mesh.material.dispose()
    this.mesh.dispose()
    this.mesh.removeFromParent()
  }
}
