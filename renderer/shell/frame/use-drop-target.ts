import { type DragEvent, useState } from 'react'

/** Takes drags of one type of data; `data-target` marks the element while such a one is over it. */
export function useDropTarget(type: string, onDrop: (data: string) => void) {
  const [isTarget, setTarget] = useState(false)
  return {
    'data-target': isTarget || undefined,
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(type)) return
      event.preventDefault()
      event.dataTransfer.dropEffect = 'move'
      setTarget(true)
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      // Going on to something inside is no leaving.
      if (!currentTarget.contains(relatedTarget as Node | null)) setTarget(false)
    },
    onDrop(event: DragEvent) {
      event.preventDefault()
      setTarget(false)
      onDrop(event.dataTransfer.getData(type))
    },
  }
}

/** A hand is rarely still as it clicks, and for the browser 4 pixels already are a drag. */
const CLICK_PX = 8
const press = { x: 0, y: 0, button: null as HTMLElement | null | undefined }

/** For `onDragStart`. */
export function startDrag(
  { dataTransfer, clientX: x, clientY: y }: DragEvent,
  type: string,
  data: string,
): void {
  dataTransfer.setData(type, data)
  dataTransfer.effectAllowed = 'move'
  Object.assign(press, { x, y, button: document.elementFromPoint(x, y)?.closest('button') })
}

/** For `onDragEnd`: what was let go where it was grabbed has been clicked. */
export function endDrag({ clientX, clientY }: DragEvent): void {
  if (Math.hypot(clientX - press.x, clientY - press.y) > CLICK_PX) return
  press.button?.click()
}
