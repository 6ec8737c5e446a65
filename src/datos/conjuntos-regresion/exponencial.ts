/*
 * Holds real measurements that grow or decay roughly exponentially, as data with no logic of its
 * own. Each entry joins a title, a string of points, a text that explains both variables with
 * their units, and the source. Within the string a space separates points, a comma separates x
 * from y, and the decimal mark is a dot, so a decimal comma or a space after the comma would break
 * the pairs. The Spanish texts describe the numbers, so the two have to be changed together: a
 * text that states its range of years must still match the first and last points.
 */
import type { Escrito } from './tipos';

/**
 * Every y is above zero, which an exponential fit through logarithms needs; x may be 0, as in the
 * water vapour set. Points run in increasing x, but the steps can be uneven: the telephone data
 * jump from 1951 to 1956. Calendar years are stored whole, so the factor at x = 0 gets tiny: a
 * curve through the first and last air miles points has about 10 to the power -155 there, and
 * rounding it to a few decimals would give zero. In the production set "billones" is the Spanish
 * word for millions of millions. Growth is only approximate: mercury pressure multiplies by 2.8
 * from 100 to 120 °C but by 1.4 from 340 to 360.
 */
export const exponencial: readonly Escrito[] = [
  {
    n: 'Presión del vapor de mercurio',
    d: '100,0.27 120,0.75 140,1.85 160,4.2 180,8.8 200,17.3 220,32.1 240,57 260,96 280,157 300,247 320,376 340,558 360,806',
    t: 'Temperatura (°C) y presión del vapor de mercurio (mmHg).',
    f: 'Handbook of Chemistry and Physics, 1973 («pressure» de R, GPL)',
  },
  {
    n: 'Presión del vapor de agua',
    d: '0,4.14 10,8.52 20,16.31 30,32.18 40,64.62 50,98.76 60,151.1 70,224.7 80,341.4 85,423.4 90,522.8 95,674.3 100,782 105,920',
    t: 'Temperatura (°C) y presión del vapor en un aparato (cerca de mmHg).',
    f: 'Draper y Smith, 1981 («steam» del paquete MASS de R, GPL)',
  },
  {
    n: 'Millas voladas en Estados Unidos',
    d: '1937,412 1938,480 1939,683 1940,1052 1941,1385 1942,1418 1943,1634 1944,2178 1945,3362 1946,5948 1947,6109 1948,5981 1949,6753 1950,8003 1951,10566 1952,12528 1953,14760 1954,16769 1955,19819 1956,22362 1957,25340 1958,25343 1959,29269 1960,30514',
    t: 'Millas que volaron los pasajeros de líneas aéreas, de 1937 a 1960 (millones).',
    f: 'Brown, 1963 («airmiles» de R, GPL)',
  },
  {
    n: 'Estados Unidos, de 1790 a 1890',
    d: '1790,3.93 1800,5.31 1810,7.24 1820,9.64 1830,12.9 1840,17.1 1850,23.2 1860,31.4 1870,39.8 1880,50.2 1890,62.9',
    t: 'Habitantes de Estados Unidos en cada censo (millones). El primer siglo, antes de que frenara.',
    f: 'Censo de Estados Unidos («uspop» de R, GPL)',
  },
  {
    n: 'Beneficio por acción de una empresa',
    d: '1960,2.63 1961,2.77 1962,3.01 1963,3.4 1964,4.16 1965,5.16 1966,6.06 1967,6.81 1968,8.19 1969,9.54 1970,13.5 1971,16.29 1972,19.35 1973,23.31 1974,25.2 1975,28.62 1976,31.77 1977,38.07 1978,45 1979,51.84 1980,58.5',
    t: 'Lo que ganó cada año, de 1960 a 1980, una gran empresa de productos sanitarios (dólares por acción).',
    f: 'Shumway y Stoffer, 2000 («JohnsonJohnson» de R, GPL)',
  },
  {
    n: 'Indometacina en la sangre',
    d: '0.25,1.5 0.5,0.94 0.75,0.78 1,0.48 1.25,0.37 2,0.19 3,0.12 4,0.11 5,0.08 6,0.07 8,0.05',
    t: 'Un medicamento inyectado: horas desde la inyección y concentración en la sangre (mg/L). Se elimina en dos fases: mira los residuos.',
    f: 'Kwan y otros, 1976 («Indometh» de R, GPL)',
  },
  {
    n: 'Teofilina que se elimina',
    d: '1.12,10.5 2.02,9.66 3.82,8.58 5.1,8.36 7.03,7.47 9.05,6.89 12.12,5.94 24.37,3.28',
    t: 'Horas desde que se tomó el medicamento y concentración en la sangre (mg/L), a partir del máximo.',
    f: 'Boeckmann, Sheiner y Beal, 1994 («Theoph» de R, GPL)',
  },
  {
    n: 'Gas gastado en el Reino Unido',
    d: '1960,494.7 1961,486.7 1962,523.6 1963,544.4 1964,536.4 1965,571.6 1966,600.4 1967,634 1968,680.4 1969,731.6 1970,792.4 1971,901.3 1972,1035.8 1973,1125.4 1974,1319.2 1975,1400.8 1976,1583.3 1977,1652.1 1978,1815.4 1979,2047.6 1980,2143.6 1981,2196.4 1982,2266.8 1983,2351.7 1984,2430.2 1985,2691.1 1986,2907.2',
    t: 'Consumo de gas de cada año, de 1960 a 1986 (millones de termias).',
    f: 'Durbin y Koopman, 2001 («UKgas» de R, GPL)',
  },
  {
    n: 'Los precios, de 1959 a 1983',
    d: '1959,29.21 1960,29.67 1961,29.94 1962,30.31 1963,30.71 1964,31.09 1965,31.62 1966,32.62 1967,33.58 1968,35.08 1969,37.07 1970,39.18 1971,40.7 1972,42.05 1973,45.08 1974,50.17 1975,54.42 1976,57.42 1977,61.28 1978,66.25 1979,74.2 1980,83.85 1981,92.1 1982,97.12 1983,100.4',
    t: 'Índice de precios al consumo de Estados Unidos (1982-84 = 100), media de cada año.',
    f: 'Federal Reserve Bank of St. Louis («macrodata» de statsmodels, dominio público)',
  },
  {
    n: 'Producción de Estados Unidos',
    d: '1959,2.762 1961,2.897 1963,3.207 1965,3.61 1967,3.943 1969,4.262 1971,4.413 1973,4.917 1975,4.88 1977,5.378 1979,5.855 1981,5.987 1983,6.136 1985,6.849 1987,7.313 1989,7.886 1991,8.015 1993,8.523 1995,9.094 1997,9.854 1999,10.78 2001,11.35 2003,11.84 2005,12.64 2007,13.25',
    t: 'Producto interior bruto sin inflación, de 1959 a 2007 (billones de dólares de 2005).',
    f: 'Federal Reserve Bank of St. Louis («macrodata» de statsmodels, dominio público)',
  },
  {
    n: 'Teléfonos del mundo',
    d: '1951,74.49 1956,102.2 1957,110 1958,118.4 1959,124.8 1960,133.7 1961,141.7',
    t: 'Teléfonos que había en 1951 y de 1956 a 1961 (millones).',
    f: 'AT&T, 1961 («WorldPhones» de R, GPL)',
  },
  {
    n: 'Viajeros de avión, mes de julio',
    d: '1949,148 1950,170 1951,199 1952,230 1953,264 1954,302 1955,364 1956,413 1957,465 1958,491 1959,548 1960,622',
    t: 'Pasajeros de líneas aéreas internacionales cada julio, de 1949 a 1960 (miles).',
    f: 'Box, Jenkins y Reinsel, 1976 («AirPassengers» de R, GPL)',
  },
  {
    n: 'Indometacina en otra persona',
    d: '0.25,2.05 0.5,1.04 0.75,0.81 1,0.39 1.25,0.3 2,0.23 3,0.13 4,0.11 5,0.08 6,0.1 8,0.06',
    t: 'Un medicamento inyectado: horas desde la inyección y concentración en la sangre (mg/L).',
    f: 'Kwan y otros, 1976 («Indometh» de R, GPL)',
  },
];
