/** Every call that the page can make: its channel, what it accepts and who does the work. */
import type { AppInfo, DiagCursor } from '#shared/host/bridge.ts'
import * as accepts from '#shared/host/bridge-schemas.ts'
import { app, ipcMain, type IpcMainInvokeEvent } from 'electron'
import { z } from 'zod'
import { loadConfig, pageConfig, parseRendererPatch, saveConfig } from './config.ts'
import { takeDeepLink } from './deep-links.ts'
import { ackDiagChunk, logLine, nextDiagChunk } from './diag-logs.ts'
import { fileErrorText } from './files.ts'
import { isGlobalHookAvailable, refreshShortcuts, setShortcutsPaused } from './global-shortcuts.ts'
import { host, sendToRenderer, showWindow } from './host.ts'
import { refreshMediaOrigin } from './meta.ts'
import { closeMusicPlayer, openMusicPlayer, syncMusic } from './music-player.ts'
import {
  killNativeStream,
  nativeStreamAvailable,
  nativeStreamKeyframe,
  nativeStreamMissing,
  startNativeStream,
  stopNativeStream,
} from './native-stream.ts'
import { notify } from './notify.ts'
import { overlayDisplays, overlayState, placeOverlay } from './overlay.ts'
import { setSharingPriority } from './priority.ts'
import { setInCallQos } from './qos.ts'
import { listingAsks, listSources, ownWindow, selectSource, sourceThumbnail } from './screen-share.ts'
import { isTrustedUrl, openExternalSafe } from './security.ts'
import { closeStreamOverlay, setStreamReactLayout, showStreamReact } from './stream-overlay.ts'
import { setTaskbarBadge } from './taskbar.ts'
import { readToken, writeToken } from './token-store.ts'
import { checkForUpdates, getUpdateStatus, installUpdateNow } from './updater.ts'

z.config(z.locales.ptBR())

function assertTrustedSender({ senderFrame }: IpcMainInvokeEvent): void {
  if (!senderFrame || senderFrame.parent || !isTrustedUrl(senderFrame.url))
    throw new Error('Origem de IPC não autorizada')
}

const reasons = ({ issues }: z.ZodError) =>
  issues.map(({ path, message }) => [...path, message].join(': ')).join('; ')

type Values<S extends z.ZodType[]> = { [K in keyof S]: z.output<S[K]> }

/** Answers a channel for the program's own page. Arguments without a schema never reach the work. */
export function handle<S extends z.ZodType[]>(
  channel: string,
  schemas: readonly [...S],
  work: (...values: Values<S>) => unknown,
): void {
  ipcMain.handle(channel, async (event, ...args: unknown[]) => {
    assertTrustedSender(event)
    try {
      return await work(...(schemas.map((schema, at) => schema.parse(args[at])) as Values<S>))
    } catch (error) {
      if (error instanceof z.ZodError) throw new Error(`Pedido recusado (${channel}): ${reasons(error)}`)
      const text = fileErrorText(error)
      if (!text) throw error
      console.error(`${channel}:`, error)
      throw new Error(text)
    }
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

  handle('screen:getSources', [], listSources)
  handle('screen:thumbnail', [accepts.sourceId], sourceThumbnail)
  handle('screen:select', [accepts.sourceId, z.boolean()], selectSource)

  handle('shell:openExternal', [accepts.link], openExternalSafe)
  handle('notify', [accepts.notifyOptions], notify)
  handle('window:flash', [], () => {
    if (host.win && !host.win.isFocused()) host.win.flashFrame(true)
  })
  handle('window:badge', [accepts.badge], (count) => setTaskbarBadge(host.win, count))
  handle('window:focus', [], showWindow)
  handle('window:protect', [accepts.flag], (on) => host.win?.setContentProtection(on))
  handle('clips:sourceId', [], ownWindow)

  handle('music:open', [], openMusicPlayer)
  handle('music:close', [], closeMusicPlayer)
  handle('music:sync', [z.unknown()], syncMusic)

  handle('perf:sharing', [accepts.flag], setSharingPriority)
  handle('perf:call', [accepts.flag], setInCallQos)
  handle('stream:start', [accepts.startSchema], (options) =>
    startNativeStream(options, (event) => sendToRenderer('stream:event', event)),
  )
  handle('stream:stop', [], stopNativeStream)
  handle('stream:keyframe', [], nativeStreamKeyframe)

  handle(
    'streamReact:show',
    [accepts.reactionValue, accepts.reactionName, accepts.flag],
    (value, name, isText) => {
      if (!isText && value.length > 32) throw new Error('Reação longa demais')
      return showStreamReact(value, name, isText)
    },
  )
  handle('streamReact:close', [], closeStreamOverlay)
  handle('streamReact:layout', [accepts.reactionLayout], setStreamReactLayout)
  handle('overlay:displays', [], overlayDisplays)
  handle('overlay:place', [accepts.overlayName, accepts.placement], placeOverlay)
  handle('overlay:state', [], overlayState)

  // The log takes what it can use and never troubles the page.
  handle('diag:log', [z.unknown()], (record) => {
    if (isRecord(record) && JSON.stringify(record).length <= 16_000) logLine({ src: 'app', ...record })
  })
  handle('diag:chunk', [z.unknown()], (cursor) =>
    nextDiagChunk(isRecord(cursor) ? (cursor as DiagCursor) : undefined),
  )
  handle('diag:ack', [z.unknown(), z.unknown()], (key, end) =>
    typeof key === 'string' && typeof end === 'number' ? ackDiagChunk(key, end) : undefined,
  )

  handle('shortcuts:setPaused', [z.boolean()], setShortcutsPaused)
  handle('ptt:setActive', [z.boolean()], refreshShortcuts)

  handle('update:status', [], getUpdateStatus)
  handle('update:check', [], () => checkForUpdates(true))
  handle('update:install', [], installUpdateNow)

  handle('app:info', [], appInfo)
  handle('app:takeDeepLink', [], takeDeepLink)
  handle('app:relaunch', [], relaunch)
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

async function changeConfig(patch: Record<string, unknown>) {
  const changes = parseRendererPatch(patch)
  const { apiUrl } = loadConfig()
  saveConfig(changes)
  if (changes.launchAtStartup !== undefined && app.isPackaged)
    app.setLoginItemSettings({ openAtLogin: changes.launchAtStartup, args: ['--hidden'] })
  // Which of two shortcuts on one key counts depends on how the user talks.
  if (changes.shortcuts || changes.audio) refreshShortcuts()
  if (changes.apiUrl !== undefined && changes.apiUrl !== apiUrl) await refreshMediaOrigin()
  return pageConfig()
}

const appInfo = (): AppInfo => ({
  version: app.getVersion(),
  platform: process.platform,
  packaged: app.isPackaged,
  systemAudioShare: process.platform === 'win32',
  globalPushToTalk: isGlobalHookAvailable(),
  nativeStream: nativeStreamAvailable(),
  nativeStreamMissing: nativeStreamMissing(),
  listingAsks: listingAsks(),
})

function relaunch(): void {
  // The updater would install at this end, too, but without opening the program again.
  if (installUpdateNow()) return
  // The arguments of this start would hide the window or open an old invitation again.
  const args = process.argv.slice(1).filter((arg) => arg !== '--hidden' && !arg.startsWith('bramblo://'))
  host.quitting = true
  killNativeStream()
  // Whoever started the program with a server of its own would end that at this end; it opens both again itself.
  const { TALVIO_RESTART_CODE } = process.env
  if (TALVIO_RESTART_CODE) return app.exit(Number(TALVIO_RESTART_CODE))
  app.relaunch({ args })
  app.exit(0)
}
