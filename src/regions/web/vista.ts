/*
 * Builds the DOM of an embedded web page: an address bar, the iframe with its empty-state hint and
 * cover, and a foot. It decides nothing itself: presses call the actions passed in, and the
 * returned handles let the caller fill and show the parts. The bar and the foot are not children
 * of the body, so the caller has to place all three.
 */
import { el, marco } from '../../kits/dom';
import { type Capa, creaCapa } from '../base/incrustada';
import { boton, icono } from '../base/piezas';

/** The parts of an embedded page, from the address bar down. */
export interface Vista {
  barra: HTMLElement;
  campo: HTMLInputElement;
  ejemplos: HTMLButtonElement;
  cuerpo: HTMLElement;
  marco: HTMLIFrameElement;
  vacia: HTMLElement;
  alternativa: HTMLElement;
  papel: HTMLElement;
  capa: Capa;
  pie: HTMLElement;
}

/**
 * What the view asks of its owner. Some of these are handed over as bare functions, so an
 * implementation must not rely on `this`.
 */
export interface AccionesWeb {
  /**
   * Gets the field's text raw, neither trimmed nor checked.
   */
  toma(texto: string): void;
  recarga(): void;
  abreAparte(): void;
  ejemplos(boton: HTMLElement): void;
  elegida(): boolean;
}

/** No dialogs: one in a loop would block the whole program. */
const SANDBOX =
  'allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-presentation';
const PERMISOS =
  'fullscreen; autoplay; clipboard-write; encrypted-media; picture-in-picture; accelerometer; gyroscope; web-share';

const campoDireccion = (): HTMLInputElement =>
  el('input', {
    type: 'url',
    'aria-label': 'Dirección de la página',
    placeholder: 'https://…  (YouTube, GeoGebra, PhET, Desmos, Drive, un cuaderno…)',
    spellcheck: 'false',
    autocomplete: 'off',
  });

export function construyeVista(a: AccionesWeb): Vista {
  const campo = campoDireccion();
  // The callback can name its own button because it runs on a click, after the constant is set.
  const ejemplos = boton('fa-solid fa-wand-magic-sparkles', 'Ejemplos de sitios que se dejan incrustar', () =>
    a.ejemplos(ejemplos),
  );
  const barra = el(
    'div',
    { class: 'torv-inc-barra torv-no-imprime' },
    icono('fa-solid fa-globe'),
    campo,
    boton('fa-solid fa-arrow-right', 'Ir a la dirección', () => a.toma(campo.value)),
    boton('fa-solid fa-rotate-right', 'Recargar la página', a.recarga),
    boton('fa-solid fa-arrow-up-right-from-square', 'Abrir en una pestaña aparte', a.abreAparte),
    ejemplos,
  );
  // A press here is for the address, not for the region on the sheet.
  barra.addEventListener('pointerdown', (ev) => {
    // A press on the bar's bare background still bubbles up; one on the field, an icon or a button
    // stops here.
    if (ev.target !== barra) ev.stopPropagation();
  });
  // `a.elegida` goes in uncalled, since whether the region is chosen changes after this runs.
  const pagina = marco({
    titulo: '',
    sandbox: SANDBOX,
    permisos: PERMISOS,
    referente: 'strict-origin-when-cross-origin',
    vale: a.elegida,
    clase: 'torv-inc-marco',
  });
  const vacia = el(
    'div',
    { class: 'torv-web-vacia torv-no-imprime' },
    icono('fa-solid fa-globe'),
    el(
      'p',
      null,
      'Pega una dirección arriba: un vídeo de YouTube, una simulación de PhET o GeoGebra, una gráfica de Desmos, un documento de Drive, un cuaderno…',
    ),
    el('small', null, 'El botón de la varita trae ejemplos que sí se dejan incrustar.'),
  );
  const capa = creaCapa('Haz clic para elegir la región; elegida, la página responde al ratón');
  const vista = {
    barra,
    campo,
    ejemplos,
    marco: pagina,
    vacia,
    alternativa: el('div', { class: 'torv-web-otra' }),
    papel: el('div', { class: 'torv-inc-papel' }),
    capa,
    pie: el('div', { class: 'torv-inc-pie torv-no-imprime', hidden: true }),
  };
  const cuerpo = el('div', { class: 'torv-inc-cuerpo' }, pagina, vacia, vista.alternativa, vista.papel, capa.el);
  return { ...vista, cuerpo };
}
