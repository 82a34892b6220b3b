import type { ReactNode } from 'react'
import type { PetPattern } from '#shared/pet/appearance.ts'
import type { AccessoryGeometry } from '../../accessories/geometry.ts'
import { At, Dot, each, Line, Oval, path, Shape, starPath, url, type Point } from '../../kit/index.ts'
import { BodyPattern } from '../extras.tsx'
import { Feet } from '../limbs.tsx'
import { CENTRE_X, type SpeciesDrawInput, type SpeciesParts } from '../model.ts'

/** Outlines and creases. */
export const SHADOW_INK = '#00000030'

/** The figure stands where it stands from the front; `by`, `brx` and `bry` are its body. */
export interface BackInput extends SpeciesDrawInput, Pick<AccessoryGeometry, 'by' | 'brx' | 'bry'> {
  pattern: PetPattern
  /** The same pet from the front, whose horns and gills look alike from behind. */
  front: SpeciesParts
}

export const Sheen = ({ uid, d }: { uid: string; d: string }) => <Shape d={d} fill={url(`sh${uid}`)} />

interface BackBodyProps {
  input: BackInput
  /** How head and nape are set apart. */
  nape?: 'rim' | 'seam' | 'curve'
  behind?: ReactNode
  /** In place of the plain ones. */
  feet?: ReactNode
  /** Over the body, under the head. */
  between?: ReactNode
  over?: ReactNode
}

/** The round body and head that most species stand on. */
export function BackBody({ input, nape = 'rim', behind, feet, between, over }: BackBodyProps) {
  const { A, B, L, R, hx, hy, by, brx, bry, uid, pattern } = input
  const sheen = url(`sh${uid}`)
  return (
    <>
      {behind}
      <Oval x={CENTRE_X} y={by} rx={brx} ry={bry} fill={B} />
      <Oval x={CENTRE_X} y={by} rx={brx} ry={bry} fill={sheen} />
      <Line
        d={path`M${CENTRE_X} ${by - 0.7 * bry}V${by + 0.75 * bry}`}
        stroke={A}
        sw={2}
        o={nape === 'seam' ? 0.3 : 0.35}
      />
      {pattern !== 'barriga' && (
        <At y={pattern === 'pintas' ? -2 : 0}>
          <BodyPattern pattern={pattern} accent={A} light={L} R={R} by={by} brx={brx} bry={bry} />
        </At>
      )}
      {feet || (
        <Feet spread={0.45 * brx} y={backFootY(input)}>
          <Oval rx={7} ry={4} fill={B} />
        </Feet>
      )}
      {between}
      {nape === 'seam' && (
        // No wider than a small body is there.
        <Oval x={hx} y={hy + 0.95 * R} rx={Math.min(0.78 * R, 0.86 * brx)} ry={3.2} fill="#000" o={0.16} />
      )}
      <Dot x={hx} y={hy} r={R} fill={B} />
      <Dot x={hx} y={hy} r={R} fill={sheen} />
      <Nape {...input} kind={nape} />
      {over}
    </>
  )
}

export const backFootY = ({ by, bry }: BackInput) => by + 0.85 * bry

/** The feet that a species has from the front stand lower from behind. */
export const FrontFeet = ({ front, bry }: BackInput) => <At y={0.45 * bry}>{front.feet}</At>

function Nape({ hx, hy, R, kind }: BackInput & { kind: BackBodyProps['nape'] }) {
  // From one end round the bottom of a circle to the other, `x` and `y` in radii.
  const rim = (x: number, y: number, r: number) =>
    path`M${hx - x * R} ${hy + y * R}A${r * R} ${r * R} 0 0 0 ${hx + x * R} ${hy + y * R}`
  if (kind === 'rim') return <Line d={rim(0.8, 0.6, 1)} stroke="#00000026" sw={2.2} />
  if (kind === 'curve')
    return (
      <Line
        d={path`M${hx - 0.5 * R} ${hy + 0.62 * R}q${0.5 * R} ${0.3 * R} ${R} 0`}
        stroke="#00000028"
        sw={1.6}
      />
    )
  return (
    <>
      <Line d={path`M${hx} ${hy - 0.9 * R}V${hy + 0.5 * R}`} stroke="#00000018" sw={1.4} />
      <Line d={rim(0.72, 0.55, 0.9)} stroke="#0000001c" sw={2.4} />
    </>
  )
}

interface BlobPatternProps {
  input: BackInput
  dots: readonly Point[]
  r: number
  stripes: readonly (readonly [halfWidth: number, y: number])[]
  stars: readonly (readonly [x: number, y: number, r: number])[]
  o: number
}

/** The pattern of a pet that is all one body. */
export function BlobPattern({ input: { A, L, pattern }, dots, r, stripes, stars, o }: BlobPatternProps) {
  if (pattern === 'pintas') return each(dots, ([x, y]) => <Dot x={x} y={y} r={r} fill={A} o={o} />)
  if (pattern === 'listras')
    return each(stripes, ([half, y]) => (
      <Line d={path`M${CENTRE_X - half} ${y}q${half} 6 ${2 * half} 0`} stroke={A} sw={2.6} o={o} />
    ))
  if (pattern === 'estrelas')
    return <Shape d={stars.map(([x, y, size]) => starPath(x, y, size)).join('')} fill={L} o={0.9} />
  return null
}

/** With a thin dark edge, so that it stands out from a body of its colour. */
export const OutlinedLine = ({ d, stroke, sw }: { d: string; stroke: string; sw: number }) => (
  <>
    <Line d={d} stroke={SHADOW_INK} sw={sw + 2} />
    <Line d={d} stroke={stroke} sw={sw} />
  </>
)
