/** Moves a colour written #rrggbb towards white (`amount` up to 1) or towards black (down to -1). */
export function shadeColor(hex: string, amount: number): string {
  const channels = [1, 3, 5].map((start) => {
    const value = Number.parseInt(hex.slice(start, start + 2), 16)
    const shaded = amount >= 0 ? value + (255 - value) * amount : value * (1 + amount)
    return Math.round(shaded).toString(16).padStart(2, '0')
  })
  return `#${channels.join('')}`
}
