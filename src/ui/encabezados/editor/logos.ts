import type { Logo, Lugar, Zona } from '../../../core/ajenos';
import { acota, motivoDe } from '../../../kits/comun';
import { el, oyentes } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { TORV } from '../../../torv';
import { altoLogo, ponLogos } from '../banda';
import { reduceLogo } from '../logo';
import { reparte } from '../reparto';
import { abierta, type Edicion } from './estado';
import { ponCursor } from './foco';
import { apunta } from './historia';

const { TOPES } = EncabezadoPie;

const fila = (ed: Edicion): HTMLElement => ed.el.querySelector('.torv-hf-fila')!;
const tope = (ed: Edicion): number => Math.max(TOPES.alto.min, (ed.el.offsetHeight || 96) - 4);
const imagen = (ed: Edicion, i: number): HTMLImageElement | null =>
  ed.el.querySelector<HTMLImageElement>(`[data-logo="${i}"]`);

const cambia = (ed: Edicion, logos: Logo[]): void => {
  ed.hf = { ...ed.hf, logos };
};

function ponAlto(ed: Edicion, i: number, alto: number): void {
  const nuevo = acota(Math.round(alto), TOPES.alto.min, tope(ed));
  cambia(
    ed,
    ed.hf.logos.map((logo, k) => (k === i ? { ...logo, alto: nuevo } : logo)),
  );
}

/** What stands beside the texts at the sides, which a long one in the middle leaves alone. */
export function guardaSitio(ed: Edicion): void {
  for (const zona of ['izq', 'der'] as const) {
    const otros = [...ed.zonas[zona].parentElement!.children].filter((hijo) => hijo !== ed.zonas[zona]);
    const ancho = otros.reduce((suma, hijo) => suma + (hijo as HTMLElement).offsetWidth + 8, 90);
    fila(ed).style.setProperty(`--hf-min-${zona}`, `${ancho}px`);
  }
  reparte(fila(ed));
}

/** Shows the logos of the band as they are in the edit. */
export function repintaLogos(): void {
  const { ed } = abierta;
  if (!ed) return;
  ed.el.querySelector('.torv-hf-asa')?.remove();
  ponLogos(fila(ed), ed.hf, ed.lugar, ed.el.offsetHeight || 96);
  guardaSitio(ed);
  if (ed.logoSel !== null) eligeLogo(ed.logoSel);
}

function arrastra(ed: Edicion, i: number, asa: HTMLElement, ev: PointerEvent): void {
  ev.preventDefault();
  ev.stopPropagation();
  const img = imagen(ed, i);
  if (!img) return;
  const escala = img.getBoundingClientRect().height / img.offsetHeight || 1;
  const alto = altoLogo(ed.hf.logos[i]!, tope(ed) + 4);
  const vida = oyentes();
  vida.en(
    document,
    'pointermove',
    (otro) => {
      ponAlto(ed, i, alto + (otro.clientY - ev.clientY) / escala);
      img.style.height = `${ed.hf.logos[i]!.alto}px`;
      coloca(img, asa);
    },
    { capture: true },
  );
  const termina = (): void => {
    vida.termina();
    repintaLogos();
    apunta(false);
  };
  vida.en(document, 'pointerup', termina, { capture: true });
  vida.en(document, 'pointercancel', termina, { capture: true });
}

/** The handle lies over the lower right corner. */
function coloca(img: HTMLElement, asa: HTMLElement): void {
  asa.style.left = `${img.offsetLeft + img.offsetWidth - 6}px`;
  asa.style.top = `${img.offsetTop + img.offsetHeight - 6}px`;
}

function quitaLogo(ed: Edicion, i: number): void {
  cambia(
    ed,
    ed.hf.logos.filter((_, k) => k !== i),
  );
  ed.logoSel = null;
  repintaLogos();
  apunta(false);
  ponCursor(ed.ultima ?? ed.zonas.izq);
}

function teclas(ed: Edicion, i: number, ev: KeyboardEvent): void {
  const paso = ev.shiftKey && ev.key.startsWith('Arrow') ? 10 : 2;
  const sube = ev.key === 'ArrowUp' || ev.key === '+';
  if (ev.ctrlKey || ev.metaKey || ev.altKey) return;
  if (sube || ev.key === 'ArrowDown' || ev.key === '-') {
    ponAlto(ed, i, altoLogo(ed.hf.logos[i]!, tope(ed) + 4) + (sube ? paso : -paso));
    repintaLogos();
    apunta(false);
  } else if (ev.key === 'Delete' || ev.key === 'Backspace') quitaLogo(ed, i);
  else if (ev.key === 'Escape' || ev.key === 'Enter') {
    eligeLogo(null);
    ponCursor(ed.ultima ?? ed.zonas.izq);
  } else return;
  ev.preventDefault();
  ev.stopPropagation();
}

/** Frames a logo, which then takes the keys; null frames none. */
function eligeLogo(i: number | null): void {
  const { ed } = abierta;
  if (!ed) return;
  for (const img of ed.el.querySelectorAll('.torv-hf-logo.is-elegido')) img.classList.remove('is-elegido');
  ed.el.querySelector('.torv-hf-asa')?.remove();
  const img = i !== null && ed.hf.logos[i] ? imagen(ed, i) : null;
  ed.logoSel = img ? i : null;
  if (!img || i === null) return;
  img.classList.add('is-elegido');
  img.tabIndex = -1;
  img.title = 'Logo: arrastre la esquina o use ↑ ↓ para cambiar su alto; Supr lo quita';
  img.onkeydown = (ev) => teclas(ed, i, ev);
  const asa = el('span', {
    class: 'torv-hf-asa torv-no-imprime',
    title: 'Arrastre para cambiar el alto del logo',
    'aria-hidden': 'true',
    onpointerdown: (ev) => arrastra(ed, i, asa, ev),
  });
  fila(ed).append(asa);
  coloca(img, asa);
  // a new picture has no width yet
  img.onload = () => coloca(img, asa);
  img.focus({ preventScroll: true });
}

const avisa = (texto: string, ms = 4500): false => {
  TORV.App?.toast(texto, { tipo: 'warn', ms });
  return false;
};

/** Reads a picture file and puts it in a zone; false, with a notice, when it cannot be a logo. */
export async function anadeLogo(file: File, donde: { lugar: Lugar; zona: Zona }): Promise<boolean> {
  const { ed } = abierta;
  if (!ed) return false;
  if (ed.hf.logos.length >= TOPES.logos) {
    return avisa(`Caben ${TOPES.logos} logos como mucho: quite uno antes (elíjalo y pulse Supr).`);
  }
  let src: string;
  try {
    src = await reduceLogo(file);
  } catch (error) {
    return avisa(motivoDe(error), 5000);
  }
  if (abierta.ed !== ed) return false;
  const logo = EncabezadoPie.logoLimpio({ src, ...donde, alto: Math.min(40, tope(ed) - 4), lado: 'antes' });
  if (!logo) return false;
  const logos = [...ed.hf.logos, logo];
  if (logos.reduce((peso, uno) => peso + uno.src.length, 0) > TOPES.logosTotal) {
    return avisa('Los logos ya ocupan mucho: quite uno o use una imagen más pequeña.');
  }
  cambia(ed, logos);
  repintaLogos();
  apunta(false);
  eligeLogo(logos.length - 1);
  return true;
}

const conArchivos = ({ dataTransfer }: DragEvent): boolean => !!dataTransfer?.types.includes('Files');

/** A press chooses a logo, and a picture dropped on the band becomes one. */
export function enlazaLogos(ed: Edicion): void {
  const { vida, el: banda } = ed;
  vida.en(
    banda,
    'pointerdown',
    (ev) => {
      const blanco = ev.target as HTMLElement;
      if (blanco.closest('.torv-hf-asa')) return;
      const img = blanco.closest<HTMLElement>('.torv-hf-logo');
      if (img) ev.preventDefault();
      eligeLogo(img ? Number(img.dataset.logo) : null);
    },
    { capture: true },
  );
  // the press of a mouse would give the focus to the zone below
  vida.en(
    banda,
    'mousedown',
    (ev) => (ev.target as HTMLElement).closest('.torv-hf-logo, .torv-hf-asa') && ev.preventDefault(),
  );
  vida.en(banda, 'dragover', (ev) => {
    if (!conArchivos(ev)) return;
    ev.preventDefault();
    ev.stopPropagation();
    ev.dataTransfer!.dropEffect = 'copy';
    banda.classList.add('is-soltar');
  });
  vida.en(banda, 'dragleave', () => banda.classList.remove('is-soltar'));
  vida.en(
    banda,
    'drop',
    (ev) => {
      banda.classList.remove('is-soltar');
      const file = ev.dataTransfer?.files[0];
      if (!file) return;
      ev.preventDefault();
      ev.stopPropagation();
      const { left, width } = banda.getBoundingClientRect();
      const x = (ev.clientX - left) / Math.max(1, width);
      void anadeLogo(file, { lugar: ed.lugar, zona: x < 1 / 3 ? 'izq' : x > 2 / 3 ? 'der' : 'centro' });
    },
    { capture: true },
  );
}
