import type { OpcionesPlano, Plano } from '../../../kits/plano/tipos';
import type { DibujoPestana, PestanaLab, ResultadoLab } from '../tipos';

/** Every option a result may ask for, so that one that it no longer asks for goes back. */
const SIN_PEDIR: OpcionesPlano = {
  titulo: undefined,
  leyendaEn: undefined,
  leyendaBaja: undefined,
  logX: undefined,
  logY: undefined,
  ejeY: undefined,
  numerosCeden: undefined,
  rotulosColocados: undefined,
};

/** What a plane shows without anybody's wishes. */
export const usuales = (p: PestanaLab): OpcionesPlano => ({
  ...SIN_PEDIR,
  rejilla: true,
  menor: true,
  ejes: true,
  reglas: false,
  leyenda: Boolean(p.leyenda),
  iguales: p.iguales !== false,
  xlab: p.xlab ?? 'x',
  ylab: p.ylab ?? 'y',
});

/** What a result asks of its plane. */
export const pedidas = (res: ResultadoLab | null): OpcionesPlano => ({
  ...res?.opcionesPlano,
  ...(typeof res?.iguales === 'boolean' && { iguales: res.iguales }),
});

/** The tab as a result wants it painted. */
export const conIguales = (p: PestanaLab, res: ResultadoLab): PestanaLab =>
  typeof res.iguales === 'boolean' ? { ...p, iguales: res.iguales } : p;

/** The options of a plane without those that are only the result's: what is left is the user's. */
export function sinPedidas(opciones: OpcionesPlano, res: ResultadoLab | null): OpcionesPlano {
  const suyas = pedidas(res);
  return Object.fromEntries(Object.entries(opciones).filter(([k, v]) => v !== undefined && !Object.hasOwn(suyas, k)));
}

/** Each wish over the weaker ones: the usual, what was saved, the result's, the switches set by hand. */
export const todas = (p: PestanaLab, guardado: DibujoPestana, res: ResultadoLab | null): OpcionesPlano => ({
  ...usuales(p),
  ...guardado.opciones,
  ...pedidas(res),
  ...guardado.aMano,
});

/** Sets options that differ: each setting repaints. */
export function pon(plano: Plano, quiere: OpcionesPlano): void {
  const tiene = plano.getOpts();
  const otras = Object.entries(quiere).filter(([k, v]) => tiene[k as keyof OpcionesPlano] !== v);
  if (otras.length) plano.setOpts(Object.fromEntries(otras));
}
