import { readStoredWord } from '#core/state/stored.ts'

function chosen(): 'h264' | 'h265' {
  if (readStoredWord('kiv.videoCodec') !== 'h265') return 'h264'
  const codecs = RTCRtpSender.getCapabilities('video')?.codecs ?? []
  return codecs.some(({ mimeType }) => mimeType.toLowerCase() === 'video/h265') ? 'h265' : 'h264'
}

/** For cameras and shared screens alike. */
export const chosenVideoCodec = chosen()
