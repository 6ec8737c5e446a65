// What the program complains of while it is tested: errors that nobody caught, and those that it caught and logged, so that
// the rest of the sheet lived on. Each fails the test in which it comes.

let oidos: Error[] = [];
let esperados: RegExp[] = [];

/** `desde`: the function that noticed it, which is no part of where it comes from. */
export function anota(texto: string, cause: unknown, desde: (...que: never[]) => unknown): void {
  const fallo = new Error(texto, { cause });
  Error.captureStackTrace(fallo, desde);
  oidos.push(fallo);
}

/** In this test such a fault is provoked on purpose, and has to come. */
export const provoca = (fallo: RegExp): void => void esperados.push(fallo);

/** The faults since the last time that no test wanted, and those that it wanted and that did not come. */
export function salda(): Error[] {
  const [fallos, queridos] = [oidos, esperados];
  [oidos, esperados] = [[], []];
  return [
    ...fallos.filter((fallo) => !queridos.some((querido) => querido.test(fallo.message))),
    ...queridos
      .filter((querido) => !fallos.some((fallo) => querido.test(fallo.message)))
      .map((querido) => new Error(`No llegó el fallo que se provocaba: ${querido}`)),
  ];
}
