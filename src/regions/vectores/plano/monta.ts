import { el, type Oyentes, vigilaAspecto } from '../../../kits/dom';
import type { ExtraVista, Plano, Ventana } from '../../../kits/plano/tipos';
import { enPalabras } from '../pinta/imagen';
import type { VectoresRegion } from '../region';
import { rotuloEje } from '../rotulos/mide';
import { esMontaje } from './escala';
import { ventanaDe } from './vista';

export interface AlPlano {
  /** After every frame of the plane. */
  pinta(): void;
  vista(v: Ventana, extra: ExtraVista): void;
  /** The plane refuses something, in words. */
  avisa(texto: string): void;
  /** Printing has begun, or ended. */
  enPapel(si: boolean): void;
}

const FALTA = 'No se cargó el plano. Recargue la página.';

/** What of the plane follows the model. */
export function opcionesDePlano(r: VectoresRegion): Parameters<Plano['setOpts']>[0] {
  const { rejilla, menor, ejes, unidadEje } = r.modelo.vista;
  return {
    rejilla,
    menor: menor !== false,
    ejes,
    reglas: !esMontaje(r),
    leyenda: false,
    xlab: rotuloEje('x', unidadEje),
    ylab: rotuloEje('y', unidadEje),
  };
}

/** Puts the plane on its host, and over it the canvas of the vectors. Null without the plane's code. */
export function montaPlano(
  r: VectoresRegion,
  host: HTMLElement,
  vida: Oyentes,
  al: AlPlano,
): { plano: Plano; capa: HTMLCanvasElement } | null {
  const hace = globalThis.VOZEV;
  if (!hace) {
    host.replaceChildren(el('p', { class: 'torv-vacio' }, FALTA));
    return null;
  }
  const capa = el('canvas', { class: 'torv-vec-capa', 'aria-hidden': 'true' });
  const plano = hace(host, {
    view: ventanaDe(r.modelo.vista),
    pista: false,
    nombre: 'Vectores en el plano',
    conAngulos: true,
    dice: () => enPalabras(r).replaceAll('\n', '. '),
    onView: (v, _, extra) => al.vista(v, extra),
    // its own line of hints is hidden; what it has to say is told in the bar
    onAviso: al.avisa,
    onDibuja: al.pinta,
  });
  plano.canvas.after(capa);
  plano.setOpts(opcionesDePlano(r));
  vida.alAcabar(vigilaAspecto(({ enPapel }) => al.enPapel(enPapel)));
  return { plano, capa };
}
