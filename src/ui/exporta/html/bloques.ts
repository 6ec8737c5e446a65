import type { Bloque } from '../../../core/documento/contenido';
import { nombreTex } from '../../../core/evaluador/muestra';
import { escapaXml } from '../../../kits/dom';
import { trozosSub } from '../../../kits/indices';
import { conRespuesta } from '../formula';
import { TOPE_FILAS } from '../topes';
import { callaDibujo } from './calla';
import { kx, raya, trozoHTML } from './formula';

type De<K extends Bloque['es']> = Extract<Bloque, { es: K }>;

const LARGA = 150;
const CORTA = 90;
const ANCHA = 600;

/** Rows of a table whose answers are to be written: who hands it out adds more if they are needed. */
const FILAS_DE_TALLER = 12;
/** And where each row has its own question. */
const PREGUNTAS_DE_TALLER = 30;

/** Where nothing is given, how many rows there are would be an answer: 3 critical points, 12 anagrams. */
const POCAS_EN_BLANCO = FILAS_DE_TALLER / 2;

const SIGNO_FINAL = /\s*(?:=|\\(?:to|rightarrow)(?![a-zA-Z]))\s*$/;
const RELACION = /(?<!:)=|<|>|\\(?:[lg]eq?|[lg]t|neq?|[lg]eqslant|approx)(?![a-zA-Z])/;
/** A name that a value is given to: F = 3·4 = */
const NOMBRA = /^\s*(?:\\?[a-zA-Z]+|\\mathrm\{[^{}]*\})(?:_(?:\w|\{[^{}]*\}))?\s*=[^=]*$/;

/** Without what stands in braces, such as the limits of a sum. */
function porFuera(latex: string): string {
  const menos = latex.replace(/\{[^{}]*\}/g, '');
  return menos === latex ? latex : porFuera(menos);
}

/** Without the conditions of a value by cases, which stand behind each of them. */
const sinCondiciones = (latex: string): string =>
  latex.includes('\\begin{cases}') ? latex.replace(/&(?:(?!\\\\|\\end).)*/gs, '') : latex;

/** What is asked, up to the place of the answer. An equation and an inequality have their sign already. */
function pregunta(tex: string): string {
  const sin = tex.replace(SIGNO_FINAL, '');
  if (!sin.trim()) return '';
  const pideValor = /=\s*$/.test(tex) && NOMBRA.test(sin);
  if (RELACION.test(porFuera(sinCondiciones(sin))) && !pideValor) return sin;
  return `${sin} ${sin === tex || /=\s*$/.test(tex) ? '=' : '\\to'}`;
}

const RENGLONES = 6;

/** Room for an answer without a question in front: as many lines as it has. */
function renglones(lineas: number): string {
  const cuantos = Math.min(RENGLONES, Math.max(2, lineas));
  return `<div class="reg math">${`<p>${raya(ANCHA)}</p>`.repeat(cuantos)}</div>`;
}

function formula(b: De<'formula'>, taller: boolean): string {
  // also what the sheet itself cannot answer, as a = before anybody has found the a
  const pide = taller && Boolean(b.da || b.responde || /=\s*$/.test(b.tex));
  const tex = pide ? pregunta(b.tex) : conRespuesta(b, (t) => t);
  if (pide && !tex) return renglones((b.da ?? '').split('\\\\').length);
  const error = b.error && !taller ? `<span class="err">${escapaXml(b.error)}</span>` : '';
  const dentro = kx(tex && `\\displaystyle ${tex}`) + (pide ? ` ${raya(LARGA)} ${kx(b.unidad ?? '')}` : '') + error;
  return dentro && `<div class="reg math">${dentro}</div>`;
}

function texto({ trozos, como }: De<'texto'>, taller: boolean): string {
  const dice = trozos.map(trozoHTML).join('');
  switch (como) {
    case 'titulo':
      return `<h3>${dice}</h3>`;
    case 'rotulo':
      return `<p class="rotulo">${dice}</p>`;
    // both speak of the results
    case 'error':
      return taller ? '' : `<p class="err">${dice}</p>`;
    case 'aviso':
      return taller ? '' : `<p class="lab-aviso">${dice}</p>`;
    default:
      return `<p class="reg">${dice}</p>`;
  }
}

/** A label as the screen has it, with what stands below and above its line. */
const rotulo = (texto: string): string =>
  trozosSub(texto)
    .map(({ t, sub, sup }) => (sub ? `<sub>${escapaXml(t)}</sub>` : sup ? `<sup>${escapaXml(t)}</sup>` : escapaXml(t)))
    .join('');

function lista({ filas }: De<'lista'>, taller: boolean): string {
  const items = filas.map(
    ({ rot, valor, dada }) =>
      `<li>${rot ? `${rotulo(rot)}: ` : ''}${taller && !dada ? raya(LARGA) : trozoHTML(valor)}</li>`,
  );
  return items.length > 0 ? `<ul class="lab-res">${items.join('')}</ul>` : '';
}

function tabla({ cab, filas, dadas = [], numeros }: De<'tabla'>, taller: boolean): string {
  const tope = numeros ? filas.length : taller ? (dadas.length ? PREGUNTAS_DE_TALLER : FILAS_DE_TALLER) : TOPE_FILAS;
  const vistas = filas.slice(0, tope);
  if (taller && !numeros && !dadas.length && filas[0]) {
    const cuantas = filas.length > POCAS_EN_BLANCO ? FILAS_DE_TALLER : POCAS_EN_BLANCO;
    while (vistas.length < cuantas) vistas.push(filas[0]);
  }
  const celda = (t: Parameters<typeof trozoHTML>[0], c: number): string =>
    taller && !dadas.includes(c) ? '<td class="hueco">&nbsp;</td>' : `<td>${trozoHTML(t)}</td>`;
  const cabeza =
    cab &&
    `<thead><tr>${cab.map((t) => `<th>${typeof t === 'string' ? rotulo(t) : trozoHTML(t)}</th>`).join('')}</tr></thead>`;
  const cuerpo = vistas.map((fila) => `<tr>${fila.map(celda).join('')}</tr>`).join('');
  const cortada =
    vistas.length < filas.length && !taller
      ? `<p class="lab-aviso">(${vistas.length} de ${filas.length} filas)</p>`
      : '';
  return `<table class="reg tabla">${cabeza ?? ''}<tbody>${cuerpo}</tbody></table>${cortada}`;
}

const datos = ({ pares }: De<'datos'>): string =>
  `<p class="lab-datos">${pares
    .map(([rot, valor]) => `<span>${rotulo(rot)}${valor && ` = <b>${escapaXml(valor)}</b>`}</span>`)
    .join(' · ')}</p>`;

function codigo({ texto: escrito, lengua }: De<'codigo'>, taller: boolean): string {
  if (lengua === 'text' && taller) return `<p class="rotulo">Salida:</p>${renglones(escrito.split('\n').length)}`;
  return `<pre class="reg ${lengua === 'text' ? 'out' : 'code'}">${escapaXml(escrito)}</pre>`;
}

function valor({ nombre, tex }: De<'valor'>, taller: boolean): string {
  const cabeza = `${nombreTex(nombre || 'resultado')} =`;
  return `<div class="reg math">${taller ? `${kx(cabeza)} ${raya(CORTA)}` : kx(`${cabeza} ${tex}`)}</div>`;
}

function figura({ svg, src = [], que = '' }: De<'figura'>, taller: boolean): string {
  if (svg) return `<div class="reg plot">${taller ? callaDibujo(svg()) : svg()}</div>`;
  return src
    .map((foto) => `<div class="reg img"><img src="${escapaXml(foto)}" alt="${escapaXml(que)}"></div>`)
    .join('');
}

/** One thing that a region holds, for a page; a handout leaves the answers to who gets it. */
export function bloqueHTML(b: Bloque, taller: boolean): string {
  switch (b.es) {
    case 'formula':
      return formula(b, taller);
    case 'texto':
      return texto(b, taller);
    case 'datos':
      return datos(b);
    case 'lista':
      return lista(b, taller);
    case 'tabla':
      return tabla(b, taller);
    case 'codigo':
      return codigo(b, taller);
    case 'valor':
      return valor(b, taller);
    case 'figura':
      return figura(b, taller);
  }
}
