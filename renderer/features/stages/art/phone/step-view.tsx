import { useEffect, useRef, useState } from 'react'
import { BusyButton, TextInput } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { settle } from '#core/ui/layers/keyboard.ts'
import { Chip } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import { Narrator } from '#core/ui/play/voices.tsx'
import type { ArtTask, ArtView } from '#shared/call-games/art-view.ts'
import { ART_RULES } from '#shared/call-games/drawing.ts'
import { PlayerPet, PlayerSeat } from '../../kit/player-pet.tsx'
import { useMyId } from '../../kit/players.tsx'
import { padDoc, unsubmitArt } from '../client.ts'
import { ArtClock, Easel, Paper, StrokePaper, Tools } from '../easel.tsx'
import { clearPad, handIn, padStrokeDone, undoPad, useStepText } from './step.ts'
import './phone.css'

const TITLES: Record<ArtTask['kind'], string> = {
  write: 'Escreva uma frase para alguém desenhar',
  draw: 'Desenhe isto',
  describe: 'O que é este desenho?',
}

export function PhoneStepView({ view }: { view: ArtView }) {
  const { task, players, step = 0, steps, done = false } = view
  // Whoever was still writing as the time ran out writes on for a moment: each letter would pick a tool.
  const [hasMouse, setMouse] = useState(false)
  if (!task)
    return <p className="stage-closed">Você está só assistindo esta partida. Espere a próxima para entrar.</p>
  const present = players.filter(({ gone }) => !gone)
  return (
    // Whoever writes goes on after a press on the drawing that they describe.
    <StageBody className="phone-step" onPointerMove={() => setMouse(true)}>
      <header>
        <ArtClock view={view} />
        <hgroup>
          <small>
            Etapa {step + 1} de {steps}
          </small>
          <h3>{TITLES[task.kind]}</h3>
        </hgroup>
        {task.kind === 'draw' && <Narrator>{task.prompt || '(a frase veio em branco: invente!)'}</Narrator>}
        <Chip icon="check">
          {present.filter(({ got }) => got).length}/{present.length} prontos
        </Chip>
      </header>
      {task.kind === 'write' && (
        <div className="play-seats">
          {present.map(({ id, got }) => (
            <PlayerSeat key={id} userId={id}>
              {got && <Icon name="check" className="phone-ready play-pop" size={16} strokeWidth={3} />}
              <PlayerPet userId={id} size={present.length > 6 ? 56 : 88} mood={got ? 'happy' : 'focus'} />
            </PlayerSeat>
          ))}
        </div>
      )}
      {task.kind === 'describe' && (
        <Easel>
          <StrokePaper strokes={task.drawing} />
        </Easel>
      )}
      {task.kind === 'draw' ? <Pad done={done} keys={hasMouse} /> : <Sentence kind={task.kind} done={done} />}
    </StageBody>
  )
}

function Pad({ done, keys }: { done: boolean; keys: boolean }) {
  return (
    <>
      <Easel>
        <Paper doc={padDoc} me={useMyId()} canDraw={!done} onDone={padStrokeDone} />
      </Easel>
      <footer>
        {!done && <Tools onUndo={undoPad} onClear={clearPad} keys={keys} />}
        <Action done={done} />
      </footer>
    </>
  )
}

function Sentence({ kind, done }: { kind: ArtTask['kind']; done: boolean }) {
  const text = useStepText((step) => step.text)
  const isEmpty = !text.trim()
  const box = useRef<HTMLInputElement>(null)
  useEffect(() => settle(box.current!), [done])
  return (
    <footer>
      <TextInput
        ref={box}
        aria-label={TITLES[kind]}
        autoComplete="off"
        maxLength={ART_RULES.PHRASE_MAX}
        placeholder={
          kind === 'write'
            ? 'Ex.: Um pinguim andando de patinete'
            : 'Descreva o desenho do jeito que entendeu'
        }
        disabled={done}
        value={text}
        onChange={({ target }) => useStepText.setState({ text: target.value })}
        onKeyDown={({ key, nativeEvent }) => {
          if (key === 'Enter' && !nativeEvent.isComposing && !isEmpty) void handIn()
        }}
      />
      <Action done={done} disabled={isEmpty} />
    </footer>
  )
}

function Action({ done, disabled }: { done: boolean; disabled?: boolean }) {
  return done ? (
    <BusyButton className="btn secondary" onClick={unsubmitArt}>
      <Icon name="edit" size={18} />
      Editar
    </BusyButton>
  ) : (
    <GoButton icon="check" disabled={disabled} onClick={handIn}>
      Pronto
    </GoButton>
  )
}
