import type { Caja, Comando, Documento, Empuje, Region, SitioHecho } from './tipos';

/** Overlaps up to this many pixels do not count. */
const ROCE = 4;

/** More room than this above what begins a page is only left over from the page before it. */
const AIRE = 24;

/** A region and the height of the paper that it comes to stand at. */
interface Pieza {
  r: Region;
  y: number;
  /** It follows what makes room, also when it needs not move for that. */
  sigue?: boolean;
}

const seCruzan = (a: Caja, b: Caja): boolean => Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x) > ROCE;

/** The place that a region takes from the others. */
export const sitioDe = (r: Region): Caja => r.ocupa?.() ?? r.bounds();

/** The same, asked of the page once for each while nothing moves. */
function mideUnaVez(): (r: Region) => Caja {
  const medidas = new Map<Region, Caja>();
  return (r) => {
    const caja = medidas.get(r) ?? sitioDe(r);
    medidas.set(r, caja);
    return caja;
  };
}

/** What lies on a text that flows round it stays there; what its new lines reach moves. */
const rodeada = (otra: Pieza, { r, y }: Pieza): boolean => !!r.envuelve && otra.y < y + (r._altoVisto ?? 0);

/**
 * Moves down, in the list, all that follows. What begins a page gives way only when the room is full that the page before
 * it has left: else that would come to lie between the lines.
 */
function corre(doc: Documento, siguen: Pieza[], delta: number, mide: (r: Region) => Caja): void {
  const orden = siguen.toSorted((a, b) => a.y - b.y);
  const conPaginas = orden.some((p) => doc.empiezaPagina(p.y));
  let cuanto = delta;
  /** Where what has been moved ends, before and now. */
  let arriba: { fin: number; ahora: number } | undefined;
  for (const p of orden) {
    const { y } = p;
    if (arriba && y > arriba.fin && doc.empiezaPagina(y)) {
      const falta = Math.ceil(arriba.ahora + Math.min(AIRE, y - arriba.fin) - y);
      cuanto = Math.min(cuanto, Math.max(0, falta));
    }
    p.y += cuanto;
    p.sigue = true;
    if (!conPaginas || cuanto === 0 || p.r.calco) continue;
    const fin = y + mide(p.r).h;
    arriba = { fin: Math.max(fin, arriba?.fin ?? fin), ahora: Math.max(fin + cuanto, arriba?.ahora ?? 0) };
  }
}

/** Moves down, in the list, everything from the first region that a grown one covers; answers by how much. */
function baja(doc: Documento, piezas: Pieza[], crecida: Pieza, mide: (r: Region) => Caja, margen: number): number {
  const b = mide(crecida.r);
  const linea = crecida.y + b.h + margen;
  let umbral = Number.POSITIVE_INFINITY;
  for (const otra of piezas) {
    // The top is known without measuring; only candidates are measured.
    if (otra === crecida || otra.r.calco || rodeada(otra, crecida)) continue;
    if (otra.y <= crecida.y + ROCE || otra.y >= linea || otra.y >= umbral) continue;
    if (seCruzan(mide(otra.r), b)) umbral = otra.y;
  }
  const delta = Math.ceil(linea - umbral);
  if (!(delta > 0)) return 0;
  corre(
    doc,
    piezas.filter((otra) => otra !== crecida && otra.y >= umbral - 1),
    delta,
    mide,
  );
  return delta;
}

/** The regions, those that they calculate with, and who defines their names again further down, as they then say. */
function origenes({ graph, regions }: Documento, crecidas: readonly Region[]): string[] {
  const ids = new Set(crecidas.map((r) => r.id));
  for (const id of ids) {
    const nodo = graph.nodes.get(id);
    const orden = regions.get(id)?.order();
    if (!nodo || !orden) continue;
    for (const nombre of [...nodo.reads, ...nodo.funcs, ...nodo.posibles]) {
      const suya = graph._resuelve(nombre, orden, id).nodo;
      if (suya) ids.add(suya.id);
    }
  }
  const suyos = crecidas.flatMap(({ id }) => graph.nodes.get(id)?.writes ?? []);
  const otras = suyos.flatMap((nombre) => graph.quienesDefinen(nombre).slice(-1));
  return [...new Set([...ids, ...otras])];
}

/** Adds to the step that made regions grow what happens by itself because of that; see `Historial.anexa`. */
function anexa(doc: Documento, crecidas: readonly Region[], arrastre: Pick<Comando, 'do' | 'undo'>): boolean {
  const de = origenes(doc, crecidas);
  const escrita = de.find((id) => doc.regions.get(id)?.conBorrador);
  if (doc.history.anexa(arrastre, de, escrita)) return true;
  // a field takes more room as soon as it is opened: that belongs to what will be typed there
  const abierta = crecidas.find((r) => r.el?.matches(':focus-within'));
  return abierta !== undefined && doc.history.anexa(arrastre, [], abierta.id);
}

/** A region that takes more room by itself, as a part of the step that made it need that. */
export function crece(doc: Documento, { id, h: antes }: Region, alto: number): void {
  const pon = (de: number | null, a: number | null) => (): void => {
    const r = doc.regions.get(id);
    // one that somebody has sized since keeps that
    if (r && r.h === de) doc.resize(id, r.w, a, true);
  };
  const [baja, sube] = [pon(antes, alto), pon(alto, antes)];
  baja();
  const r = doc.regions.get(id);
  if (r) anexa(doc, [r], { do: baja, undo: sube });
}

/** Moves the regions in silence, as a part of the step that made them move. `por`: how far each one has moved them. */
function lleva(doc: Documento, piezas: Pieza[], por: ReadonlyMap<Region, number>): void {
  const movidas = piezas
    .filter(({ r, y, sigue }) => sigue || r.y !== y)
    .map(({ r, y }) => ({ id: r.id, arriba: r.y, abajo: y }));
  if (movidas.length === 0) return;
  const causas = [...por].filter(([, cuanto]) => cuanto !== 0);
  const empuje: Empuje = {
    movidas,
    por: new Map(causas.map(([r, cuanto]) => [r.id, { cuanto, alto: r.bounds().h }])),
  };
  const { empujes } = doc;
  const anota = (id: string): void => void empujes.set(id, new Set(empujes.get(id)).add(empuje));
  const borra = (id: string): void => void empujes.set(id, new Set([...empujes.get(id)!].filter((e) => e !== empuje)));
  const suyo = (id: string): boolean => doc.regions.has(id) && !!empujes.get(id)?.has(empuje);
  // Who was put elsewhere by a step that came before this, and has been taken back since, has not been moved by it.
  let suyas = movidas;
  let duenas = [...empuje.por.keys()];
  const baja = (): void => {
    for (const { id, arriba, abajo } of suyas) {
      const r = doc.regions.get(id);
      if (!r) continue;
      doc.pon(id, r.x, r.y === arriba ? abajo : r.y + abajo - arriba);
      anota(id);
    }
    duenas.forEach(anota);
  };
  const sube = (): void => {
    suyas = movidas.filter(({ id }) => suyo(id));
    duenas = [...empuje.por.keys()].filter(suyo);
    for (const { id, arriba, abajo } of suyas) {
      const r = doc.regions.get(id)!;
      doc.pon(id, r.x, r.y === abajo ? arriba : r.y + arriba - abajo);
      borra(id);
    }
    duenas.forEach(borra);
  };
  baja();
  anexa(doc, [...por.keys()], { do: baja, undo: sube });
}

/**
 * Makes room below regions that grew: everything from the first region that one would cover moves down together, so the
 * sheet keeps its arrangement. It is no step of its own: undoing what made them grow brings the others back. Returns the
 * pixels moved.
 */
export function apartaDebajo(doc: Documento, crecidas: Region[], margen = 14): number {
  const piezas = [...doc.regions.values()].map((r) => ({ r, y: r.y }));
  const mide = mideUnaVez();
  const suyas = piezas.filter((p) => crecidas.includes(p.r) && !p.r.calco).toSorted((a, b) => a.y - b.y);
  const por = new Map(suyas.map((p) => [p.r, baja(doc, piezas, p, mide, margen)]));
  lleva(doc, piezas, por);
  const empujan = [...por].flatMap(([r, cuanto]) => (cuanto > 0 ? r : []));
  if (empujan.length > 0) doc.emit('empuja', empujan);
  return [...por.values()].reduce((suma, cuanto) => suma + cuanto, 0);
}

/**
 * Makes room for regions that have come together and keep their places among themselves: from the first region that one of
 * them covers, everything that follows goes on below the last. Part of a step like any room. Returns the pixels moved.
 */
export function apartaJuntas(doc: Documento, juntas: readonly Region[], margen = 14): number {
  const nuevas = juntas.filter((r) => !r.calco).map(sitioDe);
  if (nuevas.length === 0) return 0;
  const arriba = Math.min(...nuevas.map((b) => b.y));
  const otras = [...doc.regions.values()].filter((r) => !juntas.includes(r));
  const tapada = (r: Region): boolean => {
    if (r.calco || r.y <= arriba + ROCE) return false;
    const b = sitioDe(r);
    return nuevas.some((n) => seCruzan(n, b) && b.y < n.y + n.h + margen && n.y < b.y + b.h);
  };
  const umbral = Math.min(...otras.filter(tapada).map((r) => r.y));
  const delta = Math.ceil(Math.max(...nuevas.map((b) => b.y + b.h)) + margen - umbral);
  if (!(delta > 0)) return 0;
  const siguen = otras.filter((r) => r.y >= umbral - 1).map((r) => ({ r, y: r.y }));
  corre(doc, siguen, delta, mideUnaVez());
  lleva(doc, siguen, new Map([[juntas.at(-1)!, delta]]));
  return delta;
}

/** The room that a region has made below itself. */
interface Hueco {
  cuanto: number;
  /** Where the first of those stands that it has moved. */
  desde: number;
  /** The region's height when it last moved them. */
  alto: number;
  /** By id, how much less than the others some have been moved. */
  menos: Map<string, number>;
}

/** What is left of the room: nobody has put the region elsewhere since, nor those that it has moved. */
function empujado({ empujes, regions }: Documento, { id }: Region): Hueco {
  const hueco: Hueco = { cuanto: 0, desde: Number.POSITIVE_INFINITY, alto: 0, menos: new Map() };
  for (const e of empujes.get(id) ?? []) {
    const suyo = e.por.get(id);
    if (!suyo) continue;
    const quedan = e.movidas.flatMap((m) => regions.get(m.id) ?? []);
    // what was given back stays given, whoever has been moved since
    if (suyo.cuanto > 0 && !quedan.every((r) => empujes.get(r.id)?.has(e))) continue;
    hueco.alto = suyo.alto;
    hueco.cuanto = Math.max(0, hueco.cuanto + suyo.cuanto);
    for (const m of e.movidas) {
      const falta = suyo.cuanto + m.arriba - m.abajo;
      // down, another region may have moved it too
      const menos = (hueco.menos.get(m.id) ?? 0) + (suyo.cuanto > 0 ? Math.max(0, falta) : falta);
      hueco.menos.set(m.id, menos);
    }
    hueco.desde = hueco.cuanto > 0 ? Math.min(hueco.desde, ...quedan.map((r) => r.y)) : Number.POSITIVE_INFINITY;
  }
  return hueco;
}

const hayHueco = ({ cuanto, desde }: Hueco): boolean => cuanto >= 1 && Number.isFinite(desde);

/** What follows the room, and how far each has been moved by it: those of a later page less, perhaps, than the first. */
function llevadas({ cuanto, desde, menos }: Hueco, regiones: Iterable<Region>): { r: Region; cuanto: number }[] {
  let falta = 0;
  return [...regiones]
    .filter((r) => r.y >= desde - 1)
    .toSorted((a, b) => a.y - b.y)
    .map((r) => {
      falta = Math.max(falta, menos.get(r.id) ?? 0);
      return { r, cuanto: Math.max(0, cuanto - falta) };
    });
}

/**
 * What the file keeps of the room that regions have made below themselves: steps that were open when it was saved are
 * closed when it is opened again. Null when there is none.
 */
export function sitioHecho(doc: Documento): SitioHecho | null {
  const ordenadas = [...doc.regions.values()].toSorted((a, b) => a.y - b.y || a.x - b.x);
  const hecho = ordenadas.flatMap((r) => {
    const hueco = empujado(doc, r);
    // a box that waits for its region has not its height; what is half typed takes less when it is opened, and moves nobody
    const alto = r.pendiente ? hueco.alto : r.conLoDeAntes ? 1 : r.bounds().h;
    if (!hayHueco(hueco)) return [];
    let antes = hueco.cuanto;
    const tramos = llevadas(hueco, ordenadas).flatMap(({ r: { y }, cuanto }) => {
      if (cuanto === antes) return [];
      antes = cuanto;
      return [y, cuanto];
    });
    return [[r.id, [hueco.cuanto, hueco.desde, alto, ...tramos]] as const];
  });
  return hecho.length > 0 ? Object.fromEntries(hecho) : null;
}

/** Takes up what the file has kept of it; answers the regions that have made room. */
export function retomaSitio(doc: Documento, hecho: SitioHecho = {}): Region[] {
  return Object.entries(hecho).flatMap(([id, [cuanto, desde, alto, ...tramos]]) => {
    const r = doc.regions.get(id);
    const siguen = [...doc.regions.values()].filter((o) => o !== r && o.y >= desde - 1);
    // somebody else has laid out the sheet since
    if (!r || !siguen.some((o) => o.y <= desde + 1)) return [];
    const suyo = (y: number): number => {
      const i = tramos.findLastIndex((t, j) => j % 2 === 0 && t <= y + 1);
      return i < 0 ? cuanto : (tramos[i + 1] ?? cuanto);
    };
    const movidas = siguen.map((o) => ({ id: o.id, arriba: o.y - suyo(o.y), abajo: o.y }));
    const empuje: Empuje = { por: new Map([[id, { cuanto, alto }]]), movidas };
    for (const o of [r, ...siguen]) doc.empujes.set(o.id, new Set(doc.empujes.get(o.id)).add(empuje));
    return [r];
  });
}

/**
 * Gives back the room that a region has made below itself and needs no longer, since it is lower than it was then: all
 * that follows goes up together, and comes to stand neither on something else nor before it. Part of a step like the room
 * itself. Returns the pixels moved.
 */
export function recogeDebajo(doc: Documento, encogida: Region, margen = 14): number {
  const hecho = empujado(doc, encogida);
  if (!hayHueco(hecho) || encogida.bounds().h > hecho.alto - ROCE) return 0;
  const { cuanto, desde } = hecho;
  const fin = (r: Region): number => r.y + r.bounds().h;
  const hueco = desde - fin(encogida);
  // the place of before, or as near as it may come
  let sube = cuanto <= hueco ? cuanto : hueco - margen;
  const todas = [...doc.regions.values()].filter((r) => r !== encogida);
  const siguen = llevadas(hecho, todas);
  const quedan = todas.filter((r) => r.y < desde - 1);
  for (const otra of quedan) {
    if (otra.calco || otra.y <= encogida.y) continue;
    sube = Math.min(sube, desde - otra.y - ROCE);
  }
  const mide = mideUnaVez();
  for (const otra of quedan) {
    const suelo = fin(otra);
    if (otra.calco || otra.envuelve || suelo <= desde - sube) continue;
    for (const { r, cuanto: suyo } of siguen) {
      if (suyo === 0 || r.y < suelo - ROCE || r.calco) continue;
      if (seCruzan(mide(r), mide(otra))) sube = Math.min(sube, r.y - suelo);
    }
  }
  sube = Math.floor(sube);
  if (sube < 1) return 0;
  lleva(
    doc,
    siguen.map(({ r, cuanto: suyo }) => ({ r, y: r.y - Math.min(sube, suyo), sigue: true })),
    new Map([[encogida, -sube]]),
  );
  return sube;
}
