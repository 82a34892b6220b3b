import type { ZodError } from 'zod'

/** Error texts by field name; `form` holds what belongs to no field. */
export type FieldErrors = Record<string, string>

/** The first problem of each field. */
export function issuesToFieldErrors({ issues }: Pick<ZodError, 'issues'>): FieldErrors {
  const errors: FieldErrors = {}
  for (const { path, message } of issues) errors[String(path[0] ?? 'form')] ??= message
  return errors
}

/** How the session is called in the account's list of sessions. */
export const loginDeviceName = (): string => `Bramblo (${navigator.platform || 'Windows'})`
