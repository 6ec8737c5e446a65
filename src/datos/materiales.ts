/** A property of the table. Its key is also the key of its values. */
export interface Propiedad {
  /**
   * Does two jobs: it names the field of a material that holds the value and, through the place of
   * this entry in the list, tells which column of a row fills that field. The union type turns a
   * misspelt key into a compile error.
   */
  k: ClavePropiedad;
  /**
   * Full Spanish name of the quantity.
   */
  nombre: string;
  /** LaTeX. */
  simbolo: string;
  /**
   * A shorter label for the same quantity. In this table only density goes without one, so a
   * reader needs the full name to fall back on.
   */
  corto?: string;
  /**
   * A condition or a meaning that the name leaves out, such as constant pressure for the specific
   * heat of gases. Present for four of the twelve properties.
   */
  nota?: string;
  /** As the unit registry reads it; none for pure numbers. */
  unidad?: string;
  /** Significant digits; 4 when absent. */
  sig?: number;
  /** Factor of every stored value. */
  escala?: number;
}

/**
 * The twelve quantities that a material can carry. Here 'k' is the thermal conductivity, not to be
 * confused with the field k of a property, which holds one of these keys. Adding a key to the
 * union does not oblige anyone to describe it: the compiler accepts a property list without it,
 * and no material would then receive the value.
 */
export type ClavePropiedad = 'rho' | 'c' | 'Tf' | 'Te' | 'Lf' | 'Lv' | 'k' | 'alfa' | 'E' | 'rhoe' | 'n' | 'mohs';

/**
 * One substance, flat: its texts and its twelve quantities are fields of the same object. The
 * materials built here have all twelve keys, with null where the table has no value, although the
 * type also allows a key to be absent. Test for null or undefined, not for falsiness, because 0 is
 * a real value: water and ice both melt at 0 °C. Numbers are as written in the table, before the
 * property's factor, so copper's alfa is 16.5 and means 16.5 × 10⁻⁶ per kelvin.
 */
export type Material = {
  /**
   * May state the conditions of its row, as in 'Hielo a 0 °C' or 'Vapor de agua a 100 °C'.
   */
  nombre: string;
  /**
   * Absent, not empty, when the row gives none. It cannot identify a material: diamond and
   * graphite are both C, and water, ice and steam are all H₂O. For the plastics it holds an
   * abbreviation such as PMMA, so it should not be parsed as chemistry.
   */
  formula?: string;
  /**
   * The title of the table group that the row stands in, the very string listed in CATEGORIAS, so
   * filtering by equality works.
   */
  cat: string;
  /** The subscript that names it in variables: rho_Cu. */
  sufijo: string;
} & Partial<Record<ClavePropiedad, number | null>>;

/**
 * The order is a contract with the table: entry number i describes the value at place i after the
 * three texts of a row. Moving, adding or removing an entry calls for the same change in every
 * row, and the compiler will not notice a mismatch. The factors are declared here but not applied
 * here: copper's resistivity is stored as 1.68 and means 1.68 × 1e-8 ohm·m. The digits follow the
 * data: at the default 4, copper's 1084.62 °C would read 1085, and air's index 1.000293 would
 * become 1.000.
 */
const PROPS: readonly Propiedad[] = [
  { k: 'rho', nombre: 'Densidad', simbolo: '\\rho', unidad: 'kg/m^3' },
  {
    k: 'c',
    nombre: 'Calor específico',
    simbolo: 'c',
    corto: 'Calor esp.',
    nota: 'el de los gases, a presión constante',
    unidad: 'J/(kg*K)',
  },
  { k: 'Tf', nombre: 'Punto de fusión', simbolo: 'T_f', corto: 'Fusión', unidad: 'degC', sig: 6 },
  { k: 'Te', nombre: 'Punto de ebullición', simbolo: 'T_e', corto: 'Ebullición', unidad: 'degC', sig: 6 },
  { k: 'Lf', nombre: 'Calor latente de fusión', simbolo: 'L_f', corto: 'L fusión', unidad: 'kJ/kg' },
  { k: 'Lv', nombre: 'Calor latente de vaporización', simbolo: 'L_v', corto: 'L vapor', unidad: 'kJ/kg' },
  { k: 'k', nombre: 'Conductividad térmica', simbolo: 'k', corto: 'Cond. térm.', unidad: 'W/(m*K)' },
  {
    k: 'alfa',
    nombre: 'Coeficiente de dilatación lineal',
    simbolo: '\\alpha',
    corto: 'Dilatación',
    unidad: '1/K',
    escala: 1e-6,
  },
  { k: 'E', nombre: 'Módulo de Young', simbolo: 'E', corto: 'Young', nota: 'rigidez al estirar', unidad: 'GPa' },
  {
    k: 'rhoe',
    nombre: 'Resistividad eléctrica',
    simbolo: '\\rho_e',
    corto: 'Resistiv.',
    unidad: 'ohm*m',
    escala: 1e-8,
  },
  {
    k: 'n',
    nombre: 'Índice de refracción',
    simbolo: 'n',
    corto: 'Refracción',
    nota: 'luz amarilla del sodio; el de los gases, a 0 °C',
    sig: 7,
  },
  { k: 'mohs', nombre: 'Dureza', simbolo: 'H', corto: 'Dureza', nota: 'escala de Mohs, de 1 a 10' },
];

/**
 * Marks a gap in a row while keeping the later values in their columns. Copper has one in eleventh
 * place, the refractive index; without it, its hardness of 3 would slide into that column and be
 * taken for an index. It differs from 0, which is a measured value in this table.
 */
const _ = null;

/**
 * The rest element puts no limit on how many values follow, so the compiler accepts a row that is
 * too short or too long. In a short one the last properties become null, and in a long one the
 * surplus is ignored; a number left out in the middle shifts all that come after it. Formula and
 * suffix are both plain strings, so swapping them compiles as well: bromine has 'Br₂' with a
 * subscript sign for display and 'Br2' as its suffix. Two rows with one suffix would end up with
 * the same variable names.
 */
type Fila = readonly [nombre: string, formula: string, sufijo: string, ...valores: (number | null)[]];

// Elements and pure substances: CRC Handbook of Chemistry and Physics. Alloys: ASM and the copper makers' data sheets.
// Building and everyday materials: Incropera, Fundamentals of Heat and Mass Transfer, appendix A.
// Columns: density, specific heat, melting and boiling points, latent heats of both, thermal conductivity, expansion
// (10⁻⁶/K), Young's modulus, resistivity (10⁻⁸ Ω·m), refractive index, Mohs hardness.
const TABLA: readonly [cat: string, filas: readonly Fila[]][] = [
  [
    'Metales',
    [
      ['Aluminio', 'Al', 'Al', 2700, 897, 660.32, 2519, 397, 10900, 237, 23.1, 70, 2.65, _, 2.75],
      ['Bismuto', 'Bi', 'Bi', 9790, 122, 271.4, 1564, 53.3, 723, 7.97, 13.4, 32, 129, _, 2.25],
      ['Calcio', 'Ca', 'Ca', 1540, 647, 842, 1484, 213, 3860, 201, 22.3, 20, 3.36, _, 1.75],
      ['Cinc', 'Zn', 'Zn', 7134, 388, 419.53, 907, 108, 1760, 116, 30.2, 108, 5.9, _, 2.5],
      ['Cobalto', 'Co', 'Co', 8860, 421, 1495, 2927, 272, 6390, 100, 13, 209, 6.24, _, 5],
      ['Cobre', 'Cu', 'Cu', 8960, 385, 1084.62, 2562, 209, 4730, 401, 16.5, 130, 1.68, _, 3],
      ['Cromo', 'Cr', 'Cr', 7150, 449, 1907, 2671, 404, 6530, 93.9, 4.9, 279, 12.5, _, 8.5],
      ['Estaño', 'Sn', 'Sn', 7287, 227, 231.93, 2602, 60.4, 2490, 66.8, 22, 50, 11.5, _, 1.5],
      ['Hierro', 'Fe', 'Fe', 7874, 449, 1538, 2861, 247, 6090, 80.4, 11.8, 211, 9.61, _, 4],
      ['Litio', 'Li', 'Li', 534, 3582, 180.5, 1342, 432, 19600, 84.8, 46, 4.9, 9.28, _, 0.6],
      ['Magnesio', 'Mg', 'Mg', 1740, 1023, 650, 1090, 349, 5270, 156, 24.8, 45, 4.39, _, 2.5],
      ['Mercurio', 'Hg', 'Hg', 13546, 140, -38.83, 356.62, 11.4, 295, 8.3, _, _, 95.8, _, _],
      ['Níquel', 'Ni', 'Ni', 8900, 444, 1455, 2730, 298, 6440, 90.9, 13.4, 200, 6.93, _, 4],
      ['Oro', 'Au', 'Au', 19300, 129, 1064.18, 2836, 63.7, 1650, 317, 14.2, 78, 2.21, _, 2.5],
      ['Plata', 'Ag', 'Ag', 10500, 235, 961.78, 2162, 105, 2360, 429, 18.9, 83, 1.59, _, 2.5],
      ['Platino', 'Pt', 'Pt', 21450, 133, 1768.2, 3825, 114, 2610, 71.6, 8.8, 168, 10.5, _, 3.5],
      ['Plomo', 'Pb', 'Pb', 11340, 129, 327.46, 1749, 23, 866, 35.3, 28.9, 16, 20.8, _, 1.5],
      ['Potasio', 'K', 'K', 862, 757, 63.5, 759, 59.6, 1970, 102, 83.3, 3.53, 7.2, _, 0.4],
      ['Sodio', 'Na', 'Na', 968, 1228, 97.79, 882.94, 113, 4240, 142, 71, 10, 4.77, _, 0.5],
      ['Titanio', 'Ti', 'Ti', 4506, 523, 1668, 3287, 296, 8880, 21.9, 8.6, 116, 42, _, 6],
      ['Uranio', 'U', 'U', 19050, 116, 1135, 4131, 38.4, 1750, 27.5, 13.9, 208, 28, _, 6],
      ['Wolframio', 'W', 'W', 19250, 132, 3422, 5555, 285, 4210, 173, 4.5, 411, 5.28, _, 7.5],
    ],
  ],
  [
    'Aleaciones',
    [
      ['Acero al carbono', '', 'acero', 7870, 486, 1515, _, _, _, 51.9, 11.7, 200, 15.9, _, _],
      ['Acero inoxidable 304', '', 'inox', 8000, 500, 1450, _, _, _, 16.2, 17.3, 193, 72, _, _],
      ['Bronce de estaño', '', 'bronce', 8780, 377, 999, _, _, _, 50, 18.4, 110, 15.7, _, _],
      ['Constantán', '', 'const', 8900, 390, 1210, _, _, _, 21.2, 14.9, 162, 49, _, _],
      ['Duraluminio 2024', '', 'dural', 2780, 875, 638, _, _, _, 121, 23.2, 73.1, 5.82, _, _],
      ['Fundición gris', '', 'fundicion', 7150, 490, 1175, _, _, _, 46, 10.5, 100, _, _, _],
      ['Invar', '', 'invar', 8050, 515, 1427, _, _, _, 10.2, 1.3, 141, 82, _, _],
      ['Latón 70/30', '', 'laton', 8530, 375, 955, _, _, _, 120, 19.9, 110, 6.2, _, _],
      ['Nicromo', '', 'nicromo', 8400, 450, 1400, _, _, _, 11.3, 14, 220, 108, _, _],
      ['Soldadura de estaño y plomo', '', 'sold', 8400, _, 183, _, _, _, 50, 24, _, 14.5, _, _],
    ],
  ],
  [
    'Líquidos',
    [
      ['Aceite de oliva', '', 'aceite', 913, 1970, _, _, _, _, 0.17, _, _, _, 1.469, _],
      ['Acetona', 'C₃H₆O', 'acetona', 790, 2175, -94.7, 56.08, 99.4, 501, 0.161, _, _, _, 1.3588, _],
      ['Ácido acético', 'C₂H₄O₂', 'acetico', 1049, 2053, 16.64, 117.9, 195, 395, 0.158, _, _, _, 1.372, _],
      ['Agua', 'H₂O', 'agua', 998.2, 4184, 0, 100, 334, 2257, 0.598, _, _, _, 1.333, _],
      ['Agua de mar', '', 'mar', 1025, 3993, -1.9, 100.6, _, _, 0.596, _, _, _, 1.339, _],
      ['Benceno', 'C₆H₆', 'benceno', 876.5, 1741, 5.49, 80.08, 126, 393, 0.141, _, _, _, 1.5011, _],
      ['Bromo', 'Br₂', 'Br2', 3103, 474, -7.2, 58.8, 66.1, 187, 0.122, _, _, _, 1.659, _],
      ['Cloroformo', 'CHCl₃', 'cloroformo', 1483, 957, -63.41, 61.17, 79.6, 245, 0.117, _, _, _, 1.4459, _],
      ['Etanol', 'C₂H₆O', 'etanol', 789.3, 2440, -114.14, 78.29, 107, 837, 0.167, _, _, _, 1.3611, _],
      ['Éter dietílico', 'C₄H₁₀O', 'eter', 713.8, 2369, -116.2, 34.5, 97, 358, 0.13, _, _, _, 1.3526, _],
      ['Gasolina', '', 'gasolina', 740, 2220, _, _, _, _, _, _, _, _, _, _],
      ['Glicerina', 'C₃H₈O₃', 'glicerina', 1261, 2377, 18.1, 290, 199, 662, 0.285, _, _, _, 1.4746, _],
      ['Leche', '', 'leche', 1030, 3930, _, _, _, _, _, _, _, _, _, _],
      ['Metanol', 'CH₄O', 'metanol', 791.4, 2531, -97.53, 64.6, 100, 1099, 0.2, _, _, _, 1.3288, _],
      ['Queroseno', '', 'queroseno', 810, 2010, _, _, _, _, _, _, _, _, _, _],
      ['Tolueno', 'C₇H₈', 'tolueno', 866.8, 1707, -94.95, 110.63, 72, 360, 0.131, _, _, _, 1.4961, _],
    ],
  ],
  [
    'Gases',
    [
      ['Aire', '', 'aire', 1.204, 1005, _, _, _, _, 0.0257, _, _, _, 1.000293, _],
      ['Amoniaco', 'NH₃', 'NH3', 0.716, 2060, -77.73, -33.33, 332, 1370, 0.0246, _, _, _, 1.000376, _],
      ['Argón', 'Ar', 'Ar', 1.662, 520.3, -189.34, -185.85, 29.5, 161, 0.0175, _, _, _, 1.000281, _],
      ['Butano', 'C₄H₁₀', 'butano', 2.49, 1695, -138.3, -0.5, 80.2, 386, 0.0158, _, _, _, _, _],
      ['Cloro', 'Cl₂', 'Cl2', 2.99, 479, -101.5, -34.04, 90.3, 288, 0.0087, _, _, _, 1.000773, _],
      ['Dióxido de carbono', 'CO₂', 'CO2', 1.839, 844, _, _, _, _, 0.0163, _, _, _, 1.000449, _],
      ['Helio', 'He', 'He', 0.1663, 5193, _, -268.93, _, 20.7, 0.154, _, _, _, 1.000036, _],
      ['Hidrógeno', 'H₂', 'H2', 0.0838, 14304, -259.16, -252.88, 59.5, 446, 0.183, _, _, _, 1.000132, _],
      ['Metano', 'CH₄', 'CH4', 0.668, 2225, -182.46, -161.48, 58.6, 511, 0.0335, _, _, _, 1.000444, _],
      ['Neón', 'Ne', 'Ne', 0.839, 1030, -248.59, -246.05, 16.3, 84.7, 0.0489, _, _, _, 1.000067, _],
      ['Nitrógeno', 'N₂', 'N2', 1.165, 1040, -210, -195.8, 25.7, 199, 0.0255, _, _, _, 1.000298, _],
      ['Oxígeno', 'O₂', 'O2', 1.331, 918, -218.79, -182.96, 13.9, 213, 0.0259, _, _, _, 1.000271, _],
      ['Propano', 'C₃H₈', 'propano', 1.865, 1669, -187.63, -42.1, 80, 432, 0.0179, _, _, _, _, _],
      ['Vapor de agua a 100 °C', 'H₂O', 'vapor', 0.598, 2080, _, _, _, _, 0.0248, _, _, _, _, _],
    ],
  ],
  [
    'Minerales y cristales',
    [
      ['Apatito', '', 'apatito', 3190, _, _, _, _, _, _, _, _, _, 1.634, 5],
      ['Azufre', 'S₈', 'S', 2070, 708, 115.21, 444.61, 53.9, _, 0.205, _, _, _, _, 2],
      ['Azúcar', 'C₁₂H₂₂O₁₁', 'azucar', 1587, 1243, 186, _, _, _, _, _, _, _, _, _],
      ['Calcita', 'CaCO₃', 'calcita', 2711, 834, _, _, _, _, 3.6, _, _, _, 1.658, 3],
      ['Corindón (zafiro, rubí)', 'Al₂O₃', 'Al2O3', 3980, 775, 2054, 2977, _, _, 35, 5.3, 400, _, 1.768, 9],
      ['Cuarzo', 'SiO₂', 'cuarzo', 2650, 739, _, _, _, _, _, _, _, _, 1.544, 7],
      ['Diamante', 'C', 'diamante', 3513, 509, _, _, _, _, 2200, 1.1, 1050, _, 2.417, 10],
      ['Fluorita', 'CaF₂', 'CaF2', 3180, 858, 1418, 2500, _, _, 9.7, 18.9, 75.8, _, 1.434, 4],
      ['Grafito', 'C', 'grafito', 2200, 709, _, _, _, _, _, _, _, _, _, 1.5],
      ['Hielo a 0 °C', 'H₂O', 'hielo', 917, 2100, 0, _, 334, _, 2.2, 51, 9, _, 1.309, 1.5],
      ['Ortoclasa (feldespato)', 'KAlSi₃O₈', 'ortoclasa', 2560, _, _, _, _, _, _, _, _, _, 1.52, 6],
      ['Sal común', 'NaCl', 'NaCl', 2165, 864, 800.7, 1465, 482, _, 6.5, 40, 40, _, 1.5443, 2.5],
      ['Silicio', 'Si', 'Si', 2329, 705, 1414, 3265, 1790, 12800, 149, 2.6, 130, _, _, 6.5],
      ['Talco', '', 'talco', 2750, _, _, _, _, _, _, _, _, _, _, 1],
      ['Topacio', '', 'topacio', 3530, _, _, _, _, _, _, _, _, _, 1.62, 8],
      ['Yeso', 'CaSO₄·2H₂O', 'yeso', 2320, 1080, _, _, _, _, _, _, _, _, 1.52, 2],
      ['Yodo', 'I₂', 'I2', 4933, 214, 113.7, 184.4, 61.2, 164, 0.449, _, _, _, _, _],
    ],
  ],
  [
    'Construcción y uso diario',
    [
      ['Arena seca', '', 'arena', 1515, 800, _, _, _, _, 0.27, _, _, _, _, _],
      ['Arenisca', '', 'arenisca', 2150, 745, _, _, _, _, 2.9, _, _, _, _, _],
      ['Caliza', '', 'caliza', 2320, 810, _, _, _, _, 2.15, _, _, _, _, _],
      ['Caucho', '', 'caucho', 1100, 2010, _, _, _, _, 0.13, _, _, _, _, _],
      ['Corcho', '', 'corcho', 120, 1800, _, _, _, _, 0.039, _, _, _, _, _],
      ['Granito', '', 'granito', 2630, 775, _, _, _, _, 2.79, 8, 50, _, _, _],
      ['Hormigón', '', 'hormigon', 2300, 880, _, _, _, _, 1.4, 12, 30, _, _, _],
      ['Ladrillo', '', 'ladrillo', 1920, 835, _, _, _, _, 0.72, 5.5, _, _, _, _],
      ['Madera de pino', '', 'pino', 510, 1380, _, _, _, _, 0.12, _, _, _, _, _],
      ['Madera de roble', '', 'roble', 720, 1255, _, _, _, _, 0.16, _, _, _, _, _],
      ['Mármol', '', 'marmol', 2680, 830, _, _, _, _, 2.8, _, _, _, _, 3],
      ['Papel', '', 'papel', 930, 1340, _, _, _, _, 0.18, _, _, _, _, _],
      ['Parafina', '', 'parafina', 900, 2890, _, _, _, _, 0.24, _, _, _, _, _],
      ['Vidrio común', '', 'vidrio', 2500, 840, _, _, _, _, 1, 9, 70, _, 1.52, 5.5],
      ['Vidrio de borosilicato', '', 'boro', 2230, 830, _, _, _, _, 1.14, 3.3, 64, _, 1.474, _],
      ['Vidrio de sílice', 'SiO₂', 'silice', 2200, 740, _, _, _, _, 1.38, 0.55, 73, _, 1.4585, _],
    ],
  ],
  [
    'Plásticos',
    [
      ['Metacrilato', 'PMMA', 'PMMA', 1180, 1460, _, _, _, _, 0.19, 70, 3, _, 1.491, _],
      ['Nailon 6,6', 'PA 66', 'nailon', 1140, 1670, 264, _, _, _, 0.25, 80, 2.8, _, 1.53, _],
      ['Policarbonato', 'PC', 'PC', 1200, 1200, _, _, _, _, 0.2, 67, 2.4, _, 1.585, _],
      ['Poliestireno', 'PS', 'PS', 1050, 1300, _, _, _, _, 0.13, 80, 3.2, _, 1.59, _],
      ['Poliestireno expandido', 'EPS', 'EPS', 16, 1210, _, _, _, _, 0.04, _, _, _, _, _],
      ['Polietileno de alta densidad', 'HDPE', 'HDPE', 955, 1900, 130, _, _, _, 0.48, 120, 0.8, _, 1.54, _],
      ['Polipropileno', 'PP', 'PP', 905, 1920, 165, _, _, _, 0.2, 90, 1.5, _, 1.49, _],
      ['PVC rígido', 'PVC', 'PVC', 1380, 900, _, _, _, _, 0.16, 70, 3, _, 1.54, _],
      ['Teflón', 'PTFE', 'PTFE', 2200, 1000, 327, _, _, _, 0.25, 125, 0.5, _, 1.35, _],
      ['Tereftalato de polietileno', 'PET', 'PET', 1380, 1200, 255, _, _, _, 0.2, 70, 2.8, _, 1.575, _],
    ],
  ],
];

/**
 * Turns a row into an object by pairing property i with value i. For copper, i = 0 gives rho 8960,
 * i = 9 gives rhoe 1.68, and the gap at i = 10 gives n null. An empty formula spreads to nothing,
 * which leaves the key out altogether. The ?? replaces only a missing or null value; with || the
 * melting point of water, 0, would be lost. The quantities are spread last, so a property key
 * equal to 'nombre' or 'cat' would overwrite that text. It runs while the module loads, so it must
 * stand above the export that calls it.
 */
const material = (cat: string, [nombre, formula, sufijo, ...valores]: Fila): Material => ({
  nombre,
  ...(formula && { formula }),
  cat,
  sufijo,
  ...Object.fromEntries(PROPS.map(({ k }, i) => [k, valores[i] ?? null])),
});

/** Properties of substances: typical values at 20 °C and 1 atm. */
export const TORV_MATERIALES = {
  PROPS,
  CATEGORIAS: TABLA.map(([cat]) => cat) as readonly string[],
  MATERIALES: TABLA.flatMap(([cat, filas]) => filas.map((fila) => material(cat, fila))) as readonly Material[],
};
