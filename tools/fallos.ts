// What the program complains of while it is tested: errors that nobody caught, and those that it caught and logged, so that
// the rest of the sheet lived on. Each fails the test in which it comes.

let oidos: Error[] = [];
let esperados: { que: RegExp; seguro: boolean }[] = [];

/** `desde`: the function that noticed it, which is no part of where it comes from. */
export function anota(texto: string, cause: unknown, desde: (...que: never[]) => unknown): void {
  const fallo = new Error(texto, { cause });
  Error.captureStackTrace(fallo, desde);
  oidos.push(fallo);
}

/** In this test such a fault is provoked on purpose, and has to come. */
export const provoca = (que: RegExp): void => void esperados.push({ que, seguro: true });

/** The same for one that comes or not, as what the network had brought before it went. */
export const admite = (que: RegExp): void => void esperados.push({ que, seguro: false });

/** The faults since the last time that no test wanted, and those that it wanted and that did not come. */
export function salda(): Error[] {
  const [fallos, queridos] = [oidos, esperados];
  [oidos, esperados] = [[], []];
  return [
    ...fallos.filter(({ message }) => !queridos.some(({ que }) => que.test(message))),
    ...queridos
      .filter(({ que, seguro }) => seguro && !fallos.some(({ message }) => que.test(message)))
      .map(({ que }) => new Error(`No llegó el fallo que se provocaba: ${que}`)),
  ];
}
