/*
 * Draws the customers of the stall games as pets from a fixed list of looks. The short rows are
 * turned into full appearances once, when the module loads, and a figure picks one by number.
 */
import { memo } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import type { PetAppearance } from '#shared/pet/appearance.ts'

/**
 * The rows are read by position, so this order must match both the table and the destructuring
 * below.
 */
type Look = readonly [
  species: PetAppearance['species'],
  body: string,
  accent: string,
  light: string,
  eyes: PetAppearance['eyes'],
  mark: PetAppearance['mark'],
  pattern: PetAppearance['pattern'],
]

/**
 * Other code picks a look by its index, as the catch game does for its driver, so reordering
 * changes who appears.
 */
const LOOKS: Look[] = [
  ['gato', '#f59e0b', '#78350f', '#fde68a', 'redondo', 'nenhuma', 'listras'],
  ['raposa', '#ea580c', '#1f2937', '#fed7aa', 'brilho', 'losango', 'barriga'],
  ['coelho', '#e2e8f0', '#f472b6', '#ffffff', 'feliz', 'coracao', 'liso'],
  ['coruja', '#6d28d9', '#facc15', '#ddd6fe', 'redondo', 'estrela', 'barriga'],
  ['axolote', '#f9a8d4', '#be185d', '#fce7f3', 'feliz', 'gota', 'pintas'],
  ['slime', '#22c55e', '#14532d', '#bbf7d0', 'redondo', 'nenhuma', 'liso'],
  ['dragao', '#0ea5e9', '#0c4a6e', '#bae6fd', 'brilho', 'estrela', 'barriga'],
  ['morcego', '#475569', '#a855f7', '#cbd5e1', 'sonolento', 'nenhuma', 'liso'],
]

const CUSTOMER_LOOKS: PetAppearance[] = LOOKS.map(([species, body, accent, light, eyes, mark, pattern]) => ({
  ...{ species, body, accent, light, eyes, mark, pattern },
}))

interface CustomerFigureProps {
  /** Its number among the eight. */
  look: number
  mood: string
  calm?: boolean
}

/** Drawn again only for another mood. */
export const CustomerFigure = memo(function CustomerFigure({ look, ...rest }: CustomerFigureProps) {
  // `look` must be from 0 to 7; another number finds no appearance.
  return <PetFigure appearance={CUSTOMER_LOOKS[look]} stage={1} {...rest} />
})
