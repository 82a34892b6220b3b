import { memo } from 'react'

const PEAKS_PER_SECOND = 200
const BARS = 120

const knownPeaks = new WeakMap<AudioBuffer, Float32Array>()

/** Once for a file, which may have millions of samples. The loudest peak is 1. */
function peaksOf(buffer: AudioBuffer): Float32Array {
  const known = knownPeaks.get(buffer)
  if (known) return known
  const peaks = new Float32Array(Math.ceil(buffer.duration * PEAKS_PER_SECOND))
  const peaksPerSample = peaks.length / buffer.length
  for (let channel = 0; channel < buffer.numberOfChannels; channel++) {
    const samples = buffer.getChannelData(channel)
    for (let at = 0; at < samples.length; at++) {
      const peak = Math.floor(at * peaksPerSample)
      peaks[peak] = Math.max(peaks[peak], Math.abs(samples[at]))
    }
  }
  const loudest = highest(peaks) || 1
  knownPeaks.set(
    buffer,
    peaks.map((peak) => peak / loudest),
  )
  return peaksOf(buffer)
}

const highest = (peaks: Float32Array) => peaks.reduce((most, peak) => Math.max(most, peak), 0)

/** The loudness of a sound between two of its seconds, as bars. */
export const Waveform = memo(function Waveform({
  buffer,
  from,
  to,
}: {
  buffer: AudioBuffer
  from: number
  to: number
}) {
  const peaks = peaksOf(buffer)
  const peakAt = (bar: number) => (from + ((to - from) * bar) / BARS) * PEAKS_PER_SECOND
  const bars = Array.from({ length: BARS }, (_, bar) => {
    const height = Math.max(
      0.03,
      0.9 * highest(peaks.subarray(Math.floor(peakAt(bar)), Math.ceil(peakAt(bar + 1)))),
    )
    return `M${bar + 0.5} ${((1 - height) / 2).toFixed(3)}v${height.toFixed(3)}`
  })
  return (
    <svg className="waveform" viewBox={`0 0 ${BARS} 1`} preserveAspectRatio="none" aria-hidden="true">
      <path d={bars.join('')} />
    </svg>
  )
})
