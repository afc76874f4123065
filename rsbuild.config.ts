import { readFile } from 'node:fs/promises'
import { defineConfig } from '@rsbuild/core'
import { pageFiles } from './scripts/pageFiles'
import { securityPolicy } from './scripts/securityPolicy'
import { readSettings, settingsCode } from './settings.config'
import { welcome } from './standin/welcome'

const port = Number(process.env.PORT || 5173)
// Whoever reaches the server can send the commands of tests and use the relay to a real backend.
const host = process.env.HOST || '127.0.0.1'
// A real backend in the place of the stand-in, under the same address: no cross-origin rule gets in the way.
const backendUrl = process.env.BACKEND_URL

export default defineConfig(({ command }) => {
  const isRelease = command === 'build'
  const settings = readSettings(process.env, isRelease)
  return {
    source: {
      entry: { index: './src/app/main.tsx', ...(!isRelease && { gallery: './standin/gallery/main.tsx' }) },
      define: { __SETTINGS__: settingsCode(settings) },
      // Libraries, too, are written for newer engines than ours.
      include: isRelease ? [/node_modules/] : [],
    },
    resolve: { alias: { '~': './src' } },
    html: { template: './index.html', scriptLoading: 'defer' },
    output: {
      // Many phones keep the web view they were sold with. This one is of January 2021.
      overrideBrowserslist: ['chrome >= 88', 'ios_saf >= 16.4'],
      // The host packages the bundle in a folder of its own choice.
      assetPrefix: 'auto',
      legalComments: 'linked',
      // No file refers to its map: the developers load it by hand.
      ...(process.env.SOURCE_MAPS && { sourceMap: { js: 'hidden-source-map' } }),
      // Short names by frequency would differ between a build with maps and one without, and so would the files' names.
      minify: { jsOptions: { minimizerOptions: { mangle: { disableCharFreq: true } as object } } },
      cleanDistPath: isRelease,
      copy: [
        { from: './public', to: '.', noErrorOnMissing: true },
        { from: './src/components/kit/icons/iconfont.LICENSE.txt', to: 'static/font/' },
      ],
    },
    // One start chunk, everything else split by page: the web view keeps the compiled form of classic scripts.
    splitChunks: {
      preset: 'default',
      chunks: 'async',
      // Each file costs a page more time than some kilobytes that it could have shared, and the bundle lies on the phone.
      minSize: 60_000,
      cacheGroups: {
        // The gallery, which a release does not hold, starts by itself.
        start: isRelease && {
          test: /node_modules[\\/](preact|mobx|mobx-react-lite)[\\/]/,
          name: 'index',
          chunks: 'all',
          enforce: true,
        },
      },
    },
    tools: {
      swc: { jsc: { transform: { react: { runtime: 'automatic', importSource: 'preact' } } } },
      rspack: { output: { chunkFormat: 'array-push' } },
    },
    server: {
      base: '/app',
      port,
      strictPort: true,
      host,
      // Local names and IP addresses alone: another site may have its own name lead here.
      allowedHosts: [],
      printUrls: ({ urls }) => welcome(urls, backendUrl),
      ...(backendUrl && {
        proxy: { '/backend': { target: backendUrl, changeOrigin: true, pathRewrite: { '^/backend': '' } } },
      }),
      publicDir: false,
      setup: async (context) => {
        // It would open any file of this machine for every site that the developer visits.
        context.server.middlewares.use('/app/__open-in-editor', (_, response) => response.writeHead(404).end())
        const { standins } = await import('./standin/server')
        const startPage = async (entry: string) =>
          (context.action === 'dev' && (await context.server.environments.web?.getTransformedHtml(entry))) ||
          readFile('dist/index.html', 'utf8')
        for (const [path, handler] of standins({
          host,
          port,
          startPage,
          isRelease: context.action === 'preview',
          hasBackend: !backendUrl,
        }))
          context.server.middlewares.use(path, handler)
      },
    },
    dev: {
      hmr: false,
      // Compiling a page when it is first opened would reload every view of the phone.
      lazyCompilation: false,
      liveReload: !process.env.CI,
      client: { overlay: false },
      assetPrefix: 'auto',
      writeToDisk: false,
    },
    performance: { printFileSize: isRelease },
    plugins: [pageFiles(), securityPolicy(settings)],
  }
})
