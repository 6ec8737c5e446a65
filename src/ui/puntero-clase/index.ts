import type { ModoPuntero, PunteroClase as Puntero } from '../../core/ajenos';
import { type Oyentes, oyentes, ponEstilo, prefs } from '../../kits/dom';
import { registra, TORV } from '../../torv';
import { creaPastilla, type Mandos, type Pastilla } from './barra';
import estilo from './estilo.css?inline';
import { ahora, creaLienzo } from './lienzo';
import { alTeclear } from './teclas';
import { COLORES, GROSORES, type Grosor } from './trazos';

ponEstilo(estilo, 'pantallas');

const MEMORIA = 'torv-puntero-clase';

const ENCENDIDO: Record<ModoPuntero, string> = {
  laser: 'Láser encendido: señala con el ratón o el dedo.',
  resaltador: 'Resaltador encendido: subraya y se borra solo.',
};
const NOMBRE: Record<ModoPuntero, string> = { laser: 'láser', resaltador: 'resaltador' };

interface Encendido {
  fin: Oyentes;
  lienzo: HTMLCanvasElement;
  pastilla: Pastilla;
}

let encendido: Encendido | null = null;
const oyen: (() => void)[] = [];

const esModo = (modo: string): modo is ModoPuntero => Object.hasOwn(NOMBRE, modo);
const esGrosor = (g: unknown): g is Grosor => typeof g === 'string' && Object.hasOwn(GROSORES, g);

/** The colour and width of the last time; what is not known any more is the first of its kind. */
function recuerda(): void {
  const { color, grosor } = Object(prefs.leeDatos(MEMORIA)) as Record<string, unknown>;
  PunteroClase.color = COLORES.find(({ id }) => id === color)?.id ?? 'amarillo';
  PunteroClase.grosor = esGrosor(grosor) ? grosor : 'grueso';
}

function guarda(): void {
  const { color, grosor } = PunteroClase;
  prefs.guardaDatos(MEMORIA, { color, grosor });
  pinta();
}

function pinta(): void {
  const { modo } = PunteroClase;
  if (encendido && modo) {
    encendido.pastilla.pinta();
    encendido.lienzo.dataset.modo = modo;
    encendido.lienzo.style.cursor = TORV.Cursores?.css(modo) ?? '';
  }
  for (const fn of oyen) fn();
}

/** Once each time that it is on: clicks meant for the sheet go nowhere. */
function recordatorio(): () => void {
  let dado = false;
  return () => {
    if (dado || !encendido || !PunteroClase.modo) return;
    dado = true;
    encendido.pastilla.avisa();
    TORV.App?.toast(
      `El ${NOMBRE[PunteroClase.modo]} sigue encendido y, mientras tanto, la hoja no responde a los clics. Pulsa «Apagar» (arriba, en el centro) o Esc para volver a trabajar.`,
      { tipo: 'warn', ms: 6000 },
    );
  };
}

function enciende(modo: ModoPuntero): void {
  recuerda();
  const fin = oyentes();
  const pluma = () =>
    PunteroClase.modo === 'resaltador'
      ? { color: PunteroClase.colorHex(), ancho: GROSORES[PunteroClase.grosor] }
      : null;
  const lienzo = creaLienzo(fin, pluma, recordatorio());
  const pastilla = creaPastilla(PunteroClase);
  fin.alAcabar(() => pastilla.el.remove());
  document.body.append(lienzo, pastilla.el);
  fin.en(document, 'keydown', (ev) => alTeclear(ev, PunteroClase), { capture: true });
  // Nothing is left on for when the page comes back.
  fin.en(window, 'pagehide', () => PunteroClase.apaga());
  encendido = { fin, lienzo, pastilla };
  TORV.App?.toast(`${ENCENDIDO[modo]} Esc (o «Apagar») para terminar.`, { tipo: 'info', ms: 2600 });
}

/** A laser and a highlighter over the whole page. What they draw goes by itself, and the sheet never hears of it. */
export const PunteroClase: Puntero & Mandos & { color: string; grosor: Grosor; colorHex(): string; ahora(): number } = {
  activo: false,
  modo: null,
  color: 'amarillo',
  grosor: 'grueso',
  ahora,

  activa(pedido) {
    const modo = esModo(pedido) ? pedido : 'laser';
    Object.assign(PunteroClase, { activo: true, modo });
    if (!encendido) enciende(modo);
    pinta();
  },

  apaga() {
    if (!encendido) return;
    encendido.fin.termina();
    encendido = null;
    Object.assign(PunteroClase, { activo: false, modo: null });
    pinta();
  },

  alterna(modo) {
    if (PunteroClase.modo === modo) PunteroClase.apaga();
    else PunteroClase.activa(modo);
  },

  on: (fn) => void oyen.push(fn),

  ponColor(id) {
    PunteroClase.color = id;
    guarda();
  },

  ponGrosor(grosor) {
    PunteroClase.grosor = grosor;
    guarda();
  },

  colorHex: () => (COLORES.find(({ id }) => id === PunteroClase.color) ?? COLORES[0]).hex,
};
registra('PunteroClase', PunteroClase);
