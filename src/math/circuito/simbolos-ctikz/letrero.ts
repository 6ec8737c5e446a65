import { numeroEscrito } from '../../../core/comun/bloque';
import { type Complejo, modulo } from '../../../core/numerico/complejo';
import { recuerda } from '../../../core/unidades/memo';
import { fichaOnada } from '../../../datos/piezas-circuito';
import { decimal, escalado, ingenieria, prefijoDe } from '../comun/si';
import type { Letrero, PapelPieza, Pieza, ValorPieza } from '../comun/tipos';
import { normaliza } from '../valor/normaliza';
import { type LiteralValor, leeLiteral } from './literal';
import { complejoLibro, conSuPrefijo, numLibro, prefijoLibro } from './numeros';

export const MODOS_LETRERO = ['auto', 'evaluado', 'libre'] as const;
export type ModoLetrero = (typeof MODOS_LETRERO)[number];

export interface LetreroLibro {
  modo: ModoLetrero;
  /** The name, or the whole of a free label. */
  rot: string;
  val: string;
  /** The name is that of a phasor. */
  negrita: boolean;
  /** It no longer says what the part is worth, and `aviso` tells why. */
  desfasado: boolean;
  aviso: string;
}

export interface OpcionesLetrero {
  ca?: boolean;
  /** Labels this text instead of the part's value. */
  valorTexto?: string | null;
  /** The unit of a phasor stands after its angle. */
  unidadFinal?: boolean;
}

/** A part as far as its label goes. */
export type PiezaConLetrero = Partial<Pick<Pieza, 'tipo' | 'valor' | 'rotulo' | 'letrero'>>;

type Libro = Pick<LetreroLibro, 'rot' | 'val'>;

const UNIDAD_PAPEL: Readonly<Record<PapelPieza, string>> = {
  R: 'Ω',
  Z: 'Ω',
  r: 'Ω',
  L: 'H',
  C: 'F',
  V: 'V',
  I: 'A',
  g: 'S',
  k: '',
  β: '',
};

const conUnidad = (pref: string, base: string): string => (base ? ` ${pref}${base}` : '');

/** X_L for a coil called L, X_{L1} for L_1; empty for any other name. */
function rotuloReactancia(rot: string, tipo?: string): string {
  if (tipo !== 'L' && tipo !== 'C') return '';
  const sub = new RegExp(`^(?:X_)?${tipo}(?:_\\{?(\\w+)\\}?)?$`).exec(rot);
  if (!sub) return '';
  return sub[1] ? `X_{${tipo}${sub[1]}}` : `X_${tipo}`;
}

/** An imaginary value: the reactance of a coil or capacitor, or a number with its j. */
function imaginario(negativa: boolean, num: string, unidad: string, p: PiezaConLetrero, rot: string): Libro {
  const reactancia = negativa === (p.tipo === 'C') ? rotuloReactancia(rot, p.tipo) : '';
  return reactancia ? { rot: reactancia, val: num + unidad } : { rot, val: `${negativa ? '−' : ''}${num}j${unidad}` };
}

const fasor = (num: string, unidad: string, grados: string, { unidadFinal }: OpcionesLetrero): string =>
  unidadFinal ? `${num}∠${grados}°${unidad}` : `${num}${unidad}∠${grados}°`;

/** A literal as books print it. */
function libroDeLiteral(q: LiteralValor, p: PiezaConLetrero, rot: string, opc: OpcionesLetrero): Libro {
  const suyo = (numero: string): [num: string, unidad: string] => {
    const { num, pref } = conSuPrefijo(numero, q.pref, q.base);
    return [numLibro(num), conUnidad(pref, q.base)];
  };
  if (q.forma === 'real') return { rot, val: suyo(q.re).join('') };
  if (q.forma === 'imag') return imaginario(q.im.startsWith('-'), ...suyo(q.im.replace('-', '')), p, rot);
  if (q.forma === 'fasor') return { rot, val: fasor(...suyo(q.mag), numLibro(q.ang), opc) };
  const im = numLibro(q.im.replace('-', ''));
  return {
    rot,
    val: complejoLibro(numLibro(q.re), q.im.startsWith('-'), im, conUnidad(prefijoLibro(q.pref), q.base)),
  };
}

const enGrados = ({ re, im }: Complejo): string =>
  numLibro(decimal(Math.round((Math.atan2(im, re) * 18000) / Math.PI) / 100));

/** What the sheet read for a part, as books print it; null when it is no number. */
function libroDeLeido(
  v: ValorPieza | null | undefined,
  p: PiezaConLetrero,
  rot: string,
  opc: OpcionesLetrero,
): Libro | null {
  if (!v || !Number.isFinite(v.re) || !Number.isFinite(v.im ?? 0)) return null;
  const z = { re: v.re, im: v.im ?? 0 };
  const r = modulo(z);
  const papel = v.papel ?? fichaOnada(p.tipo)?.papel ?? null;
  const base = papel ? UNIDAD_PAPEL[papel] : '';
  const nada = (x: number): boolean => Math.abs(x) <= 1e-12 * Math.max(1e-30, r);
  const suyo = (x: number): [num: string, unidad: string] => {
    const { num, pref } = ingenieria(x)!;
    return [numLibro(num), conUnidad(pref, base)];
  };
  if ((papel === 'V' || papel === 'I') && (opc.ca || !nada(z.im))) {
    return { rot, val: fasor(...suyo(r), r < 1e-15 ? '0' : enGrados(z), opc) };
  }
  if (nada(z.im)) return { rot, val: suyo(z.re).join('') };
  if (nada(z.re)) return imaginario(z.im < 0, ...suyo(Math.abs(z.im)), p, rot);
  const { e } = escalado(r);
  const parte = (x: number): string => numLibro(decimal(Number((x / 10 ** e).toPrecision(4))));
  return { rot, val: complejoLibro(parte(z.re), z.im < 0, parte(Math.abs(z.im)), conUnidad(prefijoDe(e), base)) };
}

function mismoNumero(a: Complejo, b: Complejo): boolean {
  const cerca = 1e-9 * Math.max(modulo(a), modulo(b));
  return Math.abs(a.re - b.re) <= cerca && Math.abs(a.im - (b.im ?? 0)) <= cerca;
}

const esFasor = (rot: string, { ca }: OpcionesLetrero): boolean => !!ca && /^[EIVZ](?:_|$)/.test(rot);

type Aviso = Pick<LetreroLibro, 'desfasado' | 'aviso'>;
const EN_REGLA: Aviso = { desfasado: false, aviso: '' };
const desfase = (aviso: string): Aviso => ({ desfasado: true, aviso });

function libre(texto: string, para: string | undefined, valor: string): Omit<LetreroLibro, 'modo'> {
  const aviso =
    para === undefined || para.trim() === valor
      ? EN_REGLA
      : desfase(
          `El letrero «${texto}» lo escribió usted cuando la pieza valía «${para.trim()}»; ahora vale «${valor}». Corrija el letrero o vuelva al automático.`,
        );
  return { rot: texto, val: '', negrita: false, ...aviso };
}

/** «4 i_o» on a dependent source is its whole equation. */
function ecuacion(rot0: string, ganancia: number | null): Libro & Partial<Aviso> {
  const [numero] = /^[-+−]?\s*\d+(?:[.,]\d+)?/.exec(rot0)!;
  const rot = numLibro(numero) + rot0.slice(numero.length);
  const suyo = numeroEscrito(numero.replace(/\s/g, ''));
  if (ganancia === null || Math.abs(suyo - ganancia) <= 1e-9 * Math.max(1, Math.abs(ganancia))) return { rot, val: '' };
  const vale = numLibro(decimal(Number(ganancia.toPrecision(6))));
  return {
    rot,
    val: '',
    ...desfase(`El letrero dice «${rot0}», pero la ganancia de la fuente vale ${vale}. Cambie el rótulo o el valor.`),
  };
}

const esEcuacion = (p: PiezaConLetrero, rot: string): boolean => !!fichaOnada(p.tipo)?.mide && /^[-+−]?\s*\d/.test(rot);

/** A value whose text is none that books print: «4k7» is a plain one too, once it is read. */
const deTaller = recuerda((clave): Readonly<LiteralValor> | null => {
  const corte = clave.indexOf('\n');
  return leeLiteral(normaliza(clave.slice(corte + 1), { tipo: clave.slice(0, corte) }).texto);
});

function deValor(
  p: PiezaConLetrero,
  escrito: string,
  leido: ValorPieza | null,
  evaluado: boolean,
  opc: OpcionesLetrero,
): Libro & Aviso {
  const rot = (p.rotulo ?? '').trim();
  const q = leeLiteral(escrito) ?? deTaller(`${p.tipo ?? ''}\n${escrito}`);
  const suyo = libroDeLeido(leido, p, rot, opc);
  const libro =
    evaluado && suyo
      ? { ...suyo, ...EN_REGLA }
      : !q
        ? { rot, val: escrito.includes(',') ? escrito : escrito.replace(/(\d)\.(?=\d)/g, '$1,'), ...EN_REGLA }
        : !leido || mismoNumero(q.si, leido)
          ? { ...libroDeLiteral(q, p, rot, opc), ...EN_REGLA }
          : {
              rot,
              val: escrito,
              ...desfase(
                `El letrero dice «${escrito}», pero con lo que hay en la hoja la pieza vale ${suyo?.val ?? 'otra cosa'}. Revise el valor (¿una variable de la hoja con el nombre de una unidad?).`,
              ),
            };
  if (!esEcuacion(p, rot)) return libro;
  const ganancia = leido && Number.isFinite(leido.re) ? leido.re : q?.forma === 'real' ? q.si.re : null;
  return { ...libro, ...ecuacion(rot, ganancia) };
}

/**
 * What a drawing writes beside a part, as textbooks do. It never states a number that the part does not have: `leido`
 * is what the sheet read for it.
 */
export function letreroDe(
  p: PiezaConLetrero | null | undefined,
  leido?: ValorPieza | null,
  opc: OpcionesLetrero = {},
): LetreroLibro {
  const pieza = p ?? {};
  const valor = (pieza.valor ?? '').trim();
  const { letrero } = pieza;
  if (letrero?.modo === 'libre') return { modo: 'libre', ...libre(letrero.texto.trim(), letrero.para, valor) };
  const modo = letrero?.modo === 'evaluado' ? 'evaluado' : 'auto';
  if (fichaOnada(pieza.tipo)?.papel === null) {
    return { modo, rot: (pieza.rotulo ?? '').trim(), val: '', negrita: false, ...EN_REGLA };
  }
  const escrito = (opc.valorTexto ?? valor).trim();
  const dicho = deValor(pieza, escrito, escrito === valor ? (leido ?? null) : null, modo === 'evaluado', opc);
  return { modo, ...dicho, negrita: esFasor(dicho.rot, opc) };
}

/** A label written by hand, with the value that it was written for; null for a blank text. */
export function letreroLibre(p: Pick<Pieza, 'valor'>, texto: string): Letrero | null {
  return texto.trim() ? { modo: 'libre', texto: texto.trim(), para: p.valor.trim() } : null;
}
