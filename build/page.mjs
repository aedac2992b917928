import { createHash } from 'node:crypto';
import { globSync, readFileSync } from 'node:fs';
import { readImports } from './names.mjs';

/** The scripts that the browser loads with an application's main file, and the libraries they name. */
export function firstFiles(folder) {
  const files = new Set(globSync('main*.js', { cwd: folder }));
  const libraries = new Set();
  for (const file of files) {
    const imports = readImports(readFileSync(`${folder}/${file}`, 'utf8'));
    Object.keys(imports.names).forEach((library) => libraries.add(library));
    imports.files.forEach((next) => files.add(next));
  }
  return { files: [...files], libraries: [...libraries] };
}

/**
 * Fills an application's index.html: the import map, the policy that lets it pass, and preload links for what the first
 * page needs. The map has to stand before every script.
 */
export function fillPage(html, { imports, scripts, start, styles, language, baseHref, connect, outsideScripts }) {
  const map = JSON.stringify({ imports });
  const hash = createHash('sha256').update(map).digest('base64');
  const policy = [
    "default-src 'self'",
    `script-src 'self' 'wasm-unsafe-eval' 'sha256-${hash}' ${outsideScripts.join(' ')}`.trim(),
    "style-src 'self' 'unsafe-inline'", // Angular writes the components' styles into the page
    `connect-src 'self' ${connect.join(' ')}`.trim(),
    "img-src 'self' data: blob: https:",
    "font-src 'self'",
    "frame-src 'self' https:",
    "object-src 'none'",
    "base-uri 'self'",
    "form-action 'self'",
  ].join('; ');
  const head = [
    `<meta http-equiv="Content-Security-Policy" content="${policy}">`,
    `<script type="importmap">${map}</script>`,
    ...scripts.map((file) => `<link rel="modulepreload" href="${file}">`),
    ...styles.map((file) => `<link rel="stylesheet" href="${file}">`),
  ];
  return html
    .replace('<html', `<html lang="${language.iso}" dir="${language.dir ?? 'ltr'}"`)
    .replace('<base href="/" />', () => `<base href="${baseHref}">\n    ${head.join('\n    ')}`)
    .replace(
      '</body>',
      () => `  <script type="module" src="${start}"></script>
  </body>`,
    );
}
