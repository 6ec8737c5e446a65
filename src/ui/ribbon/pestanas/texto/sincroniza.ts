import type { RegionTexto } from '../../../../core/ajenos';
import { TORV } from '../../../../torv';
import type { CintaPropia } from '../../tipos';
import { textoConCursor } from './region';

/** The page's editing command is on at the caret. */
function activa(orden: string): boolean {
  try {
    return document.queryCommandState(orden);
  } catch {
    return false;
  }
}

/** The named style of the paragraph that holds the caret. */
function estiloEnCursor(r: RegionTexto): string {
  const inicio = getSelection()?.anchorNode ?? null;
  const elemento = inicio instanceof Element ? inicio : inicio?.parentElement;
  const parrafo = elemento?.closest('[class*="torv-st-"]');
  if (!parrafo || !r.cuerpo.contains(parrafo)) return '';
  return [...parrafo.classList].find((c) => /^torv-st-[a-z0-9]+$/.test(c)) ?? '';
}

function pon(lista: HTMLSelectElement, valor: string): void {
  if (lista.value !== valor && [...lista.options].some((o) => o.value === valor)) lista.value = valor;
}

/** Shows the format at the caret; with the caret elsewhere, none. */
export function syncTexto(cinta: CintaPropia): void {
  const { texto } = cinta.ctl;
  if (!texto) return;
  const r = textoConCursor(cinta);
  for (const [orden, boton] of Object.entries(texto.ordenes)) cinta._toggle(boton, !!r && activa(orden));
  const fuente = (r && TORV.TextKit?.fuenteEnCursor(r)) || { familia: '', tamano: '' };
  texto.familia.value = fuente.familia;
  pon(texto.tamano, fuente.tamano);
  pon(texto.estilo, r ? estiloEnCursor(r) : '');
}
