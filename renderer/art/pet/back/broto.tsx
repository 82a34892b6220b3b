import { At, Dot, each, Glow, Line, Oval, path, Shape, times, url } from '../../kit/index.ts'
import { DARK_LEAF, LEAF, LitLeaves } from '../species/broto.tsx'
import { Pair } from '../species/pieces.tsx'
import { BlobPattern, SHADOW_INK, type BackInput } from './body.tsx'

const STEM = '#15803d'

const [CENTRE_Y, HALF_WIDTH, HALF_HEIGHT] = [80, 34, 30]
const BODY = { x: 60, y: CENTRE_Y, rx: HALF_WIDTH, ry: HALF_HEIGHT }

export function broto(input: BackInput) {
  const { B, L, stage, uid } = input
  return (
    <>
      {stage >= 2 && <LitLeaves tips={L} />}
      <Pair>
        <Oval x={74} y={109} rx={8} ry={3.6} fill={STEM} />
      </Pair>
      <Line d="M60 56V36" stroke={STEM} sw={3.4} />
      <Oval {...BODY} fill={B} />
      <Oval {...BODY} fill={url(`sh${uid}`)} />
      <Line d="M60 58Q56 80 60 102" stroke="#00000028" sw={2} />
      <Line
        d="M58.4 72Q50 70 44 63M58.3 82Q68 80 75 73M58.8 92Q50 91 43 85M58.8 92Q67 91 74 86"
        stroke="#00000018"
        sw={1.3}
      />
      <BlobPattern
        input={input}
        dots={[
          [47, CENTRE_Y + 8],
          [72, CENTRE_Y + 2],
          [61, CENTRE_Y + 16],
        ]}
        r={3.6}
        stripes={[2, 11, 20].map((down) => [
          0.8 * HALF_WIDTH * Math.sqrt(1 - (down / HALF_HEIGHT) ** 2),
          CENTRE_Y + down,
        ])}
        stars={[
          [48, CENTRE_Y + 8, 3.4],
          [71, CENTRE_Y + 15, 2.8],
        ]}
        o={0.8}
      />
      {/* Behind the body it would be hidden. */}
      {stage >= 1 && (
        <>
          <Line d="M62 106Q80 110 88 100Q91 95 85 90" stroke={STEM} sw={3.4} />
          <Leaf x={89} y={88} rx={7} ry={3.6} turn={-50} fill={LEAF} />
        </>
      )}
      <Crown {...input} />
    </>
  )
}

interface LeafProps {
  x: number
  y: number
  rx: number
  ry: number
  turn: number
  fill: string
}

const Leaf = ({ x, y, rx, ry, turn, fill }: LeafProps) => (
  <At x={x} y={y} turn={turn}>
    <Oval rx={rx} ry={ry} fill={fill} />
    <Line d={path`M${-0.85 * rx} 0H${0.85 * rx}`} stroke={SHADOW_INK} sw={0.9} />
  </At>
)

/** A pair of leaves, the right one in shade. */
const Leaves = ({ x, turn, ...leaf }: Omit<LeafProps, 'fill'>) => (
  <>
    <Leaf {...leaf} x={60 - x} turn={-turn} fill={LEAF} />
    <Leaf {...leaf} x={60 + x} turn={turn} fill={DARK_LEAF} />
  </>
)

/** What grows on top. */
function Crown({ A, L, stage }: BackInput) {
  if (stage === 0) return <Leaves x={11} y={36} rx={8} ry={4} turn={25} />
  if (stage === 1)
    return (
      <>
        <Leaves x={12} y={34} rx={11} ry={5} turn={28} />
        <Dot x={60} y={30} r={5} fill={A} />
        <Shape
          d="M54 30Q55.5 32 57.5 30.5Q60 34 62.5 30.5Q64.5 32 66 30Q66 37 60 37T54 30Z"
          fill={DARK_LEAF}
        />
        <Shape d="M46 64q14 12 28 0q-14 -5 -28 0z" fill={LEAF} o={0.8} />
        <Leaves x={24} y={74} rx={9} ry={4.2} turn={-32} />
      </>
    )
  return (
    <>
      <Leaves x={26} y={70} rx={13} ry={5.6} turn={-38} />
      <Shape d="M42 66q18 14 36 0q-18 -6 -36 0z" fill={LEAF} o={0.9} />
      <At x={60} y={28}>
        {times(8, (at) => (
          <Oval x={12} rx={6} ry={3.6} turn={[45 * at + 22.5, 0, 0]} fill={DARK_LEAF} />
        ))}
        {times(8, (at) => (
          <At turn={45 * at}>
            <Oval x={11} rx={7} ry={4.5} fill={L} />
            <Line d="M6 0H16" stroke={A} sw={0.9} o={0.55} />
          </At>
        ))}
        <Dot r={5} fill={DARK_LEAF} />
        <Dot r={2.4} fill={STEM} />
      </At>
      <Glow>
        {each(
          [
            [46, 14],
            [74, 16],
            [60, 8],
          ],
          ([x, y]) => (
            <Dot x={x} y={y} r={1.8} fill={L} />
          ),
        )}
      </Glow>
    </>
  )
}
