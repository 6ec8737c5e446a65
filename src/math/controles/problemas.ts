import { acota } from '../../kits/comun';
import { claseDeAccion, DE_OPCIONES, NUMERICAS, SINO, sirveDe } from './acciones-tabla';
import { claseDe, esDoble } from './clases';
import { limpia, num } from './numeros';
import { leeOpciones } from './opciones';
import { nombresDe } from './registro';
import type { ItemControl } from './tipos';
import { unidadVale } from './unidad';

export const MSG_NOMBRE =
  'Escribe el nombre con el que lo usarás en la hoja: letras, números y _, sin espacios y sin empezar por número.';

const MAX_A_LA_VISTA = 6;

/** «2; 6»: the two numbers of a range or a pad. */
export function leeDos(texto: unknown): [number, number] | null {
  const partes = String(texto ?? '').split(';');
  const [a, b] = partes.map((p) => num(p, Number.NaN));
  return partes.length === 2 && Number.isFinite(a) && Number.isFinite(b) ? [a!, b!] : null;
}

/** The control that a button acts on. */
export const buscaDestino = <I extends ItemControl>(items: readonly I[], nombre: string): I | undefined =>
  items.find((it) => nombresDe(it).includes(nombre));

const entre = (min: number, max: number): string => `${limpia(min)} – ${limpia(max)}`;

/** The ends of each of the two numbers of a double control. */
export const topesDe = (d: ItemControl): [[number, number], [number, number]] =>
  d.clase === 'pad'
    ? [
        [d.xmin!, d.xmax!],
        [d.ymin!, d.ymax!],
      ]
    : [
        [d.min!, d.max!],
        [d.min!, d.max!],
      ];

function deDos({ accion, valorAccion }: ItemControl, d: ItemControl): string | null {
  const esPad = d.clase === 'pad';
  const dos = leeDos(valorAccion);
  if (!dos) {
    return `Escribe los dos números separados por punto y coma («2; 6»): ${esPad ? 'x e y' : 'desde y hasta'}.`;
  }
  if (accion !== 'poner') return null;
  if (!esPad && dos[0] > dos[1]) {
    return `En «${valorAccion}» el primero (desde) es mayor que el segundo (hasta): el rango no puede quedar al revés.`;
  }
  const topes = topesDe(d);
  const k = dos.findIndex((v, i) => v < topes[i]![0] || v > topes[i]![1]);
  if (k < 0) return null;
  const nombre = [d.name, d.name2][k];
  return `«${limpia(dos[k]!)}» está fuera del rango de «${nombre}» (${entre(...topes[k]!)}): el botón lo dejaría en el borde.`;
}

function deValor(b: ItemControl, d: ItemControl): string | null {
  const { accion, valorAccion = '' } = b;
  if (accion !== 'poner' && accion !== 'sumar') return null;
  if (accion === 'poner' && DE_OPCIONES.includes(d.clase)) {
    if (leeOpciones(d.opciones).some((o) => o.v === valorAccion.trim())) return null;
    return `«${valorAccion}» no es ninguna opción de ${d.clase === 'lista' ? 'la lista ' : ''}«${d.name}».`;
  }
  if (d.clase === 'texto') return null;
  if (esDoble(d.clase)) return deDos(b, d);
  const n = num(valorAccion, Number.NaN);
  if (Number.isNaN(n)) {
    if (SINO.includes(d.clase) || DE_OPCIONES.includes(d.clase)) return null;
    return `Escribe un número en «${accion === 'poner' ? 'Valor que pone' : 'Cuánto suma'}».`;
  }
  const daVueltas = d.clase === 'perilla' && d.giro !== 'tope';
  if (accion !== 'poner' || !NUMERICAS.includes(d.clase) || daVueltas) return null;
  const [min, max] = [d.min!, d.max!];
  if (n >= min && n <= max) return null;
  const queda = limpia(acota(n, min, max));
  return `«${limpia(n)}» está fuera del rango de «${d.name}» (${entre(min, max)}): el botón lo dejaría en ${queda}.`;
}

/** Why an action does not serve a control; null when it does. */
export function noSirve(b: ItemControl, d: ItemControl): string | null {
  const sirve = sirveDe(b.accion!);
  if (!sirve || sirve.vale(d.clase)) return null;
  const nombre = claseDe(d.clase)[1].toLowerCase();
  const es = `${/^(?:lista|perilla|casilla|longitud)/.test(nombre) ? 'una' : 'un'} ${nombre}`;
  return `«${claseDeAccion(b.accion!)}» solo sirve para ${sirve.para}; «${b.destino}» es ${es}.`;
}

/** The first thing that keeps a button from doing what it should. */
export function problemaBoton(b: ItemControl, items: readonly ItemControl[]): string | null {
  if (b.accion === 'reiniciar') return null;
  if (!b.destino) return 'Elige sobre qué control actúa el botón.';
  const d = buscaDestino(items, b.destino);
  if (!d) return `No hay ningún control llamado «${b.destino}» en este panel.`;
  return noSirve(b, d) ?? deValor(b, d);
}

const COMO = 'letras, números y _, sin espacios y sin empezar por número.';

function deNombres(it: ItemControl, items: readonly ItemControl[]): string | null {
  const { name, name2, clase } = it;
  const esPad = clase === 'pad';
  if (!name && !esDoble(clase)) return MSG_NOMBRE;
  if (!name) {
    const ejemplo = esPad ? 'v_x y v_y' : 'x_1 y x_2';
    return `Escribe los DOS nombres con los que lo usarás en la hoja (${ejemplo}): ${COMO}`;
  }
  if (esDoble(clase) && !name2) {
    return `Falta el segundo nombre (${esPad ? 'la componente y' : 'el «hasta»'}): ${COMO}`;
  }
  if (name === name2) return `Los dos nombres son iguales («${name}»): la hoja no podría distinguirlos.`;
  const otros = new Set(items.flatMap((o) => (o === it ? [] : nombresDe(o))));
  const repetido = nombresDe(it).find((n) => otros.has(n));
  return repetido ? `Ya hay otro control llamado «${repetido}»: cambia uno de los dos nombres.` : null;
}

function deOpciones({ clase, opciones }: ItemControl): string | null {
  const lista = leeOpciones(opciones);
  if (lista.length === 0) {
    return `${clase === 'lista' ? 'La lista' : 'El control'} no tiene opciones: añade al menos una.`;
  }
  if (lista.some((o) => Number.isNaN(num(o.v, Number.NaN)))) {
    return 'El valor de cada opción debe ser un número (el texto que se ve puede ser lo que quieras).';
  }
  const igual = lista.find((o, i) => lista.findIndex((p) => p.v === o.v) < i);
  if (igual) return `Dos opciones tienen el mismo valor «${igual.v}»: la hoja no podría distinguirlas.`;
  if (clase === 'lista') return null;
  if (lista.length < 2) {
    return 'Unos botones de opción necesitan al menos dos opciones (con una sola no hay nada que elegir).';
  }
  if (lista.length <= MAX_A_LA_VISTA) return null;
  return `Caben hasta seis opciones a la vista y hay ${lista.length}: quita alguna o usa una «Lista de opciones» (desplegable).`;
}

/** The first thing that keeps a control from doing what its author wants. */
export function problemaDe(it: ItemControl, _i: number, items: readonly ItemControl[]): string | null {
  if (it.clase === 'boton') return problemaBoton(it, items);
  const deNombre = deNombres(it, items);
  if (deNombre) return deNombre;
  if (!unidadVale(it.unidad)) {
    return `La unidad «${it.unidad}» no está en el catálogo. Elige otra o deja el control sin unidad.`;
  }
  if (DE_OPCIONES.includes(it.clase)) return deOpciones(it);
  const [min, max, paso] = [it.min ?? 0, it.max ?? 0, it.paso ?? 0];
  if (it.clase === 'tiempo' && paso > max - min) {
    return `El paso Δt (${limpia(paso)}) es mayor que todo el recorrido (${entre(min, max)}): un solo clic lo saltaría entero.`;
  }
  if (it.clase === 'onda' && min <= 0) {
    return 'Una longitud de onda es positiva: el mínimo tiene que ser mayor que 0 nm.';
  }
  return null;
}
