// What the user is making at this step of a phone chain. It lives apart from the stage, which Escape or a look at the
// chat takes away: the draft is still saved and handed in.
import { wallTime } from '#core/graphics/frames.ts'
import { myId } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import type { StepAnswer } from '#shared/call-games/art-view.ts'
import { ART_RULES, fitDrawing, type Stroke } from '#shared/call-games/drawing.ts'
import { draftArt, padDoc, submitArt, useArt } from '../client.ts'

const AUTOSAVE_MS = 3000
/** Before the deadline, so that it arrives in time. */
const HAND_IN_LEAD_MS = 1200

export const useStepText = createStore(() => ({ text: '' }))
let myPadStrokes: string[] = []

/** The step that the text belongs to, and the one whose timers run; empty for none. */
let heldStep = ''
let openStep = ''
let autosave: ReturnType<typeof setInterval> | undefined
let lastCall: ReturnType<typeof setTimeout> | undefined
let hasCalledLast = false
let savedSignature = ''

useArt.subscribe(({ v: view, d: deadline }, before) => {
  if (view === before.v) return
  const step = view?.task ? `${view.step} ${view.task.kind}` : ''
  if (step !== heldStep) {
    heldStep = step
    myPadStrokes = []
    useStepText.setState({ text: view?.mine?.text ?? '' })
  }

  const open = view?.done ? '' : step
  if (open !== openStep) {
    openStep = open
    savedSignature = ''
    hasCalledLast = false
    clearInterval(autosave)
    if (open) autosave = setInterval(saveDraft, AUTOSAVE_MS)
  }

  clearTimeout(lastCall)
  if (!open || !deadline || hasCalledLast) return
  lastCall = setTimeout(handInAtLast, Math.max(0, deadline - HAND_IN_LEAD_MS - wallTime()))
})

function handInAtLast(): void {
  hasCalledLast = true
  void handIn()
}

export const padSnapshot = (): Stroke[] =>
  fitDrawing(padDoc.list().map(({ u: _u, a: _a, ...stroke }) => stroke))

const currentAnswer = (): StepAnswer =>
  useArt.getState().v?.task?.kind === 'draw'
    ? { drawing: padSnapshot() }
    : { text: useStepText.getState().text.trim().slice(0, ART_RULES.PHRASE_MAX) }

export const handIn = () => submitArt(currentAnswer())

function saveDraft(): void {
  const answer = currentAnswer()
  const numbers = answer.drawing?.reduce((sum, { p }) => sum + p.length, 0)
  const signature = numbers ? `${padDoc.size}:${numbers}` : answer.text
  if (!signature || signature === savedSignature) return
  savedSignature = signature
  void draftArt(answer)
}

export const padStrokeDone = (id: string): void => void myPadStrokes.push(id)

export function undoPad(): void {
  const id = myPadStrokes.pop()
  if (id) padDoc.remove(myId() ?? '', id)
}

export function clearPad(): void {
  myPadStrokes = []
  padDoc.clear()
}
