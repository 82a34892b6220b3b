/*
 * Builds the feather surfaces of a chicken as thin cards. Wing and tail feathers go in through a
 * shared builder; an adult's coverts are then worked out point by point on a plane over each
 * forearm and bound to the ulna. Everything gathers in one set of cards, which is finished and
 * returned at the end.
 */
import { cardSurfaces, type CardSurfaces } from '../../core/build/card-surfaces.ts'
import { addFeatherCards } from '../../core/build/feather-cards.ts'
import type { ExtraSurfaces, SurfaceContext } from '../../core/species.ts'
import { vAdd, vCross, vDot, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { covertPlane } from './covert-frame.ts'
import { covertCards } from './covert-layout.ts'
import { covertPlumage, featherColour } from './feather-colour.ts'
import type { ChickenParams } from './variation.ts'
import { chickenFeathers, chickenWing } from './wing.ts'

/** Its feathers: those of flight, and the coverts over an adult's forearm, which a crowd does without. */
export function surfaces({ rig, params, Q }: SurfaceContext<ChickenParams>): ExtraSurfaces {
  const { form } = params
  const cards = cardSurfaces()
  addFeatherCards(cards, {
    rig,
    Q,
    wing: chickenWing(form),
    feathers: chickenFeathers(form),
    tail: { bindFan: 0.2 },
    colour: featherColour(params),
  })
  if (!form.chick && Q.res < 4) addCovertCards(cards, { rig, params, Q })
  return cards.finish()
}

const ACROSS = [-1, -0.5, 0, 0.5, 1]

function addCovertCards(
  cards: CardSurfaces,
  { rig, params, Q: { res } }: Pick<SurfaceContext<ChickenParams>, 'rig' | 'params' | 'Q'>,
): void {
  // A larger res means a coarser build, so feathers get fewer segments: 13 at 1, 7 just under 4.
  const segments = res <= 1.35 ? 13 : res <= 2.1 ? 10 : res <= 3.1 ? 8 : 7
  const plumage = covertPlumage(params)
  for (const side of [1, -1] as const) {
    const plane = covertPlane(rig.J, side)
    const ulna = rig.BONE[side > 0 ? 'ulnaL' : 'ulnaR'].index
    covertCards(params.form).forEach((card, i) => {
      const point = (along: number, across: number) => {
        const [x, y] = card.point(along, across)
        return plane.at(x, y, card.height(x, y))
      }
      cards.add(ulna, segments, ACROSS, (along, across, face) => {
        // Slopes are taken between points 0.02 to either side; at the card's ends the clamp makes
        // them one-sided instead of stepping off the feather.
        const forward = vSub(
          point(Math.min(1, along + 0.02), across),
          point(Math.max(0, along - 0.02), across),
        )
        const sideways = vSub(
          point(along, Math.min(1, across + 0.02)),
          point(along, Math.max(-1, across - 0.02)),
        )
        const steep = vNormalize(vCross(forward, sideways))
        const lean = vDot(steep, plane.normal)
        // The cross product may point away from the plane's normal, so it is turned to agree with
        // it. A lean of 0 has no sign and would give a zero vector, hence the fallback.
        const up = lean ? vScale(steep, Math.sign(lean)) : plane.normal
        const shade = (1 + 0.06 * Math.sin(12.9898 * i + 3.1 * side)) * (face > 0 ? 1 : 0.8)
        // The two faces stand 0.00025 off the middle at the root and 0.0001 at the tip, which
        // keeps them apart. The underside carries no fur and is a fifth darker.
        return {
          ...plumage,
          at: vAdd(point(along, across), vScale(up, face * 0.00025 * (1 - 0.6 * along))),
          normal: vScale(up, face),
          comb: vNormalize(forward),
          rgb: vScale(plumage.rgb, shade),
          pattern: across * card.halfWidth(along) * 0.001 * side,
          furLen: face > 0 ? plumage.furLen : 0,
        }
      })
    })
  }
}
