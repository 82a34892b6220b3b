import { BoxGeometry, InstancedMesh, Vector3 } from 'three'
import { FARM_CLEARING, FARM_GATE, FARM_TRAIL, HOUSE_PATH } from '#shared/world/farm/land/map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { facetedSolid, paintGradient, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import type { Instance, StageKit } from '../../../stage/stage-kit.ts'

const FIELD_FOOT = FARM_CLEARING.y + FARM_CLEARING.ry

interface Pace extends Point {
  /** To the left of the way, one map unit long. */
  beside: Point
}

/** Points along a line, from each corner anew. */
function paces(line: readonly Point[], step: number): Pace[] {
  return line.slice(1).flatMap((to, at) => {
    const from = line[at]
    const length = distance(from, to)
    const along = { x: (to.x - from.x) / length, y: (to.y - from.y) / length }
    return Array.from({ length: Math.ceil(length / step) }, (_, pace) => ({
      x: from.x + along.x * pace * step,
      y: from.y + along.y * pace * step,
      beside: { x: -along.y, y: along.x },
    }))
  })
}

const FENCE_RUNS = [
  [FIELD_FOOT + 4, FARM_GATE.y - 20],
  [FARM_GATE.y + 20, 1260],
]

/** Along both sides of the trail, but for the gate. */
export function addFences({ at3, keep, scene, tmpO, propMat, shadowy }: StageKit): void {
  const way = paces(FARM_TRAIL, 26)
  const runs = [-41, 41].flatMap((aside) =>
    FENCE_RUNS.map(([from, to]) =>
      way
        .map(({ x, y, beside }) => ({ x: x + aside * beside.x, y: y + aside * beside.y }))
        .filter(({ y }) => y >= from && y <= to),
    ),
  )
  const posts = shadowy(
    new InstancedMesh(
      keep(paintGradient(new BoxGeometry(0.2, 1.15, 0.2).translate(0, 0.575, 0), '#9a6a3c', 0.3)),
      propMat,
      runs.flat().length,
    ),
  )
  let post = 0
  for (const run of runs) {
    run.forEach(({ x, y }, at) => {
      tmpO.position.copy(at3(x, y))
      tmpO.rotation.set(0, 0, (((37 * at) % 7) - 3) * 0.02)
      tmpO.scale.setScalar(1)
      tmpO.updateMatrix()
      posts.setMatrixAt(post++, tmpO.matrix)
    })
  }
  const gaps = runs.flatMap((run) => run.slice(1).map((to, at) => [run[at], to] as const))
  const rails = shadowy(
    new InstancedMesh(
      keep(paintGradient(new BoxGeometry(1, 0.11, 0.07), '#b07a46', 0.05)),
      propMat,
      2 * gaps.length,
    ),
  )
  gaps.forEach(([from, to], at) => {
    const [start, end] = [at3(from.x, from.y), at3(to.x, to.y)]
    const along = new Vector3().subVectors(end, start)
    tmpO.position.lerpVectors(start, end, 0.5)
    tmpO.quaternion.setFromUnitVectors(new Vector3(1, 0, 0), along.clone().normalize())
    tmpO.scale.set(along.length(), 1, 1)
    tmpO.position.y += 0.45
    for (const upper of [0, 1]) {
      tmpO.position.y += 0.4 * upper
      tmpO.updateMatrix()
      rails.setMatrixAt(2 * at + upper, tmpO.matrix)
    }
  })
  for (const mesh of [posts, rails]) mesh.computeBoundingSphere()
  scene.add(posts, rails)
}

const buildLamp = () =>
  new ShapeBuilder()
    .cyl(0.09, 0.12, 2.6, 0, 1.3, 0, '#3a3a3a')
    .box(0.5, 0.06, 0.06, 0.22, 2.55, 0, '#3a3a3a')
    .box(0.28, 0.36, 0.28, 0.42, 2.3, 0, '#2d2d2d')

/** Where the trail begins: both hang over it. */
export function addTrailLamps({ place, propMat, lanterns }: StageKit): void {
  for (const side of [-1, 1]) {
    const lamp = place(
      buildLamp(),
      FARM_TRAIL[0].x + 46 * side,
      FIELD_FOOT + 8,
      side < 0 ? 0 : Math.PI,
      propMat,
    )
    lamp.castShadow = lamp.receiveShadow = false
    lanterns.push(new Vector3(-0.42 * side, 2.3, 0).add(lamp.position))
  }
}

const STONE_COLORS = ['#d8d2c4', '#c9c2b2', '#e2dccd', '#bdb6a6']

/** From the field's foot up to the house, now left and now right. */
export function addPathStones({ instanced, propMat, r }: StageKit): void {
  const stones = paces(HOUSE_PATH, 12).map(({ x, y, beside }, at): Instance => {
    const aside = (at % 2 ? 1 : -1) * (3 + 3 * r())
    return {
      x: x + aside * beside.x,
      y: y + aside * beside.y,
      s: 0.85 + 0.4 * r(),
      rot: Math.PI * r(),
      lift: 0.02,
      tint: STONE_COLORS[(at + 1) % 4],
    }
  })
  const stone = paintGradient(facetedSolid(0.42, 1).scale(1.25, 0.18, 1), '#ffffff', 0.25)
  instanced(stone, propMat, stones, false)
}
