/** What two fixed points may be: id, name with its temperature, and °C. «otro» has a field of its own. */
export const PUNTOS = [
  ['hielo', 'hielo que se funde (0 °C)', 0],
  ['agua', 'agua que hierve (100 °C)', 100],
  ['cuerpo', 'cuerpo humano (37 °C)', 37],
  ['cera', 'cera que se funde (63 °C)', 63],
  ['alcohol', 'alcohol que hierve (78,4 °C)', 78.4],
  ['mercurio', 'mercurio que se congela (−38,8 °C)', -38.8],
  ['nitrogeno', 'nitrógeno que hierve (−195,8 °C)', -195.8],
  ['estano', 'estaño que se funde (231,9 °C)', 231.9],
  ['cero', 'cero absoluto (−273,15 °C)', -273.15],
  ['otro', 'otra temperatura…', 0],
] as const;
