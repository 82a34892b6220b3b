import type { ReactNode } from 'react'
import { Box, Dot, each, Line, Oval, Shape } from '#art/kit/index.ts'

function ShopArt({ size, children }: { size: number; children: ReactNode }) {
  return (
    <svg aria-hidden width={size} height={size} viewBox="0 0 64 64">
      {children}
    </svg>
  )
}

export function RoomExpandIcon({ size = 56 }: { size?: number }) {
  return (
    <ShopArt size={size}>
      <Box x={14} y={14} w={36} h={22} r={2} fill="#6366f1" stroke="#312e81" sw={2} />
      <Shape d="M14 36H50L58 52H6z" fill="#d6a36a" stroke="#7c4a1e" sw={2} />
      <Line d="M18 44H46" stroke="#7c4a1e" sw={1} o={0.4} />
      <Line d="M11 25H4m3-3-3 3 3 3M53 25h7m-3-3 3 3-3 3M32 54v4m-3-2 3 3 3-3" stroke="#facc15" sw={2.4} />
    </ShopArt>
  )
}

export function StoreyIcon({ size = 56 }: { size?: number }) {
  return (
    <ShopArt size={size}>
      <Box x={14} y={10} w={36} h={20} r={2} fill="#a5b4fc" stroke="#312e81" sw={2} strokeDasharray="4 3" />
      <Box x={14} y={30} w={36} h={26} r={2} fill="#6366f1" stroke="#312e81" sw={2} />
      {each([20, 35], (x) => (
        <Box x={x} y={36} w={9} h={9} r={1} fill="#fde68a" />
      ))}
      <Line d="M32 26V14m-5 5 5-5 5 5" stroke="#facc15" sw={3} />
    </ShopArt>
  )
}

const BOXES: Record<string, ReactNode> = {
  papelao: (
    <>
      <Shape d="M10 25 3 14l21-3 8 14zM54 25l7-11-21-3-8 14z" fill="#c88d55" stroke="#5c3a1e" sw={2} />
      <Box x={10} y={24} w={44} h={32} r={3} fill="#b47b44" stroke="#5c3a1e" sw={2} />
      <Box x={28} y={24} w={8} h={16} fill="#fde68a" o={0.85} />
      <Box x={16} y={43} w={14} h={7} r={1} fill="#fef3c7" stroke="#78350f" sw={1} />
      <Line d="M19 46.5h8" stroke="#78350f" sw={1} />
    </>
  ),
  reformas: (
    <>
      <Box x={9} y={24} w={46} h={32} r={4} fill="#0f766e" stroke="#134e4a" sw={2} />
      <Box x={6} y={17} w={52} h={9} r={3} fill="#14b8a6" stroke="#134e4a" sw={2} />
      <Line d="M15 28V54M49 28V54" stroke="#5eead4" sw={2} o={0.3} />
      <Box x={22} y={31} w={16} h={6} r={2} fill="#facc15" />
      <Line d="M38 34h3v6h-8v6" stroke="#fef08a" sw={2} />
      <Box x={31} y={45} w={4} h={7} r={1.5} fill="#f59e0b" />
    </>
  ),
  dourada: (
    <>
      <Box x={9} y={24} w={46} h={32} r={4} fill="#eab308" stroke="#713f12" sw={2} />
      <Box x={6} y={16} w={52} h={10} r={3} fill="#facc15" stroke="#713f12" sw={2} />
      <Box x={29} y={17} w={6} h={38} fill="#dc2626" />
      <Box x={10} y={35.5} w={44} h={5} fill="#dc2626" />
      <Box x={27} y={33} w={10} h={10} r={2} fill="#fef9c3" stroke="#713f12" sw={1.2} />
      <Line d="M14 20H24" stroke="#fff" sw={2} o={0.7} />
    </>
  ),
}

export function SurpriseBoxArt({ box = 'papelao', size = 74 }: { box?: string; size?: number }) {
  return <ShopArt size={size}>{BOXES[box] ?? BOXES.papelao}</ShopArt>
}

export function PetResetIcon({ size = 54 }: { size?: number }) {
  return (
    <ShopArt size={size}>
      <Shape
        d="M32 13C41 13 49 26 49 37S41.5 54 32 54 15 48 15 37 23 13 32 13z"
        fill="#a78bfa"
        stroke="#4c1d95"
        sw={2}
      />
      <Oval x={26} y={26} rx={4} ry={7} turn={-18} fill="#ede9fe" o={0.65} />
      <Dot x={37} y={36} r={3} fill="#ddd6fe" o={0.7} />
      <Dot x={25} y={42} r={2.3} fill="#ddd6fe" o={0.7} />
      <Line
        d="M12 22C17 6 38 1 51 12m-1-7 1 7-7 .5M52 44C47 60 26 65 13 54m1 7-1-7 7-.5"
        stroke="#38bdf8"
        sw={2.8}
      />
    </ShopArt>
  )
}

export function PotionArt({ size }: { size: number }) {
  return (
    <ShopArt size={size}>
      <Shape
        d="M27 20H37V26L47 45Q51 56 40 56H24Q13 56 17 45L27 26z"
        fill="#10b981"
        stroke="#065f46"
        sw={2}
      />
      <Box x={26} y={14} w={12} h={6} r={1.5} fill="#059669" stroke="#065f46" sw={2} />
      <Line d="M20 45q6-4 12-1t12 0" stroke="#a7f3d0" sw={2.5} />
      <Dot x={28} y={40} r={2.5} fill="#ecfdf5" />
      <Dot x={36} y={34} r={1.8} fill="#ecfdf5" />
    </ShopArt>
  )
}
