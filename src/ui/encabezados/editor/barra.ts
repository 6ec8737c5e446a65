import type { Lugar } from '../../../core/ajenos';
import { acota } from '../../../kits/comun';
import { el, eligeArchivo, icono, ventanaLibre } from '../../../kits/dom';
import { SelectorLetra } from '../../../kits/selector-letra';
import { FAMILIAS } from '../../../regions/text/catalogo';
import { TORV } from '../../../torv';
import { abrePaleta } from '../colores';
import { margenes, NOMBRE_LUGAR } from '../franjas';
import { TIPOS_LOGO } from '../logo';
import { cierra } from './cierra';
import { inserta } from './escribe';
import { abierta, type Edicion, type Sitio } from './estado';
import { aSymbol, formato, type Orden, pasoTam, TAMANOS } from './formato';
import { zonaDe } from './historia';
import { anadeLogo } from './logos';
import { dondeSel } from './refleja';

/** Fields, and what each shows. */
export const CAMPOS: readonly (readonly [campo: string, que: string])[] = [
  ['{página}', 'el número de esta página'],
  ['{páginas}', 'el total de páginas'],
  ['{título}', 'el título de la hoja'],
  ['{fecha}', 'la fecha de hoy'],
  ['{autor}', 'el autor (se escribe en «Diseño y más opciones…»)'],
];

const boton = (titulo: string, hace: (ev: MouseEvent) => void, ...dentro: (Node | string)[]): HTMLButtonElement =>
  el(
    'button',
    {
      type: 'button',
      class: dentro.some((d) => typeof d === 'string') ? 'torv-btn is-tenue is-sm' : 'torv-ibtn is-sm',
      title: titulo,
      aria: { label: titulo },
      onclick: hace,
    },
    dentro,
  );

const marca = (titulo: string, clase: string, orden: Orden): HTMLButtonElement =>
  boton(titulo, () => formato(orden), icono(`fa-solid ${clase}`));

const bajo = (nodo: HTMLElement): [number, number] => {
  const { left, bottom } = nodo.getBoundingClientRect();
  return [left, bottom + 4];
};

/** Runs an order where the user was when its menu opened: the menu takes the focus, and the caret with it. */
function recuerda(): (orden: Orden) => void {
  const sitio: Sitio | null = dondeSel();
  return (orden) => formato(orden, sitio);
}

function color(titulo: string, ninguno: string, clase: string, clave: 'c' | 'fondo', raya: HTMLElement): HTMLElement {
  const nodo = boton(
    titulo,
    () => {
      const aplica = recuerda();
      abrePaleta(nodo, titulo, ninguno, (valor) => aplica({ [clave]: valor }));
    },
    el('span', { class: 'torv-hf-tinta' }, icono(`fa-solid ${clase}`), raya),
  );
  return nodo;
}

function letra(): HTMLButtonElement {
  const esAccion = (valor: string): boolean => FAMILIAS.some(([v, , , , , , accion]) => v === valor && accion);
  let sitio: Sitio | null = null;
  return SelectorLetra.crea({
    opciones: FAMILIAS,
    rotulo: 'Letra…',
    aria: 'Letra',
    alAbrir: () => {
      sitio = dondeSel();
    },
    alElegir: (valor) => (esAccion(valor) ? aSymbol(sitio) : formato({ f: valor || null }, sitio)),
  });
}

function tamano(actual: HTMLElement): HTMLButtonElement {
  const nodo = boton(
    'Tamaño de la letra',
    () => {
      const aplica = recuerda();
      const puesto = actual.textContent?.replace(',', '.');
      const opciones = TAMANOS.map((z) => ({
        label: `${z} px`,
        icon: `fa-solid ${String(z) === puesto ? 'fa-check' : 'fa-text-height'}`,
        run: () => aplica({ z }),
      }));
      const deFranja = { label: 'El de la franja', icon: 'fa-solid fa-rotate-left', run: () => aplica({ z: null }) };
      TORV.App?.menu([...opciones, { sep: true }, deFranja], ...bajo(nodo));
    },
    icono('fa-solid fa-text-height'),
    actual,
  );
  nodo.classList.add('torv-hf-tam');
  return nodo;
}

function logo(): HTMLElement {
  const elige = (): void =>
    eligeArchivo(TIPOS_LOGO, (file) => {
      const { ed } = abierta;
      return ed && anadeLogo(file, { lugar: ed.lugar, zona: zonaDe(ed, ed.ultima) ?? 'izq' });
    });
  const titulo = 'Poner un logo en esta franja (también se puede soltar una imagen encima)';
  return boton(titulo, elige, icono('fa-solid fa-image'), 'Logo');
}

function salidas(lugar: Lugar): HTMLElement[] {
  const numero = boton(
    'Dónde va el número y en qué formato',
    () => {
      const donde = bajo(numero);
      cierra();
      TORV.Encabezados?.menuNumero(...donde);
    },
    icono('fa-solid fa-list-ol'),
    'Número de página',
  );
  const diseno = boton(
    'Diseños, color, letra, logos, portada distinta…',
    () => {
      cierra();
      TORV.Encabezados?.abrir({ zona: lugar });
    },
    icono('fa-solid fa-palette'),
    'Diseño…',
  );
  return [numero, diseno];
}

const cerrar = (): HTMLElement => {
  const nodo = boton(
    'Guardar y volver al cuerpo de la hoja (Intro o Esc)',
    () => cierra(),
    icono('fa-solid fa-check'),
    'Cerrar',
  );
  nodo.classList.add('torv-hf-cerrar');
  return nodo;
};

const campo = ([texto, que]: (typeof CAMPOS)[number]): HTMLElement => {
  const nodo = boton(`Poner ${que} donde está el cursor`, () => inserta(texto), texto);
  nodo.classList.add('torv-hf-campo');
  return nodo;
};

const grupo = (...hijos: (HTMLElement | null)[]): HTMLElement => el('div', { class: 'torv-hf-grupo' }, hijos);

/** The small toolbar beside the band that is being written in. */
export function barra(lugar: Lugar): Pick<Edicion, 'barra' | 'botones'> {
  const titulo = lugar === 'enc' ? 'Escribir en el encabezado' : 'Escribir en el pie de página';
  const marcas = {
    b: marca('Negrita (Ctrl+N o Ctrl+B)', 'fa-bold', 'b'),
    i: marca('Cursiva (Ctrl+K o Ctrl+I)', 'fa-italic', 'i'),
    u: marca('Subrayado (Ctrl+S o Ctrl+U)', 'fa-underline', 'u'),
    s: marca('Tachado', 'fa-strikethrough', 's'),
    sup: marca('Superíndice (Ctrl+Mayús++)', 'fa-superscript', 'sup'),
    sub: marca('Subíndice (Ctrl+=)', 'fa-subscript', 'sub'),
  };
  const cBar = el('span', { class: 'torv-hf-raya' });
  const fondoBar = el('span', { class: 'torv-hf-raya' });
  const tam = el('span', null, '12');
  const suLetra = letra();
  const nodo = el(
    'div',
    { class: 'torv-popover torv-hf-barra', role: 'toolbar', aria: { label: titulo } },
    el(
      'div',
      { class: 'torv-hf-linea' },
      el('strong', null, NOMBRE_LUGAR[lugar], el('small', null, ' · igual en todas las páginas')),
      grupo(...Object.values(marcas)),
      grupo(
        color('Color de la letra', 'Automático', 'fa-font', 'c', cBar),
        color('Resaltado', 'Sin resaltado', 'fa-highlighter', 'fondo', fondoBar),
      ),
      grupo(
        suLetra,
        tamano(tam),
        boton('Letra más pequeña', () => pasoTam(-1), icono('fa-solid fa-minus')),
        boton('Letra más grande', () => pasoTam(1), icono('fa-solid fa-plus')),
        marca('Quitar el formato (Ctrl+Espacio)', 'fa-text-slash', 'quitar'),
      ),
    ),
    el('div', { class: 'torv-hf-linea' }, grupo(...CAMPOS.map(campo)), grupo(logo(), ...salidas(lugar)), cerrar()),
  );
  const para = (ev: Event): void => ev.stopPropagation();
  nodo.addEventListener('pointerdown', para);
  nodo.addEventListener('mousedown', (ev) => {
    ev.stopPropagation();
    if (!(ev.target instanceof HTMLInputElement)) ev.preventDefault();
  });
  return { barra: nodo, botones: { ...marcas, cBar, fondoBar, letra: suLetra, tam } };
}

const HUECO = 6;

/** Beside the band, and always inside the window: its buttons keep their size whatever the zoom. */
export function colocaBarra(): void {
  const { ed } = abierta;
  if (!ed) return;
  const r = ed.el.getBoundingClientRect();
  const { w, h } = ventanaLibre();
  const { offsetWidth: bw, offsetHeight: bh } = ed.barra;
  const [debajo, encima] = [r.bottom + HUECO, r.top - bh - HUECO];
  const cabeDebajo = debajo + bh <= h - HUECO;
  const y = ed.lugar === 'enc' ? (cabeDebajo ? debajo : encima) : encima >= HUECO ? encima : debajo;
  const x = r.left + Math.max(0, margenes().izq - 8) * ed.hoja.zoom;
  ed.barra.style.left = `${Math.round(acota(x, HUECO, Math.max(HUECO, w - bw - HUECO)))}px`;
  ed.barra.style.top = `${Math.round(acota(y, HUECO, Math.max(HUECO, h - bh - HUECO)))}px`;
}
