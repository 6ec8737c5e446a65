import { esPapel, vigilaAspecto } from '../../../kits/dom';
import { Cuadros, type Pintura } from '../../../math/textos/cuadros';
import { sigueElCambio } from '../cursor';
import type { TextRegion } from '../region';
import { adorno, construye, type Partes } from './elementos';
import { pintaTitulo } from './titulo';

interface Puesto {
  partes: Partes;
  clases: string[];
  vars: string[];
  tintas: string[];
  numero: number;
}

/** The boxes that are painted now; most texts have none. */
const puestos = new WeakMap<TextRegion, Puesto>();

const deNoche = (): boolean => !esPapel() && document.documentElement.dataset.theme === 'dark';

/** The boxes on the page, which are painted anew when the theme changes and for paper. */
const vistos = new Set<TextRegion>();
let noche: boolean | undefined;

function sigueAlTema(r: TextRegion): void {
  if (noche === undefined) {
    vigilaAspecto(() => {
      if (noche === deNoche()) return;
      noche = deNoche();
      for (const uno of vistos) {
        if (uno.el?.isConnected) pintaCuadro(uno);
        else vistos.delete(uno);
      }
    });
    noche = deNoche();
  }
  vistos.add(r);
}

/** Moves the text in the page; the caret stays in it. */
function mueve(r: TextRegion, hace: () => void): void {
  const escribe = r.cuerpo.contains(document.activeElement);
  r._muda = true;
  sigueElCambio(r.cuerpo, () => {
    hace();
    if (escribe) r.cuerpo.focus({ preventScroll: true });
  });
  r._muda = false;
}

function despinta(r: TextRegion, { clases, vars, tintas }: Puesto): void {
  r.el!.classList.remove(...clases);
  for (const v of vars) r.el!.style.removeProperty(v);
  for (const t of tintas) r.ui.env.style.removeProperty(t);
  delete r.ui.env.dataset.theme;
}

function quita(r: TextRegion, puesto: Puesto): void {
  const { caja } = puesto.partes;
  mueve(r, () => caja.replaceWith(r.ui.env));
  despinta(r, puesto);
  r.el!.classList.remove('cq-tit-vacio');
  puestos.delete(r);
  vistos.delete(r);
}

function pon(r: TextRegion): Puesto {
  const partes = construye(r);
  mueve(r, () => {
    r.ui.env.before(partes.caja);
    partes.fin.before(r.ui.env);
  });
  const puesto = { partes, clases: [], vars: [], tintas: [], numero: 0 };
  puestos.set(r, puesto);
  return puesto;
}

const DE_MARCO = ['border-style', 'border-width', 'border-color', 'border-radius', 'background', 'padding'];

/** The box is the frame: that of the region, which older versions show, stays away. */
function quitaMarco(el: HTMLElement): void {
  for (const p of DE_MARCO) el.style.removeProperty(p);
  el.classList.remove('tiene-marco', 'tiene-fondo');
  delete el.dataset.theme;
}

function viste(r: TextRegion, puesto: Puesto, { clases, vars, tinta, tema }: Pintura): void {
  const { env } = r.ui;
  r.el!.classList.add(...clases);
  for (const [nombre, valor] of Object.entries(vars)) r.el!.style.setProperty(nombre, valor);
  // a colour that the user gave the text is handed down from the region
  const tintas = r.style.color ? [] : Object.entries(tinta);
  if (tintas.length > 0) env.dataset.theme = tema;
  for (const [nombre, valor] of tintas) env.style.setProperty(nombre, valor);
  Object.assign(puesto, { clases, vars: Object.keys(vars), tintas: tintas.map(([nombre]) => nombre) });
}

/** Draws the box that the record has, or takes the last one down. */
export function pintaCuadro(r: TextRegion): void {
  if (!r.el || !r.ui) return;
  const antes = puestos.get(r);
  if (!r.cuadro) {
    if (antes) quita(r, antes);
    return;
  }
  const puesto = antes ?? pon(r);
  sigueAlTema(r);
  const pintura = Cuadros.css(r.cuadro, deNoche());
  despinta(r, puesto);
  quitaMarco(r.el);
  viste(r, puesto, pintura);
  const { fin, deco } = puesto.partes;
  fin.textContent = pintura.fin;
  fin.hidden = !pintura.fin;
  deco.replaceChildren(...adorno(pintura));
  pintaTitulo(r, puesto.partes, puesto.numero);
}

export function pintaTituloCuadro(r: TextRegion, numero?: number): void {
  const puesto = puestos.get(r);
  if (!puesto) return;
  puesto.numero = numero ?? puesto.numero;
  pintaTitulo(r, puesto.partes, puesto.numero);
}

/** The title line in words: «Teorema 2. De Bolzano»; nothing for a text without one. */
export function tituloEnClaro(r: TextRegion): string {
  const puesto = puestos.get(r);
  if (!puesto || r.cuadro?.verTitulo === false) return '';
  return `${puesto.partes.rot.textContent} ${r.cuadro?.titulo ?? ''}`.trim();
}
