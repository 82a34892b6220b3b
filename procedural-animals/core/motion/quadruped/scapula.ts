import { Vector3 } from 'three'

/** How a shoulder blade may swing about its pivot. */
export interface ScapulaProblem {
  /** From the pivot to the shoulder as it hangs, and a quarter turn of it ahead. */
  hanging: Vector3
  turned: Vector3
  /** The wrist from the pivot, in the plane of the swing. */
  wrist: Vector3
  /** How far the arm reaches. */
  reach: number
  /** The swing that it would have, and how much that counts. */
  wanted: number
  weight: number
}

const GOLDEN = 0.6180339887

/** The swing, from −0.8 to 0.6, that best brings the wrist into the arm's reach. */
export function scapulaSearch(problem: ScapulaProblem, iterations: number): number {
  let from = -0.8
  let to = 0.6
  let a = to - GOLDEN * (to - from)
  let b = from + GOLDEN * (to - from)
  let costA = cost(problem, a)
  let costB = cost(problem, b)
  for (let at = 0; at < iterations; at++) {
    if (costA < costB) {
      to = b
      b = a
      costB = costA
      a = to - GOLDEN * (to - from)
      costA = cost(problem, a)
    } else {
      from = a
      a = b
      costA = costB
      b = from + GOLDEN * (to - from)
      costB = cost(problem, b)
    }
  }
  return (from + to) / 2
}

function cost({ hanging, turned, wrist, reach, wanted, weight }: ScapulaProblem, swing: number): number {
  const cos = Math.cos(swing)
  const sin = Math.sin(swing)
  const x = hanging.x * cos + turned.x * sin - wrist.x
  const y = hanging.y * cos + turned.y * sin - wrist.y
  const z = hanging.z * cos + turned.z * sin - wrist.z
  const excess = Math.max(0, Math.sqrt(x * x + y * y + z * z) - reach)
  return excess * excess + weight * (swing - wanted) ** 2
}
