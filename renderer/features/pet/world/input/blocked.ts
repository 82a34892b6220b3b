import { isTyping } from '#core/ui/controls/typing.ts'

/** Dialogs that hold a world: its keys are for walking. */
export const WORLDS = '.wld-scene, .market-scene, .lk3-stage, .bank-stage'
/** The farm's bag and the owl's talk. */
const OVER_THE_FARM = '.fm-inv-back, .fm-talk'

const isBehindDialog = () =>
  [...document.querySelectorAll('[aria-modal="true"]')].some((dialog) => !dialog.querySelector(WORLDS))

/** Whether a key is for something else than the world. */
export const isTypingOrModal = (target?: EventTarget | null): boolean => isTyping(target) || isBehindDialog()

export const isMoveInputBlocked = (): boolean =>
  isTypingOrModal() || document.querySelector(OVER_THE_FARM) !== null

export const isCoarsePointer = (): boolean => globalThis.matchMedia?.('(pointer: coarse)').matches ?? false
