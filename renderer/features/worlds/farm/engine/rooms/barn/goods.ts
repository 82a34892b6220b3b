import { SphereGeometry } from 'three'
import { ANIMAL_PRODUCTS, type AnimalProductId } from '#shared/world/farm/goods/animals.ts'
import { facetedSolid, ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'

export function nest(): ShapeBuilder {
  const box = new ShapeBuilder()
    .box(1.3, 0.45, 0.95, 0, 0.22, 0, '#a8723f')
    .box(1.15, 0.08, 0.8, 0, 0.46, 0, '#f2cf62')
    .box(1.3, 0.9, 0.08, 0, 0.45, -0.45, '#8a5634')
  for (let straw = 0; straw < 8; straw++) {
    const [x, z] = [0.28 * (straw % 4) - 0.42, 0.3 * Math.floor(straw / 4) - 0.15]
    box.box(0.3, 0.05, 0.06, x, 0.5, z, '#e0b84a', { ry: straw })
  }
  return box
}

export const waterTrough = (): ShapeBuilder =>
  new ShapeBuilder().box(1.4, 0.4, 0.55, 0, 0.2, 0, '#8a5634').box(1.2, 0.05, 0.4, 0, 0.4, 0, '#4fa8d6')

const egg = (color: string) =>
  new ShapeBuilder().add(new SphereGeometry(0.1, 10, 8).scale(1, 1.3, 1).translate(0, 0.12, 0), color, 0.1)

const can = (color: string) =>
  new ShapeBuilder()
    .cyl(0.2, 0.16, 0.36, 0, 0.18, 0, '#b8c2cc', { seg: 12 })
    .cyl(0.18, 0.18, 0.02, 0, 0.365, 0, color, { seg: 12 })

const fleece = (size: number, small: number) => (color: string) =>
  new ShapeBuilder().ball(size, 0, 0.18, 0, color).ball(small, 0.15, 0.14, 0.08, color)

const truffle = (color: string) => new ShapeBuilder().add(facetedSolid(0.12).translate(0, 0.1, 0), color, 0.3)

const MODELS: Record<AnimalProductId, (color: string) => ShapeBuilder> = {
  ovo: egg,
  ovo_pato: egg,
  ovo_gigante: egg,
  mel: can,
  leite: can,
  leiteCabra: can,
  la: fleece(0.24, 0.17),
  la_nobre: fleece(0.17, 0.12),
  pelo: fleece(0.17, 0.12),
  trufa: truffle,
}

export const productModel = (id: AnimalProductId): ShapeBuilder => MODELS[id](ANIMAL_PRODUCTS[id].color)
