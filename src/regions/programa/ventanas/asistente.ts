/*
 * Lets the user pick a recipe, fill in its fields and turn it into cards. `abreAsistente` shows
 * the list in a box, and a choice swaps the list for the form of that recipe. The form keeps one
 * object of values that the fields write, the preview reads and `aplica` finally uses, so what is
 * shown and what is made come from the same input. A recipe that can't be made with the values
 * given shows its reason and locks the buttons.
 */
import { motivoDe } from '../../../kits/comun';
import { el } from '../../../kits/dom';
import type { CampoReceta, Receta, ValoresReceta } from '../../../math/programa/asistente';
import { Programa } from '../../../math/programa/bloques';
import { pide, TORV } from '../../../torv';
import { icono } from '../../base/piezas';
import { avisa } from '../avisa';
import { estaVacio } from '../bienvenida';
import type { ProgramaRegion } from '../region';

/**
 * The type is taken from what `pide` promises, so it follows that module without being written
 * twice.
 */
type Asistente = Awaited<ReturnType<typeof pide<'ProgramaAsistente'>>>;
type Modo = 'crea' | 'anade';

function entrada({ k, opciones, lineas }: CampoReceta, valores: ValoresReceta): HTMLElement {
  // A key without a value starts as an empty text, so that `split` below works on a string.
  const value = valores[k] ?? '';
  if (opciones) {
    return el(
      'select',
      { name: k, value },
      opciones.map((o) => el('option', { value: o }, o)),
    );
  }
  if (!lineas) {
    return el('input', {
      type: 'text',
      name: k,
      value,
      spellcheck: 'false',
      autocomplete: 'off',
      'data-enter-propio': true,
    });
  }
  // One row more than the text has, between 2 and 7: an empty text gets 2, three lines get 4, ten
  // lines get 7.
  const rows = Math.min(7, Math.max(2, value.split('\n').length + 1));
  return el('textarea', { name: k, value, rows, spellcheck: 'false' });
}

const rotulada = (campo: CampoReceta, valores: ValoresReceta): HTMLElement =>
  el(
    'label',
    { class: 'torv-campo-rotulo' },
    el('span', null, campo.etiqueta),
    entrada(campo, valores),
    campo.ayuda && el('small', null, campo.ayuda),
  );

function aplica(r: ProgramaRegion, asistente: Asistente, receta: Receta, valores: ValoresReceta, modo: Modo): void {
  const label = `Asistente: ${receta.titulo}`;
  try {
    // The program is built before the window closes, so a failure here leaves the form open with
    // what was typed.
    const { prog, prueba } = asistente.programa(receta.id, valores);
    Programa.renueva(prog);
    TORV.App?._cierraModal?.();
    // Replacing commits the program together with its trial values; adding leaves the trial values
    // of the current program as they are.
    if (modo === 'crea') r.commit({ prog: Programa.normaliza(prog), prueba }, label);
    else {
      const { cuerpo } = r.prog;
      // Line blocks without text are dropped from the top level only; all else stays in order
      // ahead of the new cards. A blank line, a loop and «x = 1» followed by two new cards make
      // four blocks.
      r.prog.cuerpo = [...cuerpo.filter((n) => n.t !== 'linea' || n.txt.trim()), ...prog.cuerpo];
      r._guarda(label, true);
    }
    r.el?.focus({ preventScroll: true });
  } catch (error) {
    avisa(motivoDe(error));
  }
}

function formulario(r: ProgramaRegion, asistente: Asistente, receta: Receta, vuelve: () => void): HTMLElement {
  // Filled with the recipe's examples, so the first preview has something to show. `toma` changes
  // this same object, which the buttons read when pressed.
  const valores = asistente.ejemplos(receta.id);
  const previa = el('pre', { class: 'torv-pr-codigo' });
  const fallo = el('p', { class: 'torv-pr-mal', role: 'alert' });
  const boton = (texto: string, modo: Modo, primario: boolean): HTMLButtonElement =>
    el(
      'button',
      {
        type: 'button',
        class: ['torv-btn', primario && 'is-primary'],
        onclick: () => aplica(r, asistente, receta, valores, modo),
      },
      texto,
    );
  // Asked once, when the form is built: an empty program gets one button, any other the choice
  // between replacing and adding.
  const botones = estaVacio(r.prog)
    ? [boton('Crear el programa', 'crea', true)]
    : [boton('Reemplazar este programa', 'crea', true), boton('Añadir las tarjetas al final', 'anade', false)];
  const refresca = (): void => {
    let error = '';
    try {
      const { nombre, params, codigo } = asistente.crea(receta.id, valores);
      // The head is left out when there is no name. With the name «suma» and the parameters a and
      // b, «suma(a, b) :=» stands above the code.
      previa.textContent = `${nombre ? `${nombre}(${params.join(', ')}) :=\n` : ''}${codigo}`;
    } catch (e) {
      // The preview isn't touched on failure, so the last text that worked stays beside the
      // reason.
      error = motivoDe(e);
    }
    fallo.textContent = error;
    for (const b of botones) b.disabled = error !== '';
  };
  // One handler on the container serves all the fields, as both events bubble up to it. It finds
  // the value by the field's `name`, which must therefore be the key `k`.
  const toma = ({ target }: Event): void => {
    const campo = target as HTMLInputElement;
    valores[campo.name] = campo.value;
    refresca();
  };
  // Sets the preview and the state of the buttons before anything is typed.
  refresca();
  return el(
    'div',
    { class: 'torv-pr-receta' },
    el(
      'div',
      { oninput: toma, onchange: toma },
      el(
        'button',
        { type: 'button', class: 'torv-btn is-sm is-tenue', title: 'Volver a la lista', onclick: vuelve },
        '← otra cosa',
      ),
      el('h3', { class: `torv-pb-color es-${receta.color}` }, icono(receta.icono), ` ${receta.titulo}`),
      el('p', { class: 'torv-pr-pista' }, receta.pregunta),
      receta.campos.map((c) => rotulada(c, valores)),
    ),
    el(
      'div',
      { class: 'torv-pr-previa' },
      el('h4', null, 'Así quedará:'),
      previa,
      fallo,
      el('div', { class: 'torv-pr-mandos' }, botones),
    ),
  );
}

/** Asks what the program shall do and writes its cards. */
export async function abreAsistente(r: ProgramaRegion): Promise<void> {
  const { App } = TORV;
  if (!App) return;
  const asistente = await pide('ProgramaAsistente');
  const caja = el('div');
  // Hands itself to the form as the way back. A form opened afterwards is built anew and asks for
  // the examples again.
  const lista = (): void =>
    caja.replaceChildren(
      el(
        'p',
        null,
        'Elige lo que quieres hacer. Te pregunto lo mínimo (ya va un ejemplo escrito) y escribo las tarjetas.',
      ),
      el(
        'div',
        { class: 'torv-pr-fichas' },
        asistente.RECETAS.map((receta) =>
          el(
            'button',
            {
              type: 'button',
              class: `torv-tarjeta torv-pb-color es-${receta.color}`,
              onclick: () => {
                caja.replaceChildren(formulario(r, asistente, receta, lista));
                // The form has to be in the box before its first field can be found and focused.
                caja.querySelector<HTMLElement>('input, select, textarea')?.focus();
              },
            },
            icono(receta.icono),
            el('b', null, receta.titulo),
            el('small', null, receta.pregunta),
          ),
        ),
      ),
    );
  // The list must be painted before the window opens, because `focus` looks for its first button.
  lista();
  await App.modal({
    title: '¿Qué quieres que haga tu programa?',
    body: caja,
    wide: true,
    focus: caja.querySelector('button')!,
    buttons: [{ label: 'Cerrar', value: null }],
  });
}
