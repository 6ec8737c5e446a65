/** How each system tells the page of «^», «´» and «¨», which wait for the next key. */
export const SISTEMAS = ['linux', 'windows', 'mac'] as const;
type Sistema = (typeof SISTEMAS)[number];

const MUERTAS: Record<string, string> = { '^': '\u0302', '´': '\u0301', '¨': '\u0308', '`': '\u0300' };
const ACENTOS = Object.fromEntries(Object.entries(MUERTAS).map(([signo, acento]) => [acento, signo]));
/** Where there is no letter with a circumflex, Linux raises the sign. */
const ELEVADOS: Record<string, string> = Object.fromEntries(
  [...'0123456789+-=()'].map((signo, i) => [signo, '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾'[i]!]),
);

/** What a dead key and the next one write: one sign, or both. */
function unidas(sistema: Sistema, muerta: string, signo: string): string {
  if (signo === ' ' || (sistema === 'linux' && signo === muerta)) return muerta;
  const letra = (signo + MUERTAS[muerta]).normalize('NFC');
  if (letra.length === 1 && (sistema === 'linux' || /[aeiou]/i.test(signo))) return letra;
  return (sistema === 'linux' && muerta === '^' && ELEVADOS[signo]) || muerta + signo;
}

type Tecla = {
  type: 'rawKeyDown' | 'char' | 'keyUp';
  key?: string;
  code?: string;
  text?: string;
  windowsVirtualKeyCode?: number;
  modifiers?: number;
};

const sitioDe = (muerta: string) => ({
  code: muerta === '^' ? 'BracketLeft' : 'Quote',
  modifiers: muerta === '´' ? 0 : 8,
});

/** What takes the events: `cdp` of Vitest, or a session of Playwright's. */
type Sesion = () => { send(metodo: never, datos: never): Promise<unknown> };

/** A Spanish keyboard, whose accents wait for the next key: it sends the very events, in their order. */
export function tecladoEspanol(sesion: Sesion) {
  // the browser takes them in this order; to wait for each takes many times as long
  const enviados: Promise<unknown>[] = [];
  const envia = (metodo: string, datos: object): void =>
    void enviados.push(sesion().send(metodo as never, datos as never));
  const llegan = async (): Promise<void> => void (await Promise.all(enviados.splice(0)));
  /** Vitest makes its session with the first event, which the next ones would overtake meanwhile. */
  let abierta: Promise<unknown> | undefined;
  const abre = (): Promise<unknown> => {
    abierta ??= sesion().send('Input.setIgnoreInputEvents' as never, { ignore: false } as never);
    return abierta;
  };
  const manda = (tecla: Tecla) => envia('Input.dispatchKeyEvent', tecla);
  const ensena = (text: string) => envia('Input.imeSetComposition', { text, selectionStart: 1, selectionEnd: 1 });

  function llana(key: string, escribe = key): void {
    const tecla = key === '\n' ? { key: 'Enter', windowsVirtualKeyCode: 13 } : { key };
    manda({ type: 'rawKeyDown', ...tecla });
    for (const text of escribe.replace('\n', '\r')) manda({ type: 'char', ...tecla, key: text, text });
    manda({ type: 'keyUp', ...tecla });
  }

  /** In a field, Linux and macOS show the accent at once, as a text that is not finished. */
  function compuesta(sistema: Sistema, muerta: string, signo: string, escribe: string): void {
    const tecla = (key: string) => ({ key: sistema === 'linux' ? 'Process' : key, windowsVirtualKeyCode: 229 });
    manda({ type: 'rawKeyDown', ...tecla('Dead'), ...sitioDe(muerta) });
    ensena(muerta);
    manda({ type: 'keyUp', key: 'Dead' });
    manda({ type: 'rawKeyDown', ...tecla(signo) });
    envia('Input.insertText', { text: escribe });
    manda({ type: 'keyUp', key: signo });
  }

  return {
    /** `enCampo`: what has the focus takes text; elsewhere all systems tell of keys alone. */
    async tecleaCon(sistema: Sistema, texto: string, enCampo = true): Promise<void> {
      await abre();
      let muerta: string | undefined;
      for (const letra of texto) {
        const [base, acento] = letra.normalize('NFD');
        const propia = ACENTOS[acento!];
        if (MUERTAS[letra] && !muerta) {
          muerta = letra;
          continue;
        }
        const antes = muerta ?? propia;
        const signo = propia ? base! : letra;
        muerta = undefined;
        if (!antes) llana(signo);
        else if (enCampo && sistema !== 'windows') compuesta(sistema, antes, signo, unidas(sistema, antes, signo));
        else {
          manda({ type: 'rawKeyDown', key: 'Dead', ...sitioDe(antes) });
          manda({ type: 'keyUp', key: 'Dead' });
          llana(signo, unidas(sistema, antes, signo));
        }
      }
      await llegan();
    },

    /** A power as Firefox on Linux tells it, where nothing else joins accents: it takes back the «^» that it showed. */
    async tecleaElevado(signo: string): Promise<void> {
      await abre();
      manda({ type: 'rawKeyDown', key: 'Dead', ...sitioDe('^') });
      ensena('^');
      manda({ type: 'rawKeyDown', key: signo });
      ensena('');
      envia('Input.insertText', { text: ELEVADOS[signo] });
      manda({ type: 'keyUp', key: signo });
      await llegan();
    },

    /**
     * Linux as long as it does not know where the focus has gone: the accent is forgotten, before the field shows it or
     * after, and the next key, if there is one, writes its sign alone.
     */
    async tecleaOlvidando(muerta: string, signo: string, seVe: boolean): Promise<void> {
      await abre();
      manda({ type: 'rawKeyDown', key: seVe ? 'Process' : 'Dead', ...sitioDe(muerta) });
      if (seVe) ensena(muerta);
      manda({ type: 'keyUp', key: 'Dead' });
      if (signo) llana(signo);
      await llegan();
    },
  };
}
