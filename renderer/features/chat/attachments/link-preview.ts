/** What the server tells of a link in a message. */
export interface LinkPreview {
  /** Any other kind is a page. */
  kind: 'image' | 'video' | (string & {})
  url: string
  site?: string | null
  author?: string | null
  title?: string | null
  description?: string | null
  color?: string | null
  image?: { src: string; w?: number; h?: number; large?: boolean } | null
  /** The picture leads to the video. */
  youtube?: boolean
}

export const hostOf = (url: string): string =>
  URL.canParse(url) ? new URL(url).hostname.replace(/^www\./, '') : url
