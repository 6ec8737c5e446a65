import type { Extension } from '@codemirror/state';
import { EditorView, hoverTooltip } from '@codemirror/view';
import type { Contestaciones } from '../../../../math/algebra/sympy/celdas/tipos';
import type { CeldaDelEditor } from '../../tipos';
import { conAlias, entradaDe, modulo } from './catalogo';
import { CLASES } from './completa';
import { variablesDeHoja } from './nombres';
import { enSitio, pregunta } from './pregunta';
import { type Parrafo, rico } from './rico';

/** Latin letters with their accents and Greek ones, then digits too. */
export const IDENTIFICADOR = /^[A-Za-z_\u00c0-\u024f\u0370-\u03ff][\w\u00c0-\u024f\u0370-\u03ff]*$/;

/** What the catalogue says of a word; `antes` is the line's text before it. */
function globoCatalogo(palabra: string, antes: string): Parrafo[] {
  const alias = /([A-Za-z_]\w*)\s*\.\s*$/.exec(antes)?.[1];
  const entrada = entradaDe(palabra, alias);
  if (entrada) {
    const ejemplo = entrada.ej && { codigo: conAlias(entrada.ej, alias) };
    return [`**${conAlias(entrada.f, alias)}**`, entrada.d, ejemplo];
  }
  const m = modulo(palabra);
  return m ? [`**${m.nombre}**`, `\`${m.importa}\``] : [];
}

type Info = Contestaciones['info'];

const conValor = (palabra: string, { valor, clase }: Info, del: Parrafo[]): Parrafo[] => [
  `**${palabra}** · ${clase || 'valor'}`,
  ...del,
  { codigo: valor! },
  '_Lo que vale ahora, según la última ejecución de la celda._',
];

/** Over a mistake Python may speak of another thing than the word: that is no help. */
function dePython(palabra: string, info: Info): Parrafo[] {
  if (info.n !== palabra || info.t === 'keyword' || !IDENTIFICADOR.test(palabra)) return [];
  return [
    `**${info.firma || info.n}** · ${CLASES[info.t]?.[1] ?? info.t}`,
    info.full && info.full !== info.n && !info.full.startsWith('__main__') && `\`${info.full}\``,
    info.doc && { codigo: info.doc },
  ];
}

async function explica(celda: CeldaDelEditor, palabra: string, antes: string, info: Promise<Info | null>) {
  const del = globoCatalogo(palabra, antes);
  const hoja = variablesDeHoja(celda).find((v) => v.n === palabra);
  const r = await info;
  if (r?.valor !== undefined) return conValor(palabra, r, del);
  const partes = r && del.length === 0 ? dePython(palabra, r) : del;
  return hoja ? [...partes, `De la hoja: **${palabra} = ${hoja.valor}**`] : partes;
}

/** What a name is and what it holds, under the pointer: not under a finger, nor after a click or a key. */
export function globo(celda: CeldaDelEditor): Extension {
  let apunta = false;
  const calla = (): void => {
    apunta = false;
  };
  const mira = EditorView.domEventHandlers({
    pointermove: (ev) => {
      apunta = ev.pointerType === 'mouse' && ev.buttons === 0;
    },
    pointerdown: calla,
    keydown: calla,
  });
  const explicacion = hoverTooltip(
    async (view, pos) => {
      const { state } = view;
      const sitio = apunta ? state.wordAt(pos) : null;
      if (!sitio) return null;
      const palabra = state.sliceDoc(sitio.from, sitio.to);
      const antes = state.sliceDoc(state.doc.lineAt(pos).from, sitio.from);
      const info = pregunta({ tipo: 'info', palabra, ...enSitio(state, sitio.from) });
      const partes = await explica(celda, palabra, antes, info);
      if (partes.length === 0 || !apunta) return null;
      return { pos: sitio.from, end: sitio.to, above: true, create: () => ({ dom: rico(...partes) }) };
    },
    { hideOnChange: true },
  );
  return [mira, explicacion];
}
