import { motivoDeError } from '../../core/comun/errores';
import { nameToLatex } from '../../core/escritura';
import { muestra } from '../../core/evaluador/muestra';
import { isMatrix, type Matrix } from '../../core/evaluador/valores';
import type { Resultado } from '../../core/grafo/tipos';
import { motivoDe } from '../../kits/comun';
import { el } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import { tex } from '../../kits/tipografia';
import { Matrices } from '../../math/algebra/matrices';
import { numTex } from '../../math/algebra/matrices/latex';
import {
  avisoDeMiles,
  botonDeMiles,
  milesDudosos,
  nombreDeHoja,
  sinSignoDeMiles,
} from '../../math/formulas/lectura-llana';
import { comaEnTex, comaEnTexto } from '../../math/formulas/texfmt/coma';
import { valorDeArriba } from '../base/arriba';
import { icono } from '../math/piezas';
import { funcionDe } from './evalua';
import { tocayas } from './nombre';
import { type SistemaNumerico, sistemaNumerico } from './numeros';
import { ajustaAncho, type PantallaMatriz } from './pantalla';
import { resuelveCon } from './pasos/sistema';
import { verBitacora } from './pasos/textos';
import type { MatrixRegion } from './region';
import type { ExtraMatriz } from './tipos';

const SIG = 6;

function marca({ campos }: PantallaMatriz, celdas: ExtraMatriz['celdas'] = []): void {
  for (const [i, fila] of campos.entries()) {
    for (const [j, campo] of fila.entries()) {
      const mal = celdas[i]?.[j] ?? null;
      const titulo = mal ?? '';
      // an attribute that is written, even alike, has the browser look at its cell again
      if (campo.title !== titulo) {
        campo.ariaInvalid = mal === null ? null : 'true';
        campo.title = titulo;
      }
      ajustaAncho(campo);
    }
  }
}

/**
 * Another matrix with the same name is no error, and yet one of them is not the one that is meant. Who came to a name that
 * was taken further up says it.
 */
function avisoNombre(r: MatrixRegion): string {
  const { name } = r.ahora;
  if (r.motivoNombre()) return '';
  const otras = tocayas(r.doc, r, name);
  if (!otras.some((o) => (o.y - r.y || o.x - r.x) < 0)) {
    const antes = valorDeArriba(r, nombreDeHoja(name) ?? name);
    return antes ? `Desde aquí, «${name}» es esta matriz${antes.texto && `, y no ${antes.texto}`}.` : '';
  }
  const cuantas = otras.length === 1 ? 'otra matriz' : `${otras.length} matrices más`;
  return `Hay ${cuantas} con el nombre «${name}». Cada fórmula lee la que tiene más cerca por encima, así que ponle otro nombre a esta para que no se confundan.`;
}

function linea(nodo: HTMLElement, clase: string, texto: string | null | undefined): void {
  nodo.hidden = !texto;
  nodo.title = texto ?? '';
  nodo.replaceChildren(...(texto ? [icono(clase), el('span', null, texto)] : []));
}

/** 1.250 was read as 1,25: the press that makes it one thousand two hundred and fifty. */
const botonSinMiles = (r: MatrixRegion, texto: string): HTMLElement =>
  el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm torv-no-imprime',
      onclick() {
        r.commit({ cells: r.ahora.cells.map((f) => f.map((c) => sinSignoDeMiles(c))) }, 'Quitar el punto de los miles');
        r.el?.focus({ preventScroll: true });
      },
    },
    texto,
  );

interface Ficha {
  rotulo: string;
  valor: string;
  titulo?: string;
  mal?: boolean;
  pulsa?: () => void;
}

function ficha({ rotulo, valor, titulo, mal, pulsa }: Ficha): HTMLElement {
  const dentro = el('span');
  tex(dentro, `${rotulo}${comaEnTex(valor)}`);
  const clase = ['torv-mz-ficha', mal && 'is-bad'];
  return pulsa
    ? el('button', { type: 'button', class: clase, title: titulo, onclick: pulsa }, dentro)
    : el('span', { class: clase, title: titulo }, dentro);
}

const texto = (t: string): string => `\\text{${t}}`;

const FUNCIONES = [
  ['det', 'det'],
  ['tr', 'tr'],
  ['rank', 'rango'],
] as const;

function deFunciones(m: Matrix, nombre: string, sig: number): Ficha[] {
  return FUNCIONES.flatMap(([f, rotulo]) => {
    const v = f === 'rank' || m.rows === m.cols ? funcionDe(f, m, sig) : null;
    if (v === null) return [];
    return { rotulo: `\\operatorname{${rotulo}}\\,${nombre} = `, valor: muestra(v, { sig, sinPolar: true }).latex };
  });
}

function deSistema(r: MatrixRegion, nombre: string): Ficha[] {
  let sistema: SistemaNumerico;
  try {
    sistema = sistemaNumerico(r, '');
  } catch {
    return [];
  }
  const { A, b } = sistema;
  const fichas: Ficha[] = [];
  const pulsa = (): void => resuelveCon(r, sistema);
  if (A.length === A[0]!.length) {
    fichas.push({
      rotulo: `\\det(${nombre}) = `,
      valor: numTex(Matrices.determinante(A)),
      titulo:
        'Determinante de la matriz de coeficientes (la parte A, sin la columna b). Si no es cero, el sistema tiene una sola solución.',
    });
  }
  try {
    const c = Matrices.clasifica(A, b);
    const valor = texto(c.nombre.replace(/^sistema /, ''));
    const titulo = `${c.texto}  (clic para verlo todo)`;
    fichas.push({ rotulo: texto('Sistema '), valor, titulo, mal: c.tipo === 'ninguna', pulsa });
  } catch (error) {
    if (motivoDeError(error)?.clase === 'casi-singular') {
      const titulo = motivoDe(error);
      fichas.push({ rotulo: texto('Sistema '), valor: texto('A casi singular'), titulo, mal: true, pulsa });
    }
  }
  return fichas;
}

function fichas(r: MatrixRegion, valor: Matrix | null): Ficha[] {
  const { name, aug } = r.ahora;
  const nombre = nameToLatex(nombreDeHoja(name) ?? name);
  const todas = valor
    ? [...deFunciones(valor, nombre, r.doc.graph.ctx.sig ?? SIG), ...(aug ? deSistema(r, nombre) : [])]
    : [];
  const n = r.bitacora.length;
  if (n > 0) {
    const titulo = 'Ver el registro de las operaciones de fila hechas hasta ahora';
    todas.push({ rotulo: texto('Registro '), valor: String(n), titulo, pulsa: () => verBitacora(r) });
  }
  return todas;
}

/** Numbers that may be meant otherwise; else what its name shares with others, which come and go. */
export function pintaAviso(r: MatrixRegion, { aviso }: PantallaMatriz): void {
  const escritas = r.ahora.cells.flat().join(' ; ');
  const miles = milesDudosos(escritas).length > 0 && avisoDeMiles(escritas);
  const { lectura } = (r.lastResult?.extra ?? {}) as Partial<ExtraMatriz>;
  const dice = [miles, lectura].filter(Boolean).join(' ') || avisoNombre(r);
  if (aviso.title === dice && aviso.hidden === !dice) return;
  linea(aviso, 'fa-circle-info', dice);
  if (miles) aviso.append(botonSinMiles(r, botonDeMiles(escritas)));
}

/** Shows the matrix that the cells make, or what they lack. */
export function pintaResultado(r: MatrixRegion, p: PantallaMatriz, res: Resultado | null): void {
  const extra = res?.extra as ExtraMatriz | undefined;
  const valor = res?.value && !res.error && isMatrix(res.value) ? res.value : null;
  linea(p.error, extra?.reciennacida ? 'fa-pen' : 'fa-circle-exclamation', res?.error);
  p.error.classList.toggle('is-suave', extra?.reciennacida ?? false);
  pintaAviso(r, p);
  marca(p, extra?.celdas);
  ajustaAncho(p.nombre);
  p.da.hidden = !valor;
  if (valor && res?.display) {
    const { latex, texto } = res.display;
    p.resultado.ariaLabel = cifrasHabladas(comaEnTexto(texto));
    tex(p.resultado, comaEnTex(latex), { muda: true, retoca: true });
  }
  p.pildora.replaceChildren(...fichas(r, valor).map(ficha));
  p.pildora.hidden = p.pildora.childElementCount === 0;
}
