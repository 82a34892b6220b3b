/** The share of the way for `dt` seconds, where a frame of a 60th of a second covers `share`. */
export const easeShare = (share: number, dt: number): number => 1 - (1 - share) ** (60 * dt)
