import { cocienteDe } from '../../../core/unidades/de-libro';

const UNIDAD = String.raw`[\p{L}°µ]+(?:\^\d|[²³])?`;
/** «2,5 W/m²·K», as every table writes it. */
const COCIENTE = new RegExp(
  String.raw`(?<=\d\s*)(${UNIDAD}(?:·${UNIDAD})*)/(${UNIDAD})((?:·${UNIDAD})+)(?![\p{L}\d^(])`,
  'gu',
);

/** What books have below a stroke stands there whole, as a formula field draws it: W/(m²·K). */
export const conDivisores = (texto: string): string =>
  texto.replace(COCIENTE, (todo, arriba: string, abajo: string, mas: string) => {
    const partes = (u: string): string[] => u.replaceAll('²', '^2').replaceAll('³', '^3').split('·');
    const otras = mas.slice(1).split('·');
    for (let n = otras.length; n > 0; n--) {
      const suyas = otras.slice(0, n).join('·');
      if (cocienteDe(partes(arriba), partes(abajo), partes(suyas)) === 'de-libro')
        return [`${arriba}/(${abajo}·${suyas})`, ...otras.slice(n)].join('·');
    }
    return todo;
  });
