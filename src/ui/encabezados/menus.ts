import type { Hf, Lugar } from '../../core/ajenos';
import type { OpcionMenu } from '../../core/documento/tipos';
import type { VistaHoja } from '../../core/servicios';
import { acota } from '../../kits/comun';
import { EncabezadoPie } from '../../math/textos/encabezado-pie';
import { TORV } from '../../torv';
import { editar } from './editor/abre';
import { hfDe, paginaEn } from './franjas';
import { guarda, sinPaginas } from './guarda';

/** The page that the user looks at: the one in the middle of the window. */
export function kVisible(hoja: VistaHoja): number {
  const { left, top, height } = hoja.els.canvas.getBoundingClientRect();
  const medio = hoja.paperPoint({ clientX: left, clientY: top + height / 2 });
  return acota(paginaEn(hoja, medio), 0, hoja.pages - 1);
}

const abre = (zona: Lugar | 'num') => (): void => TORV.Encabezados?.abrir({ zona });

/** Writing in a band, its designs, and taking both bands away. */
export function menuZona(hoja: VistaHoja, lugar: Lugar, x: number, y: number): void {
  const quitar: OpcionMenu = {
    label: 'Quitar el encabezado y el pie',
    icon: 'fa-solid fa-eraser',
    run: () => guarda(null, 'Quitar encabezado y pie'),
  };
  hoja.app.menu(
    [
      {
        label: lugar === 'pie' ? 'Escribir en el pie de página' : 'Escribir en el encabezado',
        icon: 'fa-solid fa-i-cursor',
        run: () => void (sinPaginas(hoja) || editar(hoja, lugar, kVisible(hoja), 'izq')),
      },
      { label: 'Diseños y más opciones…', icon: 'fa-solid fa-palette', run: abre(lugar) },
      { sep: true },
      {
        label: 'Encajar en las páginas',
        icon: 'fa-solid fa-arrows-down-to-line',
        run: () => void TORV.Encabezados?.encajar(hoja.doc),
      },
      ...(hfDe(hoja.doc) ? [quitar] : []),
    ],
    x || 120,
    y || 120,
  );
}

type Alinea = Hf['num']['alinea'];

const DICE: Record<Alinea, string> = {
  izq: 'a la izquierda',
  centro: 'en el centro',
  der: 'a la derecha',
  exterior: 'por fuera (libro)',
  interior: 'por dentro (libro)',
};

const SITIOS: readonly (readonly [rotulo: string, lugar: Lugar, alinea: Alinea] | null)[] = [
  ['Arriba, a la izquierda', 'enc', 'izq'],
  ['Arriba, en el centro', 'enc', 'centro'],
  ['Arriba, a la derecha', 'enc', 'der'],
  null,
  ['Abajo, a la izquierda', 'pie', 'izq'],
  ['Abajo, en el centro', 'pie', 'centro'],
  ['Abajo, a la derecha', 'pie', 'der'],
  ['Abajo, por fuera (para imprimir a doble cara)', 'pie', 'exterior'],
  null,
];

const ICONOS = { enc: 'fa-solid fa-arrow-up', pie: 'fa-solid fa-arrow-down' };

/** Where the number of the page goes. */
export function menuNumero(hoja: VistaHoja, x: number, y: number): void {
  const guardado = hfDe(hoja.doc);
  const base = guardado ? EncabezadoPie.sanea(guardado) : { ...EncabezadoPie.POR_DEFECTO(), diseno: 'sencillo' };
  const con = (num: Partial<Hf['num']>): Hf => ({ ...base, num: { ...base.num, ...num } });
  const pon = (donde: Lugar, alinea: Alinea) => (): void => {
    guarda(con({ activo: true, donde, alinea }), 'Número de página');
    const altura = donde === 'enc' ? 'arriba' : 'abajo';
    if (sinPaginas(hoja)) return;
    hoja.app.toast(`Número de página ${altura}, ${DICE[alinea]}.`, { tipo: 'ok', ms: 1800 });
  };
  const quita = (): void => {
    if (guardado) guarda(con({ activo: false }), 'Quitar los números');
    else TORV.Pagina?.set({ numeracion: false }, { label: 'Quitar los números' });
  };
  const sitios = SITIOS.map(
    (sitio): OpcionMenu =>
      sitio
        ? {
            label: sitio[0],
            icon: sitio[2] === 'exterior' ? 'fa-solid fa-book-open' : ICONOS[sitio[1]],
            run: pon(sitio[1], sitio[2]),
          }
        : { sep: true },
  );
  hoja.app.menu(
    [
      ...sitios,
      { label: 'Formato y más opciones…', icon: 'fa-solid fa-sliders', run: abre('num') },
      { label: 'Quitar los números', icon: 'fa-solid fa-eraser', run: quita },
    ],
    x || 120,
    y || 120,
  );
}
