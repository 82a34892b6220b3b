import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { showToast } from '#core/ui/store.ts'

/** A folder looks like a file here, but can't be read as one: the whole message would fail with it. */
export function filesOf({ items }: DataTransfer): File[] {
  const given = [...items].filter(({ kind }) => kind === 'file')
  const files = given.filter((item) => !item.webkitGetAsEntry()?.isDirectory)
  if (files.length < given.length) showToast('Pastas não podem ser anexadas: escolha os arquivos', 'error')
  return files.flatMap((item) => item.getAsFile() ?? [])
}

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
        take(filesOf(event.dataTransfer!))
      },
      { signal },
    )
    return () => ending.abort()
  }, [composer])
  return isOver
}
