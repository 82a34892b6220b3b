import {
  At,
  Box,
  Dot,
  each,
  Line,
  Oval,
  path,
  type Point,
  seriesPath,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'
import { blobPath, type Painted, parkMiller, SoftShadow } from '../scenery/index.ts'

export function CampoYardProps({ p }: Painted) {
  return (
    <>
      <HayBale p={p} x={170} y={150} r={9} />
      <HayBale p={p} x={188} y={152} r={8} />
      <At x={196} y={186}>
        <SoftShadow p={p} x={-2} y={1.4} w={14} h={2} />
        <Line d="M-7-6L-14-8.4M-6-3.4L-13-5.4M-6-2L-7.4 1.4" stroke="#7a5532" sw={1.2} />
        <Shape d="M-9.4-8Q-6-12.6-2-11Q2-12.6 5.4-8Z" fill={url(`${p}hay`)} />
        <Shape d="M-10-8H6L3-2H-8Z" fill="#5d7f9a" />
        <Shape d="M-10-8H-4L-4.6-2H-8Z" fill="#8fb0c8" o={0.6} />
        <Dot x={5} y={-1} r={2.6} fill="#3b3b3b" />
        <Dot x={5} y={-1} r={1} fill="#9a9a9a" />
      </At>
      <MilkChurn p={p} x={208} y={178} />
      <MilkChurn p={p} x={222} y={181} />
    </>
  )
}

function HayBale({ p, x, y, r }: Painted & { x: number; y: number; r: number }) {
  return (
    <>
      <SoftShadow p={p} x={x} y={y + 1} w={2.2 * r} h={2.6} />
      <At x={x} y={y - 0.9 * r}>
        <Oval rx={0.9 * r} ry={r} fill={url(`${p}hay`)} />
        <At x={-0.55 * r}>
          <Oval rx={0.42 * r} ry={0.9 * r} fill="#e6c26a" stroke="#b58a34" sw={0.5} />
          <At scale={r / 9}>
            <Line
              d="M0 0.6Q1.2-0.8 0-2.2Q-1.8-2.4-2 0.6Q-1.6 4.2 0.4 4.2Q2.6 3.4 2.6-0.6Q2-5.4-0.4-5.6"
              stroke="#b58a34"
              sw={0.5}
            />
          </At>
        </At>
      </At>
    </>
  )
}

function MilkChurn({ p, x, y }: Painted & { x: number; y: number }) {
  return (
    <At x={x} y={y}>
      <SoftShadow p={p} x={0} y={0} w={10} />
      <Box x={-4.5} y={-12} w={9} h={12} r={1.6} fill="#f3efe4" />
      <Box x={-3.4} y={-11.4} w={3} h={10.8} r={1} fill="#fff" o={0.6} />
      <Line d="M-4.5-8H4.5M-4.5-4H4.5" stroke="#c9c0ac" sw={0.6} strokeLinecap="butt" />
      <Box x={-5.6} y={-13.8} w={11.2} h={2.6} r={1} fill="#b58a5a" />
      <Box x={-1.4} y={-2.4} w={2.8} h={0.9} r={0.4} fill="#5a5348" />
    </At>
  )
}

const SOIL_ROWS = [160, 168, 176, 184]
const PUMPKINS = [
  [40, 190, 5],
  [64, 192, 4],
  [150, 189, 4.5],
  [176, 192, 5.5],
]

export function CampoField({ p }: Painted) {
  const next = parkMiller(9)
  return (
    <>
      <Shape d="M8 156L200 154L204 194L4 196Z" fill="#6a8d3c" />
      {each(SOIL_ROWS, (t, n) => {
        const top = path`M${10 - n} ${t + 3}Q105 ${t - 0.6} ${200 + n} ${t + 2}`
        return (
          <>
            <Shape d={path`${top}V${t + 6}Q105 ${t + 3.4} ${10 - n} ${t + 7}Z`} fill={url(`${p}soil`)} />
            <Line d={top} stroke="#9a6e44" sw={0.6} />
          </>
        )
      })}
      {times(11, (k) => (
        <>
          <Shape d={blobPath(70 + 12 * k, 162.4, 3.6, 2.6, k + 3, 0.2, 7)} fill="#7cbf5a" />
          <Shape d={blobPath(69.4 + 12 * k, 161.6, 1.8, 1.2, k + 4, 0.2, 6)} fill="#c3e598" />
        </>
      ))}
      <Line
        d={seriesPath(16, (k) => `M${14 + 11 * k} 173q-0.4-3-3-3.6M${14 + 11 * k} 173q0.6-3.2 3-4`)}
        stroke="#4f9a3a"
        sw={1}
      />
      {times(7, (k) => (
        <CornStalk x={16 + 8 * k} top={146 + 4 * next()} />
      ))}
      {each(PUMPKINS, ([x, y, s]) => (
        <Pumpkin x={x} y={y} s={s} />
      ))}
      <Scarecrow p={p} />
    </>
  )
}

const CornStalk = ({ x, top }: { x: number; top: number }) => (
  <>
    <Line d={path`M${x} 166V${top}`} stroke="#8aa34a" sw={1.4} />
    <Line
      d={path`M${x} 162q-1.6 -4 -4.4 -3.6M${x} 159q1.8 -4.4 4.4 -3.4M${x} ${top + 5}q-1.4 -4 -4 -3.6`}
      stroke="#6f9a3a"
      sw={1.2}
    />
    <Oval x={x + 1.4} y={156} rx={1.2} ry={2.6} fill="#f2cf5a" />
  </>
)

const Pumpkin = ({ x, y, s }: Record<'x' | 'y' | 's', number>) => (
  <>
    <Oval x={x + 1} y={y + 1} rx={1.2 * s} ry={0.4 * s} fill="#000" fillOpacity={0.18} />
    <Oval x={x} y={y - 0.55 * s} rx={1.1 * s} ry={0.8 * s} fill="#e07b25" />
    <Line
      d={path`M${x - 0.3 * s} ${y - 1.3 * s}Q${x - 0.75 * s} ${y - 0.55 * s} ${x - 0.3 * s} ${y + 0.2 * s}M${x + 0.3 * s} ${y - 1.3 * s}Q${x + 0.75 * s} ${y - 0.55 * s} ${x + 0.3 * s} ${y + 0.2 * s}`}
      stroke="#b9561a"
      sw={0.6}
    />
    <Oval x={x - 0.4 * s} y={y - 0.9 * s} rx={0.3 * s} ry={0.2 * s} fill="#ffb469" fillOpacity={0.7} />
    <Line
      d={path`M${x} ${y - 1.3 * s}q${-0.1 * s} ${-0.5 * s} ${0.3 * s} ${-0.6 * s}q${0.5 * s} 0 ${0.3 * s} ${0.35 * s}`}
      stroke="#5f7a2e"
      sw={0.9}
    />
  </>
)

const Scarecrow = ({ p }: Painted) => (
  <At x={122} y={184}>
    <SoftShadow p={p} x={0} y={0} w={14} />
    <Line d="M0 0V-30" stroke="#7a5532" sw={2} />
    <Line d="M-13-22H13" stroke="#7a5532" sw={1.8} />
    <Line
      d="M-11-22l-4.6-2M-11-22l-5 0.4M-11-22l-4.4 2.6M11-22l4.6-2M11-22l5 0.4M11-22l4.4 2.6"
      stroke="#e8c45a"
      sw={0.8}
    />
    <Shape d="M-9-24Q0-25.6 9-24L11.4-20L7.4-18.6L7-9Q0-8-7-9L-7.4-18.6L-11.4-20Z" fill="#4f7aa8" />
    <Shape d="M-9-24Q-5-25-2-25L-2.6-8.5L-7-9L-7.4-18.6L-11.4-20Z" fill="#7aa0c8" o={0.6} />
    <Box x={1.6} y={-15} w={3} h={3} fill="#c8432f" stroke="#f3d27a" sw={0.3} strokeDasharray="0.7 0.5" />
    <Dot y={-30} r={4.6} fill="#ead39a" />
    <Line
      d="M-2.4-31.6l1.4 1.4M-1-31.6l-1.4 1.4M1-31.6l1.4 1.4M2.4-31.6l-1.4 1.4M-2-28.2Q0-26.8 2-28.2"
      stroke="#5a3d24"
      sw={0.7}
    />
    <Oval y={-33.4} rx={7.6} ry={1.7} fill="#b48a3e" />
    <Shape d="M-4.2-33.6Q-4-38.6 0-38.8Q4-38.6 4.2-33.6Q0-32.6-4.2-33.6Z" fill="#b48a3e" />
    <Line d="M-4.2-34.6Q0-33.6 4.2-34.6" stroke="#8f2b1c" sw={1.2} strokeLinecap="butt" />
  </At>
)

const POSTS = [4, 26, 48, 70, 92, 114, 132, 170, 186, 202, 218]
const RUNS: Point[] = [
  [-4, 132],
  [170, 224],
]
const CONES: Point[] = [
  [176, 206],
  [184, 208],
]

/** It closes the farmyard off, but for the gate that leads to the farm. */
export function CampoFence({ p }: Painted) {
  const wood = url(`${p}fence`)
  return (
    <>
      <g fill="#2c4a17" opacity={0.25}>
        <Box x={-4} y={200} w={136} h={4} r={2} />
        <Box x={170} y={200} w={52} h={4} r={2} />
      </g>
      <g stroke={wood}>
        {each([187, 195], (y) =>
          each(RUNS, ([from, to]) => (
            <Line d={`M${from} ${y}Q${(from + to) / 2} ${y + 2.4} ${to} ${y}`} sw={2.4} />
          )),
        )}
      </g>
      {each(POSTS, (x) => (
        <>
          <Shape d={path`M${x - 1.8} 201V181L${x} 179.4L${x + 1.8} 181V201Z`} fill={wood} />
          <Line d={path`M${x - 1.1} 182V200`} stroke="#e2c08e" sw={0.6} strokeOpacity={0.7} />
        </>
      ))}

      <Line d="M135 184L167 199" stroke={wood} sw={2} />
      {each([184, 192, 199], (y) => (
        <Box x={134} y={y - 1.1} w={34} h={2.2} r={1} fill={wood} />
      ))}
      <Line d="M132 201V181M170 201V181" stroke="#6b4a2a" sw={3} />

      <At x={126} y={206}>
        <Oval y={0.4} rx={9} ry={1.2} fill="#000" fillOpacity={0.18} />
        <Line d="M-5.4 0V-6M5.4 0V-6" stroke="#7a5532" sw={1.2} />
        <Box x={-8} y={-8} w={16} h={3} r={0.5} fill="#f8fafc" />
        <Line
          d="M-5.6-5.3l1.4-2.4M-0.7-5.3l1.4-2.4M4.2-5.3l1.4-2.4"
          stroke="#e8462c"
          sw={1.6}
          strokeLinecap="butt"
        />
      </At>
      {each(CONES, ([x, y]) => (
        <At x={x} y={y}>
          <Oval rx={3.4} ry={1} fill="#000" o={0.2} />
          <Shape d="M-3 0Q0 0.8 3 0L0.7-8H-0.7Z" fill="#f97316" />
          <Shape d="M-1.9-3H1.9L1.5-4.6H-1.5Z" fill="#fff" />
        </At>
      ))}
    </>
  )
}
