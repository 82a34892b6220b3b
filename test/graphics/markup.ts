/** What spoils a drawing without any error: the browser just leaves a shape out or a loop standing. */
export function drawingFaults(markup: string): string[] {
  const all = (pattern: RegExp) => [...markup.matchAll(pattern)].map(([whole, first]) => first ?? whole)
  const ids = all(/ id="([^"]*)"/g)
  return [
    ...all(/NaN|undefined|Infinity|\[object/g).map((word) => `holds ${word}`),
    ...ids.filter((id, at) => ids.indexOf(id) !== at).map((id) => `defines ${id} twice`),
    ...all(/(?:url\(|href=")#([^)"]*)/g)
      .filter((id) => !ids.includes(id))
      .map((id) => `refers to ${id}, which it doesn't define`),
    ...all(/<animate[^>]*>/g)
      .filter((tag) => !keyTimesFit(tag))
      .map((tag) => `has key times that don't fit: ${tag}`),
  ]
}

function keyTimesFit(tag: string): boolean {
  const list = (name: string) => RegExp(` ${name}="([^"]*)"`).exec(tag)?.[1].split(';')
  const times = list('keyTimes')?.map(Number)
  if (!times) return true
  const steps = list('values') ?? list('keyPoints') ?? times
  return (
    times.length === steps.length &&
    times[0] === 0 &&
    (times.at(-1) === 1 || tag.includes('calcMode="discrete"')) &&
    times.every((time, at) => time >= (times[at - 1] ?? 0) && time <= 1) &&
    (list('keySplines')?.length ?? times.length - 1) === times.length - 1
  )
}
