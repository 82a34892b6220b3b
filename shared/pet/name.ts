export const PET_NAME_MAX = 20

export const cleanPetName = (typed: string): string => typed.normalize('NFC').replace(/\s+/g, ' ').trim()

/** Why a cleaned name can't be a pet's. */
export function petNameError(name: string): string | null {
  if (!name) return 'Escolha um nome'
  if (name.length > PET_NAME_MAX) return `Use até ${PET_NAME_MAX} caracteres`
  return /^[\p{L}\p{N} ]*$/u.test(name) ? null : 'Use só letras, números e espaços'
}
