/*
 * Sculpts the whole shark from overlapping ellipsoids, fins and cuts. `sharkFrame` turns the
 * parameters into measures that the steps share, and the steps write into one model. For the head
 * and body, everything that adds flesh comes first, then the mouth, eye sockets, nostrils, gills
 * and nicks are carved. The lower jaw is a part of its own: the front of the body is sliced again
 * and cut back to the jaw, and the teeth follow last.
 */
import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { clamp } from '../../core/scalar.ts'
import { vCross, vNormalize, vSub, vScale, type Vec3 } from '../../core/vec.ts'
import { bothSides, sculptor, type Sculptor } from '../../kit/sculptor.ts'
import { LOWER, sharkFrame, type SharkFrame } from './frame.ts'
import { jawCut, mouthCavity, mouthCut, upperGums } from './sculpt-mouth.ts'
import { cutNicks, sculptFins } from './sculpt-fins.ts'
import { boneAt } from './skeleton.ts'
import { addTeeth } from './teeth.ts'
import type { SharkParams } from './variation.ts'

export function sculpt(model: SdfModel, rig: RigRecord, params: SharkParams): void {
  const frame = sharkFrame(params)
  const { tailBase, head } = frame.kind
  const tools = sculptor(model)
  // The small allowance keeps a station that rounding puts just past the trunk's end; `Math.min`
  // then brings it back to `tailBase`.
  for (const at of stations(tailBase + 1e-4)) {
    const u = Math.min(at, tailBase)
    slice(tools, frame, u, u < 0.24 ? 'head' : 'body', boneAt(frame, u))
  }
  tailStem(tools, frame)
  bothSides(tools, (side) => orbit(side, frame))
  bothSides(tools, (side) => upperGums(side, frame))
  sculptFins(model, rig, frame, params)
  mouthCut(tools, frame)
  mouthCavity(tools, frame, 'head')
  bothSides(tools, (side) => eyeSocket(side, frame))
  bothSides(tools, (side) => nostril(side, frame))
  if (params.gillGrooves) bothSides(tools, (side) => gillGrooves(side, frame))
  cutNicks(model, frame, params.nicks)

  // These slices repeat the head's own shape, so jaw and head match along the lips. They run to
  // `corner + 0.075`, beyond the throat point of the cut at `corner + 0.06`.
  const jaw = tools.within({ part: 'jaw', group: 'jaw' })
  for (const u of stations(head.mouth.corner + 0.075)) slice(jaw, frame, u, 'jaw', 'jaw')
  jawCut(jaw, frame)
  mouthCavity(jaw, frame, 'jaw')
  addTeeth(model, frame, params.age === 'juvenile')
}

/** Half the length of a slice, as a share of the shark. Those of the head are short, to keep its lines. */
const reachAt = (u: number) =>
  Math.min(0.045, 0.9 * u + 0.003, 0.012 + 0.033 * clamp((u - 0.12) / 0.16, 0, 1))

/**
 * Steps are a fraction of a slice's reach, so neighbours overlap deeply. Near `u` = 0.05 the reach
 * is 0.012 and the step is held at 0.003; from 0.28 on the reach is 0.045 and the step is capped
 * at 0.0075.
 */
function stations(end: number): number[] {
  const found: number[] = []
  for (let u = 0.004; u <= end; u += Math.max(0.003, Math.min(0.0075, reachAt(u) / 4.5))) found.push(u)
  return found
}

/** Two ellipses, of which the lower one is wider. */
function slice({ ell }: Sculptor, frame: SharkFrame, u: number, tag: string, bone: string): void {
  const { TL, z, middle, halfDepth, halfWidth, upperWidth } = frame
  const depth = halfDepth(u)
  const width = halfWidth(u)
  const along = reachAt(u) * TL
  ell(tag, bone, {
    at: [0, middle(u), z(u)],
    radii: [width * upperWidth(u), depth, along],
    blend: 0.006 * TL,
  })
  ell(tag, bone, {
    at: [0, middle(u) - LOWER.drop * depth, z(u)],
    radii: [width, LOWER.height * depth, along],
    blend: 0.006 * TL,
  })
}

function tailStem({ ell }: Sculptor, frame: SharkFrame): void {
  const { kind, TL, z, middle, halfDepth, halfWidth } = frame
  const { tailBase, fins } = kind
  // Bridges trunk and tail fin, from 0.01 ahead of `tailBase` to 0.05 behind it.
  ell('body', 'caudal0', {
    at: [0, middle(tailBase) + 0.004 * TL, z(tailBase + 0.02)],
    radii: [0.75 * halfWidth(tailBase), 0.95 * halfDepth(tailBase), 0.03 * TL],
    blend: 0.006 * TL,
  })
  if (!fins.caudal.keel) return
  // Ridges on both sides.
  for (let u = 0.69; u <= tailBase + 0.025; u += 0.012) {
    // Behind the trunk's end the ridge goes on backward with the measures of `tailBase`.
    const onBody = Math.min(u, tailBase)
    // Rises from 0 at `u` = 0.69 to its full height halfway and fades again; for the white shark
    // the peak is at 0.76, where the keel adds 0.012 of the length to each side.
    const ridge = Math.sin(Math.PI * Math.min(1, (u - 0.69) / (tailBase + 0.03 - 0.69)))
    ell('keel', boneAt(frame, Math.min(u, tailBase - 0.001)), {
      at: [0, middle(onBody), z(u)],
      radii: [
        Math.min(halfWidth(onBody), halfWidth(tailBase)) + fins.caudal.keel * TL * ridge,
        0.22 * halfDepth(onBody),
        0.02 * TL,
      ],
      blend: 0.008 * TL,
    })
  }
}

/**
 * The sphere reaches 0.9 eye radii outward from the eye's centre and forms a rim, into which
 * `eyeSocket` later carves a hole slightly larger than the eye.
 */
function orbit({ sphere }: Sculptor, { eye: [x, y, z], eyeRadius }: SharkFrame): void {
  sphere('orbit', 'head', {
    at: [x - 0.6 * eyeRadius, y, z],
    radius: 1.5 * eyeRadius,
    blend: 1.2 * eyeRadius,
  })
}

function eyeSocket({ sphere }: Sculptor, { eye, eyeRadius }: SharkFrame): void {
  sphere('eyesocket', 'head', { at: eye, radius: 1.05 * eyeRadius, blend: 0.25 * eyeRadius, carve: true })
}

function nostril({ ell }: Sculptor, { kind, TL, flank }: SharkFrame): void {
  ell('nostril', 'head', {
    at: flank(kind.head.nostril.u, kind.head.nostril.height),
    axis: vNormalize([0.5, 0, 1]),
    radii: [0.002 * TL, 0.0018 * TL, 0.008 * TL],
    blend: 0.002 * TL,
    carve: true,
  })
}

/** Where the slits of the left side lie: `points` of each, from its lower end upward, with their heights. */
export function gillSlits({ kind }: SharkFrame, points: number): { u: number; height: number }[][] {
  // `count` and `points` must be at least 2, or the divisions fail. All slits start at `low`, and
  // only their upper ends differ: with five slits the first has 0.914 of the full height and the
  // third, the longest, 0.986.
  const { from, to, count, low, high, lean } = kind.head.gills
  return Array.from({ length: count }, (_, slit) => {
    const at = from + ((to - from) * slit) / (count - 1)
    const length = 1 - (0.18 * Math.abs(slit - 0.6 * (count - 1))) / count
    return Array.from({ length: points }, (_point, i) => {
      const up = ((high - low) * length * i) / (points - 1)
      return { u: at - lean * up, height: low + up }
    })
  })
}

function gillGrooves({ ell }: Sculptor, frame: SharkFrame): void {
  const { kind, TL, flank, halfDepth } = frame
  const { low, high } = kind.head.gills
  // Nine ellipsoids stand an eighth of the height apart, and the factor 1.6 makes them overlap
  // into one groove. Their centres lie 0.0016 of the length under the skin with a radius of
  // 0.0026, so they break through it.
  for (const { u, height } of gillSlits(frame, 9).flat()) {
    const outward: Vec3 = vNormalize([1, 0.5 * height, 0])
    ell('gillslit', 'head', {
      at: vSub(flank(u, height), vScale(outward, 0.0016 * TL)),
      up: vNormalize(vCross([0, 0, 1], outward)),
      radii: [0.0026 * TL, ((high - low) / 8) * halfDepth(u) * 1.6, 0.0011 * TL],
      blend: 0.002 * TL,
      carve: true,
    })
  }
}
