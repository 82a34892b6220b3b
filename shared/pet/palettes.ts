import type { EggPattern } from './egg.ts'

/** The colours of an egg, which become its pet's body (`base`), accent (`second`) and light (`shine`). */
export interface PetPalette<Id extends string = PaletteId> {
  id: Id
  name: string
  base: string
  second: string
  shine: string
  pattern: EggPattern
}

// No base is so dark that the eyes get lost in it, or so light that it vanishes on the light theme.
const PALETTES = [
  {
    id: 'abismo',
    name: 'Abismo',
    base: '#4a8fe7',
    second: '#a5e8ff',
    shine: '#e6f7ff',
    pattern: 'geometric',
  },
  { id: 'galaxia', name: 'Galáxia', base: '#9466ee', second: '#f5a3f0', shine: '#f3e8ff', pattern: 'stars' },
  { id: 'broto', name: 'Broto', base: '#7ccb5e', second: '#2f8f4e', shine: '#effbd9', pattern: 'spots' },
  { id: 'brasa', name: 'Brasa', base: '#f98a3c', second: '#ffd24a', shine: '#fff1d6', pattern: 'marks' },
  { id: 'perola', name: 'Pérola', base: '#cfc6e6', second: '#e58fb8', shine: '#fffdf7', pattern: 'swirl' },
  { id: 'noite', name: 'Noite', base: '#666fa3', second: '#f6d776', shine: '#dfe3fa', pattern: 'stars' },
  {
    id: 'chiclete',
    name: 'Chiclete',
    base: '#f994c6',
    second: '#7fd8f5',
    shine: '#ffeaf5',
    pattern: 'stripes',
  },
  { id: 'lagoa', name: 'Lagoa', base: '#3cc9bb', second: '#1a86a6', shine: '#dcfcf5', pattern: 'swirl' },
  { id: 'rubi', name: 'Rubi', base: '#e0435c', second: '#8f1d3c', shine: '#ffe0e4', pattern: 'geometric' },
  { id: 'creme', name: 'Creme', base: '#edcd9a', second: '#b57a45', shine: '#fff8e8', pattern: 'speckles' },
] as const satisfies readonly PetPalette<string>[]

export type PaletteId = (typeof PALETTES)[number]['id']

export const PET_PALETTES: readonly PetPalette[] = PALETTES

/** The first palette stands in for one that this version doesn't know. */
export const paletteById = (id: string | null | undefined): PetPalette =>
  PET_PALETTES.find((palette) => palette.id === id) ?? PET_PALETTES[0]
