export const CITY_ROLES = {
  assassino: {
    name: 'Assassino',
    team: 'killers',
    desc: 'Toda noite você escolhe alguém para eliminar. De dia, finja que é inocente.',
  },
  medico: {
    name: 'Médico',
    team: 'town',
    desc: 'Toda noite você protege uma pessoa (pode ser você). Não pode proteger a mesma duas noites seguidas.',
  },
  detetive: {
    name: 'Detetive',
    team: 'town',
    desc: 'Toda noite você investiga alguém e descobre se é assassino. Use isso sem se entregar.',
  },
  cidadao: {
    name: 'Cidadão',
    team: 'town',
    desc: 'Você não tem poder à noite. De dia, converse, desconfie e vote para tirar o assassino.',
  },
} as const
export type CityRole = keyof typeof CITY_ROLES

export const CITY_RULES = {
  PLAYERS_MIN: 5,
  PLAYERS_MAX: 12,
  ROLES_MS: 10_000,
  NIGHT_MS: 35_000,
  /** A night lasts at least so long, even when everybody has acted. */
  NIGHT_MIN_MS: 12_000,
  DAWN_MS: 10_000,
  VERDICT_MS: 9000,
  /** The lengths of a day and of a vote that a host may choose. */
  TALK_SECONDS: [60, 90, 120, 180, 240],
  VOTE_SECONDS: [20, 30, 45, 60],
  MAX_DAYS: 20,
} as const

/** The vote against nobody. */
export const NOBODY_TARGET = 'ninguem'

/** The roles for so many players, not yet shuffled. */
export function dealCityRoles(players: number): CityRole[] {
  const roles: CityRole[] = players >= 9 ? ['assassino', 'assassino', 'medico'] : ['assassino', 'medico']
  if (players >= 6) roles.push('detetive')
  while (roles.length < players) roles.push('cidadao')
  return roles
}
