// A farm that goes from one browser to another, over the stand-in for the game server.
import assert from 'node:assert/strict'
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { serve } from '../../tools/serve.mjs'
import { press, seconds, state } from './day.mjs'

// The page's own server, with the stand-in behind it.
export async function openServer() {
	const standIn = spawn('build/desktop/game_server', [], { stdio: ['pipe', 'pipe', 'inherit'] })
	const [line] = await once(standIn.stdout, 'data')
	const relay = await serve(process.argv[2], 0, String(line).trim())
	return { address: relay.address, close: () => (standIn.kill(), relay.close()) }
}
async function texts(page) {
	await page.value('farmTest.texts()')
	return JSON.parse(await page.value('farmTestTexts')).map(({ text }) => text).join('\n')
}
// Answers take real time, and only frames look at them.
async function until(page, reached, what) {
	for (let tries = 0; tries < 150; ++tries) {
		const value = await reached().catch(() => null) // the page may be on its way
		if (value) return value
		await seconds(page, 0.2).catch(() => {})
		await new Promise(done => setTimeout(done, 50))
	}
	assert.fail(`waited in vain for ${what}: ${JSON.stringify(await state(page))}`)
}
async function begin(page, address) {
	page.address = address
	await page.open({ width: 1100, height: 620 })
	await page.wait('window.farmTest && window.gameClock')
	await seconds(page, 0.5)
}

export default {
	async 'a farm goes to another browser by its code, and its owners meet'(page) {
		const server = await openServer()
		try {
			await begin(page, server.address)
			await page.value('farmTest.newGame()')
			await until(page, async () => (await state(page)).online, 'the match')
			await page.value('farmTest.save()')
			await seconds(page, 1)
			await page.press('Escape')
			await seconds(page, 0.7)
			await press(page, 'Tab_options')
			await page.move(550, 450)
			for (let notches = 0; notches < 14; ++notches) await page.wheel(550, 450, 120), await seconds(page, 0.1)
			await press(page, 'FarmCode')
			await page.picture('move-code')
			const shown = await texts(page)
			const [code] = /([0-9a-f]{4}\s){11}[0-9a-f]{4}/.exec(shown) ?? assert.fail(`no code is shown: ${shown}`)

			const later = await page.another()
			await page.wait('document.hidden && !Saved.playing')
			const other = await page.stranger()
			await begin(other, server.address)
			await press(other, 'LoadFarm')
			await press(other, 'CodeEdit')
			await other.type(code)
			await press(other, 'FetchFarm')
			await until(other, async () => {
				await other.value('farmTest.find("Continue")')
				return JSON.parse(await other.value('farmTestFound')).x > 0
			}, 'the farm')
			await other.picture('move-come')
			await press(other, 'Continue')
			const there = await until(other, async () => {
				const now = await state(other)
				return now.in_game && !now.busy && now.online && now
			}, 'the farm on the other device')
			assert.equal(there.map, 'farmhouse')

			// He looks away in the middle of the day, and goes on here without a question.
			await other.value('farmTest.setTime(1310)')
			await other.another()
			await other.wait('document.hidden && !Saved.playing')
			await begin(later, server.address)
			await press(later, 'Continue')
			const back = await until(later, async () => {
				const now = await state(later)
				return now.in_game && !now.busy && now
			}, 'the farm as it was left elsewhere')
			assert.equal(back.time, 1310)
			for (const each of [page, other, later]) // the browser tells of each login that had grown too old
				each.errors = each.errors.filter(text => !text.includes('status of 401'))
			assert.deepEqual(other.errors, [])
		} finally {
			server.close()
		}
	},
}
