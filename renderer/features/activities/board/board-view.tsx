import { useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Stage, StageBody, StageHead } from '#core/ui/play/stage.tsx'
import { BoardCanvas } from '../drawing/board-canvas.tsx'
import { BoardToolbar } from '../drawing/board-toolbar.tsx'
import { NameInCall } from '../name-in-call.tsx'
import { BoardPeople } from './board-people.tsx'
import {
  boardDoc,
  clearBoard,
  closeBoard,
  rememberMyStroke,
  sendBoardStroke,
  undoBoard,
  useBoard,
} from './client.ts'
import { sendBoardToChat } from './send-to-chat.ts'
import './board-view.css'

export function BoardView() {
  const { b: board, blockedSet } = useBoard()
  const me = useSession((session) => session.user?.id ?? '')
  if (!board) {
    return (
      <Stage mood="studio" className="board-view">
        <p className="board-closed">O quadro foi fechado.</p>
      </Stage>
    )
  }
  const isOwner = board.ownerId === me
  const isBlocked = blockedSet.has(me)
  return (
    <Stage mood="studio" className="board-view">
      <StageHead
        icon="pencil"
        logo="Quadro"
        end={<HeadButtons isOwner={isOwner} blocked={blockedSet.size} />}
      >
        <span className="board-owner cut">de {isOwner ? 'você' : <NameInCall userId={board.ownerId} />}</span>
      </StageHead>
      <StageBody>
        <div className="board-wall">
          <BoardCanvas
            className="board-slate"
            doc={boardDoc}
            me={me}
            canDraw={!isBlocked}
            faded={blockedSet}
            eraseAll={isOwner}
            onChunk={sendBoardStroke}
            onDone={rememberMyStroke}
          />
          {isBlocked && (
            <p className="board-blocked" role="status">
              <Icon name="ban" size={18} />
              Quem abriu o quadro bloqueou seus rabiscos. Só você ainda vê os seus, bem clarinhos.
            </p>
          )}
        </div>
        <div className="board-foot">
          {!isBlocked && <BoardToolbar onUndo={undoBoard} />}
          <BusyButton
            className="btn secondary board-send"
            title="Manda uma foto do quadro no chat"
            aria-label="Enviar quadro no chat"
            onClick={() => sendBoardToChat()}
          >
            <Icon name="image" size={18} />
            <span>Enviar quadro no chat</span>
          </BusyButton>
        </div>
      </StageBody>
    </Stage>
  )
}

function HeadButtons({ isOwner, blocked }: { isOwner: boolean; blocked: number }) {
  const [anchor, setAnchor] = useState<Element | null>(null)
  return (
    <>
      <button
        type="button"
        className="btn secondary sm"
        aria-haspopup="dialog"
        aria-expanded={Boolean(anchor)}
        onClick={({ currentTarget }) => setAnchor(anchor ? null : currentTarget)}
      >
        <Icon name="users" size={16} />
        <span>Pessoas{blocked > 0 && ` · ${plural(blocked, 'bloqueado', 'bloqueados')}`}</span>
      </button>
      {anchor && <BoardPeople anchor={anchor} owner={isOwner} onClose={() => setAnchor(null)} />}
      <BusyButton
        className="btn secondary sm"
        title={isOwner ? 'Apaga o quadro de todo mundo' : 'Apaga só os seus rabiscos'}
        onClick={() => clearBoard()}
      >
        <Icon name="trash" size={16} />
        <span>{isOwner ? 'Limpar tudo' : 'Limpar os meus'}</span>
      </BusyButton>
      <BusyButton
        className="btn danger sm"
        title="Fecha o quadro só para você; ele acaba quando todo mundo sair"
        onClick={closeBoard}
      >
        <Icon name="x" size={16} />
        <span>Fechar</span>
      </BusyButton>
    </>
  )
}
