import type { OpcionMenu } from '../../core/documento/tipos';
import { conModulo } from '../../core/modulos';
import { copiaTexto } from '../../kits/dom';
import { alcanzable, TORV } from '../../torv';
import { aFormula } from './a-formula';
import { enlaceEnCursor } from './enlaces';
import { textoPlano } from './kit/plano';
import { symbolDeVerdad } from './kit/symbol';
import type { TextRegion } from './region';
import { accionesDeTabla } from './tabla';

async function copia(r: TextRegion): Promise<void> {
  const copiado = r.cuerpo.cloneNode(true) as HTMLElement;
  symbolDeVerdad(copiado);
  const hecho = await copiaTexto(textoPlano(copiado).trim());
  TORV.App?.toast(hecho ? 'Texto copiado.' : 'El navegador no dejó copiar.', { tipo: hecho ? 'ok' : 'warn' });
}

/** The entries of a text at the top of its menu. */
export function accionesDeMenu(r: TextRegion): OpcionMenu[] {
  const dePagina = r.data.caja === 'pagina';
  const enlaces = Array.from(r.cuerpo.querySelectorAll<HTMLAnchorElement>('a[href]'));
  const enlace = enlaceEnCursor(r) ?? (enlaces.length === 1 ? enlaces[0]! : null);
  return [
    { label: 'Copiar el texto (con el LaTeX)', icon: 'fa-solid fa-copy', run: () => void copia(r) },
    ...accionesDeTabla(r),
    // a finger has no Ctrl to open a link with
    ...(enlace
      ? [{ label: 'Abrir el enlace', icon: 'fa-solid fa-up-right-from-square', run: () => r.abreEnlace(enlace) }]
      : []),
    {
      label: dePagina ? 'Pasar a ancho variable' : 'Pasar a ancho de página',
      icon: 'fa-solid fa-arrows-left-right-to-line',
      run: () => r.alternaCaja(),
    },
    {
      label: r.data.envolver ? 'No rodear lo que hay encima' : 'Rodear lo que hay encima',
      icon: 'fa-solid fa-align-justify',
      run: () => r.commit({ envolver: !r.data.envolver }, 'Rodear con el texto'),
    },
    { label: 'Panel de formato', icon: 'fa-solid fa-sliders', run: () => r.togglePanel() },
    ...(alcanzable('CuadrosGaleria')
      ? [
          {
            label: r.cuadro ? 'Cambiar el estilo del cuadro…' : 'Convertir en cuadro de colores…',
            icon: 'fa-solid fa-rectangle-list',
            run: () => conModulo('CuadrosGaleria', (g) => g.paraRegion(r)),
          },
        ]
      : []),
    ...(r.cuadro
      ? [{ label: 'Quitar el cuadro (el texto se queda)', icon: 'fa-solid fa-ban', run: () => r.quitaCuadro() }]
      : []),
    { label: 'Convertir todo a fórmula', icon: 'fa-solid fa-square-root-variable', run: () => aFormula(r) },
  ];
}
