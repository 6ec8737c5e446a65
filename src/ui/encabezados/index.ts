import type { Lugar, Encabezados as Tipo, Zona } from '../../core/ajenos';
import type { VistaHoja } from '../../core/servicios';
import { retieneTeclas, tecleaEnFoco } from '../../kits/campo';
import { registra, TORV } from '../../torv';
import { hfDe, paginaEn, zonaEn } from './franjas';

type Motor = typeof import('./motor')['Motor'];

/** What draws and edits the bands: it comes with the first sheet that has some, or once the page has time. */
let motor: Motor | null = null;
let viene: Promise<Motor> | null = null;
/** It could not be fetched: the pages keep their plain numbers. */
let fallo = false;

const hojaAbierta = (): VistaHoja | undefined => TORV.App?.sheet;

async function trae(): Promise<Motor> {
  viene ??= import('./motor').then((m) => m.Motor);
  try {
    motor = await viene;
    fallo = false;
    return motor;
  } catch (error) {
    viene = null;
    fallo = true;
    throw error;
  }
}

/** Fetches what the open sheet's bands need, and paints them. */
async function completa(hoja: VistaHoja): Promise<void> {
  try {
    const m = await trae();
    if (!m.listo(hoja)) await m.galeria();
    // The reader kept the record as it came.
    TORV.Pagina?.normaliza();
  } catch (error) {
    console.warn('Encabezados', error);
    fallo = true;
  }
  hoja.fitPages();
}

let completando: Promise<void> | null = null;

function pide(hoja: VistaHoja): void {
  completando ??= completa(hoja).finally(() => {
    completando = null;
  });
}

const noVino = (hoja: VistaHoja): unknown =>
  hoja.app.toast('No se pudo cargar el encabezado de página. Inténtalo otra vez.', { tipo: 'bad' });

/** Does something with the whole module, now or when it has come. */
function con(fn: (m: Motor, hoja: VistaHoja) => void): void {
  const hoja = hojaAbierta();
  if (!hoja) return;
  if (motor) {
    fn(motor, hoja);
    return;
  }
  trae().then(
    (m) => fn(m, hoja),
    () => noVino(hoja),
  );
}

/** Opens a band once its editor has come. What was typed meanwhile goes into it; who pressed elsewhere goes on there. */
async function editaTarde(hoja: VistaHoja, ...banda: [Lugar, number, Zona]): Promise<void> {
  const acaba = retieneTeclas();
  const m = await trae().catch(() => null);
  const { texto, sigue } = acaba();
  if (!m) noVino(hoja);
  else if (sigue) m.editar(hoja, ...banda);
  tecleaEnFoco(texto);
}

export const Encabezados: Tipo = {
  pinta(cual, capa, medidas) {
    const hoja = cual as VistaHoja;
    if (motor && (fallo || motor.listo(hoja))) return motor.pinta(hoja, capa, medidas);
    if (fallo || !hfDe(hoja.doc)) return false;
    pide(hoja);
    // no plain numbers in the meantime
    return true;
  },
  zonaEn: (hoja, punto) => zonaEn(hoja as VistaHoja, punto),
  paginaEn: (hoja, punto) => paginaEn(hoja as VistaHoja, punto),
  editar(lugar: Lugar, pagina: number, zona: Zona) {
    const hoja = hojaAbierta();
    if (!hoja || hoja.pageMode === 'libre') return false;
    if (motor) return motor.editar(hoja, lugar, pagina, zona);
    void editaTarde(hoja, lugar, pagina, zona);
    return true;
  },
  conservar: () => motor?.conservar() ?? null,
  asienta: () => motor?.asienta(),
  cierra: (o) => motor?.cierra(o),
  async preparaPapel() {
    await completando;
    await document.fonts.ready;
  },
  abrir: (o) => con((m, hoja) => void m.abrir(hoja, o.zona)),
  menuZona: (zona, x, y) => con((m, hoja) => m.menuZona(hoja, zona, x, y)),
  menuNumero: (x, y) => con((m, hoja) => m.menuNumero(hoja, x, y)),
  encajar(_doc, o) {
    const hoja = hojaAbierta();
    if (motor && hoja) return motor.encajar(hoja, o);
    return con((m, suya) => m.encajar(suya, o));
  },
};

registra('Encabezados', Encabezados);

/** After the start: the first press on a button finds everything here. */
const CALMA = 8000;

TORV._uiPend ??= [];
TORV._uiPend.push(() => void setTimeout(() => trae().catch((error) => console.warn('Encabezados', error)), CALMA));
