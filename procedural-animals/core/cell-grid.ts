import type { Vec3 } from './vec.ts'

/** Finds what lies near a point: things are kept by the cell that they lie in. */
export class CellGrid<T> {
  /** Edge of a cell, in metres: what lies farther away may not be found. */
  readonly cell: number
  readonly #cells = new Map<number, T[]>()

  constructor(cell: number) {
    this.cell = cell
  }

  add(item: T, x: number, y: number, z: number): void {
    this.#put(item, this.#key(this.#at(x), this.#at(y), this.#at(z)))
  }

  /** Keeps something in every cell that its box touches. */
  addBox(item: T, low: Vec3, high: Vec3): void {
    for (let i = this.#at(low[0]); i <= this.#at(high[0]); i++) {
      for (let j = this.#at(low[1]); j <= this.#at(high[1]); j++) {
        for (let k = this.#at(low[2]); k <= this.#at(high[2]); k++) this.#put(item, this.#key(i, j, k))
      }
    }
  }

  /** What lies in a point's own cell. */
  at(x: number, y: number, z: number): readonly T[] {
    return this.#cells.get(this.#key(this.#at(x), this.#at(y), this.#at(z))) ?? []
  }

  /** What lies in a point's cell and the 26 around it. */
  near(x: number, y: number, z: number): T[] {
    const found: T[] = []
    const i = this.#at(x)
    const j = this.#at(y)
    const k = this.#at(z)
    for (let di = -1; di <= 1; di++) {
      for (let dj = -1; dj <= 1; dj++) {
        for (let dk = -1; dk <= 1; dk++) {
          const held = this.#cells.get(this.#key(i + di, j + dj, k + dk))
          if (held) found.push(...held)
        }
      }
    }
    return found
  }

  #put(item: T, key: number): void {
    const held = this.#cells.get(key)
    if (held) held.push(item)
    else this.#cells.set(key, [item])
  }

  #at(along: number): number {
    return Math.floor(along / this.cell)
  }

  #key(i: number, j: number, k: number): number {
    return ((i + 4096) * 8192 + (j + 4096)) * 8192 + (k + 4096)
  }
}
