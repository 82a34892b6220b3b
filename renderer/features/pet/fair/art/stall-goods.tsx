import type { ReactNode } from 'react'
import { At, Box, Dot, each, Line, Oval, Shape, times } from '#art/kit/index.ts'
import type { StallTypeId } from '#shared/pet/stalls.ts'

const Crate = ({ x }: { x: number }) => (
  <>
    <Box x={x} y={74} w={28} h={14} r={1.5} fill="#b45309" />
    <Line d={`M${x + 1} 81H${x + 27}`} stroke="#78350f" sw={1} o={0.6} strokeLinecap="butt" />
  </>
)

const Apple = ({ x, y, color }: { x: number; y: number; color: string }) => (
  <>
    <Dot x={x} y={y} r={5} fill={color} />
    <Line d={`M${x} ${y - 4}q0.4-2.4 2-3`} stroke="#15803d" sw={1.4} />
    <Dot x={x - 1.8} y={y - 1.8} r={1.1} fill="#fff" o={0.6} />
  </>
)

const Flask = ({ x, scale, glass, neck }: { x: number; scale?: number; glass: string; neck: string }) => (
  <At x={x} y={86} scale={scale}>
    <Box x={-2.6} y={-20} w={5.2} h={8} fill={neck} />
    <Dot y={-8} r={8} fill={glass} />
    <Box x={-3.4} y={-23.4} w={6.8} h={4} r={1.2} fill="#78350f" />
    <Line d="M-4.6-9.6Q-4-12.4-1.6-13.2" stroke="#fff" sw={1.5} o={0.7} />
  </At>
)

/** A pot, with a stem on which the flower sits at (x, 66). */
const Pot = ({ x, color, children }: { x: number; color: string; children: ReactNode }) => (
  <>
    <Line d={`M${x} 78V66M${x} 75q4-0.6 5-4M${x} 76q-4-0.6-5-4`} stroke="#15803d" sw={1.6} />
    <Shape d={`M${x - 7} 76H${x + 7}L${x + 5} 86.4H${x - 5}Z`} fill={color} />
    <Box x={x - 8} y={74.6} w={16} h={3.4} r={1} fill={color} />
    <Box x={x - 8} y={74.6} w={16} h={3.4} r={1} fill="#fff" o={0.18} />
    <At x={x} y={65}>
      {children}
    </At>
  </>
)

const Gem = ({
  outline,
  facet,
  fill,
  edge,
  shine,
}: Record<'outline' | 'facet' | 'fill' | 'edge' | 'shine', string>) => (
  <>
    <Shape d={outline} fill={fill} stroke={edge} sw={1.2} />
    <Shape d={facet} fill={shine} />
  </>
)

/** They stand on the counter, between y 60 and 86. */
export const STALL_GOODS: Record<StallTypeId, ReactNode> = {
  frutas: (
    <>
      <Apple x={38} y={71} color="#ef4444" />
      <Apple x={49.6} y={71} color="#dc2626" />
      <Crate x={30} />
      <Shape d="M68.6 66Q70.6 77.4 84 76Q77 73 72.6 64.4Z" fill="#eab308" />
      <Shape d="M74.6 64.6Q78 75.6 91.6 73Q83.6 70.6 78.4 63Z" fill="#facc15" />
      <Line d="M70.4 65.2L69.6 63M76.4 63.8L75.8 61.6" stroke="#78350f" sw={1.6} />
      <Crate x={66} />
      <Line d="M116 66Q116 62.6 118.6 61.6" stroke="#15803d" sw={1.4} />
      {each(
        [
          [110, 68.6, '#7c3aed'],
          [116, 67.6, '#9333ea'],
          [122, 68.6, '#a855f7'],
          [113, 73.4, '#9333ea'],
          [119, 73.4, '#7c3aed'],
        ] as const,
        ([x, y, color]) => (
          <>
            <Dot x={x} y={y} r={3.6} fill={color} />
            <Dot x={x - 1.1} y={y - 1.1} r={0.8} fill="#fff" o={0.5} />
          </>
        ),
      )}
      <Crate x={102} />
    </>
  ),
  pocoes: (
    <>
      <Flask x={44} glass="#ef4444" neck="#fecaca" />
      <Flask x={80} scale={1.12} glass="#3b82f6" neck="#bfdbfe" />
      <Dot x={88.6} y={66} r={1.8} fill="#c084fc" />
      <Dot x={91} y={61.6} r={1.3} fill="#60a5fa" />
      <Flask x={116} glass="#10b981" neck="#a7f3d0" />
    </>
  ),
  flores: (
    <>
      <Pot x={44} color="#d97706">
        {times(8, (petal) => (
          <Oval y={-5} rx={2} ry={3.2} turn={[45 * petal, 0, 0]} fill="#facc15" />
        ))}
        <Dot r={3.2} fill="#78350f" />
      </Pot>
      <Pot x={80} color="#b91c1c">
        <Dot r={6.4} fill="#f43f5e" />
        <Line d="M-4.6 0.6Q-3-4.6 2-4Q5.4-2 3.6 2Q0.6 5-2.4 2.6" stroke="#be123c" sw={1.2} />
        <Dot r={1.8} fill="#be123c" />
      </Pot>
      <Pot x={116} color="#7e22ce">
        <Shape d="M-5.6-5.6L-2.6-2.6L0-6.6L2.6-2.6L5.6-5.6Q7 4.6 0 5Q-7 4.6-5.6-5.6Z" fill="#a855f7" />
        <Shape d="M0-5Q3.4 0 0 4Q-3.4 0 0-5Z" fill="#c084fc" />
      </Pot>
    </>
  ),
  doces: (
    <>
      <Dot x={40.6} y={81} r={4} fill="#f43f5e" />
      <Dot x={48} y={81} r={4} fill="#3b82f6" />
      <Dot x={44} y={74.6} r={4} fill="#10b981" />
      <Box x={34} y={67} w={20} h={19} r={3} fill="#fff" o={0.35} />
      <Box x={34} y={67} w={20} h={19} r={3} stroke="#fed7aa" sw={1.4} />
      <Box x={35.6} y={62.6} w={16.8} h={5} r={1.5} fill="#fff" stroke="#fed7aa" sw={1.2} />
      <Line d="M80 72V86" stroke="#fef08a" sw={2} />
      <Dot x={80} y={68} r={8} fill="#f43f5e" />
      <Dot x={80} y={68} r={5.4} fill="#fbbf24" />
      <Dot x={80} y={68} r={2.8} fill="#f43f5e" />
      <Shape d="M107.6 76H124.4L122 86.4H110Z" fill="#78350f" />
      <Line d="M112 77.6L113 85.6M116 77.6V85.6M120 77.6L119 85.6" stroke="#a35a2a" sw={0.9} />
      <Shape
        d="M106 77Q104.4 72.6 109 71.6Q108.6 66.6 114 66.6Q116 62.6 119 66.6Q123.6 67 123 71.6Q127.6 72.6 126 77Z"
        fill="#fb7185"
      />
      <Dot x={116} y={64} r={2.8} fill="#dc2626" />
    </>
  ),
  minerais: (
    <>
      <Gem
        outline="M44 60L51 67L49.6 85.6H38.4L37 67Z"
        facet="M44 62L46 68L45 84H40.4L39 68Z"
        fill="#22d3ee"
        edge="#0891b2"
        shine="#67e8f9"
      />
      <Gem
        outline="M72 68H88L92 74L80 86L68 74Z"
        facet="M73.6 69.6H82L79 74H70.6Z"
        fill="#ef4444"
        edge="#b91c1c"
        shine="#fca5a5"
      />
      <Gem
        outline="M109 70L116 65L124 69L126 78L121 85.6H111L106 78.6Z"
        facet="M110.6 71L116 67L118 75L109 77.6Z"
        fill="#a855f7"
        edge="#7e22ce"
        shine="#c084fc"
      />
    </>
  ),
  livros: (
    <>
      <Box x={31} y={80.6} w={26} h={5.8} r={1} fill="#dc2626" />
      <Box x={33} y={74.8} w={23} h={5.8} r={1} fill="#16a34a" />
      <Box x={32} y={69} w={22} h={5.8} r={1} fill="#eab308" />
      <Line d="M35 83.5H54M37 77.7H53M36 71.9H51" stroke="#fff" sw={0.9} o={0.6} />
      <Shape
        d="M80 71.6Q73 67.6 66 70V84Q73 81.6 80 85.6Q87 81.6 94 84V70Q87 67.6 80 71.6Z"
        fill="#fef3c7"
        stroke="#b45309"
        sw={1.3}
      />
      <Line
        d="M80 72V85M69 73.4Q73 72.4 77 74M69 77Q73 76 77 77.6M83 74Q87 72.4 91 73.4M83 77.6Q87 76 91 77"
        stroke="#78350f"
        sw={0.8}
      />
      <Box x={104} y={77} w={16} h={7} r={1} fill="#fef08a" stroke="#ca8a04" sw={1} />
      <Oval x={104} y={80.5} rx={1.8} ry={3.9} fill="#fef9c3" stroke="#ca8a04" sw={1} />
      <Dot x={113} y={80.6} r={2.2} fill="#ef4444" />
      <Shape d="M127 78Q128 66 136 61Q135.6 71 128.6 79Z" fill="#f59e0b" />
      <Shape d="M123 86.4Q121.6 79 125 78V76H131V78Q134.4 79 133 86.4Z" fill="#0f172a" />
      <Line d="M124.4 82Q124.4 80 126 79.6" stroke="#64748b" sw={1} />
    </>
  ),
  pesca: (
    <>
      <Shape d="M47 72.4Q42 66 37.6 68.6L33.6 65.6L34.6 72L34 76L38.6 75Z" fill="#0284c7" />
      <Oval x={44.6} y={71.4} rx={7.4} ry={4.6} turn={-12} fill="#38bdf8" />
      <Dot x={48.6} y={69.8} r={0.9} fill="#0c2a3d" />
      <Shape d="M34 74H54L51.6 86.4H36.4Z" fill="#78350f" stroke="#451a03" sw={1.2} />
      <Line d="M35.4 79.6H52.6" stroke="#451a03" sw={1} />
      <Shape d="M71 78L62.6 71.6V84.4Z" fill="#ea580c" />
      <Oval x={80} y={78} rx={12} ry={7} fill="#fb923c" />
      <Shape d="M76 71.6Q80 66.6 85 72.2Z" fill="#ea580c" />
      <Line d="M84.6 73.6Q82.4 78 84.6 82.4" stroke="#ea580c" sw={1.1} />
      <Dot x={88} y={76.4} r={1.4} fill="#431407" />
      <Shape d="M105 78Q104 65.6 116 64Q128 65.6 127 78Z" fill="#fed7aa" stroke="#f97316" sw={1.2} />
      <Line d="M116 66V77M110.6 68L113 77M121.4 68L119 77" stroke="#f97316" sw={0.8} o={0.7} />
      <Shape d="M104 78H128Q126.6 86.4 116 86.4Q105.4 86.4 104 78Z" fill="#fdba74" />
      <Dot x={116} y={77} r={3.8} fill="#fef08a" stroke="#eab308" sw={0.9} />
      <Dot x={114.8} y={75.8} r={1} fill="#fff" />
    </>
  ),
  brinquedos: (
    <>
      <Dot x={38} y={64.6} r={3.4} fill="#d97706" />
      <Dot x={50} y={64.6} r={3.4} fill="#d97706" />
      <Oval x={44} y={82} rx={8} ry={5.4} fill="#b45309" />
      <Dot x={35.6} y={80} r={2.8} fill="#b45309" />
      <Dot x={52.4} y={80} r={2.8} fill="#b45309" />
      <Dot x={44} y={70} r={7.8} fill="#b45309" />
      <Oval x={44} y={72.8} rx={3.8} ry={3} fill="#fef3c7" />
      <Dot x={40.8} y={68.4} r={1.1} fill="#451a03" />
      <Dot x={47.2} y={68.4} r={1.1} fill="#451a03" />
      <Oval x={44} y={71.8} rx={1.2} ry={0.9} fill="#451a03" />
      <Shape
        d="M68 74L73 76Q75 74.6 78.6 74.6Q78 72.6 78.4 70.6Q79.4 65.6 84 65.6Q89 66 89 70.6Q89 73 87.4 74.6Q91 82.6 82 83H75Q68.6 82.6 68 74Z"
        fill="#facc15"
      />
      <Shape d="M88.4 69L93.4 70.6L88.6 72.6Z" fill="#ea580c" />
      <Dot x={85.4} y={69.2} r={1} fill="#431407" />
      <Line d="M74.6 77.6Q78 81 82 78" stroke="#ca8a04" sw={1} />
      <Dot x={74.6} y={84} r={2.8} fill="#dc2626" />
      <Dot x={85.4} y={84} r={2.8} fill="#dc2626" />
      <Box x={105} y={76} w={10.4} h={10.4} r={1.4} fill="#3b82f6" />
      <Box x={116.4} y={76} w={10.4} h={10.4} r={1.4} fill="#10b981" />
      <Box x={110.6} y={65} w={10.4} h={10.4} r={1.4} fill="#f43f5e" />
      <g fill="#fff" opacity={0.75}>
        <Dot x={110.2} y={81.2} r={2} />
        <Shape d="M121.6 78.6L124 83H119.2Z" />
        <Box x={113.8} y={68.2} w={4} h={4} />
      </g>
    </>
  ),
}
