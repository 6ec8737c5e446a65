import { enfocaConPuntero, enLienzo, esDeLaPagina } from '../../../../kits/dibujo/punteros';
import { esDoble, olvidaToque, sigue } from '../../../../kits/gestos';
import type { P2 } from '../../../../kits/plano/tipos';
import { TORV } from '../../../../torv';
import { avisa } from '../../avisa';
import { RADIO } from '../../puntero/busca';
import { TEMBLOR } from '../../puntero/pulsa';
import { corrimiento, corrimientoActual, restablece } from '../../rotulos/corrimientos';
import type { AccionCursor } from '../../tipos';
import { sigueEntera } from '../camara';
import type { VistaEspacio } from '../espacio';
import { desplaza } from '../teclas';
import type { Asa } from '../tipos';
import { agarra, arrastra, puntosDeReserva } from './arrastra';
import { busca } from './busca';
import { type Dedo, pinza } from './pinza';

const AL_EJE = 'La punta se mueve ahora por el eje z: sube y baja (x, y fijas). Otro doble toque la devuelve al plano.';
const AL_PLANO = 'La punta se mueve ahora en su plano horizontal (z fija).';

const DE_OTROS = 'button, select, input, .torv-ve-centro, .gg3-pal';

/** What is pressed on the scene, and by whom. */
interface Pulsado {
  /** Pointers that turn the scene. */
  enEscena: Set<number>;
  dedo: Dedo | null;
  pinza: boolean;
  /** A press beside everything. Released there it chooses nothing; turning keeps the vector and its card. */
  vacio: PointerEvent | null;
}

const bajoPuntero = (e: VistaEspacio, en: P2, radio: number): Asa | null =>
  e.esc && e.herr !== 'girar' ? busca(e.dibujo.geo, e.esc.camara(), e.r._plan, en, radio) : null;

function ponCursor(e: VistaEspacio): void {
  const { lienzo, gesto, sobre, mover, herr } = e;
  const asa = (gesto as Asa | null)?.asa ?? sobre?.asa;
  let accion: AccionCursor | '' = herr === 'desplazar' ? 'cuerpo' : '';
  if (asa === 'cuerpo') accion = gesto ? 'cuerpoArrastrando' : 'cuerpo';
  else if (asa === 'rotulo') accion = 'rotulo';
  else if (asa) accion = mover === 'z' ? 'ejeZ' : asa;
  // Without one the scene shows its own: a hand that turns.
  if (lienzo) lienzo.style.cursor = accion && (TORV.Cursores?.vectores(accion) ?? '');
}

/** Follows a pointer from its press on the scene, and keeps it from the kit. */
function toma(
  e: VistaEspacio,
  p: Pulsado,
  ev: PointerEvent,
  al: { mueve(en: P2): void; acaba(movio: boolean, anula: boolean): void },
): void {
  const lienzo = e.lienzo!;
  const esDedo = ev.pointerType === 'touch';
  const umbral = esDedo ? TEMBLOR.dedo : TEMBLOR.raton;
  let movio = false;
  if (esDedo) p.dedo = { id: ev.pointerId, en: enLienzo(lienzo, ev) };
  sigue(ev, lienzo, {
    arrastra: () => movio,
    mueve(m) {
      movio ||= Math.hypot(m.clientX - ev.clientX, m.clientY - ev.clientY) >= umbral;
      const en = enLienzo(lienzo, m as MouseEvent);
      if (p.dedo) p.dedo.en = en;
      if (movio) al.mueve(en);
    },
    // Who takes the pointer away, as the sheet does when a finger rests, saves nothing.
    acaba: (fin, anula) => al.acaba(movio, anula || fin.type === 'pointercancel'),
  });
}

function panea(e: VistaEspacio, p: Pulsado, ev: PointerEvent): void {
  let ultimo = enLienzo(e.lienzo!, ev);
  toma(e, p, ev, {
    mueve(en) {
      desplaza(e, en[0] - ultimo[0], en[1] - ultimo[1]);
      ultimo = en;
    },
    acaba: () => ponCursor(e),
  });
}

/** The second press on one thing. */
function doble(e: VistaEspacio, { asa, id, clave }: Asa): void {
  if (asa === 'rotulo') restablece(e.r, clave);
  else if (asa === 'punta') {
    e.modoMover(e.mover === 'z' ? 'plano' : 'z');
    avisa(e.mover === 'z' ? AL_EJE : AL_PLANO, 'info', 3500);
  } else e.r.abreTarjeta(id);
}

function coge(e: VistaEspacio, p: Pulsado, ev: PointerEvent, asa: Asa, en: P2): void {
  const { r } = e;
  const enRotulo = asa.asa === 'rotulo';
  r._rotElegido = enRotulo ? asa.clave : null;
  if (!enRotulo) r.elige(asa.id);
  if (esDoble(e, `${asa.asa} ${asa.clave}`, ev)) {
    doble(e, asa);
    return;
  }
  const etq0 = enRotulo
    ? (corrimiento(r.modelo, asa.clave) ?? corrimientoActual(r._plan, asa.clave))
    : { dx: 0, dy: 0 };
  const a = agarra(e, asa, en, etq0);
  e.gesto = a;
  e.reserva = puntosDeReserva(e);
  r.gesto = a;
  ponCursor(e);
  e.esc?.prisa(true);
  toma(e, p, ev, {
    mueve: (donde) => arrastra(e, a, donde),
    acaba(movio, anula) {
      e.gesto = null;
      r.gesto = null;
      e.reserva = [];
      e.esc?.prisa(false);
      if (movio) olvidaToque(e);
      if (anula) r.deja();
      else r.suelta();
      e.reacomoda();
      if (movio) sigueEntera(e);
      if (movio && !anula) e.acabaDeDecir();
      else e.dice();
      ponCursor(e);
      r.pintaLuego();
    },
  });
}

function pulsa(e: VistaEspacio, p: Pulsado, ev: PointerEvent): void {
  const { r, esc, lienzo } = e;
  if (!esc || !lienzo || ev.button !== 0 || (ev.target as Element).closest(DE_OTROS)) return;
  e.conDedo = ev.pointerType === 'touch';
  if (esDeLaPagina(lienzo, ev)) return;
  if (!r.selected) r.doc.select([r.id]);
  const nuestro = (): void => {
    ev.preventDefault();
    ev.stopPropagation();
    enfocaConPuntero(lienzo);
  };
  if (p.pinza) {
    nuestro();
    return;
  }
  if (p.dedo && e.conDedo && p.dedo.id !== ev.pointerId) {
    nuestro();
    p.pinza = true;
    pinza(e, p.dedo, ev, () => {
      p.pinza = false;
      p.dedo = null;
    });
    return;
  }
  const en = enLienzo(lienzo, ev);
  const asa = p.enEscena.size ? null : bajoPuntero(e, en, e.conDedo ? RADIO.dedo : RADIO.raton);
  if (asa) {
    nuestro();
    coge(e, p, ev, asa, en);
    return;
  }
  olvidaToque(e);
  r._rotElegido = null;
  p.vacio = e.herr === 'girar' || p.enEscena.size ? null : ev;
  if (e.herr === 'desplazar' && !p.enEscena.size) {
    nuestro();
    panea(e, p, ev);
  } else p.enEscena.add(ev.pointerId);
}

function flota(e: VistaEspacio, ev: PointerEvent): void {
  if (e.gesto || ev.buttons || ev.pointerType === 'touch' || !e.lienzo) return;
  const asa = ev.target === e.lienzo ? bajoPuntero(e, enLienzo(e.lienzo, ev), RADIO.raton) : null;
  if (asa?.clave === e.sobre?.clave && asa?.asa === e.sobre?.asa) return;
  e.conDedo = false;
  e.sobre = asa;
  ponCursor(e);
  e.repinta();
}

/** Listens on the host of the scene, which hears of the rest only. */
export function escuchaPuntero(e: VistaEspacio): void {
  const { host, vida } = e;
  const p: Pulsado = { enEscena: new Set(), dedo: null, pinza: false, vacio: null };
  const antes = { capture: true };
  vida.en(host, 'pointerdown', (ev) => pulsa(e, p, ev), antes);
  vida.en(host, 'pointermove', (ev) => flota(e, ev), antes);
  vida.en(host, 'pointerleave', () => {
    if (!e.sobre || e.gesto) return;
    e.sobre = null;
    ponCursor(e);
    e.repinta();
  });
  for (const fin of ['pointerup', 'pointercancel'] as const) {
    vida.en(
      window,
      fin,
      (ev) => {
        p.enEscena.delete(ev.pointerId);
        if (!p.pinza && p.dedo?.id === ev.pointerId) p.dedo = null;
        const { vacio } = p;
        if (vacio?.pointerId !== ev.pointerId) return;
        p.vacio = null;
        const lejos = Math.hypot(ev.clientX - vacio.clientX, ev.clientY - vacio.clientY);
        if (fin === 'pointerup' && lejos < TEMBLOR.dedo) e.r.elige(null);
      },
      antes,
    );
  }
  // The scene goes back to its first view on a double click: not on one that opened a card.
  vida.en(
    host,
    'dblclick',
    (ev) => {
      if (e.lienzo && bajoPuntero(e, enLienzo(e.lienzo, ev), RADIO.raton)) ev.stopPropagation();
    },
    antes,
  );
}
