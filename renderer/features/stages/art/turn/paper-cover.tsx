import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { useSecondsLeft } from '#core/ui/play/time.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import type { ArtView } from '#shared/call-games/art-view.ts'
import { PlayerName } from '../../kit/players.tsx'
import { pickArt, useArt } from '../client.ts'
import type { TurnProps } from './word-bar.tsx'

/** What lies over the paper before and after the drawing. */
export function PaperCover({ view, isDrawer }: TurnProps) {
  if (view.phase === 'reveal') return <Reveal view={view} />
  if (view.phase !== 'choose') return null
  if (isDrawer) return view.choices?.length ? <Choices words={view.choices} /> : null
  return (
    <div className="paper-cover" data-light>
      <Icon name="pencil" size={44} />
      <h3>
        <PlayerName userId={view.drawerId} /> vai desenhar
      </h3>
    </div>
  )
}

function Choices({ words }: { words: string[] }) {
  const left = useSecondsLeft(useArt((art) => art.d))
  return (
    <div className="paper-cover">
      <h3>Sua vez! Escolha o que desenhar</h3>
      <div>
        {words.map((word, at) => (
          <BusyButton key={word} className="play-piece play-pop" onClick={() => pickArt(at)}>
            {word}
          </BusyButton>
        ))}
      </div>
      <small>Se não escolher em {left} s, vai uma qualquer.</small>
    </div>
  )
}

function Reveal({ view: { word, players } }: { view: ArtView }) {
  const scorers = players.filter(({ gain }) => gain > 0).sort((a, b) => b.gain - a.gain)
  return (
    <div className="paper-cover">
      <h3>A palavra era</h3>
      <Shout className="play-pop" tone="var(--gold)">
        {word ?? '(ninguém escolheu)'}
      </Shout>
      <div>
        {scorers.map(({ id, gain }) => (
          <Tag key={id} tone="var(--toy-green)">
            <PlayerName userId={id} /> +{gain}
          </Tag>
        ))}
        {!scorers.length && 'Ninguém pontuou.'}
      </div>
    </div>
  )
}
