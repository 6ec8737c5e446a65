/*
 * Writes the circuit example sheets as explained solutions: an introduction, a circuit with the
 * results asked of it, and a closing note. An Escrita starts with the title and the introduction,
 * anade adds the circuit and its resuelve options, and cierra comes last and yields the sheet. The
 * circuits come from the template catalogue or from model functions. The values sheet also adds a
 * table, made by running its parts through the value reader.
 */
import { fichaDe } from '../../../datos/piezas-circuito';
import { escapaXml } from '../../../kits/dom';
import type { ModeloCircuito } from '../../../math/circuito/comun/tipos';
import { PlantillasCircuito } from '../../../math/circuito/plantillas';
import { ValorCircuito } from '../../../math/circuito/valor';
import { lectorEn } from '../../../regions/circuito/lectura';
import { Escrita, nota } from '../hojas/escrita';
import { modeloRCZ, modeloValores } from '../hojas/modelos';
import type { Hojas } from '../tipos';

/**
 * The id must exist in the catalogue. The "!" only quiets the type checker and tests nothing at
 * run time.
 */
const plantilla = (id: string): ModeloCircuito => PlantillasCircuito.modeloDe(id)!;

/**
 * Joins the reader's remarks into one sentence: the first keeps its capital, later ones lose
 * theirs, and a final full stop is dropped from each. "Quité el espacio." and "Añadí la unidad."
 * become "Quité el espacio; añadí la unidad". \p{Lu} also catches accented capitals. An empty list
 * gives an empty string.
 */
const unaFrase = (cambios: readonly string[]): string =>
  cambios.map((c, i) => (i > 0 ? c.replace(/^\p{Lu}/u, (l) => l.toLowerCase()) : c).replace(/\.$/, '')).join('; ');

/** How each part's value was written, and how it was understood. */
function tablaValores({ piezas, analisis }: ModeloCircuito): string {
  const filas = piezas.map(({ rotulo, tipo, valor }) => {
    // The convention comes from the model's own analysis settings, so the table follows the
    // circuit it describes.
    const leido = ValorCircuito.interpreta(valor, tipo, lectorEn(null, {}), { convenio: analisis.convenio });
    // No changes give an empty string, which is falsy, so the fallback text takes its place.
    const arreglos = unaFrase(leido.cambios) || 'ya estaba escrito como lo lee la hoja';
    // Escaping comes first, since doing it afterwards would turn the sub tags into visible text.
    // Only the first underscore is handled: R_1 becomes R with a subscript 1.
    const nombre = escapaXml(rotulo).replace(/_(\w+)/, '<sub>$1</sub>');
    // The order must match the headings in cabezas.
    const celdas = [
      `${nombre} (${fichaDe(tipo).nombre.toLowerCase()})`,
      `<code>${escapaXml(valor)}</code>`,
      leido.ok ? `<b>${escapaXml(leido.legible)}</b>` : '—',
      escapaXml(arreglos),
    ];
    // The cells already hold markup, so they are not escaped again here.
    return `<tr>${celdas.map((c) => `<td>${c}</td>`).join('')}</tr>`;
  });
  const cabezas = ['Pieza', 'Escrito', 'Así lo entendí', 'Qué arregló para leerlo'];
  return `<table><tbody><tr>${cabezas.map((c) => `<th>${c}</th>`).join('')}</tr>${filas.join('')}</tbody></table>`;
}

/**
 * The closing notes quote results, so they depend on the models. In the alternating current sheet,
 * 1100 Ω of resistance and 1/(1000·1 µF) = 1000 Ω of reactance give |Z| ≈ 1486,6 Ω, hence 6,727 mA
 * and 42,27°.
 */
export const CIRCUITOS: Hojas = {
  'circuito-nodos': () =>
    new Escrita(
      'Circuito por nodos',
      '<h3>Un circuito por nodos</h3><p>En cada nodo, lo que entra sale: es la ley de Kirchhoff de las corrientes. Con dos fuentes de corriente y tres resistencias quedan dos ecuaciones. Debajo está lo que escribe su botón «Ecuaciones», y se recalcula si cambia un valor en las fórmulas.</p>',
    )
      .anade({ circuito: plantilla('tres-nodos'), resuelve: { ecuaciones: 'nodos' } })
      .cierra(
        nota(
          '<p>El balance del final suma las potencias de todas las piezas. Las dos sumas son iguales: lo que entregan las fuentes es lo que gastan las resistencias.</p>',
        ),
      ),

  'circuito-mallas': () =>
    new Escrita(
      'Circuito por mallas',
      '<h3>El mismo camino, por mallas</h3><p>Dos pilas y tres resistencias. Cada ventana del dibujo lleva una corriente, y a lo largo de una vuelta las tensiones suman cero. Debajo están las ecuaciones, su forma de matriz y la solución.</p>',
    )
      .anade({ circuito: plantilla('dos-mallas'), resuelve: { ecuaciones: 'mallas' } })
      .cierra(
        nota(
          '<p>Una corriente que sale negativa va al revés de como se dibujó. No hay que repetir nada: el signo ya lo dice.</p>',
        ),
      ),

  'circuito-alterna': () =>
    new Escrita(
      'Circuito resuelto en alterna',
      '<h3>El circuito resuelto, como en el libro</h3><p>Una resistencia de 1 kΩ, un condensador de 1 µF y una carga de 100 Ω en serie, con 10 V a 1000 rad/s. «Resolver en la hoja» escribió todo lo de abajo: impedancias, corriente, tensión y potencia de cada pieza, el diagrama fasorial y las ondas en el tiempo.</p>',
    )
      .anade({ alto: 360, circuito: modeloRCZ(), resuelve: {} })
      .cierra(
        nota(
          '<p>La corriente es de 6,727 mA y va 42,27° por delante de la fuente, porque hay un condensador y ninguna bobina.</p>',
          { tipo: 'solucion', titulo: 'En una frase' },
        ),
      ),

  'circuito-valores': () => {
    // One object serves both the drawing and the table, so they show the same parts.
    const modelo = modeloValores();
    return new Escrita(
      'Los valores, escritos de cualquier manera',
      '<h3>Cada valor, como lo escribe cada quien</h3><p>«4k7» como en la resistencia, la unidad al final, la j delante, coma decimal… El circuito lo entiende y dice qué arregló.</p>',
    )
      .anade({
        alto: 360,
        circuito: modelo,
        resuelve: { partes: { impedancias: true, resultados: true } },
        despues: [nota(tablaValores(modelo), { tipo: 'nota', titulo: 'Así lo entendí' })],
      })
      .cierra(nota('<p><b>Prueba</b>: doble clic en una pieza y escribe su valor a tu manera.</p>'));
  },
};
