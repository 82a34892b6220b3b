const SYSTEM_MESSAGE_TEXTS: Record<string, string> = {
  member_join: 'entrou no servidor. Boas-vindas! 👋',
  call_started: 'iniciou uma chamada.',
  call_missed: 'fez uma chamada que não foi atendida.',
}

/** What a notice says, after the name of whom it is about. */
export const systemText = (code: string): string =>
  Object.hasOwn(SYSTEM_MESSAGE_TEXTS, code) ? SYSTEM_MESSAGE_TEXTS[code]! : code
