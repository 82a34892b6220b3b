import { Fade, Line, path, polylinePath, seriesPath, Shape, url, type Point } from '#art/kit/index.ts'
import { Horns } from './extras.tsx'
import { Eye, INK } from './eye.tsx'
import { AXIS, type FishFrame } from './frame.ts'
import { Skin } from './skin.tsx'

/** The head is at 8. */
const spine = (k: number): Point => [10 + 12.5 * k, AXIS + 7 * Math.sin(0.9 * k)]
const [TAIL, HEAD] = [spine(0), spine(8)]

const along = (shift: (k: number) => number): Point[] =>
  Array.from({ length: 33 }, (_, at) => {
    const [x, y] = spine(at / 4)
    return [x, y + shift(at / 4)]
  })

export function Eel({ look, uid }: FishFrame) {
  const half = (k: number) => ((7 + 10 * look.height) / 2) * (0.4 + (0.6 * k) / 8)
  const above = along((k) => -half(k))
  const below = along(half).toReversed()
  const body = path`${polylinePath(above)}Q${HEAD[0] + 16} ${HEAD[1]} ${below[0][0]} ${below[0][1]}${polylinePath(below).replace('M', 'L')}Q${TAIL[0] - 12} ${TAIL[1]} ${above[0][0]} ${above[0][1]}Z`
  const spiny = look.dorsal === 'espinhos'
  return (
    <>
      {look.tail === 'leque' && (
        <Shape
          d={path`M${TAIL[0]} ${TAIL[1]}q-8 -11 -15 -11q4 11 0 22q7 0 15 -11Z`}
          fill={url(`${uid}fin`)}
        />
      )}
      <Line
        d={along((k) => -half(k) - (spiny ? 4 : 2.5))}
        stroke={look.fin}
        sw={spiny ? 3 : 2}
        strokeLinecap={spiny ? 'butt' : 'round'}
        strokeDasharray={spiny ? '2 1.5' : undefined}
      />
      <Skin uid={uid} d={body}>
        <Marks {...{ look, half }} />
      </Skin>
      {look.extra === 'chifres' && <Horns x={HEAD[0] - 2} y={HEAD[1] - half(8) + 0.6} />}
      <Eye look={look} x={HEAD[0] - 3} y={HEAD[1] - 2} r={2.6} />
      <Line d={path`M${HEAD[0] + 1} ${HEAD[1] + 2.4}q3 1 5.6 -0.6`} stroke={INK} sw={0.9} />
    </>
  )
}

function Marks({ look, half }: { look: FishFrame['look']; half: (k: number) => number }) {
  const stroke = look.patternColor ?? '#000'
  if (look.pattern === 'raios') {
    const bolt = (at: number) => {
      const [x, y] = spine(2 * at + 1)
      const t = half(2 * at + 1)
      return path`M${x + 2} ${y - t}L${x - 2} ${y}H${x + 2}L${x - 2} ${y + t}`
    }
    return <Line d={seriesPath(3, bolt)} stroke={stroke} sw={1.4} />
  }
  if (look.pattern !== 'escamas') return null
  const scales = (k: number) => {
    const [x, y] = spine(k)
    return path`M${x - 2.6} ${y - 2}q2.6 3.4 5.2 0M${x + 2.4} ${y + 1}q2.6 3.4 5.2 0`
  }
  return <Line d={seriesPath(8, scales)} stroke={stroke} sw={0.8} />
}

/** What an electric one gives off. */
export function Sparks() {
  const [x, y] = spine(3)
  return (
    <>
      <Line d={path`M${HEAD[0] - 14} ${HEAD[1] - 15}l-3 5h4l-3 5`} stroke="#fde047" sw={1.4}>
        <Fade v={[1, 0, 1]} d={0.8} />
      </Line>
      <Line d={path`M${x} ${y + 8}l-3 5h4l-3 5`} stroke="#fde047" sw={1.4}>
        <Fade v={[0, 1, 0]} d={0.9} />
      </Line>
    </>
  )
}
