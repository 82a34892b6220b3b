import { At, Dot, each, Glow, Line, Oval, Shape } from '../../kit/index.ts'
import { Star } from '../species/pieces.tsx'
import { BASE_Y, dropPath, Droplets, DROPS } from '../species/slime.tsx'
import { BlobPattern, Sheen, type BackInput } from './body.tsx'

export function slime(input: BackInput) {
  const { B, stage, uid } = input
  const shape = Math.min(stage, 2)
  const { half, top, opacity, drip, shine } = DROPS[shape]
  const middle = (top + BASE_Y) / 2 + 8
  const drop = dropPath(stage)
  return (
    <At x={60} y={BASE_Y} scale={1 + 0.08 * stage}>
      <At x={-60} y={-BASE_Y}>
        <Shape d={`${drop}M32 104q3 ${shape ? 8 : 6} 6 0z${drip}`} fill={B} o={opacity} />
        <Core {...input} />
        <BlobPattern
          input={input}
          dots={[
            [48, middle - 6],
            [71, middle],
            [58, middle + 12],
          ]}
          r={3.4}
          stripes={[
            [0.62 * half, middle - 6],
            [0.62 * half, middle + 2],
          ]}
          stars={[
            [48, middle - 4, 3.4],
            [72, middle + 4, 2.8],
            [58, middle + 14, 2.2],
          ]}
          o={0.7}
        />
        <Sheen uid={uid} d={drop} />
        <Oval {...shine} turn={-30} fill="#fff" o={0.5} />
        {each(
          [
            [76, -8, 2.2],
            [80, 4, 1.4],
            [46, 12, 1.6],
          ],
          ([x, dy, r]) => (
            <Dot x={x} y={middle + dy} r={r} fill="#fff" o={0.28} />
          ),
        )}
        {shape === 2 && (
          <>
            <Droplets fill={B} />
            {!input.hatted && <Crown />}
          </>
        )}
      </At>
    </At>
  )
}

/** What shows through the jelly. */
function Core({ A, L, stage }: BackInput) {
  if (stage === 0) return <Oval x={60} y={88} rx={9} ry={7} fill={A} o={0.22} />
  if (stage === 1)
    return (
      <>
        <Dot x={60} y={88} r={7} fill={A} o={0.34} />
        <Dot x={63} y={86} r={2} fill="#fff" o={0.35} />
      </>
    )
  return (
    <>
      <Shape d="M14 98Q14 96 17 96.4Q60 102 103 96.4Q106 96 106 98L107 104H13Z" fill={A} o={0.7} />
      <g opacity={0.7}>
        <Glow>
          <Star x={60} y={88} r={8.5} fill={L} />
          <Dot x={60} y={88} r={3} fill="#fff" />
        </Glow>
      </g>
    </>
  )
}

const Crown = () => (
  <>
    <Shape d="M42 42L45 28L53 34L60 24L67 34L75 28L78 42Z" fill="#facc15" stroke="#b45309" sw={1.2} />
    <Line d="M43 40H77" stroke="#b45309" sw={1} />
    <Line d="M45 36.5Q60 39 75 36.5" stroke="#fde68a" sw={1} />
    <Dot x={45} y={28} r={1.7} fill="#fde68a" />
    <Dot x={60} y={24} r={2} fill="#fde68a" />
    <Dot x={75} y={28} r={1.7} fill="#fde68a" />
    <Dot x={60} y={39} r={2.4} fill="#3b82f6" />
  </>
)
