import { AGUANTA } from '../../core/documento';
import { conModulo } from '../../core/modulos';
import { mismosDatos } from '../../kits/comun';
import { anuncia, focoDentro } from '../../kits/dom';
import { alcanzable, cuando, TORV } from '../../torv';
import { alSoltar, comoSeDejo } from '../base/crecer';
import { creaNota, creaPistaDeHuecos } from './avisos';
import { nombreAsignado } from './definiciones/asigna';
import { conLetras } from './definiciones/letras';
import { faltaEnLey } from './definiciones/ley';
import { creaBotonUnidad } from './definiciones/unidad-destino';
import { creaBotonDibujo } from './graficas/dibuja';
import type { Otra } from './lecturas/lecturas';
import { type Oferta, ofertasDe } from './ofertas';
import { creaPildora } from './pildora';
import type { MathRegion } from './region';
import { Acciones, type Exito, pideSimbolico } from './simbolico';
import { notasDe, type Vista, vistaDe } from './vista';

/** Air left above the formula below when a grown one pushes it down. */
const AIRE = 4;

const cuantosHuecos = (latex: string): number => latex.split('\\placeholder').length - 1;

/** The algebra engine's answer to the formula as it stands. One that is not shown, since a value above has changed, is none. */
function respuesta({ parseError, lastResult: res, _symbolic: s, _st }: MathRegion, vista: Vista | null): Exito | null {
  if (!vista?.clase?.startsWith('is-symbolic-ok')) return null;
  // half a rule may have been asked for on the way
  const pedida = !parseError && !res?.error && res?.needsSymbolic && !faltaEnLey(_st);
  return pedida && s && !s.pending && s.ok ? s : null;
}

/** What is said aloud of a result; nothing while it is on its way or only a hint. */
const aViva = (v: Vista | null): string | undefined =>
  !v || /is-(?:soft|symbolic)(?!-)/.test(v.clase ?? '') ? undefined : v.latex || v.svg ? v.titulo : v.texto;

/**
 * Whether an offer still stands once all that is being typed counts, here and above: its button may be older than the last
 * keys, and what it writes would undo them.
 */
function sigueEnPie<O>(r: MathRegion, oferta: O, ahora: () => readonly (O | null | undefined)[]): boolean {
  r.doc.asienta();
  r.doc.recompute();
  if (ahora().some((o) => mismosDatos(o, oferta))) return true;
  r._paint();
  return false;
}

/** Does what a button of the result offers. */
export function pulsa(r: MathRegion, hace: Oferta['hace']): void {
  const ahora = (): Oferta['hace'][] => ofertasDe(vistaEnHoja(r) ?? { titulo: '' }).map((o) => o.hace);
  if (!sigueEnPie(r, hace, ahora)) return;
  if ('define' in hace) cuando('Remedios', (con) => con.defineNombre(r, hace.define));
  else if ('cambia' in hace) cuando('Remedios', (con) => con.cambia(r, hace.cambia));
  else if (hace.que === 'defineTodas') cuando('Remedios', (con) => con.defineTodas(r));
  else if (hace.que === 'opera') r.commit({ latex: conLetras(r.latex) }, 'Operar con letras');
  else if (hace.que === 'aTexto') cuando('Remedios', (con) => con.aTexto(r));
  else conModulo('SymPy', (motor) => motor.reintenta());
}

/** Writes the other reading that a notice offers. */
export function pulsaOtra(r: MathRegion, otra: Otra): void {
  const ahora = (): (Otra | null | undefined)[] => {
    const { otra: primera } = notasDe(r);
    return [primera, primera?.ademas];
  };
  if (sigueEnPie(r, otra, ahora)) cuando('Remedios', (con) => con.escribeOtra(r, otra));
}

/** What the result shows, with the other formulas of the sheet that ask for the same. */
export function vistaEnHoja(r: MathRegion): Vista | null {
  const entorno = { eligiendoUnidad: !!TORV.AutoUnidades?.abierta(), hayMotor: alcanzable('SymPy') };
  const todo = vistaDe(r, entorno);
  const vista = todo && (TORV.Remedios?.sinEstropear(todo, r) ?? todo);
  if (vista?.enSuSitio && !vista.cambia) Object.assign(vista, TORV.Remedios?.otrasSinDefinir(r));
  return vista;
}

/** Whether the algebra engine has to be asked for what the result will show. */
export const pideMotor = (r: MathRegion, vista: Vista | null): boolean =>
  !!vista && !!r.lastResult?.needsSymbolic && !r._symbolic && !r.parseError && !nombreAsignado(r.latex, r);

/** A formula that shows nothing yet needs its answer all the same: others count with it. */
export function preguntaPor(r: MathRegion): void {
  if (r.lastResult?.needsSymbolic && pideMotor(r, vistaEnHoja(r))) pideSimbolico(r);
}

/** Everything beside the field: the result, its unit, the notes, the holes still to fill, the algebra actions. */
export function creaPartes(r: MathRegion, alSiguienteHueco: () => void) {
  const caja = r.body!;
  // pressed by keys, an offer leaves the page with the focus: writing goes on in the formula
  const sigueEscribiendo = ({ target }: Event): void => {
    if ((target as Element).closest('.torv-err-fix') === document.activeElement) r.focus({ conservaCursor: true });
  };
  caja.addEventListener('click', sigueEscribiendo, { capture: true });
  const pildora = creaPildora((hace) => pulsa(r, hace));
  caja.append(pildora.el);
  const nota = creaNota(caja, (otra) => pulsaOtra(r, otra));
  const unidad = creaBotonUnidad(r);
  const huecos = creaPistaDeHuecos(caja, alSiguienteHueco);
  const acciones = new Acciones(r);
  const dibujo = creaBotonDibujo(r);
  let editaba = false;
  let escrita = false;
  /** The formula whose answer was said last: each is said once, and not those of all formulas that follow from it. */
  let dicha = r.latex;
  /** The formula that what is offered above was last judged by. */
  let revisada = r.latex;
  /** What stands behind the formula, in words. */
  let dice: string | undefined;
  /** The formula whose answer stands there, and since when the next one is on its way. */
  let contestada: string | null = null;
  let desde: number | null = null;
  let reloj: ReturnType<typeof setTimeout> | undefined;

  /** Below a slider an answer does not give way for a moment only. */
  const aguanta = (): boolean => {
    clearTimeout(reloj);
    if (!r.aunCalcula || contestada !== r.latex) return false;
    desde ??= performance.now();
    const falta = desde + AGUANTA - performance.now();
    if (falta > 0) reloj = setTimeout(() => r.el?.isConnected && r._paint(), falta);
    return falta > 0;
  };

  const pintaHuecos = (): void => {
    const dentro = r.editing || focoDentro(r.el);
    huecos(dentro ? cuantosHuecos(r.latex) : 0);
  };

  /** What grows by being written, a drawing and an answer that arrives late do not cover what is below, nor leave the paper. */
  const haceSitio = (aire = AIRE): void => {
    const haz = (): void => {
      if (!r.el?.isConnected) return;
      if (!comoSeDejo(r)) r.doc.apartaDebajo(r, aire);
      TORV.Sheet?.instancia?.encajaLuego();
    };
    requestAnimationFrame(() => alSoltar(haz, r));
  };

  return {
    pill: pildora.el,
    haceSitio,
    dicho: () => dice,
    pintaHuecos,
    pinta(): void {
      if (aguanta()) return;
      desde = null;
      const vista = vistaEnHoja(r);
      dice = aViva(vista);
      const exito = respuesta(r, vista);
      if (r.editing !== editaba) acciones.cierraPasos();
      editaba = r.editing;
      escrita ||= r.editing;
      const nueva = pildora.pinta(vista);
      // notices about half a formula would come and go with every key
      if (!r.escribiendo) {
        // who counts with its value reads them as well
        const notas = TORV.Remedios?.loQueDuda(r, true) ?? notasDe(r);
        nota(notas);
        const { avisos, aLaVista, enSuLugar } = notas;
        if (enSuLugar) dice = avisos[0];
        if (dice && r.latex !== dicha && r.latex === r.calculada) {
          anuncia(r.id, [...new Set([dice, ...(aLaVista ? avisos : [])])].join('. '));
          dicha = r.latex;
        }
      }
      if (!r.editing && revisada !== r.latex) {
        revisada = r.latex;
        TORV.Remedios?.revisaOfertas(r);
      }
      unidad(vista?.latex && !exito ? r.lastResult?.value : undefined);
      const { _symbolic: s } = r;
      acciones.pinta(exito, !r.editing && !!s && 'aMedias' in s && !!r.lastResult?.needsSymbolic);
      if (!r.escribiendo) dibujo(!acciones.conGrafica && !r.parseError && !vista?.esTexto);
      pintaHuecos();
      TORV.Remedios?.alLado(r);
      // a formula that was only opened stays where it was left
      if (r.editing || (nueva && (escrita || vista?.svg || exito))) haceSitio();
      // last: an answer kept from before paints the region again at once
      const pide = pideMotor(r, vista);
      contestada = pide || r.aunCalcula ? null : r.latex;
      if (pide) pideSimbolico(r);
    },
  };
}
