/*
 * Supplies the measurement sets for the logarithmic model, where y moves by equal steps when x is
 * multiplied by equal factors. The list in index.ts tags them with the key logaritmica, breaks the
 * point strings into lines and appends each source to its description. The curve may rise or fall:
 * life expectancy grows with income, whereas children per woman drop from 6.28 at 114.8 dollars to
 * 2.34 at 11450.6, about two fewer for each tenfold increase. Several sets overlap in their data,
 * so a corrected value may have to be changed in more than one string.
 */
import type { Escrito } from './tipos';

/**
 * Each x here is above zero and has to stay so, since a logarithm has no value at 0; a control
 * reading with dose 0 could not be added. Doses that double, 6.25 to 200, lie evenly spaced on the
 * logarithmic axis. Several strings chain one series after another, so x starts again partway (95
 * to 1000, three times, for the plants) and the order of points is not a path to join up. The
 * pairs 21437.6,82.76 and 30542.8,84.76 appear in both the American and the European set, and one
 * rabbit's six readings appear in both blood pressure sets.
 */
export const logaritmica: readonly Escrito[] = [
  {
    n: 'Riqueza y esperanza de vida en América',
    d: '9162.1,79.89 4495.8,77.81 1977.9,69.4 10715.6,77.41 11887.7,82.35 6222.8,77.69 7703.8,81.99 4072.6,78.91 3425.6,77.09 2882.3,75.1 2996,73.45 2026.2,75.92 9100.7,79.64 1131.9,77.45 7614,79.07 2771.1,74.91 5410.7,76.9 21437.6,82.76 30542.8,84.76 7018,74.18 11952.4,80.66 13502.7,77.73',
    t: 'Países de Latinoamérica, con España y Portugal: producto por habitante (dólares) y años que puede esperar vivir una mujer que nace (2009-2011).',
    f: 'Naciones Unidas («UN» del paquete carData de R, GPL)',
  },
  {
    n: 'Riqueza y esperanza de vida en Europa',
    d: '3677.2,80.4 45158.8,83.55 5702,76.37 43814.8,82.81 4477.7,78.4 6365.1,77.12 13819.5,80.37 18838.8,81 55830.2,81.37 14135.4,79.95 44501.7,83.28 39545.9,84.9 39857.1,82.99 26503.8,82.58 12884,78.47 39278,83.77 46220.3,83.17 33877.1,84.62 10663,78.51 10975.5,78.28 105095,82.67 19599.2,82.29 1625.8,73.48 6509.8,77.37 46909.7,82.79 84588.7,83.47 12263.2,80.56 21437.6,82.76 7522.4,77.95 10351.4,75.01 5123.2,77.05 15976,79.53 23109.8,82.84 30542.8,84.76 48906.2,83.65 68880.2,84.71 4434.5,77.14 3035,74.58 36326.8,82.42',
    t: '39 países de Europa: producto por habitante (dólares) y esperanza de vida de las mujeres (años).',
    f: 'Naciones Unidas («UN» del paquete carData de R, GPL)',
  },
  {
    n: 'Riqueza y vida en la ciudad, en Asia',
    d: '499,23 3030.7,64 5637.6,52 18184.1,89 670.4,29 2047.2,35 32647.6,76 797.2,20 4354,48 28364.3,71 706.1,29 2680.3,53 31823.7,100 1406.4,30 2949.3,45 5227.1,71 888.5,66 29311.6,92 43140.9,67 4445.3,79 9166.7,59 45430.4,98 865.4,35 1047.6,34 9283.7,87 49990.2,100 8372.8,73 4684.5,41 2246.7,63 876.2,34 534.7,19 504,60 20791,73 1003.2,36 1819.5,74 2140.1,49 72397.9,96 21052.2,83 15835.9,82 43783.1,100 2375.3,14 2931.5,56 816,26 4612.8,34 10095.1,70 4587.5,50 39624.7,84 1427.3,36 1182.7,31 1437.2,32',
    t: 'Países de Asia: producto por habitante (dólares) y porcentaje de gente que vive en ciudades.',
    f: 'Naciones Unidas («UN» del paquete carData de R, GPL)',
  },
  {
    n: 'Riqueza e hijos por mujer, en África',
    d: '4473,2.14 4321.9,5.13 741.1,5.08 7402.9,2.62 519.7,5.75 176.6,4.05 1206.6,4.29 3244,2.28 450.8,4.42 727.4,5.74 736.6,4.74 2665.1,4.44 1154.1,4.22 200.6,5.49 1282.6,3.59 2653.7,2.64 16852.4,4.98 429.1,4.24 324.6,3.85 12468.8,3.19 579.1,4.69 1333.2,3.99 427.5,5.03 539.4,4.88 801.8,4.62 980.7,3.05 218.6,5.04 11320.8,2.41 421.9,4.49 357.4,5.97 598.8,6.12 1131.1,4.36 7488.3,1.59 2865,2.18 407.5,4.71 5124.7,3.06 357.7,6.92 1239.8,5.43 532.3,5.28 1283.3,3.49 1032.7,4.61 11450.6,2.34 351.7,4.73 114.8,6.28 7254.8,2.38 1824.9,4.22 3311.2,3.17 516,5.5 524.6,3.86 4222.1,1.91 509,5.9 1237.8,6.3 573.1,3.11',
    t: 'Países de África: producto por habitante (dólares) e hijos que tiene una mujer de media.',
    f: 'Naciones Unidas («UN» del paquete carData de R, GPL)',
  },
  {
    n: 'Una enzima con puromicina',
    d: '0.02,76 0.02,47 0.06,97 0.06,107 0.11,123 0.11,139 0.22,159 0.22,152 0.56,191 0.56,201 1.1,207 1.1,200',
    t: 'Concentración de sustrato (ppm) y velocidad de la reacción (cuentas/min²).',
    f: 'Treloar, 1974 («Puromycin» de R, GPL)',
  },
  {
    n: 'La misma enzima sin puromicina',
    d: '0.02,67 0.02,51 0.06,84 0.06,86 0.11,98 0.11,115 0.22,131 0.22,124 0.56,144 0.56,158 1.1,160',
    t: 'Concentración de sustrato (ppm) y velocidad de la reacción (cuentas/min²), sin el antibiótico.',
    f: 'Treloar, 1974 («Puromycin» de R, GPL)',
  },
  {
    n: 'Altura de un pino según su edad',
    d: '3,1.46 5,3.466 10,9.208 15,13.53 20,17.01 25,19.54',
    t: 'Un pino taeda de 3 a 25 años: edad (años) y altura (m).',
    f: 'Kung, 1986 («Loblolly» de R, GPL)',
  },
  {
    n: 'Diente y vitamina C',
    d: '0.5,15.2 0.5,21.5 0.5,17.6 0.5,9.7 0.5,14.5 0.5,10 0.5,8.2 0.5,9.4 0.5,16.5 0.5,9.7 1,19.7 1,23.3 1,23.6 1,26.4 1,20 1,25.2 1,25.8 1,21.2 1,14.5 1,27.3 2,25.5 2,26.4 2,22.4 2,24.5 2,24.8 2,30.9 2,26.4 2,27.3 2,29.4 2,23',
    t: 'Cobayas que toman zumo de naranja: vitamina C al día (mg) y largo de las células que hacen crecer el diente (µm).',
    f: 'Crampton, 1947 («ToothGrowth» de R, GPL)',
  },
  {
    n: 'Músculo de rata y calcio',
    d: '1,15.8 2,20.8 3,22.6 4,23.8 1,20.6 2,26.8 3,28.4 4,27 0.25,7.2 0.5,15.4 1,22.8 2,27.4 0.25,2.2 0.5,9 1,16.6 0.25,2 0.5,6 1,15.2',
    t: 'Tiras de músculo de corazón de rata: cloruro de calcio (en 2,2 mM) y cuánto se acortan (mm).',
    f: 'Linder, Chakravarti y Vuagnat, 1964 («muscle» del paquete MASS de R, GPL)',
  },
  {
    n: 'Hierba que respira: CO₂ y fotosíntesis',
    d: '95,10.6 175,19.2 250,26.2 350,30 500,30.9 675,32.4 1000,35.5 95,12 175,22 250,30.6 350,31.8 500,32.4 675,31.1 1000,31.5 95,11.3 175,19.4 250,25.8 350,27.9 500,28.5 675,28.1 1000,27.8',
    t: 'Tres plantas de Misisipi: CO₂ del aire (mL/L) y el que absorben (µmol/m² s).',
    f: 'Potvin, Lechowicz y Tardif, 1990 («CO2» de R, GPL)',
  },
  {
    n: 'Presión de la sangre y dosis',
    d: '6.25,0.75 12.5,3 25,3 50,14 100,22 200,24 6.25,0.75 12.5,2.3 25,3 50,5 100,26 200,25',
    t: 'Un conejo: dosis de fenilbiguanida (µg) y subida de la presión de la sangre (mmHg), con y sin otro medicamento.',
    f: 'Ludbrook, 1994 («Rabbit» del paquete MASS de R, GPL)',
  },
  {
    n: 'Conejos: dosis y presión',
    d: '6.25,0.5 12.5,4.5 25,10 50,26 100,37 200,32 6.25,1 12.5,1.25 25,4 50,12 100,27 200,29 6.25,0.75 12.5,3 25,3 50,14 100,22 200,24 6.25,1.25 12.5,1.5 25,6 50,19 100,33 200,33 6.25,1.5 12.5,1.5 25,5 50,16 100,20 200,18',
    t: 'Cinco conejos: dosis de fenilbiguanida (µg) y subida de la presión de la sangre (mmHg).',
    f: 'Ludbrook, 1994 («Rabbit» del paquete MASS de R, GPL)',
  },
  {
    n: 'Oxígeno que gasta el agua sucia',
    d: '1,8.3 2,10.3 3,19 4,16 5,15.6 7,19.8',
    t: 'Días y oxígeno que han gastado las bacterias (mg/L).',
    f: 'Marske, 1967 («BOD» de R, GPL)',
  },
];
