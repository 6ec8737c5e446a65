/*
 * Turns a live scene into one painted frame. A first step gathers the camera, size, colours,
 * styles and empty lists into a frame object; a second clears the canvas and paints grid, axes,
 * objects and labels over each other in that order, then calls the host's hook and adds a notice
 * of what was left out. Painting the axes adds to the lists, so a frame object serves a single
 * paint.
 */
import { claveDe } from '../paleta/entradas';
import { ordenaPorProfundidad } from '../proyeccion3d/encuadre';
import { pintaEjes, pintaRejilla } from './ejes';
import { COLORES_EJES } from './ejes/colores';
import { estiloDe } from './estilo';
import { piezasDe } from './pinta';
import { pintaRotulos } from './pinta/rotulos';
import { luz } from './pinta/solidos';
import { letra } from './pinta/trazos';
import type { Colores } from './tema';
import type { Cuadro3D, EstiloEscena, ObjetoEscena } from './tipos';
import type { Vivo3D } from './vivo';

function coloresEjes(s: Vivo3D, osc: boolean): readonly [string, string, string] {
  const { claro, oscuro } = s.cfg.coloresEjes ?? {};
  // On dark paper the host's light colours stand in for missing dark ones, but not the other way
  // round; a blank entry falls back to the default of its own axis.
  const propios = osc ? (oscuro ?? claro) : claro;
  const [x, y, z] = COLORES_EJES[osc ? 'oscuro' : 'claro'];
  return Array.isArray(propios) ? [propios[0] || x, propios[1] || y, propios[2] || z] : [x, y, z];
}

/** Everything that one paint needs. */
export function haceCuadro(
  s: Vivo3D,
  ctx: CanvasRenderingContext2D,
  { tema, rgba }: Colores,
  { rapido, exportando }: { rapido: boolean; exportando: boolean },
): Cuadro3D {
  // Asked for several times for each object.
  const estilos = new Map<ObjetoEscena, EstiloEscena>();
  const elegida = s.sel === null ? null : claveDe(s.objs.find((o) => o.id === s.sel));
  return {
    ...{ ctx, cam: s.cam, W: s.W, H: s.H, caja: s.caja, op: s.op, tema, rgba, rapido, exportando },
    ...{ cajasEjes: [], medidasFinas: [], rayas: [], rotulos: [] },
    pasoComun: !!s.cfg.pasoComun,
    coloresEjes: coloresEjes(s, tema.osc),
    luz: luz(s.cam),
    // The map lives only as long as the frame, so a changed style is read afresh in the next one.
    estiloDe: (o) => {
      let estilo = estilos.get(o);
      if (!estilo) estilos.set(o, (estilo = estiloDe(o, s.estilos.get(o.id ?? ''), tema)));
      return estilo;
    },
    // Compared by key and not by identity, so objects that share a key are marked together; an
    // exported picture marks none.
    esSel: (o) => !exportando && elegida !== null && claveDe(o) === elegida,
  };
}

function vacia(c: Cuadro3D, faltan: number): void {
  // The count picks the words: 0 asks for a vector, 1 speaks of one object, and 2 or more finds no
  // entry and takes the plural below.
  const porque = ['Escribe un vector y vuelve a calcular.', 'Sus componentes no son números.'][faltan];
  const escribe = (dy: number, size: number, texto: string): void =>
    letra(c, c.W / 2, c.H / 2 + dy, texto, { color: c.tema.tenue, size, halo: false });
  escribe(-8, 13, 'Todavía no hay nada que dibujar.');
  escribe(12, 11, porque ?? 'Ninguno trae componentes que sean números.');
}

/** One object that cannot be painted costs only itself. */
function aSalvo<T>(o: unknown, fn: () => T, si: T): T {
  try {
    return fn();
  } catch (fallo) {
    console.warn('escena3d: no se pudo pintar', o, fallo);
    return si;
  }
}

function pintaObjetos(c: Cuadro3D, objs: readonly ObjetoEscena[]): void {
  const vistos = objs.filter((o) => c.estiloDe(o).visible);
  // Pieces of all objects go into one list before sorting, so that parts of different objects can
  // cover each other by depth. Building and drawing fail at different moments, hence a guard
  // around each.
  const piezas = vistos.flatMap((o) => aSalvo(o, () => piezasDe(c, o, vistos), []));
  for (const pieza of ordenaPorProfundidad(piezas)) aSalvo(pieza, pieza.dibuja, undefined);
}

/** Paints the whole scene; the context counts in CSS pixels. */
export function pintaCuadro(s: Vivo3D, c: Cuadro3D): void {
  const { ctx, W, H, tema } = c;
  ctx.clearRect(0, 0, W, H);
  ctx.fillStyle = tema.papel;
  ctx.fillRect(0, 0, W, H);
  c.cam.mide(W, H);
  // With an empty box the frame ends here, and the host's hook is not called.
  if (s.caja.vacia) {
    vacia(c, s.faltan);
    return;
  }
  if (c.op.rejilla) pintaRejilla(c);
  if (c.op.ejes) pintaEjes(c);
  pintaObjetos(c, s.objs);
  pintaRotulos(c);
  try {
    s.cfg.alPintar?.(ctx, c.cam, {
      ...{ W, H, rapido: c.rapido, exportando: c.exportando, tema },
      ...{ cajasEjes: [...c.cajasEjes], medidasFinas: [...c.medidasFinas], rayas: [...c.rayas] },
    });
  } catch {
    // the frame stands; what lies over it is the host's
  }
  if (!s.faltan) return;
  const aviso = s.faltan === 1 ? 'Falta 1 objeto: no son números' : `Faltan ${s.faltan} objetos: no son números`;
  letra(c, W / 2, 14, aviso, { color: tema.mal, bold: true, anchoHalo: 4 });
}
