import { FishArt } from '#features/worlds/lake/art/index.ts'
import { FISH } from '#shared/world/fish.ts'
import type { Sheet } from '../graphics/sheet.tsx'

export default Object.fromEntries(
  FISH.map((species) => [`${species.id} ${species.name}`, () => <FishArt species={species} size={220} />]),
) satisfies Sheet
