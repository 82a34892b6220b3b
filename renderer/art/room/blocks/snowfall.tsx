import { AnimTransform, each, Line, particleHash, path, seriesPath, Sliding } from '../../kit/index.ts'

interface SnowfallProps {
  /** The field that it fills; the caller clips it. */
  x: number
  y: number
  w: number
  h: number
  color: string
}

const DEPTHS = [
  { flakes: 22, size: 0.8, seconds: 13, o: 0.7 },
  { flakes: 15, size: 1.3, seconds: 9, o: 0.9 },
  { flakes: 8, size: 1.9, seconds: 6.5, o: 1 },
]

/** Each depth is one sheet of flakes, drawn twice so that it loops without a seam. */
export function Snowfall({ x, y, w, h, color }: SnowfallProps) {
  return each(DEPTHS, ({ flakes, size, seconds, o }, depth) => {
    const sheet = seriesPath(flakes, (flake) => {
      const across = x + (w * (flake + particleHash(flake, depth + 2))) / flakes
      const down = y + h * particleHash(flake, depth + 7)
      return path`M${across} ${down}h0m0 ${-h}h0`
    })
    return (
      <Sliding v="-1.5 0;1.5 0;-1.5 0" d={seconds / 2} b={depth} ease>
        <Line d={sheet} stroke={color} sw={size} o={o}>
          <AnimTransform type="translate" v={`0 0;0 ${h}`} d={seconds} />
        </Line>
      </Sliding>
    )
  })
}
