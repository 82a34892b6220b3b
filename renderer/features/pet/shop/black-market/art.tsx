import { useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import {
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  path,
  Radial,
  Shape,
  times,
  url,
} from '#art/kit/index.ts'

const DOORWAY = 'M14 104V48a24 24 0 0 1 48 0V104z'
const AWNING_SCALLOPS = 12

export function MarketBackdrop() {
  const uid = useId()
  return (
    <ArtSvg className="market-backdrop" pace={15} viewBox="0 0 240 150" preserveAspectRatio="none">
      <Linear
        id={`${uid}-wall`}
        stops={[
          [0, '#090d16'],
          [0.6, '#131c2e'],
          [1, '#1e293b'],
        ]}
      />
      <Linear id={`${uid}-floor`} stops={['#1e293b', '#0f172a']} />
      <Radial id={`${uid}-door`} stops={glowStops('#7c3aed', 0.22)} />
      <Radial id={`${uid}-lamp`} stops={glowStops('#fbbf24', 0.45)} />
      <Box w={240} h={104} fill={url(`${uid}-wall`)} />
      <g fill="#1e293b" opacity={0.55}>
        {times(7, (row) =>
          times(8, (n) => <Box x={32 * n - 14 * (row % 2) + 2} y={15 * row + 2} w={28} h={11} r={1.5} />),
        )}
      </g>
      <Shape d={DOORWAY} fill="#060911" stroke="#334155" sw={2} />
      <Shape d={DOORWAY} fill={url(`${uid}-door`)} />
      <Box x={78} y={18} w={26} h={16} r={1.5} fill="#060911" stroke="#334155" sw={1.5} />
      <Line d="M84 18V34M91 18V34M98 18V34" stroke="#475569" sw={1.2} />
      <Box y={104} w={240} h={46} fill={url(`${uid}-floor`)} />
      <Box y={102} w={240} h={3} fill="#090d16" />
      <g stroke="#090d16" strokeWidth={0.8} opacity={0.6}>
        <Line d="M0 114H240M0 126H240M0 140H240" />
        {each([24, 58, 92, 128, 164, 202], (x) => (
          <Line d={path`M${x} 104L${x + 0.25 * (x - 120)} 150`} />
        ))}
      </g>
      <Stall />
      <Dot x={116} y={28} r={34} fill={url(`${uid}-lamp`)}>
        <Fade v={[1, 0.75, 0.95, 0.65, 1]} d={2.8} />
      </Dot>
      <Line d="M116 0V18M110 18H122" stroke="#475569" sw={1.4} />
      <Shape d="M112 19H120L122.5 30H109.5z" fill="#fbbf24" stroke="#78350f" sw={0.8} />
    </ArtSvg>
  )
}

function Stall() {
  const scallops = `q${57 / AWNING_SCALLOPS} 6 ${114 / AWNING_SCALLOPS} ${-6 / AWNING_SCALLOPS}`
  return (
    <>
      <Oval x={181} y={109} rx={55} ry={6} fill="#020617" o={0.55} />
      {each([130, 226], (x) => (
        <Box x={x - 2} y={28} w={4} h={78} fill="#3f2716" />
      ))}
      <Shape d="M122 24 236 16 232 34 118 40z" fill="#4c1d3d" />
      {each([0.1, 0.33, 0.56, 0.79], (at) => (
        <Shape
          d={path`M${122 + 114 * at} ${24 - 8 * at}l12 -0.84L${130 + 114 * at} ${39.4 - 6 * at}l-12 0.6z`}
          fill="#2e1025"
        />
      ))}
      <Shape d={`M118 40${scallops.repeat(AWNING_SCALLOPS)}z`} fill="#ca8a04" />
      <Box x={126} y={80} w={24} h={25} r={1} fill="#452715" />
      <Line d="M126 88H150M126 97H150M127 104 149 81" stroke="#24130a" sw={1} />
      <Box x={144} y={86} w={76} h={22} r={1.5} fill="#1e1b2e" />
      <Shape d="M142 85H222V94Q202 102 182 95 162 102 142 94z" fill="#3b1730" />
      <Box x={152} y={79} w={3.5} h={7} r={0.6} fill="#fef3c7" />
      <Oval x={153.7} y={76.5} rx={1.4} ry={2.6} fill="#fbbf24">
        <Fade v={[1, 0.55, 0.9, 0.7, 1]} d={1.1} />
      </Oval>
      <Shape d="M204 86Q204 78 210 78T216 86z" fill="#854d0e" />
      <Dot x={210} y={83} r={1.2} fill="#facc15" />
    </>
  )
}

export function MerchantArt({ size = 110, talking }: { size?: number; talking?: boolean }) {
  return (
    <svg aria-hidden width={size} height={(size * 90) / 80} viewBox="0 0 80 90">
      <Oval x={42} y={84} rx={24} ry={4.5} fill="#020617" o={0.65} />
      <Shape
        d="M28 28H52Q60 33 62 50L67 83Q41 87 15 83L19 50Q21 33 28 28z"
        fill="#18181b"
        stroke="#09090b"
        sw={1.2}
      />
      <Shape d="M37 35H43L51 84Q41 85.5 31 84z" fill="#231326" />
      <Line d="M25 54 22 81M56 46 61 81M41 44V83" stroke="#3f3f46" sw={0.8} o={0.7} />
      <Shape d="M24 36Q17 52 23 58L33 60 34 52 28 50 30 39z" fill="#27272a" stroke="#09090b" sw={0.8} />
      <Oval x={35} y={56} rx={4} ry={3} fill="#3f3f46" />
      <Shape d="M25 29Q40 35 55 29L57 34Q40 41 23 34z" fill="#27272a" />
      <Shape d="M21 28Q22 9 40 4 58 9 59 28 51 33 40 33T21 28z" fill="#18181b" stroke="#3f3f46" sw={0.7} />
      <Shape d="M27 28Q28 15 40 12 52 15 53 28 47 33 40 33T27 28z" fill="#050508" />
      <Dot x={40} y={35} r={3} fill="#ca8a04" />
      <Shape d="M31 23.5H49Q48 33.5 40 33.5T31 23.5z" fill="#bfa084" />
      <Box x={30.5} y={23} w={19} h={3} fill="#050508" o={0.6} />
      {talking ? (
        <Oval x={40} y={29.6} rx={3.6} ry={1.2} fill="#271715" stroke="#451a1c" sw={0.7} />
      ) : (
        <Line d="M35.5 29.5Q40 27.8 44.5 29.5" stroke="#271715" sw={1.8} />
      )}
      <Line d="M38.5 31.4H41.5" stroke="#8c6d53" sw={0.7} />
    </svg>
  )
}
