import type { AlgunTrazo, Trazo, TrazoDe } from '../../core/ajenos';
import { conocido, conXF, esEnvuelto, limpiaTrazo, mueve, sueltaGrupo, xfDe } from '../../math/dibujo/trazos';
import { fija, guarda } from './guarda';
import type { DibujoRegion } from './region';
import { avisa } from './tipos';

type Grupo = TrazoDe<'grupo'>;

/** The chosen strokes as one, for what is done to all of them about their common middle. */
export const deVarios = (r: DibujoRegion, indices: readonly number[]): Grupo => ({
  t: 'grupo',
  hijos: indices.flatMap((i) => r.trazos[i] ?? []),
});

/** The list with some strokes replaced, in their places. */
export function conNuevos(
  lista: readonly AlgunTrazo[],
  indices: readonly number[],
  nuevos: readonly AlgunTrazo[],
): AlgunTrazo[] {
  const donde = new Map(indices.map((i, k) => [i, nuevos[k]!]));
  return lista.map((t, i) => donde.get(i) ?? t);
}

/** What a change of the chosen strokes makes of the list; null when nothing is chosen. */
function cambiados(r: DibujoRegion, cambia: <T extends Trazo>(t: T) => T): AlgunTrazo[] | null {
  const elegidos = r.elegidos();
  const uno = r.trazos[r.sel];
  if (elegidos.length > 1) return conNuevos(r.trazos, elegidos, sueltaGrupo(cambia(deVarios(r, elegidos))));
  return conocido(uno) ? conNuevos(r.trazos, elegidos, [cambia(uno)]) : null;
}

/** Changes the chosen strokes, each in its place, as one step. */
function cambiaUno(r: DibujoRegion, cambia: <T extends Trazo>(t: T) => T, label: string): boolean {
  const lista = cambiados(r, cambia);
  return lista !== null && guarda(r, lista, label);
}

const deUna = (r: DibujoRegion, una: string, varias: string): string => (r.elegidos().length > 1 ? varias : una);

/** Left and right, or top and bottom, as they are seen. */
export const refleja = (r: DibujoRegion, eje: 'h' | 'v'): boolean =>
  cambiaUno(
    r,
    (t) => {
      const { rot, sx, sy } = xfDe(t);
      return conXF(t, eje === 'h' ? { rot: -rot, sx: -sx, sy } : { rot: -rot, sx, sy: -sy });
    },
    deUna(r, 'Reflejar la figura', 'Reflejar las figuras'),
  );

export const gira = (r: DibujoRegion, grados: number): boolean =>
  cambiaUno(
    r,
    (t) => {
      const xf = xfDe(t);
      return conXF(t, { ...xf, rot: xf.rot + grados });
    },
    deUna(r, 'Girar la figura', 'Girar las figuras'),
  );

export const desplaza = (r: DibujoRegion, dx: number, dy: number): boolean =>
  cambiaUno(r, (t) => mueve(t, dx, dy), deUna(r, 'Mover la figura', 'Mover las figuras'));

/** Takes the turn, the scale and the mirror away, from each by itself. */
export function endereza(r: DibujoRegion): boolean {
  const elegidos = r.elegidos();
  const lista = r.trazos.map((t, i) => (elegidos.includes(i) && conocido(t) ? conXF(t, null) : t));
  return elegidos.length > 0 && guarda(r, lista, 'Quitar giro y escala');
}

const CORRE = 12;

export function duplica(r: DibujoRegion): void {
  const elegidos = r.elegidos();
  if (elegidos.length === 0) return;
  const n = r.trazos.length;
  const copias = elegidos.map((i) => mueve(r.trazos[i]!, CORRE, CORRE));
  if (!guarda(r, [...r.trazos, ...copias], deUna(r, 'Duplicar la figura', 'Duplicar las figuras'))) return;
  r.eligeVarios(copias.map((_, k) => n + k));
}

const hojas = (t: AlgunTrazo): number =>
  conocido(t) && t.t === 'grupo' ? t.hijos.reduce((n, h) => n + hojas(h), 0) : 1;

export function agrupa(r: DibujoRegion): boolean {
  const elegidos = r.elegidos();
  if (elegidos.length < 2) {
    avisa('Para agrupar, elige dos o más figuras: Mayús + clic en cada una.', 3200);
    return false;
  }
  const grupo = limpiaTrazo(deVarios(r, elegidos));
  if (!grupo || hojas(grupo) !== hojas(deVarios(r, elegidos))) {
    avisa('Son demasiadas piezas, o demasiados grupos uno dentro de otro, para un solo grupo.', 4000, 'warn');
    return false;
  }
  const ultimo = elegidos.at(-1)!;
  const lista = r.trazos.flatMap((t, i) => (i === ultimo ? [grupo] : elegidos.includes(i) ? [] : [t]));
  if (!fija(r, { trazos: lista }, `Agrupar ${elegidos.length} figuras`)) return false;
  r.eligeVarios([ultimo - elegidos.length + 1]);
  return true;
}

const AVISO_ENVUELTA =
  'El grupo estaba estirado de un solo lado: una pieza que no se puede deformar (un emoji, una etiqueta…) quedó en su propio grupo para seguir viéndose igual.';
const avisoEnvueltas = (n: number): string =>
  `El grupo estaba estirado de un solo lado: ${n} piezas que no se pueden deformar quedaron en su propio grupo para seguir viéndose igual.`;

export const esGrupo = (t: AlgunTrazo | undefined): t is Grupo => conocido(t) && t.t === 'grupo';

export function desagrupa(r: DibujoRegion): boolean {
  const grupos = new Set(r.elegidos().filter((i) => esGrupo(r.trazos[i])));
  if (grupos.size === 0) {
    avisa('Elige un grupo para desagruparlo.', 2400);
    return false;
  }
  const lista: AlgunTrazo[] = [];
  const sueltos: number[] = [];
  for (const [i, t] of r.trazos.entries()) {
    const partes = grupos.has(i) ? sueltaGrupo(t as Grupo) : [t];
    if (grupos.has(i)) sueltos.push(...partes.map((_, k) => lista.length + k));
    lista.push(...partes);
  }
  const envueltos = sueltos.filter((i) => esEnvuelto(lista[i]!)).length;
  if (!guarda(r, lista, grupos.size === 1 ? 'Desagrupar' : `Desagrupar ${grupos.size} grupos`)) return false;
  r.eligeVarios(sueltos);
  if (envueltos > 0) avisa(envueltos === 1 ? AVISO_ENVUELTA : avisoEnvueltas(envueltos), 5200);
  return true;
}

/** To the front, or to the back. */
export function ordena(r: DibujoRegion, dir: number): void {
  const elegidos = r.elegidos();
  if (elegidos.length === 0) return;
  const suyos = elegidos.map((i) => r.trazos[i]!);
  const resto = r.trazos.filter((_, i) => !elegidos.includes(i));
  const trazos = dir > 0 ? [...resto, ...suyos] : [...suyos, ...resto];
  if (!fija(r, { trazos }, dir > 0 ? 'Traer al frente' : 'Enviar al fondo')) return;
  r.eligeVarios(suyos.map((_, k) => (dir > 0 ? resto.length : 0) + k));
}

/** Adds strokes that stand where they are on the sheet. */
export function anade(r: DibujoRegion, enHoja: readonly unknown[], label = 'Dibujar'): boolean {
  const nuevos = enHoja.flatMap((t) => limpiaTrazo(t) ?? []).map((t) => mueve(t, -r.x, -r.y));
  return nuevos.some(conocido) && guarda(r, [...r.trazos, ...nuevos], label);
}

/** Takes strokes away; the paper goes with the last one. */
export function quita(r: DibujoRegion, indices: readonly number[], label = 'Borrar trazo'): boolean {
  const fuera = new Set(indices);
  const trazos = r.trazos.filter((_, i) => !fuera.has(i));
  if (trazos.length === r.trazos.length) return false;
  const elegido = r.trazos[r.sel];
  if (trazos.length === 0 && !r.locked) r.doc.remove([r.id]);
  else if (!fija(r, { trazos }, label)) return false;
  r.eligeVarios(elegido && trazos.includes(elegido) ? [trazos.indexOf(elegido)] : []);
  return true;
}

/** The label of taking the chosen ones away. */
export const borraElegidos = (r: DibujoRegion): boolean => {
  const elegidos = r.elegidos();
  return quita(r, elegidos, elegidos.length > 1 ? 'Borrar las figuras' : 'Borrar trazo');
};
