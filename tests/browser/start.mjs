import assert from 'node:assert/strict'
import { readdirSync, readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'

const started = 'start.style.display === "none"'

export default {
	async 'the page draws, and the picture fills the window'(page) {
		await page.open({ width: 640, height: 360 })
		await page.wait(started)
		await page.frames(3)
		await page.picture('start')
		assert.notDeepEqual(await page.colour(320, 180), [47, 74, 54], 'only the background of the page is to be seen')
		await page.size(300, 400, 2)
		await page.frames(3)
		assert.deepEqual(await page.value('[canvas.width, canvas.height]'), [600, 800])
	},

	async 'a page that cannot show the game says so'(page) {
		const said = `document.getElementById('message').checkVisibility() && document.getElementById('message').textContent`
		const source = `const context = HTMLCanvasElement.prototype.getContext
			HTMLCanvasElement.prototype.getContext = function(...kind) { return this.id === 'canvas' ? null : context.apply(this, kind) }`
		const { identifier } = await page.ask('Page.addScriptToEvaluateOnNewDocument', { source })
		await page.open({ width: 640, height: 360 })
		assert.match(await page.wait(said), /cannot draw/)
		await page.picture('cannot-draw')
		await page.ask('Page.removeScriptToEvaluateOnNewDocument', { identifier })

		await page.ask('Network.enable')
		await page.ask('Network.setBlockedURLs', { urls: ['*.data'] })
		await page.reload()
		assert.match(await page.wait(said), /could not be loaded/)
		await page.value('Saved.waiting(true), Saved.waiting(false)') // he looks away and comes back
		assert.match(await page.value(said), /could not be loaded/)
		await page.ask('Network.setBlockedURLs', { urls: [] })
		await page.reload()
		await page.wait(started)
		page.errors.length = 0
	},

	async 'what was saved is there after a reload'(page) {
		await page.open({ width: 320, height: 180 })
		await page.wait(started)
		// Two writes at once: the second must not be lost while the first is on its way.
		await page.value(`Module.FS.writeFile(Saved.folder + '/first', 'a'), Saved.keep()`)
		await page.value(`Module.FS.writeFile(Saved.folder + '/second', 'b'), Saved.keep()`)
		await page.wait('Saved.kept() === 0')
		await page.reload()
		await page.wait(started)
		assert.deepEqual(await page.value(`['first', 'second'].map(name =>
			Module.FS.readFile(Saved.folder + '/' + name, {encoding: 'utf8'}))`), ['a', 'b'])
	},

	async 'the page is quick to load: at most 12 MB, compressed'() {
		const folder = 'build/web/page/'
		const sizes = readdirSync(folder).map(name => gzipSync(readFileSync(folder + name)).length)
		const whole = sizes.reduce((sum, size) => sum + size) / 1e6
		assert(whole <= 12, `${whole.toFixed(1)} MB`)
		assert.doesNotMatch(readFileSync(folder + 'quenmoor.js', 'utf8'), /README|clang-format/, 'notes travel with the game')
	},
}
