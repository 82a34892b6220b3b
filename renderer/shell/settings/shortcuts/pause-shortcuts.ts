let holders = 0

// Without the focus nothing can be recorded, and whoever went back to the game needs their keys there.
const tell = () => void talvio.shortcuts.setPaused(holders > 0 && document.hasFocus()).catch(() => {})

/** Keeps the shortcuts of the whole system quiet until the result is called. */
export function pauseShortcuts(): () => void {
  if (holders++ === 0) {
    addEventListener('focus', tell)
    addEventListener('blur', tell)
  }
  tell()
  let held = true
  return () => {
    if (!held) return
    held = false
    if (--holders === 0) {
      removeEventListener('focus', tell)
      removeEventListener('blur', tell)
    }
    tell()
  }
}
