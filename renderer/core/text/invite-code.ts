/** The invite code that ends a text, such as a pasted link: 6 to 32 letters and digits. */
export function parseInviteCode(text: string): string | null {
  return /([a-z0-9]{6,32})\/?$/i.exec(text.trim())?.[1] ?? null
}
