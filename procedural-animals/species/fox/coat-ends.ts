/*
 * Paints the fox's tail and ears. Both functions do their lookups once per animal and return a
 * painter that runs per vertex and starts its paint with `carnivoreFur`. On the tail each cover
 * goes over the ones before it, so the white tip comes last and hides the dark ring where they
 * meet.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vectorAt, vSub } from '../../core/vec.ts'
import { carnivoreFur, tailUpFinder } from '../../kit/carnivore-coat.ts'
import { cover } from '../../kit/paint.ts'
import { band, type Painter } from './coat-body.ts'
import type { Palette } from './palette.ts'
import type { FoxParams } from './variation.ts'

export function tailPainter(context: CoatContext<FoxParams>, colours: Palette): Painter {
  const { tailTip } = context.params
  const upOf = tailUpFinder(context)
  // A `tailTip` of 1 gives 0.83, so the white fades in between 0.81 and 0.87 of the tail; smaller
  // values push it toward the end.
  const tipStart = 1 - 0.17 * tailTip
  return ({ normal, noise: { coarse }, tail }, vertex) => {
    const up = vDot(normal, upOf(vertex))
    const top = smoothstep(-0.45, 0.55, up + 0.3 * coarse)
    // 0.024 at the root, 0.04 from about a third of the way, and back to 0.026 at the very tip.
    const fur = lerp(0.024, 0.04, smoothstep(0, 0.35, tail)) * (1 - 0.35 * smoothstep(0.88, 1, tail))
    const paint = carnivoreFur(mixColor(colours.tailUnder, colours.tail, top), fur, {
      banded: colours.banded.tail * (0.55 + 0.45 * top) * smoothstep(0.02, 0.2, tail),
    })
    cover(paint, colours.gland, 0.75 * band(tail - 0.14, 0.05) * smoothstep(0.2, 0.75, up))
    cover(paint, colours.dark, 0.35 * band(tail - tipStart + 0.06, 0.07))
    // Needed for foxes without a tip: `tipStart` is then 1, and the step below would still whiten
    // the last bit of tail by about a quarter.
    if (!tailTip) return paint
    const white = smoothstep(tipStart - 0.02, tipStart + 0.04, tail + 0.035 * coarse)
    cover(paint, colours.tailTip, white)
    paint.banded *= 1 - white
    return paint
  }
}

export function earPainter({ model }: CoatContext<FoxParams>, colours: Palette): Painter {
  // Counts on the left ear's plates coming first, followed by as many for the right one.
  const plates = model.prims.filter(({ tag }) => tag === 'ear')
  /** The lowest one of each ear says how it stands. */
  const [left, right] = [plates[0], plates[plates.length / 2]].map(({ P }) =>
    [0, 1, 2, 3].map((at) => vectorAt(P, at)),
  )
  return ({ point, normal }) => {
    const [middle, across, along, opening] = point[0] > 0 ? left : right
    const off = vSub(point, middle)
    const inner = vDot(normal, opening)
    const up = vDot(off, along) / 0.095
    if (inner <= 0.25) {
      return carnivoreFur(mixColor(colours.earBack, colours.head, 0.9 * smoothstep(0.12, -0.05, up)), 0.005)
    }
    // 1 at the edge of a plate that narrows upward: halfway up, that is 0.011 from the middle. The
    // floor of 0.25 keeps the divisor above zero at the tip and beyond.
    const aside = Math.abs(vDot(off, across)) / (0.022 * Math.max(0.25, 1 - up))
    const pale = smoothstep(0.25, 0.7, inner) * (1 - smoothstep(0.75, 1.05, aside))
    return carnivoreFur(mixColor(colours.head, colours.earInner, pale), 0.012 * (1 - smoothstep(0.4, 1, up)))
  }
}
