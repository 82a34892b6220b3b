import { useEffect, useRef, useState } from 'react'

const SILENCE_MS = 5000
/** A gate that opens this soon after a key was pressed has heard the key. */
const KEY_MS = 450
const KEYBOARD_SHOWN_MS = 2500

/** Notices a microphone that hears nothing, and one that hears the keyboard. */
export function useDetectors(listening: boolean, open: boolean) {
  const [silent, setSilent] = useState(false)
  const [lastKey, setLastKey] = useState(-Infinity)
  const [keyboard, setKeyboard] = useState(false)
  const fading = useRef<ReturnType<typeof setTimeout>>(undefined)

  useEffect(() => {
    if (!listening || open) return
    const timer = setTimeout(() => setSilent(true), SILENCE_MS)
    return () => {
      clearTimeout(timer)
      setSilent(false)
    }
  }, [listening, open])

  useEffect(() => {
    if (!listening || !open || performance.now() - lastKey > KEY_MS) return
    clearTimeout(fading.current)
    fading.current = setTimeout(() => setKeyboard(false), KEYBOARD_SHOWN_MS)
    queueMicrotask(() => setKeyboard(true))
  }, [listening, open, lastKey])
  useEffect(() => () => clearTimeout(fading.current), [])

  return { silent, keyboard, onType: () => setLastKey(performance.now()) }
}
