/*
 * Keeps one module-level list of panel definitions in menu order and tells its listeners after a
 * registration or a removal. Readers go through `sirve`, which asks the panel's own `hay`, so a
 * registered panel can still come back as absent.
 */
import type { DefinicionPanel } from '../../core/paneles';

/** A panel with its defaults filled in. */
export type Panel = DefinicionPanel & Required<Pick<DefinicionPanel, 'titulo' | 'icono' | 'orden'>>;

const registro: Panel[] = [];
const oyentes = new Set<() => void>();

const compara = new Intl.Collator('es').compare;

/** Run after every change of the registry. */
export function alCambiarRegistro(fn: () => void): () => void {
  oyentes.add(fn);
  return () => oyentes.delete(fn);
}

function avisa(): void {
  // The copy keeps a listener that subscribes another from having it run in the same round.
  for (const fn of [...oyentes]) {
    try {
      fn();
    } catch (error) {
      console.error('Palettes', error);
    }
  }
}

export function registrar(def: DefinicionPanel): string | null {
  if (!def?.id) {
    console.warn('TORV.Palettes.registrar: falta el id del panel.');
    return null;
  }
  if (typeof def.render !== 'function') {
    console.warn(`TORV.Palettes.registrar: el panel «${def.id}» no trae render(host).`);
    return null;
  }
  const conocido = registro.find((p) => p.id === def.id);
  // Merges into the object already listed, so fields that the new definition leaves out keep their
  // earlier values.
  if (conocido) Object.assign(conocido, def);
  else registro.push({ orden: 100, icono: 'fa-solid fa-window-maximize', titulo: def.id, ...def });
  registro.sort((a, b) => a.orden - b.orden || compara(a.titulo, b.titulo));
  avisa();
  return def.id;
}

export function quitar(id: string): void {
  const i = registro.findIndex((p) => p.id === id);
  if (i < 0) return;
  registro.splice(i, 1);
  avisa();
}

const sirve = (p: Panel): boolean => {
  try {
    // Only an explicit false hides a panel: with no `hay` it counts as usable, and one that throws
    // counts as not.
    return p.hay?.() !== false;
  } catch {
    return false;
  }
};

/** The panels whose content works in this page, in the order of the menu. */
export const paneles = (): Panel[] => registro.filter(sirve);

export function definicion(id: string): Panel | undefined {
  const panel = registro.find((p) => p.id === id);
  return panel && sirve(panel) ? panel : undefined;
}
