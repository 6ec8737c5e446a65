import type { Fondo, OpcionesPagina } from '../../core/ajenos';
import type { Meta } from '../../core/documento/tipos';
import { mismosDatos } from '../../kits/comun';
import { aplicar, hojaActual, registros } from './aplica';
import {
  acota,
  copia,
  FONDOS,
  MAX_CM,
  MIN_CM,
  mezcla,
  normaliza,
  type ParchePagina,
  TAMANOS,
  tamanoEstandar,
} from './registro';

type Clave = 'pagina' | 'fondo';

/** The record as it would be stored. */
const limpio = (clave: Clave, registro: object): object => normaliza({ [clave]: copia(registro) })[clave];

/** Puts a record in place, as one undo step unless it is silent. What changes nothing leaves no trace. */
function cambia(clave: Clave, nuevo: object, label: string, silencioso = false): void {
  const hoja = hojaActual();
  if (!hoja) return;
  const { doc } = hoja;
  const antes = copia<object>(registros()[clave]);
  const despues = limpio(clave, nuevo);
  const pon = (registro: object): void => {
    (doc.meta as Meta)[clave] = copia(registro);
    aplicar();
  };
  if (silencioso) {
    pon(despues);
    return;
  }
  if (mismosDatos(antes, despues)) return;
  const conAviso = (registro: object) => (): void => {
    pon(registro);
    // A paper that was fitted to the window still is.
    if (clave === 'pagina' && hoja.zoomModo !== 'fijo') hoja.zoomA(hoja.zoomModo);
    doc.emit('update', null);
  };
  doc.history.push({ label, do: conAviso(despues), undo: conAviso(antes) });
}

export function set(parche: ParchePagina, { label = 'Diseño de página', silencioso }: OpcionesPagina = {}): void {
  cambia('pagina', mezcla(registros().pagina, parche), label, silencioso);
}

/** A width of its own. On its side, the paper's width is the stored height. */
export function setAnchoCm(cm: number, o?: OpcionesPagina): void {
  const lado = registros().pagina.orientacion === 'apaisada' ? 'altoCm' : 'anchoCm';
  const ancho = acota(cm, MIN_CM, MAX_CM, TAMANOS.carta!.w);
  set({ tamano: 'personalizado', [lado]: ancho }, { label: 'Ancho de la hoja', ...o });
}

export function anchoEstandar(): void {
  const { pagina } = registros();
  if (pagina.tamano === 'personalizado') set({ tamano: tamanoEstandar(pagina) }, { label: 'Ancho de la hoja' });
}

export function setFondo(id: string, { silencioso, ...o }: Partial<Fondo> & { silencioso?: boolean } = {}): void {
  const dado = Object.fromEntries(Object.entries(o).filter(([, v]) => v !== undefined));
  const fondo = { ...registros().fondo, ...dado, id: FONDOS.some((f) => f.id === id) ? id : 'liso' };
  cambia('fondo', fondo, 'Fondo de la hoja', silencioso);
}
