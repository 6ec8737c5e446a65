/*
 * Solves a definite integral typed by the user, trying three ways in turn: one of the Euler forms,
 * a bare power, and finally just a numerical quadrature. The drawing is made first, since the
 * search for a power works on the function and limits that it has read. One request object carries
 * the variable, the drawing, the warnings and a check bound to this integral, and each way turns
 * it into a result. Warnings pile up in a single shared array and are joined when the drawing part
 * of the result is put together.
 */
import { Eulerianas } from '../../../math/calculo/eulerianas';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { type Colores, coteja, formulaTex, PLANO } from '../../comun';
import type { EspecialesLab } from '..';
import { type Dibujo, gbDibujo } from './dibujo';
import { constantesDe, variableDe } from './lee';
import { type Potencia, potenciaDelTramo } from './potencia';

const { cif, cifTex } = LabRegion;

/**
 * These three types are derived from the functions that return them, so they follow any change
 * there. The third picks out the outcome that carries a value, as opposed to one that only gives a
 * reason.
 */
type Cotejo = ReturnType<typeof Eulerianas.verifica>;
type Reconocida = NonNullable<ReturnType<typeof Eulerianas.reconoce>>;
type Forma = Extract<Reconocida, { valor: number }>;

/** The integrals that Γ and B solve. */
const SEIS_FORMAS = `\\begin{aligned} ${[
  '\\int_0^{\\infty} x^m e^{-a x^k}\\,dx &= \\frac{\\Gamma(s)}{k\\,a^s} \\quad \\text{con } s = \\tfrac{m+1}{k}',
  '\\int_0^1 x^m(-\\ln x)^{s-1}\\,dx &= \\frac{\\Gamma(s)}{(m+1)^s}',
  '\\int_0^1 x^{p-1}(1-x)^{q-1}\\,dx &= \\mathrm{B}(p,q)',
  '\\int_0^A x^{p-1}(A-x)^{q-1}\\,dx &= A^{p+q-1}\\,\\mathrm{B}(p,q)',
  '\\int_0^A x^m(A^2-x^2)^{q-1}\\,dx &= \\tfrac{1}{2}A^{m+2q-1}\\,\\mathrm{B}\\left(\\tfrac{m+1}{2},q\\right)',
  '\\int_0^{\\pi/2} \\operatorname{sen}^M\\theta\\,\\cos^N\\theta\\,d\\theta &= \\tfrac{1}{2}\\,\\mathrm{B}\\left(\\tfrac{M+1}{2},\\tfrac{N+1}{2}\\right)',
].join(' \\\\ ')} \\end{aligned}`;

/**
 * What the three ways of answering share. The array of warnings is the same one that the drawing
 * has already written to, so additions made here end up beside the earlier ones.
 */
interface Pedido {
  lab: EspecialesLab;
  T: Colores;
  v: string;
  d: Dibujo;
  avisos: string[];
  verifica(valor: number): Cotejo;
}

/** The value beside a quadrature that shares nothing with the formula. */
function gbChipCotejo(V: Cotejo, avisos: string[]): ChipLab {
  const rot = 'cotejo con la cuadratura numérica';
  // Without a numerical value there is nothing to compare, so the reason goes into the chip itself
  // and not into the warnings.
  if (V.numerico === null) return { rot, txt: `— (${V.aviso ?? 'no se pudo'})`, clase: 'warn' };
  if (V.aviso) avisos.push(V.aviso);
  const saltados = V.saltados ? ` (${V.saltados} saltados porque el integrando no era finito ahí)` : '';
  const error = V.error
    ? `la propia cuadratura se estima un error de ${cif(V.error, 2)}`
    : 'la cuadratura integra esto exacto, sin error estimado';
  // The relative difference is what gets compared with 0, to within 1e-8, so that large and small
  // integrals are judged alike. The absolute one appears in the title alone.
  return coteja(`${rot} (${V.nodos} nodos)`, cifTex(V.numerico, 10), V.difRel ?? Number.NaN, 0, 1e-8, {
    titulo: `cuadratura ${V.metodo} con ${V.nodos} nodos${saltados}; diferencia absoluta ${cif(V.dif, 3)}; ${error}. El número de aquí abajo es la diferencia RELATIVA, que es la que decide el color`,
  });
}

/**
 * Joins the warnings as they stand at the moment of the call. The comparison with the quadrature
 * may add one, so callers have to make that chip before they call this.
 */
const dibujoDe = ({ d, avisos }: Pedido): Partial<ResultadoLab> => ({
  objetos: d.objetos,
  vista: d.vista,
  opcionesPlano: PLANO,
  aviso: avisos.join(' ') || undefined,
});

/** A bare power: no Euler form, and solved all the same. */
function gbPotencia(p: Pedido, { c, m, valor, motivo }: Potencia): ResultadoLab {
  const { v, d, avisos } = p;
  const [la, lb] = [d.la, d.lb];
  // A coefficient within 1e-12 of 1 is left out of the formulas, because it comes from a fit and
  // may carry rounding.
  const uno = Math.abs(c - 1) < 1e-12;
  const cT = uno ? '' : `${cifTex(c, 6)}\\,`;
  const vT = TexFmt.texto(v);
  const integral = `\\int_{${cifTex(la)}}^{${cifTex(lb)}} ${cT}${vT}^{${cifTex(m, 6)}}\\,d${vT}`;
  // A null value means that the power has no finite answer to give, and the reason must then be
  // present, as the assertions below assume. The quadrature is not run in this case.
  if (valor === null) {
    // Placed first, so that it is read before any warning about the drawing.
    avisos.unshift(motivo!);
    return {
      resultados: [
        { rot: 'forma euleriana', txt: 'no es ninguna de las seis: es una potencia sola', clase: 'warn' },
        { rot: 'qué pasa', txt: motivo!, clase: 'bad' },
        { rot: 'valor de la integral', txt: '— (no hay número que dar)', clase: 'bad' },
      ],
      pasos: [{ tex: integral, nota: `El integrando es una potencia de ${v} y nada más. ${motivo}` }],
      ...dibujoDe(p),
      nota: 'Una potencia no necesita Γ ni B: se integra con la regla de siempre. Lo que no tiene es valor, y eso se dice.',
    };
  }
  const cotejo = gbChipCotejo(p.verifica(valor), avisos);
  // At m = -1 the rule x^(m+1)/(m+1) would divide by 0, so the logarithm takes its place. The
  // tolerance is there because m is a measured number.
  const logaritmo = Math.abs(m + 1) < 1e-12;
  const primitiva = logaritmo ? `${cT}\\ln ${vT}` : `\\frac{${cT}${vT}^{${cifTex(m + 1, 6)}}}{${cifTex(m + 1, 6)}}`;
  // From 0 the lower end adds nothing to the bracket, and one term remains: with coefficient 1, m
  // = 2 and A = 3 it is 27/3 = 9. The logarithm has no value at 0, so it gets no such sentence.
  const desdeCero =
    la === 0 && !logaritmo ? ` Desde 0 queda ${uno ? '' : `${cif(c, 6)}·`}A^(m+1)/(m+1) con A = ${cif(lb, 6)}.` : '';
  return {
    resultados: [
      {
        rot: 'valor de la integral',
        tex: cifTex(valor, 10),
        clase: 'ancho ok',
        title: 'la regla de la potencia, no una fórmula de Euler',
      },
      { rot: 'forma euleriana', txt: 'ninguna de las seis, y no hace falta: esto es una potencia', clase: 'warn' },
      {
        rot: 'cómo se resuelve',
        txt: logaritmo
          ? `con la regla de la potencia: la primitiva de 1/${v} es ln ${v}`
          : `con la regla de la potencia: la primitiva de ${v}^m es ${v}^(m+1)/(m+1)`,
      },
      cotejo,
    ],
    tabla: {
      cab: ['parámetro', 'valor', 'qué es'],
      filas: [
        ['coeficiente', cif(c, 8), 'la constante que multiplica a la potencia'],
        ['m', cif(m, 8), `el exponente de ${v}`],
        ['A', cif(lb, 8), 'el límite de arriba'],
      ],
    },
    pasos: [
      {
        tex: integral,
        nota: `El integrando es una potencia de ${v} y nada más: no hay exponencial, ni (A − ${v}), ni seno, ni logaritmo. No encaja en ninguna de las seis formas de Euler, ni le hace falta.`,
      },
      {
        tex: `${integral} = \\left[${primitiva}\\right]_{${cifTex(la)}}^{${cifTex(lb)}} = ${cifTex(valor, 10)}`,
        nota: `La regla de la potencia de toda la vida, con m = ${cif(m, 6)}${uno ? '' : ` y el coeficiente ${cif(c, 6)}`}.${desdeCero}`,
      },
      {
        tex: SEIS_FORMAS,
        nota: 'Las seis formas de Euler. Γ y B son para una potencia acompañada: de una exponencial, de (A − x), de un seno o de un logaritmo.',
      },
    ],
    ...dibujoDe(p),
    nota: `Esta no hace falta que sea euleriana: es una potencia, y ∫₀^A ${v}^m d${v} = A^(m+1)/(m+1). El exponente se ha medido sobre el propio integrando (ajuste en dos puntos, comprobado en doce más) y el valor se coteja con la cuadratura, que es otro camino: por eso se puede afirmar.`,
  };
}

/**
 * The keys are the parameter names that the recogniser returns. A name missing from here still
 * gets its row in the table, with an empty description.
 */
const PARAMETROS: Readonly<Record<string, string>> = {
  m: 'el exponente de la variable',
  k: 'el exponente de la variable dentro de la exponencial',
  a: 'lo que multiplica dentro de la exponencial',
  s: 'el argumento de Γ',
  p: 'el primer argumento de B',
  q: 'el segundo argumento de B',
  A: 'el límite de arriba',
  M: 'el exponente del seno',
  N: 'el exponente del coseno',
  coef: 'la constante que multiplica a todo',
};

/**
 * The recogniser has already produced the value, the steps and the substitution, so this lays them
 * out and adds the independent check.
 */
function gbForma(p: Pedido, r: Forma): ResultadoLab {
  // Made before the result is assembled, because it can add a warning that the drawing part then
  // collects.
  const cotejo = gbChipCotejo(p.verifica(r.valor), p.avisos);
  const valor =
    r.exactoTex && r.exactoTex !== cifTex(r.valor, 10)
      ? `${r.exactoTex} \\approx ${cifTex(r.valor, 10)}`
      : cifTex(r.valor, 10);
  return {
    resultados: [
      { rot: 'valor de la integral', tex: valor, clase: 'ancho ok' },
      { rot: 'forma euleriana', txt: r.titulo, clase: 'ancho' },
      { rot: 'fórmula', tex: r.formula.tex, title: r.formula.nombre },
      { rot: 'cambio de variable', txt: r.sustitucion.de, title: r.sustitucion.razon },
      cotejo,
    ],
    tabla: {
      cab: ['parámetro', 'valor', 'qué es'],
      filas: Object.entries(r.parametros).map(([k, x]) => [
        k === 'coef' ? 'coeficiente' : k,
        cif(x, 8),
        PARAMETROS[k] ?? '',
      ]),
    },
    pasos: r.pasos,
    ...dibujoDe(p),
  };
}

/** An integral of the statement: recognised, solved and checked. */
export function gbIntegral(lab: EspecialesLab, T: Colores): ResultadoLab {
  // The limits stay as text here, since the recogniser and the quadrature take them that way. The
  // drawing reads its own numeric copies from the same fields.
  const [f, a, b] = (['guf', 'gua', 'gub'] as const).map((k) => lab.val(k)) as [string, string, string];
  if (!f.trim()) throw new Error(`Falta «${lab.rotDe('guf')}».`);
  const constantes = constantesDe(lab);
  const v = variableDe(f, lab.val('guv'), constantes);
  const avisos: string[] = [];
  // Has to come before the search for a power, which needs this function and its limits. A failure
  // to draw does not stop the rest; it only leaves a warning.
  const d = gbDibujo(lab, v, constantes, T, avisos);
  const p: Pedido = {
    lab,
    T,
    v,
    d,
    avisos,
    // Fixes the integrand, variable, limits and constants, so that callers supply just the value
    // to be checked.
    verifica: (valor) => Eulerianas.verifica(valor, f, v, a, b, { constantes }),
  };
  // There are three outcomes: a form with its value, a reason why none fits, or nothing at all.
  // The last two go on to the search for a power, and the reason is used if that fails too.
  const r = Eulerianas.reconoce(f, v, a, b, { constantes });
  if (r && 'valor' in r) return gbForma(p, r);
  // The function is null when the drawing could not read it, and the limits are NaN then. The
  // exponent is measured on the function's values, not read from the typed text.
  const potencia = potenciaDelTramo(d.f, d.la, d.lb);
  if (potencia) return gbPotencia(p, potencia);
  return gbSinForma(p, r?.motivo ?? 'El integrando no es ninguna de las seis formas de Euler.', f);
}

/** None of the forms: why, and what the quadrature says of its value. */
function gbSinForma(p: Pedido, motivo: string, f: string): ResultadoLab {
  // There is no value to check, so NaN is passed and just the number found by the quadrature is
  // used. If that is null as well, its chip is left out and the reason stands alone.
  const V = p.verifica(Number.NaN);
  const pasos: PasoLab[] = [
    { tex: formulaTex(f), nota: motivo },
    { tex: SEIS_FORMAS, nota: 'Las seis formas que se reconocen.' },
  ];
  return {
    resultados: [
      { rot: 'forma euleriana', txt: motivo, clase: 'ancho warn' },
      ...(V.numerico === null ? [] : [{ rot: 'valor por cuadratura numérica', tex: cifTex(V.numerico, 8) }]),
    ],
    pasos,
    ...dibujoDe(p),
  };
}
