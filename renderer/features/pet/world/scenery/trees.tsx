import { At, Box, Dot, each, Line, path, Shape, times, url } from '#art/kit/index.ts'
import { type Painted, SoftShadow } from './defs.tsx'
import { blobPath, parkMiller } from './seeded.ts'

const TREES = {
  oak: { trunk: 26, rx: 30, ry: 24, blobs: 11 },
  willow: { trunk: 34, rx: 32, ry: 24, blobs: 11 },
  round: { trunk: 26, rx: 22, ry: 22, blobs: 7 },
}
const FRONDS = 12
const SPECKS = 22

interface TreeProps extends Painted {
  /** Where it stands. */
  x: number
  y: number
  s?: number
  seed: number
  kind?: keyof typeof TREES
}

export function Tree2D({ p, x, y, s = 1, seed, kind = 'oak' }: TreeProps) {
  const { trunk, rx, ry, blobs } = TREES[kind]
  const next = parkMiller(seed)
  const middle = -(trunk + 0.55 * ry)
  const crown = Array.from({ length: blobs }, (_, k) => {
    const angle = (k / blobs) * 2 * Math.PI + 0.5 * next()
    const spread = 0.55 + 0.35 * next()
    return {
      x: Math.cos(angle) * rx * spread,
      y: middle + Math.sin(angle) * ry * spread * 0.85,
      r: 9 + 7 * next(),
    }
  })
  const fronds = Array.from({ length: kind === 'willow' ? FRONDS : 0 }, (_, at) => {
    const foot = rx * ((2 * at) / (FRONDS - 1) - 1)
    return path`M${0.9 * foot} ${middle + 4}Q${1.12 * foot} ${middle + 16} ${foot} ${middle + 34 + 10 * next()}`
  })
  const specks = Array.from({ length: SPECKS }, () => {
    const angle = 2 * Math.PI * next()
    const distance = next()
    return {
      x: Math.cos(angle) * rx * distance,
      y: middle + Math.sin(angle) * ry * distance * 0.8,
      r: 0.7 + 0.8 * next(),
    }
  })
  const lit = crown.filter((blob) => blob.x < 4 && blob.y < middle + 4)
  return (
    <At x={x} y={y} scale={s}>
      <SoftShadow p={p} x={0} y={1} w={1.3 * rx} h={6} />
      <Shape
        d={path`M-4 0.6Q-2.4 ${-trunk / 2} -1 ${-trunk}H2Q2.8 ${-trunk / 2} 6 0.6Q1 2 -4 0.6Z`}
        fill={url(`${p}bark`)}
      />
      <g stroke="#5a3d24" strokeWidth={2}>
        <Line d={path`M0 ${-0.7 * trunk}Q-5 ${-0.95 * trunk} -14 ${-trunk - 10}`} />
        <Line d={path`M1 ${-0.75 * trunk}Q7 ${-trunk} 15 ${-trunk - 9}`} />
      </g>
      <Line
        d={path`M-0.6 -3Q0.4 ${-trunk / 2} 0 ${0.2 - 0.8 * trunk}M2 -2Q1.2 ${-0.4 * trunk} 1.4 ${-0.7 * trunk}`}
        stroke="#2f2013"
        sw={0.6}
        o={0.5}
      />
      <Line d="M-2.6-0.6Q-5 0.4-7.4 1M4-0.6Q6.6 0.6 9 0.9" stroke="#4a3220" sw={1.6} />
      {each(fronds, (frond, at) => (
        <Line d={frond} stroke={at % 3 ? '#5f8f35' : '#8bb34a'} sw={2.2} strokeOpacity={0.9} />
      ))}
      {/* The blobs stand in a ring, which would leave a hole. */}
      <Shape d={blobPath(2, middle + 2, 0.6 * rx, 0.6 * ry, seed)} fill={url(`${p}leafD`)} />
      {each(crown, ({ x, y, r }, k) => (
        <Shape d={blobPath(x + 3, y + 4, r, 0.9 * r, 31 * seed + k)} fill={url(`${p}leafD`)} />
      ))}
      {each(crown, ({ x, y, r }, k) => (
        <Shape d={blobPath(x, y, 0.86 * r, 0.78 * r, 37 * seed + k)} fill={url(`${p}leafM`)} />
      ))}
      {each(lit, ({ x, y, r }, k) => (
        <Shape
          d={blobPath(x - 2.5, y - 3, 0.5 * r, 0.42 * r, 41 * seed + k)}
          fill={url(`${p}leafL`)}
          fillOpacity={0.95}
        />
      ))}
      {each(specks, (speck, at) => (
        <Dot {...speck} fill={at % 3 ? '#2a5a24' : '#d4ec8f'} fillOpacity={0.7} />
      ))}
    </At>
  )
}

interface PineProps {
  x: number
  y: number
  h: number
  color?: string
  light?: string
}

export function Pine2D({ x, y, h, color = '#2f5d3a', light = '#4f8a52' }: PineProps) {
  return (
    <>
      <Box x={x - 0.03 * h} y={y - 0.12 * h} w={0.06 * h} h={0.12 * h} fill="#4a3424" />
      {each([0, 0.28, 0.52], (k) => {
        const base = y - 0.1 * h - k * h
        const half = 0.36 * h * (1 - 0.7 * k)
        const apex = base - h * (0.5 - 0.2 * k)
        const leftSide = path`M${x} ${apex}Q${x - 0.3 * half} ${base - 0.15 * h} ${x - half} ${base}`
        return (
          <>
            <Shape
              d={path`${leftSide}Q${x} ${base + 0.04 * h} ${x + half} ${base}Q${x + 0.3 * half} ${base - 0.15 * h} ${x} ${apex}Z`}
              fill={color}
            />
            <Shape
              d={path`${leftSide}Q${x - half / 2} ${base + 0.02 * h} ${x} ${base + 0.02 * h}Z`}
              fill={light}
              fillOpacity={0.55}
            />
          </>
        )
      })}
    </>
  )
}

interface BushProps extends Painted {
  x: number
  y: number
  w?: number
  seed: number
  /** Their colour. */
  flowers?: string
}

export function Bush2D({ p, x, y, w = 22, seed, flowers }: BushProps) {
  const s = 0.62 * w
  const next = parkMiller(seed)
  return (
    <>
      <SoftShadow p={p} x={x} y={y + 1} w={0.9 * w} h={3.5} />
      <Shape d={blobPath(x + 2, y - 0.45 * s, 0.55 * w, 0.55 * s, seed, 0.22, 11)} fill={url(`${p}leafD`)} />
      <Shape
        d={blobPath(x - 1, y - 0.55 * s, 0.46 * w, 0.46 * s, seed + 3, 0.22, 10)}
        fill={url(`${p}leafM`)}
      />
      <Shape
        d={blobPath(x - 0.18 * w, y - 0.75 * s, 0.22 * w, 0.2 * s, seed + 5, 0.2, 8)}
        fill={url(`${p}leafL`)}
      />
      {flowers &&
        times(6, () => (
          <Dot x={x - 0.4 * w + 0.8 * w * next()} y={y - 0.3 * s - 0.6 * s * next()} r={1.3} fill={flowers} />
        ))}
    </>
  )
}
