/** Hosts and addresses of services outside the program. What changes there is mended here. */

export const YOUTUBE = {
  sitio: 'https://www.youtube.com',
  sinCookies: 'https://www.youtube-nocookie.com',
  miniaturas: 'https://i.ytimg.com',
} as const;

export const GEOGEBRA = {
  /** As texts call it. */
  nombre: 'geogebra.org',
  sitio: 'https://www.geogebra.org',
  sinWww: 'https://geogebra.org',
  corto: 'ggbm.at',
  /** The script that starts GeoGebra in a page. */
  guion: 'https://www.geogebra.org/apps/deployggb.js',
  /** Tells what a published material is; it takes the rest of the question in `path`. */
  consulta: 'https://www.geogebra.org/api/proxy.php',
  ficheros: 'https://cdn.geogebra.org',
  apps: 'https://apps.geogebra.org',
  api: 'https://api.geogebra.org',
  cuentas: 'https://accounts.geogebra.org',
} as const;

/**
 * Where the program itself is published, as a bare domain; empty while it is nowhere. Its «www» form is the second host
 * on which foreign content runs apart from the sheet.
 */
export const DOMINIO_PROPIO: string = '';

/** Sites whose addresses are known also without their «https://». */
export const CONOCIDOS: readonly string[] = [
  'youtu\\.be',
  '(?:(?:www|m|music)\\.)?youtube\\.com',
  '(?:www\\.|player\\.)?vimeo\\.com',
  '(?:www\\.)?geogebra\\.org',
  'ggbm\\.at',
  'phet\\.colorado\\.edu',
  '(?:www\\.)?desmos\\.com',
  'drive\\.google\\.com',
  'docs\\.google\\.com',
  'colab\\.research\\.google\\.com',
  '1drv\\.ms',
  'onedrive\\.live\\.com',
  '[a-z]{2,3}\\.(?:m\\.)?wikipedia\\.org',
];

/** Sites that refuse to be seen inside another page, with everything below them. */
export const SIN_MARCO: readonly string[] = [
  'accounts.google.com',
  'amazon.com',
  'calendar.google.com',
  'canva.com',
  'chatgpt.com',
  'classroom.google.com',
  'facebook.com',
  'gemini.google.com',
  'github.com',
  'instagram.com',
  'linkedin.com',
  'mail.google.com',
  'meet.google.com',
  'netflix.com',
  'office.com',
  'outlook.com',
  'reddit.com',
  'stackoverflow.com',
  'teams.microsoft.com',
  'tiktok.com',
  'twitter.com',
  'whatsapp.com',
  'wolframalpha.com',
  'x.com',
];
