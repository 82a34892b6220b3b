import { EggArt } from '#art/egg.tsx'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { EGG_SHAPES } from '#shared/pet/egg.ts'
import { PET_PALETTES } from '#shared/pet/palettes.ts'
import { PET_SPECIES } from '#shared/pet/species.ts'
import type { Sheet } from '../graphics/sheet.tsx'

/** Each palette as an egg, ever more cracked, and on two pets. */
export default Object.fromEntries(
  PET_PALETTES.map(({ id, pattern, base, second, shine }, at) => [
    id,
    () => (
      <div style={{ display: 'flex', alignItems: 'end' }}>
        <EggArt
          egg={{ palette: id, pattern, seed: 7 * at, shape: EGG_SHAPES[at % 3], sparkle: at % 2 === 0 }}
          taps={2.5 * at}
          size={80}
        />
        {[at, at + 4].map((kind) => (
          <PetFigure
            key={kind}
            size={100}
            stage={1}
            appearance={{
              species: PET_SPECIES[kind % PET_SPECIES.length].id,
              body: base,
              accent: second,
              light: shine,
              eyes: 'redondo',
              mark: 'estrela',
              pattern: 'barriga',
            }}
          />
        ))}
      </div>
    ),
  ]),
) satisfies Sheet
