import { type FormEvent, useState } from 'react'
import { TextInput } from '#core/ui/controls/controls.tsx'
import { splitPlaylistUrl } from '#shared/links.ts'
import { MUSIC_LIMITS } from '#shared/music.ts'
import { playFavs, queueMusic } from '../actions.ts'
import { useMusic } from '../store.ts'
import { TipButton } from './tooltip-layer.tsx'

function favouritesTip(favs: number): string {
  if (!favs)
    return 'Favoritas do canal: marque a estrela das músicas da fila e este botão põe todas na fila de uma vez'
  const marked = favs === 1 ? 'a música marcada' : `as ${favs} músicas marcadas`
  return `Favoritas do canal: põe na fila ${marked} com estrela neste canal (tocando algo ou não)`
}

const setText = (typed: string) => useMusic.setState({ typed })

export function AddMusic({ favs, lost }: { favs: number; lost: boolean }) {
  const text = useMusic(({ typed }) => typed)
  const [isAdding, setAdding] = useState(false)
  const [choice, setChoice] = useState<ReturnType<typeof splitPlaylistUrl>>(null)
  const input = text.trim()

  const add = async (wanted: string) => {
    setChoice(null)
    setAdding(true)
    // At once: people write the next one meanwhile.
    setText('')
    if (!(await queueMusic(wanted))) setText(useMusic.getState().typed || wanted)
    setAdding(false)
  }
  const submit = (event: FormEvent) => {
    event.preventDefault()
    if (!input || isAdding) return
    const links = splitPlaylistUrl(input)
    if (links) setChoice(links)
    else void add(input)
  }
  return (
    <form className="music-add" onSubmit={submit}>
      <div className="music-add-row">
        <TextInput
          value={text}
          maxLength={MUSIC_LIMITS.INPUT_MAX}
          placeholder="Link de música ou playlist, ou o nome"
          aria-label="Adicionar música"
          disabled={lost}
          onChange={(event) => {
            setText(event.currentTarget.value)
            setChoice(null)
          }}
        />
        <TipButton
          type="submit"
          icon="plus"
          className="music-add-button"
          label="Adicionar à fila"
          tip="Adicionar à fila"
          busy={isAdding}
          disabled={lost || !input}
        />
        <TipButton
          icon="star"
          label="Favoritas do canal"
          tip={favouritesTip(favs)}
          disabled={lost || !favs}
          quick={false}
          onClick={() => playFavs()}
        />
      </div>
      {choice ? (
        <div className="music-choice" role="status">
          <p>Esse link é de uma música dentro de uma playlist.</p>
          <button type="button" className="btn sm secondary" onClick={() => void add(choice.one)}>
            Só esta música
          </button>
          <button type="button" className="btn sm secondary" onClick={() => void add(choice.all)}>
            Playlist inteira
          </button>
        </div>
      ) : (
        <p className="music-hint">
          YouTube ou Spotify, até {MUSIC_LIMITS.PLAYLIST_MAX} músicas por playlist.
        </p>
      )}
    </form>
  )
}
