import { pickOne } from '../../random.ts'
import { DOTS_EDGES, type TableGameDifficulty } from './games.ts'

/** Boxes in a row and in a column. */
export const BOXES = 3

/** How often the machine takes a box, and how often it minds not to give one away. */
const MACHINE = { 1: { take: 0.6, safe: 0 }, 2: { take: 0.92, safe: 0.8 }, 3: { take: 0.95, safe: 0.88 } }
const HARD_BLIND_CHANCE = 0.25

type Drawn = readonly string[]

const BOX_EDGES = Array.from({ length: BOXES * BOXES }, (_, box) => {
  const [row, column] = [Math.floor(box / BOXES), box % BOXES]
  return [`h${row}${column}`, `h${row + 1}${column}`, `v${row}${column}`, `v${row}${column + 1}`]
})

const boxSides = (drawn: Drawn, box: number) => BOX_EDGES[box].filter((edge) => drawn.includes(edge)).length
const edgeBoxes = (edge: string) => [...BOX_EDGES.keys()].filter((box) => BOX_EDGES[box].includes(edge))
const givesThirdSide = (drawn: Drawn, edge: string) =>
  edgeBoxes(edge).some((box) => boxSides(drawn, box) === 2)

export const freeEdges = (drawn: Drawn): string[] => DOTS_EDGES.filter((edge) => !drawn.includes(edge))

export const boxesClosedBy = (drawn: Drawn, edge: string): number[] =>
  edgeBoxes(edge).filter((box) => boxSides(drawn, box) === 3)

const closingEdges = (drawn: Drawn) => freeEdges(drawn).filter((edge) => boxesClosedBy(drawn, edge).length)

/** How many boxes the other side could take in a row after this edge. */
function chainGivenAway(drawn: Drawn, edge: string): number {
  const after = [...drawn, edge]
  let count = 0
  for (let [next] = closingEdges(after); next; [next] = closingEdges(after)) {
    count += boxesClosedBy(after, next).length
    after.push(next)
  }
  return count
}

export function dotsMove(drawn: Drawn, difficulty: TableGameDifficulty, random: () => number): string {
  const { take, safe } = MACHINE[difficulty]
  const free = freeEdges(drawn)
  const closing = closingEdges(drawn)
  if (closing.length && random() < take) return pickOne(random, closing)
  if (difficulty === 1) return pickOne(random, free)
  const harmless = free.filter((edge) => !givesThirdSide(drawn, edge))
  if (harmless.length && random() < safe) return pickOne(random, harmless)
  if (difficulty === 2 || random() < HARD_BLIND_CHANCE) return pickOne(random, free)
  const losses = free.map((edge) => chainGivenAway(drawn, edge))
  return free[losses.indexOf(Math.min(...losses))]
}
