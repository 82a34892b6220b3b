/**
 * The chosen microphone, when it is there and the sound comes from another. One sound card gives all of its inputs the
 * same group, and the system's default keeps its id when it becomes another.
 */
export async function microphoneInstead(
  source: MediaStreamTrack,
  chosen: string | null | undefined,
): Promise<string | undefined> {
  const devices = await navigator.mediaDevices.enumerateDevices()
  const wanted = devices.find(
    ({ kind, deviceId }) => kind === 'audioinput' && deviceId === (chosen || 'default'),
  )
  if (!wanted) return undefined
  const { deviceId, groupId } = source.getSettings()
  const isUsed = wanted.deviceId === deviceId && wanted.groupId === groupId && wanted.label === source.label
  return isUsed ? undefined : wanted.deviceId
}

/**
 * Makes the browser open the microphone that the user has chosen, for the media client as well: it gives the default one
 * to who only prefers another. Demanded alone, one that was pulled out would leave the user without any.
 */
export function honourPreferredMicrophone(devices: MediaDevices): void {
  const open = devices.getUserMedia.bind(devices)
  devices.getUserMedia = async (constraints) => {
    const audio = constraints?.audio
    const wish = typeof audio === 'object' ? audio.deviceId : undefined
    // The client repeats what was demanded here when it opens the device anew.
    const exact = typeof wish === 'object' && !Array.isArray(wish) ? (wish.ideal ?? wish.exact) : wish
    if (typeof audio !== 'object' || typeof exact !== 'string') return open(constraints)
    try {
      return await open({ ...constraints, audio: { ...audio, deviceId: { exact } } })
    } catch (error) {
      if ((error as Error).name !== 'OverconstrainedError') throw error
      return open({ ...constraints, audio: { ...audio, deviceId: undefined } })
    }
  }
}
