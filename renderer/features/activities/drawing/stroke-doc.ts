import type { StoredStroke } from '#shared/call-games/drawing.ts'

const keyOf = (author: string, id: string) => `${author}:${id}`
const copyOf = (stroke: StoredStroke): StoredStroke => ({ ...stroke, p: [...stroke.p] })
const isSame = (a: StoredStroke, b: StoredStroke) =>
  (['c', 'w', 'e', 'a', 'k'] as const).every((field) => a[field] === b[field]) &&
  a.p.length === b.p.length &&
  a.p.every((value, at) => value === b.p[at])

/** The strokes of a drawing, in the order in which they were begun. It keeps copies; readers must not change them. */
export class StrokeDoc {
  private map = new Map<string, StoredStroke>()
  private subs = new Set<() => void>()

  all(): Iterable<StoredStroke> {
    return this.map.values()
  }

  list(): StoredStroke[] {
    return [...this.map.values()]
  }

  get size(): number {
    return this.map.size
  }

  get(author: string, id: string): StoredStroke | undefined {
    return this.map.get(keyOf(author, id))
  }

  /** Strokes that are here already stay the same records: only others are painted again. */
  set(strokes: readonly StoredStroke[]): void {
    this.map = new Map(
      strokes.map((stroke) => {
        const held = this.get(stroke.u, stroke.id)
        return [keyOf(stroke.u, stroke.id), held && isSame(held, stroke) ? held : copyOf(stroke)]
      }),
    )
    this.bump()
  }

  /** A stroke that is here already only gets the points. */
  add(stroke: StoredStroke): void {
    const begun = this.get(stroke.u, stroke.id)
    if (!begun) return this.replace(stroke)
    begun.p.push(...stroke.p)
    this.bump()
  }

  replace(stroke: StoredStroke): void {
    this.map.set(keyOf(stroke.u, stroke.id), copyOf(stroke))
    this.bump()
  }

  remove(author: string, id: string): void {
    if (this.map.delete(keyOf(author, id))) this.bump()
  }

  /** Without an author: everything. */
  clear(author?: string): void {
    for (const [key, { u }] of this.map) if (!author || u === author) this.map.delete(key)
    this.bump()
  }

  subscribe(listener: () => void): () => void {
    this.subs.add(listener)
    return () => void this.subs.delete(listener)
  }

  bump(): void {
    for (const listener of this.subs) listener()
  }
}

export const makeStrokeId = (): string =>
  Math.random().toString(36).slice(2, 10) + Date.now().toString(36).slice(-4)
