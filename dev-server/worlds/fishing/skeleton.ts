/*
 * Trades a skeleton fish in the bucket for a framed piece on the user's active pet. The check
 * whether the skeleton is taken and the route that frames it both look through buckets with the
 * same search, so the fish counts as taken for everybody while it lies in one angler's bucket.
 */
import type { App } from '../../core/app.ts'
import { activePet } from '../../pets/pet.ts'
import { canReceive, givePiece } from '../../pets/pieces.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import { type Angler, anglerOf, changed, everyAngler } from './anglers.ts'

const FRAMED: PetPiece = { kind: 'item', item: 'esqueleto-peixe-madeira', variant: 'tabua' }

const skeletonIn = ({ bucket }: Angler) => bucket.find(({ speciesId }) => speciesId === 'peixe_esqueleto')

/** There is only one, which stays in the water until somebody has it. */
export const isSkeletonTaken = (app: App, userId: string): boolean =>
  !canReceive(app, activePet(app, userId), FRAMED) || everyAngler(app).some(skeletonIn)

export function framing(app: App): void {
  app.routes.post('/fishing/@me/frame-skeleton', ({ me }) => {
    const angler = anglerOf(app, me.id)
    const fish = skeletonIn(angler)
    if (!fish) return { success: false }
    // The piece goes to the pet first: if that throws, the fish is still in the bucket.
    givePiece(app, activePet(app, me.id), FRAMED)
    angler.bucket = angler.bucket.filter((other) => other !== fish)
    changed(app, angler)
    return { success: true }
  })
}
