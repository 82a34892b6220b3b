/*
 * Builds records for the jaws, gill covers and paired fins that a skeleton has, and poses them by
 * writing straight into their bones' world matrices. In a frame, poseFins first advances the
 * breathing springs, then gives each part a turn from springs, pose and tuning, and placePart
 * hangs it on its carrying bone. The carrier's world matrix is read as it stands, so it must be up
 * to date by then. The rowing and fold springs are read here but not stepped.
 */
import { Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import { clamp, DEG, lerp, smoothstep, TAU } from '../../scalar.ts'
import type { SwimmerConfig } from './config.ts'
import type { SwimmerEngine, SwimmerPart } from './state.ts'

/** The jaws, then each side's gill cover and fins, where the skeleton has them. */
export function swimmerParts(sk: AnimalSkeleton, { J }: SwimmerConfig): SwimmerPart[] {
  const parts: SwimmerPart[] = []
  const down = new Vector3(0, -1, 0)
  // A positive angle about open swings the part toward the given direction on either side: a left
  // fin along (0, 0, -1) with outward (1, 0, 0) gets the axis (0, -1, 0), its right twin (0, 1,
  // 0).
  const add = (kind: SwimmerPart['kind'], side: 1 | -1, name: string, toward: Vector3) => {
    const at = sk.index[name]
    if (at === undefined) return
    const { headJ, tailJ, parent } = sk.defs[at]
    const carrier = sk.index[parent!]
    const along = J[tailJ].clone().sub(J[headJ]).normalize()
    // matrix and parent are the bones' own objects, not copies, so writing one moves the bone and
    // reading the other sees the carrier's current pose. The pivot is the resting joint seen from
    // the carrier, and rest has lost its translation, so parent × pivot × rest gives the part
    // unturned.
    parts.push({
      kind,
      side,
      matrix: sk.bones[at].matrixWorld,
      parent: sk.bones[carrier].matrixWorld,
      pivot: new Matrix4().makeTranslation(J[headJ]).premultiply(sk.inverses[carrier]),
      rest: sk.bind[at].clone().setPosition(0, 0, 0),
      open: new Vector3().crossVectors(along, toward).normalize(),
      along,
      row: new Vector3().crossVectors(along, new Vector3(0, 0, 1)).normalize(),
      turn: new Quaternion(),
    })
  }
  add('jaw', 1, 'jaw', down)
  add('upperJaw', 1, 'upperJaw', down)
  for (const [S, side] of [['L', 1] as const, ['R', -1] as const]) {
    const outward = new Vector3(side, 0, 0)
    add('operculum', side, `operculum${S}`, outward)
    add('pectoral', side, `pectoral${S}`, outward)
    add('pelvic', side, `pelvic${S}`, outward)
  }
  return parts
}

export function poseFins(engine: SwimmerEngine, dt: number): void {
  const { cfg, springs, fins } = engine
  const { breath, jaw } = cfg.tuning
  breathe(engine, dt)
  // The upper jaw matches no branch: its turn stays the identity, and placePart slides it instead.
  for (const part of fins) {
    const { kind, turn, open } = part
    if (kind === 'jaw') turn.setFromAxisAngle(open, springs.gape.x * jaw.gape * DEG)
    else if (kind === 'operculum') turn.setFromAxisAngle(open, springs.gills.x * breath.operculum * DEG)
    else if (kind === 'pectoral') turnPectoral(engine, part, dt)
    else if (kind === 'pelvic') turn.setFromAxisAngle(open, pelvicAngle(engine, part, dt) * DEG)
    placePart(engine, part)
  }
}

/** Gill covers and mouth open in turn. A fast fish lets the water flow in. */
function breathe({ cfg, springs, P, speed, breathPhase }: SwimmerEngine, dt: number): void {
  const { ram, mouth } = cfg.tuning.breath
  // Below half the ram speed the fish pumps at full strength, above 1.2 times that speed at a
  // fifth. Full stress multiplies either by 1.8.
  const strength =
    P.breathAmp * (1 - 0.8 * smoothstep(0.5 * ram, 1.2 * ram, speed / cfg.length)) * (1 + 0.8 * P.stress)
  const breath = Math.sin(TAU * breathPhase)
  // The two waves add up to 1, so the mouth is shut when the gill covers are widest. A flare asked
  // for by an action is added after the scaling and stays whole at speed.
  springs.gills.step((0.5 + 0.5 * breath) * strength + P.opFlare, 18, dt)
  const gape = clamp((0.5 - 0.5 * breath) * mouth * strength + P.gape, 0, 1.2)
  springs.gape.step(gape, P.gapeFast > 0 ? 45 : 16, dt)
  springs.protrusion.step(P.protrude, 30, dt)
}

/**
 * Scratch for both factors of the product below; each is multiplied in before the next overwrites
 * it.
 */
const stroke = new Quaternion()

function turnPectoral(
  engine: SwimmerEngine,
  { side, open, row, along, turn }: SwimmerPart,
  dt: number,
): void {
  const { cfg, springs, P, rowPhase, yawRate } = engine
  const fin = cfg.tuning.pectoral
  // With alternate at 1 the right fin is half a cycle ahead of the left; at 0 they beat together.
  const beat = TAU * (rowPhase + (side < 0 ? 0.5 * fin.alternate : 0))
  const activity = springs.rowing.x * (1 - fin.stiff) * P.pectAmp
  const fold = springs.fold.x
  // The fin on the inside of a turn is spread.
  const turning = clamp(0.5 * yawRate * side, -1, 1)
  // The strongest reason to spread wins; they don't add up. A yaw rate of 1 to the left gives the
  // unfolded left fin 0.25, and the right one a negative value that never beats a flare or brake
  // of 0.
  const spread = Math.max(P.flare, 0.9 * P.brake, 0.5 * turning * (1 - fold))
  const flare = clamp(springs.flare.step(spread, 10, dt), 0, 1.2)
  const [restOpen, restRow, restFeather] = fin.rest
  // Without a beat, fold 0 and flare 0 give restOpen, fold 1 gives -fin.fold, and flare 1 on an
  // unfolded fin gives exactly fin.flare, as restOpen cancels out.
  const opening =
    restOpen * (1 - fold) -
    fin.fold * fold +
    fin.flap * activity * Math.sin(beat) +
    (fin.flare - restOpen) * flare
  const rowing = restRow + fin.row * activity * Math.sin(beat + 1.3) + 20 * flare
  const feathering = restFeather + fin.feather * activity * Math.cos(beat) + 30 * flare
  // The rightmost factor acts first: the fin feathers about its own length, then rows, then opens,
  // all about resting axes. Only feathering needs the side's sign, since open and row are cross
  // products that already mirror from left to right.
  turn
    .setFromAxisAngle(open, opening * DEG)
    .multiply(stroke.setFromAxisAngle(row, rowing * DEG))
    .multiply(stroke.setFromAxisAngle(along, feathering * side * DEG))
}

/**
 * Returns degrees. The left fin steps the shared spring and the right one reads the result, which
 * relies on swimmerParts listing the left side first.
 */
function pelvicAngle(
  { cfg, springs, P, rowPhase }: SwimmerEngine,
  { side }: SwimmerPart,
  dt: number,
): number {
  const { rest, spread, fold } = cfg.tuning.pelvic
  // One spring serves both.
  if (side > 0) springs.pelvics.step(20 * P.flare + P.pelvicAb, 8, dt)
  const stroking = 3 * Math.sin(TAU * 0.5 * rowPhase) * springs.rowing.x
  return rest + lerp(spread, -fold, springs.fold.x) + springs.pelvics.x + stroking
}

const turned = new Matrix4()
const offset = new Vector3()

function placePart(
  { cfg, springs }: SwimmerEngine,
  { kind, matrix, parent, pivot, rest, turn }: SwimmerPart,
): void {
  turned.makeRotationFromQuaternion(turn).multiply(rest)
  if (kind === 'upperJaw') {
    const { protrude, protrudeDir } = cfg.tuning.jaw
    // Only the direction of protrudeDir counts: setLength replaces its length by the spring's
    // share of the full push, in body lengths.
    offset.fromArray(protrudeDir).setLength(springs.protrusion.x * protrude * cfg.length)
    turned.setPosition(offset)
  }
  matrix.multiplyMatrices(parent, pivot).multiply(turned)
}
