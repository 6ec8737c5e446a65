/*
 * Fills the units tab of the ribbon with a search button, a row of prefixes and one group for each
 * distinct `grupo` among the families. Pressing a prefix inserts nothing: it is kept as armed for
 * that ribbon until a unit is chosen from a family button or its gallery. That choice goes through
 * `mete`, which joins prefix and unit, disarms the prefix and inserts the LaTeX. The search picker
 * takes another path and neither reads nor clears the armed prefix. The groups are registered as a
 * side effect of importing the module.
 */
import { unidadEnFormula } from '../../../../core/escritura';
import { conModulo } from '../../../../core/modulos';
import { FAMILIAS, type Familia, PREFIJOS } from '../../../../datos/unidades-clase';
import { el, focoHondo } from '../../../../kits/dom';
import { alcanzable } from '../../../../torv';
import { devuelveFoco } from '../../../campo-con-foco';
import { type CintaPropia, type FichaGaleria, registraGrupo } from '../../tipos';
import { coloca } from '../comun';
import { caraDe, escribe, nombreDe } from './escribe';

/** The prefix that the next unit takes. */
interface Armado {
  sym: string | null;
  botones: Map<string, HTMLButtonElement>;
}

/**
 * Keyed weakly by ribbon: each ribbon has its own armed prefix, and an entry does not keep a
 * discarded ribbon alive.
 */
const armados = new WeakMap<CintaPropia, Armado>();

function armado(cinta: CintaPropia): Armado {
  const a = armados.get(cinta) ?? { sym: null, botones: new Map() };
  armados.set(cinta, a);
  return a;
}

function arma(cinta: CintaPropia, sym: string | null): void {
  const a = armado(cinta);
  a.sym = sym;
  // At most one prefix looks pressed. With null no key matches, so every button comes up.
  for (const [p, b] of a.botones) cinta._toggle(b, p === sym);
}

/** A unit goes into the formula, with the armed prefix when it takes it. */
function mete(cinta: CintaPropia, sym: string): void {
  const { sym: prefijo } = armado(cinta);
  const { latex, sinPrefijo } = escribe(sym, prefijo);
  if (sinPrefijo) {
    cinta.app.toast(`«${sym}» no admite el prefijo ${prefijo}. Se inserta sin él.`, { tipo: 'warn' });
  }
  // Disarmed whether or not the unit took the prefix, so a prefix serves for one unit only.
  arma(cinta, null);
  cinta.app.insertUnit(latex);
}

function buscaUnidad(cinta: CintaPropia, ancla: HTMLElement): void {
  // Read before the picker is asked for: once it is open the focus may be inside it, and closing
  // could not give it back.
  const antes = focoHondo();
  conModulo('SelectorUnidades', (selector) =>
    selector.abre({
      ancla,
      titulo: 'Insertar una unidad',
      valor: '',
      sinUnidad: false,
      alCerrar: () => void devuelveFoco(antes),
      onElige: (sym) => {
        if (sym) cinta.app.insertUnit(unidadEnFormula(sym));
      },
    }),
  );
}

function montaPrefijos(cinta: CintaPropia, grupo: HTMLElement): void {
  const { botones } = armado(cinta);
  for (const [sym, nombre, potencia] of PREFIJOS) {
    const letra = sym === 'u' ? 'µ' : sym;
    const boton = cinta._btn({
      tex: sym === 'u' ? '\\mu' : `\\mathrm{${sym}}`,
      title: `${nombre} (${potencia}): púlsalo y luego la unidad, p. ej. ${letra} + m`,
      aria: nombre,
      alias: `prefijo ${nombre}`,
      cls: 'is-sm is-prefijo',
      // Reads the state at the press, not at mounting: the armed prefix pressed again is released,
      // and another one takes its place.
      run: () => arma(cinta, armado(cinta).sym === sym ? null : sym),
    });
    boton.setAttribute('aria-label', `Prefijo ${nombre}`);
    // no caption of its own: the search would call it «10⁹»
    boton.append(el('span', { class: 'torv-rrotulo' }, potencia));
    cinta._toggle(boton, false);
    // Kept under the same symbol that `arma` compares with; without this entry the button would
    // never show as pressed.
    botones.set(sym, boton);
    grupo.append(boton);
  }
}

const tarjetas = (cinta: CintaPropia, f: Familia): FichaGaleria[] =>
  f.unidades.map((sym) => ({
    tex: caraDe(sym),
    label: nombreDe(sym),
    q: sym,
    run: () => mete(cinta, sym),
  }));

function montaFamilia(cinta: CintaPropia, grupo: HTMLElement, f: Familia): HTMLElement {
  return cinta._desplegable(grupo, {
    tex: caraDe(f.principal),
    label: f.corto ?? f.nombre,
    title: `${f.nombre}: pone ${nombreDe(f.principal)}; la flecha abre todas`,
    titulo: f.nombre,
    // the search lists each unit by itself: this button would write another one
    alias: f.nombre,
    cls: 'is-row',
    cols: 4,
    placeholder: 'Nombre o símbolo…',
    items: () => tarjetas(cinta, f),
    principal: () => mete(cinta, f.principal),
  });
}

registraGrupo({
  tab: 'unidades',
  titulo: 'Catálogo',
  orden: 10,
  hay: () => alcanzable('SelectorUnidades'),
  monta: (cinta: CintaPropia, grupo) =>
    coloca(cinta, grupo, [
      {
        svg: 'lupa',
        label: 'Buscar unidad',
        title: 'Buscar entre las más de mil unidades por nombre o símbolo (pulgada, dina, yarda, hectopascal…)',
        cls: 'is-big',
        run: (boton) => buscaUnidad(cinta, boton),
      },
    ]),
});
registraGrupo({ tab: 'unidades', titulo: 'Prefijo', orden: 20, hay: () => true, monta: montaPrefijos });

// A Set keeps the order of first appearance, so the groups follow FAMILIAS. They get 30, 40, 50
// and so on, after the search at 10 and the prefixes at 20.
[...new Set(FAMILIAS.map((f) => f.grupo))].forEach((titulo, i) => {
  registraGrupo({
    tab: 'unidades',
    titulo,
    orden: 30 + i * 10,
    hay: () => true,
    monta: (cinta: CintaPropia, grupo) => {
      for (const f of FAMILIAS) if (f.grupo === titulo) montaFamilia(cinta, grupo, f);
    },
  });
});
