import { type CategoriaEmojis, type Emoji, Emojis } from '../../../datos/emojis';
import { conDedo, el, prefs, sinFoco } from '../../../kits/dom';
import { FUENTE_EMOJI } from '../../../math/dibujo/trazos';
import { marca } from '../piezas';

const CLAVE = 'torv-emojis';
const SIN_BANDERAS =
  'Este equipo no dibuja las banderas con emojis (Windows no las trae: saldrían dos letras, como «CO»). En una tableta o un celular sí se ven. Para una bandera en Windows, dibújala con el rectángulo y el relleno.';
const DE_SELLO =
  'Sin marcar, el emoji se pone en el centro del papel y queda elegido para moverlo, escalarlo o girarlo. Marcado, se arrastra en el papel tantas veces como haga falta (Esc para terminar).';

let banderasOK: boolean | null = null;

/** Many desktop systems draw a flag as two plain letters: it is tried once. */
function soportaBanderas(): boolean {
  if (banderasOK !== null) return banderasOK;
  const lienzo = el('canvas', { width: 24, height: 24 }).getContext('2d', { willReadFrequently: true });
  if (!lienzo) return (banderasOK = true);
  lienzo.font = `18px ${FUENTE_EMOJI}`;
  lienzo.textBaseline = 'top';
  lienzo.fillText('🇨🇴', 0, 0);
  const { data } = lienzo.getImageData(0, 0, 24, 24);
  banderasOK = false;
  for (let i = 0; i < data.length && !banderasOK; i += 4) {
    const [r, g, b, a] = data.subarray(i, i + 4) as unknown as [number, number, number, number];
    banderasOK = a > 60 && Math.max(r, g, b) - Math.min(r, g, b) > 40;
  }
  return banderasOK;
}

export interface OpcionesSelector {
  sinSello?: boolean;
  alElegir(ch: string, sello: boolean): void;
}

const recientes = (): Emoji[] =>
  Emojis.anadeReciente(prefs.leeDatos(CLAVE), '').map(
    (ch) => Emojis.busca(ch) ?? { ch, n: 'Emoji', k: '', cat: '', _q: '' },
  );

/** A search, a tab for each category and the emojis, one button each. */
export function selectorEmojis({ sinSello, alElegir }: OpcionesSelector): { el: HTMLElement; enfoca(): void } {
  const sello = el('input', { type: 'checkbox' });
  const titulo = el('p', { class: 'torv-dib-mcab' });
  const rejilla = el('div', { class: 'torv-emo-rejilla', role: 'group', aria: { label: 'Emojis' } });
  const elige = (ch: string): void => {
    prefs.guardaDatos(CLAVE, Emojis.anadeReciente(prefs.leeDatos(CLAVE), ch));
    alElegir(ch, sello.checked);
  };
  const boton = ({ ch, n }: Emoji): HTMLElement =>
    sinFoco(el('button', { type: 'button', title: n, 'aria-label': n, onclick: () => elige(ch) }, ch));
  const muestra = (rotulo: string, lista: readonly Emoji[], nota: string): void => {
    titulo.textContent = rotulo;
    rejilla.replaceChildren(...(lista.length > 0 ? lista.map(boton) : [el('p', { class: 'torv-vacio' }, nota)]));
    rejilla.scrollTop = 0;
  };

  const pestanas = new Map<CategoriaEmojis | null, HTMLElement>();
  let actual: CategoriaEmojis | null = null;
  const ensena = (cat: CategoriaEmojis | null): void => {
    actual = cat;
    for (const [c, b] of pestanas) marca(b, c === cat);
    if (!cat) muestra('Recientes', recientes(), 'Aquí salen los últimos que pongas.');
    else muestra(cat.nombre, cat.banderas && !soportaBanderas() ? [] : cat.lista, SIN_BANDERAS);
  };
  const inicio = (): CategoriaEmojis | null => (recientes().length > 0 ? null : Emojis.CATEGORIAS[0]!);

  let buscaba = false;
  const busca = (): void => {
    const q = campo.value.trim();
    if (!q) {
      ensena(buscaba ? inicio() : actual);
      buscaba = false;
      return;
    }
    buscaba = true;
    for (const b of pestanas.values()) marca(b, false);
    const halla = Emojis.buscar(q, 80).filter((e) => e.cat !== 'banderas' || soportaBanderas());
    muestra(
      halla.length > 0 ? `Resultados para «${q}»` : `Nada se llama «${q}»`,
      halla,
      'Prueba con otra palabra: átomo, imán, planeta, flecha, cara…',
    );
  };
  const campo = el('input', {
    ...{ type: 'search', class: 'torv-campo torv-emo-busca', autocomplete: 'off', spellcheck: 'false' },
    ...{ placeholder: 'Buscar: átomo, Tierra, imán, corazón…', 'aria-label': 'Buscar un emoji' },
    oninput: busca,
    onkeydown(ev) {
      ev.stopPropagation();
      if (ev.key !== 'Enter') return;
      ev.preventDefault();
      rejilla.querySelector('button')?.click();
    },
  });
  const pestana = (cat: CategoriaEmojis | null, nombre: string, cara: string | HTMLElement): HTMLElement => {
    const abre = (): void => {
      campo.value = '';
      buscaba = false;
      ensena(cat);
    };
    const b = sinFoco(
      el('button', { type: 'button', class: 'torv-ibtn', title: nombre, 'aria-label': nombre, onclick: abre }, cara),
    );
    pestanas.set(cat, b);
    return b;
  };
  const caja = el(
    'div',
    { class: 'torv-emo' },
    campo,
    el(
      'div',
      { class: 'torv-emo-tabs' },
      pestana(null, 'Recientes', el('i', { class: 'fa-regular fa-clock', 'aria-hidden': 'true' })),
      Emojis.CATEGORIAS.map((c) => pestana(c, c.nombre, c.icono)),
    ),
    titulo,
    rejilla,
    !sinSello &&
      el(
        'label',
        { class: 'torv-opcion', title: DE_SELLO },
        sello,
        'Sello: arrastrar en el papel, del tamaño que quiera',
      ),
  );
  ensena(inicio());
  // a keyboard on the screen would cover the emojis
  return { el: caja, enfoca: () => void (conDedo() || setTimeout(() => campo.focus())) };
}
