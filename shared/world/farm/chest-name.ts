export const CHEST_NAME_MAX = 24

export const cleanChestName = (text: string): string =>
  text
    .replace(/\s+/g, ' ')
    // oxlint-disable-next-line no-control-regex -- removing them is the point
    .replace(/[\u0000-\u001F\u007F]/g, '')
    .trim()
    .slice(0, CHEST_NAME_MAX)
    .trim()
