import {
  BufferGeometry,
  CircleGeometry,
  Color,
  ConeGeometry,
  DoubleSide,
  Group,
  IcosahedronGeometry,
  InstancedMesh,
  type Material,
  MeshStandardMaterial,
  Object3D,
  Sphere,
  SphereGeometry,
  TorusGeometry,
  Vector3,
} from 'three'
import { mergeVertices } from 'three/addons/utils/BufferGeometryUtils.js'
import { between } from '../../../core/motion.ts'
import { cloudTexture, glowTexture } from '../../../core/textures.ts'
import {
  addMesh,
  addUnshadowed,
  around,
  flatMaterial,
  glossyMaterial,
  makeSprite,
  QUARTER,
} from '../../../core/models.ts'
import { plastic } from './furniture.ts'

type Animation = (t: number) => void

const PARTY_COLORS = [0xff4f6d, 0xffd23f, 0x3dd6ff, 0x7cff6b, 0xb76bff]
const BUSH_GREENS = [0x2fae55, 0x4fcb62]
const CORNER = 18
const PENNANTS_ON_STRING = 80
const LUMPS_IN_CLUMP = 5
const CLUMPS = [
  [-6, 13],
  [-3.5, 15],
  [9.5, 14.5],
  [4, 7.5],
  [-15, 6],
  [15, -15],
  [-3, -6],
  [6.5, -2],
]

/** A smooth sphere whose every point `shape` has moved. */
export function lumpyBall(radius: number, detail: number, shape: (point: Vector3) => void): BufferGeometry {
  const ball = mergeVertices(
    new IcosahedronGeometry(radius, detail).deleteAttribute('normal').deleteAttribute('uv'),
  )
  const { position } = ball.attributes
  const point = new Vector3()
  for (let at = 0; at < position.count; at++) {
    shape(point.fromBufferAttribute(position, at))
    position.setXYZ(at, point.x, point.y, point.z)
  }
  ball.computeVertexNormals()
  return ball
}

/** `place` poses the stand-in for each instance, and gives its colour. */
function instances(
  geometry: BufferGeometry,
  material: Material,
  count: number,
  place: (standIn: Object3D, at: number) => number,
): InstancedMesh {
  const mesh = new InstancedMesh(geometry, material, count)
  const standIn = new Object3D()
  for (let at = 0; at < count; at++) {
    mesh.setColorAt(at, new Color(place(standIn, at)))
    standIn.updateMatrix()
    mesh.setMatrixAt(at, standIn.matrix)
  }
  return mesh
}

export function addRoof(root: Group, shadows: boolean): void {
  const tiles = new MeshStandardMaterial({ color: 0xff4f6d, roughness: 0.5, flatShading: true })
  addMesh(root, new ConeGeometry(4.3, 1.4, 4), tiles, 0, 5.4, 0, 0, QUARTER / 2).castShadow = shadows
}

export function addPads(root: Group, spots: readonly { x: number; z: number }[]): Animation {
  const [ring, rubber] = [new TorusGeometry(1.05, 0.16, 12, 40), plastic(0x5a3fd6)]
  const [disc, glow] = [
    new CircleGeometry(1, 40),
    flatMaterial(0x7cf7ff, { transparent: true, opacity: 0.85 }),
  ]
  for (const { x, z } of spots) {
    addUnshadowed(root, ring, rubber, x, 0.16, z, QUARTER)
    addUnshadowed(root, disc, glow, x, 0.12, z, -QUARTER)
  }
  return (t) => glow.color.setHSL(0.5 + 0.05 * Math.sin(3 * t), 1, 0.6 + 0.1 * Math.sin(6 * t))
}

/** Gives the spheres in and behind which a name is hidden. */
export function addBushes(root: Group): Sphere[] {
  const cover: Sphere[] = []
  const lump = lumpyBall(1, 4, (point) =>
    point.multiplyScalar(1 + 0.12 * Math.sin(7 * point.x) * Math.sin(6 * point.y) * Math.sin(8 * point.z)),
  )
  const leaves = new MeshStandardMaterial({ roughness: 0.9 })
  const bushes = instances(lump, leaves, CLUMPS.length * LUMPS_IN_CLUMP, ({ position, scale }, at) => {
    const [clump, nth] = [Math.floor(at / LUMPS_IN_CLUMP), at % LUMPS_IN_CLUMP]
    const [x, z] = CLUMPS[clump]
    const size = 0.7 + ((7 * clump + 3 * nth) % 5) * 0.12
    position.set(x + 0.7 * Math.cos(1.3 * nth), 0.7 * size, z + 0.7 * Math.sin(1.3 * nth))
    scale.setScalar(size)
    cover.push(new Sphere(position.clone(), 0.92 * size))
    return BUSH_GREENS[nth % 2]
  })
  root.add(Object.assign(bushes, { receiveShadow: true }))
  return cover
}

export function addBunting(root: Group): void {
  const corners = [new Vector3(-0.22, 0, 0), new Vector3(0.22, 0, 0), new Vector3(0, -0.45, 0)]
  const pennant = new BufferGeometry().setFromPoints(corners)
  const cloth = flatMaterial(0xffffff, { side: DoubleSide })
  root.add(
    instances(pennant, cloth, 2 * PENNANTS_ON_STRING, ({ position, rotation }, at) => {
      const side = at < PENNANTS_ON_STRING ? 1 : -1
      const share = ((at % PENNANTS_ON_STRING) + 0.5) / PENNANTS_ON_STRING
      const along = CORNER * (2 * share - 1)
      position.set(side * along, 6 - 2.2 * Math.sin(Math.PI * share), along)
      rotation.y = (-side * QUARTER) / 2
      return PARTY_COLORS[at % PARTY_COLORS.length]
    }),
  )
}

export function addBalloons(root: Group): Animation {
  const [balloon, rubber] = [new SphereGeometry(0.6, 20, 14).scale(1, 1.2, 1), glossyMaterial(0xffffff)]
  const clusters = [-CORNER, CORNER].flatMap((x) =>
    [-CORNER, CORNER].map((z) => {
      const cluster = instances(balloon, rubber, 4, ({ position }, nth) => {
        position.set(0.6 * Math.cos(1.6 * nth), 6 + 0.5 * nth, 0.6 * Math.sin(1.6 * nth))
        return PARTY_COLORS[nth]
      })
      cluster.position.set(x, 0, z)
      return cluster
    }),
  )
  root.add(...clusters)
  return (t) =>
    clusters.forEach(({ position, rotation }, nth) => {
      position.y = 0.3 * Math.sin(0.8 * t + nth)
      rotation.y = 0.2 * t + nth
    })
}

export function addLandscape(root: Group): void {
  const angles = around(14)
  const grass = new MeshStandardMaterial({ roughness: 1 })
  const hills = instances(new SphereGeometry(1, 28, 18), grass, angles.length, ({ position, scale }, at) => {
    position.set(52 * Math.cos(angles[at]), -4, 52 * Math.sin(angles[at]))
    scale.set(1, 0.55, 1).multiplyScalar(9 + 4 * (at % 3))
    return at % 2 ? 0x6fd26a : 0x55bf6a
  })
  const sun = makeSprite(glowTexture(), 0xfff3b0, 30, false)
  sun.position.set(-40, 45, -60)
  const clouds = around(18).map((angle) => {
    const cloud = makeSprite(cloudTexture(), 0xffffff, between(12, 22), false)
    const distance = between(40, 70)
    cloud.position.set(Math.cos(angle) * distance, between(18, 34), Math.sin(angle) * distance)
    cloud.scale.y /= 2
    return cloud
  })
  for (const { material } of [sun, ...clouds]) Object.assign(material, { fog: false, toneMapped: false })
  const meadow = new MeshStandardMaterial({ color: 0x6fd26a, roughness: 1 })
  addUnshadowed(root, new CircleGeometry(140, 48), meadow, 0, -1, 0, -QUARTER)
  root.add(hills, sun, ...clouds)
}
