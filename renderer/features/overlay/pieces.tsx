import { type CSSProperties, useEffect, useRef } from 'react'
import { type CallTile, useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { usePerson } from '#core/people/person.ts'
import { useSession } from '#core/session/store.ts'
import { colorFromId, displayName, initials } from '#core/text/names.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { callEngine } from '#features/call/index.ts'
import { TILE_WIDTH } from './geometry.ts'
import { type OverlayPerson, samplePeople, useCallPeople } from './people.ts'
import { type OverlayPieceId, useOverlaySettings, type VideoPiece, type VoicePiece } from './settings.ts'
import { reportOverlayVideoWidth, useOverlayTiles, useSpeakerTile } from './tiles.ts'
import './pieces.css'

export function OverlayFace({
  p,
  size,
}: {
  p: Pick<OverlayPerson, 'avatar' | 'color' | 'ini'>
  size?: number
}) {
  return (
    <span
      className="ov-face"
      style={{ width: size, height: size, background: p.avatar ? undefined : p.color }}
    >
      {p.avatar ? <img src={p.avatar} alt="" draggable={false} /> : p.ini}
    </span>
  )
}

const LiveMark = () => <span className="ov-live">AO VIVO</span>

interface VoiceListProps {
  cfg: Pick<VoicePiece, 'self' | 'only' | 'names'>
  /** Shows invented people. */
  sample?: boolean
}

export function OverlayVoiceList({ cfg: { self, only, names }, sample = false }: VoiceListProps) {
  const inCall = useCallPeople()
  const people = (sample ? samplePeople() : inCall)
    .filter(({ me }) => self || !me)
    .filter(({ speaking }, at) => only === 'all' || speaking || (sample && at === 0))
  if (!people.length) return null
  return (
    <ul className="ov-voice" data-compact={!names || undefined}>
      {people.map((person) => {
        const { id, name, speaking, muted, deaf, video, stream } = person
        return (
          <li key={id} data-speaking={speaking || undefined} data-muted={muted || undefined}>
            <OverlayFace p={person} />
            {names && <span className="ov-name">{name}</span>}
            {(stream || video || muted || deaf) && (
              <span className="ov-marks">
                {stream && <LiveMark />}
                {video && <Icon name="video" size={14} />}
                {muted && !deaf && <Icon name="micOff" size={14} className="ov-off" />}
                {deaf && <Icon name="headphonesOff" size={14} className="ov-off" />}
              </span>
            )}
          </li>
        )
      })}
    </ul>
  )
}

export function OverlayVideo({ tile, width }: { tile: CallTile; width: number }) {
  const { key, identity, source, local } = tile
  const video = useRef<HTMLVideoElement>(null)
  const revision = useCall((call) => call.revision)
  useEffect(() => reportOverlayVideoWidth(key, width), [key, width])
  useEffect(() => {
    const element = video.current!
    const track = callEngine.videoTrack(identity, source)?.mediaStreamTrack
    const shown = element.srcObject instanceof MediaStream ? element.srcObject.getVideoTracks()[0] : undefined
    if (shown !== track) element.srcObject = track ? new MediaStream([track]) : null
  }, [identity, source, revision])
  useEffect(() => {
    const element = video.current!
    // The track belongs to the call and goes on.
    return () => void (element.srcObject = null)
  }, [])
  return (
    <video
      ref={video}
      muted
      autoPlay
      playsInline
      data-mirrored={(local && source === 'camera') || undefined}
    />
  )
}

/** The name of a tile's person, with a mark while they are muted. */
export function OverlayTileName({ id }: { id: string }) {
  const serverId = useCall((call) => call.serverId)
  const muted = useCall((call) => call.micMuted[id])
  const { name } = usePerson(id, serverId)
  return (
    <span className="ov-tag">
      {muted && <Icon name="micOff" size={14} className="ov-off" />}
      <span className="ov-name">{name}</span>
    </span>
  )
}

export function OverlayTileArt({ id, name, avatar }: { id: string; name: string; avatar: string | null }) {
  const color = colorFromId(id)
  return (
    <span className="ov-art" style={{ '--person': color } as CSSProperties}>
      <OverlayFace p={{ avatar, color, ini: initials(name) }} />
    </span>
  )
}

interface LiveTileProps {
  tile: CallTile
  width: number
  /** Plays the picture; otherwise a face stands in, and nothing is received. */
  live: boolean
}

export function OverlayLiveTile({ tile, width, live }: LiveTileProps) {
  const { identity, source } = tile
  const speaking = useCall((call) => call.speaking[identity])
  const user = useEntities((s) => s.users[identity])
  return (
    <div className="ov-tile" data-source={source} data-speaking={speaking || undefined} style={{ width }}>
      {live ? (
        <OverlayVideo tile={tile} width={width} />
      ) : (
        <OverlayTileArt id={identity} name={displayName(user)} avatar={user?.avatarUrl ?? null} />
      )}
      {source === 'screen' && <LiveMark />}
      <OverlayTileName id={identity} />
    </div>
  )
}

interface SampleTileProps {
  p: OverlayPerson
  source: CallTile['source']
  width: number
}

export function OverlaySampleTile({ p, source, width }: SampleTileProps) {
  return (
    <div className="ov-tile" data-source={source} data-speaking={p.speaking || undefined} style={{ width }}>
      <span className="ov-art" style={{ '--person': p.color } as CSSProperties}>
        {source === 'camera' ? <OverlayFace p={p} /> : <Icon name="gamepad" size={Math.round(width / 8)} />}
      </span>
      {source === 'screen' && <LiveMark />}
      <span className="ov-tag">{p.name}</span>
    </div>
  )
}

interface VideoPieceProps {
  source: CallTile['source']
  cfg: Pick<VideoPiece, 'size' | 'mode' | 'dir' | 'self'>
  /** Shows invented people when the call has nothing to show. */
  sample?: boolean
  live?: boolean
}

export function OverlayVideoPiece({ source, cfg, sample = false, live = false }: VideoPieceProps) {
  const { size, mode, dir, self } = cfg
  const tiles = useOverlayTiles(source, self)
  const speaker = useSpeakerTile(tiles)
  const isCamera = source === 'camera'
  const width = Math.round((isCamera ? TILE_WIDTH.cams : TILE_WIDTH.screens) * size)
  if (!tiles.length && !sample) return null
  const shown = mode === 'each' ? tiles : speaker ? [speaker] : []
  const invented = tiles.length ? [] : samplePeople().slice(1, isCamera && mode === 'each' ? 3 : 2)
  return (
    <div className={isCamera ? 'ov-cams' : 'ov-screens'} data-dir={dir}>
      {shown.map((tile) => (
        <OverlayLiveTile key={tile.key} tile={tile} width={width} live={live} />
      ))}
      {invented.map((person) => (
        <OverlaySampleTile key={person.id} p={person} source={source} width={width} />
      ))}
    </div>
  )
}

/** What viewers send while the user shares a screen. */
export function OverlayReactSample() {
  const name = useSession((s) => displayName(s.user))
  return (
    <div className="ov-reacts">
      <span style={{ right: '15.4%', bottom: '58%' }}>
        <b>🔥</b>
        {name}
      </span>
      <span style={{ right: '46.2%', bottom: '34%' }}>
        <b>😂</b>Lua
      </span>
      <span className="ov-said" style={{ right: '3.1%', bottom: '8%' }}>
        <small>Beto</small>que jogada!
      </span>
    </div>
  )
}

interface PieceSampleProps {
  id: OverlayPieceId
  /** The list shows invented people. */
  sample: boolean
  live?: boolean
}

/** A piece as it is set now, never empty: for arranging it. */
export function OverlayPieceSample({ id, sample, live }: PieceSampleProps) {
  const { voice, cams, screens } = useOverlaySettings()
  if (id === 'voice') return <OverlayVoiceList cfg={voice} sample={sample} />
  if (id === 'cams') return <OverlayVideoPiece source="camera" cfg={cams} sample live={live} />
  if (id === 'screens') return <OverlayVideoPiece source="screen" cfg={screens} sample live={live} />
  return <OverlayReactSample />
}
