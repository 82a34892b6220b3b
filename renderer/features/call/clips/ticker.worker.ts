// A page's own timers slow down while its window is out of sight; a worker's don't.
let timer: ReturnType<typeof setInterval> | undefined

onmessage = ({ data: period }: MessageEvent<number>) => {
  clearInterval(timer)
  if (period > 0) timer = setInterval(() => postMessage(null), period)
}
