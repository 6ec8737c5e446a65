import { type DibujoWmf, WmfSvg } from '../wmf';
import { avisa } from './avisos';
import { hazUnaVez } from './partes';
import type { BloqueImagen, Lectura, Recorte } from './tipos';
import { atributo, dentro, type Nodo } from './xml';

const MIME: ReadonlyMap<string, string> = new Map([
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['jfif', 'image/jpeg'],
  ['gif', 'image/gif'],
  ['bmp', 'image/bmp'],
  ['dib', 'image/bmp'],
  ['webp', 'image/webp'],
  ['svg', 'image/svg+xml'],
  ['tif', 'image/tiff'],
  ['tiff', 'image/tiff'],
  ['wmf', 'image/wmf'],
  ['emf', 'image/emf'],
]);

const DIBUJABLE = /^image\/(?:png|jpeg|gif|bmp|webp|svg\+xml)$/;

const EMU_POR_PX = 9525;
const dePuntos = (n: number): number => (n * 96) / 72;

export interface Medidas {
  ancho: number;
  alto: number;
}

/** A drawing that no browser shows, when all of it can be drawn here: half of one would be a false picture. */
function enSvg(bytes: Uint8Array | undefined): DibujoWmf | null {
  if (!bytes) return null;
  try {
    const d = WmfSvg.convierte(bytes);
    return d.problemas.length > 0 || d.glifos.length + d.rayas.length === 0 ? null : d;
  } catch {
    return null;
  }
}

function comoSvg(l: Lectura, { ruta, ancho, alto }: BloqueImagen): Partial<BloqueImagen> {
  const d = hazUnaVez(l, `svg ${ruta}`, () => enSvg(l.bin.get(ruta)));
  if (!d) return {};
  return { svg: d.svg, mime: 'image/svg+xml', dibujable: true, ancho: ancho || d.ancho, alto: ancho ? alto : d.alto };
}

/** A picture that the document refers to; null when there is none that may be shown. */
export function imagen(l: Lectura, id: string | undefined, { ancho, alto }: Medidas): BloqueImagen | null {
  const rel = l.rels.get(id ?? '');
  if (!rel) return null;
  if (rel.externo) {
    avisa(l, 'externa');
    return null;
  }
  const mime = MIME.get(/\.([^./]+)$/.exec(rel.destino)?.[1]?.toLowerCase() ?? '') ?? 'application/octet-stream';
  const medida = (n: number): number => (Number.isFinite(n) && n > 0 ? Math.round(n) : 0);
  const bloque: BloqueImagen = {
    tipo: 'imagen',
    ruta: rel.destino,
    mime,
    ancho: medida(ancho),
    alto: medida(alto),
    mathtype: false,
    dibujable: DIBUJABLE.test(mime),
  };
  return mime === 'image/wmf' ? { ...bloque, ...comoSvg(l, bloque) } : bloque;
}

function medidasEmu(n: Nodo | undefined): Medidas {
  const de = (clave: string): number => Number(atributo(n, clave) ?? 0) / EMU_POR_PX;
  return { ancho: de('cx'), alto: de('cy') };
}

/** Thousandths of a per cent; below zero there is only more white around. */
function recorteDe(marco: Nodo): Recorte | undefined {
  const [corte] = dentro(marco, 'a:srcRect');
  const de = (lado: string): number => Math.min(0.99, Math.max(0, Number(atributo(corte, lado) ?? 0) / 100_000 || 0));
  const r = { izq: de('l'), arr: de('t'), der: de('r'), aba: de('b') };
  const corta = r.izq + r.arr + r.der + r.aba > 0 && r.izq + r.der < 1 && r.arr + r.aba < 1;
  return corta ? r : undefined;
}

/** The picture in one frame, which has its own size inside a group. */
function deMarco(l: Lectura, marco: Nodo, suyas?: Medidas): BloqueImagen | null {
  const [blip] = dentro(marco, 'a:blip');
  const medidas = suyas ?? medidasEmu(dentro(marco, 'a:ext').find((e) => atributo(e, 'cx')));
  const bloque = imagen(l, atributo(blip, 'r:embed') ?? atributo(blip, 'r:link'), medidas);
  const recorte = recorteDe(marco);
  return bloque && recorte ? { ...bloque, recorte } : bloque;
}

/** Every picture of a drawing. A lone one is as large as the drawing. */
export function deDibujo(l: Lectura, dibujo: Nodo): BloqueImagen[] {
  const marcos = dentro(dibujo, 'pic:pic');
  const conImagen = marcos.length > 0 ? marcos : dentro(dibujo, 'a:blip').length > 0 ? [dibujo] : [];
  const [extension] = dentro(dibujo, 'wp:extent');
  const solo = conImagen.length === 1 ? medidasEmu(extension) : undefined;
  return conImagen.flatMap((marco) => deMarco(l, marco, solo) ?? []);
}

/** The size of an old drawing, in points or other units of its style. */
export function medidasVml(forma: Nodo | undefined): Medidas {
  const estilo = atributo(forma, 'style') ?? '';
  const de = (clave: string): number => {
    const [, n, unidad] = new RegExp(`(?:^|;)\\s*${clave}:\\s*([\\d.]+)(pt|in|cm|px)?`, 'i').exec(estilo) ?? [];
    const puntos = { in: 72, cm: 72 / 2.54, px: 0.75, pt: 1 }[unidad?.toLowerCase() ?? 'pt'] ?? 1;
    return dePuntos(Number(n ?? 0) * puntos);
  };
  return { ancho: de('width'), alto: de('height') };
}
