import type { Fig, Trazo, TrazoDe } from '../../../core/ajenos';
import { mismosDatos } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';
import { Figuras } from '../../../math/dibujo/figuras';
import { conocido, esEmoji, limpiaTrazo, reancla } from '../../../math/dibujo/trazos';
import { conNuevos } from '../ediciones';
import { guarda } from '../guarda';
import type { DibujoRegion } from '../region';

/** Numbers and choices with which a figure was made; each kind takes its own. */
export interface ParcheFig {
  tam?: number;
  negrita?: boolean;
  ch?: string;
  s?: number | string;
  a?: number;
  rot?: [number, number, number];
  ocultas?: boolean;
  n?: number;
  giro?: number;
  hundido?: number;
}

type Hecho = { t: Trazo; label: string } | null;

function puntosDe({ k, n, c, r, giro, hundido }: Fig): P2[] {
  const caja = [c[0] - r[0], c[1] - r[1], c[0] + r[0], c[1] + r[1]] as const;
  if (k === 'poligono') return Figuras.poligonoRegular(n, ...caja, false, giro);
  return k === 'engranaje' ? Figuras.engranaje(n, ...caja, false) : Figuras.estrella(n, ...caja, false, hundido);
}

function rehace(t: TrazoDe<'poli'>, p: ParcheFig): Hecho {
  if (!t.fig) return null;
  const cambios = { ...(p.n ? { n: p.n } : {}), ...(p.giro === undefined ? {} : { giro: p.giro }) };
  const pedida = { ...t.fig, ...cambios, ...(p.hundido === undefined ? {} : { hundido: p.hundido }) };
  // its counts within their bounds
  const limpia = limpiaTrazo({ ...t, fig: pedida }) as TrazoDe<'poli'>;
  const fig = limpia.fig!;
  const porN = {
    poligono: Figuras.nombrePoligono(fig.n),
    engranaje: `Engranaje de ${fig.n} dientes`,
    estrella: `Estrella de ${fig.n} puntas`,
  }[fig.k];
  const label = p.hundido !== undefined ? 'Hundido de la estrella' : p.giro !== undefined ? 'Girar el polígono' : porN;
  return { t: reancla(t, { ...t, fig, pts: puntosDe(fig) }), label };
}

function rehaceTexto(t: TrazoDe<'texto'>, p: ParcheFig): Hecho {
  if (p.negrita !== undefined) {
    const { negrita: _, ...resto } = t;
    const label = p.negrita ? 'Etiqueta en negrita' : 'Etiqueta sin negrita';
    return { t: p.negrita ? { ...t, negrita: true } : resto, label };
  }
  return p.tam ? { t: { ...t, tam: p.tam }, label: 'Tamaño de la etiqueta' } : null;
}

function rehaceEmoji(t: TrazoDe<'emoji'>, p: ParcheFig): Hecho {
  if (esEmoji(p.ch)) return { t: { ...t, ch: p.ch }, label: 'Cambiar el emoji' };
  if (typeof p.s === 'number' && p.s) return { t: { ...t, s: p.s }, label: 'Tamaño del emoji' };
  return p.a === undefined ? null : { t: { ...t, a: p.a }, label: 'Opacidad del emoji' };
}

function rehaceSolido(t: TrazoDe<'solido'>, p: ParcheFig): Hecho {
  if (typeof p.s === 'string') return { t: { ...t, s: p.s }, label: 'Cambiar el sólido' };
  if (p.rot) return { t: { ...t, rot: p.rot }, label: 'Girar el sólido' };
  const label = p.ocultas ? 'Ver las aristas ocultas' : 'Ocultar las aristas';
  return p.ocultas === undefined ? null : { t: { ...t, ocultas: p.ocultas }, label };
}

function hecho(t: Trazo, p: ParcheFig): Hecho {
  if (t.t === 'texto') return rehaceTexto(t, p);
  if (t.t === 'emoji') return rehaceEmoji(t, p);
  if (t.t === 'solido') return rehaceSolido(t, p);
  return t.t === 'poli' ? rehace(t, p) : null;
}

/** Makes the chosen figure again with other numbers. `envivo`: only to be seen, while a slider moves. */
export function cambiaFig(r: DibujoRegion, parche: ParcheFig, envivo = false): void {
  const t = r.trazos[r.sel];
  const nuevo = conocido(t) ? hecho(t, parche) : null;
  const limpio = nuevo && limpiaTrazo(nuevo.t);
  if (!nuevo || !limpio) return;
  const lista = conNuevos(r.trazos, [r.sel], [limpio]);
  if (envivo) r.muestra(lista);
  // a slider that ends where it began is no step
  else if (mismosDatos(limpio, r.data.trazos[r.sel])) r.muestra(null);
  else guarda(r, lista, nuevo.label);
}
