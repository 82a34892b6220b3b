import { Vector3 } from 'three'
import type { Point } from '#shared/world/geometry.ts'
import { FLOWER_COLORS } from '../../stage/shapes/plants.ts'
import { ShapeBuilder } from '../../stage/shapes/shape-builder.ts'
import { addSignBoard } from '../../stage/shapes/sign-board.ts'
import type { StageKit } from '../../stage/stage-kit.ts'

const WOOD = '#8a5634'
/** On the road from the field. */
const ARCH: Point = { x: 600, y: 742 }
const PILLAR_X = 4.2
const PILLAR_HEIGHT = 4.8
const BLOCKS = 11

/** The middle of the arch is so much higher than its ends. */
const ARCH_RISE = 1.1

function buildArch(): ShapeBuilder {
  const arch = new ShapeBuilder()
  for (const side of [-1, 1]) {
    const x = PILLAR_X * side
    arch
      .box(0.7, PILLAR_HEIGHT, 0.7, x, PILLAR_HEIGHT / 2, 0, WOOD)
      .box(0.95, 0.25, 0.95, x, PILLAR_HEIGHT + 0.1, 0, '#5d3420')
      .box(0.28, 0.38, 0.28, x, 3.5, 0.48, '#2d2d2d')
      .cyl(0.45, 0.36, 0.6, 5.25 * side, 0.3, 0.5, '#c96b3a')
      .ball(0.34, 5.25 * side, 0.65, 0.5, '#3fae4a')
    for (let flower = 0; flower < 4; flower++) {
      const angle = (flower * Math.PI) / 2
      arch.ball(
        0.17,
        5.25 * side + 0.22 * Math.cos(angle),
        0.86,
        0.5 + 0.22 * Math.sin(angle),
        FLOWER_COLORS[side < 0 ? flower : flower + 2],
      )
    }
  }
  const step = (2 * PILLAR_X) / (BLOCKS - 1)
  const heightAt = (x: number) => PILLAR_HEIGHT + 0.1 + ARCH_RISE * (1 - (x / PILLAR_X) ** 2)
  for (let block = 0; block < BLOCKS; block++) {
    const x = block * step - PILLAR_X
    const slope = (heightAt(x + 0.1) - heightAt(x - 0.1)) / 0.2
    arch.box(step + 0.12, 0.5, 0.6, x, heightAt(x) + 0.3, 0, block % 2 ? WOOD : '#9a6436', {
      rz: Math.atan(slope),
    })
  }
  for (const x of [-1.9, 1.9]) arch.box(0.06, 0.7, 0.06, x, heightAt(x) - 0.2, 0, '#5a3a1e')
  return arch
}

export function addEntrance(kit: StageKit): void {
  const { place, lanterns } = kit
  const arch = place(buildArch(), ARCH.x, ARCH.y)
  addSignBoard(kit, arch, 'Vila da Colheita', { width: 5.2, height: 1.3, place: [0, 4.75, 0] })
  for (const side of [-1, 1]) lanterns.push(new Vector3(PILLAR_X * side, 3.5, 0.6).add(arch.position))
}

/** Beside the farm's road, where the cave's parts from it. */
const SIGNPOST: Point = { x: 565, y: 305 }

const SIGNPOST_BOARDS = [
  { text: 'Fazenda', y: 2.7, turn: 0.55 + Math.PI / 2 - 1.1 },
  { text: 'Caverna', y: 2.1, turn: -0.6 - Math.PI / 2 + 1.1 },
]

export function addSignpost(kit: StageKit): void {
  const post = new ShapeBuilder().cyl(0.11, 0.14, 3.2, 0, 1.6, 0, '#7a4a28').ball(0.17, 0, 3.25, 0, '#5d3420')
  const mesh = kit.place(post, SIGNPOST.x, SIGNPOST.y, 0, kit.propMat)
  for (const { text, y, turn } of SIGNPOST_BOARDS)
    addSignBoard(kit, mesh, text, { width: 1.9, height: 0.5, place: [0, y, 0], turn, thickness: 0.3 })
}
