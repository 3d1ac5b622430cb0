import assert from 'node:assert/strict'
import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'

const seconds = (page, count) => page.value(`gameClock.step(${Math.round(count * 60)})`)
const state = async page => JSON.parse(await page.value('farmTest.state(), farmTestState'))

// A game of one number in place of the farm, so that hundreds of days pass quickly.
const small_game = () => `<!DOCTYPE html><link rel="icon" href="data:,"><script>${readFileSync('web/saved.js', 'utf8')}
	const nodes = new Map()
	const files = {
		mkdirTree() {},
		readdir: folder => ['.', '..', ...[...nodes.keys()].map(path => path.slice(folder.length + 1))],
		lookupPath: path => ({node: nodes.get(path)}),
		readFile: path => nodes.get(path).data,
		writeFile: (path, data) => nodes.set(path, {data}),
	}
	const farm = Saved.folder + '/farm_save.dat'
	let day = 0, ready = false
	function save() {
		files.writeFile(farm, new TextEncoder().encode(day))
		Saved.keep()
		return true
	}
	Saved.open(files).then(() => {
		day = Number(new TextDecoder().decode(nodes.get(farm)?.data))
		ready = true
		Saved.putAway = save
	})</script>`

export default {
	async 'two pages, one farm: no day is lost, whichever is seen, closed, frozen, reloaded or short of storage'(page) {
		let seed = 7, day = 0, full = 0, frozen = 0
		const chance = () => (seed = (seed * 1103515245 + 12345) % 2147483648) / 2147483648
		const server = createServer((_, response) =>
			response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8' }).end(small_game()))
		await new Promise(done => server.listen(0, '127.0.0.1', done))
		server.unref()
		const open = async tab => {
			tab.address = `http://localhost:${server.address().port}/`
			await tab.open({ width: 200, height: 100 })
			return tab
		}
		const tabs = [await open(page)]
		for (let step = 0; step < 70; ++step) {
			const which = chance() < 0.5 ? 0 : 1, tab = tabs[which] ??= await open(await page.another())
			const other = tabs[1 - which], how = chance()
			await tab.ask('Page.setWebLifecycleState', { state: 'active' })
			await tab.ask('Page.bringToFront')
			if (how < 0.1) continue // looks away at once
			await tab.wait('ready && Saved.playing', 10)
			if (other && chance() < 0.3) await other.ask('Page.setWebLifecycleState', { state: 'frozen' }), ++frozen
			assert.equal(await tab.value('day++'), day++, `in step ${step}`)
			if (how < 0.3) await tab.value('save()')
			else if (how < 0.4) await tab.reload()
			else if (how < 0.5 && which) await tab.close(), tabs[1] = null
			else if (how < 0.6 && other) {
				// What the browser could not keep is here alone: nobody goes on without it.
				++full
				await tab.value(`put = IDBObjectStore.prototype.put
					IDBObjectStore.prototype.put = function() { this.transaction.abort(); return {} }; save()`)
				assert.equal(await tab.wait('Saved.kept() !== 1 && Saved.kept()'), 2)
				await other.ask('Page.setWebLifecycleState', { state: 'active' })
				await other.ask('Page.bringToFront')
				await new Promise(done => setTimeout(done, 200))
				assert.equal(await other.value('Saved.playing'), false)
				await tab.ask('Page.bringToFront')
				await tab.value('IDBObjectStore.prototype.put = put, save()')
				await tab.wait('Saved.kept() === 0')
			}
		}
		assert.ok(full > 2 && frozen > 5)
	},

	async 'a page that is looked at again goes on with what another one has saved'(page) {
		const begin = async tab => {
			await tab.open({ width: 320, height: 180 })
			await tab.wait('window.farmTest && window.gameClock')
			await seconds(tab, 0.5)
		}
		await begin(page)
		await page.value('farmTest.newGame()')
		await seconds(page, 2)
		await page.value('farmTest.setTime(1100)')
		const other = await page.another()
		await begin(other)
		assert.equal(await page.value('document.hidden'), true)
		await other.value('farmTest.find("Continue")')
		const { x, y } = JSON.parse(await other.value('farmTestFound'))
		await other.click(x, y)
		await seconds(other, 2)
		assert.equal((await state(other)).time, 1100)
		await page.value('void (window.old = true)')
		await other.value('farmTest.setTime(1200)')
		await page.ask('Page.bringToFront')
		await page.wait('!window.old && window.farmTest && Saved.playing')
		await seconds(page, 0.5)
		await page.value('farmTest.find("Continue")')
		assert.ok(JSON.parse(await page.value('farmTestFound')).x > 0)
	},

	async 'a save that the browser refuses is told'(page) {
		await page.open({ width: 1100, height: 620 })
		await page.wait('window.farmTest && window.gameClock')
		await seconds(page, 0.5)
		await page.value(`IDBObjectStore.prototype.put = () => { throw new DOMException('full', 'QuotaExceededError') }, 0`)
		await page.value('farmTest.newGame()')
		await seconds(page, 2)
		await page.press('Escape')
		for (const button of ['Tab_options', 'Save']) {
			await seconds(page, 0.7)
			await page.value(`farmTest.find("${button}")`)
			const { x, y } = JSON.parse(await page.value('farmTestFound'))
			assert.ok(x > 0, `${button} is to be seen`)
			await page.click(x, y)
			await page.move(550, 450)
			for (let notches = 0; notches < 14; ++notches) { // the button stands at the end of the list
				await page.wheel(550, 450, 120)
				await seconds(page, 0.1)
			}
		}
		await seconds(page, 0.1)
		await page.picture('not-saved')
		await page.wait('Saved.kept() === 2')
		await seconds(page, 0.2)
		await page.value('farmTest.texts()')
		assert.ok(JSON.parse(await page.value('farmTestTexts')).some(({ text }) => text.includes("couldn't be saved")))
	},
}
