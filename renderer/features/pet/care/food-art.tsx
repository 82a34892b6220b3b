import { type ReactNode, useId } from 'react'
import { Box, Dot, each, Line, Linear, Oval, Radial, Shape, url } from '#art/kit/index.ts'

const CHIPS = [
  [18, 18, 2.8, 17.2, 17.2, 0.9],
  [28, 16, 2.4, 27.3, 15.3, 0.8],
  [22, 26, 3.2, 21, 25, 1.1],
  [32, 27, 2.6, 31.2, 26.2, 0.8],
  [16, 31, 2.2, 15.3, 30.3, 0.7],
]
const CRUMBS = [
  [39, 39, 1.1],
  [43, 36, 0.8],
  [6, 35, 0.9],
]
const SEEDS = [
  [18, 15, 1.3, -20],
  [25, 13, 1.3, 0],
  [31, 16, 1.3, 25],
  [23, 19, 1.3, 10],
  [14, 20, 1.2, -15],
  [33, 21, 1.2, 18],
]

const biscuit = (uid: string) => (
  <>
    <Radial
      id={uid}
      cx={0.35}
      cy={0.3}
      r={0.7}
      stops={[
        [0, '#fed7aa'],
        [0.65, '#f59e0b'],
        [1, '#b45309'],
      ]}
    />
    <filter id={`${uid}shadow`} x={-0.2} y={-0.2} width={1.4} height={1.4}>
      <feDropShadow dx={0} dy={2} stdDeviation={1.5} floodOpacity={0.25} />
    </filter>
    <Oval x={24} y={41} rx={16} ry={3.5} fill="#000" o={0.2} />
    <Dot x={24} y={24} r={17} fill={url(uid)} stroke="#78350f" sw={1.5} filter={url(`${uid}shadow`)} />
    {each(CHIPS, ([x, y, r, shineX, shineY, shineR]) => (
      <>
        <Dot x={x} y={y} r={r} fill="#451a03" />
        <Dot x={shineX} y={shineY} r={shineR} fill="#78350f" />
      </>
    ))}
    {each(CRUMBS, ([x, y, r]) => (
      <Dot x={x} y={y} r={r} fill="#b45309" />
    ))}
  </>
)

const sandwich = (uid: string) => (
  <>
    <Linear id={`${uid}base`} stops={['#f59e0b', '#92400e']} />
    <Linear
      id={`${uid}top`}
      stops={[
        [0, '#fde68a'],
        [0.6, '#d97706'],
        [1, '#b45309'],
      ]}
    />
    <Oval x={24} y={42} rx={18} ry={3.5} fill="#000" o={0.22} />
    <Box x={7} y={32} w={34} h={7} r={3.5} fill={url(`${uid}base`)} stroke="#78350f" sw={1.2} />
    <Shape d="M6 30q3-4 6 0t6 0 6 0 6 0 6 0 6 0v3H6z" fill="#22c55e" stroke="#15803d" sw={1.1} />
    <Shape d="M9 28h31l-5 5-5-3.5-5.5 3.5-5.5-3.5-5 3.5z" fill="#facc15" stroke="#ca8a04" sw={0.8} />
    {each([16, 31], (x) => (
      <Oval x={x} y={26} rx={6} ry={2.8} fill="#ef4444" stroke="#b91c1c" sw={1} />
    ))}
    <Shape
      d="M7 24C7 14 14 8 24 8s17 6 17 16q0 3-3 3H10q-3 0-3-3z"
      fill={url(`${uid}top`)}
      stroke="#78350f"
      sw={1.4}
    />
    {each(SEEDS, ([x, y, rx, turn]) => (
      <Oval x={x} y={y} rx={rx} ry={0.6} turn={turn} fill="#fffbeb" o={0.9} />
    ))}
  </>
)

function banquet(uid: string) {
  const gold = { fill: url(`${uid}gold`), stroke: '#713f12' }
  return (
    <>
      <Linear id={`${uid}gold`} dir="diagonal" stops={['#fef08a', '#eab308', '#854d0e']} />
      <Linear
        id={`${uid}silver`}
        dir="diagonal"
        stops={[
          [0, '#ffffff'],
          [0.4, '#e2e8f0'],
          [0.8, '#94a3b8'],
          [1, '#475569'],
        ]}
      />
      <Oval x={24} y={42} rx={19} ry={3.5} fill="#000" o={0.25} />
      <Oval x={24} y={37} rx={20} ry={5.5} {...gold} sw={1.2} />
      <Oval x={24} y={36.5} rx={17} ry={4} fill="#fef9c3" o={0.4} />
      <Shape d="M8 35C8 21 14 13 24 13s16 8 16 22z" fill={url(`${uid}silver`)} stroke="#334155" sw={1.3} />
      <Line d="M13 32Q13 18 23 15" stroke="#fff" sw={2} o={0.75} />
      <Oval x={24} y={12} rx={3.5} ry={3} {...gold} sw={1} />
      <Line d="M24 12v1" stroke="#fef08a" sw={1} />
      <Box x={7} y={34} w={34} h={2.5} r={1.2} {...gold} sw={0.8} />
      <Line d="M21 7q-1.5-1.2 0-2.5t0-2.5M26 8q-1.5-1.2 0-2.5t0-2.5" stroke="#cbd5e1" sw={1.2} o={0.8} />
    </>
  )
}

const DRAWINGS: Record<string, (uid: string) => ReactNode> = { sanduba: sandwich, banquete: banquet }

export function FoodArt({ foodId, size = 48 }: { foodId: string; size?: number }) {
  return (
    <svg aria-hidden width={size} height={size} viewBox="0 0 48 48">
      {(DRAWINGS[foodId] ?? biscuit)(useId())}
    </svg>
  )
}
