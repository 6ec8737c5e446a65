import { sitioDe } from '../../../core/documento/ocupado';
import { soportes } from '../../../core/documento/recoloca';
import type { Caja, Documento, Region } from '../../../core/documento/tipos';
import { paginas } from '../../../regions/base/filas/pon';
import { reparte } from '../../../regions/base/filas/reparte';
import { TORV } from '../../../torv';
import type { HojaEjemplo, Tramo } from '../tipos';
import { planAcomodo } from './plan';

const ANCHO_MINIMO = 700;
/** Between a region and what it wrote below. */
const AIRE = 18;
const MEDIO_PIXEL = 0.5;

/** It stays on the page of what it announces. */
const esTitulo = ({ html, cuadro }: Region['data']): boolean =>
  /^<h\d/.test(String(html ?? '')) || (cuadro as { tipo?: string } | null | undefined)?.tipo === 'ejemplo';

/** Regions by how far they have to go. Nothing of it is an edit: no step, and the sheet stays as saved as it was. */
function mueve(doc: Documento, viajes: readonly (readonly [r: Region, dx: number, dy: number])[]): void {
  const hechos = viajes.filter(([, dx, dy]) => Math.abs(dx) > MEDIO_PIXEL || Math.abs(dy) > MEDIO_PIXEL);
  doc.recoloca(
    hechos.map(([r, dx, dy]) => ({ id: r.id, x: r.x + dx, y: r.y + dy })),
    { callado: true },
  );
}

/** How far its answer has come is told in the room that others leave; they make room for the answer itself. */
const cajaDe = (r: Region): Caja => (r.aunCalcula ? sitioDe(r) : r.bounds());

/** Takes every region clear of what stands above it. What lies on others on purpose goes with them. */
function acomoda(doc: Documento): void {
  const sueloDe = soportes(doc);
  const sueltas = [...doc.regions.values()].filter((r) => r.el?.isConnected && !r.calco && !sueloDe(r));
  const plan = planAcomodo(sueltas.map((r) => ({ ...cajaDe(r), id: r.id })));
  mueve(
    doc,
    plan.map(({ id, x, y, x0, y0 }) => [doc.regions.get(id)!, x - x0, y - y0]),
  );
}

/** Packs what a region wrote below itself with the sizes that it has now; no line straddles a page. */
function acomodaFilas(doc: Documento, { trasDe, filas }: Tramo): void {
  const base = doc.regions.get(trasDe)?.bounds();
  if (!base) return;
  const hay = filas
    .map((fila) => fila.flatMap((id) => doc.regions.get(id) ?? []).filter((r) => r.el?.isConnected))
    .filter((fila) => fila.length > 0);
  const medidas = hay.map((fila) => fila.map((r) => ({ ...r.bounds(), titulo: esTitulo(r.data) })));
  const { sitios } = reparte(medidas, {
    x: base.x,
    y: base.y + base.h + AIRE,
    ancho: Math.max(ANCHO_MINIMO, base.w),
    // with the room that is kept from a page's end, no line has to be moved again
    paginas: { ...paginas(doc), bandas: true },
  });
  const cajas = medidas.flat();
  mueve(
    doc,
    hay.flat().map((r, i) => [r, sitios[i]!.x - cajas[i]!.x, sitios[i]!.y - cajas[i]!.y]),
  );
}

/** Lays out an example sheet with the real sizes of its regions. */
export function acomodaHoja(doc: Documento, { tramos = [], encajar }: HojaEjemplo): void {
  acomoda(doc);
  for (const tramo of tramos) acomodaFilas(doc, tramo);
  if (encajar) TORV.Encabezados?.encajar(doc, { callado: true });
}
