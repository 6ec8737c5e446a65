/*
 * Supplies the measurement sets for the straight-line model, each holding its points as one string
 * next to a name, a description and a source. The list in index.ts takes them in this order, tags
 * them with the key lineal, puts each pair on a line of its own and joins the source to the end of
 * the description. Nothing is parsed or checked here, so the format of the strings is the whole
 * contract with that code. The slopes go both ways: gas use falls as the weather warms, while
 * waiting time rises with the length of the eruption.
 */
import type { Escrito } from './tipos';

/**
 * A single space separates pairs and a comma separates x from y, so decimals need a point:
 * '0.1,0.086 0.3,0.269' becomes two lines, and a doubled space would leave a blank one. Points
 * need not be sorted, and repeats such as 62,18 are separate observations to keep. Descriptions
 * bring their own final punctuation, because ' Fuente: ' follows directly, while sources go
 * without a full stop, which is added later. Some descriptions state the number of points, like
 * the 21 days of the acid plant, so data and text change together. There, 42 stands for 4.2 per
 * thousand.
 */
export const lineal: readonly Escrito[] = [
  {
    n: 'Géiser: espera según la erupción',
    d: '3.6,79 1.8,54 3.333,74 2.283,62 4.533,85 2.883,55 4.7,88 3.6,85 1.95,51 4.35,85 1.833,54 3.917,84 4.2,78 1.75,47 4.7,83 2.167,52 1.75,62 4.8,84 1.6,52 4.25,79 1.8,51 1.75,47 3.45,78 3.067,69 4.533,74 3.6,83 1.967,55 4.083,76 3.85,78 4.433,79 4.3,73 4.467,77 3.367,66 4.033,80 3.833,74 2.017,52 1.867,48 4.833,80 1.833,59 4.783,90 4.35,80 1.883,58 4.567,84 1.75,58 4.533,73 3.317,83 3.833,64 2.1,53 4.633,82 2,59',
    t: 'Las 50 primeras erupciones del géiser Old Faithful: cuánto duró cada una (min) y cuánto hubo que esperar a la siguiente (min).',
    f: 'Azzalini y Bowman, 1990 («faithful» de R, GPL)',
  },
  {
    n: 'Formaldehído y luz absorbida',
    d: '0.1,0.086 0.3,0.269 0.5,0.446 0.6,0.538 0.7,0.626 0.9,0.782',
    t: 'Curva patrón de un análisis: cantidad de formaldehído (mL) y densidad óptica de la disolución. Es la ley de Beer.',
    f: 'Bennett y Franklin, 1954 («Formaldehyde» de R, GPL)',
  },
  {
    n: 'Calefacción antes de aislar la casa',
    d: '-0.8,7.2 -0.7,6.9 0.4,6.4 2.5,6 2.9,5.8 3.2,5.8 3.6,5.6 3.9,4.7 4.2,5.8 4.3,5.2 5.4,4.9 6,4.9 6,4.3 6,4.4 6.2,4.5 6.3,4.6 6.9,3.7 7,3.9 7.4,4.2 7.5,4 7.5,3.9 7.6,3.5 8,4 8.5,3.6 9.1,3.1 10.2,2.6',
    t: 'Temperatura media de cada semana (°C) y gas gastado en calentar una casa inglesa (miles de pies cúbicos), antes de aislar las paredes.',
    f: 'Hand y otros, 1993 («whiteside» del paquete MASS de R, GPL)',
  },
  {
    n: 'Calefacción después de aislar la casa',
    d: '-0.7,4.8 0.8,4.6 1,4.7 1.4,4 1.5,4.2 1.6,4.2 2.3,4.1 2.5,4 2.5,3.5 3.1,3.2 3.9,3.9 4,3.5 4,3.7 4.2,3.5 4.3,3.5 4.6,3.7 4.7,3.5 4.9,3.4 4.9,3.7 4.9,4 5,3.6 5.3,3.7 6.2,2.8 7.1,3 7.2,2.8 7.5,2.6 8,2.7 8.7,2.8 8.8,1.3 9.7,1.5',
    t: 'La misma casa al invierno siguiente, ya aislada: temperatura (°C) y gas (miles de pies cúbicos). Compara su pendiente con la de antes.',
    f: 'Hand y otros, 1993 («whiteside» del paquete MASS de R, GPL)',
  },
  {
    n: 'Gatas: peso del cuerpo y del corazón',
    d: '2,7 2,7.4 2,9.5 2.1,7.2 2.1,7.3 2.1,7.6 2.1,8.1 2.1,8.2 2.1,8.3 2.1,8.5 2.1,8.7 2.1,9.8 2.2,7.1 2.2,8.7 2.2,9.1 2.2,9.7 2.2,10.9 2.2,11 2.3,7.3 2.3,7.9 2.3,8.4 2.3,9 2.3,9 2.3,9.5 2.3,9.6 2.3,9.7 2.3,10.1 2.3,10.1 2.3,10.6 2.3,11.2 2.4,6.3 2.4,8.7 2.4,8.8 2.4,10.2 2.5,9 2.5,10.9 2.6,8.7 2.6,10.1 2.6,10.1 2.7,8.5 2.7,10.2 2.7,10.8 2.9,9.9 2.9,10.1 2.9,10.1 3,10.6 3,13',
    t: '47 gatas adultas: peso del cuerpo (kg) y del corazón (g).',
    f: 'Fisher, 1947 («cats» del paquete MASS de R, GPL)',
  },
  {
    n: 'Ebullición del agua y presión',
    d: '90.28,528.1 90.17,528.1 92.17,569 92.44,575.8 93,588 93.28,593.1 93.83,606.8 93.94,609.3 94.11,610.1 94.06,609.9 95.33,638.6 95.89,674.9 98.61,723.6 98.11,705.1 99.28,737.6 99.94,759 100.1,763.5',
    t: 'Medidas de Forbes en los Alpes y en Escocia: temperatura a la que hierve el agua (°C) y presión del aire (mmHg). Sirven para saber la altura con un termómetro.',
    f: 'Forbes, 1857 («forbes» del paquete MASS de R, GPL)',
  },
  {
    n: 'Fábrica de ácido: aire y pérdidas',
    d: '80,42 80,37 75,37 62,28 62,18 62,18 62,19 62,20 58,15 58,14 58,14 58,13 58,11 58,12 50,8 50,7 50,8 50,8 50,9 56,15 70,15',
    t: 'Una planta que hace ácido nítrico, 21 días: caudal de aire y parte del amoniaco que se escapa por la chimenea (por 1000, multiplicada por 10).',
    f: 'Brownlee, 1965 («stackloss» de R, GPL)',
  },
  {
    n: 'Producción de un país y empleo',
    d: '234.289,60.323 259.426,61.122 258.054,60.171 284.599,61.187 328.975,63.221 346.999,63.639 365.385,64.989 363.112,63.761 397.469,66.019 419.18,67.857 442.769,68.169 444.546,66.513 482.704,68.655 502.601,69.564 518.173,69.331 554.894,70.551',
    t: 'Estados Unidos de 1947 a 1962: producto nacional bruto (miles de millones de dólares) y personas con empleo (millones).',
    f: 'Longley, 1967 («longley» de R, GPL)',
  },
  {
    n: 'Pétalos de iris: largo y ancho',
    d: '4.7,1.4 4.5,1.5 4.9,1.5 4,1.3 4.6,1.5 4.5,1.3 4.7,1.6 3.3,1 4.6,1.3 3.9,1.4 3.5,1 4.2,1.5 4,1 4.7,1.4 3.6,1.3 4.4,1.4 4.5,1.5 4.1,1 4.5,1.5 3.9,1.1 4.8,1.8 4,1.3 4.9,1.5 4.7,1.2 4.3,1.3 4.4,1.4 4.8,1.4 5,1.7 4.5,1.5 3.5,1 3.8,1.1 3.7,1 3.9,1.2 5.1,1.6 4.5,1.5 4.5,1.6 4.7,1.5 4.4,1.3 4.1,1.3 4,1.3 4.4,1.2 4.6,1.4 4,1.2 3.3,1 4.2,1.3 4.2,1.2 4.2,1.3 4.3,1.3 3,1.1 4.1,1.3',
    t: '50 flores de Iris versicolor: largo y ancho del pétalo (cm).',
    f: 'Anderson, 1935; Fisher, 1936 («iris» de R, GPL)',
  },
  {
    n: 'Cemento: composición y calor',
    d: '26,78.5 29,74.3 56,104.3 31,87.6 52,95.9 55,109.2 71,102.7 31,72.5 54,93.1 47,115.9 40,83.8 66,113.3 68,109.4',
    t: 'Trece cementos: porcentaje de silicato tricálcico y calor que sueltan al fraguar (cal/g).',
    f: 'Woods, Steinour y Starke, 1932 («cement» del paquete MASS de R, GPL)',
  },
  {
    n: 'Oficios: estudios y prestigio',
    d: '86,82 76,83 92,90 90,76 86,90 84,87 93,93 100,90 87,52 86,88 74,57 98,89 97,97 84,59 91,73 34,38 45,76 56,81 44,45 82,92 72,39 55,34 71,41 50,16 23,33 39,53 28,67 32,57 22,26 25,29 29,10 7,15 26,19 19,10 15,13 20,24 26,20 28,7 17,3 22,16 30,6 25,11 20,8 47,41 32,10',
    t: '45 oficios de Estados Unidos en 1950: porcentaje de quienes los ejercen con bachillerato y porcentaje de encuestados que los tienen por buenos o excelentes.',
    f: 'Duncan, 1961 («Duncan» del paquete carData de R, GPL)',
  },
  {
    n: 'Caucho: dureza y desgaste',
    d: '45,372 55,206 61,175 66,154 71,136 71,112 81,55 86,45 53,221 60,166 64,164 68,113 79,82 81,32 56,228 68,196 75,128 83,97 88,64 59,249 71,219 80,186 82,155 89,114 51,341 59,340 65,283 74,267 81,215 86,148',
    t: '30 muestras de caucho: dureza (grados Shore) y material que pierden al rozar (g por hora).',
    f: 'Davies, 1947 («Rubber» del paquete MASS de R, GPL)',
  },
  {
    n: 'Jefes: quejas atendidas y nota',
    d: '51,43 64,63 70,71 63,61 78,81 55,43 67,58 75,71 82,72 61,67 53,64 60,67 62,69 83,68 77,77 90,81 85,74 60,65 70,65 58,50 40,50 61,64 66,53 37,40 54,63 77,66 75,78 57,48 85,85 82,82',
    t: '30 departamentos de una empresa: porcentaje de empleados contentos con cómo se atienden sus quejas, y con el jefe en general.',
    f: 'Chatterjee y Price, 1977 («attitude» de R, GPL)',
  },
];
