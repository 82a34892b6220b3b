/** Gives back vertices by rising key. */
export class MinHeap {
  /**
   * A binary heap in two parallel arrays: the children of slot i are at 2i + 1 and 2i + 2, and
   * slots from #size on hold leftovers.
   */
  #keys = new Float64Array(4096)
  #vertices = new Int32Array(4096)
  #size = 0

  push(key: number, vertex: number): void {
    if (this.#size === this.#keys.length) this.#grow()
    // Larger parents move down into the gap, and the new entry is written once, where the gap ends
    // up.
    let at = this.#size++
    while (at > 0) {
      const parent = (at - 1) >> 1
      if (this.#keys[parent] <= key) break
      this.#put(at, this.#keys[parent], this.#vertices[parent])
      at = parent
    }
    this.#put(at, key, vertex)
  }

  /** −1 when empty. */
  pop(): number {
    if (!this.#size) return -1
    const least = this.#vertices[0]
    const last = --this.#size
    // The last entry refills the gap at the root, sinking below smaller children. With one entry
    // left the loop is skipped.
    const key = this.#keys[last]
    let at = 0
    for (let child = 1; child < last; child = 2 * at + 1) {
      if (child + 1 < last && this.#keys[child + 1] < this.#keys[child]) child++
      if (this.#keys[child] >= key) break
      this.#put(at, this.#keys[child], this.#vertices[child])
      at = child
    }
    this.#put(at, key, this.#vertices[last])
    return least
  }

  #put(at: number, key: number, vertex: number): void {
    this.#keys[at] = key
    this.#vertices[at] = vertex
  }

  #grow(): void {
    const keys = new Float64Array(2 * this.#size)
    const vertices = new Int32Array(2 * this.#size)
    keys.set(this.#keys)
    vertices.set(this.#vertices)
    this.#keys = keys
    this.#vertices = vertices
  }
}
