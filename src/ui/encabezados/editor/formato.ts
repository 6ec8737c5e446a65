import type { Formato, Trozo } from '../../../core/ajenos';
import { Symbol } from '../../../math/documentos/symbol';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { pintaTrozos, ponOffsets, trozosCrudos } from '../letras';
import { abierta, type Cambio, type Edicion, type Sitio } from './estado';
import { apunta } from './historia';
import { dondeSel, efectivo, refleja } from './refleja';

/** Sizes in the lists, in paper pixels. */
export const TAMANOS = [8, 9, 10, 11, 12, 12.5, 13, 14, 15, 16, 18, 20, 22, 24, 28, 32, 36, 40];

type Marca = 'b' | 'i' | 'u' | 's' | 'sup' | 'sub';
export type Orden = Marca | 'quitar' | Cambio;

/** Takes every key away. */
const TODO: Cambio = {
  b: null,
  i: null,
  u: null,
  s: null,
  sup: null,
  sub: null,
  c: null,
  f: null,
  z: null,
  fondo: null,
};

const esBlanco = (c: string | undefined): boolean => c === undefined || /\s/.test(c);

/** A caret inside a word stands for the whole word. */
function palabra(texto: string, { t, a, b }: Sitio): Sitio {
  if (a !== b || esBlanco(texto[a - 1]) || esBlanco(texto[a])) return { t, a, b };
  let [desde, hasta] = [a, a];
  while (!esBlanco(texto[desde - 1])) desde--;
  while (!esBlanco(texto[hasta])) hasta++;
  return { t, a: desde, b: hasta };
}

/** What an order changes: a toggle never stores what the band shows by itself. */
function cambioDe(ed: Edicion, orden: Orden, fmt: Formato, mixto: Partial<Record<string, true>>): Cambio {
  if (orden === 'quitar') return TODO;
  if (typeof orden !== 'string') return orden;
  if (orden !== 'b' && orden !== 'i') return { [orden]: !mixto[orden] && fmt[orden] ? null : 1 };
  const puesta = !mixto[orden] && efectivo(ed, fmt, orden);
  const deBanda = ed.base[orden] === 1;
  return { [orden]: puesta === deBanda ? (puesta ? 0 : 1) : null };
}

/** A change over the one that waits already. Raised and lowered letters exclude each other: the later order wins. */
const encima = (antes: Cambio, cambio: Cambio): Cambio => ({
  ...antes,
  ...(cambio.sup && { sub: null }),
  ...(cambio.sub && { sup: null }),
  ...cambio,
});

function pon({ t, a, b }: Sitio, trozos: readonly Trozo[]): void {
  pintaTrozos(t, trozos);
  t.focus({ preventScroll: true });
  ponOffsets(t, a, b);
}

/** Gives a format to what is chosen, or to what is typed next. */
export function formato(orden: Orden, sitio = dondeSel()): void {
  const { ed } = abierta;
  if (!ed || !sitio) return;
  const trozos = trozosCrudos(sitio.t);
  const donde = palabra(EncabezadoPie.textoDeTrozos(trozos), sitio);
  const { t, a, b } = donde;
  const { fmt, mixto } = EncabezadoPie.formatoEn(trozos, a, b);
  const armada = a === b && ed.pend?.t === t && ed.pend.a === a ? ed.pend.cambio : {};
  const cambio = cambioDe(ed, orden, EncabezadoPie.conCambio(fmt, armada), mixto);
  if (a === b) {
    pon(donde, trozos);
    ed.pend = { t, a, cambio: encima(armada, cambio) };
    refleja();
    return;
  }
  pon(
    donde,
    orden === 'quitar' ? EncabezadoPie.quitaFormato(trozos, a, b) : EncabezadoPie.aplicaFormato(trozos, a, b, cambio),
  );
  ed.sel = donde;
  ed.pend = null;
  apunta(false);
  refleja();
}

/** Letters as the Symbol font draws them: «a» becomes «α». Fields stay fields. */
const enSymbol = (texto: string): string =>
  texto.replace(/\{[^{}]*\}|[^{]+|\{/g, (parte) => (parte.startsWith('{') ? parte : Symbol.deLetra(parte)));

/** Turns what is chosen, or the word at the caret, into Greek letters and signs. */
export function aSymbol(sitio = dondeSel()): void {
  if (!abierta.ed || !sitio) return;
  const trozos = trozosCrudos(sitio.t);
  const texto = EncabezadoPie.textoDeTrozos(trozos);
  const donde = palabra(texto, sitio);
  const elegido = texto.slice(0, donde.a) + enSymbol(texto.slice(donde.a, donde.b)) + texto.slice(donde.b);
  if (elegido === texto) return;
  let hecho = 0;
  const nuevos = trozos.map((trozo) => {
    hecho += trozo.t.length;
    return { ...trozo, t: elegido.slice(hecho - trozo.t.length, hecho) };
  });
  pon(donde, nuevos);
  apunta(false);
}

/** The next size of the list, up or down. */
export function pasoTam(d: number): void {
  const { ed } = abierta;
  const donde = dondeSel();
  if (!ed || !donde) return;
  const { fmt } = EncabezadoPie.formatoEn(trozosCrudos(donde.t), donde.a, donde.b);
  const z0 = fmt.z ?? ed.base.z ?? 12.5;
  const siguiente = d > 0 ? TAMANOS.find((z) => z > z0 + 0.1) : TAMANOS.findLast((z) => z < z0 - 0.1);
  formato({ z: siguiente ?? (d > 0 ? Math.min(48, z0 + 2) : Math.max(7, z0 - 1)) });
}
