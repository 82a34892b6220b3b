import {
  BufferGeometry,
  CatmullRomCurve3,
  Color,
  ConeGeometry,
  DoubleSide,
  Float32BufferAttribute,
  InstancedMesh,
  Mesh,
  MeshLambertMaterial,
  TubeGeometry,
  Vector3,
} from 'three'
import type { Point } from '#shared/world/geometry.ts'
import { roadDistance, shopAt, VILLAGE_PLAZA } from '#shared/world/village.ts'
import { ShapeBuilder } from '../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../stage/stage-kit.ts'

/** On the plaza's rim, clear of roads and shops. */
export const plazaLampSpots: readonly Point[] = Array.from({ length: 16 }, (_, at) => {
  const angle = (at * Math.PI) / 8 + 0.1
  return { x: VILLAGE_PLAZA.x + 177 * Math.cos(angle), y: VILLAGE_PLAZA.y + 177 * Math.sin(angle) }
}).filter((spot) => roadDistance(spot) >= 40 && !shopAt(spot, 22))

const LAMP_Y = 3.4

const buildLamp = () =>
  new ShapeBuilder()
    .cyl(0.2, 0.26, 0.3, 0, 0.15, 0, '#2f3a33', { seg: 8 })
    .cyl(0.07, 0.11, 3.2, 0, 1.6, 0, '#2f3a33', { seg: 8 })
    .box(0.34, 0.42, 0.34, 0, LAMP_Y, 0, '#2d2d2d')
    .add(new ConeGeometry(0.36, 0.26, 4).rotateY(Math.PI / 4).translate(0, 3.74, 0), '#2f3a33')

const FLAG_COLORS = ['#ff4f8b', '#ffd23f', '#4fc3ff', '#7ad04a', '#ff7a2f', '#b77bff', '#ffffff']
const FLAG_EVERY = 0.55
const STRAND_Y = 3.6

/** How high the strand hangs over the straight line between its ends. */
const swing = (share: number): number =>
  1.6 - 1.2 * (2 * Math.abs(share - 0.5)) ** 2 - 0.9 * Math.sin(Math.PI * share)

interface Flag {
  at: Vector3
  yaw: number
  color: string
}

function hangFlags(from: Vector3, to: Vector3, strand: number): Flag[] {
  const count = Math.floor(from.distanceTo(to) / FLAG_EVERY)
  const yaw = Math.atan2(from.z - to.z, to.x - from.x)
  return Array.from({ length: count - 1 }, (_, flag) => {
    const share = (flag + 1) / count
    const at = new Vector3().lerpVectors(from, to, share)
    at.y += swing(share)
    return { at, yaw, color: FLAG_COLORS[(3 * strand + flag + 1) % FLAG_COLORS.length] }
  })
}

function pennant(): BufferGeometry {
  const triangle = new BufferGeometry()
  triangle.setAttribute('position', new Float32BufferAttribute([-0.22, 0, 0, 0.22, 0, 0, 0, -0.42, 0], 3))
  triangle.computeVertexNormals()
  return triangle
}

function addBunting({ keep, scene, tmpO, propMat }: StageKit, posts: readonly Vector3[]): void {
  // Not to a neighbour: along the rim it would hang before the keepers' faces.
  const across = Math.ceil(posts.length / 2)
  const strands = posts.slice(0, posts.length - across).map((from, at) => ({ from, to: posts[at + across] }))
  const flags = strands.flatMap(({ from, to }, at) => {
    const hung = hangFlags(from, to, at)
    const line = new CatmullRomCurve3([from, ...hung.map(({ at }) => at), to])
    const cord = new ShapeBuilder().add(new TubeGeometry(line, 2 * hung.length, 0.02, 4), '#f4ead6', 0)
    scene.add(new Mesh(keep(cord.geometry()), propMat))
    return hung
  })
  const cloth = keep(new MeshLambertMaterial({ name: 'flag', side: DoubleSide }))
  const mesh = new InstancedMesh(keep(pennant()), cloth, flags.length)
  flags.forEach(({ at, yaw, color }, flag) => {
    tmpO.position.copy(at)
    tmpO.rotation.set(0, yaw, 0)
    tmpO.scale.setScalar(1)
    tmpO.updateMatrix()
    mesh.setMatrixAt(flag, tmpO.matrix)
    mesh.setColorAt(flag, new Color(color))
  })
  mesh.computeBoundingSphere()
  scene.add(mesh)
}

/** Around the plaza, with bunting from one to the next across it. */
export function addLamps(kit: StageKit): void {
  const { place, lambert, lanterns } = kit
  const iron = lambert({ key: 'lamp', fade: 'slim' })
  const feet = plazaLampSpots.map(({ x, y }) => place(buildLamp(), x, y, 0, iron).position)
  const above = (height: number) => feet.map((foot) => foot.clone().setY(foot.y + height))
  lanterns.push(...above(LAMP_Y))
  addBunting(kit, above(STRAND_Y))
}
