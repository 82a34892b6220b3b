import { clamp, round1 } from '#shared/numbers.ts'
import { roomGrowth } from './room.ts'

export interface MailboxDesign<Id extends string = MailboxDesignId> {
  id: Id
  name: string
  body: string
  shade: string
  door: string
  flag: string
  /** The colour of edges, flag pole, handle and decal. */
  trim: string
  post: 'wood' | 'metal' | 'brick'
  postColor: string
  decal: 'none' | 'stripe' | 'star' | 'flower' | 'bolt' | 'heart'
}

const DESIGNS = [
  {
    id: 'classica',
    name: 'Clássica americana',
    body: '#9aa5b1',
    shade: '#6b7684',
    door: '#b7c1cc',
    flag: '#dc2626',
    trim: '#f8fafc',
    post: 'wood',
    postColor: '#92602c',
    decal: 'none',
  },
  {
    id: 'campo',
    name: 'Vermelho campo',
    body: '#c0392b',
    shade: '#8e2a20',
    door: '#d9503f',
    flag: '#facc15',
    trim: '#fff7ed',
    post: 'wood',
    postColor: '#7c4a1e',
    decal: 'stripe',
  },
  {
    id: 'celeiro',
    name: 'Azul celeiro',
    body: '#2f5d9e',
    shade: '#1f4173',
    door: '#4a7cc4',
    flag: '#f97316',
    trim: '#e0f2fe',
    post: 'metal',
    postColor: '#475569',
    decal: 'star',
  },
  {
    id: 'floresta',
    name: 'Verde floresta',
    body: '#2f7a4f',
    shade: '#1f5736',
    door: '#44a06b',
    flag: '#fde047',
    trim: '#ecfdf5',
    post: 'wood',
    postColor: '#6b4423',
    decal: 'flower',
  },
  {
    id: 'noite',
    name: 'Preto fosco',
    body: '#2b2f3a',
    shade: '#171a22',
    door: '#3d4352',
    flag: '#f97316',
    trim: '#fbbf24',
    post: 'metal',
    postColor: '#1f2937',
    decal: 'bolt',
  },
  {
    id: 'algodao',
    name: 'Rosa algodão doce',
    body: '#f4a6c0',
    shade: '#d6779b',
    door: '#fbc7d8',
    flag: '#7c3aed',
    trim: '#ffffff',
    post: 'wood',
    postColor: '#e9d5c0',
    decal: 'heart',
  },
  {
    id: 'tijolinho',
    name: 'Pedestal de tijolo',
    body: '#b4532a',
    shade: '#8a3b1b',
    door: '#cf6a3b',
    flag: '#2563eb',
    trim: '#fde68a',
    post: 'brick',
    postColor: '#9a4423',
    decal: 'none',
  },
  {
    id: 'dourada',
    name: 'Latão antigo',
    body: '#c9972c',
    shade: '#94681a',
    door: '#e3b64d',
    flag: '#b91c1c',
    trim: '#fff3c4',
    post: 'metal',
    postColor: '#5b4a2a',
    decal: 'star',
  },
  {
    id: 'menta',
    name: 'Menta retrô',
    body: '#5fc7b4',
    shade: '#3a9684',
    door: '#86ddcb',
    flag: '#ef4444',
    trim: '#f0fdfa',
    post: 'metal',
    postColor: '#e2e8f0',
    decal: 'stripe',
  },
  {
    id: 'ameixa',
    name: 'Ameixa',
    body: '#6d3f8f',
    shade: '#4a2866',
    door: '#8a5cae',
    flag: '#fb923c',
    trim: '#f3e8ff',
    post: 'wood',
    postColor: '#5a3a24',
    decal: 'heart',
  },
] as const satisfies readonly MailboxDesign<string>[]

export type MailboxDesignId = (typeof DESIGNS)[number]['id']

export const MAILBOX_DESIGNS: readonly MailboxDesign[] = DESIGNS

export const findMailboxDesign = (id?: string | null): MailboxDesign =>
  MAILBOX_DESIGNS.find((design) => design.id === id) ?? MAILBOX_DESIGNS[0]

/** The mailbox in a room: `x` and `y` are its foot. */
export interface PlacedMailbox {
  x: number
  y: number
  flip?: boolean
  design: string
}

/** Where the mailbox's foot may stand in a room that was never expanded. */
export const MAILBOX_BAND = { x: [22, 218], y: [112, 148] } as const

export function clampMailbox(x: number, y: number, level = 0): { x: number; y: number } {
  const { dx, dy } = roomGrowth(level)
  return {
    x: round1(clamp(x, MAILBOX_BAND.x[0], MAILBOX_BAND.x[1] + dx)),
    y: round1(clamp(y, MAILBOX_BAND.y[0], MAILBOX_BAND.y[1] + dy)),
  }
}
