import { expect, test } from 'vitest'
import { normalizeOverlaySettings, OVERLAY_DEFAULTS } from './settings.ts'

test.each<[string, unknown]>([
  ['nothing', undefined],
  ['a text', 'kiv'],
  ['wrong values', { on: 'sim', display: 7, voice: [], cams: { mode: 'todas', self: 1, ax: null } }],
])('stored settings that are %s give the standard ones', (_, stored) => {
  expect(normalizeOverlaySettings(stored)).toEqual(OVERLAY_DEFAULTS)
})

test('good values are kept, far ones limited, unknown ones dropped', () => {
  const stored = { on: false, screens: { on: true, size: 9, alpha: 0, dir: 'col', self: true } }
  expect(normalizeOverlaySettings(stored)).toEqual({
    ...OVERLAY_DEFAULTS,
    on: false,
    screens: { ...OVERLAY_DEFAULTS.screens, on: true, size: 2, alpha: 0.2, dir: 'col' },
  })
})
