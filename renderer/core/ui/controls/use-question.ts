import { useEffect, useState } from 'react'

/** For what one press asks and the next confirms: whether it is asked, and how to change that. It stands for `lastsMs`. */
export function useQuestion(lastsMs?: number): [isAsked: boolean, setAsked: (asked: boolean) => void] {
  const [isAsked, setAsked] = useState(false)
  useEffect(() => {
    if (!isAsked || lastsMs === undefined) return
    const timer = setTimeout(() => setAsked(false), lastsMs)
    return () => clearTimeout(timer)
  }, [isAsked, lastsMs])
  return [isAsked, setAsked]
}
