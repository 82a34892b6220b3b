import { callEngine } from '../door.ts'

/** Fills the screen with an element, or ends it when anything does already. */
export function toggleFullscreen(element: Element | null): void {
  const ignore = () => {}
  if (document.fullscreenElement) return void document.exitFullscreen().catch(ignore)
  callEngine.wake('tela cheia')
  element?.requestFullscreen().catch(ignore)
}
