import { app, session, shell } from 'electron'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { GAMES_ORIGIN } from '#shared/host/addresses.ts'
import { saveConfig } from './config.ts'
import { applySessionSecurity, buildCsp, isTrustedUrl, openExternalSafe } from './security.ts'

app.setPath('userData', mkdtempSync(join(tmpdir(), 'security-')))

test('the policy names the configured servers and nobody else', () => {
  saveConfig({ apiUrl: 'https://api.exemplo.test:8443/base', mediaUrl: 'wss://media.exemplo.test/rtc' })
  const rule = (name: string) =>
    buildCsp()
      .split('; ')
      .find((text) => text.startsWith(`${name} `))
  expect(rule('connect-src')).toBe(
    "connect-src 'self' blob: https://api.exemplo.test:8443 wss://api.exemplo.test:8443 https://media.exemplo.test wss://media.exemplo.test",
  )
  expect(rule('img-src')).toContain(' https://api.exemplo.test:8443 ')
  saveConfig({ mediaUrl: null })
  expect(rule('connect-src')).toBe(
    "connect-src 'self' blob: https://api.exemplo.test:8443 wss://api.exemplo.test:8443",
  )
})

test.each([
  ['app://talvio/index.html', true],
  ['app://talvio.mal.test/', false],
  ['app://talvio', false],
  ['https://talvio/', false],
  ['', false],
])('trusts %s: %s', (url, trusted) => expect(isTrustedUrl(url)).toBe(trusted))

test.each([
  ['app://talvio/', 'media', true],
  ['app://talvio/', 'geolocation', false],
  [`${GAMES_ORIGIN}/xadrez/`, 'media', false],
  [`${GAMES_ORIGIN}/xadrez/`, 'fullscreen', true],
  ['https://mal.test/', 'fullscreen', false],
])('%s asks for %s: %s', (requestingUrl, permission, granted) => {
  const asked = vi.spyOn(session.defaultSession, 'setPermissionRequestHandler')
  applySessionSecurity()
  const answer = vi.fn()
  asked.mock.calls[0]![0]!({} as never, permission as never, answer, { requestingUrl } as never)
  expect(answer).toHaveBeenCalledWith(granted)
})

test.each([
  ['https://exemplo.test/a', true],
  ['mailto:a@exemplo.test', true],
  ['file:///etc/passwd', false],
  ['javascript:alert(1)', false],
  ['nada', false],
])('opens %s outside: %s', (url, opens) => {
  const opened = vi.spyOn(shell, 'openExternal').mockResolvedValue()
  expect(openExternalSafe(url)).toBe(opens)
  expect(opened).toHaveBeenCalledTimes(opens ? 1 : 0)
})
