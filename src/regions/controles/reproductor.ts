import { acota } from '../../kits/comun';
import { ajustaPaso, redondea } from '../../math/controles/numeros';
import { instanteVisto, tiempoArranque, tiempoAvanza } from '../../math/controles/tiempo';
import type { ConTiempo } from '../../math/controles/tipos';
import type { ItemVivo, Juega } from './mandos/tipos';
import type { ControlesRegion } from './region';

type Reloj = ItemVivo & ConTiempo;

/** Least and most time between two calculations, in ms. */
const PRONTO = 33;
const TARDE = 500;
/** Half a frame: 33 ms are every second one, not every third. */
const MARGEN = 8;
/** A late frame never makes time jump by more, in s. */
const SALTO = 0.1;

/** A slow sheet is calculated less often, and the row goes on moving. */
function recalculaMedido(r: ControlesRegion, juega: Juega): void {
  const antes = performance.now();
  r.recalcula();
  juega.intervalo = acota(2 * (performance.now() - antes), PRONTO, TARDE);
}

function fotograma(r: ControlesRegion, it: Reloj, juega: Juega, ts: number): void {
  // stopped, or begun again, since this frame was asked for
  if (it._juega !== juega) return;
  if (!r.enHoja) {
    paraTodo(r);
    return;
  }
  const sigue = (): void => {
    juega.raf = requestAnimationFrame((t) => fotograma(r, it, juega, t));
  };
  const pasado = juega.ult === null ? null : acota((ts - juega.ult) / 1000, 0, SALTO);
  juega.ult = ts;
  if (pasado === null) {
    sigue();
    return;
  }
  const { t, fin } = tiempoAvanza(it, it.valor, pasado * it.velocidad);
  it.valor = t;
  it._ui?.pon();
  if (fin || ts - juega.ultCalc >= juega.intervalo - MARGEN) {
    juega.ultCalc = ts;
    recalculaMedido(r, juega);
  }
  if (fin) pausa(r, it, true);
  else sigue();
}

function empieza(r: ControlesRegion, it: Reloj): void {
  if (it._juega || !r.ui) return;
  it.valor = tiempoArranque(it, it.valor);
  const juega: Juega = { raf: 0, ult: null, ultCalc: Number.NEGATIVE_INFINITY, intervalo: PRONTO };
  it._juega = juega;
  juega.raf = requestAnimationFrame((t) => fotograma(r, it, juega, t));
  r.sincroniza();
}

/** Stops a player. `guarda`: the run becomes one undo step. */
export function pausa(r: ControlesRegion, it: ItemVivo, guarda: boolean): void {
  const { _juega: juega } = it;
  if (!juega) return;
  delete it._juega;
  cancelAnimationFrame(juega.raf);
  it.valor = redondea(it.valor as number);
  r.sincroniza();
  if (guarda) r.confirmar(`Reproducir «${it.name || 't'}»`);
  else if (r.enHoja) r.recalcula();
}

export function paraTodo(r: ControlesRegion): void {
  for (const it of r.items) {
    delete it._seguir;
    pausa(r, it, false);
  }
}

export function reproduce(r: ControlesRegion, item: ItemVivo): void {
  const it = item as Reloj;
  if (!it._juega) {
    empieza(r, it);
    return;
  }
  // Where the class stops to check by hand, the sheet calculates with the instant that it reads.
  it.valor = acota(instanteVisto(it), it.min, it.max);
  pausa(r, it, true);
}

export function reiniciaTiempo(r: ControlesRegion, it: ItemVivo): void {
  it.valor = it.min;
  r.sincroniza();
  if (it._juega) r.vivo();
  else r.confirmar('Volver al principio');
}

export function pasoTiempo(r: ControlesRegion, item: ItemVivo, n: 1 | -1): void {
  const it = item as Reloj;
  pausa(r, it, false);
  it.valor = acota(ajustaPaso(it.valor + n * it.paso, it.min, it.paso), it.min, it.max);
  r.sincroniza();
  r.confirmar(n > 0 ? 'Un paso adelante' : 'Un paso atrás');
}

/** A hidden page shows nothing: what plays waits until it is seen again. */
export function alVerse(r: ControlesRegion): void {
  for (const it of r.items) {
    if (document.hidden && it._juega) {
      pausa(r, it, false);
      it._seguir = true;
    } else if (!document.hidden && it._seguir) {
      delete it._seguir;
      empieza(r, it as Reloj);
    }
  }
}
