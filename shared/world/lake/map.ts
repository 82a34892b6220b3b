import { points, rectangle, type Point, type Polygon } from '../geometry.ts'
import { blob } from './shapes.ts'

export const LAKE_W = 2400
export const LAKE_H = 1800

/** The valley's outline; beyond it rise the mountains. */
// oxfmt-ignore
export const LAKE_BOUNDS: Polygon = points(
  [120, 160], [380, 90], [700, 70], [1000, 90], [1300, 70], [1650, 90], [1950, 70],
  [2230, 120], [2330, 330], [2340, 620], [2310, 900], [2340, 1200], [2300, 1500], [2200, 1700],
  [1900, 1740], [1550, 1720], [1200, 1740], [850, 1720], [500, 1740], [200, 1700], [90, 1500],
  [70, 1200], [100, 900], [70, 600], [90, 350],
)

export const LAKE_EXIT: Point = { x: 212, y: 1660 }

/** Where Dona Cida stands at her stall. */
export const LAKE_SHOP_POS: Point = { x: 360, y: 1590 }

/** The fish guide on its lectern. */
export const LAKE_GUIDE_POS: Point = { x: 410, y: 1598 }

/** Walkable, also over water. */
export interface LakePier {
  id: string
  kind: 'madeira' | 'ponte' | 'basalto' | 'pedra'
  poly: Polygon
}

export const LAKE_PIERS: readonly LakePier[] = [
  { id: 'pier', kind: 'madeira', poly: rectangle(884, 1250, 916, 1402) },
  { id: 'pier-t', kind: 'madeira', poly: rectangle(830, 1236, 970, 1268) },
  { id: 'trapiche', kind: 'madeira', poly: rectangle(408, 1328, 432, 1392) },
  { id: 'ponte-manso', kind: 'ponte', poly: rectangle(936, 882, 1018, 918) },
  { id: 'ponte-degelo', kind: 'ponte', poly: rectangle(876, 378, 958, 414) },
  { id: 'basalto', kind: 'basalto', poly: rectangle(1885, 518, 1915, 604) },
  { id: 'passadico', kind: 'pedra', poly: rectangle(1862, 1168, 1962, 1192) },
  { id: 'tablado', kind: 'madeira', poly: rectangle(1786, 1548, 1830, 1572) },
]

export interface LakeObstacle {
  id: string
  kind: 'penhasco' | 'vulcao' | 'cabana' | 'torre' | 'barraca' | 'rocha'
  poly: Polygon
}

export const LAKE_OBSTACLES: readonly LakeObstacle[] = [
  { id: 'penhasco', kind: 'penhasco', poly: points([915, 708], [1125, 708], [1112, 636], [928, 636]) },
  { id: 'vulcao', kind: 'vulcao', poly: blob(2120, 215, 110, 90, 2.4, 0.1) },
  { id: 'cabana', kind: 'cabana', poly: rectangle(296, 178, 362, 232) },
  { id: 'torre', kind: 'torre', poly: rectangle(2196, 1356, 2252, 1412) },
  { id: 'barraca', kind: 'barraca', poly: rectangle(334, 1578, 386, 1606) },
  { id: 'atril', kind: 'barraca', poly: rectangle(404, 1593, 416, 1603) },
  { id: 'r1', kind: 'rocha', poly: blob(600, 1000, 30, 26, 1.1, 0.15, 10) },
  { id: 'r2', kind: 'rocha', poly: blob(1500, 1520, 40, 30, 2.1, 0.15, 10) },
  { id: 'r3', kind: 'rocha', poly: blob(1310, 600, 35, 28, 3.1, 0.15, 10) },
  { id: 'r4', kind: 'rocha', poly: blob(290, 700, 30, 26, 4.1, 0.15, 10) },
  { id: 'r5', kind: 'rocha', poly: blob(2250, 1000, 30, 30, 5.1, 0.15, 10) },
  { id: 'r6', kind: 'rocha', poly: blob(790, 1620, 26, 20, 6.1, 0.15, 10) },
  { id: 'r7', kind: 'rocha', poly: blob(1700, 500, 30, 24, 7.1, 0.15, 10) },
]

/** The frozen surface around the ice holes; one walks on it as on any ground. */
export const LAKE_ICE: Polygon = blob(560, 330, 210, 130, 0.7, 0.07, 36)

// oxfmt-ignore
export const LAKE_TORCHES: readonly Point[] = points(
  [1770, 1530], [1770, 1600], [1840, 1640], [1980, 1650], [2010, 1470], [1850, 1210], [1850, 1150],
  [1700, 1330], [1540, 1260], [1870, 640], [1930, 640], [2000, 1020], [1690, 1470],
)

/** Only drawn, `w` wide: nobody has to keep to them. */
// oxfmt-ignore
export const LAKE_PATHS: readonly { w: number; pts: readonly Point[] }[] = [
  { w: 44, pts: points([205, 1666], [250, 1630]) },
  { w: 46, pts: points([250, 1630], [420, 1500], [650, 1452], [900, 1430], [1150, 1420], [1320, 1250], [1330, 1080]) },
  { w: 36, pts: points([300, 1560], [250, 1300], [300, 1050], [420, 900]) },
  { w: 40, pts: points([420, 900], [700, 870], [977, 900], [1150, 890], [1330, 1080]) },
  { w: 36, pts: points([420, 900], [470, 650], [520, 480]) },
  { w: 40, pts: points([700, 450], [917, 396], [1150, 372], [1400, 420], [1620, 600], [1760, 620], [1900, 622]) },
  { w: 40, pts: points([1330, 1080], [1450, 900], [1640, 880], [1800, 700], [1900, 622]) },
  { w: 40, pts: points([1330, 1080], [1480, 1270], [1700, 1300], [1840, 1190]) },
  { w: 34, pts: points([1700, 1300], [1690, 1450], [1780, 1560]) },
  { w: 34, pts: points([1900, 622], [2000, 640], [2025, 900], [2000, 1010], [1860, 1060], [1840, 1190]) },
  { w: 30, pts: points([420, 1500], [420, 1392]) },
  { w: 30, pts: points([1330, 1080], [1195, 1160]) },
  { w: 30, pts: points([1150, 890], [1135, 800]) },
  { w: 30, pts: points([700, 870], [925, 790]) },
]
