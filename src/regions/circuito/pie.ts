import { esTipoPieza, fichaDe } from '../../datos/piezas-circuito';
import { el, segunManos } from '../../kits/dom';
import { conPrefijo, enUnaLinea, formatea } from '../../math/circuito/comun/escribe';
import { EsquemaCircuito } from '../../math/circuito/solucion';
import { conSub } from './barra/piezas';
import { inspector } from './inspector';
import { ANOTACIONES } from './ordenes/anotaciones';
import { type Nombres, nombrePieza } from './pinta/nombres';
import type { CircuitoRegion } from './region';

type Tono = 'info' | 'err' | 'warn' | 'ok';

export interface Linea {
  tono: Tono;
  texto: string;
}

const VACIO =
  'Arrastre una pieza de la paleta al lienzo (o abra una Plantilla), únalas con cables de borne a borne y ponga una tierra.';

/** What the tool or the wire in hand expects. */
function pista({ _cableado, _enTeclas, herramienta: t, sels }: CircuitoRegion): string {
  if (_enTeclas || _cableado?.conTeclas) {
    return 'Cable con el teclado: Tab va de borne en borne y las flechas por la cuadrícula; Intro lo empieza, fija cada esquina y lo termina · Retroceso quita la última esquina · Esc lo deja.';
  }
  if (_cableado) {
    return 'Cable: clic en cada esquina; termina en un borne o en otro cable, con doble clic o con Intro · Retroceso quita la última esquina · Esc lo deja.';
  }
  if (t === 'cable') {
    return 'Cable: pulsa en un borne y arrastra hasta otro (la ruta sale sola; con Mayús, el codo a mano), o ve de clic en clic.';
  }
  if (t === 'borrar') {
    return 'Borrar: un clic sobre lo que quiera quitar (Ctrl+Z lo devuelve). Esc vuelve a elegir.';
  }
  if (esTipoPieza(t)) {
    return `${fichaDe(t).nombre}: un clic la pone; arrastrando, de un borne al otro. Esc vuelve a elegir.`;
  }
  const nota = ANOTACIONES.find((a) => a.herr === t);
  if (nota) return `${nota.largo}. Esc vuelve a elegir.`;
  return sels.length > 1
    ? `${sels.length} cosas elegidas · arrastra para moverlas (los cables las siguen) · R gira · F refleja · Ctrl+C copia · Ctrl+D duplica · Supr borra.`
    : '';
}

const JUNTO = '   ·   ';

export const valor = (...que: Parameters<typeof formatea>): string => enUnaLinea(formatea(...que));

function deUnaPieza(r: CircuitoRegion): Linea | null {
  const { res } = r.evaluado;
  const p = r.sel?.k === 'pieza' ? r.modelo.piezas.find((x) => x.id === r.sel!.id) : undefined;
  if (!p || !res?.ok || !res.I[p.id]) return null;
  const ca = r.modelo.analisis.modo === 'ca';
  const S = res.S[p.id];
  const potencia = S ? ` · P = ${enUnaLinea(conPrefijo(S.re, 'W'))}${S.re < 0 ? ' (entrega)' : ' (absorbe)'}` : '';
  const [I, V] = [valor(res.I[p.id], 'A', ca), valor(res.Vp[p.id], 'V', ca)];
  return { tono: 'ok', texto: `${nombrePieza(p)}: I = ${I} (de a hacia b) · V = ${V}${potencia}` };
}

function resumen({ modelo, evaluado: { res } }: CircuitoRegion): Linea[] {
  if (!res?.ok) return [];
  const { modo, convenio } = modelo.analisis;
  const como =
    modo === 'cc' ? 'en continua' : `en alterna (fasores, valores ${convenio === 'eficaz' ? 'eficaces' : 'pico'})`;
  const n = Object.keys(res.V).length - 1;
  const nodos = `${n} nodo${n === 1 ? '' : 's'} y la tierra`;
  return [
    { tono: 'ok', texto: `Resuelto ${como}: ${nodos}. El ojo de la barra enseña las tensiones y las corrientes.` },
  ];
}

/** A circuit that is still being drawn lacks things, and whoever draws it knows. Closed, it has a fault. */
function aMedias({ _cableado, _enTeclas, herramienta, modelo }: CircuitoRegion): boolean {
  if (_cableado || herramienta === 'sel') return _cableado !== null;
  if (_enTeclas) return true;
  const { piezas } = EsquemaCircuito.topologia(modelo);
  const bornes = Object.values(piezas).flatMap(({ na, nb }) => [na, nb]);
  return bornes.some((n) => bornes.indexOf(n) === bornes.lastIndexOf(n));
}

/** What is wrong, or else what the solved circuit gives. */
export function lineas(r: CircuitoRegion, nombres: Nombres | null): Linea[] {
  const { modelo, evaluado } = r;
  const { errores, res } = evaluado;
  const dice = pista(r);
  const guia: Linea[] = dice ? [{ tono: 'info', texto: dice }] : [];
  if (modelo.piezas.length === 0) return guia.length > 0 ? guia : [{ tono: 'info', texto: VACIO }];
  if (!res?.ok && aMedias(r)) return guia;
  // what keeps a closed circuit from its values has room in the foot only before the tool's hint
  const con = (fallos: Linea[]): Linea[] =>
    res?.ok || r.herramienta === 'sel' ? [...guia, ...fallos] : [...fallos, ...guia];
  if (errores.length > 0) return con(errores.slice(0, 2).map(({ texto }) => ({ tono: 'err', texto })));
  if (!res) return guia;
  if (!res.ok) return con([{ tono: 'err', texto: res.error || 'No se pudo resolver el circuito.' }]);

  const avisos = res.avisos.slice(0, 1).map((texto): Linea => ({ tono: 'warn', texto }));
  const ca = modelo.analisis.modo === 'ca';
  const ver = modelo.vista.resultados && nombres;
  const tensiones = ver
    ? nombres.nodos.map(({ n, nombre }) => `${nombre} = ${valor(res.V[n], 'V', ca)}`).join(JUNTO)
    : '';
  const corrientes = ver
    ? nombres.corrientes.map((c) => `${c.nombre} (${c.de}) = ${valor(res.I[c.id], 'A', ca)}`).join(JUNTO)
    : '';
  const una = r.sel ? [deUnaPieza(r) ?? []].flat() : [];
  const todas = !r.sel && corrientes ? [{ tono: 'ok', texto: corrientes } as const] : [];
  return [
    ...guia,
    ...avisos,
    ...(tensiones ? [{ tono: 'ok', texto: tensiones } as const] : []),
    ...una,
    ...todas,
    ...(r.sel || todas.length > 0 ? [] : resumen(r)),
  ];
}

/** How long the values rest before those follow that are not seen without scrolling. */
const REPOSO = 250;
/** More than the foot shows at once: so many rows of letters of so many pixels. */
const [RENGLONES, LETRA] = [5, 5];

/** The lines, or the beginning of them, that have room in so many letters. */
function alaVista(todas: readonly Linea[], letras: number): Linea[] {
  let quedan = letras;
  return todas.flatMap((l) => {
    if (quedan <= 0) return [];
    const fin = l.texto.length > quedan ? l.texto.indexOf(JUNTO, quedan) : -1;
    quedan -= l.texto.length;
    return fin < 0 ? l : { ...l, texto: l.texto.slice(0, fin + JUNTO.length) };
  });
}

export interface Pie {
  el: HTMLElement;
  pinta(nombres: Nombres | null): void;
  /** For who reads all of it now. */
  completa(): void;
  /** Takes the user to the field of what is selected; false when there is none. */
  enfoca(): boolean;
}

/** The foot of a circuit: what is selected, what is expected, what is wrong and what comes out. */
export function hazPie(r: CircuitoRegion): Pie {
  const editor = el('div', { class: 'torv-cir-editor torv-no-imprime' });
  const textos = el('div', { class: 'torv-cir-msgs', role: 'status' });
  const pie = el('div', { class: 'torv-cir-pie' }, editor, textos);
  let firma = '';
  let dicho = '';
  let cuando = 0;
  let resto = 0;
  let arriba = true;
  pie.addEventListener('scroll', () => (arriba = pie.scrollTop === 0), { passive: true });
  let suyas: readonly Linea[] = [];
  const escribe = (las: readonly Linea[]): void =>
    textos.replaceChildren(
      ...las.map((l) =>
        el(
          'div',
          { class: `torv-cir-msg is-${l.tono}${l.tono === 'err' ? ' torv-dice-fallo' : ''}`, title: l.texto },
          conSub(segunManos(l.texto)),
        ),
      ),
    );
  const completa = (): void => {
    if (resto === 0) return;
    clearTimeout(resto);
    resto = 0;
    escribe(suyas);
  };
  return {
    el: pie,
    pinta(nombres) {
      const hecho = inspector(r);
      // what is being typed stays
      if (hecho.firma !== firma && !editor.contains(document.activeElement)) {
        firma = hecho.firma;
        editor.replaceChildren(...(hecho.el ? [hecho.el()] : []));
      }
      suyas = lineas(r, nombres);
      const texto = JSON.stringify(suyas);
      if (texto === dicho) return;
      dicho = texto;
      clearTimeout(resto);
      resto = 0;
      // while a slider moves, setting hundreds of values takes longer than solving the circuit
      const vistas = alaVista(suyas, (RENGLONES * r.w!) / LETRA);
      const caben = vistas.length === suyas.length && vistas.every((l, i) => l === suyas[i]);
      const deprisa = !caben && arriba && performance.now() - cuando < REPOSO;
      cuando = performance.now();
      escribe(deprisa ? vistas : suyas);
      if (deprisa) resto = window.setTimeout(completa, REPOSO);
    },
    completa,
    enfoca() {
      const campo = editor.querySelector<HTMLInputElement>('[data-valor]');
      campo?.focus({ preventScroll: true });
      if (campo instanceof HTMLInputElement) campo.select();
      return campo !== null;
    },
  };
}
