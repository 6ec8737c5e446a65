import { svgDibujo, valueText } from '../../core/evaluador/muestra';
import { isDibujo, isQuantity } from '../../core/evaluador/valores';
import type { Resultado } from '../../core/grafo/tipos';
import { Units } from '../../core/unidades';
import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { TORV } from '../../torv';
import { pintaError } from './error';
import { HUECO_TEXTO } from './limpieza';
import { textoMatriz } from './matriz-definida';
import { icono } from './piezas';
import { pintaSimbolico } from './simbolico';
import type { RegionFormula } from './tipos';
import { pintaBotonUnidad } from './unidad-destino';

const MAX_SUAVE = 70;
/** Something still to be written, not a fault. */
const FALTA = 'Falta la expresión';

function limpia(r: RegionFormula): void {
  const { pill } = r;
  pill.className = 'torv-result';
  pill.removeAttribute('title');
  pill.removeAttribute('tabindex');
  pill.hidden = false;
  pill.replaceChildren();
  for (const n of r.body!.querySelectorAll('.torv-result-uni, .torv-result-acc, .torv-pasos')) n.remove();
}

function esconde(r: RegionFormula): void {
  r.pill.hidden = true;
}

/** While the user types, what is not finished yet never flashes red. */
function suave(r: RegionFormula, motivo: string, conTexto: boolean): void {
  const corto = motivo.replace(/\s+/g, ' ');
  const texto = corto.length > MAX_SUAVE ? `${corto.slice(0, MAX_SUAVE - 2)}…` : corto;
  r.pill.classList.add('is-soft');
  r.pill.title = motivo;
  r.pill.textContent = conTexto ? `… ${texto}` : '…';
}

function pendiente(r: RegionFormula, texto: string, titulo = texto): void {
  r.pill.classList.add('is-pendiente');
  r.pill.title = titulo;
  r.pill.append(icono('fa-pen'), el('span', null, texto));
}

function errorDeLectura(r: RegionFormula, motivo: string): void {
  if (r.editing || r.latex.trim() === '') suave(r, motivo, false);
  else if (motivo.includes(FALTA)) pendiente(r, 'escribe aquí el valor', motivo);
  else if (motivo === HUECO_TEXTO) pendiente(r, 'faltan huecos por llenar', motivo);
  else pintaError(r, motivo);
}

function errorDeCuenta(r: RegionFormula, res: Resultado): void {
  const motivo = res.error!;
  if (motivo.includes(FALTA) && !r.editing) pendiente(r, 'escribe aquí el valor', motivo);
  else if (r.editing) suave(r, motivo, !TORV.AutoUnidades?.abierta());
  else pintaError(r, motivo, Boolean(res.dependencyError));
}

function valor(r: RegionFormula, res: Resultado): void {
  const { pill } = r;
  pill.title = res.display!.texto;
  if (res.value && isDibujo(res.value)) {
    pill.classList.add('es-dibujo');
    // The drawing is our own markup: every name in it went through the escaping of the writer.
    pill.innerHTML = svgDibujo(res.value, { sig: 6 });
    requestAnimationFrame(() => r.doc.apartaDebajo(r));
    return;
  }
  if (!tex(pill, res.display!.latex)) pill.textContent = res.display!.texto;
  if (res.value && isQuantity(res.value)) pintaBotonUnidad(r, res.value);
}

const deNombre = (nombre: string, que: string): string =>
  `«${nombre}» queda ${que} para todo lo que está más abajo en la hoja`;

function definicion(r: RegionFormula, res: Resultado): void {
  const v = res.value!;
  const nombre = [res.writes].flat().join(', ');
  const matriz = textoMatriz(v, r.formato);
  let texto = matriz?.texto ?? '';
  try {
    if (!matriz) texto = valueText(v, { sig: 6, ...r.formato });
  } catch {
    // a value without text shows nothing
  }
  if (!texto) {
    esconde(r);
    return;
  }
  const magnitud = isQuantity(v) && !v.isDimensionless() ? Units.familiaDe(v.dim) || Units.dimName(v.dim) : '';
  const conMagnitud = magnitud && magnitud !== 'sin dimensión' ? ` · ${magnitud}` : '';
  const nota = matriz?.nota ?? '';
  r.pill.classList.add('is-define');
  r.pill.title = matriz?.corto
    ? `${deNombre(nombre, 'definida')}: ${texto}${nota}`
    : `${deNombre(nombre, 'definido con este valor')}.${nota}`;
  r.pill.append(icono('fa-check'), el('span', null, (matriz?.corto ?? texto) + conMagnitud));
}

/** Paints the result from the region's state; the first case that applies ends it. */
export function pinta(r: RegionFormula): void {
  if (!r.pill) return;
  limpia(r);
  const res = r.lastResult;
  if (r.parseError) errorDeLectura(r, r.parseError);
  else if (!res) esconde(r);
  else if (res.error) errorDeCuenta(r, res);
  else if (res.needsSymbolic) pintaSimbolico(r);
  else if (res.display) valor(r, res);
  else if (res.writes && res.value) definicion(r, res);
  else esconde(r);
}
