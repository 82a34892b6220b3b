/*
 * Shapes the upper gums and separates the lower jaw from the head. Head and jaw are both sculpted
 * as full bodies, and each then loses the other's share through a side-view polygon carved across
 * its whole width. Both polygons use the same lip line, joint and throat, so a change to one of
 * these moves both cuts together.
 */
import { lerp } from '../../core/scalar.ts'
import type { Sculptor } from '../../kit/sculptor.ts'
import { offsetPolygon } from '../../kit/swimmer-body.ts'
import type { SharkFrame } from './frame.ts'

type SidePoint = readonly [z: number, y: number]

/**
 * Five spheres from the front to 92% of the way to the corner, shrinking from 0.014 to 0.0098 of
 * the length.
 */
export function upperGums(tools: Sculptor, { TL, lipPoint }: SharkFrame): void {
  const { sphere } = tools.within({ group: 'upperJaw' })
  for (let i = 0; i < 5; i++) {
    const along = i / 4
    sphere('gumU', 'upperJaw', {
      at: lipPoint(0.92 * along, 1, 0.6, 0.016 * TL),
      radius: 0.014 * TL * (1 - 0.3 * along),
      blend: 0.009 * TL,
    })
  }
}

/** From the front of the mouth along the lips to its corner. */
function lipLine({ kind, z, lipY }: SharkFrame): SidePoint[] {
  const { front, corner } = kind.head.mouth
  return Array.from({ length: 9 }, (_, i): SidePoint => {
    const u = lerp(front, corner, i / 8)
    return [z(u), lipY(u)]
  })
}

/** Common points of both cuts. */
function cornersOf({ kind, TL, z, lipFront, lipCorner, bottom }: SharkFrame) {
  const { front, corner, jawDepth } = kind.head.mouth
  const below = bottom(front) - 0.06 * TL
  return {
    before: [z(front) + 0.006 * TL, lipFront - 0.02 * TL] as SidePoint,
    joint: [z(corner + 0.022), lipCorner - 0.5 * jawDepth * TL] as SidePoint,
    throat: [z(corner + 0.06), below] as SidePoint,
  }
}

/** Takes the lower jaw from the head … */
export function mouthCut(tools: Sculptor, frame: SharkFrame): void {
  const { before, joint, throat } = cornersOf(frame)
  cut(tools, frame, 'mouthcut', 'head', [before, ...lipLine(frame), joint, throat, [before[0], throat[1]]])
}

/** … and the head from the lower jaw. Both reach a little past their common line. */
export function jawCut(tools: Sculptor, frame: SharkFrame): void {
  // The polygon covers all that lies above the lips and behind the throat, well past the snout and
  // the back, so that only the jaw remains.
  const { TL, snoutZ, lipFront } = frame
  const { before, joint, throat } = cornersOf(frame)
  const ahead = snoutZ + 0.03 * TL
  const behind = throat[0] - TL
  cut(tools, frame, 'jawcut', 'jaw', [
    before,
    [ahead, before[1]],
    [ahead, lipFront + TL],
    [behind, lipFront + TL],
    [behind, throat[1]],
    throat,
    joint,
    ...lipLine(frame).reverse(),
  ])
}

function cut({ fin }: Sculptor, { TL }: SharkFrame, tag: string, bone: string, outline: SidePoint[]): void {
  fin(tag, bone, {
    at: [0, 0, 0],
    plane: [
      [0, 0, 1],
      [0, 1, 0],
    ],
    outline: offsetPolygon(outline, 0.0006 * TL),
    thickness: 0.6 * TL,
    round: 0,
    blend: 0.002 * TL,
    carve: true,
  })
}

/**
 * Called for the head and again for the jaw, since the hollow lies in both. For the white shark it
 * is centred at `u` = 0.076 and runs from 0.043 to 0.109, past the front (0.047) and the corner
 * (0.1), so the mouth opens along its whole length.
 */
export function mouthCavity(
  { ell }: Sculptor,
  { kind, TL, z, lipY, halfWidth }: SharkFrame,
  bone: string,
): void {
  const { front, corner } = kind.head.mouth
  const u = lerp(front, corner, 0.55)
  ell('mouth', bone, {
    at: [0, lipY(u) + 0.004 * TL, z(u)],
    radii: [0.68 * halfWidth(u), 0.014 * TL, 0.62 * (corner - front) * TL],
    blend: 0.003 * TL,
    carve: true,
  })
}
