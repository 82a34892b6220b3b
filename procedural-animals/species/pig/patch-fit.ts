/**
 * Plane geometry and fitting for the ear's patches. `leastSquares` fits a patch's curve and its
 * thickness, and `pushEdges` widens its outline so that neighbours overlap. Both leave their
 * inputs unchanged.
 */
type Point = readonly [x: number, y: number]

/** The coefficients with which the rows' sums come nearest to the values. */
export function leastSquares(rows: readonly (readonly number[])[], values: readonly number[]): number[] {
  const unknowns = Array.from(rows[0].keys())
  // Normal equations: one row per unknown, with the right-hand side as an extra last column.
  // `rows` must hold at least one row.
  const matrix = unknowns.map((a) => {
    const sums = Array.from({ length: unknowns.length + 1 }, () => 0)
    rows.forEach((row, at) => {
      for (const b of unknowns) sums[b] += row[a] * row[b]
      sums[unknowns.length] += row[a] * values[at]
    })
    return sums
  })
  for (const column of unknowns) {
    // The largest entry left in the column becomes the pivot, which keeps rounding errors small
    // and avoids dividing by a zero that a swap can cure.
    let pivot = column
    for (let row = column + 1; row < matrix.length; row++) {
      if (Math.abs(matrix[row][column]) > Math.abs(matrix[pivot][column])) pivot = row
    }
    const main = matrix[pivot]
    matrix[pivot] = matrix[column]
    matrix[column] = main
    for (const row of matrix) {
      if (row === main) continue
      const factor = row[column] / (main[column] || 1e-30)
      for (let at = column; at < row.length; at++) row[at] -= factor * main[at]
    }
  }
  return matrix.map((row, at) => row.at(-1)! / (row[at] || 1e-30))
}

/** Moves each edge of a polygon outward by its own distance; the first runs from the first point to the second. */
export function pushEdges(points: readonly Point[], distances: readonly number[]): Point[] {
  const next = (at: number) => points[(at + 1) % points.length]
  // Twice the signed area; its sign tells the winding, so outlines of a mirrored ear are pushed
  // outward too.
  const area = points.reduce((sum, [x, y], at) => sum + x * next(at)[1] - next(at)[0] * y, 0)
  const outward = area > 0 ? 1 : -1
  const edges = points.map(([x, y], at) => {
    const [toX, toY] = next(at)
    const length = Math.hypot(toX - x, toY - y) || 1
    const dx = (toX - x) / length
    const dy = (toY - y) / length
    const by = outward * distances[at]
    return { x: x + by * dy, y: y - by * dx, dx, dy }
  })
  // Each corner is where its two moved edges meet, so order and count stay. A unit square pushed
  // by 0.1 all round has its corner (0, 0) go to (−0.1, −0.1).
  return edges.map((edge, at) => {
    const before = edges.at(at - 1)!
    const cross = before.dx * edge.dy - before.dy * edge.dx
    // Parallel neighbours have no single crossing; the moved edge's own start serves.
    if (Math.abs(cross) < 1e-9) return [edge.x, edge.y]
    const along = ((edge.x - before.x) * edge.dy - (edge.y - before.y) * edge.dx) / cross
    return [before.x + along * before.dx, before.y + along * before.dy]
  })
}
