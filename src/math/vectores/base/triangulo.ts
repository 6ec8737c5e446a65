/*
 * Solves a triangle from exactly three data, of which at least one is a side. The given values are
 * first read into plain numbers, with sides in one common unit and angles in degrees; then the
 * count of sides and the place of the angle choose one of four methods. Each method returns
 * complete solutions, two of them in the ambiguous case, and throws a message for the user when
 * the data fit no triangle. The exported function adds area and perimeter and turns what was
 * thrown into a failed result.
 */
import { numeroEscrito } from '../../../core/comun/bloque';
import { I_ANG, type Unit } from '../../../core/unidades/tipos';
import { mismaDim, unidadDe } from './dimension';
import { grados, num } from './escribe';
import { normaliza } from './texto';

/**
 * A side and its opposite angle share a letter, lower case and upper case. The code finds one from
 * the other by changing the case, and also uses the order of these lists.
 */
const LADOS = ['a', 'b', 'c'] as const;
const ANGULOS = ['A', 'B', 'C'] as const;

type Lado = (typeof LADOS)[number];
type Angulo = (typeof ANGULOS)[number];
type Clave = Lado | Angulo;
type Solucion = Record<Clave, number>;
type Caso = 'LLL' | 'LAL' | 'LLA' | 'ALA' | 'AAL';

/** Angles in degrees; A lies opposite a. */
export type Triangulo = Solucion & { area: number; perimetro: number };

/**
 * On success error is null and there are one or two solutions; on failure caso is null, the list
 * is empty and legible is a dash.
 */
export interface ResultadoTriangulo {
  ok: boolean;
  caso: Caso | null;
  soluciones: Triangulo[];
  avisos: string[];
  error: string | null;
  legible: string;
}

const G = Math.PI / 180;
const sen = (grados: number): number => Math.sin(grados * G);
/**
 * Rounding can carry a cosine a little past 1 or -1, where acos gives NaN; the clamp prevents
 * that.
 */
const arcocoseno = (x: number): number => Math.acos(Math.min(1, Math.max(-1, x))) / G;

const opuesto = (l: Lado): Angulo => l.toUpperCase() as Angulo;
const deEnfrente = (a: Angulo): Lado => a.toLowerCase() as Lado;
/**
 * Keeps the order of the full list, so callers may take the result apart by position.
 */
const otros = <T extends string>(todas: readonly T[], ...no: T[]): T[] => todas.filter((k) => !no.includes(k));

/**
 * The number, with comma or point, and then whatever follows it, which is read as the unit.
 */
const ESCRITO = /^([+-]?(?:\d+(?:[.,]\d*)?|[.,]\d+))(.*)$/;

interface Dato {
  n: number;
  unit: Unit | null;
}

function dato(valor: unknown): Dato {
  if (typeof valor === 'number') return { n: valor, unit: null };
  // Text that does not start with a number leaves the default 'x', which ends in the message that
  // it is not a number.
  const [, numero = 'x', detras = ''] = ESCRITO.exec(normaliza(valor)) ?? [];
  return { n: numeroEscrito(numero), unit: unidadDe(detras.replace('º', '°')) };
}

function comprueba(clave: Clave, n: number): void {
  const esLado = clave === clave.toLowerCase();
  // This check goes first: NaN is neither <= 0 nor >= 180, so the comparisons below would let it
  // through.
  if (!Number.isFinite(n)) throw new Error(`«${clave}» no es un número.`);
  if (n <= 0) throw new Error(`El ${esLado ? 'lado' : 'ángulo'} ${clave} tiene que ser positivo.`);
  if (!esLado && n >= 180) {
    throw new Error(`El ángulo ${clave} = ${grados(n)} no cabe en un triángulo (tiene que ser menor que 180°).`);
  }
}

/** The given data as numbers: sides in the unit of the first that has one, angles in degrees. */
function lee(datos: Partial<Record<Clave, unknown>>): Partial<Solucion> {
  const dados: Partial<Solucion> = {};
  let comun: Unit | null = null;
  // The fixed order, sides first, makes the common unit independent of the order of the keys in
  // datos.
  for (const clave of [...LADOS, ...ANGULOS]) {
    const valor = datos[clave];
    // A blank field counts as not given. A 0 is not skipped: it goes on and is refused as not
    // positive.
    if (valor === undefined || valor === null || valor === '') continue;
    const { n, unit } = dato(valor);
    let leido = n;
    if (clave === clave.toUpperCase()) {
      // The factor leads to radians and G from there to degrees: 1 rad gives 57.29578. A bare
      // number is already in degrees.
      if (unit?.dim[I_ANG] === 1) leido = (n * unit.factor) / G;
    } else if (unit) {
      // The first side with a unit fixes the common one. Sides without a unit keep their number,
      // so 3,5 with 4 cm and 5 are all centimetres.
      comun ??= unit;
      if (!mismaDim(unit.dim, comun.dim)) throw new Error(`El lado ${clave} está en otra clase de unidad.`);
      leido = n * (unit.factor / comun.factor);
    }
    comprueba(clave, leido);
    dados[clave] = leido;
  }
  return dados;
}

/** A side as too long for the other two, up to rounding: 0.1, 0.2 and 0.3 are a flat line. */
const aplana = (x: number, y: number, z: number): boolean => x + y <= z * (1 + 1e-12);

function tresLados({ a, b, c }: Record<Lado, number>): Solucion[] {
  // Which side is the longest is not known, so each takes its turn as the one that may be too
  // long.
  if (aplana(a, b, c) || aplana(a, c, b) || aplana(b, c, a)) {
    throw new Error(
      `Con ${num(a)}, ${num(b)} y ${num(c)} no hay triángulo: el lado mayor tiene que ser menor que la suma de los otros dos (desigualdad triangular).`,
    );
  }
  // Law of cosines. For 3, 4, 5: cos A = (16 + 25 - 9) / 40 = 0.8, so A = 36.87°; cos B = 0.6
  // gives B = 53.13°, and the remainder is C = 90°.
  const A = arcocoseno((b * b + c * c - a * a) / (2 * b * c));
  const B = arcocoseno((a * a + c * c - b * b) / (2 * a * c));
  return [{ a, b, c, A, B, C: 180 - A - B }];
}

/**
 * Two sides and the angle between them; z is the missing side, opposite that angle.
 */
function anguloEntre(d: Partial<Solucion>, z: Lado): Solucion[] {
  const [x, y] = otros(LADOS, z).map((l) => d[l]!) as [number, number];
  const gamma = d[opuesto(z)]!;
  // The law of cosines as (x - y)² + 4xy sin²(γ/2), which keeps its digits when the angle is tiny
  // and the sides are nearly equal. For 5, 8 and 120°: 9 + 120 = 129, so z = 11.358.
  const lados = { ...d, [z]: Math.hypot(x - y, 2 * Math.sqrt(x * y) * sen(gamma / 2)) } as Solucion;
  const sigue = LADOS[(LADOS.indexOf(z) + 1) % 3]!;
  const [u, v] = otros(LADOS, sigue).map((l) => lados[l]) as [number, number];
  // The law of sines would take an obtuse angle for an acute one.
  const beta = arcocoseno((u * u + v * v - lados[sigue] ** 2) / (2 * u * v));
  const ultimo = otros(ANGULOS, opuesto(z), opuesto(sigue))[0]!;
  return [{ ...lados, [opuesto(sigue)]: beta, [ultimo]: 180 - gamma - beta }];
}

/**
 * Two sides and an angle that is not between them: p lies opposite the known angle, q is the other
 * given side and r the missing one. The notice about two solutions goes into the caller's list.
 */
function anguloFuera(d: Partial<Solucion>, alfa: Angulo, avisos: string[]): Solucion[] {
  const lp = deEnfrente(alfa);
  const lq = otros(LADOS, lp).find((l) => d[l] !== undefined)!;
  const lr = otros(LADOS, lp, lq)[0]!;
  const [p, q, A] = [d[lp]!, d[lq]!, d[alfa]!];
  const beta = opuesto(lq);
  // Law of sines. With A = 30, p = 3, q = 8 it gives 1.33333, which no angle has; the margin below
  // lets a right angle through despite rounding.
  const s = (q * sen(A)) / p;
  if (s > 1 + 1e-12) {
    throw new Error(
      `No hay ningún triángulo con esos datos: el lado ${lp} = ${num(p)} es demasiado corto para llegar al otro lado (haría falta sen ${beta} = ${num(s)}, y el seno no pasa de 1).`,
    );
  }
  // The sine of 30° is a hair under ½, which near 90° is seen in the seventh digit.
  const recto = s >= 1 - 1e-12;
  const agudo = recto ? 90 : Math.asin(s) / G;
  // An angle and its supplement have the same sine, so both are tried, the acute one first. With A
  // = 30, p = 10, q = 8 they are 23.58° and 156.42°; the second leaves no room for a third angle
  // and is dropped.
  const soluciones = (recto ? [agudo] : [agudo, 180 - agudo])
    .filter((b) => 180 - A - b > 1e-9)
    .map((b) => {
      const resto = 180 - A - b;
      return { ...d, [beta]: b, [opuesto(lr)]: resto, [lr]: (p * sen(resto)) / sen(A) } as Solucion;
    });
  if (!soluciones.length) throw new Error('No hay ningún triángulo con esos datos: los ángulos sumarían 180° o más.');
  if (soluciones.length === 2) {
    const [uno, otro] = soluciones.map((t) => grados(t[beta]));
    avisos.push(
      `Caso ambiguo (LLA): con estos datos hay DOS triángulos distintos, uno con ${beta} = ${uno} y otro con ${beta} = ${otro}. Los dos cumplen los datos; el enunciado tiene que decir cuál es.`,
    );
  }
  return soluciones;
}

function unLado(d: Partial<Solucion>, lado: Lado, dados: readonly Angulo[]): Solucion[] {
  const suma = d[dados[0]!]! + d[dados[1]!]!;
  if (suma >= 180) {
    throw new Error(
      `Los dos ángulos suman ${grados(suma)}: en un triángulo los tres suman 180°, así que no queda sitio para el tercero.`,
    );
  }
  // The third angle must be in place before the sides, since the given side may lie opposite it.
  // For A = 50, B = 60, c = 7: C = 70, k = 7 / sen 70° = 7.449, hence a = 5.706 and b = 6.451.
  const t = { ...d, [otros(ANGULOS, ...dados)[0]!]: 180 - suma } as Solucion;
  const k = t[lado] / sen(t[opuesto(lado)]);
  for (const l of otros(LADOS, lado)) t[l] = k * sen(t[opuesto(l)]);
  return [t];
}

function resuelve(d: Partial<Solucion>, avisos: string[]): [Caso, Solucion[]] {
  const lados = LADOS.filter((l) => d[l] !== undefined);
  const angulos = ANGULOS.filter((a) => d[a] !== undefined);
  const cuantos = lados.length + angulos.length;
  if (cuantos < 3) throw new Error('Faltan datos: un triángulo queda fijo con tres (al menos un lado).');
  if (cuantos > 3) {
    throw new Error('Sobran datos: hacen falta exactamente tres (al menos un lado). Con más, podrían contradecirse.');
  }
  const [lado] = lados;
  // With exactly three data, no side means that all three are angles.
  if (!lado) {
    throw new Error(
      'Con los tres ángulos hay infinitos triángulos (todos semejantes): falta un lado que dé el tamaño.',
    );
  }
  if (lados.length === 3) return ['LLL', tresLados(d as Solucion)];
  if (lados.length === 1) return [angulos.includes(opuesto(lado)) ? 'AAL' : 'ALA', unLado(d, lado, angulos)];
  // Two sides and one angle remain. If the side opposite the angle is given, the angle lies
  // outside the two sides; if not, it lies between them and that side is the one to find.
  const frente = deEnfrente(angulos[0]!);
  return lados.includes(frente) ? ['LLA', anguloFuera(d, angulos[0]!, avisos)] : ['LAL', anguloEntre(d, frente)];
}

const enTexto = (t: Solucion): string =>
  `${LADOS.map((l) => `${l} = ${num(t[l])}`).join(', ')}; ${ANGULOS.map((a) => `${a} = ${grados(t[a])}`).join(', ')}`;

/** Solves a triangle from three of its six data. Never throws. */
export function resuelveTriangulo(datos?: Partial<Record<Clave, unknown>> | null): ResultadoTriangulo {
  const avisos: string[] = [];
  try {
    const [caso, hallados] = resuelve(lee(datos ?? {}), avisos);
    // Half of two sides times the sine of the angle between them: for 3, 4, 5 it is 4 · 5 · 0.6 /
    // 2 = 6.
    const soluciones = hallados.map(({ a, b, c, A, B, C }) => ({
      ...{ a, b, c, A, B, C },
      area: (b * c * sen(A)) / 2,
      perimetro: a + b + c,
    }));
    const legible = soluciones.map(enTexto).join(' · o bien · ');
    return { ok: true, caso, soluciones, avisos, error: null, legible };
  } catch (error) {
    return { ok: false, caso: null, soluciones: [], avisos, error: (error as Error).message, legible: '—' };
  }
}
