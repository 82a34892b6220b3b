import { useEffect, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import type { WordGuessAnswer, WordRow } from '#shared/call-games/word-view.ts'
import type { WordPower } from '#shared/call-games/word.ts'
import { emptyRow, guessWord, typeWord, useWord, wordNote, wordPower } from '../client.ts'
import { TILE_STEP_MS } from '../letter-row.tsx'
import { afterKey, type WordKey } from './typing.ts'

const FIRST_TAP_MS = 200
const LAST_TILE_MS = 450
/** A power won with the word waits for the cheering. */
const CHEER_MS = 900
const GAIN_SHOWN_MS = 2600

interface Guessing {
  /** A guess is on its way. */
  busy: boolean
  /** The index of the row that is sent or turning over. */
  revealRow: number | null
  /** That row as the answer told it: the view that holds it may come later. */
  answered: WordRow | null
  /** Refusals of the row being typed. */
  shakes: number
  lastKeyAt: number
  gained: { k: WordPower; at: number } | null
}

/** One guesser's turn: keys, guesses and the ceremony after each. */
function createGuessing() {
  const useGuess = createStore<Guessing>(() => ({
    busy: false,
    revealRow: null,
    answered: null,
    shakes: 0,
    lastKeyAt: 0,
    gained: null,
  }))
  const { getState, setState } = useGuess
  const timers = new Set<ReturnType<typeof setTimeout>>()
  let isShown = false
  /** Keys that were pressed while a guess was on its way or turning over. They are meant for the next row. */
  let kept: WordKey[] = []
  let isThrowing = false

  function after(ms: number, work: () => void): void {
    if (isShown) timers.add(setTimeout(work, ms))
  }

  function isBlocked(): boolean {
    const { v: view, fx } = useWord.getState()
    return !view?.mine || view.mine.done || fx.some(({ k }) => k === 'freeze')
  }

  function press(key: WordKey): void {
    if (key === 'power') return void throwPower()
    if (isBlocked()) return
    setState({ lastKeyAt: wallTime() })
    kept.push(key)
    typeKept()
  }

  function typeKept(): void {
    const { busy, revealRow } = getState()
    const [key] = kept
    if (!key || busy || (key === 'enter' && revealRow !== null)) return
    kept.shift()
    if (key === 'enter') void guess()
    else {
      const { cells, cur } = afterKey(useWord.getState().e, key)
      typeWord(cells, cur)
    }
    typeKept()
  }

  async function throwPower(power = useWord.getState().v?.powers[0]): Promise<void> {
    if (!power || isThrowing) return
    isThrowing = true
    await wordPower(power)
    isThrowing = false
  }

  function refuse(why: string, volume: number): void {
    kept = []
    setState(({ shakes }) => ({ busy: false, revealRow: null, shakes: shakes + 1 }))
    playCue('nope', volume)
    wordNote(why)
  }

  async function guess(): Promise<void> {
    const { e: typed, v: view } = useWord.getState()
    if (typed.cells.includes('')) return refuse('Faltam letras', 0.1)
    const row = view!.mine!.rows.length
    setState({ busy: true, revealRow: row })
    const answer = await guessWord(typed.cells.join(''))
    const { v: now } = useWord.getState()
    if (now?.turn !== view!.turn || !answer) {
      kept = []
      return setState({ busy: false, revealRow: null })
    }
    if (typeof answer === 'string') {
      if (now.mine?.rows.length === row) return refuse(answer, 0.12)
      // Only the answer was lost. Left there, the word would be sent again and cost another line.
      setState({ busy: false, revealRow: null })
      typeWord(emptyRow(typed.cells.length).cells, 0)
      return typeKept()
    }

    const { length } = typed.cells
    setState({ busy: false, shakes: 0, answered: answer.row })
    typeWord(emptyRow(length).cells, 0)
    typeKept()
    for (let tile = 0; tile < length; tile++)
      after(tile * TILE_STEP_MS + FIRST_TAP_MS, () => playCue('tap', 0.05))
    after(length * TILE_STEP_MS + LAST_TILE_MS, () => afterTurning(answer))
  }

  function afterTurning({ solved, done, word, power }: WordGuessAnswer): void {
    setState({ revealRow: null, answered: null })
    if (done) kept = []
    typeKept()
    if (solved) {
      playCue('win', 0.16)
      wordNote(word ? `Acertou: ${word.toUpperCase()}!` : 'Acertou!', 'ok')
    } else if (done) wordNote('Acabaram as linhas. Fica pra próxima!')
    if (power) after(solved ? CHEER_MS : 0, () => showGain(power))
  }

  function showGain(k: WordPower): void {
    const gained = { k, at: wallTime() }
    setState({ gained })
    playCue('levelup', 0.16)
    after(GAIN_SHOWN_MS, () => getState().gained === gained && setState({ gained: null }))
  }

  return {
    useGuess,
    press,
    throwPower,
    /** Returns the function that ends all that is still to come. */
    show: () => {
      isShown = true
      return () => {
        isShown = false
        timers.forEach(clearTimeout)
      }
    },
  }
}

export function useGuessing() {
  const [{ useGuess, press, throwPower, show }] = useState(createGuessing)
  useEffect(() => show(), [show])
  return { ...useGuess(), press, throwPower }
}
