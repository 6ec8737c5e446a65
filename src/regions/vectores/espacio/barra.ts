import { el } from '../../../kits/dom';
import { acomodaBarra } from '../barras/acomoda';
import { AJUSTES } from '../barras/botones';
import { boton, botonMas, CLASE_BARRA, hazAjuste, hueco } from '../barras/construye';
import { MAS_DE_LA_VISTA, menuMas } from '../barras/mas';
import type { ItemMenu } from '../tipos';
import type { VistaEspacio } from './espacio';
import { bxa, manoDerecha, opCruz } from './ordenes';
import { aplicaPlantilla, PLANTILLAS } from './plantillas';

interface Boton {
  icono: string;
  titulo: string;
  texto?: string;
  prio: number;
  /** Only beside a cross product. */
  cruz?: boolean;
  activo?(e: VistaEspacio): boolean;
  haz(e: VistaEspacio, nodo: HTMLElement): void;
}

const paralela = ({ esc, r }: VistaEspacio): boolean =>
  (esc?.getVista().tipo ?? r.modelo.vista3d?.tipo ?? 'ortografica') === 'ortografica';

const VISTAS = [
  ['iso', 'Vista oblicua', 'cube'],
  ['xy', 'Desde arriba: plano xy', 'square'],
  ['xz', 'De frente: plano xz', 'square'],
  ['yz', 'De perfil: plano yz', 'square'],
] as const;

const menu =
  (items: (e: VistaEspacio) => ItemMenu[]) =>
  (e: VistaEspacio, nodo: HTMLElement): void =>
    e.r._menu(nodo, items(e));

const ZOOM = 1.25;
const acerca = ({ esc }: VistaEspacio, f: number): void => {
  const { ancho, alto } = esc!.getVista();
  esc!.zoom(f, ancho / 2, alto / 2);
};

const BOTONES: readonly Boton[] = [
  {
    icono: 'fa-book-open',
    titulo: 'Empezar con una figura en el espacio',
    texto: 'Figuras',
    prio: 3,
    haz: menu((e) =>
      PLANTILLAS.map(({ id, nombre, titulo }) => ({
        texto: nombre,
        titulo,
        icono: 'fa-solid fa-book-open',
        fn: () => void aplicaPlantilla(e, id),
      })),
    ),
  },
  {
    icono: 'fa-rotate',
    titulo: 'Girar la escena, también sobre los vectores',
    texto: 'Girar',
    prio: 2,
    activo: (e) => e.herr === 'girar',
    haz: (e) => e.eligeHerramienta('girar'),
  },
  {
    icono: 'fa-up-down-left-right',
    titulo: 'Desplazar la escena como una hoja',
    prio: 3,
    activo: (e) => e.herr === 'desplazar',
    haz: (e) => e.eligeHerramienta('desplazar'),
  },
  { icono: 'fa-magnifying-glass-plus', titulo: 'Acercar', prio: 5, haz: (e) => acerca(e, ZOOM) },
  { icono: 'fa-magnifying-glass-minus', titulo: 'Alejar', prio: 5, haz: (e) => acerca(e, 1 / ZOOM) },
  { icono: 'fa-expand', titulo: 'Encuadrar los vectores', prio: 1, haz: (e) => e.encuadra() },
  {
    icono: 'fa-cube',
    titulo: 'Mirar de frente, de perfil o desde arriba',
    prio: 3,
    haz: menu((e) =>
      VISTAS.map(([id, texto, icono]) => ({
        texto,
        icono: `fa-solid fa-${icono}`,
        fn: () => void e.esc?.preset(id),
      })),
    ),
  },
  {
    icono: 'fa-grip-lines',
    titulo: 'Proyección paralela, sin perspectiva',
    prio: 4,
    activo: paralela,
    haz(e) {
      e.esc?.setVista({ tipo: paralela(e) ? 'perspectiva' : 'ortografica' });
      e.alDia();
    },
  },
  {
    icono: 'fa-crosshairs',
    titulo: 'El centro de la vista',
    prio: 5,
    activo: (e) => e.centro.abierto(),
    haz: (e) => e.centro.alterna(),
  },
  {
    icono: 'fa-hand',
    titulo: 'La regla de la mano derecha, de un vector hacia el otro',
    texto: 'Mano',
    prio: 2,
    cruz: true,
    activo: (e) => e.mano.size > 0,
    haz: manoDerecha,
  },
  {
    icono: 'fa-right-left',
    titulo: 'Invertir el orden del producto cruz: b×a = −a×b',
    texto: 'b×a',
    prio: 2,
    cruz: true,
    haz: bxa,
  },
];

export interface Barra {
  el: HTMLElement;
  /** True when it has to be fitted again. */
  alDia(): boolean;
  acomoda(): void;
  itemsMas(): ItemMenu[];
}

/** How tips move: two buttons of which one is on. */
function hazMover(e: VistaEspacio): { el: HTMLElement; alDia(): void } {
  const modos = [
    { modo: 'plano', texto: 'Plano', title: 'Las puntas se mueven en su plano horizontal (z fija)' },
    { modo: 'z', texto: 'Eje z', title: 'Las puntas suben y bajan (x, y fijas)' },
  ] as const;
  const nodos = modos.map(({ modo, texto, title }) =>
    el('button', { type: 'button', role: 'radio', title, onclick: () => e.modoMover(modo) }, texto),
  );
  const grupo = { class: 'torv-segmento torv-vec-modos', role: 'radiogroup', 'aria-label': 'Cómo se mueve una punta' };
  return {
    el: el('div', { ...grupo, dataset: { prio: 1 } }, nodos),
    alDia() {
      for (const [i, n] of nodos.entries()) n.setAttribute('aria-checked', String(modos[i]!.modo === e.mover));
    },
  };
}

/** The bar over the scene. */
export function construyeBarra(e: VistaEspacio): Barra {
  const { r } = e;
  const nodos = BOTONES.map((b) => boton(b.icono, b.titulo, (yo) => b.haz(e, yo), b.texto, b.prio));
  const mover = hazMover(e);
  const ajuste = hazAjuste(
    r,
    AJUSTES.filter((a) => a.vista.ajusteModo === 'xy'),
  );
  const mas = botonMas((barra, yo) => r._menu(yo, menuMas(r, barra, false)));
  const barra = el(
    'div',
    { class: CLASE_BARRA, role: 'toolbar', 'aria-label': 'Vista del espacio' },
    mover.el,
    nodos,
    hueco(),
    ajuste.el,
    mas,
  );
  let conCruz: boolean | null = null;
  return {
    el: barra,
    acomoda: () => void acomodaBarra(barra, mas),
    alDia() {
      const antes = conCruz;
      conCruz = !!opCruz(e);
      for (const [i, b] of BOTONES.entries()) {
        if (b.activo) nodos[i]!.setAttribute('aria-pressed', String(b.activo(e)));
        if (b.cruz) nodos[i]!.classList.toggle('es-de-otro-modo', !conCruz);
      }
      mover.alDia();
      ajuste.alDia();
      return conCruz !== antes;
    },
    itemsMas() {
      const { rejilla, ejes } = r.modelo.vista;
      const marca = (si: boolean): string => (si ? 'fa-solid fa-check' : 'fa-regular fa-circle');
      const ver = (clave: 'rejilla' | 'ejes', que: string, si: boolean): ItemMenu => ({
        grupo: MAS_DE_LA_VISTA,
        texto: que,
        icono: marca(si),
        fn: () => r.cambiaVista({ [clave]: !si }, `${si ? 'Ocultar' : 'Mostrar'} ${que.toLowerCase()}`),
      });
      return [ver('rejilla', 'La cuadrícula', rejilla), ver('ejes', 'Los ejes', ejes)];
    },
  };
}
