import { useCallback, useEffect, useRef } from 'react'

/**
 * For requests whose answer opens or closes something: the result tells whether the component that asked is still on
 * screen. Whoever has left it meanwhile may be busy with the next one.
 */
export function useIsHere(): () => boolean {
  const here = useRef(true)
  useEffect(() => {
    here.current = true
    return () => void (here.current = false)
  }, [])
  return useCallback(() => here.current, [])
}
