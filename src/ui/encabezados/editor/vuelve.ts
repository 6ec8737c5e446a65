import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { pintaTrozos, ponOffsets } from '../letras';
import { reparte } from '../reparto';
import { abierta } from './estado';
import { repintaLogos } from './logos';
import { refleja } from './refleja';

const { ZONAS } = EncabezadoPie;

/** Goes some moments back or forth. */
export function historia(d: number): void {
  const { ed } = abierta;
  const otra = ed?.pila[ed.pos + d];
  if (!ed || !otra) return;
  ed.pos += d;
  ed.ultimaLetra = 0;
  for (const z of ZONAS) pintaTrozos(ed.zonas[z], otra.z[z]);
  if (otra.logos !== ed.hf.logos) {
    ed.hf = { ...ed.hf, logos: [...otra.logos] };
    ed.pila[ed.pos] = { ...otra, logos: ed.hf.logos };
    repintaLogos();
  }
  reparte(ed.el.querySelector('.torv-hf-fila')!);
  if (otra.sel) {
    const t = ed.zonas[otra.sel.zona];
    t.focus({ preventScroll: true });
    ponOffsets(t, otra.sel.a, otra.sel.b);
  }
  ed.pend = null;
  refleja();
}
