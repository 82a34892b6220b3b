import { Fragment } from 'react'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { shareOf } from '#core/ui/play/style.ts'
import { useSecondsLeft } from '#core/ui/play/time.ts'
import { MIC_TEST_MS, startMicTest, stopMicTest } from '../ear/index.ts'
import { EAR_DOWNLOAD_NOTE, HeardLine } from '../heard-line.tsx'
import { type MicTest, useKaraoke } from '../store.ts'
import './mic-test-dialog.css'

const INSTRUCTIONS: Partial<Record<MicTest['st'], string>> = {
  off: 'Aperte começar e leia a frase em voz alta, no seu ritmo.',
  rec: 'Leia a frase em voz alta.',
}

/** From which share of the words on. */
const VERDICTS: [number, string][] = [
  [0.75, 'Tudo certo! O microfone está ouvindo direitinho.'],
  [0.4, 'Dá para melhorar: fale um pouco mais perto do microfone e sem música alta no ambiente.'],
  [
    0,
    'Quase nada chegou: confira o microfone em Configurações › Voz e vídeo e se ele não está mudo no Windows.',
  ],
]

export function MicTestDialog() {
  const test = useKaraoke((karaoke) => karaoke.mt)
  if (!test) return null
  const { st: state, phrase, got } = test
  const isRunning = state === 'loading' || state === 'rec' || state === 'checking'
  const isDone = state === 'done'
  const title = (
    <>
      <Icon name="mic" />
      Testar microfone
    </>
  )
  return (
    <GameDialog mood="karaoke" title={title} closeLabel="Fechar o teste" onClose={() => stopMicTest(true)}>
      <div className="mic-test">
        <p className="mic-test-instruction">{INSTRUCTIONS[state]}</p>
        <p className="mic-test-phrase">
          {phrase.split(/\s+/).map((word, at) => (
            <Fragment key={at}>
              <span data-heard={got[at] || (isDone ? false : undefined)}>{word}</span>{' '}
            </Fragment>
          ))}
        </p>
        {isRunning && <Listening test={test} />}
        {isDone && <Verdict got={got} />}
        {state === 'error' && (
          <p className="error" role="alert">
            {test.err}
          </p>
        )}
        {!isRunning && (
          <GoButton icon={isDone ? 'restart' : 'mic'} onClick={() => void startMicTest()}>
            {isDone ? 'Testar de novo' : 'Começar'}
          </GoButton>
        )}
        {state === 'loading' && (
          <p className="karaoke-busy">
            <Spinner /> {EAR_DOWNLOAD_NOTE}
          </p>
        )}
      </div>
    </GameDialog>
  )
}

function Listening({ test: { st: state, at } }: { test: MicTest }) {
  const level = useKaraoke(({ lvl }) => Math.round(lvl * 100))
  const left = useSecondsLeft(state === 'rec' ? at + MIC_TEST_MS : null)
  const waiting = state === 'loading' ? 'preparando o ouvido' : 'conferindo com calma'
  return (
    <>
      <Meter label="Nível do microfone" value={level} max={100} />
      <HeardLine>{state === 'rec' ? `ouvindo · ${left}s` : waiting}</HeardLine>
    </>
  )
}

function Verdict({ got }: { got: boolean[] }) {
  const heard = got.filter(Boolean).length
  return (
    <p className="mic-test-verdict" role="status">
      <b>
        {heard} de {got.length} palavras
      </b>
      {VERDICTS.find(([from]) => shareOf(heard, got.length) >= from)![1]}
    </p>
  )
}
