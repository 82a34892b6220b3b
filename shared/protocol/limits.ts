/** Lengths count UTF-16 units, sizes bytes. */
export const LIMITS = {
  USERNAME_MIN: 3,
  USERNAME_MAX: 32,
  DISPLAY_NAME_MAX: 48,
  PASSWORD_MIN: 6,
  PASSWORD_MAX: 256,
  BIO_MAX: 400,
  CUSTOM_STATUS_MAX: 30,
  SERVER_NAME_MIN: 2,
  SERVER_NAME_MAX: 100,
  SERVER_DESCRIPTION_MAX: 500,
  CHANNEL_NAME_MAX: 100,
  CHANNEL_TOPIC_MAX: 1024,
  ROLE_NAME_MAX: 64,
  NICKNAME_MAX: 48,
  MESSAGE_MAX: 4000,
  MESSAGE_PAGE_MAX: 100,
  ATTACHMENTS_PER_MESSAGE: 10,
  ATTACHMENT_MAX_BYTES: 25 * 1024 * 1024,
  AVATAR_MAX_BYTES: 4 * 1024 * 1024,
  /** Larger pictures are shown as files. */
  IMAGE_PREVIEW_MAX_BYTES: 15 * 1024 * 1024,
  /** Distinct emojis. */
  REACTIONS_PER_MESSAGE: 20,
  SERVERS_PER_USER: 100,
  CHANNELS_PER_SERVER: 300,
  ROLES_PER_SERVER: 100,
  INVITES_PER_SERVER: 500,
  FRIENDS_MAX: 1000,
  PENDING_REQUESTS_MAX: 200,
  SEARCH_QUERY_MAX: 200,
  VOICE_USER_LIMIT_MAX: 99,
} as const

/** One sender may send `MAX` reactions to shared screens in any `WINDOW_MS`. */
export const CALL_REACTION_LIMITS = { MAX: 5, WINDOW_MS: 5000, TEXT_MAX: 60 } as const

export const POLL_LIMITS = { OPTIONS_MIN: 2, OPTIONS_MAX: 10, OPTION_MAX: 80, QUESTION_MAX: 200 } as const

export const SOUNDBOARD_LIMITS = {
  MAX_MS: 5000,
  /** Encoders add a little silence; an effect may be this much longer. */
  MAX_MS_SLACK: 60,
  NAME_MAX: 24,
  PER_SERVER: 60,
  MAX_BYTES: 1024 * 1024,
} as const

export const STICKER_LIMITS = {
  /** Side in pixels at which a sticker looks sharp; the file may have twice that. */
  SIZE: 256,
  INPUT_MAX_BYTES: 5 * 1024 * 1024,
} as const
