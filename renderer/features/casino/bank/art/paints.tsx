import { createContext, type ReactNode, use } from 'react'
import { glowStops, Linear, Radial, url } from '#art/kit/gradients.tsx'
import { Dot } from '#art/kit/shapes.tsx'

/** The bank's reserves as the pictures show them: a whole number from 0 to 5. */
export const vaultShown = (level: number): number => Math.min(5, Math.max(0, Math.round(level)))

export const VAULT = { x: 240, y: 98, r: 58 }

/** A drawing's own prefix for the ids of its paints: two drawings on one page mustn't share them. */
const Prefix = createContext('')

/** `paint('gold')`: the fill or stroke of that name. */
export function useBankPaint(): (name: string) => string {
  const prefix = use(Prefix)
  return (name) => url(`${prefix}-${name}`)
}

export const BankPaints = ({ prefix, children }: { prefix: string; children: ReactNode }) => (
  <Prefix value={prefix}>{children}</Prefix>
)

/** The paints of everything in the bank. */
export function BankArtDefs() {
  const prefix = use(Prefix)
  const id = (name: string) => `${prefix}-${name}`
  return (
    <defs>
      <Linear id={id('wood')} stops={['#6a3c22', '#4a2614', '#3a1c0f']} />
      <Linear id={id('wainscot')} stops={['#55301c', '#331a0f']} />
      <Linear id={id('gold')} dir="diagonal" stops={['#fff2b0', '#f2b83a', '#98600f']} />
      <Linear id={id('gold-down')} stops={['#ffe9a0', '#dd9d2f', '#9a6515']} />
      <Linear id={id('marble')} dir="diagonal" stops={['#fffaf0', '#f0e4cf', '#d6c3a4']} />
      <Linear id={id('steel')} dir="diagonal" stops={['#eaf0f5', '#a3b0be', '#5f6b79']} />
      <Linear id={id('steel-across')} dir="right" stops={['#76828f', '#e0e7ed', '#828e9b']} />
      <Radial id={id('inside')} cy={0.82} r={0.8} stops={['#465468', '#1f2834', '#0c1117']} />
      <Radial
        id={id('rim')}
        stops={[
          [0.62, '#000', 0],
          [1, '#000', 0.55],
        ]}
      />
      <Radial id={id('glow')} stops={glowStops('#ffe6a0', 1)} />
      <Linear id={id('sky')} stops={['#6fbdee', '#d9f0fb']} />
      <Linear id={id('velvet')} dir="right" stops={['#6a0e20', '#c9263f', '#b41f37', '#6a0e20']} />
      <Linear
        id={id('floor')}
        stops={[
          [0, '#120805', 0.6],
          [0.3, '#120805', 0.16],
          [1, '#120805', 0.3],
        ]}
      />
      <Linear id={id('rug')} stops={['#6b0f1f', '#bb2037']} />
      <Linear id={id('mound')} stops={['#ffdc74', '#cf8f1f', '#85550d']} />
      <Linear id={id('bar')} stops={['#ffe07a', '#d2901d']} />
      <clipPath id={id('vault')}>
        <Dot {...VAULT} />
      </clipPath>
    </defs>
  )
}

/** Chance for a drawing: the same seed scatters the same way every time. */
export function bankRandom(seed: number): () => number {
  const modulus = 2_147_483_647
  let state = seed % modulus
  if (state <= 0) state += modulus - 1
  return () => {
    state = (state * 16_807) % modulus
    return (state - 1) / (modulus - 1)
  }
}

interface Stack {
  x: number
  /** The base line. */
  y: number
  /** An item's. */
  w: number
  h: number
}

/** Where the items of a stack stand, whose rows are listed from the bottom. */
export const pyramidLayout = (rows: readonly number[], { x, y, w, h }: Stack): { x: number; y: number }[] =>
  rows.flatMap((count, row) =>
    Array.from({ length: count }, (_, at) => ({ x: x + (at - (count - 1) / 2) * w, y: y - row * h })),
  )

type Pass = 'still' | 'moving'
const PassContext = createContext<Pass | undefined>(undefined)

/** Draws only one part of a picture: what never changes, or what moves over it. */
export const OnlyPass = ({ pass, children }: { pass: Pass; children: ReactNode }) => (
  <PassContext value={pass}>{children}</PassContext>
)

export const Still = ({ children }: { children: ReactNode }) => use(PassContext) !== 'moving' && children
export const Lively = ({ children }: { children: ReactNode }) => use(PassContext) !== 'still' && children
