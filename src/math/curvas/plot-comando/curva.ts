import type { ClaseTrazo, TrazoGrafica } from '../../../core/ajenos';
import { avisoDeMiles, comaDecimal, partirLista } from '../../formulas/lectura-llana';
import type { Adornos } from './adornos';
import { quitaAdornos } from './adornos';
import { deLlave } from './llave';
import { parteNivel0 } from './niveles';
import { conDecimales, dosExtremos } from './numero';
import { parametroDe, piezasParametrica } from './parametrica';
import { comoSeDice, letrasLibres, partePorIgual, ponParentesis } from './parentesis';
import { puntosEscritos } from './puntos';
import { DE_DATOS, trazo } from './trazo';

const DOSPI = 2 * Math.PI;

const DICHAS: Partial<Record<ClaseTrazo, string>> = {
  fx: 'función funcion curva',
  gy: 'tumbada',
  param: 'param paramétrica parametrica',
  polar: 'polar',
  implicita: 'implícita implicita ecuación ecuacion',
  trozos: 'trozos tramos',
  puntos: 'puntos datos nube',
  campo: 'campo pendientes',
  area: 'área area',
  vector: 'vector vectores',
  argand: 'argand complejos fasores',
  riemann: 'riemann',
  vline: 'vertical',
  hline: 'horizontal',
  histograma: 'histograma',
  poligono: 'polígono poligono',
  ojiva: 'ojiva',
  barras: 'barras',
  distribucion: 'distribución distribucion',
};
const PREFIJOS: ReadonlyMap<string, ClaseTrazo> = new Map(
  Object.entries(DICHAS).flatMap(([clase, palabras]) =>
    palabras.split(' ').map((p): [string, ClaseTrazo] => [p, clase as ClaseTrazo]),
  ),
);
const PREFIJO = /^([a-záéíóúñ]+)\s*:\s*/i;

/** The kind that a text names before ":", and the rest. */
export function prefijoDe(texto: string): { clase: ClaseTrazo | null; resto: string } {
  const m = PREFIJO.exec(texto);
  const clase = PREFIJOS.get(m?.[1]?.toLowerCase() ?? '') ?? null;
  return { clase, resto: clase ? texto.slice(m![0].length) : texto };
}

const finito = (x: number | undefined): number | null => (x !== undefined && Number.isFinite(x) ? x : null);

/** What every curve passes before it leaves: parentheses written out, and what was said of it. */
function aplica(t: TrazoGrafica, ad: Adornos): TrazoGrafica {
  const { color = null, style = t.style, grosor = t.grosor, label = t.label, n = 0, xunit = '' } = ad;
  if (xunit && t.tipo !== 'fx') throw new Error('aquí el intervalo va sin unidades, por ejemplo «[0, 40]».');
  const formulas = DE_DATOS.has(t.tipo) ? {} : { expr: ponParentesis(t.expr), expr2: ponParentesis(t.expr2) };
  return { ...t, ...formulas, color, style, grosor, label, n: t.n || n, xunit };
}

/** What people write for y = f(x): "y = …", "f(x) = …"; the variable goes with it. */
const CABECERA = /^\s*(?:([xyr])|\p{L}[\w₀-₉]*\s*\(\s*(\p{L}[\w₀-₉]*)\s*\))\s*$/u;

/** The m of «f(m) = 2m + 1». */
export const argumentoDe = (texto: string): string | undefined => CABECERA.exec(partePorIgual(texto)?.[0] ?? '')?.[2];

const SOLO_NUMEROS = /^[\d\s.,;+\-−eE]+$/;

/** The Greek letters of a formula. π is a number, and μ a prefix. */
const griegas = (expr: string): string[] => [...new Set(expr.replace(/[πμ]/g, '').match(/[α-ω]/g))];

/** A formula in one letter. */
function cartesiana(expr: string, ad: Adornos, variable?: string): TrazoGrafica {
  const libres = letrasLibres(expr);
  const suya = variable ?? (libres.includes('x') || libres.length !== 1 ? 'x' : libres[0]!);
  return trazo('fx', { expr, variable: suya, t0: finito(ad.t0), t1: finito(ad.t1) });
}

const polar = (expr: string, ad: Adornos): TrazoGrafica => {
  const libres = letrasLibres(expr);
  const angulo = griegas(expr).length === 1 ? griegas(expr)[0] : undefined;
  const variable = libres.includes('θ') ? 'θ' : (angulo ?? (libres.length === 1 ? libres[0]! : 'θ'));
  return trazo('polar', { expr, variable, t0: finito(ad.t0) ?? 0, t1: finito(ad.t1) ?? DOSPI });
};

function parametrica(texto: string, ad: Adornos): TrazoGrafica | null {
  const piezas = piezasParametrica(texto);
  if (!piezas) return null;
  const rango = { t0: finito(ad.t0) ?? 0, t1: finito(ad.t1) ?? DOSPI };
  return trazo('param', { expr: piezas.x, expr2: piezas.y, variable: parametroDe(piezas), ...rango });
}

/** The name of a quantity, as laws begin: F = 250x, E_c = …, v(t) = …. */
const NOMBRE = /^\s*(\p{L}(?:_?\w{1,3}|[₀-₉])?)\s*(?:\(\s*\p{L}\s*\))?\s*$/u;

/** The s of s = 5 m + 3 m/s·t is another. */
const CON_BARRA = /(?<=\d\s*)\p{L}+\/\p{L}+/gu;

/** F, E_c and v₀. «cm» and «Peso» are titles that somebody wrote. */
export const esNombreDeValor = (titulo: string): boolean => /^\p{L}(?:_\w{1,3}|[\d₀-₉])?$/u.test(titulo);

/** The only Greek letter of a formula that has no other. A letter alone is a level. */
function griega(expr: string): string | undefined {
  const letras = griegas(expr);
  return letras.length === 1 && !/^[α-ω]$/.test(expr) ? letras[0] : undefined;
}

/** Values without a letter that runs lie on a level line. */
function sobreLetras(expr: string, libres: readonly string[], ad: Adornos): TrazoGrafica {
  const letra = libres.length ? undefined : griega(expr);
  return libres.length || letra ? cartesiana(expr, ad, letra) : trazo('hline', { expr });
}

/** What a typed law calls its values; null when it names none. */
export function nombreDelValor(texto: string): string | null {
  const nombre = NOMBRE.exec(partePorIgual(texto)?.[0] ?? '')?.[1];
  return nombre && esNombreDeValor(nombre) ? nombre : null;
}

/** xy = 4 is a hyperbola, and no value called «xy». */
const PRODUCTO = /^(?:xy|yx)$/;

/** A law of physics has letters of its own: F = 250x, x = 5 + 3t. Null when the sides only fulfil one another. */
function ley(nombre: string, b: string, libres: readonly string[], ad: Adornos): TrazoGrafica | null {
  const [, suyo] = NOMBRE.exec(nombre) ?? [];
  const nombres = new Set<string>(b.replace(CON_BARRA, ' ').match(/\p{L}[\p{L}\d_₀-₉]*/gu));
  if (!suyo || PRODUCTO.test(suyo) || libres.includes('y') || nombres.has(suyo)) return null;
  if (suyo === 'x') return libres.includes('t') ? cartesiana(b, ad, 't') : null;
  return sobreLetras(b, libres, ad);
}

/** An equation: a function when one side is the name of its value, else the points that fulfil it. */
function ecuacion([izquierda, derecha]: [string, string], ad: Adornos): TrazoGrafica {
  const [a, b] = [izquierda.trim(), derecha.trim()];
  if (!a || !b) throw new Error('Escribe la ecuación completa, por ejemplo «x^2 + y^2 = 25».');
  const [, letra, argumento] = CABECERA.exec(a) ?? [];
  const libres = letrasLibres(b);
  if (/^r\s*(?:\^\s*2|²)$/.test(a) && libres.includes('θ')) {
    throw new Error(`despeja r para dibujarla en polares: «r = sqrt(${b})».`);
  }
  if (argumento) return cartesiana(b, ad, argumento);
  if (letra === 'r' && !libres.some((n) => n === 'x' || n === 'y')) return polar(b, ad);
  if (letra === 'y' && !libres.includes('y')) return sobreLetras(b, libres, ad);
  if (letra === 'x' && !libres.includes('x')) {
    if (libres.includes('y')) return trazo('gy', { expr: b, variable: 'y', t0: finito(ad.t0), t1: finito(ad.t1) });
    if (!libres.length) return trazo('vline', { expr: b });
  }
  return ley(a, b, libres, ad) ?? trazo('implicita', { expr: `${a} = ${b}` });
}

const dosFormulas = (texto: string, que: string): [string, string] => {
  const partes = texto.split(/,(?![^(]*\))/).map((p) => comaDecimal(p.trim()));
  if (partes.length > 2 || !partes[0]) throw new Error(`${que} lleva una o dos fórmulas separadas por una coma.`);
  return [partes[0], partes[1] ?? ''];
};

/** v(t) = t² says no more than t² where the kind is told already. */
const sinNombre = (texto: string): string => partePorIgual(texto)?.[1].trim() ?? texto;

/** The interval, and the variable that the text names. */
const sobre = (texto: string, ad: Adornos): Partial<TrazoGrafica> => ({
  variable: argumentoDe(texto) ?? 'x',
  t0: finito(ad.t0),
  t1: finito(ad.t1),
});

/** What each kind makes of the text behind its prefix. */
const POR_CLASE: Partial<Record<ClaseTrazo, (texto: string, ad: Adornos) => TrazoGrafica>> = {
  param: (t, ad) => {
    const leida = parametrica(t, ad);
    if (!leida) throw new Error('una paramétrica lleva dos fórmulas: «(cos t, sen t)».');
    return leida;
  },
  polar: (t, ad) => polar(sinNombre(t), ad),
  fx: (t, ad) => cartesiana(sinNombre(t), ad, argumentoDe(t)),
  gy: (t, ad) => trazo('gy', { expr: sinNombre(t), variable: 'y', t0: finito(ad.t0), t1: finito(ad.t1) }),
  implicita: (t) => trazo('implicita', { expr: t }),
  campo: (t) => {
    const sin = t.replace(/^\((.*)\)$/s, '$1');
    const decimal = comaDecimal(sin);
    // «campo: 2,3» has its two formulas only so
    const [expr, expr2] = dosFormulas(decimal.includes(',') ? decimal : sin, 'un campo');
    return trazo('campo', { expr, expr2 });
  },
  area: (t, ad) => {
    const [expr, expr2] = dosFormulas(t, 'un área').map(sinNombre);
    return trazo('area', { ...sobre(t, ad), expr, expr2: expr2 || '0' });
  },
  riemann: (t, ad) => trazo('riemann', { ...sobre(t, ad), expr: sinNombre(t), n: ad.n || 8, metodo: 'izq' }),
  trozos: (t, ad) => trozos(t, ad),
  vline: (t) => trazo('vline', { expr: sinNombre(t) }),
  hline: (t) => trazo('hline', { expr: sinNombre(t) }),
  distribucion,
};

function distribucion(texto: string): TrazoGrafica {
  const [, dist = texto, pars = ''] = /^([\wáéíóúñ ²]+?)\s*\((.*)\)\s*$/i.exec(texto) ?? [];
  const [par1 = null, par2 = null, par3 = null] = partirLista(pars);
  const id = dist.trim() || 'normal';
  return trazo('distribucion', { expr: id, dist: id, par1, par2, par3 });
}

/** «normal(100; 15)», «binomial(10; 0,5)»: laws that no function of the sheet is called like, or not with numbers alone. */
const distribucionEscrita = (texto: string): TrazoGrafica | null =>
  /^(?:normal|binomial|poisson|uniforme|exponencial)\s*\([\d\s.,;+\-−]+\)$/i.test(texto) ? distribucion(texto) : null;

/** "trozos: -x [-3, 0); x^2 [0, 3]": each formula with its interval. */
function trozos(texto: string, ad: Adornos): TrazoGrafica {
  const intervalo = /^(.*?)\s*([[(])([^[\]()]+)([\])])\s*$/s;
  // the range of the last branch was taken for the whole curve's
  const [desde, hasta] = [ad.t0, ad.t1];
  const cola = desde === undefined ? '' : ` [${desde}; ${hasta}]`;
  const piezas = parteNivel0(`${texto}${cola}`, ';').flatMap((trozo) => {
    const [, expr = '', abre, dentro = '', cierra] = intervalo.exec(trozo) ?? [];
    const dos = dosExtremos(dentro);
    if (!dos) return [];
    const formula = ponParentesis(comaDecimal(expr.trim()));
    return [{ expr: formula, a: dos.a, b: dos.b, ia: abre === '[', ib: cierra === ']' }];
  });
  if (!piezas.length) throw new Error('escribe cada trozo con su intervalo: «trozos: -x [-3, 0); x^2 [0, 3]».');
  return trazo('trozos', { piezas });
}

/** Kinds that find their commas themselves. */
const CON_COMAS: ReadonlySet<string> = new Set([...DE_DATOS, 'trozos', 'distribucion', 'campo']);

/** The letter of each kind that a formula alone can have. An equation has two, which tell it by themselves. */
const LETRA: Partial<Record<string, string>> = { fx: 'x', gy: 'y', polar: 'θ' };

/**
 * What is typed in the row of a rose is one, unless it is in the letters of another curve: x² + y² − 4, x² [0; 3]. Without a
 * range the row may run over x too.
 */
function esDeSuClase(libres: readonly string[], { tipo, variable }: TrazoGrafica, conRango: boolean): boolean {
  const suyas = [LETRA[tipo], conRango ? undefined : variable];
  return tipo in LETRA && ['x', 'y', 'θ'].every((l) => suyas.includes(l) || !libres.includes(l));
}

/**
 * One curve. Throws a sentence when it cannot be read; adds to `avisos` how it was read where there are two ways. In the
 * row of a curve, `suya`, a formula alone in its letters leaves that one its kind and its range.
 */
export function unaCurva(escrita: string, avisos: string[] = [], suya?: TrazoGrafica): TrazoGrafica {
  const ad: Adornos = {};
  const { clase, resto } = prefijoDe(escrita);
  const escrito = quitaAdornos(resto, ad);
  const puntos = clase ? null : puntosEscritos(escrito);
  if (puntos) return aplica(trazo('puntos', { datos: puntos }), ad);
  const ramas = clase ? null : deLlave(escrito);
  if (ramas) return aplica(trazo('trozos', ramas), ad);
  const reparto = clase ? null : distribucionEscrita(escrito);
  if (reparto) return aplica(reparto, ad);
  const deDatos = clase ? CON_COMAS.has(clase) : SOLO_NUMEROS.test(escrito);
  const { texto: formula, duda } = deDatos ? { texto: escrito } : conDecimales(escrito);
  const miles = deDatos ? undefined : avisoDeMiles(escrito);
  avisos.push(...(ad.dudas ?? []), ...(duda ? [duda] : []), ...(miles ? [miles] : []));
  // "cosθ" is one word until its parentheses stand there
  const texto = clase && DE_DATOS.has(clase) ? formula : ponParentesis(formula);
  if (!texto) throw new Error(`falta la fórmula en «${escrita.trim()}».`);
  if (clase) return aplica(POR_CLASE[clase]?.(texto, ad) ?? trazo(clase, { datos: texto }), ad);
  if (SOLO_NUMEROS.test(texto) && /[;\n]|\d\s+\S|,/.test(texto)) return aplica(trazo('puntos', { datos: texto }), ad);
  const dos = parametrica(texto, ad);
  if (dos) return aplica(dos, ad);
  const lados = partePorIgual(texto);
  if (lados) return aplica(ecuacion(lados, ad), ad);
  const libres = letrasLibres(texto);
  if (suya && esDeSuClase(libres, suya, ad.t0 !== undefined)) {
    const { tipo, t0, t1 } = suya;
    return aplica({ ...POR_CLASE[tipo as ClaseTrazo]!(texto, ad), ...(ad.t0 === undefined && { t0, t1 }) }, ad);
  }
  if (libres.includes('x') && libres.includes('y')) return aplica(trazo('implicita', { expr: texto }), ad);
  if (libres.length === 1 && libres[0] === 'θ') return aplica(polar(texto, ad), ad);
  return aplica(cartesiana(texto, ad), ad);
}

/**
 * What is typed where a curve of this kind has one formula: «y = 3x» says no more than «3x» there, and e^2x is written out
 * as it is meant. The variable comes with it when f(t) = … names it.
 */
export function formulaDeCurva(escrito: string, clase: string): { expr: string; variable?: string } {
  // an area and a sum have the formulas of functions
  const tipo = clase === 'area' || clase === 'riemann' ? 'fx' : clase;
  const lados = partePorIgual(escrito);
  if (!lados) return { expr: comoSeDice(escrito) };
  try {
    const t = unaCurva(escrito);
    const suya = t.tipo === tipo || (t.tipo === 'hline' && tipo === 'fx') || (t.tipo === 'vline' && tipo === 'gy');
    const conRango = t.t0 !== null && t.tipo !== 'polar';
    if (!suya || conRango || t.color || t.label) return { expr: escrito };
    const expr = tipo === 'implicita' ? escrito : lados[1].trim();
    return { expr: comoSeDice(expr), ...(t.tipo === tipo && { variable: t.variable }) };
  } catch {
    return { expr: escrito };
  }
}
