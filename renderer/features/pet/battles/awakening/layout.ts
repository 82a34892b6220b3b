export interface Point {
  x: number
  y: number
}

/** A figure stands with its feet on a line, in a square box. */
export interface Stand {
  x: number
  feet: number
  size: number
}

/** Where everything is, in the window's pixels. */
export interface AwakeningLayout {
  width: number
  height: number
  /** The unit of what isn't a share of the window. */
  u: number
  pet: Stand
  dragon: Stand
  rift: Point & { top: number; width: number; height: number }
  /** Where the dragon gathers its beam, and where that strikes. */
  orb: Point
  target: Point
}

export function awakeningLayout(width: number, height: number): AwakeningLayout {
  const u = Math.min(width, 1.6 * height)
  const pet = { x: 0.46 * width, feet: 0.8 * height, size: 0.27 * u }
  const dragon = { x: 0.78 * width, feet: 0.87 * height, size: 0.4 * u }
  const [top, tall] = [0.06 * height, 0.7 * height]
  return {
    width,
    height,
    u,
    pet,
    dragon,
    rift: { x: 0.7 * width, y: top + tall / 2, top, width: 0.22 * u, height: tall },
    orb: { x: dragon.x - 0.015 * dragon.size, y: dragon.feet - 0.43 * dragon.size },
    target: { x: pet.x, y: pet.feet - 0.3 * pet.size },
  }
}

/** The share of a figure's box above its feet. */
const ABOVE_FEET = 0.9333

export const boxOf = ({ x, feet, size }: Stand) => ({
  left: x - size / 2,
  top: feet - ABOVE_FEET * size,
  width: size,
  height: size,
})

/** The way into the rift, for the dragon flying out of it and for what is pulled into it. */
export function pullsOf({ rift, dragon, pet }: AwakeningLayout): Record<string, string> {
  const way = ({ x, feet, size }: Stand, above: number) =>
    [rift.x - x, rift.y - (feet - above * size)] as const
  const [fx, fy] = way(dragon, 0.5)
  const [px, py] = way(dragon, 0.45)
  const [ex, ey] = way(pet, 0.2)
  const inPixels = { ox: rift.x, oy: rift.y, fx, fy, px, py, ex, ey }
  return Object.fromEntries(Object.entries(inPixels).map(([name, value]) => [name, `${value}px`]))
}
