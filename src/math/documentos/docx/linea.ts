import { escapaXml } from '../../../core/comun/texto';
import { avisa } from './avisos';
import { ecuacion } from './ecuacion';
import { deDibujo } from './imagenes';
import { objeto } from './objetos';
import { signo, sinPrivados } from './signos';
import type { BloqueImagen, Lectura } from './tipos';
import { activa, atributo, dentro, hijo, hijos, type Nodo, textoDe, valor } from './xml';

/** A field shows its result and hides its code. */
interface Campo {
  codigo: string;
  enCodigo: boolean;
}

/** One paragraph on its way: the pictures that follow it, and the fields that are open, the innermost last. */
export interface Renglon {
  l: Lectura;
  imagenes: BloqueImagen[];
  campos: Campo[];
}

type Escribe = (n: Nodo, r: Renglon) => string;

const nada: Escribe = () => '';
const enCodigo = (r: Renglon): boolean => r.campos.some((c) => c.enCodigo);
const todos = (nodos: readonly Nodo[], r: Renglon): string => nodos.map((n) => enLinea(n, r)).join('');

function cierraCampo({ l, campos }: Renglon): string {
  const campo = campos.pop();
  const codigo = campo?.codigo.trim() ?? '';
  // this old way of writing formulas has no result but what the program draws
  if (!campo?.enCodigo || !/^eq\s/i.test(codigo)) return '';
  l.problemas.push('una ecuación escrita con un campo EQ');
  return `<b>[ecuación sin convertir: ${escapaXml(codigo.slice(3).trim())} ?]</b>`;
}

const campo: Escribe = (n, r) => {
  const tipo = atributo(n, 'w:fldCharType');
  if (tipo === 'begin') r.campos.push({ codigo: '', enCodigo: true });
  else if (tipo === 'end') return cierraCampo(r);
  else if (r.campos.length > 0) r.campos.at(-1)!.enCodigo = false;
  return '';
};

const alterna: Escribe = (n, r) =>
  (hijo(n, 'mc:Choice') ?? hijo(n, 'mc:Fallback'))?.h.map((h) => pieza(h, r)).join('') ?? '';

const dibujo: Escribe = (n, { l, imagenes }) => {
  const suyas = deDibujo(l, n);
  if (dentro(n, 'w:txbxContent').length > 0) avisa(l, 'cuadros');
  else if (suyas.length === 0 && dentro(n, 'a:blip').length === 0) avisa(l, 'graficos');
  l.cuenta.imagenes += suyas.length;
  imagenes.push(...suyas);
  return '';
};

const nota =
  (clave: 'notas' | 'comentarios'): Escribe =>
  (_, { l }) => {
    avisa(l, clave);
    return '';
  };

const objetoViejo: Escribe = (n, { l, imagenes }) => objeto(l, n, imagenes);

/** What stands in a run, except its text. */
const PIEZAS: ReadonlyMap<string, Escribe> = new Map<string, Escribe>([
  ['w:tab', () => ' '],
  ['w:ptab', () => ' '],
  ['w:br', () => '<br>'],
  ['w:cr', () => '<br>'],
  ['w:noBreakHyphen', () => '-'],
  [
    'w:sym',
    (n, { l }) => escapaXml(signo(l, atributo(n, 'w:font') ?? '', Number.parseInt(atributo(n, 'w:char') ?? '', 16))),
  ],
  ['w:drawing', dibujo],
  ['w:pict', objetoViejo],
  ['w:object', objetoViejo],
  ['mc:AlternateContent', alterna],
  ['w:footnoteReference', nota('notas')],
  ['w:endnoteReference', nota('notas')],
  ['w:commentReference', nota('comentarios')],
]);

function pieza(n: Nodo, r: Renglon): string {
  if (n.n === 'w:fldChar') return campo(n, r);
  if (n.n === 'w:instrText' && r.campos.length > 0) r.campos.at(-1)!.codigo += textoDe(n);
  return enCodigo(r) ? '' : (PIEZAS.get(n.n) ?? nada)(n, r);
}

function texto(n: Nodo, r: Renglon, rPr: Nodo | undefined): string {
  if (enCodigo(r)) return '';
  const letras = hijo(rPr, 'w:rFonts');
  const escrito = textoDe(n);
  const fuente = /[\uf020-\uf0ff]/.test(escrito) ? (atributo(letras, 'w:ascii') ?? atributo(letras, 'w:hAnsi')) : '';
  return escapaXml(fuente === '' ? escrito : sinPrivados(r.l, escrito, fuente ?? 'Symbol'));
}

const ALTURA = new Map([
  ['superscript', 'sup'],
  ['subscript', 'sub'],
]);

/** The look of a run as elements, the innermost first. */
function aspecto(rPr: Nodo | undefined): string[] {
  if (!rPr) return [];
  const raya = valor(rPr, 'w:u');
  return [
    ALTURA.get(valor(rPr, 'w:vertAlign') ?? '') ?? '',
    activa(rPr, 'w:strike') || activa(rPr, 'w:dstrike') ? 's' : '',
    raya && raya !== 'none' ? 'u' : '',
    activa(rPr, 'w:i') ? 'i' : '',
    activa(rPr, 'w:b') ? 'b' : '',
  ].filter(Boolean);
}

const run: Escribe = (n, r) => {
  const rPr = hijo(n, 'w:rPr');
  if (activa(rPr, 'w:vanish')) {
    if (hijos(n, 'w:t').length > 0) avisa(r.l, 'oculto');
    return '';
  }
  const html = n.h.map((h) => (h.n === 'w:t' ? texto(h, r, rPr) : pieza(h, r))).join('');
  return html && aspecto(rPr).reduce((dentroDe, etiqueta) => `<${etiqueta}>${dentroDe}</${etiqueta}>`, html);
};

const enlace: Escribe = (n, r) => {
  const html = todos(n.h, r);
  const rel = r.l.rels.get(atributo(n, 'r:id') ?? '');
  if (!html || !rel?.externo || !/^https:\/\//i.test(rel.destino)) return html;
  r.l.cuenta.enlaces++;
  return `<a href="${escapaXml(rel.destino)}">${html}</a>`;
};

const cambiado =
  (queda: boolean): Escribe =>
  (n, r) => {
    avisa(r.l, 'cambios');
    return queda ? todos(n.h, r) : '';
  };

const contenido: Escribe = (n, r) => todos(n.h, r);
const formula: Escribe = (n, r) => (enCodigo(r) ? '' : ecuacion(r.l, n));

const EN_LINEA: ReadonlyMap<string, Escribe> = new Map<string, Escribe>([
  ['w:r', run],
  ['w:hyperlink', enlace],
  ['w:ins', cambiado(true)],
  ['w:del', cambiado(false)],
  ['w:moveFrom', cambiado(false)],
  ...['w:moveTo', 'w:smartTag', 'w:customXml', 'w:fldSimple', 'w:dir', 'w:bdo'].map((n): [string, Escribe] => [
    n,
    contenido,
  ]),
  ['w:sdt', (n, r) => todos(hijo(n, 'w:sdtContent')?.h ?? [], r)],
  ['mc:AlternateContent', (n, r) => todos((hijo(n, 'mc:Choice') ?? hijo(n, 'mc:Fallback'))?.h ?? [], r)],
  ['m:oMath', formula],
  ['m:oMathPara', formula],
]);

/** What stands in the line of a paragraph, as HTML. */
export const enLinea: Escribe = (n, r) => (EN_LINEA.get(n.n) ?? nada)(n, r);
