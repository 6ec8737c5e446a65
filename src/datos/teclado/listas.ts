/** Units by section, each by its symbol. */
export const UNIDADES_TECLADO: readonly (readonly [titulo: string, simbolos: string])[] = [
  ['Longitud, área y volumen', 'm cm mm km in ft mi m^2 cm^2 ha m^3 cm^3 L mL'],
  ['Tiempo y ángulo', 's ms min h d Hz deg rad'],
  ['Movimiento', 'm/s km/h m/s^2 rad/s rpm'],
  ['Masa y fuerza', 'kg g mg t N kN lb N*m kg/m^3 g/cm^3'],
  ['Presión y temperatura', 'Pa kPa bar atm mmHg K degC degF'],
  ['Energía y potencia', 'J kJ cal kcal kWh eV W kW hp'],
  ['Electricidad', 'A mA V kV ohm kohm C uC F uF H T Wb'],
  ['Química', 'mol mmol g/mol mol/L J/(mol*K)'],
];

/** Physical constants by section, each by its name on the sheet. */
export const CONSTANTES_TECLADO: readonly (readonly [titulo: string, nombres: string])[] = [
  ['Universales', 'c G h hbar k_B N_A R sigma_B'],
  ['Mecánica y astronomía', 'g_0 g_luna M_T R_T M_S R_S M_L R_L d_TL UA'],
  ['Electricidad y magnetismo', 'q_e k_e eps_0 mu_0 F_c'],
  ['Átomos y partículas', 'm_e m_p m_n u_a a_0 R_inf R_y mu_B alpha_f'],
  ['Calor y materia', 'c_agua c_hielo L_f L_v T_0 V_m P_atm rho_agua rho_aire v_son'],
];
