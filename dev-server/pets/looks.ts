import type { AccessoryId } from '#shared/pet/accessories.ts'
import type { PetLook } from '#shared/pet/look.ts'
import { type PaletteId, paletteById } from '#shared/pet/palettes.ts'
import type { SpeciesId } from '#shared/pet/species.ts'
import type { App } from '../core/app.ts'

type Row = [name: string, species: SpeciesId, palette: PaletteId, stage: number, ...worn: AccessoryId[]]

/** By user name. Caio has no pet. */
const LOOKS = new Map<string, Row>([
  ['ana', ['Pipoca', 'gato', 'brasa', 1, 'laco']],
  ['bruno', ['Nevasca', 'raposa', 'abismo', 1, 'cachecol']],
  ['duda', ['Jujuba', 'coelho', 'galaxia', 2, 'flor']],
  ['teodoro', ['Fagulha', 'dragao', 'broto', 1]],
  ['rafa_r', ['Bolha', 'axolote', 'chiclete', 1, 'bone']],
  ['bianog', ['Minerva', 'coruja', 'creme', 2, 'monoculo']],
  ['marina.s', ['Suspiro', 'fantasma', 'noite', 1, 'gravata']],
])

export function looks({ routes, data }: App): void {
  routes.get('/pets/look/:user', ({ params }): PetLook | null => {
    const row = LOOKS.get(data.accounts.get(params.user)?.username ?? '')
    if (!row) return null
    const [name, species, palette, stage, ...accessories] = row
    const { base: body, second: accent, shine: light } = paletteById(palette)
    return {
      name,
      stage,
      accessories,
      appearance: { species, body, accent, light, eyes: 'redondo', mark: 'nenhuma', pattern: 'barriga' },
    }
  })
}
