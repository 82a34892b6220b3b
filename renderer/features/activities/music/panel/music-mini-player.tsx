import { useRef, useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useClearOfToasts } from '#core/ui/layers/toast-room.ts'
import { leaveMusic } from '../actions.ts'
import { recoverMusic } from '../recovery.ts'
import { currentTrack, useMusic } from '../store.ts'
import { AddMusic } from './add-music.tsx'
import { CloseQuestion, RestartQuestion } from './music-ask-dialog.tsx'
import { MusicPanelGrip } from './music-panel-grip.tsx'
import { MusicQueue } from './music-queue.tsx'
import { NowPlaying } from './now-playing.tsx'
import { TipButton, TooltipLayer } from './tooltip-layer.tsx'
import { MusicProgress, MusicTransport, MusicVolume } from './transport.tsx'
import './music-panel.css'

/** The music of the call, beside its people. */
export function MusicMiniPlayer() {
  const state = useMusic((music) => music.state)
  const lost = useMusic((music) => music.lost)
  const width = useMusic((music) => music.width)
  const [question, setQuestion] = useState<'restart' | 'close' | null>(null)
  const panel = useRef<HTMLElement>(null)
  useClearOfToasts(panel)
  if (!state) return null
  const thumb = currentTrack(state)?.thumb
  return (
    <aside ref={panel} className="music-panel" data-panel style={{ width }} aria-label="Bramblo Music">
      <MusicPanelGrip />
      <div className="music-sheet">
        {thumb && <img className="music-backdrop" src={thumb} alt="" referrerPolicy="no-referrer" />}
        <header className="music-head">
          <Icon name="music" size={18} />
          <h2 className="grow cut">Bramblo Music</h2>
          <TipButton
            icon="minus"
            label="Minimizar"
            tip="Minimizar: a música continua e o botão de música pulsando no alto abre de novo"
            data-tip-pos="below"
            onClick={() => useMusic.setState({ mini: true })}
          />
          <TipButton
            icon="logout"
            label="Sair só para mim"
            tip="Sair só para mim: a música para aqui, a turma continua ouvindo"
            data-tip-pos="below"
            onClick={leaveMusic}
          />
          <TipButton
            icon="restart"
            label="Reiniciar"
            tip="Reiniciar para todos: recomeça do zero e destrava o que estiver estranho"
            data-tip-pos="below"
            onClick={() => setQuestion('restart')}
          />
          <TipButton
            icon="power"
            className="danger"
            label="Fechar para todos"
            tip="Fechar para todos: o Bramblo Music sai da call"
            data-tip-pos="below"
            onClick={() => setQuestion('close')}
          />
        </header>
        <div className="music-body">
          {lost && <MusicLostNote />}
          <NowPlaying state={state} lost={lost} />
          <MusicProgress state={state} lost={lost} />
          <div className="music-controls">
            <MusicTransport state={state} lost={lost} />
            <MusicVolume />
          </div>
          <MusicQueue state={state} isLive={state.playing && !lost} />
        </div>
        <AddMusic favs={state.favs ?? 0} lost={lost} />
      </div>
      <TooltipLayer root={panel} />
      {question === 'restart' && <RestartQuestion onClose={() => setQuestion(null)} />}
      {question === 'close' && <CloseQuestion onClose={() => setQuestion(null)} />}
    </aside>
  )
}

function MusicLostNote() {
  const retrying = useMusic((music) => music.retrying)
  return (
    <div className="music-lost" role="status">
      <Icon name="alert" size={18} />
      <b className="grow">Sem conexão com o servidor</b>
      <BusyButton className="btn sm secondary" busy={retrying} onClick={() => recoverMusic(true)}>
        Reconectar
      </BusyButton>
      <p>A música parou e volta sozinha, com a mesma fila, quando a conexão voltar.</p>
    </div>
  )
}
