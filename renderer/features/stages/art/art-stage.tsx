import { Chip } from '#core/ui/play/facts.tsx'
import { type ArtView, isStepPhase, isTurnPhase } from '#shared/call-games/art-view.ts'
import { ART_CATEGORIES } from '#shared/call-games/drawing.ts'
import { ClosedStage, StageFrame } from '../kit/stage-frame.tsx'
import { closeArt, useArt } from './client.ts'
import { ArtLobby } from './lobby/art-lobby.tsx'
import { ArtPodium } from './lobby/art-podium.tsx'
import { gameName, modeName } from './names.ts'
import { AlbumView } from './phone/album-view.tsx'
import { PhoneStepView } from './phone/step-view.tsx'
import { ArtTurnView } from './turn/turn-view.tsx'

const LEAVE = { title: 'Sai só você; o Bramblo Art acaba quando todo mundo sair', run: closeArt }

export function ArtStage() {
  const view = useArt((art) => art.v)
  if (!view) return <ClosedStage mood="studio">O Bramblo Art foi fechado.</ClosedStage>
  const { phase, config } = view
  const chips = phase !== 'lobby' && (
    <>
      {config.mode !== 'fone' && (
        <Chip>
          <span className="cut">{modeName(config.mode)}</span>
        </Chip>
      )}
      {config.category > 0 && (
        <Chip>
          <span className="cut">{ART_CATEGORIES[config.category]?.name}</span>
        </Chip>
      )}
    </>
  )
  return (
    <StageFrame
      mood="studio"
      className="art-stage"
      name={gameName(config.mode)}
      icon="palette"
      leave={LEAVE}
      {...{ phase, chips }}
    >
      <PhaseView view={view} />
    </StageFrame>
  )
}

function PhaseView({ view }: { view: ArtView }) {
  const { phase, config, album } = view
  if (phase === 'lobby') return <ArtLobby view={view} />
  if (config.mode !== 'fone') {
    if (isTurnPhase(phase)) return <ArtTurnView view={view} />
    return phase === 'end' && <ArtPodium view={view} />
  }
  if (isStepPhase(phase)) return <PhoneStepView key={view.step} view={view} />
  return album && (phase === 'album' || phase === 'end') && <AlbumView view={view} album={album} />
}
