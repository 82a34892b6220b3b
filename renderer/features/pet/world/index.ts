// The walkable worlds' door, for screens that load on first use. What is needed at the start is in the pet's own.
export { WorldChatBubbles } from './chat/world-chat-bubbles.tsx'
export { WorldChat } from './chat/world-chat.tsx'
export { serverNow } from '../state/clock.ts'
export { useNightness } from './clock.ts'
export { isCoarsePointer, worldOnScreen } from './input/world-on-screen.ts'
export { KeysHint } from './input/keys-hint.tsx'
export { MoveStick } from './input/move-stick.tsx'
export { useAreaMovement } from './input/use-area-movement.ts'
export { useMoveKeys } from './input/use-move-keys.ts'
export { PostcardFrame } from './postcards/postcards.tsx'
export { takeExit, useExitWatcher } from './scene/exits.tsx'
export { PetSpeech } from './scene/pet-speech.tsx'
export { spreadLabels, useSpreadLabels } from './scene/spread-labels.ts'
export { useBubbles } from './scene/use-bubbles.ts'
export { useWalk } from './scene/use-walk.ts'
export { type ProjectPrint, WalkerTrails } from './trails/walker-trails.tsx'
export {
  enterArea,
  goThroughDoor,
  isLedHere,
  leaveArea,
  letGo,
  setRoom,
  stopWalking,
  walkTo,
} from './walking/actions.ts'
export {
  answeredOffset,
  mapOf,
  mergeWalkers,
  myWalker,
  setOut,
  useWorld,
  walkTime,
  withNews,
} from './walking/store.ts'
