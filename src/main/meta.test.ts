import { app, net } from 'electron'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { loadConfig, saveConfig } from './config.ts'
import { refreshMediaOrigin } from './meta.ts'

app.setPath('userData', mkdtempSync(join(tmpdir(), 'meta-')))
const OLD = 'https://velho.test'
const NEW = 'https://novo.test'

/** Servers by address, with what each says about itself. */
async function refresh(servers: Record<string, unknown>, meanwhile?: () => void) {
  saveConfig({ apiUrl: OLD, mediaUrl: 'wss://antes.test' })
  vi.spyOn(net, 'fetch').mockImplementation(async (url) => {
    meanwhile?.()
    const meta = servers[new URL(url as string).origin]
    if (!meta) throw new Error('net::ERR_CONNECTION_REFUSED')
    return Response.json(meta)
  })
  await refreshMediaOrigin()
  const { apiUrl, mediaUrl } = loadConfig()
  return [apiUrl, mediaUrl]
}

test.each([
  ['is unreachable', {}, [OLD, 'wss://antes.test']],
  ['has a new media server', { [OLD]: { mediaUrl: 'wss://m.test' } }, [OLD, 'wss://m.test']],
  ['sends wrong types', { [OLD]: { apiUrl: {}, mediaUrl: 5 } }, [OLD, null]],
  [
    'has moved, and the new one agrees',
    { [OLD]: { apiUrl: NEW, mediaUrl: 'wss://m.test' }, [NEW]: { apiUrl: NEW, mediaUrl: 'wss://n.test' } },
    [NEW, 'wss://n.test'],
  ],
  [
    'names another that disagrees',
    { [OLD]: { apiUrl: NEW, mediaUrl: 'wss://m.test' }, [NEW]: { apiUrl: OLD } },
    [OLD, 'wss://m.test'],
  ],
  ['names one without https', { [OLD]: { apiUrl: 'http://novo.test' } }, [OLD, null]],
])('a server that %s', async (_what, servers, expected) => {
  expect(await refresh(servers)).toEqual(expected)
})

test('a late answer of the old server changes nothing', async () => {
  const chosen = () => void saveConfig({ apiUrl: NEW, mediaUrl: null })
  expect(await refresh({ [OLD]: { mediaUrl: 'wss://m.test' } }, chosen)).toEqual([NEW, null])
})
