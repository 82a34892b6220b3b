import { path, polar, polylinePath, seriesPath, Shape } from '../../kit/index.ts'

const THREADS = 5
const THREAD_ANGLE = 90 / (THREADS - 1)
const SAG = 0.88

function ringPath(radius: number): string {
  const arcs = seriesPath(THREADS - 1, (gap) => {
    const [bendX, bendY] = polar(SAG * radius, THREAD_ANGLE * (gap + 0.5))
    const [x, y] = polar(radius, THREAD_ANGLE * (gap + 1))
    return path`Q${bendX} ${bendY} ${x} ${y}`
  })
  return `M${radius} 0${arcs}`
}

/** A web in an upper left corner at the origin: `reach` is its threads' length, `rings` are radii. */
export function Cobweb({ reach, rings, o }: { reach: number; rings: readonly number[]; o: number }) {
  const threads = seriesPath(THREADS, (thread) => polylinePath([[0, 0], polar(reach, THREAD_ANGLE * thread)]))
  return <Shape d={threads + rings.map(ringPath).join('')} stroke="#e5e7eb" sw={0.35} o={o} />
}
