/** Every call that the page can make: its channel, what it accepts and who does the work. */
import type { AppInfo } from '#shared/host/bridge.ts'
import * as accepts from '#shared/host/bridge-schemas.ts'
import { app, ipcMain, type IpcMainInvokeEvent } from 'electron'
import { z } from 'zod'
import { loadConfig, pageConfig, parseRendererPatch, saveConfig } from './config.ts'
import { takeDeepLink } from './deep-links.ts'
import { host, showWindow } from './host.ts'
import { refreshMediaOrigin } from './meta.ts'
import { notify } from './notify.ts'
import { isTrustedUrl, openExternalSafe } from './security.ts'
import { readToken, writeToken } from './token-store.ts'

z.config(z.locales.pt())

function assertTrustedSender({ senderFrame }: IpcMainInvokeEvent): void {
  if (!senderFrame || senderFrame.parent || !isTrustedUrl(senderFrame.url))
    throw new Error('Origem de IPC não autorizada')
}

type Values<S extends z.ZodType[]> = { [K in keyof S]: z.output<S[K]> }

/** Answers a channel for the program's own page. Arguments without a schema never reach the work. */
export function handle<S extends z.ZodType[]>(
  channel: string,
  schemas: readonly [...S],
  work: (...values: Values<S>) => unknown,
): void {
  ipcMain.handle(channel, (event, ...args: unknown[]) => {
    assertTrustedSender(event)
    const values = schemas.map((schema, at) => {
      const { data, error } = schema.safeParse(args[at])
      if (error) throw new Error(`Pedido recusado (${channel}): ${z.prettifyError(error)}`)
      return data
    })
    return work(...(values as Values<S>))
  })
}

export function registerIpc(): void {
  handle('config:get', [], pageConfig)
  handle('config:set', [z.record(z.string(), z.unknown())], changeConfig)
  handle('config:refreshMedia', [], async () => {
    const before = loadConfig().mediaUrl
    await refreshMediaOrigin()
    return { changed: loadConfig().mediaUrl !== before }
  })
  handle('auth:getToken', [], readToken)
  handle('auth:setToken', [accepts.token], writeToken)

  handle('shell:openExternal', [accepts.link], openExternalSafe)
  handle('notify', [accepts.notifyOptions], notify)
  handle('window:flash', [], () => {
    if (host.win && !host.win.isFocused()) host.win.flashFrame(true)
  })
  handle('window:focus', [], showWindow)
  handle('window:protect', [accepts.flag], (on) => host.win?.setContentProtection(on))
  handle('clips:sourceId', [], () => host.win?.getMediaSourceId() ?? null)

  handle('app:info', [], appInfo)
  handle('app:takeDeepLink', [], takeDeepLink)
  handle('app:relaunch', [], relaunch)
}

async function changeConfig(patch: Record<string, unknown>) {
  const changes = parseRendererPatch(patch)
  const { apiUrl } = loadConfig()
  saveConfig(changes)
  if (changes.launchAtStartup !== undefined && app.isPackaged)
    app.setLoginItemSettings({ openAtLogin: changes.launchAtStartup, args: ['--hidden'] })
  if (changes.apiUrl !== undefined && changes.apiUrl !== apiUrl) await refreshMediaOrigin()
  return pageConfig()
}

const appInfo = (): AppInfo => ({
  version: app.getVersion(),
  platform: process.platform,
  packaged: app.isPackaged,
  systemAudioShare: process.platform === 'win32',
  globalPushToTalk: false,
  nativeStream: false,
})

function relaunch(): void {
  // The arguments of this start would hide the window or open an old invitation again.
  const args = process.argv.slice(1).filter((arg) => arg !== '--hidden' && !arg.startsWith('bramblo://'))
  host.quitting = true
  app.relaunch({ args })
  app.exit(0)
}
