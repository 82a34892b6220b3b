import { app, protocol } from 'electron'
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'

const folder = mkdtempSync(join(tmpdir(), 'pages-'))
app.setPath('userData', folder)
mkdirSync(join(folder, 'ui/assets'), { recursive: true })
mkdirSync(join(folder, 'ui-segredo'))
writeFileSync(join(folder, 'ui/index.html'), 'a página')
writeFileSync(join(folder, 'ui/assets/a.js'), 'código')
writeFileSync(join(folder, 'ui-segredo/b.txt'), 'segredo')
vi.doMock(import('./host.ts'), async (original) => ({
  ...(await original()),
  RENDERER_DIR: join(folder, 'ui'),
}))

test.each([
  ['app://talvio/', 200, 'a página', true],
  ['app://talvio/canal/12', 200, 'a página', true],
  ['app://talvio/assets/a.js', 200, 'código', false],
  ['app://talvio/assets/falta.js', 404, 'Not found', false],
  ['app://outro/assets/a.js', 404, 'Not found', false],
  ['app://talvio/%2e%2e%2fui-segredo%2fb.txt', 403, 'Forbidden', false],
  ['app://talvio/%E0%A4%A.js', 400, 'Bad request', false],
])('%s answers %i', async (url, status, text, hasPolicy) => {
  const { registerAppProtocol } = await import('./app-protocol.ts')
  const handle = vi.spyOn(protocol, 'handle')
  registerAppProtocol()
  const answer = await handle.mock.calls[0]![1](new Request(url))
  expect([answer.status, await answer.text()]).toEqual([status, text])
  expect(answer.headers.has('content-security-policy')).toBe(hasPolicy)
  expect(answer.headers.get('x-content-type-options')).toBe('nosniff')
})
