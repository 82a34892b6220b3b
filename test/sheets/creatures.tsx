import { CreatureArt } from '#art/creature/creature-art.tsx'
import { ELEMENTS } from '#shared/battle/elements.ts'
import type { Sheet } from '../graphics/sheet.tsx'

/** Every element, and each body with few and with many of its parts. */
const VARIANTS = [0, 1, 2, 3, 68, 25, 46, 255]

export default Object.fromEntries(
  ELEMENTS.flatMap((id) =>
    VARIANTS.map((v) => [`${id} ${v}`, () => <CreatureArt id={id} v={v} size={300} />]),
  ),
) satisfies Sheet
