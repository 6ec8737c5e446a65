import { el } from '../../kits/dom';
import type { Pieza, VerPieza } from '../../math/circuito/comun/tipos';
import { comoComplejo, mismoValor } from '../../math/circuito/tarjeta-pieza/forma';
import { avisosRotulo, rotuloDeLibro } from '../../math/circuito/tarjeta-pieza/rotulo';
import { casilla, llena } from '../../regions/base/tarjeta';
import { letrero } from './letrero';
import { aviso, rotulo as enLibro, fila, nota, seccion } from './piezas';
import type { Estado, Ficha, Seccion } from './tipos';

const LARGO = 40;

/** What the sheet defines outside the circuit, with its values. */
function nombresDeHoja({ doc, id }: Ficha['r']): Map<string, unknown> {
  const otras = doc.graph.definitions().filter((d) => d.id !== id);
  return new Map(otras.map((d) => [d.name, d.error ? null : d.value]));
}

const VER = {
  ambos: [true, true],
  rotulo: [true, false],
  valor: [false, true],
  nada: [false, false],
} as const;

/** The name of a part, and what the drawing writes beside it. */
export function rotulo(f: Ficha, p: Pieza): Seccion {
  const muestra = el('span', { class: 'torv-pz-muestra', 'aria-label': 'Así se verá' });
  const avisos = el('div', { role: 'status' });
  let estado: Estado | null = null;

  const pinta = (): void => {
    const { texto, cambiado } = rotuloDeLibro(caja.value);
    muestra.replaceChildren(texto ? enLibro(texto) : el('small', null, '(sin rótulo)'));
    const lineas = cambiado
      ? [nota(`«${caja.value.trim()}» se escribirá `, enLibro(texto), ' (con subíndice), como en los libros.')]
      : [];
    if (estado && texto) {
      const hoja = nombresDeHoja(f.r);
      const { leido } = estado;
      const coincide = (n: string): boolean =>
        leido?.ok === true && leido.valor !== null && mismoValor(leido.valor, comoComplejo(hoja.get(n)));
      lineas.push(
        ...avisosRotulo(texto, p.id, f.r.modelo, new Set(hoja.keys()), estado.texto, coincide).map((a) => aviso(a)),
      );
    }
    avisos.replaceChildren(...lineas);
  };
  const caja = casilla({
    clave: 'rotulo',
    etiqueta: 'Rótulo: «R1» se escribe R₁ (R_1), como en los libros',
    texto: p.rotulo,
    alEscribir: pinta,
    alDejar: pinta,
    alConfirmar(t) {
      const { texto } = rotuloDeLibro(t);
      caja.value = texto;
      if (texto !== f.pieza()?.rotulo) f.cambia({ rotulo: texto }, 'Cambiar rótulo');
    },
  });
  caja.maxLength = LARGO;

  const marcas = ['ver el rótulo', 'ver el valor'].map((texto, i) => {
    const marca = el('input', {
      type: 'checkbox',
      dataset: { clave: i ? 'ver-valor' : 'ver-rotulo' },
      onchange: () => {
        const [a, b] = marcas.map((m) => m.marca.checked);
        const ver: VerPieza | undefined = a ? (b ? undefined : 'rotulo') : b ? 'valor' : 'nada';
        f.cambia({ ver }, 'Qué dice el letrero');
      },
    });
    return { marca, el: el('label', { class: 'torv-pz-marca' }, marca, texto) };
  });
  const boton = (clave: string, texto: string, titulo: string, haz: () => void): HTMLButtonElement =>
    el('button', { type: 'button', class: 'torv-btn is-sm', title: titulo, dataset: { clave }, onclick: haz }, texto);
  const sitio = boton('sitio', 'Volver a su sitio', 'El letrero vuelve junto a la pieza (si se arrastró)', () =>
    f.cambia({ etq: undefined }, 'Rótulo a su sitio'),
  );
  const lado = boton('lado', 'Al otro lado', 'El letrero al otro lado de la pieza', () => f.r.ladoElegida());
  const libro = p.tipo === 'SW' || p.tipo === 'A' || p.tipo === 'Vm' ? null : letrero(f, p);
  return {
    el: seccion('Rótulo', fila(caja, muestra), avisos, fila(marcas.map((m) => m.el)), fila(sitio, lado), libro?.el),
    alDia(e) {
      estado = e;
      llena(caja, e.p.rotulo);
      pinta();
      for (const [i, { marca }] of marcas.entries()) marca.checked = VER[e.p.ver ?? 'ambos'][i]!;
      sitio.disabled = !e.p.etq;
      libro?.alDia(e);
    },
  };
}
