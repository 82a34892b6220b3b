import { useEffect, useState } from 'react'
import { openUserMedia } from '#features/call/index.ts'
import { deviceFault } from './device-fault.ts'

/** Opens and closes a device of the kind: the system names its devices only to who was once allowed to use one. */
async function probe(kind: 'audio' | 'video', closed: AbortSignal): Promise<void> {
  const end = new AbortController()
  await openUserMedia({ [kind]: true }, AbortSignal.any([closed, end.signal])).catch(() => {})
  end.abort()
}

/** The computer's microphones, speakers and cameras, kept current. `denied` tells why they can't be listed. */
export function useMediaDevices(): { devices: MediaDeviceInfo[]; denied: string | null } {
  const [devices, setDevices] = useState<MediaDeviceInfo[]>([])
  const [denied, setDenied] = useState<string | null>(null)
  useEffect(() => {
    const closed = new AbortController()
    const { signal } = closed
    const asked = new Set<string>()
    let turn = 0
    const refresh = async () => {
      const mine = ++turn
      try {
        let found = await navigator.mediaDevices.enumerateDevices()
        for (const kind of ['audio', 'video'] as const) {
          const nameless = found.some((device) => device.kind === `${kind}input` && !device.label)
          if (!nameless || asked.has(kind)) continue
          asked.add(kind)
          await probe(kind, signal)
          found = await navigator.mediaDevices.enumerateDevices()
        }
        if (mine !== turn || signal.aborted) return
        setDevices(found)
        setDenied(null)
      } catch (error) {
        if (mine === turn && !signal.aborted) setDenied(deviceFault(error))
      }
    }
    void refresh()
    navigator.mediaDevices?.addEventListener('devicechange', refresh, { signal })
    return () => closed.abort()
  }, [])
  return { devices, denied }
}
