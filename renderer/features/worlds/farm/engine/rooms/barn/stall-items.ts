import { type BufferGeometry, Group, Mesh } from 'three'
import { type AnimalId, type AnimalProductId, describeAnimal } from '#shared/world/farm/goods/animals.ts'
import { BARN_STALLS } from '#shared/world/farm/land/interiors.ts'
import type { StageKit } from '../../../../stage/stage-kit.ts'
import type { ShownAnimal } from '../../farm-controller.ts'
import type { Room } from '../room.ts'
import { nest, productModel, waterTrough } from './goods.ts'
import { stallInRoom } from './stalls.ts'

const MOST_SHOWN = 5

/** What the animal of a stall needs and has made; nothing in an empty one. */
export type ShowInStall = (pen: number, animal?: Pick<ShownAnimal, 'sp' | 'ready'>) => void

/** Each stall's nest or trough, and the products that wait there. */
export function addStallItems({ keep, propMat }: StageKit, { inside }: Room): ShowInStall {
  const nestShape = keep(nest().geometry())
  const troughShape = keep(waterTrough().geometry())
  const shapes = new Map<AnimalProductId, BufferGeometry>()
  const shapeOf = (product: AnimalProductId) => {
    if (!shapes.has(product)) shapes.set(product, keep(productModel(product).geometry()))
    return shapes.get(product)!
  }

  const stalls = BARN_STALLS.map(stallInRoom).map(({ x, z, w, h, aisle }) => {
    const group = new Group()
    group.position.set(x, 0, z)
    const [boxX, boxZ] = [-w / 4, -aisle * (h / 2 - 0.7)]
    const nestBox = new Mesh(nestShape, propMat)
    nestBox.rotation.y = aisle > 0 ? 0 : Math.PI
    const trough = new Mesh(troughShape, propMat)
    for (const box of [nestBox, trough]) box.position.set(boxX, 0, boxZ)
    const items = Array.from({ length: MOST_SHOWN }, () => new Mesh(nestShape, propMat))
    group.add(nestBox, trough, ...items)
    for (const thing of group.children) thing.visible = false
    inside.add(group)
    return { nestBox, trough, items, aisle, boxX, boxZ, species: null as AnimalId | null }
  })

  return (pen, animal) => {
    const { nestBox, trough, items, aisle, boxX, boxZ, species: before } = stalls[pen]
    const species = animal?.sp ?? null
    const { product } = species ? describeAnimal(species) : {}
    nestBox.visible = species === 'galinha'
    trough.visible = species !== null && species !== 'galinha'
    items.forEach((item, k) => {
      item.visible = animal !== undefined && product !== undefined && k < animal.ready
      if (!product || species === before) return
      item.geometry = shapeOf(product)
      if (species === 'galinha')
        item.position.set(boxX - 0.36 + 0.18 * k, 0.45, boxZ + (k % 2 ? -0.1 : 0.1) * aisle)
      else item.position.set(0.6 + 0.45 * (k % 3), 0, 0.55 * boxZ + 0.45 * Math.floor(k / 3) * aisle)
    })
    stalls[pen].species = species
  }
}
