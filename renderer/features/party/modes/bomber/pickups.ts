import { Group, MeshStandardMaterial, type Object3D } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import type { BomberPowerup } from '#shared/party/bomber-rules.ts'
import type { BomberView } from '#shared/party/views/bomber.ts'
import { between, damp } from '../../core/motion.ts'
import { glowTexture } from '../../core/textures.ts'
import { addUnshadowed, makeSprite, roundedBox } from '../../core/models.ts'
import type { Board } from './board.ts'
import { drawBomberItemIcon } from './power-art.ts'

function itemObj(key: BomberPowerup): Group {
  const icon = canvasTexture(128, 128, (pen) => drawBomberItemIcon(pen, key))
  const face = new MeshStandardMaterial({
    map: icon,
    emissiveMap: icon,
    emissive: '#fff',
    emissiveIntensity: 0.35,
    roughness: 0.4,
    // Its colour is how a power-up is told from afar, and light and glow together would bleach it.
    color: '#ddd',
    toneMapped: false,
  })
  const glow = makeSprite(glowTexture(), '#ffe2a0', 1.5, true, 0.55)
  // Behind the tile, which it would bleach.
  glow.position.set(0, 0.1, -0.25)
  const model = new Group().add(glow)
  addUnshadowed(model, roundedBox(0.84, 0.12, 0.84, 0.04), face, 0, 0.3, 0, 0.95)
  return model
}

/** The power-ups that lie on the board. */
export class Pickups {
  readonly group = new Group()
  private readonly items = new Map<number, { model: Object3D; phase: number }>()
  /** Hidden in the group, so that the scene frees what their copies share. */
  private readonly originals = new Map<BomberPowerup, Object3D>()

  constructor() {
    // Its shader is to be there before the first brick breaks.
    this.originalOf('bomb')
  }

  sync(listed: BomberView['items'], board: Board): void {
    for (const [cell, { model }] of this.items) {
      if (listed.some(([there]) => there === cell)) continue
      model.removeFromParent()
      this.items.delete(cell)
    }
    for (const [cell, key] of listed) {
      if (this.items.has(cell)) continue
      const model = Object.assign(this.originalOf(key).clone(), { visible: true })
      model.position.copy(board.atCell(cell, 0.2))
      model.scale.setScalar(0.01)
      this.group.add(model)
      this.items.set(cell, { model, phase: between(0, 6) })
    }
  }

  update(time: number, dt: number): void {
    for (const { model, phase } of this.items.values()) {
      model.scale.setScalar(damp(model.scale.x, 1, 10, dt))
      model.position.y = 0.22 + 0.06 * Math.sin(3 * time + phase)
      model.rotation.y = 0.25 * Math.sin(1.5 * time + phase)
    }
  }

  private originalOf(key: BomberPowerup): Object3D {
    const original = this.originals.get(key) ?? Object.assign(itemObj(key), { visible: false })
    this.originals.set(key, original)
    this.group.add(original)
    return original
  }
}
