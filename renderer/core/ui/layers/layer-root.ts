let root: HTMLElement | undefined

/** Their children are never drawn. */
const CHILDLESS = new Set(['VIDEO', 'IMG', 'CANVAS', 'IFRAME'])

/** In full screen only what lies inside the full-screen element can be seen, so the layers move into it. */
function settle(): void {
  const full = document.fullscreenElement
  const home = full && !CHILDLESS.has(full.tagName) ? full : document.body
  if (!root || root.parentElement === home) return
  // moveBefore keeps typed text and focus; it refuses a node that has left the page.
  if (root.isConnected && 'moveBefore' in home)
    (home as Element & { moveBefore: (node: Node, before: null) => void }).moveBefore(root, null)
  else home.append(root)
}

/** Where dialogs, menus, pickers and toasts are drawn, the latest on top. */
export function layerRoot(): HTMLElement {
  if (!root) {
    root = document.createElement('div')
    root.className = 'layer-root'
    document.addEventListener('fullscreenchange', settle)
  }
  if (!root.isConnected) settle()
  return root
}
