import { Line, path, Shape, times, url } from '#art/kit/index.ts'
import { Worn } from './extras.tsx'
import { Eye } from './eye.tsx'
import { dorsalPath, tailPath } from './fins.ts'
import { AXIS, MIDDLE, type FishFrame } from './frame.ts'
import { Pattern } from './patterns.tsx'
import { Skin } from './skin.tsx'

const SNOUTS = { longo: 4, tubarao: 6, espada: 0 }

function bodyPath({ look: { snout }, nose, length, depth, tailRoot }: FishFrame): string {
  const tip = nose + (snout ? SNOUTS[snout] : 0)
  const root = 0.26 * depth
  const [top, bottom, far] = [AXIS - depth, AXIS + 1.02 * depth, MIDDLE + 0.08 * length]
  const tipY = snout === 'tubarao' ? AXIS - 1 : AXIS
  return path`M${tip} ${tipY}C${tip - 4} ${AXIS - 0.75 * depth} ${MIDDLE + 0.26 * length} ${top} ${far} ${top}C${MIDDLE - 0.14 * length} ${top} ${tailRoot + 6} ${AXIS - 1.6 * root} ${tailRoot} ${AXIS - root}V${AXIS + root}C${tailRoot + 6} ${AXIS + 1.6 * root} ${MIDDLE - 0.12 * length} ${bottom} ${far} ${bottom}C${MIDDLE + 0.28 * length} ${bottom} ${tip - 3} ${AXIS + 0.6 * depth} ${tip} ${tipY}Z`
}

function Mouth({ look, nose, depth, eye }: FishFrame) {
  if (look.snout !== 'tubarao')
    return <Line d={path`M${nose - 4} 41.6Q${nose - 2} 43 ${nose} 41.6`} stroke="#3b2a1a" sw={0.8} />
  return (
    <>
      <Line
        d={path`M${nose - 12} ${AXIS + 0.35 * depth}Q${nose - 4} ${AXIS + 0.5 * depth} ${nose + 2} ${AXIS + 0.2 * depth}`}
        stroke="#3b3b3b"
        sw={0.9}
      />
      {times(4, (k) => (
        <Line
          d={path`M${eye.x - 10 - 2.6 * k} ${AXIS - 0.2 * depth}v${0.5 * depth}`}
          stroke="#4b5563"
          sw={0.6}
          o={0.6}
        />
      ))}
    </>
  )
}

export function StandardFish(fish: FishFrame) {
  const { look, uid, depth, length, nose, tailRoot, fins, eye } = fish
  const body = bodyPath(fish)
  const fin = url(`${uid}fin`)
  return (
    <>
      <Shape d={tailPath(fish) ?? ''} fill={fin} />
      <Shape d={dorsalPath(fish) ?? ''} fill={fin} />
      <Shape
        d={path`M${MIDDLE - 0.15 * length} ${AXIS + 0.85 * depth}q-2 ${7 * fins} -10 ${7 * fins}q4 ${-3 * fins} 2 ${-8 * fins}Z`}
        fill={fin}
      />
      {look.extra === 'barbatana' && (
        <Shape
          d={path`M62 ${AXIS - 0.9 * depth}L52 ${AXIS - depth - 20}Q48 ${AXIS - depth - 4} 42 ${AXIS - 0.8 * depth}Z`}
          fill={fin}
        />
      )}
      <Skin uid={uid} d={body}>
        <Pattern {...fish} />
      </Skin>
      <Line
        d={path`M${tailRoot + 10} ${AXIS - 0.55 * depth}Q62 ${AXIS - 0.95 * depth} ${nose - 10} ${AXIS - 0.5 * depth}`}
        stroke="#fff"
        sw={Math.max(1.2, 0.12 * depth)}
        o={fish.rarity === 'comum' ? 0.25 : 0.45}
      />
      <Line
        d={path`M${eye.x - 4} ${AXIS - 0.55 * depth}Q${eye.x - 9} ${AXIS} ${eye.x - 4} ${AXIS + 0.6 * depth}`}
        stroke="#000"
        sw={0.8}
        o={0.25}
      />
      <Shape
        d={path`M${eye.x - 9} ${AXIS + 0.15 * depth}q-4 ${7 * fins} -12 ${9 * fins}q9 ${2 - 3 * fins} 12 -6Z`}
        fill={fin}
        o={0.95}
      />
      {look.snout === 'espada' && (
        <Shape
          d={path`M${nose - 2} 38.8L${nose + 26} 39.6L${nose - 2} 41.2Z`}
          fill="#c9d4e2"
          stroke="#6b7a8c"
          sw={0.5}
        />
      )}
      <Mouth {...fish} />
      <Eye look={look} {...eye} />
      <Worn {...fish} />
    </>
  )
}
