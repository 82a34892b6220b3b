import { testSpecies } from '../../../test/species/index.ts'
import boar from './index.ts'

testSpecies(boar, {
  // It roots in the soil with its mouth almost closed.
  gape: 0.025,
  // Piglets trot at almost four steps a second. In a crowd's coarse frames a foot then lifts up to a frame late, and its
  // leg is straight for that long.
  hockSlack: 0.05,
})
