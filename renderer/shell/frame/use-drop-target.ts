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
