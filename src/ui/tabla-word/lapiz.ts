/*
 * Turns a pencil stroke over a table into a change of its lines or cells. `lapizBaja` opens the
 * stroke, `lapizMueve` updates its end, and `lapizSube` closes it and applies it; all three share
 * `enCurso`, which is null while the pencil is up. `planDe` decides what a stroke means (a
 * diagonal, painted borders, a split or a refusal) for both the preview and the final act. The
 * preview uses the geometry taken at the press, but the act measures the table again.
 * `aplicaParte` also serves callers that have a split plan and no stroke.
 */
import {
  type PlanLapiz,
  type PlanParte,
  type Rechazo,
  TablaRejilla,
  type Trazo,
} from '../../math/textos/tabla-rejilla';
import { comoPaso, di, escala, parteConRaya, ponAnchos } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import { etiqueta, ocultaEtiqueta, type Segmento, trazo } from './capas';
import { estado, ocultaLineas } from './estado';
import { type Geometria, geometria, type Texto, tablaEn } from './geometria';
import { anchosDe } from './pasa';

/** This near to a line, a stroke means it. */
const TOL = 6;
/** A stroke may begin a little outside the table, to paint its edge. */
const FUERA = 10;
/**
 * Least height, in unzoomed pixels, that either row gets after a split.
 */
const ALTO_MIN = 20;
/**
 * A stroke shorter than this in both directions shows no hint while it has no valid plan.
 */
const CORTO = 8;

interface EnCurso extends Trazo {
  r: Texto;
  tabla: HTMLTableElement;
  g: Geometria;
  /** With Alt the pencil takes lines away. */
  alt: boolean;
}

let enCurso: EnCurso | null = null;

type Plan = PlanLapiz | Rechazo;

/** Where what the stroke means will be drawn. */
function segmentoDe({ m, X, Y }: Geometria, plan: Plan): Segmento | null {
  if ('error' in plan) return null;
  if (plan.tipo === 'diagonal') {
    const { f, c, cs, rs } = m.celdas[plan.k]!;
    const [x0, x1, y0, y1] = [X[c]!, X[c + cs]!, Y[f]!, Y[f + rs]!];
    // `db` runs from the top left corner to the bottom right; the other direction, from the bottom
    // left to the top right.
    return plan.dir === 'db' ? [x0, y0, x1, y1] : [x0, y1, x1, y0];
  }
  const { vert } = plan;
  const ks = plan.tipo === 'parte' ? plan.plan.parte : plan.rayas;
  const celdas = ks.map(({ k }) => m.celdas[k]!);
  // An upright line takes its ends from the rows, a flat one from the columns. Cells in rows 1 and
  // 2 without spans give a line from `Y[1]` to `Y[3]`.
  const [G, desde, hasta] = vert
    ? [Y, celdas.map(({ f }) => f), celdas.map(({ f, rs }) => f + rs)]
    : [X, celdas.map(({ c }) => c), celdas.map(({ c, cs }) => c + cs)];
  const [a, b] = [G[Math.min(...desde)]!, G[Math.max(...hasta)]!];
  // A split lies where the plan puts it, which need not be on any line yet; borders lie on the
  // existing line `j`.
  const pos = plan.tipo === 'parte' ? plan.pos : (vert ? X : Y)[plan.j]!;
  return vert ? [pos, a, pos, b] : [a, pos, b, pos];
}

const FLECHA = { db: '↘', ds: '↗' } as const;

function promete(plan: PlanLapiz, alt: boolean): string {
  if (alt) {
    if (plan.tipo === 'parte') return 'Con Alt el lápiz quita rayas: aquí no hay ninguna';
    return plan.tipo === 'diagonal' ? 'Quitar la diagonal' : 'Quitar la raya';
  }
  const formato = ` · ${TORV.TablaDisenno?._describe() ?? ''}`;
  if (plan.tipo === 'diagonal') return `Diagonal ${FLECHA[plan.dir]} en la celda${formato}`;
  if (plan.tipo === 'bordes') return `Pintar la raya${formato}`;
  const n = plan.plan.parte.length;
  return `Partir ${n === 1 ? 'la celda' : `${n} celdas`} en dos ${plan.vert ? 'columnas' : 'filas'}${formato}`;
}

const planDe = ({ g, ...z }: EnCurso): Plan => TablaRejilla.planLapiz(g.m, g.X, g.Y, z, TOL);

function pinta(z: EnCurso): void {
  const { x0, y0, x1, y1, g, alt, r } = z;
  const plan = planDe(z);
  const segmento = segmentoDe(g, plan);
  if ('error' in plan || !segmento) {
    // Without a plan the stroke is shown straight along its longer direction: 30 across and 5 down
    // draws a flat line at `y0`. A tie counts as upright.
    const [dx, dy] = [Math.abs(x1 - x0), Math.abs(y1 - y0)];
    trazo([dx <= dy ? [x0, y0, x0, y1] : [x0, y0, x1, y0]], null, 1, 'tenue');
    if (Math.max(dx, dy) < CORTO) ocultaEtiqueta();
    else etiqueta(x1, y1, 'Sobre un borde lo pinta · dentro de la celda la parte · en diagonal la cruza');
    return;
  }
  // With Alt a split is only drawn faintly, because `lapizSube` will refuse it. Null shows the
  // line in its real style at the sheet's zoom.
  const modo = alt ? (plan.tipo === 'parte' ? 'tenue' : 'borra') : null;
  trazo([segmento], TORV.TablaDisenno?.estilo, escala(r), modo);
  etiqueta(x1, y1, promete(plan, alt));
}

/** The pencil goes down on a table; false when there is none. */
export function lapizBaja(r: Texto, ev: PointerEvent): boolean {
  const tabla = ev.button === 0 ? tablaEn(r, ev.clientX, ev.clientY, FUERA) : null;
  if (!tabla) return false;
  ev.preventDefault();
  ev.stopPropagation();
  const g = geometria(tabla);
  if (!g) return false;
  const [x, y] = [ev.clientX, ev.clientY];
  // The stroke starts with both ends at the same point, so the first `pinta` already has a full
  // set of coordinates.
  enCurso = { r, tabla, g, x0: x, y0: y, x1: x, y1: y, alt: ev.altKey };
  estado.trazando = true;
  pinta(enCurso);
  return true;
}

export function lapizMueve(ev: { clientX: number; clientY: number }): void {
  if (!enCurso) return;
  enCurso.x1 = ev.clientX;
  enCurso.y1 = ev.clientY;
  pinta(enCurso);
}

/** Drops a stroke without applying it. */
export function sueltaLapiz(): EnCurso | null {
  const z = enCurso;
  enCurso = null;
  // Must be cleared before `ocultaLineas`, which leaves the stroke and its label on screen while
  // `trazando` is true.
  estado.trazando = false;
  ocultaLineas();
  return z;
}

/** Splits cells where a line was drawn, and gives the parts the sizes that it left them. */
export function aplicaParte(r: Texto, tabla: HTMLTableElement, g: Geometria, plan: PlanParte): void {
  const k = escala(r);
  // The widths are taken from `g`, the grid before the cut, so that the new column can be put
  // among them below.
  const anchos = anchosDe(g, k);
  parteConRaya(tabla, plan);
  const { nueva, medidas } = plan;
  // With no new line in the grid, or no sizes for it, the cells are split and the widths and
  // heights are left alone.
  if (nueva === null || !medidas) return;
  if (plan.dir === 'v') {
    // The column that was cut gives way to its two parts. At zoom 1, widths 100 and 80 with
    // `nueva` 1 and parts of 60 and 40 become 60, 40 and 80.
    anchos.splice(nueva - 1, 1, medidas[0] / k, medidas[1] / k);
    ponAnchos(tabla, TablaRejilla.porcentajes(anchos));
    return;
  }
  const arriba = g.m.trs[nueva - 1];
  // `g` was measured before the cut, so the lower row is reached as the sibling that follows the
  // upper one.
  const abajo = arriba?.nextElementSibling as HTMLTableRowElement | null | undefined;
  if (!arriba || !abajo) return;
  [arriba, abajo].forEach((tr, i) => {
    // `medidas` are window pixels: 30 at zoom 2 is 15, which is raised to 20.
    tr.style.height = `${Math.max(ALTO_MIN, Math.round(medidas[i]! / k))}px`;
  });
}

function cuentaParte({ dir, parte, ensancha }: PlanParte): string {
  const vert = dir === 'v';
  const partidas = parte.length === 1 ? 'Celda partida' : `${parte.length} celdas partidas`;
  const [una, varias] = vert ? ['arriba o abajo', 'arriba y abajo'] : ['al lado', 'al lado'];
  // `ensancha` counts the neighbours that stay whole, and the message mentions them only when
  // there are some.
  const n = ensancha.length;
  const enteras = n === 0 ? '' : n === 1 ? `; la de ${una} sigue entera` : `; las ${n} de ${varias} siguen enteras`;
  return `${partidas} en dos ${vert ? 'columnas' : 'filas'}${enteras}. Ctrl+Z lo deshace; Esc deja el lápiz.`;
}

/** Carries out a stroke; answers what to tell. */
function aplica({ r, tabla, g, alt }: EnCurso, plan: PlanLapiz): string {
  // `lapizSube` has already returned if this module is absent, which is what the `!` relies on.
  const barra = TORV.TablaDisenno!;
  const formato = barra._describe();
  if (plan.tipo === 'diagonal') {
    barra.ponDiagonal(g.m.els[plan.k]!, plan.dir, alt);
    return alt
      ? 'Diagonal quitada. Ctrl+Z lo deshace.'
      : `Diagonal ${FLECHA[plan.dir]} (${formato}). La quitan el borrador o el lápiz con Alt; Ctrl+Z lo deshace.`;
  }
  if (plan.tipo === 'bordes') {
    for (const { k, lado } of plan.rayas) barra.pintaRaya(tabla, g.m.els[k]!, lado, alt);
    return `${alt ? 'Raya quitada' : `Raya pintada (${formato})`}. Ctrl+Z lo deshace; Esc deja el lápiz.`;
  }
  aplicaParte(r, tabla, g, plan.plan);
  // Cell numbers and lines have changed with the split, so the border of the new line is looked up
  // in a fresh grid; `k` below belongs to `m`, not to `g.m`.
  const ahora = geometria(tabla);
  // the new line is seen also in a table that draws none
  if (ahora) {
    const { m, X, Y } = ahora;
    const rayas = TablaRejilla.bordesEnLinea(m, X, Y, plan.vert, plan.plan.corte, plan.a0, plan.a1);
    for (const { k, lado } of rayas) barra.pintaRaya(tabla, m.els[k]!, lado);
  }
  return cuentaParte(plan.plan);
}

/** The pencil comes up: what the stroke means happens, on the table as it is now. */
export function lapizSube(ev: { altKey: boolean }): void {
  const z = sueltaLapiz();
  const g = z && geometria(z.tabla);
  if (!z || !g || !TORV.TablaDisenno) return;
  // Alt counts if it was held at the press or at the release.
  const final = { ...z, g, alt: z.alt || ev.altKey };
  const plan = planDe(final);
  if ('error' in plan) di(plan.error, 'info');
  else if (plan.tipo === 'parte' && final.alt) {
    // A split is the one plan that has nothing to remove, so with Alt the table isn't touched.
    di('Con Alt el lápiz quita rayas, y ahí no había ninguna. Suelta Alt para partir la celda.', 'info');
  } else {
    let dicho = '';
    // The whole change runs inside one `comoPaso` callback, which also fills `dicho`; the message
    // is told only when that call answers true.
    if (comoPaso(z.r, () => (dicho = aplica(final, plan)))) di(dicho, 'ok');
  }
}
