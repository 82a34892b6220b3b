import { formatPercent } from '#core/text/amounts.ts'
import { setReactOverlayChoices, useStreamReactions } from '#features/call/index.ts'
import { OverlayHint, OverlaySegmented, OverlaySlider, OverlaySwitch } from './controls.tsx'
import {
  OVERLAY_MAX_SIZE,
  OVERLAY_MIN_SIZE,
  type OverlayPieceId,
  patchOverlayPiece,
  useOverlaySettings,
  type VideoPiece,
} from './settings.ts'

/** Size and opacity of a piece. */
export function OverlayPieceLook({ id }: { id: OverlayPieceId }) {
  const { size, alpha } = useOverlaySettings((settings) => settings[id])
  return (
    <div>
      <OverlaySlider
        label="Tamanho"
        value={size}
        min={OVERLAY_MIN_SIZE}
        max={OVERLAY_MAX_SIZE}
        step={0.05}
        format={formatPercent}
        onChange={(value) => patchOverlayPiece(id, { size: value })}
      />
      {id !== 'reacts' && (
        <OverlaySlider
          label="Opacidade"
          value={alpha}
          min={0.2}
          max={1}
          step={0.05}
          format={formatPercent}
          onChange={(value) => patchOverlayPiece(id, { alpha: value })}
        />
      )}
    </div>
  )
}

export function OverlayPieceOptions({ id }: { id: OverlayPieceId }) {
  if (id === 'voice') return <VoiceOptions />
  if (id === 'reacts') return <ReactionOptions />
  return <VideoOptions id={id} />
}

function ReactionOptions() {
  const { e: emojis, t: texts } = useStreamReactions((reactions) => reactions.ov)
  return (
    <div>
      <OverlaySwitch checked={emojis} label="Emojis" onChange={(on) => setReactOverlayChoices({ e: on })} />
      <OverlaySwitch checked={texts} label="Mensagens" onChange={(on) => setReactOverlayChoices({ t: on })} />
      <OverlayHint>
        Aparece no monitor que você está transmitindo, só enquanto transmite. Quem assiste sempre vê tudo no
        Bramblo.
      </OverlayHint>
    </div>
  )
}

function VoiceOptions() {
  const { only, names, self } = useOverlaySettings((settings) => settings.voice)
  return (
    <div>
      <OverlaySegmented
        label="Mostrar"
        value={only}
        options={[
          { v: 'all', label: 'Todo mundo', icon: 'users' },
          { v: 'speaking', label: 'Só quem fala', icon: 'volume' },
        ]}
        onChange={(value) => patchOverlayPiece('voice', { only: value })}
      />
      <OverlaySwitch
        checked={names}
        label="Nomes"
        onChange={(on) => patchOverlayPiece('voice', { names: on })}
      />
      <OverlaySwitch
        checked={self}
        label="Você na lista"
        onChange={(on) => patchOverlayPiece('voice', { self: on })}
      />
    </div>
  )
}

function VideoOptions({ id }: { id: 'cams' | 'screens' }) {
  const { mode, dir, self } = useOverlaySettings((settings) => settings[id])
  const patch = (change: Partial<VideoPiece>) => patchOverlayPiece(id, change)
  const isCams = id === 'cams'
  return (
    <div>
      <OverlaySegmented
        label="Como mostrar"
        value={mode}
        options={[
          { v: 'each', label: isCams ? 'Cada câmera' : 'Todas', icon: 'dotsBox' },
          { v: 'speaker', label: 'Quem fala', icon: 'user' },
        ]}
        onChange={(value) => patch({ mode: value })}
      />
      {mode === 'each' && (
        <OverlaySegmented
          label="Fileira"
          value={dir}
          options={[
            { v: 'col', label: 'Em coluna', icon: 'chevronDown' },
            { v: 'row', label: 'Em linha', icon: 'chevronRight' },
          ]}
          onChange={(value) => patch({ dir: value })}
        />
      )}
      {isCams && (
        <OverlaySwitch
          checked={self ?? false}
          label="A minha câmera também"
          onChange={(on) => patch({ self: on })}
        />
      )}
      <OverlayHint>
        {mode === 'speaker'
          ? `Um quadro só, que troca para ${isCams ? 'a câmera' : 'a tela'} de quem estiver falando.`
          : isCams
            ? 'Cada câmera ligada ganha o seu quadro.'
            : 'Cada transmissão que você está assistindo ganha o seu quadro.'}
        {!isCams && ' Só aparecem as telas que você abriu para assistir no Bramblo.'}
      </OverlayHint>
    </div>
  )
}
