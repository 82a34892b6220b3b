import { memo, useId } from 'react'
import { AnimTransform, At, Dot, each, Fade, Line, Oval, path, Shape, times, url } from '#art/kit/index.ts'
import { blobPath, MapDrawing, parkMiller, petalsPath, SceneryDefs } from '../scenery/index.ts'

/** One generator for the branch and then for both clumps of reeds, left before right. */
function scatterForeground() {
  const next = parkMiller(17)
  const leaves = Array.from({ length: 14 }, (_, k) => {
    const [x, y] = [372 + 8 * k + 4 * next(), 4 + 10 * next()]
    return {
      dark: blobPath(x, y, 7 + 3 * next(), 5 + 2 * next(), 80 + k, 0.25, 7),
      light: blobPath(x - 1.5, y - 1.5, 5 + 2 * next(), 3.5, 90 + k, 0.25, 7),
    }
  })
  const clump = () =>
    Array.from({ length: 14 }, (_, n) => {
      const [height, lean, delay] = [22 + 22 * next() - 1.2 * n, 4 + 8 * next(), -4 * next()]
      return {
        foot: 3.2 * n,
        delay,
        blade: path`M-1 0Q${-0.6 + 0.1 * lean} ${-0.6 * height} ${lean} ${-height}Q${1.2 + 0.4 * lean} ${-0.5 * height} 1.2 0Z`,
      }
    })
  return { leaves, clumps: [clump(), clump()] }
}
const { leaves: LEAVES, clumps: CLUMPS } = scatterForeground()

const DAISIES = [
  [8, -26],
  [18, -32],
  [30, -38],
]
const PETALS = petalsPath({ y: 0, away: 2.6, rx: 1.4, ry: 2.4 })
/** How much of the map a clump takes up. */
const CLUMP = { width: 60, height: 54 }

/** What stands before the pets. */
export const CampoForeground = memo(function CampoForeground() {
  const p = `ff${useId()}`
  return (
    <>
      <MapDrawing box={[350, 0, 130, 30]}>
        <SceneryDefs p={p} />
        <Line d="M490-6Q440 8 400 4Q380 2 364 10" stroke="#4a3220" sw={3.6} />
        {each(LEAVES, ({ dark, light }) => (
          <>
            <Shape d={dark} fill={url(`${p}leafD`)} />
            <Shape d={light} fill={url(`${p}leafM`)} />
          </>
        ))}
      </MapDrawing>
      <MapDrawing box={[0, 300 - CLUMP.height, CLUMP.width, CLUMP.height]} moves>
        <At y={300}>
          <Reeds clump={0} />
        </At>
      </MapDrawing>
      <MapDrawing box={[480 - CLUMP.width, 300 - CLUMP.height, CLUMP.width, CLUMP.height]} moves>
        <At x={470} y={300} scale={[-1, 1]}>
          <Reeds clump={1} />
        </At>
      </MapDrawing>
      <MapDrawing box={[24, 192, 92, 22]} moves>
        <CampoHen x={92} y={207} />
        <CampoHen x={104} y={210} flip color="#c9783a" delay={0.8} />
        <CampoHen x={34} y={208} color="#f1e6d0" delay={1.4} />
      </MapDrawing>
      <MapDrawing className="wld-day" moves>
        {times(10, (k) => {
          const next = parkMiller(300 + k)
          const mote = { x: 40 + 400 * next(), y: 120 + 140 * next(), r: 0.8 + 0.6 * next() }
          const age = 9 * next()
          return (
            <Dot {...mote} fill="#fff6d0" o={0.8}>
              <AnimTransform type="translate" v="0 0;14 -22" d={9} b={age} />
              <Fade v={[0, 0.8, 0.8, 0]} k={[0, 0.2, 0.8, 1]} d={9} b={age} />
            </Dot>
          )
        })}
      </MapDrawing>
    </>
  )
})

function Reeds({ clump }: { clump: number }) {
  return (
    <>
      {each(CLUMPS[clump], ({ foot, delay, blade }, n) => (
        <At x={foot}>
          <Shape d={blade} fill={n % 2 ? '#4c7a2a' : '#7aa840'}>
            <AnimTransform type="rotate" v={[0, 5, 0]} d={4} begin={delay} ease />
          </Shape>
        </At>
      ))}
      {each(DAISIES, ([x, y], at) => (
        <>
          <Line d={path`M${x - 2} 0Q${x - 1} ${y / 2} ${x} ${y}`} stroke="#5b8a34" sw={0.9} />
          <At x={x} y={y}>
            <path d={PETALS} fill={at === 1 ? '#fde68a' : '#fff'} />
            <Dot r={1.2} fill="#f59e0b" />
          </At>
        </>
      ))}
    </>
  )
}

interface HenProps {
  x: number
  y: number
  /** Looks to the left. */
  flip?: boolean
  color?: string
  /** Seconds until it first pecks. */
  delay?: number
}

export function CampoHen({ x, y, flip, color = '#f7f1e6', delay = 0 }: HenProps) {
  return (
    <At x={x} y={y} scale={flip ? [-1, 1] : undefined}>
      <Oval y={0.5} rx={4} ry={1} fill="#000" o={0.2} />
      <Line d="M-1.4-2.4V0M1-2.4V0" stroke="#e0a02a" sw={0.6} />
      <Shape d="M-4.2-5Q-6.4-7.4-5.6-10Q-4-9.6-2.6-7.4Z" fill={color} />
      <Shape
        d="M-5-6.4Q-4-8.4-1-7.6Q1.4-7.4 2.6-8.6Q4.2-6 2.6-3.8Q0.8-1.8-1.6-2Q-4.6-2.4-5-6.4Z"
        fill={color}
      />
      <Line d="M-3.4-5.6Q-2-3.4 0.4-4.6" stroke="#cfc6b4" sw={0.5} />
      <At x={2} y={-5}>
        <g>
          <AnimTransform type="rotate" v={[0, 0, 55, 0]} k={[0, 0.6, 0.75, 1]} d={2.4} begin={delay} />
          <At x={-2} y={5}>
            <Shape d="M1.2-6L2.4-7.6L4.8-6Q4-4.4 2-4Z" fill={color} />
            <Shape d="M2.6-8.2Q2.6-9.8 3.4-9.2Q3.8-10.2 4.4-9.2Q5.2-9.4 4.8-8.2Z" fill="#d6322c" />
            <Dot x={3.6} y={-7} r={1.7} fill={color} />
            <Shape d="M5-7.7L6.9-7L5-6.4Z" fill="#e8a02a" />
            <Oval x={4.9} y={-5.7} rx={0.45} ry={0.8} fill="#d6322c" />
            <Dot x={4} y={-7.3} r={0.35} fill="#1f1f1f" />
          </At>
        </g>
      </At>
    </At>
  )
}
