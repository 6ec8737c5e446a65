import type { Documento, Region } from '../../../core/documento/tipos';
import type { AccionCapa } from '../../../core/servicios';
import type { Sheet } from '../sheet';

const ACCIONES: Record<string, AccionCapa> = { 1: 'frente', '-1': 'fondo' };
const ROTULOS: Record<AccionCapa, string> = {
  frente: 'Traer al frente',
  fondo: 'Enviar al fondo',
  subir: 'Subir una capa',
  bajar: 'Bajar una capa',
};

/** Every region from back to front, as they are drawn. */
export const ordenCapas = (doc: Documento): Region[] => [...doc.regions.values()].toSorted((a, b) => a.z - b.z);

/** The list after moving the marked ones, or null when nothing changes. */
export function reordenaCapas<T>(lista: T[], marcada: (t: T) => boolean, accion: AccionCapa): T[] | null {
  if (!lista.some(marcada)) return null;
  let nueva = [...lista];
  if (accion === 'frente' || accion === 'fondo') {
    const [si, no] = [lista.filter(marcada), lista.filter((t) => !marcada(t))];
    nueva = accion === 'frente' ? [...no, ...si] : [...si, ...no];
  } else {
    const paso = accion === 'subir' ? 1 : -1;
    const indices = [...lista.keys()];
    for (const i of paso === 1 ? indices.toReversed() : indices) {
      const vecina = nueva[i + paso];
      if (!marcada(nueva[i]!) || vecina === undefined || marcada(vecina)) continue;
      [nueva[i], nueva[i + paso]] = [vecina, nueva[i]!];
    }
  }
  return nueva.every((t, i) => t === lista[i]) ? null : nueva;
}

/** Gives every region the level of its place in the list, back first. */
export function aplicaOrdenCapas(doc: Documento, orden: Region[], label = 'Reordenar capas'): void {
  // by id: a region may have got another object since, when its code came
  const antes = new Map([...doc.regions.values()].map((r) => [r.id, r.z]));
  const nuevo = new Map(orden.map((r, i) => [r.id, i]));
  const pon = (niveles: Map<string, number>): void => {
    for (const [id, z] of niveles) {
      const r = doc.regions.get(id);
      if (!r) continue;
      r.z = z;
      r.applyGeometry();
    }
    doc.emit('update', null);
  };
  doc.history.push({ label, do: () => pon(nuevo), undo: () => pon(antes) });
}

export function setZ(hoja: Sheet, ids: string[], accion: AccionCapa | 1 | -1 | '1' | '-1'): void {
  const clase = ACCIONES[accion] ?? (accion as AccionCapa);
  const marcadas = new Set(ids);
  const nuevo = reordenaCapas(ordenCapas(hoja.doc), (r) => marcadas.has(r.id), clase);
  if (nuevo) aplicaOrdenCapas(hoja.doc, nuevo, ROTULOS[clase] ?? ROTULOS.bajar);
}
