/*
 * Works out the impedance of a part and the line of working that goes with it, in TeX and in plain
 * text. The cases are tried in order: no value, resistance, value already an impedance, direct
 * current, missing ω, and last the reactance of a coil or capacitor. Cases without a formula go
 * through `nada`, with a note where there is something to explain.
 */
import { type Complejo, complejo } from '../../../core/numerico/complejo';
import type { TipoPieza, ValorPieza } from '../comun/tipos';
import { coma, comaTex, legibleSI, siTex } from './numeros';

export interface Impedancia {
  /**
   * Null when it is unknown and also when it is infinite, as for a capacitor in direct current;
   * `que` tells them apart.
   */
  Z: Complejo | null;
  X?: number;
  que: 'R' | 'Z' | 'XL' | 'XC' | 'corto' | 'abierto' | '';
  /** The formula with its numbers, typeset and plain. */
  latex: string;
  texto: string;
  nota: string;
}

const nada = (nota: string, que: Impedancia['que'] = '', Z: Complejo | null = null): Impedancia => ({
  Z,
  que,
  latex: '',
  texto: '',
  nota,
});

function reactancia(bobina: boolean, w: number, v: number): Impedancia {
  // X carries no sign here; the sign goes into Z. At 1000 rad/s, 10 mH give X = 10 and Z = 10i,
  // while 1 µF gives X = 1000 and Z = −1000i.
  const X = bobina ? w * v : 1 / (w * v);
  const unidad = bobina ? 'H' : 'F';
  const [wTex, w_] = [`(${comaTex(w)}\\,\\mathrm{rad/s})`, `${coma(w)} rad/s`];
  const [vTex, v_] = [`(${siTex(v, unidad)})`, legibleSI(v, unidad)];
  return {
    Z: complejo(0, bobina ? X : -X),
    X,
    que: bobina ? 'XL' : 'XC',
    latex: bobina
      ? `X_L = \\omega L = ${wTex}${vTex} = ${siTex(X, 'Ω')}`
      : `X_C = \\dfrac{1}{\\omega C} = \\dfrac{1}{${wTex}${vTex}} = ${siTex(X, 'Ω')}`,
    texto: bobina
      ? `X_L = ωL = ${w_} · ${v_} = ${legibleSI(X, 'Ω')}`
      : `X_C = 1/(ωC) = 1/(${w_} · ${v_}) = ${legibleSI(X, 'Ω')}`,
    nota: '',
  };
}

/** The impedance of a passive part, with the formula that a student would write. */
export function impedancia(
  tipo: TipoPieza,
  valor: Partial<ValorPieza> | null,
  w: number | null,
  ca: boolean,
): Impedancia {
  const { re, im = 0, papel = tipo } = valor ?? {};
  if (re === undefined || !Number.isFinite(re)) return nada('Sin valor no hay impedancia.');
  if (tipo === 'R' || papel === 'R') {
    return {
      Z: complejo(re, im),
      que: 'R',
      latex: `Z_R = R = ${siTex(re, 'Ω')}`,
      texto: `Z = R = ${legibleSI(re, 'Ω')}`,
      nota: '',
    };
  }
  // Comes before the tests on type and ω: a coil whose value is written in ohms needs no
  // frequency.
  if (tipo === 'Z' || papel === 'Z') return nada('', 'Z', complejo(re, im));
  if (tipo !== 'L' && tipo !== 'C') return nada('');
  // Direct current is settled before ω is asked for, as it needs none.
  if (!ca) {
    return tipo === 'L'
      ? nada(
          'En continua una bobina ideal es un cortocircuito: Z = 0 (no hay variación de corriente que la oponga).',
          'corto',
          complejo(0),
        )
      : nada(
          'En continua un condensador ideal es un circuito abierto: ya cargado, no pasa corriente (Z → ∞).',
          'abierto',
        );
  }
  if (!w || !(w > 0) || !Number.isFinite(w)) {
    return nada(
      'Falta la frecuencia angular ω: escríbala en la casilla «ω =» de la barra del circuito (por ejemplo «1000 rad/s»).',
    );
  }
  return reactancia(tipo === 'L', w, re);
}
