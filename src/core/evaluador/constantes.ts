/** A physical constant: name, value in the unit that follows, unit text, Spanish description. */
export type FilaConstante = readonly [nombre: string, valor: number, unidad: string, descripcion: string];

/**
 * What CONSTANTES holds under a name: a row of CONST_FIS without its first column, which becomes
 * the key. The row of v_esc turns into valor 11.186, unidad 'km/s' and its description. Keys are
 * case-sensitive, and that matters here: m_p is the proton mass and m_P the Planck mass. If two
 * rows had the same name, the later one would silently win, as Object.fromEntries overwrites. Two
 * names for one constant get separate records, so a corrected figure has to be entered in each of
 * their rows.
 */
export interface Constante {
  /**
   * The number counts in the unit beside it and is not converted to SI: R_T holds 6371 because its
   * unit is km, which makes 6371000 m, and p_0 holds 20 for 20 µPa, or 2e-5 Pa. Read alone it is
   * off by the factor of the unit. The sizes run from about 5e-44 (t_P) to about 1e32 (T_P), so a
   * fixed absolute tolerance cannot compare them. The charge q_e is stored as a positive
   * magnitude; a formula for the electron has to add the minus sign itself.
   */
  readonly valor: number;
  /**
   * Unit text in typed form, with * for products, ^ for powers and plain letters for signs, as in
   * uPa and ohm. The brackets carry meaning: J/(mol*K) has both units under the bar, whereas
   * J/mol*K read from left to right would multiply by the kelvin. Text and number form a pair, so
   * a change of unit needs a change of valor: 1737.4 with 'km' is 1737400 with 'm'.
   */
  readonly unidad: string;
  /**
   * Spanish text for the reader, which also states the conditions that the number depends on:
   * v_son is 343.2 m/s at 20 °C and v_son0 is 331.3 m/s at 0 °C. Some descriptions repeat a figure
   * in another unit, and nothing ties it to valor: H_0 says 67,4 km/s per megaparsec, which is
   * 67.4 / 3.0857e19 km ≈ 2.184e-18 1/s, so both have to be edited together. Names for the same
   * constant, such as c, c_0 and c_luz, have identical wording; rewording one means rewording the
   * others.
   */
  readonly desc: string;
}

// Fundamental constants: CODATA 2022. Bodies of the solar system: IAU and NASA fact sheets. Properties of matter: the
// conditions stand in the description. Rows that share a description are two names for one constant.
export const CONST_FIS: readonly FilaConstante[] = [
  ['c', 299792458, 'm/s', 'Velocidad de la luz en el vacío'],
  ['c_0', 299792458, 'm/s', 'Velocidad de la luz en el vacío'],
  ['c_luz', 299792458, 'm/s', 'Velocidad de la luz en el vacío'],
  ['G', 6.6743e-11, 'N*m^2/kg^2', 'Constante de gravitación universal'],
  ['G_Newton', 6.6743e-11, 'N*m^2/kg^2', 'Constante de gravitación universal'],
  ['h', 6.62607015e-34, 'J*s', 'Constante de Planck'],
  ['h_Planck', 6.62607015e-34, 'J*s', 'Constante de Planck'],
  ['hbar', 1.054571817e-34, 'J*s', 'Constante de Planck reducida'],
  ['k_B', 1.380649e-23, 'J/K', 'Constante de Boltzmann'],
  ['N_A', 6.02214076e23, '1/mol', 'Número de Avogadro'],
  ['R', 8.314462618, 'J/(mol*K)', 'Constante de los gases'],
  ['R_gas', 8.314462618, 'J/(mol*K)', 'Constante de los gases'],
  ['sigma_B', 5.670374419e-8, 'W/(m^2*K^4)', 'Constante de Stefan-Boltzmann'],

  ['g_0', 9.80665, 'm/s^2', 'Gravedad normal en la Tierra'],
  ['g_luna', 1.62, 'm/s^2', 'Gravedad en la superficie de la Luna'],
  ['g_marte', 3.71, 'm/s^2', 'Gravedad en la superficie de Marte'],
  ['g_sol', 274, 'm/s^2', 'Gravedad en la superficie del Sol'],
  ['v_esc', 11.186, 'km/s', 'Velocidad de escape de la Tierra'],
  ['M_T', 5.9722e24, 'kg', 'Masa de la Tierra'],
  ['R_T', 6371, 'km', 'Radio medio de la Tierra'],
  ['M_S', 1.9884e30, 'kg', 'Masa del Sol'],
  ['R_S', 695700, 'km', 'Radio del Sol'],
  ['M_L', 7.346e22, 'kg', 'Masa de la Luna'],
  ['R_L', 1737.4, 'km', 'Radio de la Luna'],
  ['M_J', 1.89813e27, 'kg', 'Masa de Júpiter'],
  ['d_TL', 384400, 'km', 'Distancia media de la Tierra a la Luna'],
  ['UA', 149597870.7, 'km', 'Unidad astronómica'],
  ['T_T', 365.25636, 'd', 'Periodo de la Tierra alrededor del Sol'],

  ['T_0', 273.15, 'K', 'Cero de la escala Celsius'],
  ['V_m', 22.41396954, 'L/mol', 'Volumen molar de un gas ideal a 0 °C y 1 atm'],
  ['L_f', 334, 'kJ/kg', 'Calor latente de fusión del hielo'],
  ['L_v', 2257, 'kJ/kg', 'Calor latente de vaporización del agua a 100 °C'],
  ['c_agua', 4186, 'J/(kg*K)', 'Calor específico del agua'],
  ['c_hielo', 2090, 'J/(kg*K)', 'Calor específico del hielo'],
  ['c_vapor', 2010, 'J/(kg*K)', 'Calor específico del vapor de agua'],
  ['c_aire', 1005, 'J/(kg*K)', 'Calor específico del aire a presión constante'],
  ['c_Al', 897, 'J/(kg*K)', 'Calor específico del aluminio'],
  ['c_Cu', 385, 'J/(kg*K)', 'Calor específico del cobre'],
  ['c_Fe', 449, 'J/(kg*K)', 'Calor específico del hierro'],
  ['c_Pb', 129, 'J/(kg*K)', 'Calor específico del plomo'],
  ['c_Ag', 235, 'J/(kg*K)', 'Calor específico de la plata'],
  ['b_W', 2.897771955e-3, 'm*K', 'Constante de desplazamiento de Wien'],

  ['P_atm', 101325, 'Pa', 'Presión atmosférica normal'],
  ['rho_agua', 1000, 'kg/m^3', 'Densidad del agua a 4 °C'],
  ['rho_aire', 1.204, 'kg/m^3', 'Densidad del aire a 20 °C y 1 atm'],
  ['rho_Hg', 13595, 'kg/m^3', 'Densidad del mercurio a 0 °C'],
  ['rho_Al', 2700, 'kg/m^3', 'Densidad del aluminio'],
  ['rho_Fe', 7874, 'kg/m^3', 'Densidad del hierro'],
  ['rho_Cu', 8960, 'kg/m^3', 'Densidad del cobre'],
  ['rho_Pb', 11340, 'kg/m^3', 'Densidad del plomo'],

  ['v_son', 343.2, 'm/s', 'Velocidad del sonido en el aire a 20 °C'],
  ['v_son0', 331.3, 'm/s', 'Velocidad del sonido en el aire a 0 °C'],
  ['v_agua', 1482, 'm/s', 'Velocidad del sonido en el agua a 20 °C'],
  ['v_acero', 5960, 'm/s', 'Velocidad del sonido en el acero'],
  ['I_0', 1e-12, 'W/m^2', 'Intensidad umbral de audición'],
  ['p_0', 20, 'uPa', 'Presión sonora de referencia'],

  ['n_aire', 1.000293, '', 'Índice de refracción del aire'],
  ['n_agua', 1.333, '', 'Índice de refracción del agua'],
  ['n_vidrio', 1.52, '', 'Índice de refracción del vidrio'],
  ['n_diamante', 2.417, '', 'Índice de refracción del diamante'],
  ['lambda_Na', 589.3, 'nm', 'Longitud de onda de la luz amarilla del sodio'],

  ['q_e', 1.602176634e-19, 'C', 'Carga elemental (la del electrón, sin su signo)'],
  ['q_p', 1.602176634e-19, 'C', 'Carga del protón'],
  ['eps_0', 8.8541878188e-12, 'F/m', 'Permitividad del vacío'],
  ['epsilon_0', 8.8541878188e-12, 'F/m', 'Permitividad del vacío'],
  ['varepsilon_0', 8.8541878188e-12, 'F/m', 'Permitividad del vacío'],
  ['k_e', 8.9875517862e9, 'N*m^2/C^2', 'Constante de Coulomb'],
  ['F_c', 96485.33212, 'C/mol', 'Constante de Faraday'],
  ['rho_Cu_e', 1.68e-8, 'ohm*m', 'Resistividad del cobre a 20 °C'],
  ['rho_Al_e', 2.65e-8, 'ohm*m', 'Resistividad del aluminio a 20 °C'],
  ['alpha_Cu', 3.93e-3, '1/K', 'Coeficiente térmico de la resistencia del cobre'],
  ['eps_r_agua', 80.1, '', 'Permitividad relativa del agua a 20 °C'],

  ['mu_0', 1.25663706127e-6, 'N/A^2', 'Permeabilidad del vacío'],
  ['mu_B', 9.2740100657e-24, 'J/T', 'Magnetón de Bohr'],
  ['mu_N', 5.0507837393e-27, 'J/T', 'Magnetón nuclear'],
  ['B_T', 50, 'uT', 'Campo magnético de la Tierra (valor típico)'],
  ['Phi_0', 2.067833848e-15, 'Wb', 'Cuanto de flujo magnético'],

  ['m_e', 9.1093837139e-31, 'kg', 'Masa del electrón'],
  ['m_p', 1.67262192595e-27, 'kg', 'Masa del protón'],
  ['m_n', 1.67492750056e-27, 'kg', 'Masa del neutrón'],
  ['m_alpha', 6.644657345e-27, 'kg', 'Masa de la partícula alfa'],
  ['m_mu', 1.883531627e-28, 'kg', 'Masa del muón'],
  ['u_a', 1.66053906892e-27, 'kg', 'Unidad de masa atómica'],
  ['r_e', 2.8179403205e-15, 'm', 'Radio clásico del electrón'],
  ['lambda_C', 2.42631023538e-12, 'm', 'Longitud de onda de Compton del electrón'],

  ['alpha_f', 7.2973525643e-3, '', 'Constante de estructura fina'],
  ['a_0', 5.29177210544e-11, 'm', 'Radio de Bohr'],
  ['R_inf', 10973731.568157, '1/m', 'Constante de Rydberg'],
  ['R_y', 13.60569312299, 'eV', 'Energía de Rydberg'],
  ['E_h', 4.359744722206e-18, 'J', 'Energía de Hartree'],
  ['K_J', 4.835978484e14, 'Hz/V', 'Constante de Josephson'],
  ['R_K', 25812.80745, 'ohm', 'Constante de von Klitzing'],
  ['G_0', 7.748091729e-5, 'S', 'Cuanto de conductancia'],
  ['sigma_T', 6.6524587051e-29, 'm^2', 'Sección eficaz de Thomson'],

  ['t_P', 5.391247e-44, 's', 'Tiempo de Planck'],
  ['l_P', 1.616255e-35, 'm', 'Longitud de Planck'],
  ['m_P', 2.176434e-8, 'kg', 'Masa de Planck'],
  ['T_P', 1.416784e32, 'K', 'Temperatura de Planck'],

  ['H_0', 2.184e-18, '1/s', 'Constante de Hubble (67,4 km/s por megapársec)'],
  ['T_CMB', 2.7255, 'K', 'Temperatura del fondo cósmico de microondas'],
];

// No prototype: names are typed by people, and "constructor" is no constant.
export const CONSTANTES: Readonly<Record<string, Constante | undefined>> = Object.assign(
  Object.create(null) as Record<string, Constante | undefined>,
  Object.fromEntries(CONST_FIS.map(([nombre, valor, unidad, desc]) => [nombre, { valor, unidad, desc }])),
);

/**
 * The constants whose letters exercises use for a height, a resistance or a heat, by the names that nothing else has: c_0 is the
 * first concentration of a reaction too.
 */
export const NOMBRE_PROPIO: Readonly<Record<string, string>> = {
  c: 'c_luz',
  G: 'G_Newton',
  h: 'h_Planck',
  R: 'R_gas',
};

/** Signs that are for writing only: what the user reads when one stands in a calculation. */
export const SOLO_NOTACION: ReadonlyMap<string, string> = new Map([
  [
    'nabla',
    'El operador ∇ va DELANTE de un campo: ∇f es el gradiente, ∇·F la divergencia, ∇×F el rotacional y ∇²f el laplaciano. Escribe la expresión detrás y termina la línea en «→».',
  ],
  [
    'partial',
    'El símbolo ∂ solo tiene sentido DENTRO de una derivada: escribe ∂/∂x seguido de la expresión y termina la línea en «→».',
  ],
  [
    'leftarrow',
    'La flecha ← es un símbolo para escribir, no una operación. Ponla en una región de texto; en una fórmula, «:=» define y «→» pide el resultado simbólico.',
  ],
  ['leftrightarrow', 'La flecha ↔ es un símbolo para escribir, no una operación. Ponla en una región de texto.'],
  ['angle', 'El símbolo ∠ va ENTRE el módulo y la fase de un fasor: escribe 10∠30°.'],
]);
