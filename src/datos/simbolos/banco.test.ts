/*
 * Checks the formula bank in three passes: each formula must be readable, physics formulas must
 * have matching units on both sides, and algebra and trigonometry identities must hold for sample
 * numbers. The first two passes gather failures as text and compare the list with an empty one, so
 * a single run names every bad formula. The first import takes no names and is there for its side
 * effects.
 */
import '../../math/formulas/latex';
import { describe, expect, test } from 'vitest';
import { hoja, leido } from '../../core/evaluador/hoja.prueba';
import { AST } from '../../core/lenguaje';
import { type Duda, latexToPlain } from '../../core/lenguaje/latex';
import { isUnit } from '../../core/unidades/lee';
import { FORMULA_BANK } from './banco';

const areas = Object.entries(FORMULA_BANK);

test('the sheet reads every formula', () => {
  const mal = areas.flatMap(([area, { items }]) =>
    items.flatMap(([nombre, latex]) => {
      const dudas: Duda[] = [];
      try {
        // The conversion runs before the parse, so its doubts are already in the array when the
        // next line looks at it. Only f and F count as functions, which lets f(x) read as a call.
        const s = AST.parse(latexToPlain(latex, { dudas }), { isUnit, isFunction: (n) => /^[fF]$/.test(n) });
        return dudas.length || s.type === 'empty' ? [`${area} · ${nombre}: ${dudas.map((d) => d.mensaje)}`] : [];
      } catch (e) {
        // Catching here turns a parse error into one more entry instead of ending the run at the
        // first bad formula.
        return [`${area} · ${nombre}: ${latex} ${e}`];
      }
    }),
  );
  expect(mal).toEqual([]);
});

/** Letters and their unit: everywhere, in one area, in one formula. Constants keep their value. */
const MAGNITUDES: Record<string, string> = {
  todas: `
    m kg, m_1 kg, m_2 kg, M kg, F N, F_r N, F_N N, P_x N, F_cp N, F_1 N, F_2 N, a m/s^2, a_c m/s^2, g_p m/s^2,
    x m, x_0 m, y m, h m, d m, r m, r_1 m, r_2 m, L m, L_0 m, x_máx m, y_máx m, h_máx m, x_1 m, x_2 m, x_cm m, d_1 m, d_2 m, h_1 m, h_2 m,
    Deltax m, Deltay m, DeltaL m, lambda m, Deltalambda m, lambda_máx m,
    v m/s, v_0 m/s, v_1 m/s, v_2 m/s, v_f m/s, v_A m/s, v_B m/s, v_AB m/s, v_1f m/s, v_2f m/s, v_máx m/s, v_e m/s,
    t s, t_v s, t_0 s, T s, T_s s, T_1 s, T_2 s, Deltat s, f Hz, f_n Hz, f_o Hz, f_1 Hz, f_2 Hz, f_p Hz,
    theta rad, theta_1 rad, theta_2 rad, theta_L rad, varphi rad, Deltatheta rad, omega rad/s, omega_0 rad/s, alpha rad/s^2,
    W J, E J, E_c J, E_p J, E_e J, E_m J, E_r J, E_1 J, E_2 J, E_n J, W_r J, U J, P W, k N/m, I kg*m^2,
    eta, mu, n, n_2, n_1, gamma, N, Z, A m^2, A_1 m^2, A_2 m^2, V m^3, V_1 m^3, V_2 m^3`,
  dinamica: 'P N, p kg*m/s, J N*s, tau N*m, T N',
  fluidos: `
    rho kg/m^3, P Pa, P_1 Pa, P_2 Pa, E N, Q J, T K, T_1 K, T_2 K, T_m K, T_f K, T_c K, DeltaT K, DeltaU J, DeltaS J/K,
    c_e J/(kg*K), c_1 J/(kg*K), c_2 J/(kg*K), alpha 1/K, Phi W, kappa W/(m*K), varepsilon, eps, n mol`,
  ondas: 'A m, phi rad, k_o rad/m, T K, M kg/mol, mu kg/m, beta, I W/m^2, I_1 W/m^2, d_o m, d_i m',
  electro: `
    q C, q_1 C, q_2 C, E V/m, V V, V_1 V, V_2 V, V_máx V, V_ef V, I A, R ohm, R_1 ohm, R_2 ohm, R_3 ohm, R_eq ohm, Z ohm,
    X_L ohm, X_C ohm, rho ohm*m, C F, C_1 F, C_2 F, C_eq F, tau s, eps V, B T, Phi Wb, DeltaPhi Wb, N_1, N_2`,
  moderna: 'Deltap kg*m/s, T K, N_0, h J*s',
  quimica: `
    n mol, n_1 mol, n_2 mol, M g/mol, N, c_m mol/L, c_1 mol/L, c_2 mol/L, c_H mol/L, c_a mol/L, c_b mol/L, c mol/L, c_i mol/L, P Pa, T K,
    pH, pK_a, Pi Pa, DeltaG J/mol, DeltaH J/mol, DeltaS J/(mol*K), K, k 1/s, E_a J/mol, E V, E_0 V, z, Q, I A, eps L/(mol*cm), l cm, x_1`,
  Caudal: 'Q m^3/s',
  'Momento angular': 'L kg*m^2/s',
  'Calor de un cambio de estado': 'L J/kg',
  'Radiación de un cuerpo caliente': 'P W',
  'Periodo de un resorte': 'T s',
  'Periodo de un péndulo': 'T s',
  'Lentes delgadas': 'f m',
  'Aumento de una lente': 'M',
  'Potencia de una lente': 'f m, P 1/m',
  'Distancia focal de un espejo': 'f m',
  'Pila con resistencia interna': 'r ohm',
  'Reactancia de una bobina': 'L H',
  'Frecuencia de resonancia': 'L H',
  'Desintegración radiactiva': 'lambda 1/s',
  Semivida: 'lambda 1/s',
  'Actividad de una muestra': 'lambda 1/s, A Bq',
  'Velocidad con la temperatura': 'A 1/s',
  'Absorción de la luz': 'A',
};

/**
 * Splits "m kg, eta" into ["m", "kg"] and ["eta", ""]. An area or formula without its own entry
 * arrives as undefined and yields no rows.
 */
const filas = (texto = ''): [string, string][] =>
  texto
    .trim()
    .split(/\s*,\s*/)
    .filter(Boolean)
    .map((t) => [t.split(' ')[0]!, t.split(' ')[1] ?? '']);

describe('both sides of a formula of physics measure the same', () => {
  test.each([
    'cinematica',
    'dinamica',
    'energia',
    'gravitacion',
    'fluidos',
    'ondas',
    'electro',
    'moderna',
    'quimica',
  ] as const)('%s', (area) => {
    const mal = FORMULA_BANK[area].items.flatMap(([nombre, latex]) => {
      // A new sheet for each formula keeps the units of one from reaching the next.
      const corre = hoja();
      // Later entries win, so the order goes from general to particular: P is W for all areas, but
      // Pa in fluidos.
      const magnitudes = new Map([MAGNITUDES.todas, MAGNITUDES[area], MAGNITUDES[nombre]].flatMap(filas));
      let valor = 0.3;
      for (const [letra, unidad] of magnitudes) {
        // Each letter gets its own value, about 0.305, 0.31 and so on. With equal values a
        // difference such as x_2-x_1 would be zero and could end up as a divisor.
        valor += 0.005;
        corre(`${letra}:=${valor}${unidad && latexToPlain(`\\,\\mathrm{${unidad}}`)}`);
      }
      // Cuts at "=" or ">=", so an inequality is compared by its two sides as well.
      const [izq, der] = latexToPlain(latex).split(/>?=/);
      // Subtracting forces both sides to share a unit. The number that comes out is ignored, since
      // the values are arbitrary.
      const da = leido(corre(`(${izq})-(${der})=`));
      return da.startsWith('✗') || da === '→' ? [`${nombre}: ${izq} = ${der} ${da}`] : [];
    });
    expect(mal).toEqual([]);
  });
});

test('the identities of algebra and trigonometry hold', () => {
  // A left side that is a single name defines a quantity and is no identity, so it is dropped. The
  // law of sines is left out because it holds only for the sides and angles of one triangle.
  const identidades = [...FORMULA_BANK.algebra.items, ...FORMULA_BANK.trigonometria.items]
    .map(([nombre, latex]) => [nombre, ...latexToPlain(latex).split('=')] as const)
    .filter(([nombre, izq]) => !/^\w+$/.test(izq!) && nombre !== 'Teorema del seno');
  const corre = hoja();
  // Positive values keep the logarithms and the power 2.5 real, and b must not be 1 because ln(b)
  // is a divisor. For the square of a sum, 3^2 = 9 and 2.89+4.42+1.69 = 9.
  for (const valor of ['a:=1.7', 'b:=1.3', 'x:=1.9', 'm:=2.5', 'n:=4', 'alpha:=0.7', 'beta:=0.4']) corre(valor);
  // Guards against a filter that drops nearly everything and leaves the loop with little to check.
  expect(identidades.length).toBeGreaterThan(15);
  // Rewriting "×10^" as "e" lets Number read scientific notation. The tolerance of 1e-9 absorbs
  // floating-point rounding.
  for (const [nombre, izq, der] of identidades)
    expect(Math.abs(Number(leido(corre(`value((${izq})-(${der}))=`)).replace('×10^', 'e'))), nombre).toBeLessThan(1e-9);
});
