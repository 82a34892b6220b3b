/*
 * Shows each blast as a group of flame blocks and glows that fades as one. `boomFx` takes a hidden
 * fire, or makes one if all are burning, fills it for the blasted cells and sets off the sound,
 * shake, sparks and smoke. `update` ages the visible fires from `litAt` and hides those that are
 * burnt out, which is what makes them free for `boomFx` again.
 */
import { Group, type MeshBasicMaterial, Mesh, type Sprite, SRGBColorSpace } from 'three'
import { BOMBER_RULES } from '#shared/party/bomber-rules.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { glowTexture } from '../../core/textures.ts'
import { partySynth } from '../../sound/synth.ts'
import { addUnshadowed, flatMaterial, makeSprite, roundedBox } from '../../core/models.ts'
import type { Board } from './board.ts'

const LIFE_MS = BOMBER_RULES.FLAME_MS + 150
const SPARKS = { color: '#ffe27a', color2: '#ff4a1a', size: 0.4, grow: 1.8, life: 0.55, drag: 2.4, g: -1 }
const SMOKE = { color: '#5c5664', color2: '#8f8998', size: 0.6, grow: 2.5, life: 1.1, drag: 1.4, g: -0.8 }

interface Fire {
  group: Group
  material: MeshBasicMaterial
  glow: Sprite
  litAt: number
}

/** The blasts' flames. A burnt-out fire is hidden and used again: freeing it would free its shader too. */
export class Flames {
  readonly group = new Group()
  private readonly block = roundedBox(0.96, 0.62, 0.96, 0.16)
  private readonly fires: Fire[] = []

  constructor() {
    // Its shaders are to be there before the first blast.
    const { group, material, glow } = this.newFire()
    // Being hidden, this fire is also the one that the first blast takes.
    group.add(new Mesh(this.block, material), glow).visible = false
  }

  boomFx(cells: number[], board: Board, fx: Effects, now: number): void {
    partySynth.fxs.blast()
    fx.shake.kick(0.9)
    const fire = this.fires.find(({ group }) => !group.visible) ?? this.newFire()
    fire.litAt = now
    // Only takes the last blast's parts out of the group: the block and the materials are shared
    // and go on being used.
    fire.group.clear().visible = true
    for (const [index, cell] of cells.entries()) {
      // The list's first cell is the middle of the blast, so the caller's order matters: it gets
      // the bigger block, more sparks and the only smoke.
      const isHeart = index === 0
      const { x, z } = board.atCell(cell)
      addUnshadowed(fire.group, this.block, fire.material, x, 0.34, z).scale.setScalar(isHeart ? 1.05 : 0.95)
      // The copies share one sprite material, so `update` fades them all through `fire.glow`.
      const glow = fire.glow.clone()
      glow.position.set(x, 0.7, z)
      fire.group.add(glow)
      fx.sparks.burst({ x, y: 0.5, z }, isHeart ? 30 : 10, isHeart ? 5 : 3, SPARKS)
      if (isHeart) fx.dust.burst({ x, y: 0.8, z }, 10, 1.4, SMOKE)
    }
  }

  update(now: number, time: number): void {
    for (const { group, material, glow, litAt } of this.fires) {
      const age = Math.max(0, now - litAt) / LIFE_MS
      if (age >= 1) group.visible = false
      if (!group.visible) continue
      // Halfway through its life a fire's blocks are at 0.75 opacity and its glows at 0.45.
      material.opacity = 1 - age ** 2
      material.color.setHSL(0.12 - 0.1 * age, 1, 0.56 - 0.12 * age, SRGBColorSpace)
      glow.material.opacity = 0.9 * (1 - age)
      // Blocks and glows alternate, so index 0 is the middle's block, which stands tallest. The
      // index also shifts the flicker, so that the blocks do not move in step.
      for (const [index, part] of group.children.entries())
        if (part instanceof Mesh)
          part.scale.y = (index ? 0.9 : 1.3) * (1 + 0.14 * Math.sin(30 * time + index))
    }
  }

  private newFire(): Fire {
    const fire = {
      group: new Group(),
      material: flatMaterial('#ffc31f', { transparent: true }),
      glow: makeSprite(glowTexture(), '#ff7a1a', 2.2),
      litAt: 0,
    }
    this.group.add(fire.group)
    this.fires.push(fire)
    return fire
  }
}
