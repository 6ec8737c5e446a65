/*
 * Works out the texts that one page shows in its header and footer. `planLimpio` fills the fields
 * of each zone, then adds the page number, and sets a band to null when it has nothing to show.
 * Each band is kept twice, as plain text and as formatted runs, and both have to change together.
 */
import type { Hf, Lugar, PorZona, Trozo, Zona } from '../../../core/ajenos';
import { campos, type Valores } from './campos';
import { disenoQueSePinta } from './galeria';
import { LUGARES, ZONAS } from './limites';
import { sanea } from './limpia';
import { numero, numeroSolo } from './numero';
import { texto } from './texto';

/** What one page shows. A band that it does not carry is null. */
export interface PlanPagina {
  enc: PorZona<string> | null;
  pie: PorZona<string> | null;
  rico: Record<Lugar, PorZona<Trozo[]> | null>;
}

export interface Pagina {
  /** From 0. */
  k?: number;
  /**
   * How many pages there are, not the number printed on the last one.
   */
  total?: number;
  titulo?: string;
  fecha?: string;
}

interface Banda {
  llano: PorZona<string>;
  rico: PorZona<Trozo[]>;
}

const SEPARA = '   ';

/** Where the number stands on a page: outside and inside are those of an open book. */
export function zonaDelNumero({ alinea }: Hf['num'], k: number): Zona {
  if (alinea !== 'exterior' && alinea !== 'interior') return alinea;
  // Pages count from 0, so an odd `k` is a left-hand page. Outside is right for `k` = 0 and left
  // for `k` = 1; inside is the reverse.
  return (k % 2 === 1) === (alinea === 'exterior') ? 'izq' : 'der';
}

/** The zone of the record that shows in a place of the page. */
export const zonaGuardada = ({ espejo }: Pick<Hf, 'espejo'>, k: number, zona: Zona): Zona =>
  espejo && k % 2 === 1 && zona !== 'centro' ? (zona === 'izq' ? 'der' : 'izq') : zona;

const cadaZona = <T>(fn: (zona: Zona) => T): PorZona<T> =>
  Object.fromEntries(ZONAS.map((z) => [z, fn(z)])) as PorZona<T>;

function llena(hf: Hf, lugar: Lugar, k: number, valores: Valores): Banda {
  const trozos = (zona: Zona): Trozo[] => {
    const suyos = hf.rico[lugar][zona];
    const plantilla = suyos?.length ? suyos : [{ t: hf[lugar][zona] }];
    // Runs left empty by their fields, such as a title that is not set, are dropped after filling.
    return plantilla.map((trozo) => ({ ...trozo, t: campos(trozo.t, valores) })).filter(({ t }) => t);
  };
  return {
    llano: cadaZona((z) => campos(hf[lugar][zonaGuardada(hf, k, z)], valores)),
    rico: cadaZona((z) => trozos(zonaGuardada(hf, k, z))),
  };
}

/**
 * Changes the band in place, in both of its forms. The mark `num` tells the number's run from
 * those of the text.
 */
function ponNumero({ llano, rico }: Banda, zona: Zona, t: string, estilo: Hf['num']['estilo']): void {
  const suyo: Trozo = { t, ...estilo, num: 1 };
  const texto = llano[zona];
  if (!texto) {
    llano[zona] = t;
    rico[zona] = [suyo];
  } else if (zona === 'der') {
    llano[zona] = texto + SEPARA + t;
    rico[zona] = [...rico[zona], { t: SEPARA }, suyo];
  } else {
    llano[zona] = t + SEPARA + texto;
    rico[zona] = [suyo, { t: SEPARA }, ...rico[zona]];
  }
}

/**
 * A missing or unreadable value becomes 0 and is then raised to the minimum; fractions are cut
 * off, so 2.9 gives 2.
 */
const entero = (v: number | undefined, min: number): number => Math.max(min, Math.trunc(Number(v)) || 0);

/** As `plan`, of a record that is clean already. */
export function planLimpio(hf: Hf, o: Pagina): PlanPagina {
  const k = entero(o.k, 0);
  // The option for a bare first page looks at the position, not the printed number, so it also
  // holds when counting starts at 5.
  if (hf.primera && k === 0) return { enc: null, pie: null, rico: { enc: null, pie: null } };
  const { num } = hf;
  const n = num.empieza + k;
  // Starting at 5 with 3 pages, the last number is 5 + 3 − 1 = 7.
  const ultimo = num.empieza + entero(o.total, 1) - 1;
  const valores: Valores = {
    pagina: numeroSolo(n, num.formato),
    paginas: String(ultimo),
    titulo: texto(o.titulo),
    fecha: texto(o.fecha),
    autor: hf.autor,
  };
  const dibuja = disenoQueSePinta(hf.diseno) !== 'sencillo';
  const [enc, pie] = LUGARES.map((lugar) => {
    const banda = llena(hf, lugar, k, valores);
    if (num.activo && num.donde === lugar) {
      // Added after the zones were mirrored, so `espejo` moves the texts but not the number.
      ponNumero(banda, zonaDelNumero(num, k), numero(n, num.formato, ultimo), num.estilo);
    }
    // A design that draws something keeps its band even without text; with `sencillo` the band
    // needs a text, a number or a logo.
    const hay = dibuja || ZONAS.some((z) => banda.llano[z]) || hf.logos.some((logo) => logo.lugar === lugar);
    return hay ? banda : null;
  });
  return {
    enc: enc?.llano ?? null,
    pie: pie?.llano ?? null,
    rico: { enc: enc?.rico ?? null, pie: pie?.rico ?? null },
  };
}

/** What a page of a sheet shows of its header and footer. */
export const plan = (hf: unknown, o: Pagina = {}): PlanPagina => planLimpio(sanea(hf), o);
