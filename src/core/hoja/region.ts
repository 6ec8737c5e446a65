import { TORV } from '../../torv';
import { type ClaseRegion, type Estilo, leeRegistro, RE_NOMBRE, type RegionRecord } from '../documento';
import { comoTexto, corta, esObjeto, finito, type Objeto, sinClavesPeligrosas } from './copia';
import { MAX_COORD, MAX_MEDIDA, MEDIDA_EN_VEZ, TOPE_FORMULA } from './limites';

const ESTILOS_BORDE = ['solid', 'dashed', 'dotted', 'double'];
const RE_PALABRA = /^[a-z]{3,20}$/i;
const RE_COLOR = /^(#[0-9a-f]{3,8}|rgba?\([\d.\s,%/]{1,40}\)|var\(--[a-z0-9-]{1,40}\))$/i;

export type Recorta = (que: string) => void;

/** Whether a colour text may be kept: nothing that could fetch an address or end the declaration. */
export function colorBueno(c: unknown): c is string {
  if (typeof c !== 'string') return false;
  const texto = c.trim();
  if (texto === '' || texto.length > 60) return false;
  return RE_PALABRA.test(texto) || (TORV.PaletaColor?.RE_COLOR ?? RE_COLOR).test(texto);
}

const si = (v: unknown): boolean => v === true || v === 1 || v === '1';

function limpiaEstilo(s: unknown): Estilo {
  if (!esObjeto(s)) return {};
  const medida = (clave: string, min: number, max: number): [string, unknown] => {
    const vacio = s[clave] === null || s[clave] === '';
    return [clave, vacio ? undefined : finito(s[clave], min, max, undefined)];
  };
  const color = (clave: string): [string, unknown] => {
    const valor = s[clave];
    return [clave, colorBueno(valor) ? valor.trim() : undefined];
  };
  const pares: [string, unknown][] = [
    medida('tam', 8, 96),
    color('color'),
    color('fondo'),
    color('borde'),
    ['negrita', si(s.negrita) || undefined],
    ['cursiva', si(s.cursiva) || undefined],
    medida('bordeAncho', 0, 12),
    ['bordeEstilo', ESTILOS_BORDE.includes(s.bordeEstilo as string) ? s.bordeEstilo : undefined],
    medida('radio', 0, 48),
    medida('aire', 0, 64),
  ];
  // In the order they came: an opened sheet is saved as the same text.
  const orden = Object.keys(s);
  const quedan = pares.filter(([, v]) => v !== undefined);
  return Object.fromEntries(quedan.toSorted(([a], [b]) => orden.indexOf(a) - orden.indexOf(b)));
}

/** What the reader itself cleans of some types, before the type's own check. */
const DE_TIPO: Record<string, (r: RegionRecord, recorta: Recorta) => void> = {
  text(r, recorta) {
    r.html = TORV.sanitizeHTML ? TORV.sanitizeHTML(comoTexto(r.html), { recorta }) : comoTexto(r.html);
    if (r.cuadro === undefined || !TORV.Cuadros) return;
    const cuadro = TORV.Cuadros.sanea(r.cuadro);
    if (cuadro) r.cuadro = cuadro;
    else delete r.cuadro;
  },
  image(r) {
    r.src = typeof r.src === 'string' && r.src.startsWith('data:image/') ? r.src : '';
  },
  math(r, recorta) {
    const latex = comoTexto(r.latex);
    if (latex.length > TOPE_FORMULA) {
      recorta(`una fórmula tenía ${latex.length} caracteres y se admiten ${TOPE_FORMULA}`);
    }
    r.latex = corta(latex, TOPE_FORMULA);
  },
};

function comunes(r: Objeto): void {
  const medida = (v: unknown): number | null => {
    const n = v === null || v === undefined ? null : finito(v, 0, MAX_COORD, 0) || null;
    return n !== null && n > MAX_MEDIDA ? MEDIDA_EN_VEZ : n;
  };
  r.x = finito(r.x, -MAX_COORD, MAX_COORD, 0);
  r.y = finito(r.y, -MAX_COORD, MAX_COORD, 0);
  r.w = medida(r.w);
  r.h = medida(r.h);
  r.z = finito(r.z, -10_000, 10_000, 0);
  r.locked = r.locked === true || r.locked === 1;
  if ('style' in r) r.style = limpiaEstilo(r.style);
  if (typeof r.id !== 'string' || !RE_NOMBRE.test(r.id)) delete r.id;
}

export interface Conocidos {
  tipos: Set<string>;
  claseDe(tipo: string): ClaseRegion | null;
}

/** A clean copy of one region, or null when it cannot be kept. `nuevo`: its type is unknown to this version. */
export function limpiaRegion(
  cruda: unknown,
  { tipos, claseDe }: Conocidos,
  recorta: Recorta,
): { region: RegionRecord; nuevo: boolean } | null {
  if (!esObjeto(cruda) || typeof cruda.type !== 'string') return null;
  const nuevo = tipos.size > 0 && !tipos.has(cruda.type);
  if (nuevo && !RE_NOMBRE.test(cruda.type)) return null;
  const region = sinClavesPeligrosas(cruda) as RegionRecord;
  comunes(region);
  if (Object.hasOwn(DE_TIPO, region.type)) DE_TIPO[region.type]!(region, recorta);
  const Clase = nuevo ? null : claseDe(region.type);
  const leida = Clase ? leeRegistro(Clase, region, recorta) : region;
  return leida && { region: leida, nuevo };
}
