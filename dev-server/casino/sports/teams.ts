/*
 * Supplies the invented teams, players, drivers and races that matches are planned from, along
 * with each team's badge details.
 */
import type { LeagueKey } from '#shared/casino/sports.ts'
import type { SportsTeam } from '#shared/casino/sports-records.ts'

// No real team or driver: this server knows no results but its own.

const names = (list: string) => list.split(', ')

const SERIE_A = names('Jabuticaba, Maracujá, Cajueiro, Pitanga, Guaraná, Açaizeiro, Tapioca, Paçoca')
const SERIE_B = names('Goiabada, Cocada, Farofa, Canjica, Pamonha, Rapadura, Seriguela, Umbuzeiro')
const ENGLISH = names('Scones, Crumble, Marmalade, Pudding, Muffins, Trifle, Shortbread, Earl Grey')

const TEAMS: Record<Exclude<LeagueKey, 'f1'>, string[]> = {
  bra1: SERIE_A,
  bra2: SERIE_B,
  cdb: [...SERIE_A, ...SERIE_B],
  lib: [...SERIE_A.slice(0, 4), ...names('Alfajor, Empanada, Chimichurri, Arepa, Quinoa, Ceviche')],
  epl: ENGLISH,
  ucl: [...ENGLISH.slice(0, 3), ...names('Croissant, Paella, Gelato, Strudel, Gnocchi, Waffle, Natas')],
  nba: names('Pancakes, Bagels, Donuts, Nachos, Brownies, Cookies, Popcorn, Milkshakes'),
}

/**
 * The empty list for races is what leaves home and away undefined in planMatch.
 */
export const teamsOf = (league: LeagueKey): string[] => (league === 'f1' ? [] : TEAMS[league])

/**
 * Teams play in several leagues; counting each once gives it one place in the list, and so one
 * colour everywhere.
 */
const ALL_TEAMS = [...new Set(Object.values(TEAMS).flat())]

export function teamNamed(short: string): SportsTeam {
  // Splits accents from their letters and drops them, so Açaizeiro becomes Acaizeiro and its abbr
  // ACA.
  const letters = short.normalize('NFD').replace(/\P{ASCII}/gu, '')
  return {
    abbr: letters.slice(0, 3).toUpperCase(),
    short,
    // The golden angle keeps neighbours in the list apart.
    color: `hsl(${Math.round(ALL_TEAMS.indexOf(short) * 137.5) % 360} 60% 36%)`,
  }
}

export const PLAYERS = names(
  'Tonico, Bira, Nando, Zeca, Duca, Lico, Juca, Nilo, Tuca, Caco, Guga, Maneco, Pepe, Xande',
)

/**
 * The position is the betting key: the first driver is p0. Match.winner holds the same index, so
 * both sides follow this order.
 */
export const DRIVERS = names(
  'Tina Trovão, Beto Curva, Nico Faísca, Lia Turbo, Zé Retrovisor, Dora Reta, Ivo Pneu, Gil Asfalto, Mel Largada, Tom Bandeira',
)

export const RACES = names('GP da Rapadura, GP da Serra, GP do Litoral, GP do Cerrado, GP da Garoa')
