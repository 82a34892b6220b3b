import { AnimTransform, Dot, Line, Oval, path, Shape } from '../../kit/index.ts'

/** At the origin, swimming to the right. */
export function Fish({ color }: { color: string }) {
  return (
    <g fill={color}>
      <Oval rx={7} ry={4} />
      <Shape d="M-6 0L-12-4V4Z" />
      <Dot x={3.5} y={-1} r={1} fill="#0f172a" />
      <Shape d="M-1-3.6Q1.5-7.1 4-3.4Z" o={0.7} />
    </g>
  )
}

interface SeaweedProps {
  x: number
  heights: readonly [root: number, middle: number, tip: number]
  /** How far its two bows reach aside. */
  bow: number
  sw: number
  o: number
  /** Its place in the row, which gives it a rhythm of its own. */
  index: number
}

export function Seaweed({ x, heights: [root, middle, tip], bow, index, ...paint }: SeaweedProps) {
  const lower = path`Q${x - bow} ${Math.floor((root + middle) / 2)} ${x} ${middle}`
  const upper = path`Q${x + bow} ${(middle + tip) / 2} ${x} ${tip}`
  return (
    <Line d={`M${x} ${root}${lower}${upper}`} stroke="#4ade80" {...paint}>
      <AnimTransform
        type="rotate"
        v={[-4, 4, -4].map((angle) => [angle, x, root])}
        d={3 + (index % 3)}
        b={index}
      />
    </Line>
  )
}
