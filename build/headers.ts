/** What has to come with every answer of the server that a copy is deployed to. */
export const responseHeaders = {
  'content-security-policy': "frame-ancestors 'self'",
  'x-frame-options': 'SAMEORIGIN', // for browsers that do not know the line above
  'x-content-type-options': 'nosniff',
  'referrer-policy': 'same-origin',
  'strict-transport-security': 'max-age=31536000',
};

/** The same as a file that content networks read; any other server takes them over into its settings. */
export const headersFile = `/*\n${Object.entries(responseHeaders)
  .map(([name, value]) => `  ${name}: ${value}\n`)
  .join('')}`;
