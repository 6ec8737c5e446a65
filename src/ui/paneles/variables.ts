import { abrevia } from '../../core/comun/texto';
import { nameToLatex } from '../../core/escritura';
import { Evaluator } from '../../core/evaluador';
import type { Definicion } from '../../core/grafo/tipos';
import type { ApiPanel } from '../../core/paneles';
import { el, pela, vacio } from '../../kits/dom';
import { valorEscrito } from '../../math/formulas/texfmt/coma';
import { cara } from './cara';
import { enUnPaso } from './secciones';

interface Fila {
  id: string;
  nombre: string;
  /** Empty: there is no value yet. */
  valor: string;
  error: string | null;
}

/** Longer than any line: a column of a table may have a thousand numbers. */
const LARGO = 240;

function leeValor({ value }: Definicion): string {
  if (value === undefined || value === null) return '';
  try {
    return abrevia(valorEscrito(Evaluator.valueText(value)), LARGO);
  } catch {
    return '?';
  }
}

function leeFilas({ doc }: ApiPanel, q: string): Fila[] {
  let definiciones: Definicion[] = [];
  try {
    definiciones = doc.graph.definitions();
  } catch (error) {
    console.error('Variables', error);
  }
  return definiciones
    .filter((d) => pela(d.name).includes(q))
    .map((d) => ({ id: d.id, nombre: d.name, valor: d.error ? '' : leeValor(d), error: d.error }));
}

function celdaValor({ nombre, valor, error }: Fila): HTMLElement {
  if (error) {
    const tip = `La definición de «${nombre}» no se puede calcular:\n${error}`;
    return el('span', { class: 'torv-var-valor is-bad', dataset: { tip } }, error);
  }
  if (!valor) {
    const tip = `«${nombre}» está definida pero todavía no tiene un valor numérico: puede ser una función, o depender de algo que falta.`;
    return el('span', { class: 'torv-var-valor is-vacio', dataset: { tip } }, '(sin valor)');
  }
  return el('span', { class: 'torv-var-valor', dataset: { tip: `${nombre} = ${valor}` } }, valor);
}

/** The button that writes a name where the user is typing. */
export function botonInsertar(tip: string, aria: string, run: () => void): HTMLElement {
  return el(
    'button',
    { type: 'button', class: 'torv-ibtn is-sm', 'aria-label': aria, dataset: { tip }, onclick: run },
    el('i', { class: 'fa-solid fa-i-cursor', 'aria-hidden': 'true' }),
  );
}

function fila(api: ApiPanel, f: Fila): HTMLElement {
  const { nombre, valor, error } = f;
  const ojo = error ? `\nOjo: ahora mismo da error — ${error}` : valor && `\nVale ${valor}`;
  const va = (): void => {
    const region = api.doc.regions.get(f.id);
    if (!region) return;
    api.doc.select([f.id]);
    api.app.sheet.scrollToRegion(region);
  };
  const tip = `Definida en la región ${f.id}. Pulsa la fila para ir a ella.`;
  return el(
    'li',
    { class: 'torv-var' },
    el(
      'button',
      {
        type: 'button',
        class: 'torv-var-fila',
        'aria-label': `${nombre}: ${error ?? (valor || 'sin valor')}`,
        onclick: va,
      },
      el('span', { class: 'torv-var-nombre', dataset: { tip } }, cara(nameToLatex(nombre))),
      celdaValor(f),
    ),
    botonInsertar(`Insertar «${nombre}» donde esté el cursor${ojo}`, `Insertar la variable ${nombre}`, () => {
      api.insertar(nameToLatex(nombre), { source: 'variables' });
    }),
  );
}

/** What each panel last showed: a recalculation that changes no value repaints nothing. */
const visto = new WeakMap<HTMLElement, string>();

/** The panel «Variables»: every name of the sheet with its value. */
export function pintaVariables(host: HTMLElement, api: ApiPanel): void {
  const q = pela(api.consulta());
  const filas = leeFilas(api, q);
  const clave = JSON.stringify([q, filas]);
  if (visto.get(host) === clave && host.childElementCount > 0) return;
  visto.set(host, clave);
  host.replaceChildren();
  if (filas.length > 0)
    host.append(
      enUnPaso(
        el(
          'ul',
          { class: 'torv-vars' },
          filas.map((f) => fila(api, f)),
        ),
      ),
    );
  else vacio(host, q ? 'Ninguna variable coincide.' : 'Aún no hay definiciones. Escribe «m := 5 kg» en la hoja.');
}
