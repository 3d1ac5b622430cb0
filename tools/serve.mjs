// Hands out the page on this machine only: node tools/serve.mjs FOLDER PORT
// What the page asks below "/nakama", sockets too, goes on to the game server at FARM_API_URL, if there is one.
import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import { createServer, request as plain } from 'node:http'
import { request as encrypted } from 'node:https'
import { extname, join, normalize, resolve } from 'node:path'
import { pathToFileURL } from 'node:url'

const kinds = { '.html': 'text/html; charset=utf-8', '.js': 'text/javascript', '.wasm': 'application/wasm' }

const relayed = '/nakama'

// The request as it came, and then all bytes both ways.
function relay(request, to) {
	const address = new URL(to)
	const path = address.pathname.replace(/\/$/, '') + request.url.slice(relayed.length)
	const ask = address.protocol === 'https:' ? encrypted : plain
	return ask({
		host: address.hostname, port: address.port, method: request.method, path,
		headers: { ...request.headers, host: address.host },
	})
}

function answer(request, response, to) {
	if (!to) return response.writeHead(204).end() // nobody is there, and the browser need not complain
	const passed = relay(request, to)
	passed.on('response', reply => {
		response.writeHead(reply.statusCode, reply.headers)
		reply.pipe(response)
	}).on('error', () => response.headersSent ? response.destroy() : response.writeHead(502).end())
	request.pipe(passed)
}

function open(request, socket, to) {
	socket.on('error', () => {})
	if (!to || !request.url.startsWith(relayed)) return socket.end('HTTP/1.1 404 Not Found\r\n\r\n')
	const passed = relay(request, to)
	const head = reply => `HTTP/1.1 ${reply.statusCode} ${reply.statusMessage}\r\n` +
		reply.rawHeaders.map((part, i) => part + (i % 2 ? '\r\n' : ': ')).join('') + '\r\n'
	passed.on('upgrade', (reply, other, first) => {
		socket.write(head(reply))
		socket.write(first)
		other.on('error', () => socket.destroy()).on('close', () => socket.destroy())
		socket.on('close', () => other.destroy())
		other.pipe(socket).pipe(other)
	}).on('response', reply => socket.end(head(reply))).on('error', () => socket.destroy())
	passed.end()
}

// Answers with the address once the server listens; port 0 takes a free one.
export async function serve(folder, port = 0, gameServer = process.env.FARM_API_URL) {
	const server = createServer(async (request, response) => {
		if (request.url.startsWith(relayed)) return answer(request, response, gameServer)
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
	server.on('upgrade', (request, socket) => open(request, socket, gameServer))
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
