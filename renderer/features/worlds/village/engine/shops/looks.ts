import type { ShopId } from '#shared/world/village.ts'

export interface ShopLook {
  wall: string
  roof: string
  trim: string
  door: string
  /** The stripes of its awning; without them it has a plain canopy. */
  awning?: readonly [string, string]
}

export const SHOP_COLORS: Record<ShopId, ShopLook> = {
  ferreiro: { wall: '#a89a8a', roof: '#4f5d75', trim: '#4a3426', door: '#5a3a24' },
  animais: {
    wall: '#c9452f',
    roof: '#7a3b2a',
    trim: '#fbf6ea',
    door: '#8a2f22',
    awning: ['#3fae4a', '#fbf6ea'],
  },
  caixa: { wall: '#ffd23f', roof: '#2f9a5a', trim: '#fbf6ea', door: '#8b4a26' },
  farmacia: {
    wall: '#f6f3ea',
    roof: '#2a9d8f',
    trim: '#1f6f66',
    door: '#2a7f74',
    awning: ['#2a9d8f', '#ffffff'],
  },
  sementes: {
    wall: '#f8e6c2',
    roof: '#e07a2f',
    trim: '#8a5634',
    door: '#8b4a26',
    awning: ['#4fb53a', '#fbf6ea'],
  },
  marceneiro: { wall: '#c48d52', roof: '#3f7a4a', trim: '#6b3a22', door: '#5a3a24' },
  museu: { wall: '#ece4d2', roof: '#6b5a8f', trim: '#a8946a', door: '#4f3a6b' },
}

export interface KeeperLook {
  skin: string
  shirt: string
  pants: string
  /** Of the hat or the hair. */
  hat: string
  /** A straw hat, a flat cap, hair, or hair in a bun. */
  hatKind: 'palha' | 'boina' | 'cabelo' | 'coque'
  apron?: string
}

// oxfmt-ignore
export const NPC_LOOKS: Record<ShopId, KeeperLook> = {
  ferreiro: { skin: '#c68a5e', shirt: '#8b5a3c', pants: '#3a3a4a', hat: '#2b2b2b', hatKind: 'boina', apron: '#5a3a24' },
  animais: { skin: '#f0c49a', shirt: '#e85d8f', pants: '#3f6fb5', hat: '#d6a84a', hatKind: 'palha' },
  caixa: { skin: '#e0ac7e', shirt: '#2f9a5a', pants: '#4a3a2a', hat: '#3a2a1e', hatKind: 'cabelo' },
  farmacia: { skin: '#8d5a3b', shirt: '#ffffff', pants: '#2a7f74', hat: '#1e1410', hatKind: 'coque' },
  sementes: { skin: '#e8b98c', shirt: '#4f8fd6', pants: '#6b4a2a', hat: '#e2c26a', hatKind: 'palha', apron: '#3f8f3a' },
  marceneiro: { skin: '#b5835a', shirt: '#c0392b', pants: '#3a4a6a', hat: '#5a3a24', hatKind: 'boina', apron: '#8a5634' },
  museu: { skin: '#e8c6a6', shirt: '#6b5a8f', pants: '#3a3a4a', hat: '#d8d8d8', hatKind: 'coque' },
}
