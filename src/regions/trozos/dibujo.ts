import { coma } from '../../core/comun/texto';
import type { ObjetoPlano, P2, Ventana } from '../../kits/plano/tipos';
import { type Funcion, muestreo } from '../../math/curvas/funciones';
import { lee, nombresDeFormula, numero } from '../../math/formulas/lectura-llana';
import { PALETA } from '../plot/colores';
import { nuevoGasto, Sonda } from '../plot/muestrea/sonda';
import { bonita } from '../plot/pinta/nombres';
import type { Lugar } from '../plot/tipos';
import { escritas } from './formas';
import type { DatosTrozos, Rama } from './tipos';

const MUESTRAS = 161;
const RADIO = 4.2;
/** Air beside the limits and above the curves, in parts of what they span. */
const [AIRE_X, AIRE_Y] = [0.35, 0.18];

interface Tramo {
  f: Funcion;
  /** Why it has no value somewhere. */
  falla(): string | null;
  /** Null: no limit; NaN: one that has no value yet. */
  desde: number | null;
  hasta: number | null;
}

export interface Dibujo {
  objetos: ObjetoPlano[];
  /** The window that shows the function. */
  ventana: Ventana;
  /** What keeps the sheet from its values, though the drawing shows them. */
  aviso: string | null;
}

function limite(texto: string, { ambito, ctx, hoja }: Lugar): number | null {
  if (!texto) return null;
  try {
    return numero(texto, { ambito, ctx, hoja });
  } catch {
    return Number.NaN;
  }
}

const finito = (n: number | null): n is number => n !== null && Number.isFinite(n);

function tramoDe({ expr, desde, hasta }: Rama, variable: string, gasto: { n: number }, en: Lugar): Tramo | null {
  try {
    const s = lee(expr, en.hoja);
    if (!('expr' in s) || !s.expr) return null;
    const sonda = new Sonda(s.expr, en, gasto, [nombresDeFormula(variable)]);
    return { f: sonda.en, falla: () => sonda.err, desde: limite(desde, en), hasta: limite(hasta, en) };
  } catch {
    return null;
  }
}

function anchoDe(saltos: readonly number[]): [number, number] {
  if (saltos.length === 0) return [-5, 5];
  const [a, b] = [Math.min(...saltos), Math.max(...saltos)];
  const margen = Math.max(1, AIRE_X * (b - a));
  return [a - margen, b + margen];
}

function altoDe(ys: readonly number[]): [number, number] {
  if (ys.length === 0) return [-1, 1];
  let [a, b] = [Math.min(...ys), Math.max(...ys)];
  if (b - a < 1e-9) [a, b] = [a - 1, b + 1];
  const margen = AIRE_Y * (b - a);
  return [a - margen, b + margen];
}

/** With steps every formula is worked out everywhere, also where its branch does not hold. */
function faltaFuera(tramos: readonly (Tramo | null)[], [x0, x1]: [number, number]): string | null {
  const enteros = Array.from({ length: Math.min(200, Math.floor(x1 - x0) + 1) }, (_, k) => Math.ceil(x0) + k);
  for (const [i, t] of tramos.entries()) {
    if (!t) continue;
    const dentro = (x: number): boolean => !(finito(t.desde) && x < t.desde) && !(finito(t.hasta) && x >= t.hasta);
    if (enteros.every((x) => dentro(x) || Number.isFinite(t.f(x)))) continue;
    return `La expresión del tramo ${i + 1} no tiene valor en todas partes, y con escalones hace falta: elige «por tramos».`;
  }
  return null;
}

/** Where two branches hold at once the steps add both, which is the value of neither. */
function seSuman(tramos: readonly (Tramo | null)[]): string | null {
  for (const [j, u] of tramos.entries()) {
    for (const [i, t] of tramos.slice(0, j).entries()) {
      if (!t || !u) continue;
      const a = Math.max(t.desde ?? -Infinity, u.desde ?? -Infinity);
      const b = Math.min(t.hasta ?? Infinity, u.hasta ?? Infinity);
      if (!(a < b)) continue;
      const donde = [finito(a) && ` desde ${coma(String(a))}`, finito(b) && ` hasta ${coma(String(b))}`];
      return `Los tramos ${i + 1} y ${j + 1} valen a la vez${donde.filter(Boolean).join('')}, y con escalones se suman: corrige un límite.`;
    }
  }
  return null;
}

/** The branches with their closed and open ends, over the window that is seen; without one, over that of the limits. */
export function dibuja(d: DatosTrozos, lugar: Lugar, visible: Ventana | null): Dibujo {
  const gasto = nuevoGasto();
  const ramas = escritas(d.ramas);
  const tramos = ramas.map((r) => tramoDe(r, d.variable, gasto, lugar));
  const saltos = tramos.flatMap((t) => (t ? [t.desde, t.hasta].filter(finito) : []));
  const ancho: [number, number] = d.vista ? [d.vista.x0, d.vista.x1] : anchoDe(saltos);
  const [x0, x1] = visible ? [visible.x0, visible.x1] : ancho;
  const curvas: ObjetoPlano[] = [];
  const puntas: ObjetoPlano[] = [];
  const ys: number[] = [];
  let sinValor: string | null = null;
  for (const [i, t] of tramos.entries()) {
    if (!t) continue;
    const comun = { color: PALETA[i % PALETA.length]!, grupo: `rama${i}`, leyenda: false };
    const a = finito(t.desde) ? Math.max(t.desde, x0) : x0;
    const b = finito(t.hasta) ? Math.min(t.hasta, x1) : x1;
    if (a < b) {
      // the end belongs to the next branch
      const fin = b === t.hasta ? b - 1e-9 * Math.max(1, Math.abs(b)) : b;
      const { pts } = muestreo(t.f, a, fin, MUESTRAS, visible ? visible.y1 - visible.y0 : b - a);
      curvas.push({ ...comun, id: `r${i}`, tipo: 'linea', nombre: bonita(ramas[i]!.expr.trim()), pts, grosor: 2.4 });
      for (const p of pts) if (p) ys.push(p[1]);
      const falla = pts.some((p) => p !== null) ? null : t.falla();
      if (falla) sinValor ??= `El tramo ${i + 1} no tiene valor (la variable es «${d.variable}»): ${falla}`;
    }
    const punta = (id: string, x: number | null, en: number, simbolo?: string): void => {
      const y = finito(x) && x >= x0 && x <= x1 ? t.f(en) : Number.NaN;
      const pts: P2[] = [[x!, y]];
      if (Number.isFinite(y)) puntas.push({ ...comun, id: `${id}${i}`, tipo: 'puntos', pts, radio: RADIO, simbolo });
    };
    punta('pd', t.desde, t.desde ?? 0);
    const h = t.hasta ?? 0;
    punta('ph', t.hasta, h - 1e-9 * Math.max(1, Math.abs(h)), 'circle-open');
  }
  const alto = altoDe(ys);
  const [abajo, arriba] = visible ? [visible.y0, visible.y1] : [alto[0] - 1, alto[1] + 1];
  const rayas = [...new Set(saltos)]
    .filter((x) => x >= x0 && x <= x1)
    .map((x, k): ObjetoPlano => {
      const comun = { grupo: 'saltos', nombre: 'saltos', seleccionable: false, leyenda: false };
      const raya = { ...comun, color: 'var(--ink-4)', grosor: 1, estilo: 'dash' };
      const pts: P2[] = [
        [x, abajo],
        [x, arriba],
      ];
      return { ...raya, id: `salto${k}`, tipo: 'linea', encuadrar: false, pts };
    });
  // a new branch is a 0 without limits, which adds nothing
  const queSuman = tramos.map((t, i) => (ramas[i]!.expr.trim() === '0' ? null : t));
  return {
    // the palette lists them in this order, and begins with the first
    objetos: [...curvas, ...rayas, ...puntas],
    ventana: d.vista ?? { x0: ancho[0], x1: ancho[1], y0: alto[0], y1: alto[1] },
    aviso: sinValor ?? (d.modo === 'escalones' ? (seSuman(queSuman) ?? faltaFuera(tramos, ancho)) : null),
  };
}
