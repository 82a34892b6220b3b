import { ELEMENT_NAMES, type ElementId } from '#shared/battle/elements.ts'

export const TYPE_COLORS: Record<ElementId, string> = {
  fogo: '#f97316',
  gelo: '#22d3ee',
  natureza: '#22c55e',
  terra: '#a8742c',
  agua: '#3b82f6',
  luz: '#facc15',
  sombra: '#6b46c1',
  arcano: '#ec4899',
  cosmico: '#8b5cf6',
}

export const typeColor = (type?: ElementId | null): string => (type && TYPE_COLORS[type]) || '#94a3b8'
export const typeLabel = (type?: ElementId | null): string => (type && ELEMENT_NAMES[type]) || 'Normal'

/** Outlines in a box of 24 × 24. */
export const TYPE_ICON_PATHS: Record<ElementId | 'normal', string> = {
  fogo: 'M12 2.5c.6 4 6.5 6.5 6.5 12.5a6.5 6.5 0 0 1-13 0c0-2.3 1-4 2.5-5.5.4 1.5 1 2.3 2 2.8-.5-3.5 0-7 2-9.8z',
  gelo: 'M12 2v20M3.3 7l17.4 10M3.3 17L20.7 7M9.5 3.5L12 6l2.5-2.5M9.5 20.5L12 18l2.5 2.5M3.4 10.1L6.8 9l-.9-3.4M20.6 13.9L17.2 15l.9 3.4M3.4 13.9L6.8 15l-.9 3.4M20.6 10.1L17.2 9l.9-3.4',
  natureza: 'M6 18C3 9 10 4 20 4c0 10-5 17-14 14zM3 21L14 10',
  terra: 'M2 20L9 5l5 10 3-5 5 10zM6.5 10.5L9 12l2.5-1.5',
  agua: 'M12 3c3 4 7 7.5 7 11.5a7 7 0 0 1-14 0C5 10.5 9 7 12 3z',
  luz: 'M8 12a4 4 0 1 0 8 0 4 4 0 1 0-8 0M12 2v3M12 19v3M2 12h3M19 12h3M5 5l2 2M17 17l2 2M5 19l2-2M17 7l2-2',
  sombra: 'M20.5 14.5A9 9 0 1 1 9.5 3.5a8 8 0 0 0 11 11z',
  arcano: 'M12 2.5l2.9 6.2 6.6.8-4.9 4.6 1.3 6.7-5.9-3.3-5.9 3.3 1.3-6.7-4.9-4.6 6.6-.8z',
  cosmico:
    'M6 12a6 6 0 1 0 12 0 6 6 0 1 0-12 0M6 12.5C3 14.5 1.5 16.5 2.5 17.5c1.5 1.5 7-.5 11.5-3s8.5-6.5 7.5-8c-.6-.9-2.5-.6-5 .8',
  normal: 'M4 12a8 8 0 1 0 16 0 8 8 0 1 0-16 0M9 12h6',
}
