import { GEOGEBRA } from '../../datos/sitios';
import { el, marco } from '../../kits/dom';
import { type Capa, creaCapa } from '../base/incrustada';
import { boton, icono } from '../base/piezas';

export interface Vista {
  barra: HTMLElement;
  nombre: HTMLElement;
  cuerpo: HTMLElement;
  marco: HTMLIFrameElement;
  elige: HTMLElement;
  aviso: HTMLElement;
  papel: HTMLElement;
  capa: Capa;
  pie: HTMLElement;
}

export interface AccionesGeoGebra {
  enlaza(): void;
  abreOtra(): void;
  descarga(): void;
  abreAparte(): void;
  recarga(): void;
  elegida(): boolean;
}

/** GeoGebra's own loader makes a frame and reads it, so its page keeps its origin, which is not the sheet's. */
const SANDBOX = 'allow-scripts allow-same-origin allow-downloads allow-forms';
const VENTANAS = ' allow-popups allow-popups-to-escape-sandbox';

/**
 * A window that a construction opened at its page's address could read what the program stored there, if somebody used it
 * under that name. Browsers cut the tie between both where this page is isolated or the frame has no credentials;
 * elsewhere it opens none.
 */
const sueltaVentanas = (): boolean => crossOriginIsolated || 'credentialless' in HTMLIFrameElement.prototype;
const sitio = GEOGEBRA.nombre;

export function construyeVista(a: AccionesGeoGebra): Vista {
  const nombre = el('b', { class: 'torv-ggb-nombre' });
  const enlaza = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-tenue is-sm',
      title:
        'Enlazar con la hoja: publicar objetos de GeoGebra como variables, o mover GeoGebra con variables de la hoja',
      onclick: a.enlaza,
    },
    icono('fa-solid fa-link'),
    ' enlazar',
  );
  const barra = el(
    'div',
    { class: 'torv-inc-barra torv-ggb-barra torv-no-imprime' },
    icono('fa-solid fa-shapes'),
    nombre,
    el(
      'span',
      { class: 'torv-ggb-red', title: `GeoGebra se descarga de ${sitio}: necesita internet` },
      icono('fa-solid fa-wifi'),
      ' necesita internet',
    ),
    el('span', { class: 'torv-ggb-flex' }),
    enlaza,
    boton('fa-regular fa-folder-open', 'Abrir otra cosa: un .ggb, un GeoGebra en blanco o un enlace', a.abreOtra),
    boton('fa-solid fa-download', 'Guardar la construcción como archivo .ggb (se abre con GeoGebra)', a.descarga),
    boton('fa-solid fa-arrow-up-right-from-square', `Abrir en ${sitio}, en una pestaña aparte`, a.abreAparte),
    boton('fa-solid fa-rotate-right', 'Recargar GeoGebra', a.recarga),
  );
  barra.addEventListener('pointerdown', (ev) => {
    if ((ev.target as Element).closest('button')) ev.stopPropagation();
  });
  const v: Omit<Vista, 'cuerpo'> = {
    barra,
    nombre,
    marco: marco({
      titulo: 'GeoGebra',
      sandbox: SANDBOX + (sueltaVentanas() ? VENTANAS : ''),
      permisos: 'fullscreen; clipboard-write',
      referente: 'no-referrer',
      vale: a.elegida,
      clase: 'torv-inc-marco torv-ggb-marco',
    }),
    elige: el('div', { class: 'torv-ggb-elige torv-no-imprime' }),
    aviso: el('div', { class: 'torv-ggb-aviso torv-no-imprime', hidden: true }),
    papel: el('div', { class: 'torv-inc-papel torv-ggb-papel' }),
    capa: creaCapa('Haz clic para elegir la región; elegida, GeoGebra responde al ratón'),
    pie: el('div', { class: 'torv-inc-pie torv-ggb-pie torv-no-imprime', hidden: true }),
  };
  const cuerpo = el('div', { class: 'torv-inc-cuerpo' }, v.marco, v.elige, v.papel, v.capa.el, v.aviso);
  return { ...v, cuerpo };
}

export interface Eleccion {
  archivo(): void;
  enlace(texto: string): void;
  /** Something was typed or pasted. */
  escribe(texto: string): void;
  app(id: string): void;
}

/** What an empty region asks: a file, a published material, or something to build in. */
export function panelEleccion(
  apps: readonly { id: string; nombre: string; desc: string; icono: string }[],
  a: Eleccion,
) {
  const campo = el('input', {
    type: 'url',
    'aria-label': `Enlace de ${sitio}`,
    placeholder: `https://www.${sitio}/m/…`,
    spellcheck: 'false',
    autocomplete: 'off',
    oninput: () => a.escribe(campo.value),
    onkeydown(ev) {
      ev.stopPropagation();
      if (ev.key === 'Enter' && !ev.isComposing) a.enlace(campo.value);
    },
  });
  const principal = (clase: string, texto: string, run: () => void): HTMLElement =>
    el('button', { type: 'button', class: 'torv-btn is-primary', onclick: run }, icono(clase), ` ${texto}`);
  const fichas = el(
    'div',
    { class: 'torv-ggb-fichas' },
    el(
      'div',
      null,
      el('b', null, 'Un archivo .ggb'),
      el('small', null, 'Una construcción o simulación hecha en GeoGebra. También puedes arrastrarlo a la hoja.'),
      principal('fa-regular fa-folder-open', 'Abrir archivo…', a.archivo),
    ),
    el(
      'div',
      null,
      el('b', null, `Un enlace de ${sitio}`),
      el('small', null, `Pega la dirección de un material publicado (${sitio}/m/…).`),
      el(
        'span',
        null,
        campo,
        principal('fa-solid fa-arrow-right', 'Abrir', () => a.enlace(campo.value)),
      ),
    ),
  );
  fichas.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  return [
    el('h3', null, icono('fa-solid fa-shapes'), ' ¿Qué quieres ver aquí?'),
    fichas,
    el('p', null, 'O un GeoGebra en blanco, para construir aquí mismo:'),
    el(
      'div',
      { class: 'torv-ggb-apps' },
      apps.map(({ id, nombre, desc, icono: dibujo }) =>
        el(
          'button',
          { type: 'button', class: 'torv-tarjeta', title: desc, onclick: () => a.app(id) },
          icono(dibujo),
          el('b', null, nombre),
          el('small', null, desc),
        ),
      ),
    ),
    el(
      'small',
      null,
      icono('fa-solid fa-wifi'),
      ` GeoGebra se descarga de ${sitio}: hace falta internet. La construcción se guarda en la hoja; sin conexión se ve su última foto.`,
    ),
  ];
}
