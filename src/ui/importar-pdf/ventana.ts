import type { ServiciosApp } from '../../core/servicios';
import { el } from '../../kits/dom';
import { PdfPaginas } from '../../math/documentos/pdf-paginas';
import type { PdfAbierto } from './lector';
import { pintaVista } from './pinta';

/** Most pages shown as thumbnails. */
const MAXMINI = 60;
const ANCHO_MINI = 130;

export type Eleccion = { que: 'imagenes' | 'texto'; rango: string } | { que: 'recorte'; pagina: number } | null;

interface Ficha {
  k: number;
  caja: HTMLInputElement;
  mini: HTMLElement;
  el: HTMLElement;
}

function ficha(app: ServiciosApp, k: number): Ficha {
  const caja = el('input', { type: 'checkbox' });
  const mini = el('span', { class: 'torv-pdf-mini', 'aria-hidden': 'true' });
  const titulo = `Recortar un trozo de la página ${k} (un ejercicio, una figura)`;
  const tijeras = el(
    'button',
    { type: 'button', class: 'torv-ibtn', title: titulo, 'aria-label': titulo },
    el('i', { class: 'fa-solid fa-scissors', 'aria-hidden': 'true' }),
  );
  tijeras.addEventListener('click', () => app._cierraModal?.(`recorte:${k}`));
  const rotulo = el('label', null, mini, el('span', null, caja, ` Página ${k}`));
  return { k, caja, mini, el: el('div', { class: 'torv-pdf-ficha' }, rotulo, tijeras) };
}

/** The field with the pages and the cards, which say the same. */
function eligePaginas(total: number, fichas: readonly Ficha[]): { campo: HTMLInputElement; fallo: HTMLElement } {
  const campo = el('input', {
    type: 'text',
    class: 'torv-pdf-rango',
    autocomplete: 'off',
    'aria-label': 'Páginas que se traen, por ejemplo 1-3, 5',
    value: total > 1 && total <= 10 ? `1-${total}` : '1',
  });
  const fallo = el('small', { class: 'torv-pdf-fallo', role: 'status' });
  const dice = (error: string): void => {
    fallo.textContent = error;
    campo.setAttribute('aria-invalid', String(error !== ''));
  };
  const lee = (): void => {
    const { paginas, error } = PdfPaginas.leeRango(campo.value, total);
    dice(error);
    for (const f of fichas) f.caja.checked = paginas.includes(f.k);
  };
  campo.addEventListener('input', lee);
  for (const { caja } of fichas) {
    caja.addEventListener('change', () => {
      campo.value = PdfPaginas.escribeRango(fichas.filter((f) => f.caja.checked).map((f) => f.k));
      dice(PdfPaginas.leeRango(campo.value, total).error);
    });
  }
  lee();
  return { campo, fallo };
}

/** Draws the thumbnails one after another while the dialog is open. */
async function miniaturas({ pdf }: PdfAbierto, fichas: readonly Ficha[], abierta: () => boolean): Promise<void> {
  for (const { k, mini } of fichas) {
    if (!abierta()) return;
    try {
      const pagina = await pdf.getPage(k);
      const canvas = await pintaVista(pagina, ANCHO_MINI);
      if (abierta()) mini.replaceChildren(canvas);
      pagina.cleanup();
    } catch (error) {
      console.warn(`miniatura de la página ${k}`, error);
    }
  }
}

/** Asks which pages shall come, and as what. */
export async function ventana(app: ServiciosApp, abierto: PdfAbierto, nombre: string): Promise<Eleccion> {
  const total = abierto.pdf.numPages;
  const fichas = Array.from({ length: Math.min(total, MAXMINI) }, (_, i) => ficha(app, i + 1));
  const { campo, fallo } = eligePaginas(total, fichas);
  const pista = (texto: string): HTMLElement => el('p', { class: 'torv-pista' }, texto);
  const resto = total - fichas.length;
  let abierta = true;
  const dibujadas = miniaturas(abierto, fichas, () => abierta);
  const respuesta = await app.modal({
    title: 'Traer un PDF',
    wide: true,
    body: [
      el('p', null, `«${nombre}» tiene ${total} página${total === 1 ? '' : 's'}. Elige cuáles traer.`),
      pista(
        'Como IMÁGENES: para resolver y escribir encima con el lápiz y los instrumentos (✂ recorta un trozo de una página: un ejercicio, una figura). El TEXTO se puede traer aparte, pero sin sus fórmulas: un PDF no guarda su estructura.',
      ),
      el('label', { class: 'torv-pdf-paginas' }, 'Páginas: ', campo, fallo),
      el(
        'div',
        { class: 'torv-pdf-fichas' },
        fichas.map((f) => f.el),
      ),
      ...(resto > 0 ? [pista(`…y ${resto} páginas más: escríbelas en «Páginas».`)] : []),
    ],
    buttons: [
      { label: 'Cancelar', value: null },
      { label: 'Traer el texto', value: 'texto' },
      { label: 'Traer como imágenes', value: 'imagenes', primary: true },
    ],
  });
  abierta = false;
  // a page that is being drawn can be drawn for nobody else
  await dibujadas;
  const recorte = /^recorte:(\d+)$/.exec(String(respuesta))?.[1];
  if (recorte) return { que: 'recorte', pagina: Number(recorte) };
  return respuesta === 'texto' || respuesta === 'imagenes' ? { que: respuesta, rango: campo.value } : null;
}
