import { nombreTipo } from '../../../core/documento/nombres';
import { DE_UNA_VEZ } from '../../../core/documento/pendientes';
import type { Region, RegionRecord } from '../../../core/documento/tipos';
import { enOrdenDeLectura } from '../../../core/grafo/filas';
import { anuncia } from '../../../kits/dom';
import { avisaNombresCopiados, conNombresPropios, separaCopias } from '../../nombres-copiados';
import { abreHueco, INTERLINEA } from '../cruz';
import type { Sheet } from '../sheet';

/** Selects the region after or before the last selected one, in reading order, and shows it. */
export function selectNext(hoja: Sheet, sentido: 1 | -1): void {
  const lista = enOrdenDeLectura([...hoja.doc.regions.values()], (r) => r.order());
  if (lista.length === 0) return;
  const ultima = hoja.doc.selected().at(-1);
  const i = ultima ? lista.indexOf(ultima) + sentido : sentido === 1 ? 0 : -1;
  const siguiente = lista.at(i % lista.length)!;
  hoja.doc.select([siguiente.id]);
  hoja.clearCrosshair();
  hoja.scrollToRegion(siguiente);
  // So that a screen reader says where one is; the sheet's keys go on.
  siguiente.el?.focus({ preventScroll: true });
}

/** Adds the region after the last selected one to the selection. */
export function sumaSiguiente(hoja: Sheet): void {
  const { doc } = hoja;
  const lista = enOrdenDeLectura([...doc.regions.values()], (r) => r.order());
  const ultima = doc.selected().at(-1);
  const siguiente = lista.slice(ultima ? lista.indexOf(ultima) + 1 : 0).find((r) => !r.selected);
  if (!siguiente) return;
  const region = doc.muestra(siguiente);
  doc.select([...doc.selection, region.id]);
  hoja.scrollToRegion(region);
  anuncia('seleccion', `${region.el?.ariaLabel}. ${doc.selection.size} seleccionadas`);
}

/** Puts the caret into the selected region. */
export function editSelected(hoja: Sheet): void {
  const r = hoja.doc.selected()[0];
  if (!r) return;
  hoja.scrollToRegion(r);
  r.focus();
}

/** On a canvas this narrow, the screen of a phone, a wide region would lie hidden under its copy. */
const TELEFONO = 600;

/**
 * The line on which copies begin that stand below their originals, with room made for them; null where they lie beside.
 * Formulas stand below, with the text and the drawings of their exercise: between the lines of another nobody reads them.
 */
function lineaDeCopias(hoja: Sheet, originales: Region[]): number | null {
  if (originales.length === 0) return null;
  // nobody may have seen yet how high the last one is
  hoja.doc.muestra(originales.reduce((a, b) => (b.y > a.y ? b : a)));
  const cajas = originales.map((r) => r.bounds());
  const { clientWidth } = hoja.els.canvas;
  const tapan = clientWidth < TELEFONO && cajas.some((b) => 2 * b.w > clientWidth);
  if (!tapan && !originales.some((r) => r.type === 'math')) return null;
  const fin = Math.max(...cajas.map((b) => b.y + b.h));
  const [ultima, linea] = [originales[cajas.findIndex((b) => b.y + b.h === fin)]!, fin + INTERLINEA];
  abreHueco(hoja, ultima, linea, fin - Math.min(...cajas.map((b) => b.y)));
  return linea;
}

/** Copies regions; the copies are unlocked and become the selection. */
export function duplicate(hoja: Sheet, ids: string[]): void {
  const { doc } = hoja;
  let copias: string[] = [];
  const originales = ids.flatMap((id) => doc.regions.get(id) ?? []);
  // those with names of their own get other ones in the same step
  const porTurnos = originales.length > DE_UNA_VEZ && !originales.some(conNombresPropios);
  doc.history.batch('Duplicar', () => {
    const linea = lineaDeCopias(hoja, originales);
    const paso = linea === null ? { x: 24, y: 24 } : { x: 0, y: linea - Math.min(...originales.map((r) => r.y)) };
    const copia = (r: Region): RegionRecord => {
      const { id: _, ...registro } = r.serialize();
      return { ...registro, x: r.x + paso.x, y: r.y + paso.y, locked: false } as RegionRecord;
    };
    const cada = <T>(hace: (r: Region) => T): T[] =>
      originales.flatMap((r) => {
        try {
          return [hace(r)];
        } catch (error) {
          console.error('No se pudo duplicar', r.id, error);
          return [];
        }
      });
    if (porTurnos) copias = doc.addMuchas(cada(copia), 'Duplicar');
    else {
      copias = cada((r) => doc.add(copia(r), { select: false }).id);
      separaCopias(hoja.app, copias);
    }
  });
  if (copias.length > 0) doc.select(copias);
  const nueva = doc.regions.get(copias[0] ?? '');
  if (nueva) hoja.scrollToRegion(nueva);
  if (porTurnos) void doc.llegan().then(() => avisaNombresCopiados(hoja.app, copias));
  else avisaNombresCopiados(hoja.app, copias);
  hoja.updateCtxbar();
}

const dice = (v: unknown): boolean =>
  typeof v === 'string' ? v !== '' : typeof v === 'object' && v !== null && Object.values(v).some(dice);

const tieneContenido = ({ id, type, style, ...suyo }: RegionRecord): boolean => dice(suyo);

/** Tells what a key has taken away, and brings it back. */
function avisaBorradas({ doc, app }: Sheet, registros: RegionRecord[]): void {
  const paso = doc.history.pila.at(-1);
  const [primero, ...mas] = registros;
  if (!primero) return;
  app.toast(
    mas.length === 0 ? `Se eliminó: ${nombreTipo(primero.type)}.` : `Se eliminaron ${registros.length} regiones.`,
    {
      tipo: 'info',
      ms: 8000,
      accion: {
        rotulo: 'Deshacer',
        run: () => {
          if (doc.history.pila.at(-1) === paso) doc.history.undo();
          else if (paso && doc.history.pila.includes(paso)) {
            // what was done since stays done
            doc.history.batch('Recuperar lo eliminado', () => {
              for (const r of registros) doc.add(r);
            });
          }
        },
      },
    },
  );
}

/** Removes the selected regions that are not locked. `conTecla`: a key may have meant something else, so it is told. */
export function borraSeleccion(hoja: Sheet, conTecla = false): void {
  const { doc } = hoja;
  const sueltas = doc.selected().filter((r) => !r.locked);
  const registros = conTecla ? sueltas.map((r) => r.serialize()).filter(tieneContenido) : [];
  doc.remove(sueltas.map((r) => r.id));
  avisaBorradas(hoja, registros);
}

export function alternaBloqueo(hoja: Sheet): void {
  const regiones = hoja.doc.selected();
  if (regiones.length > 0) {
    hoja.doc.setLocked(
      regiones.map((r) => r.id),
      !regiones[0]!.locked,
    );
  }
}
