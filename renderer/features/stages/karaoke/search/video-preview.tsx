import { arrowKeys, BusyButton, Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import type { KaraokeHit } from '#shared/call-games/karaoke-view.ts'
import { formatSeconds, SongName } from '../parts.tsx'
import { closeKaraokePreview } from '../player.ts'
import type { SongPreview } from '../store.ts'
import { setPreviewChoice, suggestKaraoke } from './actions.ts'
import { VideoChoice } from './video-choice.tsx'

const GROUPS = [
  { version: 'karaoke', key: 'k', icon: 'mic', label: 'Versão karaokê', note: 'sem o cantor' },
  { version: 'original', key: 'o', icon: 'music', label: 'Original', note: 'com o cantor' },
] as const

export const artistLine = ({ artist, duration }: KaraokeHit): string =>
  duration > 0 ? `${artist} · ${formatSeconds(duration)}` : artist

export function VideoPreview({ preview, isAdding }: { preview: SongPreview; isAdding: boolean }) {
  const { hit, vids } = preview
  const hasVideo = Boolean(vids?.karaoke.length || vids?.original.length)
  return (
    <div className="video-preview">
      <button type="button" className="btn sm ghost" onClick={closeKaraokePreview}>
        <Icon name="chevronLeft" size={16} />
        Voltar aos resultados
      </button>
      <div className="video-preview-head">
        <SongName title={hit.title}>{artistLine(hit)}</SongName>
        <Tag tone={hit.synced ? 'var(--accent)' : undefined}>
          {hit.synced ? 'letra no ritmo' : 'letra sem ritmo'}
        </Tag>
      </div>
      {!vids && (
        <p className="karaoke-busy">
          <Spinner /> Procurando os vídeos no YouTube...
        </p>
      )}
      {vids && !hasVideo && <p className="karaoke-note">Não achei vídeo dessa música no YouTube.</p>}
      {vids && hasVideo && (
        <>
          {GROUPS.map(({ version, key, icon, label, note }) => (
            <div
              key={key}
              className="video-group"
              role="radiogroup"
              aria-label={label}
              onKeyDown={(event) => event.defaultPrevented || arrowKeys(event, '[role=radio]')}
            >
              <h4>
                <Icon name={icon} size={14} /> {label} ({note})
              </h4>
              {!vids[version].length && <p className="karaoke-note">Não achei.</p>}
              {vids[version].map((video) => (
                <VideoChoice
                  key={video.id}
                  video={video}
                  picked={video.id === preview[key]}
                  onPick={() => setPreviewChoice(key, video.id)}
                />
              ))}
            </div>
          ))}
          <p className="karaoke-note">
            Toque na capa para ouvir; toque no título para escolher qual vídeo vai tocar.
          </p>
        </>
      )}
      <BusyButton
        className="btn video-suggest"
        busy={isAdding}
        disabled={!hasVideo}
        onClick={() => suggestKaraoke(hit, { karaoke: preview.k, original: preview.o })}
      >
        <Icon name="plus" size={18} />
        Sugerir esta
      </BusyButton>
    </div>
  )
}
