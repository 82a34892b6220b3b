import type { ReactNode } from 'react'
import { useId } from 'react'
import { Box, each, Line, Linear, Oval, seriesPath, Shape, url } from '#art/kit/index.ts'
import { classes } from '#core/ui/play/style.ts'
import { STALL_GOODS } from './stall-goods.tsx'
import { STALL_LOOKS, type StallLook } from './stall-looks.ts'

interface FrameProps {
  /** Its width. */
  size?: number
  className?: string
}

interface StallArtProps extends FrameProps {
  stallType: string
  stockPct?: number
  isUnderConstruction?: boolean
  constructionRemainingSec?: number
}

export function StallArt({
  stallType,
  size = 160,
  className,
  stockPct = 100,
  isUnderConstruction,
  constructionRemainingSec = 0,
}: StallArtProps) {
  if (isUnderConstruction)
    return <ConstructionSign size={size} className={className} remainingSec={constructionRemainingSec} />
  if (!Object.hasOwn(STALL_LOOKS, stallType)) return null
  const kind = stallType as keyof typeof STALL_LOOKS
  const look = STALL_LOOKS[kind]
  return (
    <StallSite size={size} className={classes(`stall-${kind}`, className)}>
      <StallFrame look={look} />
      {stockPct > 0 ? (
        <g className="stall-goods">{STALL_GOODS[kind]}</g>
      ) : (
        <Lettering y={82} size={10} color="#ef4444">
          ESGOTADO
        </Lettering>
      )}
      <Box x={52} y={100} w={56} h={22} r={3} fill={look.plate} stroke={look.plateEdge} sw={1.5} />
      <Lettering y={115} size={look.labelSize} color={look.labelColor}>
        {look.label}
      </Lettering>
    </StallSite>
  )
}

/** A click between the posts counts as well: the box under the drawing takes it. */
const StallSite = ({ size = 160, className, children }: FrameProps & { children: ReactNode }) => (
  <svg
    aria-hidden
    className={classes('stall-art', className)}
    width={size}
    height={0.9 * size}
    viewBox="0 0 160 144"
  >
    <Box w={160} h={144} fill="#000" o={0.001} pointerEvents="all" />
    <Oval x={80} y={136} rx={68} ry={8} fill="#0f172a" o={0.28} />
    {children}
  </svg>
)

interface LetteringProps {
  y: number
  size: number
  color: string
  weight?: number
  children: ReactNode
}

const Lettering = ({ y, size, color, weight = 700, children }: LetteringProps) => (
  <text x={80} y={y} textAnchor="middle" fontSize={size} fontWeight={weight} fill={color}>
    {children}
  </text>
)

const SCALLOPS = `${seriesPath(5, (at) => `M${14 + 24 * at} 58q12 8 24 0z`)}M134 58q6 6 12 0z`

const StallFrame = ({ look }: { look: StallLook }) => (
  <>
    <Box x={24} y={60} w={8} h={74} r={2} fill={look.post} />
    <Box x={128} y={60} w={8} h={74} r={2} fill={look.post} />
    <Box x={20} y={86} w={120} h={48} r={4} fill={look.counter} stroke={look.counterEdge} sw={2} />
    <g fill={look.board} opacity={look.boardOpacity}>
      <Box x={26} y={94} w={108} h={6} r={2} />
      <Box x={26} y={112} w={108} h={6} r={2} />
    </g>
    {/* Behind the awning's bowed edge, or a gap would show above the scallops. */}
    <Shape d="M18 58L20 50H140L142 58Z" fill={look.valance} />
    <Shape d="M12 28Q80 20 148 28L142 58Q80 52 18 58Z" fill={look.awning} />
    <g fill={look.band} opacity={look.label === 'POÇÕES' ? 0.85 : 0.9}>
      <Shape d="M34 25.9Q48 24.7 62 24.2L66 55.2Q52 55.5 37 56.4Z" />
      <Shape d="M98 24.2Q112 24.7 126 25.9L123 56.4Q108 55.5 94 55.2Z" />
    </g>
    <Shape d={SCALLOPS} fill={look.valance} />
  </>
)

/** A stall that is still being built. */
export function ConstructionSign({
  size,
  remainingSec = 60,
  className,
}: FrameProps & { remainingSec?: number }) {
  const wood = `${useId()}scaffoldWood`
  return (
    <StallSite size={size} className={classes('stall-construction', className)}>
      <Linear id={wood} stops={['#d97706', '#92400e']} />
      <Oval x={40} y={132} rx={14} ry={4} fill="#fde68a" o={0.7} />
      <Oval x={120} y={133} rx={16} ry={4} fill="#fde68a" o={0.7} />
      <Line d="M30 62L76 118M76 62L30 118M84 62L130 118M130 62L84 118" stroke="#78350f" sw={3} />
      {each([22, 76, 130], (x) => (
        <Box x={x} y={44} w={8} h={90} fill={url(wood)} stroke="#78350f" sw={1} />
      ))}
      {each(
        [
          [58, 6],
          [86, 6],
          [118, 8],
        ],
        ([y, h]) => (
          <Box x={16} y={y} w={128} h={h} r={1} fill="#b45309" stroke="#78350f" sw={1} />
        ),
      )}
      <Line d="M46 134L54 117M54 134L46 117" stroke="#78350f" sw={2} />
      <Box x={44} y={115} w={14} h={3} r={0.6} fill="#ca8a04" />
      <Shape d="M45 115L47.6 111.6H60L57 115Z" fill="#94a3b8" />
      <Line d="M136 126L141 116" stroke="#94a3b8" sw={1.8} />
      <Shape d="M128 125H138L136.6 134.6H129.4Z" fill="#64748b" stroke="#334155" sw={1} />
      <g className="stall-construction-sign">
        <Line d="M56 91V95M104 91V95" stroke="#451a03" sw={1.4} />
        <Box x={46} y={93} w={68} h={24} r={3} fill="#fef3c7" stroke="#92400e" sw={1.8} />
        <Oval x={49.6} y={96.4} rx={1} ry={1} fill="#78350f" />
        <Oval x={110.4} y={96.4} rx={1} ry={1} fill="#78350f" />
        <Lettering y={105} size={8.5} weight={900} color="#78350f">
          🔨 EM OBRAS
        </Lettering>
        <Lettering y={114} size={7.5} color="#b45309">
          {remainingSec > 0 ? `${remainingSec}s restantes` : 'Finalizando…'}
        </Lettering>
      </g>
    </StallSite>
  )
}
