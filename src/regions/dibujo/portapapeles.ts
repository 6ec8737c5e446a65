import type { AlgunTrazo } from '../../core/ajenos';
import type { Documento } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { cajaDe, conocido, leeTrazos, limpiaLista, MAX_TRAZOS, mueve, PAD } from '../../math/dibujo/trazos';
import { quita } from './ediciones';
import { corrido, guarda, medidas } from './guarda';
import type { DibujoRegion } from './region';
import { avisa } from './tipos';

/** The figures copied last. They are apart from copied regions. */
const porta = {
  trazos: [] as AlgunTrazo[],
  texto: '',
  /** Where the copies land farther on each time: the paper that they came from, or that a paste made. */
  origen: null as string | null,
  pegadas: 0,
  /** How far that paper's copies stand from the copied ones, before it grew. */
  corre: [0, 0] as [number, number],
};
const PASO = 12;
const RE_FIGURAS = /^\s*\{\s*"torv"\s*:\s*"figuras-1"/;

const empaqueta = (trazos: readonly unknown[]): string => JSON.stringify({ torv: 'figuras-1', trazos });

export function fijaPortapapeles(figuras: readonly unknown[], texto: string | null, origen: string | null): void {
  const trazos = limpiaLista(figuras);
  Object.assign(porta, { trazos, texto: texto ?? empaqueta(trazos), origen, pegadas: 0, corre: [0, 0] });
}

export const hayFiguras = (): boolean => porta.trazos.length > 0;
export const paqueteFiguras = (): string => porta.texto;

/** Figures that travelled as text; null for any other text. */
export function desempaqueta(texto: unknown): AlgunTrazo[] | null {
  if (typeof texto !== 'string' || !RE_FIGURAS.test(texto)) return null;
  try {
    const { trazos } = JSON.parse(texto) as { trazos?: unknown };
    const buenos = Array.isArray(trazos) ? leeTrazos(trazos.slice(0, MAX_TRAZOS)).filter(conocido) : [];
    return buenos.length > 0 ? buenos : null;
  } catch {
    return null;
  }
}

/** Copies or cuts the chosen figures of a paper; null when there are none, or when they may not be taken away. */
export function copiaFiguras(r: DibujoRegion, cortar: boolean): { texto: string; n: number } | null {
  const indices = r.elegidos();
  const n = indices.length;
  if (n === 0 || (cortar && r.locked)) return null;
  fijaPortapapeles(
    indices.map((i) => r.trazos[i]!),
    null,
    r.id,
  );
  const [x, y] = corrido(r);
  porta.corre = [-x, -y];
  if (cortar) {
    // the first paste puts them where they were
    porta.pegadas = -1;
    quita(r, indices, n > 1 ? 'Cortar las figuras' : 'Cortar la figura');
  }
  return { texto: porta.texto, n };
}

const etiqueta = (n: number): string => (n === 1 ? 'Pegar la figura' : 'Pegar las figuras');

export function pegaFiguras(r: DibujoRegion, trazos: readonly AlgunTrazo[], dx = 0, dy = dx): boolean {
  const nuevos = limpiaLista(trazos).map((t) => mueve(t, dx, dy));
  const n = r.trazos.length;
  if (nuevos.length === 0 || !guarda(r, [...r.trazos, ...nuevos], etiqueta(nuevos.length))) return false;
  r.eligeVarios(nuevos.map((_, k) => n + k));
  return true;
}

const dice = (n: number, donde = ''): void =>
  avisa(n === 1 ? `Figura pegada${donde}.` : `${n} figuras pegadas${donde}.`, 1600, 'ok');

/** A paper whose own figures are to be copied: it alone is chosen, and figures in it. */
export function papelConFiguras(doc: Documento, esPapel: (r: unknown) => r is DibujoRegion): DibujoRegion | null {
  const [r, ...mas] = doc.selected();
  return mas.length === 0 && esPapel(r) && r.elegidos().length > 0 ? r : null;
}

function enPapelNuevo(
  app: ServiciosApp,
  trazos: AlgunTrazo[],
  propias: boolean,
  esPapel: (r: unknown) => r is DibujoRegion,
): boolean {
  const caja = cajaDe(trazos);
  if (!caja) return false;
  const { x, y } = app.sheet.insertPoint();
  const [dx, dy] = [PAD - caja[0], PAD - caja[1]];
  const suyos = trazos.map((t) => mueve(t, dx, dy));
  const registro = { type: 'dibujo', x: Math.max(0, Math.round(x)), y: Math.max(0, Math.round(y)), ...medidas(trazos) };
  const r = app.doc.history.batch(etiqueta(trazos.length), () => {
    const papel = app.doc.add({ ...registro, trazos: suyos }, { select: false });
    app.doc.apartaDebajo(papel);
    return papel;
  });
  if (propias) Object.assign(porta, { origen: r.id, pegadas: 0, corre: [dx, dy] });
  app.doc.select([r.id]);
  if (esPapel(r)) r.eligeVarios(suyos.map((_, i) => i));
  app.sheet.clearCrosshair();
  dice(trazos.length, ' en un papel nuevo');
  return true;
}

/** The paste command: into the chosen paper, or into a new one. */
export function pegaEnHoja(
  app: ServiciosApp,
  esPapel: (r: unknown) => r is DibujoRegion,
  dados?: AlgunTrazo[],
  dado?: DibujoRegion,
): boolean {
  const trazos = dados ?? porta.trazos;
  if (trazos.length === 0) return false;
  const [r, ...mas] = app.doc.selected();
  const papel = dado ?? (mas.length === 0 && esPapel(r) ? r : null);
  if (!papel || papel.locked) return enPapelNuevo(app, [...trazos], !dados, esPapel);
  let [dx, dy] = [0, 0];
  if (!dados && papel.id === porta.origen) {
    porta.pegadas++;
    const lejos = PASO * Math.max(0, porta.pegadas);
    const [x, y] = corrido(papel);
    [dx, dy] = [porta.corre[0] + x + lejos, porta.corre[1] + y + lejos];
  }
  const hecho = pegaFiguras(papel, trazos, dx, dy);
  if (hecho) dice(trazos.length);
  return hecho;
}
