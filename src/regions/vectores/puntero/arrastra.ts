import type { P2 } from '../../../kits/plano/tipos';
import type { Modelo, Vector } from '../../../math/vectores/base/modelo';
import type { Corrimiento } from '../../../math/vectores/rotulos/sanea';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { ajeno } from '../ajenos';
import { avisa } from '../avisa';
import { textoDe } from '../lecturas';
import type { VectoresRegion } from '../region';
import { ponCorrimiento } from '../rotulos/corrimientos';
import type { GestoVector, Leido, MapaPlano } from '../tipos';
import { diez } from './busca';

/** A drag, with how things stood when it began. */
export interface Agarre extends GestoVector {
  /** In units of the plane, and in pixels. */
  inicio: P2;
  px0: P2;
  /** Components in the common unit. */
  comps0: number[] | null;
  f: number;
  cola0: P2;
  etq0: Corrimiento;
  avisado?: boolean;
}

const QUE = {
  punta: 'Estirar el',
  cola: 'Mover el punto de aplicación del',
  cuerpo: 'Trasladar el',
  rotulo: 'Correr el rótulo del',
  nuevo: 'Mover el',
  rotuloOp: '',
};

const etiquetaDe = (r: VectoresRegion, g: Agarre): string =>
  g.tipo === 'rotuloOp' ? 'Correr un rótulo de la operación' : `${QUE[g.tipo]} vector ${r._vector(g.id)?.nombre ?? ''}`;

/** Why the value of a vector cannot be dragged; it says so once. */
export function atado(g: Pick<Agarre, 'avisado'>, { v, r: leido }: Leido): boolean {
  const quien = v.nombre || 'Este vector';
  const porque = v.deHoja
    ? `${quien} lo define la hoja («${textoDe(v)}»): cambie allí su valor. Aquí se puede mover entero o correr su rótulo.`
    : leido?.ok && leido.deHoja
      ? `${quien} depende de la hoja («${v.valor}»): mueva las variables que usa, o escriba sus componentes en la tarjeta.`
      : '';
  if (porque && !g.avisado) avisa(porque);
  g.avisado ||= !!porque;
  return !!porque;
}

/** Decimals that keep what closes a drawing closed, also in large units. */
export const EXACTO = 12;
/** A hand shows no more. */
const SUELTO = 6;

/** Wider than this on the screen a grid is of no use: that of forces, and that of the axes, which can be seen. */
const ANCHA = { fuerzas: 60, ejes: 300 };

/** The step of a grid, or so many tenths of it that small vectors can be dragged too: whole newtons, but 0.1 kN. */
export function pasoUtil(ajuste: number, pxPorUnidad: number, de: keyof typeof ANCHA): number {
  const px = ajuste * pxPorUnidad;
  return px > ANCHA[de] ? ajuste / 10 ** Math.ceil(Math.log10(px / ANCHA.fuerzas)) : ajuste;
}

/** The vector with its tip, or the tail of a fixed one, somewhere else. Null: it would shrink to nothing. */
function estira(r: VectoresRegion, g: Agarre, { v, r: leido }: Leido, d: P2, M: MapaPlano): Vector | null {
  const { vista } = r.modelo;
  const k = r._kF();
  const [cx, cy] = g.comps0 as P2;
  const punta: P2 = [g.cola0[0] + k * cx, g.cola0[1] + k * cy];
  const enCola = g.tipo === 'cola';
  const fisica = !enCola && r.modelo.fisica ? ajeno('VectoresFisicaUI') : undefined;
  const hasta: P2 = enCola ? punta : [punta[0] + d[0], punta[1] + d[1]];
  const cola = enCola
    ? T.ajustaPunto([g.cola0[0] + d[0], g.cola0[1] + d[1]], vista)
    : (fisica?.colaPara(r, v, hasta) ?? g.cola0);
  const ajuste = pasoUtil(vista.ajuste, k * M.sx, r.modelo.fisica ? 'fuerzas' : 'ejes');
  const libres = T.ajusta([(hasta[0] - cola[0]) / k, (hasta[1] - cola[1]) / k], { ...vista, ajuste });
  const exactos = fisica?.iman(r, v.id, libres, M);
  const comps = exactos ?? libres;
  if (!comps.some(Boolean) || !leido?.ok) return null;
  const valor = T.reescribe(
    v.valor,
    comps.map((c) => diez(c / g.f)),
    leido.unidad,
    exactos ? EXACTO : SUELTO,
  );
  // The tip stays, also where snapping moved the tail a little.
  const desde = enCola ? [diez(punta[0] - k * comps[0]!), diez(punta[1] - k * comps[1]!)] : v.desde;
  return { ...v, valor, desde };
}

function traslada(r: VectoresRegion, g: Agarre, { v }: Leido, d: P2): Vector {
  const en = T.ajustaPunto([g.cola0[0] + d[0], g.cola0[1] + d[1]], r.modelo.vista);
  if (v.desde) return { ...v, desde: en };
  const { pos: _, ...sinPos } = v;
  return en.some(Boolean) ? { ...sinPos, pos: en } : sinPos;
}

/** A label in the hand of the user, from where it was taken to where the pointer is. */
export function correRotulo(
  r: VectoresRegion,
  clave: string,
  { etq0, px0 }: Pick<Agarre, 'etq0' | 'px0'>,
  px: P2,
  etiqueta: string,
): void {
  const corrido = { dx: etq0.dx + px[0] - px0[0], dy: etq0.dy + px[1] - px0[1] };
  const { vectores, operaciones } = ponCorrimiento(r._copia(), clave, corrido);
  r.arrastra(clave.startsWith('v:') ? { vectores } : { operaciones }, etiqueta);
}

/** One move of a drag: `mundo` and `px` are where the pointer is. */
export function arrastra(r: VectoresRegion, g: Agarre, mundo: P2, px: P2, M: MapaPlano): void {
  if (r.modelo.fisica && ajeno('VectoresFisicaUI')?.bloqueaArrastre(r, g)) return;
  const d: P2 = [mundo[0] - g.inicio[0], mundo[1] - g.inicio[1]];
  const pon = (cambio: Partial<Modelo>): void => r.arrastra(cambio, etiquetaDe(r, g));
  if (g.tipo === 'rotulo' || g.tipo === 'rotuloOp') {
    correRotulo(r, g.tipo === 'rotulo' ? `v:${g.id}` : g.id, g, px, etiquetaDe(r, g));
    return;
  }
  const leido = r.leidos().find(({ v }) => v.id === g.id);
  if (!leido) return;
  const estirando = g.tipo === 'punta' || g.tipo === 'cola';
  if (estirando && (!g.comps0 || atado(g, leido))) return;
  const nuevo = estirando ? estira(r, g, leido, d, M) : traslada(r, g, leido, d);
  if (nuevo) pon({ vectores: r._vigente().vectores.map((v) => (v.id === g.id ? nuevo : v)) });
}
