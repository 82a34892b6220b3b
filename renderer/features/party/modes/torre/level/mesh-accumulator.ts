import { BufferGeometry, Float32BufferAttribute, Triangle, Vector3, type Vector3Like } from 'three'

/** Which way a triangle with this middle should face. */
export type Hint = (middle: Vector3) => Vector3Like

export const outward: Hint = ({ x, z }) => ({ x, y: 0, z })
export const upward: Hint = () => ({ x: 0, y: 1, z: 0 })

const triangle = new Triangle()
const [normal, middle] = [new Vector3(), new Vector3()]

/** A surface under construction, whose builder need not care about winding. */
export class MeshAccumulator {
  private readonly pos: number[] = []
  private readonly uv: number[] = []
  private readonly col: number[] = []
  private readonly idx: number[] = []

  /** Gives the new vertex's number. */
  vert(point: number[], uv: number[], shade = 1, tint = [1, 1, 1]): number {
    this.uv.push(...uv)
    this.col.push(...tint.map((channel) => channel * shade))
    return this.pos.push(...point) / 3 - 1
  }

  tri(a: number, b: number, c: number, hint: Hint): void {
    triangle.a.fromArray(this.pos, 3 * a)
    triangle.b.fromArray(this.pos, 3 * b)
    triangle.c.fromArray(this.pos, 3 * c)
    if (triangle.getNormal(normal).dot(hint(triangle.getMidpoint(middle))) >= 0) this.idx.push(a, b, c)
    else this.idx.push(a, c, b)
  }

  quad(a: number, b: number, c: number, d: number, hint: Hint): void {
    this.tri(a, b, c, hint)
    this.tri(a, c, d, hint)
  }

  /** Joins rows of vertices with quads. A cell without a hint stays open. */
  weave(rows: number[][], hintAt: (row: number, column: number) => Hint | null): void {
    for (let row = 0; row < rows.length - 1; row++) {
      const [here, next] = [rows[row], rows[row + 1]]
      for (let column = 0; column < here.length - 1; column++) {
        const hint = hintAt(row, column)
        if (hint) this.quad(here[column], here[column + 1], next[column + 1], next[column], hint)
      }
    }
  }

  geometry(): BufferGeometry {
    const geometry = new BufferGeometry()
      .setAttribute('position', new Float32BufferAttribute(this.pos, 3))
      .setAttribute('uv', new Float32BufferAttribute(this.uv, 2))
      .setAttribute('color', new Float32BufferAttribute(this.col, 3))
      .setIndex(this.idx)
    geometry.computeVertexNormals()
    return geometry
  }
}

/** A value for each end of so many steps. */
export const steps = <T>(count: number, valueAt: (step: number) => T): T[] =>
  Array.from({ length: count + 1 }, (_, step) => valueAt(step))
