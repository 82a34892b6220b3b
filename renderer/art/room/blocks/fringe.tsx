import { Line, path, seriesPath } from '../../kit/index.ts'

const TASSELS = seriesPath(12, (pair) => {
  const [out, y] = [(18 * pair) / 11, 124 + 2 * pair]
  return path`M${78 - out} ${y}l-4-.6M${162 + out} ${y}l4-.6`
})

/** The tassels along both slanted sides of a rug. */
export const Fringe = (paint: { stroke: string; sw: number; o?: number }) => <Line d={TASSELS} {...paint} />
