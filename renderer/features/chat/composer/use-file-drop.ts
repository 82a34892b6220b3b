import { type RefObject, useEffect, useEffectEvent, useState } from 'react'

const hasFiles = ({ dataTransfer }: DragEvent) => dataTransfer?.types.includes('Files') ?? false

/** Takes files dropped on the composer or what stands beside it, such as its messages. True while some are held over it. */
export function useFileDrop(
  composer: RefObject<HTMLElement | null>,
  onDrop: (files: File[]) => void,
): boolean {
  const [isOver, setIsOver] = useState(false)
  const take = useEffectEvent(onDrop)
  useEffect(() => {
    const zone = composer.current?.parentElement
    if (!zone) return
    const ending = new AbortController()
    const { signal } = ending
    const over = (event: DragEvent) => {
      if (!hasFiles(event)) return
      event.preventDefault()
      setIsOver(true)
    }
    zone.addEventListener('dragenter', over, { signal })
    zone.addEventListener('dragover', over, { signal })
    zone.addEventListener(
      'dragleave',
      ({ relatedTarget }) => {
        if (!(relatedTarget instanceof Node && zone.contains(relatedTarget))) setIsOver(false)
      },
      { signal },
    )
    zone.addEventListener(
      'drop',
      (event) => {
        setIsOver(false)
        if (!hasFiles(event)) return
        event.preventDefault()
        take([...event.dataTransfer!.files])
      },
      { signal },
    )
    return () => ending.abort()
  }, [composer])
  return isOver
}
