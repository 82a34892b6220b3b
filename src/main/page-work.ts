import { forgetListener } from './deep-links.ts'
import { setShortcutsPaused } from './global-shortcuts.ts'
import { host } from './host.ts'
import { closeMusicPlayer } from './music-player.ts'
import { stopNativeStream } from './native-stream.ts'
import { closeAllOverlays } from './overlay.ts'
import { setSharingPriority } from './priority.ts'
import { setInCallQos } from './qos.ts'
import { forgetPickedSource } from './screen-share.ts'
import { closeStreamOverlay } from './stream-overlay.ts'

/** Ends everything that a page had started, once it is gone. */
export function endPageWork(): void {
  void stopNativeStream()
  closeMusicPlayer()
  closeAllOverlays()
  closeStreamOverlay()
  setSharingPriority(false)
  setInCallQos(false)
  forgetPickedSource()
  forgetListener()
  setShortcutsPaused(false)
  if (host.win && !host.win.isDestroyed()) host.win.setContentProtection(false)
}
