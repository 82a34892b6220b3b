function chosen(): 'h264' | 'h265' {
  try {
    if (localStorage.getItem('kiv.videoCodec') !== 'h265') return 'h264'
    const { codecs } = RTCRtpSender.getCapabilities('video')!
    return codecs.some(({ mimeType }) => mimeType.toLowerCase() === 'video/h265') ? 'h265' : 'h264'
  } catch {
    return 'h264'
  }
}

/** For cameras and shared screens alike. */
export const videoCodec = chosen()
