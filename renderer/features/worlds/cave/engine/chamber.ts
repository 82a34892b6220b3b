import {
  type BufferGeometry,
  type Color,
  Float32BufferAttribute,
  Mesh,
  MeshLambertMaterial,
  PlaneGeometry,
} from 'three'
import { mulberry32 } from '#shared/random.ts'
import { CAVE_BOUNDS } from '#shared/world/cave/map.ts'
import { facetedSolid, mergeShapes, paintGradient } from '../../stage/shapes/shape-builder.ts'
import { STAGE_SCALE } from '../../stage/space.ts'
import type { StageKit } from '../../stage/stage-kit.ts'

const MIDDLE = { x: (CAVE_BOUNDS.x0 + CAVE_BOUNDS.x1) / 2, y: (CAVE_BOUNDS.y0 + CAVE_BOUNDS.y1) / 2 }
const WIDTH = (CAVE_BOUNDS.x1 - CAVE_BOUNDS.x0) * STAGE_SCALE
const DEPTH = (CAVE_BOUNDS.y1 - CAVE_BOUNDS.y0) * STAGE_SCALE
/** From the floor's middle to the walls. */
const [ASIDE, AHEAD] = [WIDTH / 2 + 1.6, DEPTH / 2 + 1.6]
const STONE_EVERY = 1.8
/** Of the gap at the way out. */
const HALF_DOOR = 2.4

/** How much of a floor's colour its ground has, and the stones in front. */
const GROUND_SHARE = 0.62
const RIM_SHARE = 0.4

type Corner = readonly [x: number, z: number]

/** Columns of rough stones along a line; without rows, a low rim. */
function* wall(r: () => number, [x0, z0]: Corner, [x1, z1]: Corner, rows = 0): Generator<BufferGeometry> {
  const size = rows ? 1 : 0.5
  const length = Math.hypot(x1 - x0, z1 - z0)
  for (let at = 0; at <= length; at += STONE_EVERY) {
    const [x, z] = [x0 + ((x1 - x0) * at) / length, z0 + ((z1 - z0) * at) / length]
    for (let row = 0; row < Math.max(1, rows); row++) {
      const stone = facetedSolid(size * (1.4 + 1.2 * r())).scale(1.1, 1, 1.1)
      stone.translate(x + r() - 0.5, size * (0.8 + 1.9 * row + 0.5 * r()), z + r() - 0.5)
      yield paintGradient(stone, '#ffffff', 0.45)
    }
  }
}

function ground(r: () => number): BufferGeometry {
  const plane = new PlaneGeometry(WIDTH + 14, DEPTH + 14, 60, 44).rotateX(-Math.PI / 2)
  const { position } = plane.attributes
  const colors: number[] = []
  for (let at = 0; at < position.count; at++) {
    const shade = 0.75 + 0.25 * r()
    colors.push(shade, shade, shade)
    position.setY(at, (r() - 0.5) * 0.06)
  }
  plane.computeVertexNormals()
  return plane.setAttribute('color', new Float32BufferAttribute(colors, 3))
}

/** Floor and walls; gives what colours them for a floor. */
export function addChamber(kit: StageKit): (tint: Color) => void {
  const { keep, scene, lambert, at3 } = kit
  const r = mulberry32(7)
  const rock = keep(new MeshLambertMaterial({ name: 'cave walls', vertexColors: true }))
  // Nearer to the camera than the pet.
  const rim = lambert({ key: 'cave rim', fade: true })
  const soil = keep(new MeshLambertMaterial({ name: 'cave floor', vertexColors: true }))
  const put = (shape: BufferGeometry, material: MeshLambertMaterial) => {
    const mesh = new Mesh(keep(shape), material)
    mesh.position.copy(at3(MIDDLE.x, MIDDLE.y))
    scene.add(mesh)
  }
  put(ground(r), soil)
  const [a, b] = [ASIDE, AHEAD]
  put(
    mergeShapes([
      ...wall(r, [-a, -b], [a, -b], 6),
      ...wall(r, [-a, -b], [-a, b], 5),
      ...wall(r, [a, -b], [a, b], 5),
    ]),
    rock,
  )
  put(mergeShapes([...wall(r, [-a, b], [-HALF_DOOR, b]), ...wall(r, [HALF_DOOR, b], [a, b])]), rim)
  return (tint) => {
    rock.color.copy(tint)
    rim.color.copy(tint).multiplyScalar(RIM_SHARE)
    soil.color.copy(tint).multiplyScalar(GROUND_SHARE)
  }
}
