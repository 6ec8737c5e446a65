/** «c = 3E+8» below a c: the same as an equation for E, in a button. */
export function comoEcuacionDeE(latex: string): { boton: string; latex: string; ayuda: string } | null {
  const [, antes, numero, signo, resto] = /^([^=]+=\s*)(\d+)E([+-])(\d+)\s*$/.exec(latex) ?? [];
  return resto === undefined
    ? null
    : {
        boton: `Es ${numero}·E ${signo === '-' ? '−' : '+'} ${resto}`,
        latex: `${antes}${numero}\\cdot E${signo}${resto}`,
        ayuda: 'Busca «E» como letra',
      };
}
