import { nombrePy } from '../../algebra/sympy/texto/nombres';

const RESERVADAS = new Set(
  'False None True and as assert async await break class continue def del elif else except finally for from global if import in is lambda nonlocal not or pass raise return try while with yield'.split(
    ' ',
  ),
);
/** What a translated program calls: a variable with that name would hide it. */
const USADAS = new Set(
  'abs cada complex dict float globals int isinstance len list math max min normaliza pon pon2 print rango range round set sorted statistics str sum unicodedata'.split(
    ' ',
  ),
);

/** A name of the sheet as Python programs write it: always the same one, and nothing but a name. */
export function nombreEnPython(nombre: string): string {
  const llano = nombre.replaceAll('′', '_prima');
  const py = nombrePy(llano).normalize('NFKC');
  // The algebra engine keeps E, I or pi for its constants: in a program they are names like any other.
  const propio = py === `${llano}_` && !RESERVADAS.has(llano) ? llano : py;
  return USADAS.has(propio) ? `${propio}_` : propio;
}
