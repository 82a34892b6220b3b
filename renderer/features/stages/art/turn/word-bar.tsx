import { plural } from '#core/text/amounts.ts'
import { cssVars } from '#core/ui/play/style.ts'
import type { ArtView } from '#shared/call-games/art-view.ts'
import { usePlayerName } from '../../kit/players.tsx'
import { ArtClock } from '../easel.tsx'
import { modeName } from '../names.ts'

export interface TurnProps {
  view: ArtView
  isDrawer: boolean
}

export function WordBar({ view, isDrawer }: TurnProps) {
  return (
    <div className="art-word-bar">
      <ArtClock view={view} />
      <div className="art-word">
        <Word {...{ view, isDrawer }} />
      </div>
      <small>
        Vez {view.turn} · {modeName(view.config.mode)}
      </small>
    </div>
  )
}

function Word({ view: { phase, word, mask = '', drawerId }, isDrawer }: TurnProps) {
  const drawer = usePlayerName(drawerId)
  if (phase === 'choose') return isDrawer ? 'Escolha a sua palavra' : `${drawer} está escolhendo a palavra…`
  if (phase === 'draw' && !isDrawer) return <Mask mask={mask} />
  return (
    <>
      {phase === 'draw' ? 'Desenhe' : 'A palavra era'} <b>{word ?? '(nenhuma)'}</b>
    </>
  )
}

function Mask({ mask }: { mask: string }) {
  const words = mask.split(' ')
  const count = (what: RegExp) => mask.match(what)?.length ?? 0
  return (
    <>
      <span
        className="art-mask"
        role="img"
        aria-label={plural(count(/_/g), 'letra escondida', 'letras escondidas')}
        style={cssVars({ slots: mask.length, longest: Math.max(...words.map((word) => word.length)) })}
      >
        {words.map((word, index) => (
          <span key={index}>
            {Array.from(word, (character, at) => (
              <span key={at}>
                {character !== '_' && <span className="play-pop">{character.toUpperCase()}</span>}
              </span>
            ))}
          </span>
        ))}
      </span>
      <small>{count(/[\p{L}\d_]/gu)} letras</small>
    </>
  )
}
