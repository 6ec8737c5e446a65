import type { Formato } from '../../../core/ajenos';
import { coma } from '../../../core/comun/texto';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { offsets, trozosCrudos } from '../letras';
import { abierta, type Edicion, type Sitio } from './estado';

const { ZONAS } = EncabezadoPie;

const MARCAS = ['b', 'i', 'u', 's', 'sup', 'sub'] as const;

/** The zone in which something is chosen now. */
function eleccion(ed: Edicion): Sitio | null {
  for (const z of ZONAS) {
    const t = ed.zonas[z];
    const sel = offsets(t);
    if (sel) return { t, ...sel };
  }
  return null;
}

/** Where a command applies, also when the focus has gone to a menu. */
export function dondeSel(): Sitio | null {
  const { ed } = abierta;
  if (!ed) return null;
  ed.sel = eleccion(ed) ?? (ed.sel?.t.isConnected ? ed.sel : null);
  if (ed.sel) return ed.sel;
  const t = ed.ultima ?? ed.zonas.izq;
  const fin = t.textContent?.length ?? 0;
  return { t, a: fin, b: fin };
}

/** Whether letters are bold or slanted: by themselves, or because the band is. */
export const efectivo = ({ base }: Edicion, fmt: Formato, k: 'b' | 'i'): boolean => (fmt[k] ?? base[k]) === 1;

const enMedios = (z: number): string => coma(String(Math.round(z * 2) / 2));

/** Shows on the toolbar the format of what is chosen. */
export function refleja(): void {
  const { ed } = abierta;
  const donde = ed && eleccion(ed);
  if (!ed || !donde) return;
  ed.sel = donde;
  const { t, a, b } = donde;
  if (ed.pend && (ed.pend.t !== t || ed.pend.a !== a || a !== b)) ed.pend = null;
  const { fmt, mixto } = EncabezadoPie.formatoEn(trozosCrudos(t), a, b);
  const f = EncabezadoPie.conCambio(fmt, ed.pend?.cambio ?? {});
  const { botones, base } = ed;
  for (const k of MARCAS) {
    const puesta = !mixto[k] && (k === 'b' || k === 'i' ? efectivo(ed, f, k) : f[k] === 1);
    botones[k].classList.toggle('is-on', puesta);
    botones[k].setAttribute('aria-pressed', String(puesta));
  }
  botones.cBar.style.background = mixto.c
    ? 'linear-gradient(90deg, #c33, #3a6, #36c)'
    : (f.c ?? base.c ?? 'currentcolor');
  botones.fondoBar.style.background = mixto.fondo ? 'linear-gradient(90deg, #ff0, #0ff)' : (f.fondo ?? 'transparent');
  botones.letra.value = mixto.f ? '' : (f.f ?? base.f ?? 'var(--sans)');
  const z = mixto.z ? null : (f.z ?? base.z);
  botones.tam.textContent = z ? enMedios(z) : '—';
}
