/** Stands in for the module 'electron' in the host process, on an installed Chromium. For development and tests. */
import { schemes } from './browser.ts'
import { onlyLoading, onlyReady } from './refusals.ts'

export { app } from './app.ts'
export { ipcMain } from './ipc.ts'
export { session } from './session.ts'
export {
  desktopCapturer,
  dialog,
  globalShortcut,
  Menu,
  nativeImage,
  net,
  Notification,
  powerMonitor,
  safeStorage,
  screen,
  shell,
  Tray,
} from './state.ts'
export { BrowserWindow, WebContentsView } from './windows.ts'

export const protocol = {
  registerSchemesAsPrivileged(_schemes: Electron.CustomScheme[]): void {
    onlyLoading('protocol.registerSchemesAsPrivileged')
  },
  handle(scheme: string, handler: (request: Request) => Response | Promise<Response>): void {
    onlyReady('protocol.handle')
    schemes.set(scheme, handler)
  },
}

// Types that the host names.
export type { WebContents } from './web-contents.ts'
export type ContextMenuParams = Electron.ContextMenuParams
export type MenuItemConstructorOptions = Electron.MenuItemConstructorOptions
export type BrowserWindowConstructorOptions = Electron.BrowserWindowConstructorOptions
export type IpcMainEvent = Electron.IpcMainEvent
export type IpcMainInvokeEvent = Electron.IpcMainInvokeEvent
export type MessageBoxOptions = Electron.MessageBoxOptions
export type Rectangle = Electron.Rectangle
export type Size = Electron.Size
