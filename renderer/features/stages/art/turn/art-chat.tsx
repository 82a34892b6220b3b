import { type KeyboardEvent, memo, type SyntheticEvent, useEffect, useLayoutEffect, useRef } from 'react'
import { BusyButton, TextArea } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { settle } from '#core/ui/layers/keyboard.ts'
import { Panel } from '#core/ui/play/stage.tsx'
import type { ArtFeedItem, ArtView } from '#shared/call-games/art-view.ts'
import { ART_RULES } from '#shared/call-games/drawing.ts'
import { PlayerName, useMyId } from '../../kit/players.tsx'
import { playerIn } from '../art-players.tsx'
import { joinArt, sayArt, useArt } from '../client.ts'

export function ArtChat({ view }: { view: ArtView }) {
  const player = playerIn(view, useMyId())
  const isDrawing = player?.id === view.drawerId && view.phase !== 'reveal'
  const prompt = view.phase === 'draw' ? 'Seu chute…' : 'Conversar…'
  return (
    <Panel className="art-chat">
      <Feed />
      {player ? (
        <GuessBox
          isDrawing={isDrawing}
          prompt={player.got ? 'Você acertou! Fale com quem já sabe' : prompt}
        />
      ) : (
        <BusyButton className="btn sm" onClick={joinArt}>
          Entrar no jogo para chutar
        </BusyButton>
      )}
    </Panel>
  )
}

function Feed() {
  const feed = useArt((art) => art.f)
  const list = useRef<HTMLDivElement>(null)
  // A full feed keeps its length.
  const lastKey = feed.at(-1)?.k
  useLayoutEffect(() => {
    list.current!.scrollTop = 0
  }, [lastKey])
  return (
    <div ref={list} className="art-feed" role="log" aria-label="Chutes e conversa">
      <div>
        {feed.map((item) => (
          <ArtFeedLine key={item.k} item={item} />
        ))}
        {!feed.length && <p data-kind="sys">Chutes e conversa aparecem aqui.</p>}
      </div>
    </div>
  )
}

const ArtFeedLine = memo(function ArtFeedLine({ item: { kind, u, text, inner } }: { item: ArtFeedItem }) {
  return (
    <p data-kind={kind} data-inner={inner || undefined}>
      {u && kind !== 'sys' && (
        <>
          <b>
            <PlayerName userId={u} />
          </b>
          {kind === 'chat' ? ': ' : ' '}
        </>
      )}
      {text}
    </p>
  )
})

function GuessBox({ isDrawing, prompt }: { isDrawing: boolean; prompt: string }) {
  const text = useArt(({ guess }) => guess)
  const box = useRef<HTMLTextAreaElement>(null)
  const line = text.trim().slice(0, ART_RULES.GUESS_MAX)
  useEffect(() => settle(box.current!), [isDrawing])

  function send(event: SyntheticEvent): void {
    event.preventDefault()
    if (!line || isDrawing) return
    useArt.setState({ guess: '' })
    box.current?.focus()
    void sayArt(line)
  }
  function onKeyDown(event: KeyboardEvent): void {
    if (event.key === 'Enter' && !event.nativeEvent.isComposing) send(event)
  }

  return (
    <form onSubmit={send}>
      <TextArea
        ref={box}
        rows={1}
        aria-label="Chute ou conversa"
        autoComplete="off"
        maxLength={ART_RULES.GUESS_MAX}
        placeholder={isDrawing ? 'Você está desenhando' : prompt}
        disabled={isDrawing}
        value={text}
        onChange={({ target }) => useArt.setState({ guess: target.value })}
        onKeyDown={onKeyDown}
      />
      <IconButton icon="send" size={16} label="Enviar" disabled={!line || isDrawing} onClick={send} />
    </form>
  )
}
