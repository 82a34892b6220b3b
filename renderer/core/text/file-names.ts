/** A file's name without what could make it read like another: "foto" + U+202E + "gpj.exe" looks like a picture. */
export const safeFileName = (name: string): string => name.replace(/[\p{Cc}\p{Cf}]/gu, '')
