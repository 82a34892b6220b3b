import type { ReactNode } from 'react'
import { formatPercent } from '#core/text/amounts.ts'
import { Choices, Field, Slider, Toggle } from '#core/ui/controls.tsx'
import { Icon, type IconName } from '#core/ui/icon.tsx'
import { setReactOverlayChoices, useStreamReactions } from '#features/call/index.ts'
import { type OverlayPieceId, patchOverlayPiece, useOverlaySettings, type VideoPiece } from './settings.ts'

/** Size and opacity of a piece. */
export function OverlayPieceLook({ id }: { id: OverlayPieceId }) {
  const { size, alpha } = useOverlaySettings((settings) => settings[id])
  return (
    <div>
      <Field label="Tamanho">
        <Slider
          value={size}
          min={0.6}
          max={2}
          step={0.05}
          format={formatPercent}
          onChange={(value) => patchOverlayPiece(id, { size: value })}
        />
      </Field>
      {id !== 'reacts' && (
        <Field label="Opacidade">
          <Slider
            value={alpha}
            min={0.2}
            max={1}
            step={0.05}
            format={formatPercent}
            onChange={(value) => patchOverlayPiece(id, { alpha: value })}
          />
        </Field>
      )}
    </div>
  )
}

export const OverlayHint = ({ children }: { children: ReactNode }) => (
  <p className="small muted">
    <Icon name="info" size={14} /> {children}
  </p>
)

const choice = <T extends string>(value: T, label: string, icon: IconName) => ({
  value,
  label,
  art: <Icon name={icon} size={15} />,
})

export function OverlayPieceOptions({ id }: { id: OverlayPieceId }) {
  if (id === 'voice') return <VoiceOptions />
  if (id === 'reacts') return <ReactionOptions />
  return <VideoOptions id={id} />
}

function ReactionOptions() {
  const { e: emojis, t: texts } = useStreamReactions((reactions) => reactions.ov)
  return (
    <div>
      <Toggle checked={emojis} label="Emojis" onChange={(on) => setReactOverlayChoices({ e: on })} />
      <Toggle checked={texts} label="Mensagens" onChange={(on) => setReactOverlayChoices({ t: on })} />
      <OverlayHint>
        Aparece no monitor que você está transmitindo, só enquanto transmite. Quem assiste sempre vê tudo no
        KivCall.
      </OverlayHint>
    </div>
  )
}

function VoiceOptions() {
  const { only, names, self } = useOverlaySettings((settings) => settings.voice)
  return (
    <div>
      <Field label="Mostrar">
        <Choices
          label="Mostrar"
          value={only}
          choices={[choice('all', 'Todo mundo', 'users'), choice('speaking', 'Só quem fala', 'volume')]}
          onChange={(value) => patchOverlayPiece('voice', { only: value })}
        />
      </Field>
      <Toggle checked={names} label="Nomes" onChange={(on) => patchOverlayPiece('voice', { names: on })} />
      <Toggle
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
      <Field label="Como mostrar">
        <Choices
          label="Como mostrar"
          value={mode}
          choices={[
            choice('each', isCams ? 'Cada câmera' : 'Todas', 'dotsBox'),
            choice('speaker', 'Quem fala', 'user'),
          ]}
          onChange={(value) => patch({ mode: value })}
        />
      </Field>
      {mode === 'each' && (
        <Field label="Fileira">
          <Choices
            label="Fileira"
            value={dir}
            choices={[choice('col', 'Em coluna', 'chevronDown'), choice('row', 'Em linha', 'chevronRight')]}
            onChange={(value) => patch({ dir: value })}
          />
        </Field>
      )}
      {isCams && (
        <Toggle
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
        {!isCams && ' Só aparecem as telas que você abriu para assistir no KivCall.'}
      </OverlayHint>
    </div>
  )
}
