/*
 * Solves the operations on complex numbers, phasors and RLC impedance, giving for each a formula,
 * a short text, worked steps and an Argand drawing. A handler reads its fields from `d`, computes
 * in rectangular form, and formats the result through the shared `bin`, `polarTex` and `num`
 * helpers. Input that cannot be used ends in an Error whose Spanish message tells the user what to
 * write. Phasors are first parsed into amplitude and phase in degrees, and only then summed as
 * vectors. The impedance handler reuses the series formula for parallel circuits by feeding it
 * admittances.
 */
import { numeroEscrito } from '../../../../core/comun/bloque';
import {
  argumento,
  type Complejo,
  conjugado,
  esCero,
  modulo,
  por,
  potencia,
  resta,
  suma,
} from '../../../../core/numerico/complejo';
import { limpiaCon, RUIDO } from '../../../../core/numerico/ruido';
import { impedancia as enSerie, reactancias } from '../../complejos/circuito';
import { entre, polar, raices, rectGrados } from '../../complejos/operaciones';

import { argand } from '../figuras/argand';
import { binomica, leeComplejo, leePolar, polarTex, polarTexto } from './complejo';
import { enFilas, num, palabras, rejilla, tabla, tex } from './escribe';
import { numero, renglonesDe } from './lee';
import { type Ejecuta, paso } from './respuesta';

const GRADOS = 180 / Math.PI;
const bin = (z: Complejo, cifras = 6): string => binomica(z, cifras, tex);
const binTxt = (z: Complejo, cifras = 6): string => binomica(z, cifras, num);
const entreParentesis = (z: Complejo): string => `\\left(${bin(z)}\\right)`;
/**
 * The real value when the imaginary part is negligible beside the modulus, otherwise null. The
 * limit is relative, so a tiny but truly complex number is not taken for a real one; 0 passes as
 * 0.
 */
const real = (z: Complejo): number | null => (Math.abs(z.im) <= 1e-12 * modulo(z) ? z.re : null);

const formas: Ejecuta = (d, ctx) => {
  const z = leeComplejo(d.z, ctx);
  const { r, theta, grados } = polar(z);
  const [R, G] = [tex(r), tex(grados, 4)];
  // The argument step leaves out arctan(b/a) when re is 0, where the quotient does not exist, and
  // adds ±180° when re is negative: for −1 + i the arctangent is −45° and the angle 135°.
  return {
    latex: rejilla('rl', [
      ['\\text{binómica: }', bin(z)],
      ['\\text{polar: }', polarTex(z)],
      ['\\text{trigonométrica: }', `${R}\\left(\\cos ${G}^{\\circ} + i \\operatorname{sen} ${G}^{\\circ}\\right)`],
      ['\\text{exponencial: }', `${R}\\, e^{${tex(theta)}\\,i}`],
      ['\\text{conjugado: }', bin(conjugado(z))],
    ]),
    texto: `${binTxt(z)} = ${polarTexto(z)}`,
    numero: r,
    svg: argand([{ ...z, nombre: 'z', resultado: true }], 'Diagrama de Argand'),
    pasos: [
      paso('Módulo', `|z| = \\sqrt{a^{2} + b^{2}} = \\sqrt{${tex(z.re * z.re + z.im * z.im)}} = ${tex(r, 8)}`),
      paso(
        'Argumento, en su cuadrante',
        esCero(z)
          ? '\\text{el 0 no tiene dirección: se toma } 0^{\\circ}'
          : `\\theta = ${z.re === 0 ? '' : `\\arctan\\frac{b}{a}${z.re < 0 ? ' \\pm 180^{\\circ}' : ''} = `}${tex(grados)}^{\\circ} = ${tex(theta)}\\ \\mathrm{rad}`,
      ),
    ],
  };
};

/**
 * The sign shown in the steps and the function that computes, under the value `d.op` carries. The
 * two must stay in agreement, as the step prints one and the result comes from the other.
 */
const SIGNOS: Readonly<Record<string, [string, (a: Complejo, b: Complejo) => Complejo]>> = {
  suma: ['+', suma],
  resta: ['-', resta],
  producto: ['\\cdot', por],
  cociente: ['\\div', entre],
};

const opera: Ejecuta = (d, ctx) => {
  const [a, b] = [leeComplejo(d.z1, ctx), leeComplejo(d.z2, ctx)];
  // Own keys only, so a word such as «toString» does not pick up an inherited member; a missing or
  // unknown operation becomes a product.
  const op = d.op && Object.hasOwn(SIGNOS, d.op) ? d.op : 'producto';
  const [signo, calcula] = SIGNOS[op]!;
  const z = calcula(a, b);
  const pasos = [paso('En binómica', `${entreParentesis(a)} ${signo} ${entreParentesis(b)} = ${bin(z)}`)];
  if (op === 'producto') {
    pasos.push(
      paso(
        'En polar (los módulos se multiplican y los argumentos se suman)',
        `${polarTex(a, 4)} \\cdot ${polarTex(b, 4)} = ${polarTex(z, 4)}`,
      ),
    );
  }
  // Goes in front of the rectangular step, since it explains where that result comes from. For (1
  // + 2i) / (3 − 4i) the divisor's squared modulus is 25, the numerator becomes −5 + 10i and the
  // quotient −0.2 + 0.4i.
  if (op === 'cociente') {
    const abajo = tex(b.re * b.re + b.im * b.im);
    pasos.unshift(
      paso(
        'Se multiplica arriba y abajo por el conjugado del divisor',
        `\\frac{${entreParentesis(a)}${entreParentesis(conjugado(b))}}{${abajo}} = \\frac{${bin(por(a, conjugado(b)))}}{${abajo}} = ${bin(z)}`,
      ),
    );
  }
  const vectores = [
    { ...a, nombre: 'z₁' },
    { ...b, nombre: 'z₂' },
    { ...z, nombre: 'resultado', resultado: true },
  ];
  return {
    latex: `${bin(z, 8)} = ${polarTex(z)}`,
    texto: binTxt(z),
    numero: real(z),
    pasos,
    svg: argand(vectores, 'Plano complejo'),
  };
};

/**
 * Bounds the root index, because each root adds a row to the formula and a vector to the drawing.
 */
const INDICE_MAX = 24;

const potenciaORaiz: Ejecuta = (d, ctx) => {
  const z = leeComplejo(d.z, ctx);
  const n = numero(d.n, ctx, { omision: 2 });
  // Anything other than «raices» is treated as a power, where n is used unrounded.
  if (d.que !== 'raices') {
    const w = potencia(z, n);
    return {
      latex: `z^{${tex(n, 4)}} = ${bin(w, 8)} = ${polarTex(w)}`,
      texto: binTxt(w),
      numero: real(w),
      pasos: [
        paso('En polar', `z = ${polarTex(z)}`),
        paso('De Moivre', `(r\\angle\\theta)^{n} = r^{n}\\angle n\\theta = ${polarTex(w)}`),
      ],
      svg: argand(
        [
          { ...z, nombre: 'z' },
          { ...w, nombre: 'zⁿ', resultado: true },
        ],
        'Potencia',
      ),
    };
  }
  // Rounded before the range check, so 2.6 asks for cube roots and 0.4 is rejected as 0.
  const k = Math.round(n);
  if (k < 1 || k > INDICE_MAX) throw new Error(`El índice de la raíz debe estar entre 1 y ${INDICE_MAX}.`);
  const ws = raices(z, k);
  // There is no single `numero` here, as the result is a list. In the formula the loose k is the
  // running index and the substituted one the degree: for z = 8 and degree 3 it gives modulus 2 at
  // 0°, 120° and 240°.
  return {
    latex: enFilas(ws.map((w, i) => `w_{${i}} = ${bin(w)} = ${polarTex(w, 4)}`)),
    texto: ws.map((w) => binTxt(w, 4)).join(', '),
    pasos: [
      paso('En polar', `z = ${polarTex(z)}`),
      paso(
        'Fórmula de De Moivre',
        `w_k = \\sqrt[${k}]{|z|}\\left(\\cos\\frac{\\theta + 360^{\\circ} k}{${k}} + i \\operatorname{sen}\\frac{\\theta + 360^{\\circ} k}{${k}}\\right)`,
      ),
    ],
    svg: argand(
      ws.map((w, i) => ({ ...w, nombre: `w${i}` })),
      `Las ${k} raíces, en circunferencia`,
    ),
  };
};

interface Fasor {
  /**
   * Signed amplitude: «-cos(wt)» is kept as −1 at 0°, not as 1 at 180°.
   */
  A: number;
  /** In degrees. */
  fase: number;
  /**
   * The line as the user wrote it, shown again in the table of components.
   */
  txt: string;
}

/**
 * Accepts a decimal comma and blanks after the sign, as in «- 5,2»; comoNumero removes those
 * blanks before converting.
 */
const REAL = String.raw`[+-]?\s*(?:\d+(?:[.,]\d+)?|[.,]\d+)`;
/**
 * Captures amplitude, function and the content of the parentheses. The amplitude may be missing or
 * just a sign, and nested parentheses do not match.
 */
const EN_TIEMPO = new RegExp(`^(${REAL}|[+-])?\\s*[*·]?\\s*(cos|sen|sin)\\s*\\(([^()]*)\\)$`, 'i');
/** What turns: ωt, 377t, 2·ωt. */
const GIRO = /^([\d.,]*)\s*[*·]?\s*(w|ω|omega)?\s*[*·]?\s*t(?!\p{L})/iu;

const comoNumero = (t: string): number => numeroEscrito(t.replace(/\s/g, ''));
const noEntiendo = (linea: string): Error =>
  new Error(`No entiendo el fasor «${linea}». Escribe «10 ∠ 30» o «10 cos(wt + 30)».`);

/**
 * Reads one phasor per line, in polar or in time form, and expresses them all as cosines with the
 * phase in degrees. It never returns an empty list, which sumaFasores relies on.
 */
function leeFasores(escritos: string | undefined, ctx: Parameters<Ejecuta>[1]): Fasor[] {
  const frecuencias = new Set<number>();
  const fasores = renglonesDe(escritos).map((txt): Fasor => {
    const linea = txt.replace(/[°º]/g, '').replaceAll('−', '-').trim();
    const enPolar = leePolar(linea);
    // A polar phasor states no frequency, so it can be mixed with time forms of any one frequency.
    if (enPolar) return { A: enPolar[0], fase: enPolar[1], txt };
    const [, amplitud = '1', funcion, dentro = ''] = EN_TIEMPO.exec(linea) ?? [];
    const giro = GIRO.exec(dentro.trim());
    // Empty parentheses are accepted as phase 0, but any other content must begin with the turning
    // term.
    if (!funcion || (!giro && dentro.trim())) throw noEntiendo(txt);
    const resto = giro ? dentro.trim().slice(giro[0].length).trim() : '';
    // Without digits the coefficient counts as 1, so «wt» next to «377t» is seen as two different
    // frequencies and refused.
    if (giro) frecuencias.add(giro[1] ? comoNumero(giro[1]) : 1);
    // π/4 is a phase in radians, 45 one in degrees
    const enRadianes = /pi|π|rad/i.test(resto);
    const escrita = resto.replace(/\s*rad$/i, '');
    // What follows the turning term must carry its sign: «wt + 30» is read, «wt 30» is not.
    if (escrita && !/^[+-]/.test(escrita)) throw noEntiendo(txt);
    // With «wt + π/4» the phase is about 0.7854 and becomes 45°; with «wt + 45» it stays 45.
    const leida = escrita ? numero(escrita, ctx) * (enRadianes ? GRADOS : 1) : 0;
    const signo = amplitud === '+' ? 1 : amplitud === '-' ? -1 : comoNumero(amplitud);
    // A sine lags its cosine by 90°, so «10 sin(wt + 30)» is stored as 10 at −60°.
    return { A: signo, fase: leida - (funcion.toLowerCase() === 'cos' ? 0 : 90), txt };
  });
  if (fasores.length === 0) throw new Error('Escribe al menos un fasor, uno por renglón.');
  if (frecuencias.size > 1) {
    const hay = [...frecuencias].sort((a, b) => a - b).join(' y ');
    throw new Error(`Los fasores solo se suman si tienen la MISMA frecuencia; aquí hay ${hay}.`);
  }
  return fasores;
}

const sumaFasores: Ejecuta = (d, ctx) => {
  const fasores = leeFasores(d.fasores, ctx);
  const zs = fasores.map((f) => rectGrados(f.A, f.fase));
  // The noise limit grows with the sum of all the moduli, not with the result, which may be near 0
  // precisely when large phasors cancel.
  const ruido = RUIDO * zs.reduce((t, z) => t + modulo(z), 0);
  // No initial value is given, so an empty list would throw here.
  const { re, im } = zs.reduce(suma);
  // opposite phasors cancel: what rounding leaves of them has no direction
  const S = { re: limpiaCon(re, ruido), im: limpiaCon(im, ruido) };
  const [R, fi] = [modulo(S), argumento(S) * GRADOS];
  const g = (x: number, cifras = 4): string => `${tex(x, cifras)}^{\\circ}`;
  const filas = fasores.map((f, i) => [palabras(f.txt), tex(f.A, 4), g(f.fase), tex(zs[i]!.re, 5), tex(zs[i]!.im, 5)]);
  // Same five columns as the rows above, so the total lines up under them.
  const total = ['\\textbf{suma}', tex(R, 5), g(fi), tex(S.re, 5), tex(S.im, 5)];
  // The sign of the phase is written apart and the angle as an absolute value, giving ωt − 30°
  // instead of ωt + −30°.
  return {
    latex: enFilas([
      `\\vec{R} = ${tex(R)}\\angle {${g(fi)}} = ${bin(S)}`,
      `r(t) = ${tex(R)}\\cos\\left(\\omega t ${fi < 0 ? '-' : '+'} ${g(Math.abs(fi))}\\right)`,
    ]),
    texto: `${num(R)}∠${num(fi, 4)}°`,
    numero: R,
    svg: argand(
      [...zs.map((z, i) => ({ ...z, nombre: `F${i + 1}` })), { ...S, nombre: 'R', resultado: true }],
      'Diagrama fasorial',
    ),
    pasos: [
      paso(
        'Cada fasor a componentes rectangulares',
        tabla(['\\text{fasor}', 'A', '\\varphi', 'A\\cos\\varphi', 'A\\operatorname{sen}\\varphi'], [...filas, total]),
      ),
      paso(
        'Módulo y fase de la suma',
        `R = \\sqrt{\\left(\\sum A\\cos\\varphi\\right)^{2} + \\left(\\sum A\\operatorname{sen}\\varphi\\right)^{2}} = ${tex(R)},\\quad \\varphi = ${g(fi)}`,
      ),
    ],
    nota: 'Un seno se pasa a coseno restando 90°: sen(ωt) = cos(ωt − 90°). Solo se suman fasores de la MISMA frecuencia.',
  };
};

/**
 * Impedance of R, L and C in series or in parallel at one frequency. The sign of the resulting
 * angle decides whether the circuit is described as inductive or capacitive.
 */
const impedancia: Ejecuta = (d, ctx) => {
  // Reads one element in its unit and refuses negative values; `nombre` only serves the error
  // message.
  const lee = (clave: 'R' | 'L' | 'Cc', unidad: string, nombre: string): number => {
    const v = numero(d[clave], ctx, { omision: 0, unidad });
    if (v < 0) throw new Error(`${nombre} no puede ser negativa.`);
    return v;
  };
  const R = lee('R', 'ohm', 'La resistencia');
  const L = lee('L', 'H', 'La inductancia');
  const C = lee('Cc', 'F', 'La capacidad');
  const f = numero(d.f, ctx, { omision: 60, unidad: 'Hz' });
  if (f <= 0) throw new Error('La frecuencia debe ser positiva.');
  const { XL, XC } = reactancias(f, L, C);
  const enParalelo = d.conexion === 'paralelo';
  // The series result stands unless the connection is parallel, in which case it is replaced
  // below.
  let Z = enSerie(R, XL, XC).z;
  if (enParalelo) {
    if (R === 0 && XL === 0 && XC === 0) {
      throw new Error('Con esos valores no hay circuito: pon al menos un elemento.');
    }
    // admittances add up here as impedances do in series
    const [G, BL, BC] = [R, XL, XC].map((x) => (x > 0 ? 1 / x : 0));
    // The capacitor goes in the inductor's place because susceptances have the opposite sign: Y =
    // G + j(BC − BL). With R = 10, XL = 20 and XC = 10, Y is 0.1 + 0.05j and Z is 8 − 4j, which is
    // capacitive.
    const Y = enSerie(G!, BC!, BL!).z;
    // Without a resistor, equal reactances cancel and Y has no inverse, so this must come before
    // the division.
    if (esCero(Y)) {
      throw new Error(
        `A ${num(f)} Hz la bobina y el condensador en paralelo están en resonancia: la impedancia es infinita y no pasa corriente. Pon una resistencia o cambia la frecuencia.`,
      );
    }
    Z = entre({ re: 1, im: 0 }, Y);
  }
  const [Zm, fi] = [modulo(Z), polar(Z).grados];
  // A band of ±0.001° keeps rounding residue from being called inductive or capacitive. Resonance
  // is named only when both L and C are present; a lone resistor also has angle 0.
  const caracter =
    fi > 0.001
      ? 'inductivo, la corriente atrasa'
      : fi < -0.001
        ? 'capacitivo, la corriente adelanta'
        : L > 0 && C > 0
          ? 'resistivo puro: resonancia'
          : 'resistivo puro';
  const ohm = '\\ \\Omega';
  const lineas = [
    L > 0 && `X_L = 2\\pi f L = ${tex(XL)}${ohm}`,
    C > 0 && `X_C = \\frac{1}{2\\pi f C} = ${tex(XC)}${ohm}`,
  ].filter((x) => x !== false);
  // Lists only the branches that exist, so the parallel step shows no fraction for an element that
  // was left out.
  const admitancias = [R > 0 && '\\frac{1}{R}', L > 0 && '\\frac{1}{jX_L}', C > 0 && '\\frac{1}{-jX_C}'].filter(
    Boolean,
  );
  // The power factor is the real part of a unit vector at the impedance angle. The resonance
  // frequency needs both L and C, or its formula would divide by 0; 0.1 H with 100 µF gives about
  // 50.3 Hz.
  return {
    latex: `Z = ${bin(Z, 5)}${ohm} = ${tex(Zm)}\\angle {${tex(fi, 4)}}^{\\circ}${ohm}`,
    texto: `${num(Zm)} Ω ∠ ${num(fi, 4)}°`,
    numero: Zm,
    svg: argand(
      [
        { re: Z.re, im: 0, nombre: 'R' },
        { re: 0, im: Z.im, nombre: 'X' },
        { ...Z, nombre: 'Z', resultado: true },
      ].filter((v) => v.re !== 0 || v.im !== 0),
      'Triángulo de impedancias',
    ),
    pasos: [
      ...(lineas.length ? [paso('Reactancias', lineas.join(',\\quad '))] : []),
      paso(
        'Impedancia',
        enParalelo
          ? `\\frac{1}{Z} = ${admitancias.join(' + ')} \\;\\Rightarrow\\; Z = ${bin(Z, 5)}${ohm}`
          : `Z = R + j(X_L - X_C) = ${bin(Z, 5)}${ohm}`,
      ),
      paso('Factor de potencia', `\\cos\\varphi = ${tex(rectGrados(1, fi).re)}\\quad ${palabras(`(${caracter})`)}`),
      paso(
        'Frecuencia de resonancia',
        L > 0 && C > 0
          ? `f_0 = \\frac{1}{2\\pi\\sqrt{LC}} = ${tex(1 / (2 * Math.PI * Math.sqrt(L * C)), 5)}\\ \\mathrm{Hz}`
          : '\\text{no hay (falta L o C)}',
      ),
    ],
  };
};

export const complejos: Readonly<Record<string, Ejecuta>> = {
  complejo_formas: formas,
  complejo_operar: opera,
  complejo_potencia: potenciaORaiz,
  fasores_suma: sumaFasores,
  impedancia_rlc: impedancia,
};
