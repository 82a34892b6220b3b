import { Mesh, Vector3 } from 'three'
import { FARM_GATE } from '#shared/world/farm/land/map.ts'
import { FLOWER_COLORS } from '../../../stage/shapes/plants.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { addSignBoard } from '../../../stage/shapes/sign-board.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'

const DARK_WOOD = '#7a4a28'
const RAIL = '#9a6436'
const OPEN = 1.25

function buildLeaf(): ShapeBuilder {
  const leaf = new ShapeBuilder()
  for (const y of [0.45, 0.95, 1.45]) leaf.box(3.4, 0.16, 0.1, 1.7, y, 0, RAIL)
  for (const x of [0.08, 3.35]) leaf.box(0.14, 1.6, 0.12, x, 0.95, 0, DARK_WOOD)
  return leaf.box(3.6, 0.12, 0.08, 1.7, 0.95, 0, DARK_WOOD, { rz: 0.38 })
}

function buildGate(): ShapeBuilder {
  const gate = new ShapeBuilder()
  for (const side of [-1, 1]) {
    gate
      .box(0.55, 4.4, 0.55, 4 * side, 2.2, 0, DARK_WOOD)
      .box(0.75, 0.22, 0.75, 4 * side, 4.5, 0, '#5d3420')
      .cyl(0.42, 0.36, 0.55, 5 * side, 0.28, 0.8, '#c96b3a')
      .ball(0.32, 5 * side, 0.6, 0.8, '#3fae4a')
      .box(0.05, 0.6, 0.05, 1.9 * side, 3.1, 0.07, '#5a3a1e')
      .box(0.3, 0.42, 0.3, 4.6 * side, 3.05, 0, '#2d2d2d')
    for (let k = 0; k < 4; k++) {
      const [x, z] = [5 * side + 0.2 * Math.cos(1.6 * k), 0.8 + 0.2 * Math.sin(1.6 * k)]
      gate.ball(0.17, x, 0.68, z, FLOWER_COLORS[side < 0 ? k : k + 2])
    }
    const open = side < 0 ? OPEN : Math.PI - OPEN
    gate.parts.push(...buildLeaf().parts.map((part) => part.rotateY(open).translate(3.75 * side, 0, -0.1)))
  }
  return gate
}

/** Between the posts, about its own middle. */
const buildBeams = () =>
  new ShapeBuilder().box(9.8, 0.5, 0.6, 0, 0.3, 0, '#8a5634').box(9.2, 0.28, 0.4, 0, -0.35, 0, DARK_WOOD)

/** The gate stands open, under the farm's name. */
export function addGate(kit: StageKit, title: string): void {
  const { place, lanterns, keep, lambert, shadowy } = kit
  const gate = place(buildGate(), FARM_GATE.x, FARM_GATE.y)
  const beams = shadowy(new Mesh(keep(buildBeams().geometry()), lambert({ key: 'beams', fade: 'whole' })))
  beams.position.y = 3.85
  gate.add(beams)
  addSignBoard(kit, gate, title, { width: 4.4, height: 1.1, place: [0, 2.75, 0.07] })
  for (const side of [-1, 1]) lanterns.push(new Vector3(4.6 * side, 3.05, 0.2).add(gate.position))
}
