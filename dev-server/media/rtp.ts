/** RTP and RTCP bytes: just what a forwarder needs. */

export interface Rtp {
  payloadType: number
  seq: number
  timestamp: number
  ssrc: number
  marker: boolean
  /** Where the payload starts; padding, when present, stays at its end. */
  start: number
  /** Header extensions by their number. */
  extensions: Map<number, Buffer>
  bytes: Buffer
}

const REPORT = { sender: 200, receiver: 201, transportFeedback: 205, payloadFeedback: 206 }

export const isRtcp = (bytes: Buffer) => bytes.length >= 8 && bytes[1] >= 192 && bytes[1] <= 223

export function parseRtp(bytes: Buffer): Rtp | undefined {
  if (bytes.length < 12 || bytes[0] >> 6 !== 2) return undefined
  let start = 12 + (bytes[0] & 15) * 4
  const extensions = new Map<number, Buffer>()
  if (bytes[0] & 0x10) {
    const longForm = (bytes.readUInt16BE(start) & 0xfff0) === 0x1000
    const end = start + 4 + bytes.readUInt16BE(start + 2) * 4
    let at = start + 4
    while (at < end) {
      if (bytes[at] === 0) {
        at++
        continue
      }
      const id = longForm ? bytes[at] : bytes[at] >> 4
      if (!longForm && id === 15) break
      const length = longForm ? bytes[at + 1] : (bytes[at] & 15) + 1
      at += longForm ? 2 : 1
      extensions.set(id, bytes.subarray(at, at + length))
      at += length
    }
    start = end
  }
  return {
    payloadType: bytes[1] & 127,
    marker: bytes[1] > 127,
    seq: bytes.readUInt16BE(2),
    timestamp: bytes.readUInt32BE(4),
    ssrc: bytes.readUInt32BE(8),
    start,
    extensions,
    bytes,
  }
}

/** The packet again with new numbers and without header extensions. */
export function writeRtp(
  packet: Rtp,
  numbers: { payloadType: number; ssrc: number; seq: number; timestamp: number },
): Buffer {
  const out = Buffer.allocUnsafe(12 + packet.bytes.length - packet.start)
  out[0] = 0x80 | (packet.bytes[0] & 0x20)
  out[1] = numbers.payloadType | (packet.marker ? 128 : 0)
  out.writeUInt16BE(numbers.seq & 0xffff, 2)
  out.writeUInt32BE(numbers.timestamp >>> 0, 4)
  out.writeUInt32BE(numbers.ssrc, 8)
  packet.bytes.copy(out, 12, packet.start)
  return out
}

/** Whether the packet begins a key frame: only there may a receiver change to another layer. */
export function startsKeyFrame(codec: string, { bytes, start }: Rtp): boolean {
  if (bytes.length <= start + 2) return false
  if (codec === 'h264') {
    const type = bytes[start] & 31
    if (type === 24) return (bytes[start + 3] & 31) === 7
    if (type === 28) return bytes[start + 1] > 127 && (bytes[start + 1] & 31) === 5
    return type === 7 || type === 5
  }
  if (codec === 'vp8') {
    if (!(bytes[start] & 0x10) || bytes[start] & 15) return false
    let at = start + 1
    if (bytes[start] & 0x80) {
      const fields = bytes[at++]
      if (fields & 0x80) at += bytes[at] & 0x80 ? 2 : 1
      if (fields & 0x40) at++
      if (fields & 0x30) at++
    }
    return !(bytes[at] & 1)
  }
  // Other codecs are not sent in layers.
  return true
}

function* rtcpPackets(compound: Buffer): Generator<Buffer> {
  for (let at = 0; at + 4 <= compound.length;) {
    const length = (compound.readUInt16BE(at + 2) + 1) * 4
    yield compound.subarray(at, at + length)
    at += length
  }
}

export type Feedback =
  | { kind: 'senderReport'; ssrc: number; bytes: Buffer }
  /** Packets that did not arrive. */
  | { kind: 'lost'; ssrc: number; seqs: number[] }
  | { kind: 'keyFrame'; ssrc: number }

export function* readFeedback(compound: Buffer): Generator<Feedback> {
  for (const bytes of rtcpPackets(compound)) {
    const format = bytes[0] & 31
    if (bytes[1] === REPORT.sender) yield { kind: 'senderReport', ssrc: bytes.readUInt32BE(4), bytes }
    if (bytes[1] === REPORT.transportFeedback && format === 1) {
      const seqs: number[] = []
      for (let at = 12; at + 4 <= bytes.length; at += 4) {
        const first = bytes.readUInt16BE(at)
        const more = bytes.readUInt16BE(at + 2)
        seqs.push(first)
        for (let bit = 0; bit < 16; bit++) if (more & (1 << bit)) seqs.push((first + bit + 1) & 0xffff)
      }
      yield { kind: 'lost', ssrc: bytes.readUInt32BE(8), seqs }
    }
    // A picture loss (1) names its source in the header, a full intra request (4) in its first entry.
    if (bytes[1] === REPORT.payloadFeedback && (format === 1 || format === 4))
      yield { kind: 'keyFrame', ssrc: bytes.readUInt32BE(format === 1 ? 8 : 12) }
  }
}

function rtcp(format: number, type: number, words: number[]): Buffer {
  const bytes = Buffer.alloc(4 + words.length * 4)
  bytes[0] = 0x80 | format
  bytes[1] = type
  bytes.writeUInt16BE(words.length, 2)
  words.forEach((word, at) => bytes.writeUInt32BE(word >>> 0, 4 + at * 4))
  return bytes
}

export const askForKeyFrame = (ssrc: number) => rtcp(1, REPORT.payloadFeedback, [1, ssrc])

/** What a sender must hear back about one of its streams. */
export interface Received {
  ssrc: number
  /** Highest sequence number, extended to 32 bits. */
  highest: number
  /** The middle of its last report's clock, and when that came. */
  reported: number
  reportedAt: number
}

const MAX_REPORTS = 31

/** Receiver reports without loss and a bitrate ceiling: without them Chromium never sends its best picture. */
export function receiverReports(streams: Received[], maxBitrate: number): Buffer {
  const some = streams.slice(0, MAX_REPORTS)
  const now = Date.now()
  const blocks = some.flatMap(({ ssrc, highest, reported, reportedAt }) => {
    const delay = reported ? Math.round((now - reportedAt) * 65.536) : 0
    return [ssrc, 0, highest, 0, reported, delay]
  })
  let exponent = 0
  let mantissa = maxBitrate
  while (mantissa >= 1 << 18) {
    mantissa = Math.floor(mantissa / 2)
    exponent++
  }
  const remb = 0x52454d42
  const ceiling = ((some.length << 24) | (exponent << 18) | mantissa) >>> 0
  return Buffer.concat([
    rtcp(some.length, REPORT.receiver, [1, ...blocks]),
    rtcp(15, REPORT.payloadFeedback, [1, 0, remb, ceiling, ...some.map(({ ssrc }) => ssrc)]),
  ])
}

/** A sender's report as the receiver of the forwarded stream must see it. */
export function forwardedReport(report: Buffer, ssrc: number, timestampOffset: number): Buffer {
  const out = Buffer.from(report.subarray(0, 28))
  out[0] = 0x80
  out.writeUInt16BE(6, 2)
  out.writeUInt32BE(ssrc, 4)
  out.writeUInt32BE((report.readUInt32BE(16) + timestampOffset) >>> 0, 16)
  return out
}
