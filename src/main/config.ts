import { DEFAULT_API_URL } from '#shared/host/addresses.ts'
import {
  deviceConfigSchema,
  OVERLAY_EDIT_SHORTCUT,
  rendererPatchSchema,
  type DeviceConfig,
} from '#shared/host/device-config.ts'
import { app } from 'electron'
import { readFileSync, renameSync } from 'node:fs'
import { join } from 'node:path'
import { patiently, writeWhole } from './files.ts'

const path = (name: string) => join(app.getPath('userData'), name)

let config: DeviceConfig | undefined
/** The seeded record isn't in the file yet. */
let unwritten = false
/** The file holds something that couldn't be used; it is kept before anything replaces it. */
let unusable = false
/** The defaults stand in for a file that named another server, or may have. */
let addressLost = false

function readFile(): DeviceConfig {
  let stored: { apiUrl?: unknown } | null = null
  try {
    stored = JSON.parse(patiently(() => readFileSync(path('config.json'), 'utf8'), 6))
    return deviceConfigSchema.parse(stored)
  } catch (error) {
    addressLost = stored?.apiUrl !== DEFAULT_API_URL
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') {
      unusable = true
      console.warn('Configuração ilegível, usando a padrão:', error instanceof Error ? error.message : error)
    }
    return deviceConfigSchema.parse({})
  }
}

/** Reads the file once. Writes nothing: a second start reads, too, before it knows that it is one. */
export function loadConfig(): DeviceConfig {
  if (config) return config
  config = readFile()
  const { TALVIO_API_URL } = process.env
  if (TALVIO_API_URL) {
    const apiUrl = deviceConfigSchema.shape.apiUrl.safeParse(TALVIO_API_URL)
    if (apiUrl.success) config = { ...config, apiUrl: apiUrl.data }
  }
  if (!config.ovlSeeded) {
    const { customList } = config.shortcuts
    const known = customList.some(({ action }) => action === 'overlayEdit')
    const list = known ? customList : [...customList, OVERLAY_EDIT_SHORTCUT]
    config = { ...config, ovlSeeded: true, shortcuts: { ...config.shortcuts, customList: list } }
    unwritten = true
  }
  return config
}

/** The program has fallen back to the default server, which need not be the one that the user signed in to. */
export const fellBackToDefaultServer = () => loadConfig().apiUrl === DEFAULT_API_URL && addressLost

/** Writes what the first start added; called once this process is known to be the only one. */
export function writeSeededConfig(): void {
  if (!unwritten) return
  try {
    saveConfig({})
  } catch (error) {
    console.warn('Não foi possível gravar a configuração:', error)
  }
}

/** Fields of the patch replace the stored ones whole. Throws when the record is invalid or can't be written. */
export function saveConfig(patch: Partial<DeviceConfig>): DeviceConfig {
  const next = deviceConfigSchema.parse({ ...loadConfig(), ...patch })
  config = next
  if (unusable) {
    renameSync(path('config.json'), path('config.invalido.json'))
    unusable = false
  }
  writeWhole(path('config.json'), JSON.stringify(next, null, 2))
  unwritten = false
  return next
}

/** What the page may change: of an admitted patch only the fields that it names, without any defaults. */
export function parseRendererPatch(patch: Record<string, unknown>): Partial<DeviceConfig> {
  const known = Object.entries(rendererPatchSchema.parse(patch))
  return Object.fromEntries(known.filter(([key]) => Object.hasOwn(patch, key) && patch[key] !== undefined))
}

export function pageConfig(): Omit<DeviceConfig, 'window'> {
  const { window: _window, ...rest } = loadConfig()
  return rest
}

/** An address on the server when nobody on the way can change what it sends: https, or this computer. */
export function secureApiUrl(path: string): URL | null {
  const url = new URL(`${loadConfig().apiUrl.replace(/\/+$/, '')}/api/v1${path}`)
  return url.protocol === 'https:' || ['127.0.0.1', 'localhost'].includes(url.hostname) ? url : null
}
