import { comoTexto, corta, esObjeto, finito, type Objeto, uno } from '../../../core/hoja/copia';
import { esTipoPieza, fichaDe } from '../../../datos/piezas-circuito';
import { esMedioPunto, esPunto, mismo } from '../comun/puntos';
import type {
  Analisis,
  Cable,
  FlechaCorriente,
  Lazo,
  Letrero,
  MarcaTension,
  ModeloCircuito,
  P2,
  Pieza,
  RotuloNodo,
  TextoLibre,
  Tierra,
} from '../comun/tipos';
import { esId, repartidor } from './ids';

export const MAX_PIEZAS = 400;
const MAX_CABLES = 800;
const MAX_PUNTOS = 100;
/** Pixels of a grid unit in a new circuit. */
const PASO = 24;

/** What an entry becomes, still without its id; null drops it. */
type Lectura<T> = (e: Objeto) => Omit<T, 'id'> | null;

const llano = (v: unknown, tope: number): string => corta(comoTexto(v).replace(/\p{Cc}+/gu, ' '), tope);
const copia = ([x, y]: P2): P2 => [x + 0, y + 0];
const lado = (v: unknown): 1 | -1 => (v === -1 ? -1 : 1);
const lista = (v: unknown): unknown[] => (Array.isArray(v) ? v : []);

function desvio(v: unknown): Pick<Pieza, 'etq'> {
  const [dx, dy] = esObjeto(v) ? [v.dx, v.dy].map((n) => Math.round(finito(n, -8, 8, Number.NaN) * 4) / 4 + 0) : [];
  return Number.isFinite(dx) && Number.isFinite(dy) && (dx || dy) ? { etq: { dx: dx!, dy: dy! } } : {};
}

function letrero(v: unknown): Letrero | null {
  if (!esObjeto(v)) return null;
  if (v.modo === 'evaluado') return { modo: 'evaluado' };
  const texto = v.modo === 'libre' ? llano(v.texto, 80).trim() : '';
  if (!texto) return null;
  return { modo: 'libre', texto, ...(typeof v.para === 'string' && { para: llano(v.para, 200) }) };
}

const pieza: Lectura<Pieza> = (e) => {
  const { tipo, a, b, ver } = e;
  if (!esTipoPieza(tipo) || !esPunto(a) || !esPunto(b)) return null;
  if (mismo(a, b) || (a[0] !== b[0] && a[1] !== b[1])) return null;
  const escrito = letrero(e.letrero);
  return {
    tipo,
    a: copia(a),
    b: copia(b),
    valor: llano(e.valor, 200),
    rotulo: llano(e.rotulo, 40),
    lado: lado(e.lado),
    ...(fichaDe(tipo).mide && { control: esId(e.control) ? e.control : '' }),
    ...desvio(e.etq),
    ...((ver === 'rotulo' || ver === 'valor' || ver === 'nada') && { ver }),
    ...(e.espejo === true && { espejo: true }),
    ...(escrito && { letrero: escrito }),
  };
};

const cable: Lectura<Cable> = (e) => {
  const pts = lista(e.pts).slice(0, MAX_PUNTOS).filter(esPunto).map(copia);
  return pts.length < 2 ? null : { pts };
};

const tierra: Lectura<Tierra> = ({ p }) => (esPunto(p) ? { p: copia(p) } : null);

const rotulo: Lectura<RotuloNodo> = ({ p, texto }) => {
  const nombre = llano(texto, 24);
  return esPunto(p) && nombre.trim() ? { p: copia(p), texto: nombre } : null;
};

const corriente: Lectura<FlechaCorriente> = ({ a, b, ...e }) =>
  esMedioPunto(a) && esMedioPunto(b) && !mismo(a, b)
    ? { a: copia(a), b: copia(b), texto: llano(e.texto, 24), lado: lado(e.lado) }
    : null;

const lazo: Lectura<Lazo> = ({ c, r, texto, sentido }) => {
  const radio = finito(r, 0.4, 8, null);
  if (!esMedioPunto(c) || radio === null) return null;
  return {
    c: copia(c),
    r: Math.round(radio * 10) / 10,
    texto: llano(texto, 24),
    sentido: uno(sentido, ['horario', 'antihorario'], 'horario'),
  };
};

const textoLibre: Lectura<TextoLibre> = ({ p, texto, tono }) => {
  const escrito = llano(texto, 120).trim();
  return esMedioPunto(p) && escrito
    ? { p: copia(p), texto: escrito, tono: uno(tono, ['tinta', 'cian'], 'tinta') }
    : null;
};

const tension =
  (piezas: ReadonlySet<unknown>): Lectura<MarcaTension> =>
  (e) =>
    piezas.has(e.pieza)
      ? {
          pieza: e.pieza as string,
          texto: llano(e.texto, 24),
          lado: lado(e.lado),
          ...(e.invertida === true && { invertida: true }),
        }
      : null;

function analisis(v: unknown): Analisis {
  const e = esObjeto(v) ? v : {};
  return {
    modo: uno(e.modo, ['cc', 'ca'], 'cc'),
    w: llano(e.w ?? 'ω', 200),
    convenio: uno(e.convenio, ['pico', 'eficaz'], 'pico'),
    ...(e.serie === true && { serie: true }),
  };
}

function vista(v: unknown): ModeloCircuito['vista'] {
  const e = esObjeto(v) ? v : {};
  return { paso: Math.round(finito(e.paso ?? PASO, 12, 48, PASO)), resultados: e.resultados !== false };
}

const TOPES = { tierras: 100, rotulos: 100, corrientes: 200, lazos: 100, textos: 200, tensiones: 200 };

function crudas(d: object): Record<keyof ModeloCircuito, unknown[]> {
  const e = d as Objeto;
  const hasta = (clave: keyof typeof TOPES) => lista(e[clave]).slice(0, TOPES[clave]);
  return {
    piezas: lista(e.piezas).slice(0, MAX_PIEZAS),
    cables: lista(e.cables).slice(0, MAX_CABLES),
    tierras: hasta('tierras'),
    rotulos: hasta('rotulos'),
    corrientes: hasta('corrientes'),
    lazos: hasta('lazos'),
    textos: hasta('textos'),
    tensiones: hasta('tensiones'),
    analisis: [],
    vista: [],
  };
}

/**
 * The one reader of circuits: whatever comes, a sound model, with the other keys as they were. `recorta` takes, in
 * Spanish, what the user must hear of.
 */
export function sanea<T extends object>(
  d: T,
  recorta: (texto: string) => void = () => {},
): Omit<T, keyof ModeloCircuito> & ModeloCircuito {
  const e = d as Objeto;
  const cuantas = lista(e.piezas).length;
  if (cuantas > MAX_PIEZAS) recorta(`el circuito tenía ${cuantas} piezas y se admiten ${MAX_PIEZAS}`);
  const listas = crudas(d);
  const idPara = repartidor(Object.values(listas));
  const lee = <E>(entradas: unknown[], letra: string, lectura: Lectura<E>): (E & { id: string })[] =>
    entradas.flatMap((x) => {
      const leida = esObjeto(x) ? lectura(x) : null;
      return leida ? [{ id: idPara(x, letra), ...leida } as E & { id: string }] : [];
    });
  const piezas = lee(listas.piezas, 'p', pieza);
  return {
    ...d,
    piezas,
    cables: lee(listas.cables, 'c', cable),
    tierras: lee(listas.tierras, 't', tierra),
    rotulos: lee(listas.rotulos, 'n', rotulo),
    corrientes: lee(listas.corrientes, 'i', corriente),
    lazos: lee(listas.lazos, 'm', lazo),
    textos: lee(listas.textos, 'x', textoLibre),
    tensiones: lee(listas.tensiones, 'u', tension(new Set(piezas.map(({ id }) => id)))),
    analisis: analisis(e.analisis),
    vista: vista(e.vista),
  };
}
