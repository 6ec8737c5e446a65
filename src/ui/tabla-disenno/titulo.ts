import { el } from '../../kits/dom';
import { TextKit } from '../../regions/text/kit';
import { comoPaso, di, sePuede } from '../../regions/text/tabla';
import { donde } from './lugar';
import { enUnPaso, estaNumerado, numeroQueToca, ponNumero, quitaNumero, renumera } from './numera';
import { abreVentana, boton, ensaya, escribeTexto, pie, type Ventana } from './ventana';

const CLASES = {
  abajo: 'torv-tt-capabajo',
  c: 'torv-tt-capc',
  d: 'torv-tt-capd',
  art: 'torv-tt-capart',
  des: 'torv-tt-capdes',
} as const;

interface Estado {
  titulo: boolean;
  texto: string;
  numerar: boolean;
  abajo: boolean;
  alin: 'i' | 'c' | 'd';
  estilo: 'dis' | 'art' | 'des';
  nota: boolean;
  textoNota: string;
}

const NOTA = 'torv-tt-nota';
const notaDe = (tabla: Element): HTMLElement | null => {
  const sigue = tabla.nextElementSibling;
  return sigue?.matches(`p.${NOTA}`) ? (sigue as HTMLElement) : null;
};

/** The words of a title without its number, formulas between dollar signs. */
function textoDe(caption: Element | null): string {
  if (!caption) return '';
  const copia = caption.cloneNode(true) as Element;
  quitaNumero(copia);
  return TextKit.textoPlano(copia).trim();
}

function lee(tabla: HTMLTableElement): Estado {
  const { caption, classList } = tabla;
  const nota = notaDe(tabla);
  return {
    titulo: true,
    texto: textoDe(caption),
    numerar: caption ? estaNumerado(caption) : true,
    abajo: classList.contains(CLASES.abajo),
    alin: classList.contains(CLASES.c) ? 'c' : classList.contains(CLASES.d) ? 'd' : 'i',
    estilo: classList.contains(CLASES.art) ? 'art' : classList.contains(CLASES.des) ? 'des' : 'dis',
    nota: !!nota,
    textoNota: nota ? TextKit.textoPlano(nota).trim() : 'Fuente: elaboración propia.',
  };
}

/** A note with its first words, up to a colon, in bold. */
function escribeNota(p: HTMLElement, texto: string): void {
  const [, guia, resto] = /^([^:]{1,24}:)\s*(.*)$/s.exec(texto) ?? [];
  p.replaceChildren();
  if (guia) p.append(el('b', null, guia), ' ');
  escribeTexto(p, guia ? resto! : texto);
}

interface Antes {
  clases: string;
  caption: HTMLTableCaptionElement | null;
  nota: HTMLElement | null;
}

function repon(tabla: HTMLTableElement, antes: Antes): void {
  tabla.className = antes.clases;
  tabla.deleteCaption();
  if (antes.caption) tabla.prepend(antes.caption);
  notaDe(tabla)?.remove();
  if (antes.nota) tabla.after(antes.nota);
}

/** Shows a title and a note on the table. What was not edited keeps its own formats and formulas. */
function muestra(tabla: HTMLTableElement, antes: Antes, inicial: Estado, e: Estado, numero: number): void {
  repon(tabla, antes);
  tabla.classList.remove(...Object.values(CLASES));
  tabla.deleteCaption();
  if (e.titulo) {
    const clases = [e.abajo && CLASES.abajo, e.alin !== 'i' && CLASES[e.alin], e.estilo !== 'dis' && CLASES[e.estilo]];
    tabla.classList.add(...clases.filter((clase) => clase !== false));
    const igual = antes.caption && e.texto === inicial.texto;
    const caption = (igual ? antes.caption!.cloneNode(true) : el('caption')) as HTMLTableCaptionElement;
    quitaNumero(caption);
    if (!igual) escribeTexto(caption, e.texto || (e.numerar ? '' : 'Título de la tabla'));
    if (e.numerar) ponNumero(caption, numero);
    tabla.prepend(caption);
  }
  const texto = e.nota ? e.textoNota.trim() : '';
  if (antes.nota && texto && texto === inicial.textoNota) return;
  notaDe(tabla)?.remove();
  if (!texto) return;
  const p = el('p', { class: NOTA });
  escribeNota(p, texto);
  tabla.after(p);
}

export function renumeraYDi(): void {
  const n = enUnPaso('Numerar tablas', renumera);
  if (n === 0) di('No hay tablas con título numerado.', 'ok');
  else di(n === 1 ? '1 tabla numerada.' : `${n} tablas numeradas en orden de lectura.`, 'ok');
}

function despedida({ titulo, nota }: Estado, n: number): string {
  const cuantas = n === 0 ? '' : n === 1 ? ' · 1 tabla numerada' : ` · ${n} tablas numeradas en orden`;
  return `${titulo ? 'Título listo' : 'Título quitado'}${nota ? ' y nota debajo' : ''}${cuantas}. Ctrl+Z lo deshace.`;
}

const TOPE = 160;

let abierta: Ventana | null = null;

/** Opens the window for the title and the note of the table at hand, which shows them at once. */
export function abreTitulo(): void {
  if (abierta) {
    abierta.cierra();
    return;
  }
  const lugar = donde();
  if (!lugar) {
    di('Haz clic dentro de una tabla y vuelve a pulsar.');
    return;
  }
  const { region, tabla } = lugar;
  if (!sePuede(region)) return;
  region.commitNow();
  const antes: Antes = { clases: tabla.className, caption: tabla.caption, nota: notaDe(tabla) };
  const inicial = lee(tabla);
  const e = { ...inicial };
  const numero = numeroQueToca(tabla);
  const deja = ensaya(
    region,
    () => muestra(tabla, antes, inicial, e, numero),
    () => repon(tabla, antes),
  );
  /** The others were numbered with a title that may be taken back. */
  let renumeradas = false;
  const dependientes: HTMLElement[] = [];
  const refresca = (): void => {
    for (const fila of dependientes) fila.classList.toggle('is-off', !e.titulo);
    texto.disabled = !e.titulo;
    if (tabla.isConnected) muestra(tabla, antes, inicial, e, numero);
  };

  const casilla = (clave: 'titulo' | 'numerar' | 'nota', rotulo: string): HTMLElement => {
    const caja = el('input', {
      type: 'checkbox',
      checked: e[clave],
      onchange: () => {
        e[clave] = caja.checked;
        refresca();
      },
    });
    return el('label', { class: 'torv-opcion' }, caja, rotulo);
  };
  const campo = (clave: 'texto' | 'textoNota', placeholder: string): HTMLInputElement => {
    const caja = el('input', {
      type: 'text',
      class: 'torv-campo',
      value: e[clave],
      maxlength: TOPE,
      placeholder,
      aria: { label: clave === 'texto' ? 'Título de la tabla' : 'Nota de la tabla' },
      oninput: () => {
        e[clave] = caja.value;
        refresca();
      },
    });
    return caja;
  };
  const segmento = <C extends 'abajo' | 'alin' | 'estilo'>(
    clave: C,
    rotulo: string,
    opciones: [valor: Estado[C], texto: string, icono?: string, clase?: string, title?: string][],
  ): HTMLElement => {
    const botones = opciones.map(([valor, nombre, icono, clase, title = nombre]) =>
      el(
        'button',
        {
          type: 'button',
          class: clase,
          title,
          aria: { label: nombre, pressed: e[clave] === valor },
          onclick: () => {
            e[clave] = valor;
            botones.forEach((b, i) => {
              b.ariaPressed = String(opciones[i]![0] === valor);
            });
            refresca();
          },
        },
        icono ? el('i', { class: `fa-solid fa-${icono}`, 'aria-hidden': 'true' }) : nombre,
      ),
    );
    const fila = el(
      'div',
      { class: 'torv-ttventana-fila' },
      el('span', null, rotulo),
      el('div', { class: 'torv-segmento', role: 'group', aria: { label: rotulo } }, botones),
    );
    dependientes.push(fila);
    return fila;
  };

  const texto = campo('texto', 'Escribe el título…');
  const numerar = casilla('numerar', `Numerar solo («Tabla ${numero}.», y se renumeran todas)`);
  dependientes.push(numerar);
  const todas = boton(
    'Renumerar todas',
    () => {
      renumeradas = true;
      renumeraYDi();
    },
    'es-aparte',
  );
  todas.title = 'Pone «Tabla 1.», «Tabla 2.»… a todas las tablas de la hoja con título numerado, en orden de lectura';
  const ventana = abreVentana(region, {
    titulo: 'Título y nota de la tabla',
    clase: 'torv-tttit',
    junto: () => tabla,
    contenido: [
      casilla('titulo', 'Título'),
      texto,
      numerar,
      segmento('abajo', 'Posición', [
        [false, 'Arriba', 'arrow-up'],
        [true, 'Abajo', 'arrow-down'],
      ]),
      segmento('alin', 'Alinear', [
        ['i', 'A la izquierda', 'align-left'],
        ['c', 'Centrado', 'align-center'],
        ['d', 'A la derecha', 'align-right'],
      ]),
      segmento('estilo', 'Estilo', [
        ['dis', 'Discreto', undefined, undefined, 'Pequeño y gris (el de siempre)'],
        ['art', 'Artículo', undefined, 'is-art', 'Como en los artículos: el número en negrita y el texto en cursiva'],
        ['des', 'Destacado', undefined, 'is-des', 'En negrita y del color de acento'],
      ]),
      casilla('nota', 'Nota debajo'),
      campo('textoNota', 'Fuente: …'),
      pie(
        todas,
        boton('Cancelar', () => ventana.cierra(false)),
        boton('Aceptar', () => ventana.cierra(), 'is-primary'),
      ),
    ],
    alCerrar(guarda) {
      abierta = null;
      deja();
      if (!guarda || !tabla.isConnected) {
        if (renumeradas) enUnPaso('Numerar tablas', renumera);
        return;
      }
      const n = enUnPaso('Título de la tabla', () => {
        comoPaso(region, () => muestra(tabla, antes, inicial, e, numero));
        return renumera();
      });
      di(despedida(e, n), 'ok');
    },
  });
  abierta = ventana;
  texto.focus({ preventScroll: true });
  texto.select();
}
