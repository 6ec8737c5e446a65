import { bloqueDeNumeros } from '../../core/comun/bloque';
import { isMatrix, isQuantity } from '../../core/evaluador/valores';
import { motivoDe } from '../../kits/comun';
import { implicita } from '../../math/curvas/funciones';
import {
  avisoDeEscritura,
  type Hoja,
  lecturasDe,
  nombreDeHoja,
  nombresDeFormula,
  numero,
} from '../../math/formulas/lectura-llana';
import { nodoDe } from '../plot/muestrea/lee';
import { nuevoGasto, Sonda } from '../plot/muestrea/sonda';
import type { Datos3D, Lugar, Serie3D, Trazo3D } from './tipos';
import { volumenDe } from './volumen';

type Funcion = (...v: number[]) => number;

/** Arrows of a field on each side. */
const MAX_FLECHAS = 16;
/** Of a cut line, and of the side of a plane. */
const MUESTRAS_CORTE = 200;

const SIN_DATOS: Serie3D = { datos: null, error: null, aviso: null, unidad: '' };

/** n places from a to b. */
const reparte = (a: number, b: number, n: number): number[] =>
  Array.from({ length: n }, (_, i) => (n === 1 ? (a + b) / 2 : a + ((b - a) * i) / (n - 1)));

const CON_DOS = new Set(['sup', 'param']);

/** The names that a trace binds, as formulas write them. */
function localesDe({ tipo, u, v }: Pick<Trazo3D, 'tipo' | 'u' | 'v'>): string[] {
  const nombres = tipo === 'corte' || tipo === 'puntos' ? [] : tipo === 'campo' ? [u, v, 'z'] : [u];
  return (CON_DOS.has(tipo) ? [u, v] : nombres).map((n) => nombresDeFormula(n));
}

/** The names that the traces read of their sheet. */
export function lecturas(trazos: readonly Trazo3D[], hoja: Hoja): ReturnType<typeof lecturasDe> {
  return lecturasDe(
    trazos.flatMap((t) => {
      const locales = localesDe(t);
      const textos = t.tipo === 'puntos' ? [nombreDeHoja(t.datos.trim()) ? t.datos : ''] : [t.expr, t.expr2, t.expr3];
      return textos.filter((x) => x.trim()).map((x) => [x, locales] as const);
    }),
    hoja,
  );
}

/** One trace while it is sampled. */
class Obra {
  readonly serie: Serie3D = { ...SIN_DATOS };
  private readonly sondas: Sonda[] = [];

  constructor(
    readonly t: Trazo3D,
    readonly lugar: Lugar,
    private readonly gasto: { n: number },
    /** Samples on a side, at most: fewer while something moves. */
    private readonly lado: number,
  ) {}

  sonda(texto: string, locales = localesDe(this.t)): Sonda | null {
    const nodo = nodoDe(texto, locales, this.lugar);
    if (!nodo) return null;
    const s = new Sonda(nodo, this.lugar, this.gasto, locales);
    this.sondas.push(s);
    return s;
  }

  /** The three formulas of a trace; null until all are written. */
  tres(): [Sonda, Sonda, Sonda] | null {
    const { expr, expr2, expr3 } = this.t;
    const suyas = [expr, expr2, expr3].map((e) => this.sonda(e));
    return suyas.every((s) => s !== null) ? (suyas as [Sonda, Sonda, Sonda]) : null;
  }

  /** The places of the grid along each parameter; dear formulas are asked at fewer. */
  rejilla(sondas: readonly Sonda[]): [us: number[], vs: number[]] {
    const { u0, u1, v0, v1 } = this.t;
    const [nu, nv] = [Math.min(this.t.nu, this.lado), Math.min(Math.max(2, this.t.nv), this.lado)];
    const caben = Math.min(...sondas.map((s) => s.caben(nu * nv, (u0 + u1) / 2, (v0 + v1) / 2, 0)));
    const parte = Math.sqrt(Math.min(1, caben / (nu * nv)));
    if (parte < 1) this.serie.aviso = 'Esta superficie es muy costosa de calcular: se dibujó con menos puntos.';
    const cuantos = (n: number): number => Math.max(2, Math.floor(n * parte));
    return [reparte(u0, u1, cuantos(nu)), reparte(v0, v1, cuantos(nv))];
  }

  cierra(datos: Datos3D | null): Serie3D {
    const { serie } = this;
    serie.datos = datos && tieneNumeros(datos) ? datos : null;
    // how it was read is said before what it costs
    const leida = [this.t.expr, this.t.expr2, this.t.expr3].map(avisoDeEscritura).find(Boolean);
    if (leida) serie.aviso = leida;
    for (const s of this.sondas) {
      const sinReales = s.imaginaria ? 'No tiene allí valores reales.' : null;
      const mal = s.tipoMal ? `la expresión no da un número sino ${s.tipoMal}.` : (s.err ?? sinReales);
      if (mal && serie.datos) serie.aviso ??= `En parte de la malla no se pudo calcular: ${mal}`;
      else if (mal)
        serie.error ??= s.tipoMal ? `La expresión no da un número sino ${s.tipoMal}; no se puede dibujar.` : mal;
      serie.unidad ||= s.unidad;
    }
    return serie;
  }
}

/** Without a number along one axis the package fails, and draws no other chart of the page from then on. */
const tieneNumeros = ({ x, y, z }: Datos3D): boolean =>
  [x, y, z].every((eje) => eje.some((f) => [f].flat().some(Number.isFinite)));

const mallaDe = (f: Funcion, us: readonly number[], vs: readonly number[]): number[][] =>
  vs.map((v) => us.map((u) => f(u, v)));

function superficie(o: Obra): Datos3D | null {
  const s = o.sonda(o.t.expr);
  if (!s) return null;
  const [x, y] = o.rejilla([s]);
  return { clase: 'superficie', x, y, z: mallaDe(s.en, x, y) };
}

function parametrica(o: Obra): Datos3D | null {
  const sondas = o.tres();
  if (!sondas) return null;
  const [us, vs] = o.rejilla(sondas);
  const [x, y, z] = sondas.map((s) => mallaDe(s.en, us, vs)) as [number[][], number[][], number[][]];
  return { clase: 'superficie', x, y, z };
}

function curva(o: Obra): Datos3D | null {
  const sondas = o.tres();
  if (!sondas) return null;
  const { u0, u1, nu } = o.t;
  const ts = reparte(u0, u1, Math.min(...sondas.map((s) => s.caben(nu, (u0 + u1) / 2))));
  const [x, y, z] = sondas.map((s) => ts.map((t) => s.en(t))) as [number[], number[], number[]];
  return { clase: 'curva', x, y, z };
}

function campo(o: Obra): Datos3D | null {
  const sondas = o.tres();
  if (!sondas) return null;
  const { u0, u1, v0, v1, w0, w1, nu, nv } = o.t;
  const lado = (n: number): number => Math.min(MAX_FLECHAS, n);
  const d: Datos3D = { clase: 'campo', x: [], y: [], z: [], u: [], v: [], w: [] };
  for (const z of reparte(w0 ?? v0, w1 ?? v1, lado(nv))) {
    for (const y of reparte(v0, v1, lado(nv))) {
      for (const x of reparte(u0, u1, lado(nu))) {
        const [u, v, w] = sondas.map((s) => s.en(x, y, z)) as [number, number, number];
        if (!Number.isFinite(u + v + w)) continue;
        for (const [k, n] of Object.entries({ x, y, z, u, v, w })) d[k as 'x'].push(n);
      }
    }
  }
  return d;
}

function revolucion(o: Obra): Datos3D | null {
  const s = o.sonda(o.t.expr);
  if (!s) return null;
  const [us] = o.rejilla([s]);
  const angulos = reparte(0, 2 * Math.PI, Math.max(3, o.t.nv));
  const f = us.map((u) => s.en(u));
  const malla = (g: (u: number, y: number, a: number) => number): number[][] =>
    angulos.map((a) => us.map((u, i) => g(u, f[i]!, a)));
  const volumen = volumenDe(o.t, s.en);
  if (typeof volumen === 'number') o.serie.volumen = volumen;
  else o.serie.aviso = volumen;
  const sobreX = o.t.eje !== 'y';
  return {
    clase: 'superficie',
    x: malla(sobreX ? (u) => u : (u, _, a) => u * Math.cos(a)),
    y: malla(sobreX ? (_, y, a) => y * Math.cos(a) : (_, y) => y),
    z: malla(sobreX ? (_, y, a) => y * Math.sin(a) : (u, _, a) => u * Math.sin(a)),
  };
}

/** "0,0,0; 1,1,1", what a spreadsheet copied, or a matrix with three columns. Throws a sentence. */
export function leeTernas(datos: string, { ambito }: Pick<Lugar, 'ambito'>): number[][] {
  const texto = datos.trim();
  if (!texto) return [];
  if (nombreDeHoja(texto)) {
    const v = ambito.get(nombresDeFormula(texto));
    if (v === undefined) throw new Error(`«${texto}» no está definido más arriba.`);
    if (!isMatrix(v)) throw new Error(`«${texto}» no es una matriz de datos.`);
    if (v.cols < 3) {
      throw new Error(`La matriz «${texto}» tiene ${v.cols} columna(s); la nube 3D necesita tres: x, y, z.`);
    }
    const filas = v.data.map((f) => f.slice(0, 3).map((c) => (isQuantity(c) ? c.si : Number.NaN)));
    return filas.filter((f) => f.every(Number.isFinite));
  }
  const tabla = texto.includes('\t') ? bloqueDeNumeros(texto)?.map((f) => f.map(Number)) : null;
  const listas =
    tabla ??
    texto.split(/[;\n]+/).map((f) =>
      f
        .split(/[,\s]+/)
        .map((n) => Number.parseFloat(n.replace('−', '-')))
        .filter((n) => !Number.isNaN(n)),
    );
  const ternas = listas.flatMap((f) =>
    Array.from({ length: Math.floor(f.length / 3) }, (_, k) => f.slice(3 * k, 3 * k + 3)),
  );
  if (ternas.length === 0) throw new Error('No reconocí ternas de números. Usa «0,0,0; 1,1,1».');
  return ternas;
}

function puntos(o: Obra): Datos3D | null {
  const ternas = leeTernas(o.t.datos, o.lugar);
  const [x, y, z] = [0, 1, 2].map((k) => ternas.map((p) => p[k]!)) as [number[], number[], number[]];
  return { clase: 'puntos', x, y, z };
}

/** The surface that the planes cut: the first z = f(x, y) that is seen. */
interface Cortada {
  t: Trazo3D;
  datos: Datos3D | null;
}

function corte(o: Obra, cortada: Cortada | null): Datos3D | null {
  if (!o.t.expr.trim()) return null;
  const c = numero(o.t.expr, { ambito: o.lugar.ambito, ctx: o.lugar.ctx, hoja: o.lugar.hoja });
  const datos = cortada?.datos;
  if (datos?.clase !== 'superficie')
    throw new Error('Un plano de corte necesita una superficie z = f(x, y) que cortar.');
  const { t } = cortada!;
  const f = o.sonda(t.expr, localesDe(t))!.en;
  const { u0, u1, v0, v1 } = t;
  const alturas = datos.z.flat().filter(Number.isFinite);
  const [abajo, arriba] = alturas.reduce(([a, b], z) => [Math.min(a, z), Math.max(b, z)], [Infinity, -Infinity]);
  const [us, vs] = [reparte(u0, u1, MUESTRAS_CORTE), reparte(v0, v1, MUESTRAS_CORTE)];
  const dos = (a: number, b: number): number[][] => [
    [a, b],
    [a, b],
  ];
  const filas = (a: number, b: number): number[][] => [
    [a, a],
    [b, b],
  ];
  const fijo = dos(c, c);
  if (o.t.eje === 'x') {
    const linea = { x: vs.map(() => c), y: vs, z: vs.map((v) => f(c, v)) };
    return { clase: 'plano', x: fijo, y: dos(v0, v1), z: filas(abajo, arriba), curva: linea };
  }
  if (o.t.eje === 'y') {
    const linea = { x: us, y: us.map(() => c), z: us.map((u) => f(u, c)) };
    return { clase: 'plano', x: dos(u0, u1), y: fijo, z: filas(abajo, arriba), curva: linea };
  }
  const ventana = { x0: Math.min(u0, u1), x1: Math.max(u0, u1), y0: Math.min(v0, v1), y1: Math.max(v0, v1) };
  const nivel = implicita((x, y) => f(x, y) - c, ventana).flatMap((p) => [...p, [Number.NaN, Number.NaN] as const]);
  const linea = { x: nivel.map((p) => p[0]), y: nivel.map((p) => p[1]), z: nivel.map(() => c) };
  return { clase: 'plano', x: dos(u0, u1), y: filas(v0, v1), z: fijo, ...(nivel.length > 0 && { curva: linea }) };
}

const CLASES: Readonly<Record<string, (o: Obra, cortada: Cortada | null) => Datos3D | null>> = {
  sup: superficie,
  param: parametrica,
  curva,
  campo,
  puntos,
  revolucion,
  corte,
};

/** Samples every trace that is seen. `lado`: places on each side of a surface, at most. */
export function muestrea(trazos: readonly Trazo3D[], lugar: Lugar, lado = Number.POSITIVE_INFINITY): Serie3D[] {
  const gasto = nuevoGasto();
  const una = (t: Trazo3D, cortada: Cortada | null): Serie3D => {
    if (!t.visible) return SIN_DATOS;
    const clase = Object.hasOwn(CLASES, t.tipo) ? CLASES[t.tipo] : undefined;
    if (!clase) return { ...SIN_DATOS, error: `Esta versión no dibuja trazos «${t.tipo}».` };
    const o = new Obra(t, lugar, gasto, lado);
    try {
      return o.cierra(clase(o, cortada));
    } catch (error) {
      return { ...SIN_DATOS, error: motivoDe(error) };
    }
  };
  const series = trazos.map((t) => (t.tipo === 'corte' ? SIN_DATOS : una(t, null)));
  const i = trazos.findIndex((t, k) => t.tipo === 'sup' && series[k]!.datos);
  const cortada = i < 0 ? null : { t: trazos[i]!, datos: series[i]!.datos };
  return trazos.map((t, k) => (t.tipo === 'corte' ? una(t, cortada) : series[k]!));
}

/** What the region as a whole has to complain of: nothing, as long as something is drawn. */
export const errorDeTodas = (series: readonly Serie3D[]): string | null =>
  series.some((s) => s.datos) ? null : (series.find((s) => s.error)?.error ?? null);
