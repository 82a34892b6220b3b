import type { StoredStroke, Stroke } from '#shared/call-games/drawing.ts'

const keyOf = (author: string, id: string) => `${author}:${id}`
const copyOf = (stroke: StoredStroke): StoredStroke => ({ ...stroke, p: [...stroke.p] })
const isSame = (a: StoredStroke, b: StoredStroke) =>
  (['c', 'w', 'e', 'a', 'k'] as const).every((field) => a[field] === b[field]) &&
  a.p.length === b.p.length &&
  a.p.every((value, at) => value === b.p[at])

export type StrokeChange =
  | { t: 'draw'; s: StoredStroke }
  /** Without an author: anybody's. */
  | { t: 'undo'; u?: string; id: string }
  | { t: 'clear'; u?: string }

const hasPiece = (points: number[], piece: number[]) =>
  points.some((_, at) => at % 2 === 0 && piece.every((value, step) => points[at + step] === value))

const endsWith = (points: number[], piece: number[]) =>
  piece.every((value, step) => points[points.length - piece.length + step] === value)

const takesBack = (change: StrokeChange, { u, id }: StoredStroke) =>
  change.t !== 'draw' && (!change.u || change.u === u) && (change.t === 'clear' || change.id === id)

/** The strokes of a drawing, in the order in which they were begun. It keeps copies; readers must not change them. */
export class StrokeDoc {
  private map = new Map<string, StoredStroke>()
  private subs = new Set<() => void>()
  /** Changes that a whole drawing may lack when it comes, in order, and whether one came without them. */
  private news = new Map<StrokeChange, boolean>()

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
    for (const change of this.news.keys()) {
      if (change.t === 'draw' && hasPiece(this.get(change.s.u, change.s.id)?.p ?? [], change.s.p)) continue
      this.change(change)
      this.news.set(change, true)
    }
    this.bump()
  }

  private change(change: StrokeChange): void {
    if (change.t === 'draw') return this.add(change.s)
    for (const [key, stroke] of this.map) if (takesBack(change, stroke)) this.map.delete(key)
    this.bump()
  }

  /** Until `known` settles, a whole drawing that comes may be older than the change, which is then made again. */
  apply(change: StrokeChange, known: Promise<unknown>): void {
    this.change(change)
    this.remember(change, known)
  }

  /** A piece that was drawn here is on its way. `sent` tells whether it was taken. */
  send(u: string, piece: Stroke, sent: Promise<boolean>): void {
    this.remember({ t: 'draw', s: { ...this.get(u, piece.id), ...piece, u } }, sent)
  }

  private remember(change: StrokeChange, known: Promise<unknown>): void {
    for (const old of this.news.keys())
      if (old.t === 'draw' && takesBack(change, old.s)) this.news.delete(old)
    this.news.set(change, false)
    void known.then((isTaken) => {
      // It was refused, and the drawing that came meanwhile was right to lack it.
      if (isTaken === false && change.t === 'draw' && this.news.get(change))
        this.remove(change.s.u, change.s.id)
      this.news.delete(change)
    })
  }

  /** Another drawing begins. */
  reset(): void {
    this.news.clear()
    this.clear()
  }

  /** A stroke that is here already only gets the points. */
  add(stroke: StoredStroke): void {
    const begun = this.get(stroke.u, stroke.id)
    if (!begun) return this.replace(stroke)
    // A piece may come twice: its end would be joined to its beginning.
    if (endsWith(begun.p, stroke.p)) return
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
