import type { Hf, Trozo } from '../../../core/ajenos';
import { mismosDatos } from '../../../kits/comun';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { TORV } from '../../../torv';
import { cierraPops } from '../colores';
import { guarda } from '../guarda';
import { abierta, type Edicion } from './estado';
import { igualTexto, leeZonas } from './historia';
import { ladoDe } from './lado';

const { ZONAS } = EncabezadoPie;

/** The record with what stands in the band now; null when nothing in it changed. */
function lee(ed: Edicion): Hf | null {
  const [primera] = ed.pila;
  const z = leeZonas(ed);
  if (primera && primera.logos === ed.hf.logos && igualTexto(primera, { ...primera, z })) return null;
  const textos = { ...ed.hf[ed.lugar] };
  const rico = { ...ed.hf.rico[ed.lugar] };
  for (const zona of ZONAS) {
    const guardada = ladoDe(ed, zona);
    const limpios = EncabezadoPie.quitaPorDefecto(EncabezadoPie.normalizaEspacios(z[zona]), ed.base);
    const trozos: Trozo[] = EncabezadoPie.saneaTrozos(limpios);
    textos[guardada] = EncabezadoPie.textoDeTrozos(trozos);
    if (trozos.some(EncabezadoPie.conFormato)) rico[guardada] = trozos;
    else delete rico[guardada];
  }
  return EncabezadoPie.sanea({ ...ed.hf, [ed.lugar]: textos, rico: { ...ed.hf.rico, [ed.lugar]: rico } });
}

const vacio = (hf: Hf, { lugar }: Edicion): boolean => hf.logos.length === 0 && ZONAS.every((z) => !hf[lugar][z]);

/** What the sheet would get; null when it stays as it was. */
function resultado(ed: Edicion): Hf | null {
  const hf = lee(ed);
  return hf && (ed.previo || !vacio(hf, ed)) ? hf : null;
}

const repone = (ed: Edicion): void =>
  TORV.Pagina?.set({ hf: ed.previo ?? undefined, numeracion: ed.numeraba }, { silencioso: true });

/** Puts what is being written into the sheet, which is about to be saved. The edit goes on and makes its step at its end. */
export function asienta(): void {
  const { ed } = abierta;
  const hf = ed && resultado(ed);
  if (!ed || (!hf && !ed.asentada)) return;
  if (!hf) {
    repone(ed);
    ed.asentada = false;
    return;
  }
  const puesto = TORV.Pagina?.get().hf;
  if (mismosDatos(puesto, hf)) return;
  TORV.Pagina?.set({ hf }, { silencioso: true });
  ed.asentada = true;
  ed.doc.emit('update', null);
}

/** Ends the edit. What was written is one step to undo, unless it is thrown away. */
export function cierra({ descartar = false } = {}): void {
  const { ed } = abierta;
  if (!ed) return;
  const hf = descartar ? null : resultado(ed);
  abierta.ed = null;
  cierraPops();
  ed.vida.termina();
  ed.barra.remove();
  ed.hoja.els.paper.classList.remove('hf-editando');
  const conFoco = ed.el.contains(document.activeElement);
  ed.el.remove();
  if (ed.asentada && !descartar) repone(ed);
  if (hf) guarda(hf, ed.lugar === 'enc' ? 'Escribir en el encabezado' : 'Escribir en el pie de página');
  ed.hoja.fitPages();
  if (conFoco) ed.hoja.enfoca();
}
