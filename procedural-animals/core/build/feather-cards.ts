/*
 * Turns the layout of wing and tail feathers into thin curved cards, with smaller covert cards
 * over some of the roots. The layout is computed once, for the left side, and mirrored for the
 * right. Each laid feather becomes a middle surface that can be evaluated at any place; the card
 * builder then asks for vertices on both faces, and each vertex is coloured, offset and given a
 * normal there. Cards gather in a shared builder, which makes the arrays when it is finished.
 */
import { MATERIAL } from '../coat-kit.ts'
import {
  layoutFeathers,
  vaneHalfWidths,
  type FeatherCovert,
  type FeatherForm,
  type FeatherList,
  type LaidFeather,
  type TailFeather,
  type WingFeather,
} from '../rig/feathers.ts'
import type { RigRecord } from '../rig/rig.ts'
import type { WingForm } from '../rig/wing.ts'
import type { ExtraSurfaces } from '../species.ts'
import { mirrorX, vAdd, vCross, vDot, vNormalize, vScale, vSub, type Rgb, type Vec3 } from '../vec.ts'
import { cardSurfaces, type CardSurfaces, type CardVertex } from './card-surfaces.ts'

export type FeatherKind =
  | 'primary'
  | 'primaryCovert'
  | 'secondary'
  | 'secondaryCovert'
  | 'rectrix'
  | 'tailCovert'

/** A vertex of a feather: which one, on which side, where along (0 to 1) and across it (−1 to 1), and on which face. */
export type FeatherColour = (
  kind: FeatherKind,
  i: number,
  side: 1 | -1,
  along: number,
  across: number,
  face: 1 | -1,
) => Vane | CardPlumage

/**
 * Without its own values, gloss is 0.5 and shimmer 0.
 */
interface Vane {
  rgb: Rgb
  gloss?: number
  /** How much it shimmers. */
  irid?: number
  /** Bars of another colour, every `period` metres. */
  bar?: { rgb: Rgb; period: number }
}

/** For a feather that looks like the coat around it. */
export type CardPlumage = Pick<CardVertex, 'rgb' | 'material' | 'surf' | 'patternColour' | 'furLen'>

interface FeatherCards {
  rig: Pick<RigRecord, 'J' | 'BONE'>
  Q?: { res: number }
  wing: WingForm
  feathers: FeatherForm
  tail?: { bindFan?: number }
  colour?: FeatherColour
  /** Metres between the two faces at the root. */
  thickness?: number
  /** Small feathers over the roots also where a crowd does without them. */
  crowdCoverts?: boolean
}

type Feather = WingFeather | TailFeather
const PLAIN: Vane = { rgb: [0.02, 0.02, 0.02] }

/** The flight feathers as thin two-sided cards, each on its own bone. */
export function featherCardSurfaces(feathers: FeatherCards): ExtraSurfaces {
  const cards = cardSurfaces()
  addFeatherCards(cards, feathers)
  return cards.finish()
}

/**
 * Appends to the builder without finishing it, so a caller can put other cards in the same
 * surfaces.
 */
export function addFeatherCards(
  cards: CardSurfaces,
  {
    rig,
    Q = { res: 1 },
    wing,
    feathers,
    tail,
    colour = () => PLAIN,
    thickness = 0.0005,
    crowdCoverts = false,
  }: FeatherCards,
): void {
  const { shoulderL, tailBase, tailTip } = rig.J
  const { frames, F } = layoutFeathers({ shoulderL, tailBase, tailTip }, wing, feathers, tail)
  const { res } = Q
  // A larger res means a coarser card: res 2 gives 6 segments, which is 7 stations × 3 places × 2
  // faces = 42 vertices.
  const segments = res <= 1.35 ? 9 : res <= 2.1 ? 6 : res <= 3.1 ? 4 : 3
  for (const side of [1, -1] as const) {
    for (const laid of [...frames.pri, ...frames.sec, ...frames.rec]) {
      const { kind, i } = laid.f
      // Bones count from 1 where feathers count from 0: the left primary with i = 0 rides on
      // pri1L.
      const name = `${kind}${i + 1}${side > 0 ? 'L' : 'R'}`
      const bone = rig.BONE[name]
      if (!bone) throw new Error(`featherCards: missing bone ${name}`)
      const add = (card: FeatherCard, of: FeatherKind) =>
        cards.add(bone.index, segments, ACROSS, (along, across, face) =>
          cardVertex(card, colour(of, i, side, along, across, face), thickness, along, across, face),
        )
      add(featherCard(laid, side), KINDS[kind][0])
      // A covert shares the bone of the feather it covers, so the two move together.
      const covert = res < 4 || crowdCoverts ? covertOf(laid.f, F) : null
      if (covert) add(featherCard(laid, side, covert), KINDS[kind][1])
    }
  }
}

/**
 * Outer edge, shaft and inner edge. The shaft needs its own vertices because the vane arches down
 * to both sides of it.
 */
const ACROSS = [-1, 0, 1]

const KINDS = {
  pri: ['primary', 'primaryCovert'],
  sec: ['secondary', 'secondaryCovert'],
  rec: ['rectrix', 'tailCovert'],
} as const

/** The small feather over a flight feather's root; only the tail's middle ones have one. */
export function covertOf(feather: Feather, { coverts }: Pick<FeatherList, 'coverts'>): FeatherCovert | null {
  const { kind, i, n, cov } = feather
  if (cov?.skip || (kind === 'rec' && i >= 4)) return null
  // Primary coverts shorten evenly along the row: with n = 10 the factor runs from 1 at i = 0 to
  // 0.75 at i = 9. The lower limit of 1 avoids dividing by zero for a single feather.
  const usual: FeatherCovert =
    kind === 'pri'
      ? {
          lenK: coverts.primary * (1 - (0.25 * i) / Math.max(1, n - 1)),
          widthK: 1.05,
          lift: 0.0022,
          shift: -0.004,
          shape: { emarg: 0, tipRound: 0.6, outer: 0.45, curve: 0.02 },
        }
      : kind === 'sec'
        ? {
            lenK: coverts.secondary,
            widthK: 1.15,
            lift: 0.0028,
            shift: -0.006,
            shape: { tipRound: 0.65, outer: 0.45, curve: 0.02 },
          }
        : {
            lenK: coverts.tail * (1 - 0.1 * i),
            widthK: 1.2,
            lift: 0.0025,
            shift: -0.012,
            shape: { tipRound: 0.7, outer: 0.5 },
          }
  // A feather's own settings win over the usual ones. Shapes are merged field by field, so
  // changing one field of the shape keeps the others.
  return { ...usual, ...cov, shape: { ...usual.shape, ...cov?.shape } }
}

/** A feather's middle surface. */
export interface FeatherCard {
  side: 1 | -1
  length: number
  axis: Vec3
  normal: Vec3
  /** The point at a place along (0 to 1) and across it (−1 outer to 1 inner edge). */
  point: (along: number, across: number) => Vec3
  /** Metres from the shaft to the edge on that side. */
  halfWidth: (along: number, across: number) => number
}

/**
 * Without a covert's settings this is the flight feather itself, at full length and width and
 * straight on its root.
 */
export function featherCard(
  { f, ...frame }: LaidFeather<Feather>,
  side: 1 | -1,
  { lenK = 1, widthK = 1, lift = 0, shift = 0, shape: changes }: FeatherCovert = {},
): FeatherCard {
  const onSide = ({ x, y, z }: { x: number; y: number; z: number }): Vec3 =>
    side > 0 ? [x, y, z] : mirrorX([x, y, z])
  const axis = onSide(frame.axis)
  const normal = onSide(frame.normal)
  // Mirroring two vectors turns their cross product the wrong way round; multiplying by the side
  // makes this point to the inner edge on both sides.
  const inward = vScale(vNormalize(vCross(normal, axis)), side)
  const length = f.len * lenK
  const width = f.width * widthK
  // Lift raises a covert off the feather below it, and a negative shift starts it behind that
  // feather's root.
  const root = vAdd(onSide(frame.root), vAdd(vScale(normal, lift), vScale(axis, shift)))
  const shape = { ...f, ...changes }
  const { arch = 0.12, droop, curve } = shape
  const arc = f.kind === 'rec' ? f.arc : 0
  const halfWidth = (along: number, across: number) => vaneHalfWidths(shape, along, width)[across < 0 ? 0 : 1]
  return {
    side,
    length,
    axis,
    normal,
    halfWidth,
    point(along, across) {
      const aside = across * halfWidth(along, across)
      const turned = arc * along
      // A tail feather with an arc follows a circle of radius length / arc, so its shaft keeps its
      // length. With arc = 1 the tip lies 0.84 lengths ahead and 0.46 inward. An arc of 0 must
      // take the straight branch, or this would divide by zero.
      const ahead = arc ? (length / arc) * Math.sin(turned) - Math.sin(turned) * aside : length * along
      const inner = arc
        ? (length / arc) * (1 - Math.cos(turned)) + Math.cos(turned) * aside
        : curve * length * along * along + aside
      // Droop grows with the square of the distance along, so the root stays in line with the
      // axis. Arch lowers both edges: at 0.12, an edge 10 mm from the shaft lies 1.2 mm below it.
      const down = droop * length * along * along + Math.abs(aside) * arch
      const at = (i: 0 | 1 | 2) => root[i] + axis[i] * ahead + inward[i] * inner - normal[i] * down
      return [at(0), at(1), at(2)]
    },
  }
}

function cardVertex(
  { normal: up, side, length, point, halfWidth }: FeatherCard,
  paint: Vane | CardPlumage,
  thickness: number,
  along: number,
  across: number,
  face: 1 | -1,
): CardVertex {
  // Slopes come from neighbouring points. At root, tip and edges the range is cut off, so the
  // difference there is one-sided; its length doesn't matter, as only directions are used.
  const forward = vSub(point(Math.min(1, along + 0.001), across), point(Math.max(0, along - 0.001), across))
  const sideways = vSub(point(along, Math.min(1, across + 0.05)), point(along, Math.max(-1, across - 0.05)))
  const steep = vNormalize(vCross(forward, sideways))
  // The cross product points up on one side of the body and down on the other. The sign of the
  // lean corrects this, and where there is no usable lean the feather's own normal serves.
  const lean = vDot(steep, up)
  // The faces lie half the thickness either side of the middle and draw closer towards the tip: at
  // 0.5 mm thickness, ±0.25 mm at the root and ±0.1 mm at the end.
  const height = face * thickness * 0.5 * (1 - 0.6 * along)
  const place = {
    at: vAdd(point(along, across), vScale(up, height)),
    normal: lean ? vScale(steep, lean < 0 ? -face : face) : vScale(up, face),
    comb: vNormalize(forward),
  }
  // A material marks paint that is already a full coat vertex, so it is taken over as it is.
  if ('material' in paint) return { ...place, ...paint, pattern: 1 }
  const { rgb, gloss = 0.5, irid = 0, bar } = paint
  // The pattern holds metres from the shaft, with its sign reversed on the right side. The fourth
  // pattern colour value is minus the number of bars along the feather: −10 for a 0.2 m feather
  // with a 0.02 m period.
  return {
    ...place,
    rgb,
    material: MATERIAL.VANE,
    surf: [gloss, irid, across, along],
    pattern: across * halfWidth(along, across) * side,
    patternColour: bar && [...bar.rgb, -length / bar.period],
  }
}
