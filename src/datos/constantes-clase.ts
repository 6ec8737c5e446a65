/** The physical constants by the field in which a class uses them, each in one field only. */
export const CAMPOS: [nombre: string, constantes: string[]][] = (
  [
    ['Universales', 'c G h hbar k_B N_A R sigma_B'],
    ['Cinemática y gravitación', 'g_0 g_luna g_marte g_sol v_esc M_T R_T M_S R_S M_L R_L M_J d_TL UA T_T'],
    ['Calor y termodinámica', 'T_0 V_m L_f L_v c_agua c_hielo c_vapor c_aire c_Al c_Cu c_Fe c_Pb c_Ag b_W'],
    ['Densidades y presión', 'P_atm rho_agua rho_aire rho_Hg rho_Al rho_Fe rho_Cu rho_Pb'],
    ['Ondas y sonido', 'v_son v_son0 v_agua v_acero I_0 p_0'],
    ['Óptica', 'n_aire n_agua n_vidrio n_diamante lambda_Na'],
    ['Electricidad', 'q_e q_p eps_0 k_e F_c rho_Cu_e rho_Al_e alpha_Cu eps_r_agua'],
    ['Magnetismo', 'mu_0 mu_B mu_N B_T Phi_0'],
    ['Partículas', 'm_e m_p m_n m_alpha m_mu u_a r_e lambda_C'],
    ['Física moderna', 'alpha_f a_0 R_inf R_y E_h K_J R_K G_0 sigma_T'],
    ['Escala de Planck', 't_P l_P m_P T_P'],
    ['Cosmología', 'H_0 T_CMB'],
  ] as const
).map(([nombre, lista]) => [nombre, lista.split(' ')]);

/** What a class asks for most, at hand in the ribbon. */
export const A_MANO = ['g_0', 'G', 'c', 'h', 'R', 'N_A', 'k_B', 'q_e', 'k_e', 'eps_0', 'm_e', 'm_p'];
