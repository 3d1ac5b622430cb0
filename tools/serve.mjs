// Hands out the page on this machine only: node tools/serve.mjs FOLDER PORT
import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import { createServer } from 'node:http'
import { extname, join, normalize, resolve } from 'node:path'
import { pathToFileURL } from 'node:url'

const kinds = { '.html': 'text/html; charset=utf-8', '.js': 'text/javascript', '.wasm': 'application/wasm' }

// Answers with the address once the server listens; port 0 takes a free one.
export async function serve(folder, port = 0) {
	const server = createServer(async (request, response) => {
		let name
		try {
			name = normalize(decodeURIComponent(new URL(request.url, 'http://localhost').pathname))
		} catch {
			return response.writeHead(400).end()
		}
		const path = join(resolve(folder), name.endsWith('/') ? name + 'index.html' : name)
		const file = await stat(path).catch(() => null)
		if (!file?.isFile()) return response.writeHead(404).end()
		response.writeHead(200, {
			'Content-Type': kinds[extname(path)] ?? 'application/octet-stream',
			'Content-Length': file.size,
			'Cache-Control': 'no-cache',
		})
		createReadStream(path).pipe(response)
	})
	await new Promise((done, failed) => server.on('error', failed).listen(port, '127.0.0.1', done))
	return { address: `http://localhost:${server.address().port}/`, close: () => server.close() }
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
	const [folder, port] = process.argv.slice(2)
	try {
		const { address } = await serve(folder, Number(port))
		console.log(`Open ${address} in your browser (Ctrl+C ends it)`)
	} catch (error) {
		console.error(error.code === 'EADDRINUSE' ? `Port ${port} is taken: PORT=${Number(port) + 1} ./play web` : error.message)
		process.exit(1)
	}
}
