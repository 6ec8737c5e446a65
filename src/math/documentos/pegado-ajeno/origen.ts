export type Origen = 'word' | 'docs' | 'excel' | 'sheets' | 'libreoffice' | 'web';

/** What each program leaves in the HTML that it copies, the most telling first. */
const SENALES: readonly (readonly [Origen, RegExp])[] = [
  ['sheets', /google-sheets-html-origin|data-sheets-(?:value|root)/i],
  ['docs', /docs-internal-guid/i],
  ['excel', /urn:schemas-microsoft-com:office:excel|<meta\b[^<>]{0,200}\bcontent=["']?Excel\.Sheet/i],
  ['word', /urn:schemas-microsoft-com:office:word|<meta\b[^<>]{0,200}\bcontent=["']?Word\.Document|\sclass=["']?Mso/i],
  ['libreoffice', /<meta\b[^<>]{0,200}\bname=["']?generator\b[^<>]{0,200}LibreOffice/i],
];

/** The program in which some HTML was copied. */
export const origen = (html: string | null | undefined): Origen | null =>
  html ? (SENALES.find(([, senal]) => senal.test(html))?.[0] ?? 'web') : null;

/** Some HTML holds formulas that only `PegadoAjeno` can read. */
export const traeFormulas = (html: string): boolean => /<!--\[if gte (?:msEquation|vml)|<math[\s>]/i.test(html);

/** A page copies its formulas along as such. */
export const formulasDePagina = (html: string): boolean => /<math[\s>]/i.test(html);
