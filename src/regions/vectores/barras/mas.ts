import type { ModoPlano } from '../../../kits/plano/tipos';
import { avisa } from '../avisa';
import type { VectoresRegion } from '../region';
import type { ItemMenu } from '../tipos';

/** The heading of what only the menu of the view has. */
export const MAS_DE_LA_VISTA = 'Más de la vista';

const SI = 'fa-solid fa-check';
const NO = 'fa-regular fa-circle';

const marca = (n: HTMLElement): string | undefined => {
  const estado = n.getAttribute('aria-pressed') ?? n.getAttribute('aria-checked');
  return estado === null ? (n.querySelector('i')?.className ?? undefined) : estado === 'true' ? SI : NO;
};

function deItem(n: HTMLElement): ItemMenu[] {
  const nombre = n.dataset.nombre || n.textContent?.trim() || n.title;
  if (n instanceof HTMLSelectElement) {
    return [...n.options].map((o) => ({
      grupo: nombre,
      texto: o.text,
      icono: o.selected ? SI : NO,
      fn() {
        n.value = o.value;
        n.dispatchEvent(new Event('change'));
      },
    }));
  }
  return [{ grupo: 'No caben en la barra', texto: nombre, icono: marca(n), titulo: n.title, fn: () => n.click() }];
}

const MODOS: readonly { modo: ModoPlano; texto: string; icono: string; titulo?: string; aviso?: string }[] = [
  {
    modo: 'zoom',
    texto: 'Zoom con un rectángulo',
    icono: 'fa-solid fa-crop-simple',
    titulo: 'Arrastre un rectángulo sobre el plano y se acerca a él',
    aviso:
      'Arrastre un rectángulo sobre el plano y se acercará a él. Para volver a mover el lienzo: Esc o «⋯ › Mover el lienzo».',
  },
  {
    modo: 'escx',
    texto: 'Estirar el eje x arrastrando',
    icono: 'fa-solid fa-arrows-left-right',
    titulo: 'Arrastre a lo ancho para estirar o encoger SOLO el eje x (también sobre la regla de abajo)',
    aviso:
      'Arrastre a lo ancho: se estira solo el eje x (también se puede sobre la regla de abajo). Esc vuelve a mover el lienzo; «1:1» devuelve los ejes iguales.',
  },
  {
    modo: 'escy',
    texto: 'Estirar el eje y arrastrando',
    icono: 'fa-solid fa-arrows-up-down',
    titulo: 'Arrastre a lo alto para estirar o encoger SOLO el eje y (también sobre la regla de la izquierda)',
    aviso:
      'Arrastre a lo alto: se estira solo el eje y (también se puede sobre la regla de la izquierda). Esc vuelve a mover el lienzo; «1:1» devuelve los ejes iguales.',
  },
  { modo: 'pan', texto: 'Mover el lienzo (volver)', icono: 'fa-solid fa-hand' },
];

function deVista(r: VectoresRegion): ItemMenu[] {
  const actual = r.plano?.getMode() ?? 'pan';
  return MODOS.filter(({ modo }) => modo !== 'pan' || actual !== 'pan').map(
    ({ modo, texto, icono, titulo, aviso }) => ({
      grupo: MAS_DE_LA_VISTA,
      texto,
      icono: actual === modo ? SI : icono,
      titulo,
      fn() {
        r.eligeHerramienta('sel');
        r.plano?.setMode(modo);
        if (aviso) avisa(aviso, 'info', 5000);
      },
    }),
  );
}

/** What a bar could not show, each entry pressing the real button, and what only this menu has. */
export function menuMas(r: VectoresRegion, barra: HTMLElement, deLaVista: boolean): ItemMenu[] {
  const fuera = ([...barra.children] as HTMLElement[]).filter((n) => n.dataset.fuera).flatMap(deItem);
  const propios = barra === r._esp?.barra ? r._esp.itemsMas() : deLaVista ? deVista(r) : [];
  const todos = [...fuera, ...propios];
  return todos.length ? todos : [{ texto: 'Todo cabe en la barra', fn: () => {} }];
}
