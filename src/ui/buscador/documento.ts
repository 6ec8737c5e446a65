import type { EntradaIndice } from '../../core/cinta';
import { llano } from '../../core/comun/llano';
import { abrevia } from '../../core/comun/texto';
import { Document, tituloTipo } from '../../core/documento';
import type { Region } from '../../core/documento/tipos';
import type { Definicion } from '../../core/grafo/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { valorDicho } from '../../math/formulas/texfmt/coma';
import { junta } from './fuentes';

const nombreTipo = (tipo: string): string => (tipo.startsWith('lab-') ? 'Laboratorio' : tituloTipo(tipo));

const DESTELLO = 1400;

/** Shows a region: chosen alone, in view and glowing for a moment. */
function va(app: ServiciosApp, r: Region): void {
  app.doc.select([r.id]);
  app.sheet.scrollToRegion(r);
  r.el?.classList.add('torv-destello');
  setTimeout(() => r.el?.classList.remove('torv-destello'), DESTELLO);
}

function valorDe(d: Definicion): string {
  if (d.error) return 'da error';
  try {
    return d.value === undefined ? '' : valorDicho(d.value, 5);
  } catch {
    return '';
  }
}

/** Every name of the sheet, once, with its value. */
function variables(app: ServiciosApp): EntradaIndice[] {
  const vistas = new Set<string>();
  return app.doc.graph.definitions().flatMap((d) => {
    if (!d.name || vistas.has(d.name)) return [];
    vistas.add(d.name);
    const region = app.doc.regions.get(d.id);
    if (!region) return [];
    const valor = valorDe(d);
    return {
      q: junta('variable', d.name, valor),
      rot: junta(d.name),
      ali: '',
      rotulo: valor ? `${d.name} = ${abrevia(valor, 40)}` : d.name,
      desc: 'Variable de este documento',
      area: 'En este documento',
      abrir: () => va(app, region),
    };
  });
}

/** Enough to find a region by; one picture holds megabytes. */
const MUESTRA = 400;
const SIN_PALABRAS = new Set(['id', 'type', 'style']);

/** The texts that a record holds, up to a length. */
function textosDe(valor: unknown, quedan = MUESTRA): string {
  if (typeof valor === 'string') return valor.startsWith('data:') ? '' : valor.slice(0, quedan);
  if (typeof valor !== 'object' || valor === null) return '';
  let todo = '';
  const partes = Array.isArray(valor) ? valor.slice(0, MUESTRA) : valor;
  for (const [clave, v] of Object.entries(partes)) {
    if (todo.length >= quedan) break;
    const suyo = SIN_PALABRAS.has(clave) ? '' : textosDe(v, quedan - todo.length);
    if (suyo) todo += `${suyo} `;
  }
  return todo;
}

function diceDe(r: Region): readonly [nombre: string, buscable: string] {
  const dicho = Document.tarjetaDe(r.type)?.dice?.(r.data);
  if (dicho !== undefined) return typeof dicho === 'string' ? [dicho, dicho] : dicho;
  const tipo = nombreTipo(r.type);
  return [tipo, `${tipo} ${llano(textosDe(r.data))}`];
}

const regiones = (app: ServiciosApp): EntradaIndice[] =>
  [...app.doc.regions.values()].flatMap((r) => {
    const [nombre, buscable] = diceDe(r);
    if (!buscable.trim()) return [];
    const tipo = nombreTipo(r.type);
    return {
      q: junta(tipo, buscable),
      rot: junta(nombre),
      ali: junta(tipo),
      rotulo: nombre === tipo ? tipo : `${tipo}: ${abrevia(nombre, 60)}`,
      desc: 'En este documento · clic para ir allí',
      area: 'En este documento',
      abrir: () => va(app, r),
    };
  });

/** What the open sheet holds: its names with their values, then its regions with what they say. */
export const documento = (app: ServiciosApp): EntradaIndice[] => [...variables(app), ...regiones(app)];
