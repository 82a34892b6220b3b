/**
 * One encrypted connection to a browser. The library is told of one audio and one data section only; every media
 * packet of the bundle goes through that audio section, and the true session description is written by sdp.ts.
 */
import datachannel, { type DataChannel, type PeerConnection, type Track } from 'node-datachannel'
import { isRtcp } from './rtp.ts'

export interface Remote {
  ufrag: string
  pwd: string
  fingerprint: string
}
export interface Local extends Remote {
  setup: string
  candidates: string[]
}

interface TransportEvents {
  rtp: (packet: Buffer) => void
  rtcp: (compound: Buffer) => void
  data: (label: string, message: Buffer) => void
}

const MAX_MESSAGE = 262_144

/** An error that escapes into the library ends the process, and anybody can send rubbish. */
function safely(work: () => void): void {
  try {
    work()
  } catch (error) {
    console.warn('Media:', error)
  }
}

export class Transport {
  readonly ready: Promise<Local>
  alive = true
  private readonly connection: PeerConnection
  private media?: Track
  private readonly channels = new Map<string, DataChannel>()

  constructor(name: string, remote: Remote, on: TransportEvents) {
    const connection = new datachannel.PeerConnection(name, {
      iceServers: [],
      bindAddress: '127.0.0.1',
      forceMediaTransport: true,
      maxMessageSize: MAX_MESSAGE,
    })
    this.connection = connection
    connection.onTrack((track) => {
      this.media = track
      track.onMessage((packet) => safely(() => (isRtcp(packet) ? on.rtcp(packet) : on.rtp(packet))))
    })
    connection.onDataChannel((channel) => {
      const label = channel.getLabel()
      this.channels.set(label, channel)
      channel.onMessage((message) => {
        if (typeof message !== 'string') safely(() => on.data(label, Buffer.from(message as Buffer)))
      })
    })
    connection.onStateChange((state) => {
      this.alive = !['disconnected', 'failed', 'closed'].includes(state)
    })
    this.ready = new Promise((resolve) => {
      connection.onGatheringStateChange((state) => {
        if (state === 'complete') resolve(this.local())
      })
    })
    connection.setRemoteDescription(description(remote), 'offer')
  }

  private local(): Local {
    const { sdp } = this.connection.localDescription()!
    const all = (name: string) =>
      [...sdp.matchAll(new RegExp(`^a=${name}:(.*?)\\r?$`, 'gm'))].map((match) => match[1])
    return {
      ufrag: all('ice-ufrag')[0],
      pwd: all('ice-pwd')[0],
      fingerprint: all('fingerprint')[0],
      setup: all('setup')[0],
      candidates: [...new Set(all('candidate'))],
    }
  }

  addCandidate(candidate: string): void {
    try {
      this.connection.addRemoteCandidate(candidate, '0')
    } catch {
      // A name that can't be resolved here; others follow.
    }
  }
  send(packet: Buffer): void {
    if (this.media?.isOpen()) this.media.sendMessageBinary(packet)
  }
  sendData(label: string, message: Uint8Array): void {
    const channel = this.channels.get(label)
    if (channel?.isOpen()) channel.sendMessageBinary(message)
  }
  close(): void {
    this.alive = false
    this.connection.close()
  }
}

/** Without it the process does not end. It closes the connections of the whole process. */
export const releaseConnections = () => datachannel.cleanup()

const description = ({ ufrag, pwd, fingerprint }: Remote) =>
  [
    'v=0',
    'o=- 1 1 IN IP4 127.0.0.1',
    's=-',
    't=0 0',
    'a=group:BUNDLE 0 1',
    'm=audio 9 UDP/TLS/RTP/SAVPF 111',
    'c=IN IP4 0.0.0.0',
    'a=mid:0',
    `a=ice-ufrag:${ufrag}`,
    `a=ice-pwd:${pwd}`,
    `a=fingerprint:${fingerprint}`,
    'a=setup:actpass',
    'a=sendrecv',
    'a=rtcp-mux',
    'a=rtpmap:111 opus/48000/2',
    'm=application 9 UDP/DTLS/SCTP webrtc-datachannel',
    'c=IN IP4 0.0.0.0',
    'a=mid:1',
    `a=ice-ufrag:${ufrag}`,
    `a=ice-pwd:${pwd}`,
    `a=fingerprint:${fingerprint}`,
    'a=setup:actpass',
    'a=sctp-port:5000',
    `a=max-message-size:${MAX_MESSAGE}`,
    '',
  ].join('\r\n')
