/*
 * Holds real measurements that follow a hyperbola more or less closely, as data with no logic of
 * its own. Some fall towards a floor as x grows, like fuel economy against power; others climb
 * towards a ceiling, like the photosynthesis sets. Each entry pairs a string of points with a
 * title, a text giving the units and a source. A space separates points, a comma separates x from
 * y, and decimals use a dot. Units differ between sets built on the same cars: the 21 miles per
 * gallon that opens the first set is the 8.93 km per litre that opens the second.
 */
import type { Escrito } from './tipos';

/**
 * Every x is above zero, and has to be, since a term in 1/x has no value at 0. Points are mostly
 * not sorted by x, and repeats are real observations: the first set lists `110,21` twice because
 * two of its 32 cars share those figures, so removing duplicates would change both the count and
 * the fit. One x can also have several y, as in the muscle set, where 1 goes with 14.2, 28 and 26,
 * so no curve can pass through them all. Boyle's data come closest to y = k/x: 48 × 29.12 is about
 * 1398 and 12 × 117.56 about 1411.
 */
export const hiperbolica: readonly Escrito[] = [
  {
    n: 'Potencia y millas por galón',
    d: '110,21 110,21 93,22.8 110,21.4 175,18.7 105,18.1 245,14.3 62,24.4 95,22.8 123,19.2 123,17.8 180,16.4 180,17.3 180,15.2 205,10.4 215,10.4 230,14.7 66,32.4 52,30.4 65,33.9 97,21.5 150,15.5 150,15.2 245,13.3 175,19.2 66,27.3 91,26 113,30.4 264,15.8 175,19.7 335,15 109,21.4',
    t: '32 coches de 1973 y 1974: potencia (CV) y millas que hacen con un galón.',
    f: 'Henderson y Velleman, 1981 («mtcars» de R, GPL)',
  },
  {
    n: 'Cilindrada y kilómetros por litro',
    d: '2.62,8.93 2.62,8.93 1.77,9.69 4.23,9.1 5.9,7.95 3.69,7.7 5.9,6.08 2.4,10.4 2.31,9.69 2.75,8.16 2.75,7.57 4.52,6.97 4.52,7.35 4.52,6.46 7.73,4.42 7.54,4.42 7.21,6.25 1.29,13.8 1.24,12.9 1.17,14.4 1.97,9.14 5.21,6.59 4.98,6.46 5.74,5.65 6.55,8.16 1.29,11.6 1.97,11.1 1.56,12.9 5.75,6.72 2.38,8.38 4.93,6.38 1.98,9.1',
    t: '32 coches: cilindrada (L) y kilómetros que hacen con un litro.',
    f: 'Henderson y Velleman, 1981 («mtcars» de R, GPL)',
  },
  {
    n: 'Peso y kilómetros por litro',
    d: '1227,10.6 1531,8.5 1651,9.35 1574,8.08 1585,8.08 1785,6.8 1263,10.6 1449,8.93 1826,6.38 1533,7.23 1399,9.78 1030,12.3 1347,9.35 1397,8.93 1041,12.3 836.9,13.2 1220,9.35 1229,10.2 1508,8.93 768.8,19.6 1300,10.2 1379,10.2 1188,9.35 1309,8.5 1592,7.65 1676,7.23 1055,12.3 1347,11.1 1313,7.23 1599,8.08 1637,8.08 1692,7.65 1383,10.2 1451,8.93 1311,9.78 1574,8.08 1066,13.2 1470,8.08 1585,8.08 1132,11.9 1129,10.6 891.3,16.6 1338,10.6 1717,7.65 1796,7.23 1275,7.65 1472,8.5',
    t: 'Coches de 1993: peso (kg) y kilómetros por litro en ciudad.',
    f: 'Lock, 1993 («Cars93» del paquete MASS de R, GPL)',
  },
  {
    n: 'Boyle, 1662: aire que se comprime',
    d: '48,29.12 46,30.56 44,31.94 42,33.5 40,35.31 38,37 36,39.31 34,41.62 32,44.19 30,47.06 28,50.31 26,54.31 24,58.81 23,61.31 22,64.06 21,67.06 20,70.69 19,74.12 18,77.88 17,82.75 16,87.88 15,93.06 14,100.44 13,107.81 12,117.56',
    t: 'Las medidas con las que Robert Boyle encontró su ley: volumen del aire encerrado (divisiones del tubo) y presión (pulgadas de mercurio).',
    f: 'Boyle, A Defence…, 1662 (de dominio público)',
  },
  {
    n: 'Fotosíntesis de una planta de Quebec',
    d: '95,13.6 175,27.3 250,37.1 350,41.8 500,40.6 675,41.4 1000,44.3',
    t: 'Una planta de la hierba Echinochloa crus-galli, de Quebec: CO₂ del aire (mL/L) y el que absorbe (µmol/m² s). Se acerca a un techo.',
    f: 'Potvin, Lechowicz y Tardif, 1990 («CO2» de R, GPL)',
  },
  {
    n: 'Fotosíntesis de una planta de Misisipi que pasó frío',
    d: '95,7.7 175,11.4 250,12.3 350,13 500,12.5 675,13.7 1000,14.4',
    t: 'Una planta de la hierba Echinochloa crus-galli, de Misisipi que pasó frío: CO₂ del aire (mL/L) y el que absorbe (µmol/m² s). Se acerca a un techo.',
    f: 'Potvin, Lechowicz y Tardif, 1990 («CO2» de R, GPL)',
  },
  {
    n: 'Tramos de carretera y accidentes',
    d: '4.99,4.58 16.11,2.86 9.75,3.02 10.65,2.29 20.01,1.61 5.97,6.87 8.57,3.85 5.24,6.12 15.79,3.29 8.26,5.88 7.03,4.2 13.28,4.61 5.4,4.8 2.96,3.85 11.75,2.69 8.86,1.99 9.78,2.01 5.49,4.22 8.63,2.76 20.31,2.55 40.09,1.89 11.81,2.34 11.39,2.83 22,1.81 3.58,9.23 3.23,8.6 7.73,8.21 14.41,2.93 11.54,7.48 11.1,2.57 22.09,5.77 9.39,2.9 19.49,2.97 21.01,1.84 27.16,3.78 14.03,2.76 20.63,4.27 20.06,3.05 12.91,4.12',
    t: '39 tramos de carretera de Minnesota, 1973: longitud (millas) y accidentes por millón de millas recorridas.',
    f: 'Weisberg, 1985 («Highway1» del paquete carData de R, GPL)',
  },
  {
    n: 'Renta y mortalidad infantil, 1970',
    d: '3350,23.7 3346,17 5029,13.5 3312,10.1 3403,12.9 5040,20.4 2009,17.8 2298,25.7 3292,11.7 4103,11.6 4102,11.3 956,44.8 5596,9.6 2963,12.8 2503,17.5 1760,27.8 1256,15.1 406,43.3',
    t: '18 países de Europa: renta por habitante (dólares) y muertes de niños por cada 1000 nacidos.',
    f: 'Leinhardt y Wasserman, 1979 («Leinhardt» del paquete carData de R, GPL)',
  },
  {
    n: 'Músculo que se acorta',
    d: '0.25,5 0.5,9.2 1,14.2 1,28 2,32 0.25,5.6 1,26 1,26 2,33.8',
    t: 'Tiras de músculo de corazón de rata: cloruro de calcio y cuánto se acortan (mm).',
    f: 'Linder, Chakravarti y Vuagnat, 1964 («muscle» del paquete MASS de R, GPL)',
  },
  {
    n: 'Potencia y consumo, 1993',
    d: '200,10.6 172,11.1 110,13.2 180,10.6 200,10.6 110,15.3 160,11.9 170,9.78 170,11.1 153,11.9 147,11.1 93,12.3 142,8.93 300,10.2 214,11.9 127,12.8 105,12.3 145,8.5 190,11.1 90,15.3 102,19.6 81,14 92,14.5 278,9.35 225,9.78 210,11.1 103,15.3 155,10.2 130,12.3 100,11.1 92,14 110,14 151,9.78 155,13.2 170,9.78 92,12.8 110,13.2 200,11.5 140,11.1 73,15.7 130,12.8 82,15.7 130,12.3 81,14 134,12.8 114,11.9',
    t: 'Coches de 1993: potencia (CV) y kilómetros por litro en carretera.',
    f: 'Lock, 1993 («Cars93» del paquete MASS de R, GPL)',
  },
  {
    n: 'Precio y kilómetros por litro',
    d: '15.9,10.6 29.1,8.5 30,9.35 20.8,8.08 26.3,8.08 40.1,6.8 11.4,10.6 15.9,8.93 16.6,6.38 38,7.23 15.8,9.78 9.2,12.3 13.3,9.35 15.6,8.93 12.2,12.3 7.4,13.2 11.3,9.35 14,10.2 20.2,8.93 8.4,19.6 19.8,10.2 17.5,10.2 10,9.35 13.9,8.5 28,7.65 34.3,7.23 8.3,12.3 16.5,11.1 32.5,7.23 61.9,8.08 14.9,8.08 26.1,7.65 15.7,10.2 21.5,8.93 16.3,9.78 20.7,8.08 9,13.2 17.7,8.08 24.4,8.08 11.1,11.9 10.9,10.6 8.6,16.6 18.4,10.6 22.7,7.65 19.7,7.23 23.3,7.65 26.7,8.5',
    t: 'Coches de 1993: precio (miles de dólares) y kilómetros por litro en ciudad.',
    f: 'Lock, 1993 («Cars93» del paquete MASS de R, GPL)',
  },
  {
    n: 'Cilindrada y vueltas del motor',
    d: '3.2,1451 2.8,1575 2.2,1594 5.7,820.2 4.9,938.3 2.2,1479 3.4,1122 3.8,1050 5,838.9 3.3,1237 3.3,1109 2.2,1612 3,1224 3,1317 3.5,1230 1.8,1498 2.3,1420 3,1292 4.6,879.2 1.6,2019 1.5,1647 1.5,1684 1.5,1578 4.5,1215 3,1560 4.6,1143 1.8,1379 3,1392 2.3,1507 1.6,1538 1.5,1557 1.6,1513 3,1283 2.3,1479 3.8,1050 1.8,1466 2,1656 3.4,1174 2.1,1808 1.2,1786 2.2,1448 1.5,2178 2.2,1454 1.8,1584 2,1668 2.3,1376',
    t: 'Coches de 1993: cilindrada (L) y vueltas que da el motor en cada kilómetro, con la marcha más larga.',
    f: 'Lock, 1993 («Cars93» del paquete MASS de R, GPL)',
  },
  {
    n: 'Potencia y aceleración',
    d: '110,16.46 110,17.02 93,18.61 110,19.44 175,17.02 105,20.22 245,15.84 62,20 95,22.9 123,18.3 123,18.9 180,17.4 180,17.6 180,18 205,17.98 215,17.82 230,17.42 66,19.47 52,18.52 65,19.9 97,20.01 150,16.87 150,17.3 245,15.41 175,17.05 66,18.9 91,16.7 113,16.9 264,14.5 175,15.5 335,14.6 109,18.6',
    t: '32 coches de 1973 y 1974: potencia (CV) y segundos que tardan en recorrer un cuarto de milla desde parados.',
    f: 'Henderson y Velleman, 1981 («mtcars» de R, GPL)',
  },
];
