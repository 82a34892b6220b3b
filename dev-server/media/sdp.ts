/**
 * Reads the client's offer and writes the answer. The client always offers; the server only says, section by section,
 * whether it takes a track, gives one, or leaves the section idle.
 */
import { parse } from 'sdp-transform'
import type { Local, Remote } from './transport.ts'

export interface Codec {
  payloadType: number
  name: string
  /** As in `a=rtpmap`, and its parameters as in `a=fmtp`. */
  map: string
  parameters: string
  /** Equal for the same codec and profile, whatever number a client gives it. */
  key: string
}
/**
 * One media section of the offer, seen from the client: what it sends there and what it is ready
 * to receive.
 */
export interface Section {
  mid: string
  kind: string
  protocol: string
  sends: boolean
  receives: boolean
  /** The client's id of the track that it sends here. */
  cid: string
  layers: string[]
  codecs: Codec[]
  extensions: { value: number; uri: string }[]
}
export interface Offer {
  remote: Remote
  sections: Section[]
  /** Numbers of the header extensions that name a packet's section and layer. */
  midExtension: number
  layerExtension: number
}

/**
 * Seen from the server: "in" takes a track from the client, "out" gives it one.
 */
export type Use =
  | { use: 'in'; codec: string; red: boolean; dtx: boolean; stereo: boolean }
  | { use: 'out'; stream: string; track: string; ssrc: number }
  | { use: 'idle' }

const MID = 'urn:ietf:params:rtp-hdrext:sdes:mid'
const LAYER = 'urn:ietf:params:rtp-hdrext:sdes:rtp-stream-id'
/**
 * Codecs outside these lists are left out of the answer, and a kind without a list, such as the
 * data section, gets none.
 */
const USED: Record<string, string[]> = {
  audio: ['opus', 'red'],
  video: ['h264', 'h265', 'vp8', 'vp9', 'av1'],
}
const VIDEO_FEEDBACK = ['nack', 'nack pli', 'ccm fir', 'goog-remb']

type Media = ReturnType<typeof parse>['media'][number]

function codecsOf({ type, rtp, fmtp }: Media): Codec[] {
  return rtp.flatMap(({ codec, payload, rate, encoding }) => {
    const name = codec.toLowerCase()
    const parameters = fmtp.find((entry) => entry.payload === payload)?.config ?? ''
    const usable = USED[type]?.includes(name)
    // H.264 is accepted only in packetization mode 1, so other variants of it in the same offer
    // are dropped.
    if (!usable || (name === 'h264' && !parameters.includes('packetization-mode=1'))) return []
    // Takes four digits of an H.264 profile and leaves out the level: 42e01f and 42e034 both give
    // "profile-level-id=42e0" and so the same key. Codecs without a profile get an empty one.
    const profile = /profile-level-id=(\w{4})|profile-id=(\d+)|profile=(\d)/.exec(parameters)?.[0] ?? ''
    const map = `${codec}/${rate}${encoding ? `/${encoding}` : ''}`
    return [{ payloadType: payload, name, map, parameters, key: `${name} ${profile}` }]
  })
}

export function readOffer(sdp: string): Offer {
  const session = parse(sdp)
  const first = session.media[0]
  // The fingerprint and the ICE values may stand in the first section or at session level. The
  // first section speaks for all, since the bundle shares one connection; an offer must have at
  // least one section.
  const fingerprint = (first.fingerprint ?? session.fingerprint)!
  const sections = session.media.map((media): Section => {
    const { mid, type, protocol, port, direction = 'sendrecv', msid, rids = [], ext = [] } = media
    // Port 0 marks a rejected section, which neither sends nor receives. Otherwise "sendrecv" sets
    // both flags, "sendonly" and "recvonly" one, and "inactive" none.
    return {
      mid: String(mid),
      kind: type,
      protocol,
      sends: port !== 0 && direction.startsWith('send'),
      receives: port !== 0 && direction.includes('recv'),
      cid: msid?.split(' ')[1] ?? '',
      layers: rids.filter((rid) => rid.direction === 'send').map((rid) => String(rid.id)),
      codecs: codecsOf(media),
      extensions: ext.filter(({ uri }) => uri === MID || uri === LAYER),
    }
  })
  // The first section that has the extension decides for the whole offer; -1 means that none has
  // it.
  const number = (uri: string) =>
    sections.flatMap(({ extensions }) => extensions).find((extension) => extension.uri === uri)?.value ?? -1
  return {
    remote: {
      ufrag: String(first.iceUfrag ?? session.iceUfrag),
      pwd: String(first.icePwd ?? session.icePwd),
      fingerprint: `${fingerprint.type} ${fingerprint.hash}`,
    },
    sections,
    midExtension: number(MID),
    layerExtension: number(LAYER),
  }
}

/** The codecs to answer with, the one to send with first. */
function chosenCodecs({ kind, codecs }: Section, use: Use): Codec[] {
  if (use.use !== 'in') return codecs
  // Video is narrowed to the one codec asked for. Audio puts red before opus when it is wanted,
  // and drops it otherwise. The filter makes a new array, so sorting leaves the section's own list
  // as it was.
  const chosen =
    kind === 'video'
      ? codecs.filter(({ name }) => name === use.codec)
      : codecs
          .filter(({ name }) => use.red || name !== 'red')
          .sort((a, b) => Number(b.name === 'red') - Number(a.name === 'red'))
  // If the wanted codec was not offered, all usable ones are answered rather than none.
  return chosen.length ? chosen : codecs
}

function codecLines(section: Section, { payloadType, name, map, parameters }: Codec, use: Use): string[] {
  // In an answer these parameters tell the client how to encode what it sends, so they are added
  // only where the server receives. "minptime=10" with dtx becomes "minptime=10;usedtx=1".
  const extra = name === 'opus' && use.use === 'in'
  const all = `${parameters}${extra && use.dtx ? ';usedtx=1' : ''}${extra && use.stereo ? ';stereo=1' : ''}`
  const feedback = section.kind === 'video' ? VIDEO_FEEDBACK : []
  return [
    `a=rtpmap:${payloadType} ${map}`,
    ...(all ? [`a=fmtp:${payloadType} ${all}`] : []),
    ...feedback.map((kind) => `a=rtcp-fb:${payloadType} ${kind}`),
  ]
}

const DIRECTIONS = { in: 'recvonly', out: 'sendonly', idle: 'inactive' }

function mediaLines(section: Section, use: Use): string[] {
  const lines = [
    'a=rtcp-mux',
    'a=rtcp-rsize',
    `a=${DIRECTIONS[use.use]}`,
    ...section.extensions.map(({ value, uri }) => `a=extmap:${value} ${uri}`),
    ...chosenCodecs(section, use).flatMap((codec) => codecLines(section, codec, use)),
  ]
  // Mirrors the client's layers: q, h and f sent become three rid lines with recv and
  // "simulcast:recv q;h;f". Without them the client would not send the layers.
  if (use.use === 'in' && section.layers.length)
    lines.push(
      ...section.layers.map((layer) => `a=rid:${layer} recv`),
      `a=simulcast:recv ${section.layers.join(';')}`,
    )
  // The ids by which the client recognises the stream and track, and the ssrc that the forwarded
  // packets must carry.
  if (use.use === 'out') {
    const msid = `msid:${use.stream} ${use.track}`
    lines.push(`a=${msid}`, `a=ssrc:${use.ssrc} cname:${use.stream}`, `a=ssrc:${use.ssrc} ${msid}`)
  }
  return lines
}

export function writeAnswer(
  offer: Offer,
  local: Local,
  version: number,
  useOf: (section: Section) => Use,
): string {
  const lines = [
    'v=0',
    `o=- 1 ${version} IN IP4 127.0.0.1`,
    's=-',
    't=0 0',
    `a=group:BUNDLE ${offer.sections.map(({ mid }) => mid).join(' ')}`,
    'a=msid-semantic: WMS *',
  ]
  // An answer needs the same sections in the same order as the offer, so idle ones are written
  // too, as inactive and not with port 0, which would reject them.
  offer.sections.forEach((section, at) => {
    const use = useOf(section)
    const media = section.kind !== 'application'
    const numbers = media
      ? chosenCodecs(section, use).map(({ payloadType }) => payloadType)
      : ['webrtc-datachannel']
    lines.push(
      `m=${section.kind} 9 ${section.protocol} ${numbers.join(' ')}`,
      'c=IN IP4 0.0.0.0',
      `a=mid:${section.mid}`,
      `a=ice-ufrag:${local.ufrag}`,
      `a=ice-pwd:${local.pwd}`,
      `a=fingerprint:${local.fingerprint}`,
      `a=setup:${local.setup}`,
    )
    // The bundle shares one connection, so the candidates are needed only once, in its first
    // section.
    if (at === 0) lines.push(...local.candidates.map((line) => `a=candidate:${line}`), 'a=end-of-candidates')
    // The message size must stay equal to the limit that transport.ts gives the library.
    if (media) lines.push(...mediaLines(section, use))
    else lines.push('a=sctp-port:5000', 'a=max-message-size:262144')
  })
  return `${lines.join('\r\n')}\r\n`
}
