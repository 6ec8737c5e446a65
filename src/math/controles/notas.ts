/*
 * Tells the user what changed when a control record was read from a file. `notasDeSaneo` runs
 * `saneaItem` itself and compares the result with the raw fields, so the notes follow the rules
 * that function applies. The helpers take the raw record, the resulting control and its quoted
 * name, and return sentences; none of them alters the record.
 */
import { esObjeto } from '../../core/hoja';
import { claseDe, esClase, TOPE_TEXTO } from './clases';
import { limpia, num } from './numeros';
import { saneaItem } from './registro';
import type { ItemControl } from './tipos';

type Crudo = Readonly<Record<string, unknown>>;

/**
 * Stands for a missing or unreadable number. Order comparisons with NaN are false, but `!==` is
 * true, hence the explicit `isNaN` tests further down.
 */
const NADA = Number.NaN;
const escrito = (v: unknown): string => (v === null || v === undefined ? '' : String(v));

function deExtremos(r: Crudo, it: ItemControl, quien: string): string[] {
  return (['', 'x', 'y'] as const).flatMap((eje) => {
    const [min, max] = [num(r[`${eje}min`], NADA), num(r[`${eje}max`], NADA)];
    const queda = it[`${eje}max`];
    // Written as a negation so that NaN at either end also leaves here; a plain `max > min` would
    // be false for it and let it through.
    if (!(max <= min) || queda === undefined) return [];
    const pasa = `el máximo pasa a ${limpia(queda)}`;
    return [`${quien} tenía el máximo (${limpia(max)}) por debajo del mínimo (${limpia(min)}): ${pasa}`];
  });
}

function dePerilla(r: Crudo, it: ItemControl, quien: string): string[] {
  const notas: string[] = [];
  const unidad = escrito(r.unidad);
  // An empty unit that became degrees passes without a note.
  if (r.unidad !== undefined && unidad !== it.unidad && !(unidad === '' && it.unidad === 'deg')) {
    const cual = it.unidad === 'rad' ? 'radianes' : 'grados';
    notas.push(
      `la perilla ${quien} tenía la unidad «${unidad.slice(0, 20)}»; una perilla da grados o radianes: se puso en ${cual}`,
    );
  }
  const valor = num(r.valor, NADA);
  // Without stops a value is only brought into one turn, 370° to 10°, which is the same angle, so
  // no note is due.
  if (it.giro === 'tope' && !Number.isNaN(valor) && valor !== it.valor) {
    const recorrido = `${limpia(it.min!)} – ${limpia(it.max!)}`;
    const queda = limpia(it.valor as number);
    notas.push(`${quien} valía ${limpia(valor)}, fuera de su recorrido (${recorrido}): se dejó en ${queda}`);
  }
  return notas;
}

function deValores(r: Crudo, it: ItemControl, quien: string): string[] {
  const [a, b] = [num(r.valor, NADA), num(r.valor2, NADA)];
  // Returns early: after a swap both values differ from what was read, and the loop below would
  // report them as out of range.
  if (it.clase === 'rango' && a > b) {
    return [`${quien}: el «desde» (${limpia(a)}) era mayor que el «hasta» (${limpia(b)}): se ordenaron`];
  }
  // A pad has limits for each axis, `xmin` to `ymax`; the empty prefix makes both values of the
  // other classes read `min` and `max`.
  const ejes = it.clase === 'pad' ? (['x', 'y'] as const) : (['', ''] as const);
  return (['valor', 'valor2'] as const).flatMap((clave, k) => {
    const [era, queda] = [num(r[clave], NADA), it[clave]];
    if (typeof queda !== 'number' || Number.isNaN(era) || era === queda) return [];
    const rango = `${limpia(it[`${ejes[k]!}min`]!)} – ${limpia(it[`${ejes[k]!}max`]!)}`;
    return [`${quien} valía ${limpia(era)}, fuera de su rango (${rango}): se dejó en ${limpia(queda)}`];
  });
}

/** What reading a control from a file changed, for its user. */
export function notasDeSaneo(r: unknown): string[] {
  if (!esObjeto(r)) return [];
  const it = saneaItem(r);
  const quien = `«${it.name || it.etiqueta || claseDe(it.clase)[1]}»`;
  const notas: string[] = [];
  if (r.clase !== undefined && !esClase(r.clase)) {
    const cual = escrito(r.clase).slice(0, 30);
    notas.push(`un control de clase «${cual}» no existe en esta versión: se abrió como deslizador`);
  }
  if (it.clase === 'boton') return notas;
  if (escrito(r.name) && !it.name) notas.push(`el nombre «${escrito(r.name).slice(0, 30)}» no vale y quedó vacío`);
  notas.push(...deExtremos(r, it, quien));
  if (it.clase === 'perilla') return [...notas, ...dePerilla(r, it, quien)];
  notas.push(...deValores(r, it, quien));
  if (it.clase === 'texto' && typeof r.valor === 'string' && r.valor.length > TOPE_TEXTO) {
    notas.push(`el texto de ${quien} tenía ${r.valor.length} caracteres y se admiten ${TOPE_TEXTO}`);
  }
  return notas;
}
