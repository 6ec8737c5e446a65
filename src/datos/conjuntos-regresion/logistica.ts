/*
 * Supplies the measurement sets for the logistic model, the S-shaped curve that starts slowly,
 * climbs fastest halfway and levels off at a ceiling. The list in index.ts tags them with the key
 * logistica, turns the spaces of the point strings into line breaks and adds each source after its
 * description. Some sets come close to their ceiling, like the percentages that reach 100, while
 * others stop during the climb, so their ceiling has to be extrapolated. Sets meant to be compared
 * share the same x values: the three orange trees, the two rotifers and the chicks.
 */
import type { Escrito } from './tipos';

/**
 * Percentages are kept as observed, with 0 and 100 included; the transform ln(y/(100 − y)) has no
 * value at either end, so it cannot be applied to these points directly. A negative x is valid:
 * the protein assay already stores the natural logarithm of the concentration, and −3.019 means
 * about 0.049 ng/mL. Quarters are written as fractions of a year, and the AIDS counts are running
 * totals that must not decrease: 17 at 1984.5 and 35 at 1984.75 mean 18 new cases. Chicks are
 * weighed every two days except at the end, where day 20 is followed by day 21.
 */
export const logistica: readonly Escrito[] = [
  {
    n: 'Naranjo n.º 1',
    d: '118,30 484,58 664,87 1004,115 1231,120 1372,142 1582,145',
    t: 'Un naranjo: edad (días) y perímetro del tronco (mm).',
    f: 'Draper y Smith, 1998 («Orange» de R, GPL)',
  },
  {
    n: 'Naranjo n.º 3',
    d: '118,30 484,51 664,75 1004,108 1231,115 1372,139 1582,140',
    t: 'Un naranjo: edad (días) y perímetro del tronco (mm).',
    f: 'Draper y Smith, 1998 («Orange» de R, GPL)',
  },
  {
    n: 'Naranjo n.º 4',
    d: '118,32 484,62 664,112 1004,167 1231,179 1372,209 1582,214',
    t: 'Un naranjo: edad (días) y perímetro del tronco (mm).',
    f: 'Draper y Smith, 1998 («Orange» de R, GPL)',
  },
  {
    n: 'Estados Unidos, de 1790 a 1940',
    d: '1790,3.93 1800,5.31 1810,7.24 1820,9.64 1830,12.9 1840,17.1 1850,23.2 1860,31.4 1870,39.8 1880,50.2 1890,62.9 1900,76 1910,92 1920,105.7 1930,122.8 1940,131.7',
    t: 'Habitantes en cada censo (millones). Verhulst inventó esta curva para poblaciones como esta.',
    f: 'Censo de Estados Unidos («uspop» de R, GPL)',
  },
  {
    n: 'Primera regla en niñas de Varsovia',
    d: '9.21,0 10.21,0 10.58,0 10.83,1.667 11.08,2.222 11.33,5.682 11.58,9.524 11.83,15.32 12.08,16 12.33,31.18 12.58,39 12.83,47.22 13.08,47.47 13.33,63.21 13.58,77.14 13.83,75.21 14.08,80.61 14.33,92.78 14.58,94.17 14.83,93.14 15.08,95.9 15.33,96.4 15.58,97.87 15.83,98.25 17.58,100',
    t: '3918 niñas en 1965: edad (años) y porcentaje de las que ya la habían tenido.',
    f: 'Milicer y Szczotka, 1966 («menarche» del paquete MASS de R, GPL)',
  },
  {
    n: 'Rotíferos que flotan',
    d: '1.019,19 1.02,8.14 1.021,13.2 1.03,22.9 1.03,16.1 1.03,28.8 1.031,44.8 1.04,77.3 1.04,32.3 1.041,64.3 1.048,74.1 1.049,91.5 1.05,90.9 1.05,64.3 1.06,82.4 1.061,45.5 1.063,97 1.07,79.1 1.07,99.2 1.07,98.9',
    t: 'Animales diminutos en un líquido que gira: densidad del líquido y porcentaje de Polyarthra major que queda flotando.',
    f: 'Collett, 1991 («rotifer» del paquete MASS de R, GPL)',
  },
  {
    n: 'Otros rotíferos que flotan',
    d: '1.019,8.07 1.02,5.65 1.021,12.8 1.03,3.53 1.03,10.9 1.03,21.7 1.031,15.6 1.04,11.2 1.04,18.8 1.041,14.2 1.048,16.7 1.049,45.8 1.05,18.4 1.05,21.2 1.06,95.9 1.061,55.6 1.063,93.1 1.07,92.6 1.07,93.7 1.07,100',
    t: 'Lo mismo con Keratella cochlearis: densidad del líquido y porcentaje que flota.',
    f: 'Collett, 1991 («rotifer» del paquete MASS de R, GPL)',
  },
  {
    n: 'Ensayo de una proteína',
    d: '-3.019,0.017 -3.019,0.018 -1.633,0.121 -1.633,0.124 -0.94,0.206 -0.94,0.215 -0.2469,0.377 -0.2469,0.374 0.4463,0.614 0.4463,0.609 1.139,1.019 1.139,1.001 1.833,1.334 1.833,1.364 2.526,1.73 2.526,1.71',
    t: 'Cómo se mide la enzima ADNasa: logaritmo natural de su concentración (ng/mL) y densidad óptica.',
    f: 'Davidian y Giltinan, 1995 («DNase» de R, GPL)',
  },
  {
    n: 'Pollitos: peso medio',
    d: '0,41.4 2,47.25 4,56.47 6,66.79 8,79.68 10,93.05 12,108.5 14,123.4 16,144.6 18,158.9 20,170.4 21,177.8',
    t: 'Pollitos con la dieta corriente: días de vida y peso medio (g).',
    f: 'Crowder y Hand, 1990 («ChickWeight» de R, GPL)',
  },
  {
    n: 'El pollito n.º 20',
    d: '0,41 2,47 4,54 6,58 8,65 10,73 12,77 14,89 16,98 18,107 20,115 21,117',
    t: 'Días de vida y peso (g) de un solo pollito.',
    f: 'Crowder y Hand, 1990 («ChickWeight» de R, GPL)',
  },
  {
    n: 'El pollito n.º 48',
    d: '0,39 2,50 4,62 6,80 8,104 10,125 12,154 14,170 16,222 18,261 20,303 21,322',
    t: 'Días de vida y peso (g) de un solo pollito.',
    f: 'Crowder y Hand, 1990 («ChickWeight» de R, GPL)',
  },
  {
    n: 'Canadá hasta el año 2001',
    d: '1851,2.436 1861,3.23 1871,3.689 1881,4.325 1891,4.833 1901,5.371 1911,7.207 1921,8.788 1931,10.38 1941,11.51 1951,13.65 1961,17.78 1971,21.05 1981,23.77 1991,26.43 2001,30.01',
    t: 'Habitantes de Canadá en cada censo (millones). ¿Se le ve ya el techo?',
    f: 'Statistics Canada («CanPop» del paquete carData de R, GPL)',
  },
  {
    n: 'Casos de sida en Australia',
    d: '1983,1 1983.25,1 1983.5,3 1983.75,3 1984,7 1984.25,11 1984.5,17 1984.75,35 1985,55 1985.25,82 1985.5,121 1985.75,147 1986,181 1986.25,222 1986.5,274 1986.75,340 1987,407 1987.25,497 1987.5,584 1987.75,684 1988,783 1988.25,892 1988.5,1014 1988.75,1164 1989,1311 1989.25,1454 1989.5,1592 1989.75,1733 1990,1886 1990.25,2041 1990.5,2189 1990.75,2343 1991,2516 1991.25,2689',
    t: 'Total de casos diagnosticados hasta el final de cada trimestre, de 1982 a 1991.',
    f: 'Dr P. J. Solomon y el National Centre in HIV («Aids2» del paquete MASS de R, GPL)',
  },
];
