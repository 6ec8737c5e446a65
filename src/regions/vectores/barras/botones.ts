import { motivoDe } from '../../../kits/comun';
import type { Modelo } from '../../../math/vectores/base/modelo';
import { ajeno, type Modulo, trae } from '../ajenos';
import { avisa } from '../avisa';
import { PLANTILLAS } from '../modelo/plantillas';
import { pideDeHoja } from '../ordenes/anade';
import { copiaTex } from '../ordenes/tikz';
import { acerca, muestraVentana } from '../plano/vista';
import type { VectoresRegion } from '../region';

export interface BotonBarra {
  icono: string;
  titulo: string;
  /** Without it the icon speaks alone. */
  texto?: string;
  /** 0 never leaves the bar; the higher, the sooner it goes into the menu. */
  prio: number;
  /** Only where this version has it. */
  modulo?: Modulo;
  /** Only in the plane. */
  plano?: boolean;
  activo?(r: VectoresRegion): boolean;
  haz(r: VectoresRegion, boton: HTMLElement): void;
}

const cambiaHerramienta = (r: VectoresRegion, t: 'nuevo' | 'mano'): void =>
  r.eligeHerramienta(r.herramienta === t ? 'sel' : t);

async function abre(r: VectoresRegion, boton: HTMLElement, m: 'operar' | 'fisica'): Promise<void> {
  const falla = m === 'operar' ? 'Las operaciones fallaron: ' : 'La física falló: ';
  if (!(await trae(m))) {
    avisa('No se cargó esa parte de los vectores. Recargue la página con red una vez.', 'warn', 7000);
    return;
  }
  try {
    if (m === 'operar') ajeno('VectoresResolver')?.abreMenu(r, boton);
    else ajeno('VectoresFisicaUI')?.abreMenu(r, boton);
  } catch (error) {
    avisa(falla + motivoDe(error), 'bad');
  }
}

const SOLO_PLANO =
  'La física (cuerpo libre, plano inclinado, momento) se dibuja en el plano: pulse «2D» y vuelva a «Física». El momento en el espacio, r × F, está en «Operar» › Producto cruz.';

/** What makes and changes vectors. */
export const PRINCIPAL: readonly BotonBarra[] = [
  { icono: 'fa-plus', titulo: 'Añadir un vector', texto: 'Vector', prio: 0, haz: (r) => void r.agregaVector() },
  {
    icono: 'fa-pen',
    titulo: 'Dibujar un vector: arrastre en el plano de la cola a la punta',
    texto: 'Dibujar',
    prio: 1,
    plano: true,
    activo: (r) => r.herramienta === 'nuevo',
    haz: (r) => cambiaHerramienta(r, 'nuevo'),
  },
  {
    icono: 'fa-book-open',
    titulo: 'Empezar con una plantilla',
    prio: 3,
    plano: true,
    haz: (r, boton) =>
      r._menu(
        boton,
        PLANTILLAS.map((p) => ({ texto: p.nombre, icono: 'fa-solid fa-book-open', fn: () => r.aplicaPlantilla(p.id) })),
      ),
  },
  {
    icono: 'fa-link',
    titulo: 'Dibujar un vector que define la hoja',
    texto: 'De la hoja',
    prio: 3,
    haz: (r) => void pideDeHoja(r),
  },
  {
    icono: 'fa-square-root-variable',
    titulo: 'Sumar, multiplicar y más, dibujado y resuelto en la hoja',
    texto: 'Operar',
    prio: 1,
    modulo: 'operar',
    haz: (r, boton) => void abre(r, boton, 'operar'),
  },
  {
    icono: 'fa-weight-hanging',
    titulo: 'Cuerpo libre, equilibrio, rozamiento y momento',
    texto: 'Física',
    prio: 2,
    modulo: 'fisica',
    haz: (r, boton) => (r.modelo.modo === '3d' ? avisa(SOLO_PLANO, 'info', 8000) : void abre(r, boton, 'fisica')),
  },
  {
    icono: 'fa-copy',
    titulo: 'Copiar el dibujo en TikZ (LaTeX)',
    texto: 'TikZ',
    prio: 4,
    modulo: 'tikz',
    haz: (r) => void copiaTex(r),
  },
];

const enVista = (clave: 'iguales' | 'rejilla' | 'ejes') => (r: VectoresRegion) => r.modelo.vista[clave];

function cuadricula(r: VectoresRegion): void {
  const rejilla = !r.modelo.vista.rejilla;
  r.cambiaVista({ rejilla }, rejilla ? 'Mostrar la cuadrícula' : 'Ocultar la cuadrícula');
}

/** With the grid hidden both appear: fine lines alone say nothing. */
function menor(r: VectoresRegion): void {
  const { rejilla, menor: fina } = r.modelo.vista;
  const ver = !rejilla || fina === false;
  r.cambiaVista(
    { rejilla: true, menor: ver ? undefined : false },
    `${ver ? 'Mostrar' : 'Ocultar'} la cuadrícula menor`,
  );
}

function iguales(r: VectoresRegion): void {
  r._guardaVista({ iguales: !r.modelo.vista.iguales });
  muestraVentana(r);
}

/** How the plane is seen. */
export const VISTA: readonly BotonBarra[] = [
  {
    icono: 'fa-hand',
    titulo: 'Mover el lienzo (o la barra espaciadora)',
    prio: 2,
    activo: (r) => r.herramienta === 'mano',
    haz: (r) => cambiaHerramienta(r, 'mano'),
  },
  { icono: 'fa-magnifying-glass-plus', titulo: 'Acercar', prio: 3, haz: (r) => acerca(r, true) },
  { icono: 'fa-magnifying-glass-minus', titulo: 'Alejar', prio: 3, haz: (r) => acerca(r, false) },
  { icono: 'fa-expand', titulo: 'Encuadrar los vectores', prio: 1, haz: (r) => r.encuadra() },
  { icono: 'fa-rotate-left', titulo: 'Restablecer la vista', prio: 4, haz: (r) => r.plano?.reset() },
  {
    icono: 'fa-equals',
    titulo: 'La misma escala en los dos ejes (1:1)',
    prio: 4,
    activo: enVista('iguales'),
    haz: iguales,
  },
  { icono: 'fa-border-all', titulo: 'Cuadrícula', prio: 5, activo: enVista('rejilla'), haz: cuadricula },
  {
    icono: 'fa-table-cells',
    titulo: 'Cuadrícula menor',
    prio: 6,
    activo: ({ modelo: { vista } }) => vista.rejilla && vista.menor !== false,
    haz: menor,
  },
  {
    icono: 'fa-ruler-combined',
    titulo: 'Ejes con sus números',
    prio: 5,
    activo: enVista('ejes'),
    haz(r) {
      const ejes = !r.modelo.vista.ejes;
      r.cambiaVista({ ejes }, ejes ? 'Mostrar los ejes' : 'Ocultar los ejes');
    },
  },
];

export const MODOS: readonly { modo: Modelo['modo']; texto: string; titulo: string }[] = [
  { modo: '2d', texto: '2D', titulo: 'En el plano' },
  { modo: '3d', texto: '3D', titulo: 'En el espacio' },
];

/** What dragged vectors snap to. */
export const AJUSTES: readonly { valor: string; texto: string; vista: Partial<Modelo['vista']> }[] = [
  { valor: 'xy:1', texto: 'Rejilla 1', vista: { ajusteModo: 'xy', ajuste: 1 } },
  { valor: 'xy:0.5', texto: 'Rejilla 0,5', vista: { ajusteModo: 'xy', ajuste: 0.5 } },
  { valor: 'xy:0', texto: 'Libre', vista: { ajusteModo: 'xy', ajuste: 0 } },
  { valor: 'polar:1', texto: 'Módulo 1 y 5°', vista: { ajusteModo: 'polar', ajuste: 1, ajusteAng: 5 } },
];
