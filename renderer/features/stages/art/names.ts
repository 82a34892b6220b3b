import { ART_MODES, type ArtMode } from '#shared/call-games/drawing.ts'

export const gameName = (mode: ArtMode): string => (mode === 'fone' ? 'Bramblo Art Fone' : 'Bramblo Art')
export const modeName = (mode: ArtMode): string => ART_MODES.find(({ id }) => id === mode)?.name ?? mode
