import {
  BoxGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  DodecahedronGeometry,
  SphereGeometry,
  TorusGeometry,
  Vector3,
} from 'three'
import { type CourseBlock, TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import { paintVertices, QUARTER, roundedBox, TURN } from '../../../core/models.ts'
import { partyValueNoise, wobbleBlob, wobbleColumn } from './noise.ts'
import { lit, onCircle, type Site } from './site.ts'

const { PILLAR_R } = TOWER_ISLAND
const ROOT_COLORS = ['#b35a26', '#8d4320', '#c8743a', '#6f6a66']

const topOf = ({ y, h }: CourseBlock) => y + h / 2
const cornerOf = ({ w, h, d }: CourseBlock) => Math.min(0.12, h / 2.2, w / 2.2, d / 2.2)

/** The platforms of the ways up. The first block is the island itself. */
export function addCourseBlocks(site: Site): void {
  for (const [index, block] of site.course.blocks.entries()) {
    if (index === 0) continue
    if (block.kind === 'cyl') (block.mat === 'grass' ? addIslet : addStone)(site, block, index)
    else (block.mat === 'moss' ? addMossySlab : addBox)(site, block)
  }
}

function addIslet(site: Site, block: CourseBlock, index: number): void {
  const { draw, materials } = site
  const { x, y, z, r: radius, h: height } = block
  const { dirt, grass, under } = materials
  site.addSolid(new CylinderGeometry(radius, 0.9 * radius, height, 28), [dirt, grass, dirt], x, y, z)
  const depth = 0.6 + 0.35 * draw()
  const root = wobbleBlob(new ConeGeometry(0.9 * radius, depth, 10, 3).rotateX(Math.PI), 0.55, index)
  paintVertices(root, (point, at) =>
    new Color(point.y > 0.2 * depth ? '#7d4a22' : ROOT_COLORS[at % 4]).multiplyScalar(
      0.75 + 0.35 * partyValueNoise(at, index, 0),
    ),
  )
  site.addShadyDecor(root, under, x, y - height / 2 - depth / 2 + 0.05, z)
  for (let left = Math.round(6 * radius ** 2); left > 0; left--) {
    const [dx, dz] = onCircle(TURN * draw(), Math.sqrt(draw()) * radius * 0.88)
    site.addTuft(x + dx, topOf(block), z + dz, 0.8 + 0.5 * draw())
  }
}

function addStone(
  site: Site,
  { x, y, z, r: radius, h: height, rot, deco }: CourseBlock,
  index: number,
): void {
  const { draw, materials } = site
  const isColumn = deco === 'column'
  const shape = isColumn
    ? new CylinderGeometry(radius, 1.08 * radius, height, 14, Math.max(2, Math.round(height)))
    : new CylinderGeometry(radius, 0.8 * radius, height, 12, 2)
  site.addSolid(wobbleColumn(shape, isColumn ? 0.18 : 0.3, index), materials.stone, x, y, z, 0, rot)
  if (!isColumn) return
  site.addDecor(new TorusGeometry(1.1 * radius, 0.14, 6, 20), materials.stone, x, 0.1, z, QUARTER)
  for (let left = 6; left > 0; left--) {
    const [dx, dz] = onCircle(TURN * draw(), radius + 0.25)
    site.addTuft(x + dx, 0, z + dz, 1 + 0.4 * draw())
  }
}

function addMossySlab(site: Site, block: CourseBlock): void {
  const { x, y, z, w: width, h: height, d: depth, rot } = block
  const { slab, grass } = site.materials
  site.addSolid(
    roundedBox(width, height - 0.12, depth, Math.min(0.1, cornerOf(block))),
    slab,
    x,
    y - 0.06,
    z,
    0,
    rot,
  )
  site.addSolid(roundedBox(width + 0.06, 0.14, depth + 0.06, 0.06), grass, x, topOf(block) - 0.07, z, 0, rot)
  const [cos, sin] = onCircle(rot, 1)
  for (let left = Math.round(4 * width * depth); left > 0; left--) {
    const [aside, ahead] = [site.within(0.85 * width), site.within(0.85 * depth)]
    site.addTuft(
      x + aside * cos + ahead * sin,
      topOf(block),
      z - aside * sin + ahead * cos,
      0.8 + 0.5 * site.draw(),
    )
  }
}

function addBox(site: Site, block: CourseBlock): void {
  const { x, y, z, w: width, h: height, d: depth, rot, mat, deco } = block
  // A balcony overlaps the tunnel's floor, and would flicker at the same height.
  const sunk = deco === 'balcony' ? 0.02 : 0
  const material = site.materials[mat === 'wood' || mat === 'gold' ? mat : 'stone']
  site.addSolid(
    roundedBox(width, height - sunk, depth, cornerOf(block)),
    material,
    x,
    y - sunk / 2,
    z,
    0,
    rot,
  )
  if (deco === 'wall') addStruts(site, block)
  if (deco === 'nest') addNest(site, block)
  if (deco === 'balcony') addBalconyPebbles(site, block)
}

function addStruts(site: Site, block: CourseBlock): void {
  const out = new Vector3(block.x, 0, block.z).normalize()
  for (const aside of [-block.w / 3, block.w / 3]) {
    const end = (radius: number, below: number) =>
      new Vector3(-out.z * aside, topOf(block) - below, out.x * aside).addScaledVector(out, radius)
    const [upper, lower] = [end(PILLAR_R + 1, 0.38), end(PILLAR_R - 0.1, 1.35)]
    const strut = site.addShadyDecor(
      new BoxGeometry(0.16, 0.16, upper.distanceTo(lower)),
      site.materials.wood,
    )
    strut.position.lerpVectors(upper, lower, 0.5)
    strut.lookAt(upper)
  }
}

function addNest(site: Site, block: CourseBlock): void {
  const { x, z } = block
  const twigs = wobbleBlob(new TorusGeometry(1.05, 0.2, 6, 22), 0.25, 3)
  site.addDecor(twigs, lit(1, { color: '#7a4a1c', flatShading: true }), x, topOf(block) + 0.08, z, QUARTER)
  const egg = new SphereGeometry(0.16, 14, 10).scale(1, 1.3, 1)
  for (let left = 3; left > 0; left--) {
    const [dx, dz] = onCircle(TURN * site.draw(), 0.95)
    site.addDecor(egg, site.materials.gold, x + dx, topOf(block) + 0.3, z + dz)
  }
}

function addBalconyPebbles(site: Site, block: CourseBlock): void {
  const { draw } = site
  for (let left = 7; left > 0; left--) {
    const size = 0.05 + 0.09 * draw()
    const z = site.within(block.w)
    const x = block.x + Math.sign(block.x) * (0.6 + 0.4 * draw())
    site.addDecor(
      new DodecahedronGeometry(size),
      site.materials.slab,
      x,
      topOf(block) + 0.4 * size,
      z,
      ...site.anyTurn(),
    )
  }
}
