import type { PetAppearance } from '#shared/pet/appearance.ts'
import { pickOne } from '#shared/random.ts'

/** Seu Trocado. */
export const CASHIER_KEEPER: PetAppearance = {
  species: 'gato',
  body: '#0f766e',
  accent: '#fbbf24',
  light: '#ccfbf1',
  eyes: 'feliz',
  mark: 'estrela',
  pattern: 'barriga',
}

const CASHIER_LINES = {
  idle: ['Moeda vira ficha. Um por um!', 'Pode chegar, o guichê não fecha.'],
  zero: ['Coloca um valor, vai!'],
  short: ['Opa, aí não tem tudo isso, chefia.', 'A conta não fecha. Tenta menos.'],
  done: ['Prontinho! Pega ali do lado.', 'Contei duas vezes. Tá certinho!'],
  claim: ['Bom proveito!', 'Boa sorte nas mesas!'],
}

export const sayAs = (situation: keyof typeof CASHIER_LINES): string =>
  pickOne(Math.random, CASHIER_LINES[situation])
