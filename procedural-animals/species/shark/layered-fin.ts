import type { FinPoint } from '../../core/rig/ray-fin.ts'
import type { FinOptions, FinOutline, FinSharpening, SdfModel } from '../../core/rig/sdf.ts'
import { lerp } from '../../core/scalar.ts'
import { vCross, vDot, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'

interface LayeredFin extends Pick<FinOptions, 'u' | 'v' | 'bone' | 'group'> {
  name: string
  origin: Vec3
  outline: readonly FinPoint[]
  /** The point that the layers shrink toward, and the direction in which they shrink less. */
  root: FinPoint
  rootAlong?: FinPoint
  /** Thickness at the root and at the edge. */
  thickness: number
  edge: number
  blend: number
}

const SHARPENING: FinSharpening = { edge: 0.15, band: 3, rim: 0.4 }

const CORES = 6

/** A fin that is thick at its root and runs out to a sharp edge: a thin shell around ever smaller, thicker cores. */
export function addLayeredFin(model: SdfModel, fin: LayeredFin): void {
  const { name, origin, u, v, outline, bone, group, thickness, edge, blend } = fin
  const finOutline: FinOutline = { name, origin, ...planeOf(u, v), outline }
  for (let layer = 0; layer <= CORES; layer++) {
    const inward = layer / CORES
    const t = lerp(edge, thickness, inward ** 1.2)
    const poly = shrunk(fin, 1 - 0.72 * inward)
    const shell = layer === 0
    const prim = model.fin({
      o: origin,
      u,
      v,
      t,
      poly,
      bone,
      group,
      tag: shell ? 'fin' : 'finCore',
      k: shell ? blend : 1.2 * t,
      thin: shell,
    })
    prim.finOutline = finOutline
    if (shell) prim.sharpen = SHARPENING
  }
}

function planeOf(u: Vec3, v: Vec3): Pick<FinOutline, 'u' | 'v'> {
  const along = vNormalize(u)
  return { u: along, v: vNormalize(vSub(v, vScale(along, vDot(v, along)))) }
}

function shrunk({ outline, root, rootAlong }: LayeredFin, scale: number): FinPoint[] {
  const [x, y] = rootAlong ?? [0, 0]
  const length = Math.sqrt(x * x + y * y) || 1
  const way: FinPoint = [x / length, y / length]
  const less = rootAlong ? 0.55 * (1 - scale) : 0
  return outline.map(([p, q]): FinPoint => {
    const off: FinPoint = [p - root[0], q - root[1]]
    const along = (off[0] * way[0] + off[1] * way[1]) * less
    return [root[0] + scale * off[0] + along * way[0], root[1] + scale * off[1] + along * way[1]]
  })
}

/** The plane of a fin that points along `span`: its width runs forward. */
export function finFrame(span: Vec3): { span: Vec3; chord: Vec3; normal: Vec3 } {
  const chord = vNormalize(vSub([0, 0, 1], vScale(span, span[2])))
  return { span, chord, normal: vNormalize(vCross(span, chord)) }
}
