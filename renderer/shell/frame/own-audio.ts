import { useCall } from '#core/call/store.ts'

/** Hearing again is part of speaking again, but not the other way round. */
export function toggleMute(): void {
  const { muted, deafened, set } = useCall.getState()
  set({ muted: !muted, deafened: muted ? false : deafened })
}

export function toggleDeafen(): void {
  const { muted, deafened, set } = useCall.getState()
  set({ deafened: !deafened, muted: muted || !deafened })
}
