/** Types only: whatever the stand-in shares with Electron takes Electron's arguments and gives its plain results. */
import type { EventEmitter } from 'node:events'
import type {
  AppEvents,
  ContentsEvents,
  NotificationEvents,
  PowerEvents,
  ScreenEvents,
  TrayEvents,
  WindowEvents,
} from './events.ts'
import type * as Mine from './index.ts'

type Plain =
  | string
  | number
  | boolean
  | null
  | undefined
  | void
  | Buffer
  | Electron.Rectangle
  | Electron.Size
  | Electron.Point
  | Plain[]
type Result<R> = R extends Promise<infer P> ? Promise<Result<P>> : [R] extends [Plain] ? R : unknown
type Member<R> = R extends (...args: infer A) => infer T ? (...args: A) => Result<T> : Result<R>
type Shared<R, M> = {
  [K in Exclude<keyof R & keyof M, keyof EventEmitter | 'prototype'>]: Member<R[K]>
}
type Fits<M extends Shared<R, M>, R> = M

/** Of each event Electron has one with the same name, whose listeners get at least what the stand-in sends. */
type Heard<R, E> = {
  [K in keyof E]: K extends `devshell-${string}`
    ? unknown
    : R extends { on: (event: K, listener: (...args: Extract<E[K], any[]>) => void) => unknown }
      ? unknown
      : never
}
type Hears<E extends Heard<R, E>, R> = E

export type Conformance = [
  Hears<AppEvents, Electron.App>,
  Hears<WindowEvents, Electron.BrowserWindow>,
  Hears<ContentsEvents, Electron.WebContents>,
  Hears<TrayEvents, Electron.Tray>,
  Hears<NotificationEvents, Electron.Notification>,
  Hears<PowerEvents, Electron.PowerMonitor>,
  Hears<ScreenEvents, Electron.Screen>,
  Fits<typeof Mine.app, Electron.App>,
  Fits<Mine.BrowserWindow, Electron.BrowserWindow>,
  Fits<Mine.BrowserWindow['webContents'], Electron.WebContents>,
  Fits<Mine.WebContentsView, Electron.WebContentsView>,
  Fits<typeof Mine.session.defaultSession, Electron.Session>,
  Fits<typeof Mine.protocol, Electron.Protocol>,
  Fits<typeof Mine.ipcMain, Electron.IpcMain>,
  Fits<typeof Mine.net, Electron.Net>,
  Fits<ReturnType<typeof Mine.nativeImage.createEmpty>, Electron.NativeImage>,
  Fits<typeof Mine.globalShortcut, Electron.GlobalShortcut>,
  Fits<typeof Mine.powerMonitor, Electron.PowerMonitor>,
  Fits<typeof Mine.safeStorage, Electron.SafeStorage>,
  Fits<typeof Mine.desktopCapturer, Electron.DesktopCapturer>,
  Fits<typeof Mine.screen, Electron.Screen>,
  Fits<typeof Mine.shell, Electron.Shell>,
  Fits<Mine.Tray, Electron.Tray>,
  Fits<Mine.Notification, Electron.Notification>,
]
