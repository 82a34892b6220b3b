import { useCallback } from 'react'

/** A `ref` that gives an element the address of a blob, for as long as the element is there. */
export const useBlobAddress = (blob: Blob) =>
  useCallback(
    (element: HTMLImageElement | HTMLVideoElement | HTMLAnchorElement | null) => {
      if (!element) return
      const url = URL.createObjectURL(blob)
      if (element instanceof HTMLAnchorElement) element.href = url
      else element.src = url
      return () => URL.revokeObjectURL(url)
    },
    [blob],
  )
