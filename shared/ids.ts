/** Orders ids as integers. They have no leading zeros, so the longer one is the greater. Never throws. */
export function compareIds(a: string | null | undefined, b: string | null | undefined): number {
  const [left, right] = [a ?? '', b ?? '']
  if (left.length !== right.length) return left.length - right.length
  return left < right ? -1 : left > right ? 1 : 0
}

export function newerId<A extends string | null>(a: A, b: A): A {
  return compareIds(a, b) > 0 ? a : b
}
