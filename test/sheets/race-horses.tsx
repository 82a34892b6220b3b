import { HorsePortrait } from '#features/casino/horses/horse-figure.tsx'
import { HORSES } from '#shared/casino/horses.ts'
import type { Sheet } from '../graphics/sheet.tsx'

export default Object.fromEntries(
  HORSES.map((look, at) => [look.name, () => <HorsePortrait look={look} num={at + 1} />]),
) satisfies Sheet
