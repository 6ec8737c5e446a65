/*
 * Edits what the bands say: the text of each zone, the author, and the two options about first and
 * even pages. A zone with formatted text shows a sample in place of its field, and is edited in
 * the sheet or stripped of its format. The field focused last is remembered here, so that the
 * chips know where to write. Changes go to the draft with the scope 'textos', which leaves the
 * gallery as it is.
 */
import type { Lugar, Zona } from '../../../core/ajenos';
import { el, escribeEnCampo, icono, sinFoco } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { CAMPOS } from '../editor/barra';
import { NOMBRE_LUGAR, NOMBRE_ZONA } from '../franjas';
import { pintaTrozos } from '../letras';
import { casilla, rotulado, seccion } from './comun';
import type { Borrador, Seccion } from './estado';

const { ZONAS, TOPE_TEXTO } = EncabezadoPie;

export interface EnHoja {
  lugar: Lugar;
  zona: Zona;
}

/**
 * One zone of one band. Its field is exposed because the chips write into it and check whether it
 * is hidden.
 */
interface Celda {
  el: HTMLElement;
  campo: HTMLInputElement;
  pinta(): void;
}

function celda(b: Borrador, lugar: Lugar, zona: Zona, edita: (donde: EnHoja) => void): Celda {
  const nombre = NOMBRE_ZONA[zona];
  const campo = el('input', {
    type: 'text',
    class: 'torv-campo',
    maxlength: TOPE_TEXTO,
    placeholder: nombre,
    aria: { label: `${NOMBRE_LUGAR[lugar]}, ${nombre.toLowerCase()}` },
    // Only this zone changes; the other zones of the band are copied over.
    oninput: () => b.pon({ [lugar]: { ...b.hf[lugar], [zona]: campo.value } }, 'textos'),
  });
  const muestra = el('span', { class: 'torv-hfm-rico-t' });
  const sinFormato = (): void => {
    // Takes the zone out of a copy of the formatted texts. The plain text, kept apart in the
    // draft, is not touched.
    const { [zona]: _, ...resto } = b.hf.rico[lugar];
    b.pon({ rico: { ...b.hf.rico, [lugar]: resto } }, 'textos');
    // After b.pon, whose repaint shows the field again: a hidden field cannot take the focus.
    campo.focus();
  };
  const rico = el(
    'div',
    { class: 'torv-hfm-rico' },
    muestra,
    el(
      'button',
      {
        type: 'button',
        class: 'torv-btn is-sm',
        title:
          'Editar con formato en la hoja: cierra esta ventana (aplicando) y abre la franja para escribir con negrita, color, letra…',
        // Hands over the place; the dialog then closes, saves the draft and opens that zone in the
        // sheet.
        onclick: () => edita({ lugar, zona }),
      },
      'Editar en la hoja',
    ),
    el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn is-sm',
        title: 'Dejar esta zona sin formato (las letras se quedan)',
        aria: { label: 'Quitar el formato de esta zona' },
        onclick: sinFormato,
      },
      icono('fa-solid fa-text-slash'),
    ),
  );
  return {
    el: el('div', { class: 'torv-hfm-celda' }, campo, rico),
    campo,
    // Formatted pieces win over plain text, and just one of the two boxes is visible. A field with
    // the focus is not written to, or the caret could jump while somebody types.
    pinta() {
      const trozos = b.hf.rico[lugar][zona];
      rico.hidden = !trozos;
      campo.hidden = !!trozos;
      if (trozos) {
        pintaTrozos(muestra, trozos);
        muestra.style.fontFamily = EncabezadoPie.letraCss(b.hf.letra);
      } else if (document.activeElement !== campo) campo.value = b.hf[lugar][zona];
    },
  };
}

/** What each band says, with the fields that every page fills in. */
export function textos(b: Borrador, edita: (donde: EnHoja) => void): Seccion {
  const filas = (['enc', 'pie'] as const).map((lugar) => ({
    lugar,
    celdas: ZONAS.map((zona) => celda(b, lugar, zona, edita)),
  }));
  const celdas = filas.flatMap((f) => f.celdas);
  // Starts at the first field, so that a chip works before any field has had the focus.
  let ultimo = celdas[0]!.campo;
  for (const { campo } of celdas) {
    campo.addEventListener('focus', () => {
      ultimo = campo;
    });
  }
  const chips = CAMPOS.map(([campo, que]) => {
    const pon = (): void => {
      // The remembered field may have been hidden since by formatted text. The first visible one
      // then takes its place, and if all are hidden the chip does nothing.
      const libre = ultimo.hidden ? celdas.find((c) => !c.campo.hidden)?.campo : ultimo;
      if (libre) escribeEnCampo(libre, campo);
    };
    return el('button', { type: 'button', class: 'torv-chip is-mono', title: `Poner ${que}`, onclick: pon }, campo);
  });
  const autor = el('input', {
    type: 'text',
    class: 'torv-campo',
    maxlength: 120,
    placeholder: 'Lo que muestra {autor}',
    aria: { label: 'Autor' },
    oninput: () => b.pon({ autor: autor.value }, 'textos'),
  });
  const primera = casilla('Primera página distinta: sin encabezado ni pie', (si) => b.pon({ primera: si }, 'textos'));
  const espejo = casilla('Páginas pares en espejo: izquierda y derecha se cambian', (si) =>
    b.pon({ espejo: si }, 'textos'),
  );
  return {
    el: seccion(
      'Textos',
      filas.map(({ lugar, celdas: suyas }) =>
        rotulado(
          NOMBRE_LUGAR[lugar],
          el(
            'div',
            { class: 'torv-hfm-zonas' },
            suyas.map((c) => c.el),
          ),
        ),
      ),
      rotulado('Campos', sinFoco(el('div', { class: 'torv-chips' }, chips))),
      rotulado('Autor', autor),
      primera.el,
      espejo.el,
    ),
    pinta() {
      for (const c of celdas) c.pinta();
      // Left alone while it has the focus, as the zones' fields are.
      if (document.activeElement !== autor) autor.value = b.hf.autor;
      primera.pinta(b.hf.primera);
      espejo.pinta(b.hf.espejo);
    },
  };
}
