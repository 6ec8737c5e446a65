/** What parts «u = 2,5, a = 1,5» and «u = 2,5 a = 1,5»: commas, semicolons, lines or blanks before the next letter with its «=». */
export const ENTRE_DATOS = /[,;\s]+(?=[^,;=\s]+\s*=)/;
