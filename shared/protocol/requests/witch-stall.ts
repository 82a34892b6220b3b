import * as z from 'zod'
import { WITCH_OFFERS } from '#shared/pet/witch-stall.ts'
import { plain } from '../fields.ts'

/** A purchase at the witch's stall. Apart from the pet's other requests, since it needs all the furniture. */
export const witchBuySchema = z
  .object({
    kind: z.enum(['item', 'accessory', 'bundle']),
    id: plain(1, 40),
    variant: plain(1, 40).optional(),
  })
  .refine(({ kind, id }) => WITCH_OFFERS.some((offer) => offer.kind === kind && offer.id === id), {
    error: 'A bruxa não vende isso',
    path: ['id'],
  })
