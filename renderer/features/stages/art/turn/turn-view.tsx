import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import type { ArtView } from '#shared/call-games/art-view.ts'
import { useMyId } from '../../kit/players.tsx'
import { ArtPlayers, playerIn } from '../art-players.tsx'
import { artDoc, artStrokeDone, clearArt, hintArt, sendArt, skipArt, undoArt } from '../client.ts'
import { Easel, Paper, Tools } from '../easel.tsx'
import { ArtChat } from './art-chat.tsx'
import { PaperCover } from './paper-cover.tsx'
import { WordBar } from './word-bar.tsx'
import './turn.css'

export function ArtTurnView({ view }: { view: ArtView }) {
  const me = useMyId()
  const isDrawer = view.drawerId === me
  const canDraw = isDrawer && view.phase === 'draw'
  const canVote = !isDrawer && view.phase !== 'reveal' && playerIn(view, me)
  return (
    // Whoever guesses goes on writing after a vote, or a press on the paper.
    <StageBody className="art-turn">
      <ArtPlayers view={view} />
      <WordBar {...{ view, isDrawer }} />
      <Easel>
        <Paper doc={artDoc} {...{ me, canDraw }} onChunk={sendArt} onDone={artStrokeDone}>
          <PaperCover {...{ view, isDrawer }} />
        </Paper>
      </Easel>
      <div className="art-controls">
        {canDraw && <DrawerTools view={view} />}
        {canVote && <SkipVote view={view} />}
      </div>
      <ArtChat view={view} />
    </StageBody>
  )
}

function DrawerTools({ view: { hints = 0, hintsMax = 0 } }: { view: ArtView }) {
  return (
    <Tools onUndo={undoArt} onClear={clearArt}>
      <BusyButton
        className="btn sm secondary"
        title={hintsMax ? 'Abre uma letra da palavra para a turma' : 'Este modo não tem dicas'}
        disabled={hints >= hintsMax}
        onClick={() => hintArt()}
      >
        <Icon name="sparkle" size={15} />
        Dica {hints}/{hintsMax}
      </BusyButton>
      <BusyButton className="btn sm secondary" title="Desiste desta palavra e passa a vez" onClick={skipArt}>
        <Icon name="skipNext" size={15} />
        Passar
      </BusyButton>
    </Tools>
  )
}

function SkipVote({ view: { mySkip = false, skipVotes = 0, skipNeeded } }: { view: ArtView }) {
  return (
    <BusyButton
      className="btn sm secondary"
      title="Se a maioria votar, a vez é pulada"
      aria-pressed={mySkip}
      onClick={() => skipArt()}
    >
      {mySkip ? 'Votou para pular' : 'Votar para pular'} ({skipVotes}/{skipNeeded})
    </BusyButton>
  )
}
