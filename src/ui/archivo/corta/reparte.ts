/** What stands on the paper by itself, with all that lies on it. */
export interface Pieza {
  x: number;
  y: number;
  w: number;
  /** On paper. */
  h: number;
  /** On the screen: what stood below it, stays below it. */
  antes: number;
  /** Goes with what follows. */
  titulo?: boolean;
  /** A title with a line or two: goes with the picture that they tell of, not with the next such text. */
  presenta?: boolean;
  /** So much room a page must have for its beginning, when it is longer than a page. */
  comienzo?: number;
  /** Its rows may go on over the next page, rather than leave half of one empty. */
  sigue?: boolean;
  /** Of several parts: begins below its title and goes on, rather than leave that alone on a page. */
  porPartes?: boolean;
}

export interface Pagina {
  alto: number;
  /** Kept free at the top and at the end of each page. */
  enc: number;
  pie: number;
}

/** Room made inside a piece that is longer than a page; `y` counts from its top, as if there were none. */
export interface Hueco {
  y: number;
  alto: number;
}

/** Less is not seen. */
const CASI = 1;
/** Tops this near belong to one row. */
const FILA = 12;
/** As near as regions stand by themselves. */
const AIRE = 14;
/** What begins no lower than this on a page is its first line. */
const RENGLON = 40;
/** Lines in a column stand no nearer on paper than on the screen, or than this. */
const ENTRE_LINEAS = 28;
/** Regions that touch no more than this stand one below the other. */
const ROCE = 4;
/** A title this far from what follows it is not its title. */
const LEJOS = 90;
/** What goes on over several pages begins on a page with at least this much room, if it does not ask for more. */
const COMIENZO = 110;
/** More room than this part of a page is not left empty before rows that can begin there. */
const VACIO = 0.35;
/** What begins no higher than this above another's end stands below it. */
export const COLA = 48;

export const paginaDe = (y: number, { alto }: Pagina): number => Math.max(0, Math.floor((y + CASI) / alto));
export const arribaDe = (k: number, { alto, enc }: Pagina): number => k * alto + (k > 0 ? enc : 0);
export const abajoDe = (k: number, { alto, pie }: Pagina): number => (k + 1) * alto - pie;
export const cuerpoDe = ({ alto, enc, pie }: Pagina): number => alto - enc - pie;

/**
 * What shows more on paper than on the screen pushes what is below, and all that follows goes along. What shows less lets
 * the rest of its page come nearer; what the user put on the next page stays on it.
 */
export function haceSitio<P extends Pieza>(piezas: readonly P[], pagina?: Pagina): Map<P, number> {
  const orden = [...piezas].sort((a, b) => a.y - b.y || a.x - b.x);
  const corrido = new Map<P, number>();
  /** What stands side by side; where all of it ends; how far its first piece goes down. */
  let fila: P[] = [];
  let [enPantalla, enPapel, base] = [0, 0, 0];
  const empuje = (p: P): number =>
    fila.reduce((baja, otra) => {
      const suyo = corrido.get(otra)!;
      const libre = p.y - otra.y - otra.antes;
      if (libre < -Math.min(COLA, otra.antes / 4)) return baja;
      return Math.max(baja, suyo, suyo + otra.y + otra.h + Math.min(AIRE, libre) - p.y);
    }, base);
  for (const p of orden) {
    let baja = empuje(p);
    if (p.y >= enPantalla - ROCE) {
      const sobra = enPantalla + base - enPapel;
      // what showed less stood beside it, perhaps: what is above it may be as high as ever
      const encima = fila.filter((q) => q.x < p.x + p.w && p.x < q.x + q.w);
      const cerca = encima.map((q) => {
        const fin = q.y + corrido.get(q)! + q.h;
        return Math.min(base, fin + Math.min(ENTRE_LINEAS, p.y - q.y - q.antes) - p.y);
      });
      if (sobra > 0) baja = Math.max(base - sobra, ...cerca);
      const otraPagina = pagina && paginaDe(p.y, pagina) !== paginaDe(enPantalla, pagina);
      if (otraPagina) baja = Math.max(baja, 0);
      [fila, base] = [[], baja];
    }
    fila.push(p);
    corrido.set(p, baja);
    enPantalla = Math.max(enPantalla, p.y + p.antes);
    enPapel = Math.max(enPapel, p.y + baja + p.h);
  }
  return corrido;
}

interface Grupo<P> {
  piezas: P[];
  y: number;
  fin: number;
}

const une = <P>(a: Grupo<P>, b: Grupo<P>): Grupo<P> => ({
  piezas: [...a.piezas, ...b.piezas],
  y: a.y,
  fin: Math.max(a.fin, b.fin),
});

/** Whether a group says nothing without the next one. */
const encabeza = <P extends Pieza>(g: Grupo<P>, sigue: Grupo<P> | undefined): sigue is Grupo<P> => {
  if (!sigue || sigue.y - g.fin >= LEJOS) return false;
  const otroTexto = sigue.piezas.some((p) => p.titulo || p.presenta);
  return g.piezas.every((p) => p.titulo || (p.presenta && !otroTexto));
};

/** A drawing is made no smaller than this to stand below its title. */
const MENOS = 0.8;

/** How much smaller each piece is drawn that would fit on a page with its title if it were a little less high. */
export function ajusta<P extends Pieza>(
  piezas: readonly P[],
  pagina: Pagina,
  encoge: (p: P) => boolean,
): Map<P, number> {
  const cuerpo = cuerpoDe(pagina);
  const menos = new Map<P, number>();
  for (const p of piezas) {
    if (!encoge(p)) continue;
    const encima = piezas
      .filter((t) => (t.titulo || t.presenta) && t.y + t.antes <= p.y + ROCE && p.y - t.y - t.antes < LEJOS)
      .sort((a, b) => a.y - b.y)[0];
    if (!encima) continue;
    const aire = Math.min(p.y - encima.y - encima.antes, AIRE);
    const cabe = (cuerpo - encima.h - aire) / p.h;
    if (cabe < 1 && cabe >= MENOS) menos.set(p, cabe);
  }
  return menos;
}

/** What stands side by side or overlaps is one group, and so are a title and what follows it. */
function agrupa<P extends Pieza>(orden: readonly P[], y: (p: P) => number, cuerpo: number): Grupo<P>[] {
  const grupos: Grupo<P>[] = [];
  for (const p of orden) {
    const suyo = { piezas: [p], y: y(p), fin: y(p) + p.h };
    const ultimo = grupos.at(-1);
    if (ultimo && suyo.y < ultimo.fin - ROCE) grupos[grupos.length - 1] = une(ultimo, suyo);
    else grupos.push(suyo);
  }
  for (let i = grupos.length - 2; i >= 0; i--) {
    const [g, sigue] = [grupos[i]!, grupos[i + 1]!];
    if (encabeza(g, sigue) && sigue.fin - g.y <= cuerpo) grupos.splice(i, 2, une(g, sigue));
  }
  return grupos;
}

/** Rows of what is too high, taken together, for any page. */
function filas<P extends Pieza>(g: Grupo<P>, y: (p: P) => number): Grupo<P>[] {
  const todas: Grupo<P>[] = [];
  for (const p of g.piezas) {
    const fila = todas.at(-1);
    const suyo = { piezas: [p], y: y(p), fin: y(p) + p.h };
    if (fila && suyo.y - fila.y <= FILA) todas[todas.length - 1] = une(fila, suyo);
    else todas.push(suyo);
  }
  return todas;
}

/** How much of a long piece has to stand below what goes before it. Where no page has room for that, its first lines do. */
const comienzoDe = ({ comienzo = COMIENZO }: Pieza, cuerpo: number): number =>
  comienzo <= cuerpo ? comienzo : COMIENZO;

/** The room that a row needs on its page: all that fits one, and the beginning of what does not. */
const minimoDe = <P extends Pieza>({ piezas }: Grupo<P>, cuerpo: number): number =>
  Math.max(...piezas.map((p) => (p.h <= cuerpo + CASI ? p.h : comienzoDe(p, cuerpo))));

/**
 * How far each piece goes down so that no page's end crosses it and nothing lies in a margin. `parte` opens a piece that
 * is longer than a page, now that it has come to its place. `todas`: also those of which nothing is printed.
 */
export function reparte<P extends Pieza>(
  piezas: readonly P[],
  pagina: Pagina,
  parte: (p: P, baja: number) => readonly Hueco[],
  todas = piezas,
): Map<P, number> {
  const sitio = haceSitio(todas, pagina);
  const y = (p: P): number => p.y + sitio.get(p)!;
  const cuerpo = cuerpoDe(pagina);
  const orden = [...piezas].sort((a, b) => y(a) - y(b) || a.x - b.x);
  /** From a height on, all stands so much lower. */
  const saltos: { y: number; baja: number }[] = [];
  const bajaEn = (desde: number): number => saltos.reduce((n, s) => (s.y <= desde + CASI ? Math.max(n, s.baja) : n), 0);
  const baja = new Map<P, number>();

  /** A table, with its title above it, that does not fit on its page and would leave much of it empty. */
  const empiezaAqui = (g: Grupo<P>, alto: number): boolean => {
    const p = g.piezas.at(-1)!;
    if (!p.sigue || g.piezas.slice(0, -1).some((otra) => y(otra) + otra.h > y(p) + ROCE)) return false;
    const arriba = g.y + bajaEn(g.y);
    const queda = abajoDe(paginaDe(arriba, pagina), pagina) - arriba;
    return alto > queda + CASI && queda > VACIO * cuerpo && y(p) - g.y + COMIENZO < queda;
  };

  /** Cards that do not fit on a page with their title, and how much of each stands below that. */
  const abiertas = new Map<P, number>();
  /**
   * The room that a title needs together with what it announces: all of that, or the beginning of something long. What
   * fits on a page, but not below its title, is opened. Where no page has the room, the title stands by itself.
   */
  const conLoSuyo = (g: Grupo<P>, sigue: Grupo<P>): number => {
    const hasta = sigue.y - g.y;
    const todo = hasta + minimoDe(filas(sigue, y)[0]!, cuerpo);
    if (todo <= cuerpo + CASI) return todo;
    const [carta, otra] = sigue.piezas;
    if (!carta?.porPartes || otra) return g.fin - g.y;
    const comienzo = comienzoDe(carta, cuerpo - hasta);
    abiertas.set(carta, comienzo);
    return hasta + comienzo;
  };

  const pon = (g: Grupo<P>, minimo: number, abre = false): void => {
    const ya = bajaEn(g.y);
    const arriba = g.y + ya;
    const k = paginaDe(arriba, pagina);
    let a = Math.max(arriba, arribaDe(k, pagina));
    if (a + minimo > abajoDe(k, pagina) + CASI) a = arribaDe(k + 1, pagina);
    if (a > arriba) saltos.push({ y: g.y, baja: ya + a - arriba });
    for (const p of g.piezas) {
      const suyo = a - g.y;
      baja.set(p, sitio.get(p)! + suyo);
      if (p.h <= cuerpo + CASI && !(abre && p.sigue) && !abiertas.has(p)) continue;
      let mas = 0;
      for (const hueco of parte(p, sitio.get(p)! + suyo)) {
        mas += hueco.alto;
        saltos.push({ y: y(p) + hueco.y, baja: suyo + mas });
      }
    }
  };

  /**
   * What begins another page on the screen takes up what was pushed before it: else it would stand in the middle of a page,
   * below the room that was left at that one's end, and so would each later page.
   */
  const acerca = (g: Grupo<P>, antes: Grupo<P> | undefined): void => {
    if (!antes) return;
    const k = paginaDe(g.y, pagina);
    const enCabeza = g.y - arribaDe(k, pagina);
    // lines that were put in before it may stand in the margin above it
    const empieza = enCabeza >= -CASI && enCabeza < RENGLON && antes.fin <= g.y - enCabeza;
    if (!empieza && paginaDe(antes.fin, pagina) === k) return;
    const baja = Math.max(0, antes.fin + bajaEn(antes.fin) + AIRE - g.y);
    if (baja < bajaEn(g.y)) saltos.splice(0, saltos.length, { y: g.y, baja });
  };

  const grupos = agrupa(orden, y, cuerpo);
  for (const [i, g] of grupos.entries()) {
    acerca(g, grupos[i - 1]);
    const alto = g.fin - g.y;
    if (alto <= cuerpo + CASI) {
      const sigue = grupos[i + 1];
      const [suya] = g.piezas;
      if (empiezaAqui(g, alto)) pon(g, 0, true);
      else if (abiertas.has(suya!)) pon(g, abiertas.get(suya!)!);
      else if (encabeza(g, sigue)) pon(g, conLoSuyo(g, sigue));
      else pon(g, alto);
      continue;
    }
    for (const fila of filas(g, y)) pon(fila, abiertas.get(fila.piezas[0]!) ?? minimoDe(fila, cuerpo));
  }
  return baja;
}
