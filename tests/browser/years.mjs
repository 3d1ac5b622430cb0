import assert from 'node:assert/strict'
import { readFileSync } from 'node:fs'
import { press, seconds, state, until } from './day.mjs'

// What the page's own thread does; the browser draws in a process of its own. The best of some tries: whatever else the
// machine does only adds to it.
const took = (page, frames, before = '') => page.value(`(() => {
	document.getElementById('canvas').getContext('webgl2').finish()
	const begun = performance.now()
	${before}
	gameClock.step(${frames})
	return performance.now() - begun
})()`)
async function best(tries, measure) {
	let least = Infinity
	for (let i = 0; i < tries; ++i) least = Math.min(least, await measure())
	return least
}

// The frame in which the day ends and is saved. Whoever stays up too long falls asleep where he stands.
async function night(page) {
	const before = await state(page)
	await page.value('farmTest.setTime(2550)')
	for (let steps = 0; steps < 60 && !(await state(page)).busy; ++steps) await page.value('gameClock.step(20)')
	const took = await page.value(`(() => {
		const drawing = document.getElementById('canvas').getContext('webgl2')
		for (let frames = 0; frames < 200; ++frames) {
			drawing.finish()
			const begun = performance.now()
			gameClock.step(1)
			const took = performance.now() - begun
			farmTest.state()
			if (JSON.parse(farmTestState).day !== ${before.day}) return took
		}
	})()`)
	assert.ok(took, 'the day never ended')
	await until(page, now => now.map === 'farmhouse' && !now.busy, 'the next morning', () => page.press('Space'))
	return took
}

async function begin(page) {
	await page.open({ width: 320, height: 180 })
	await page.wait('window.farmTest && window.gameClock')
	await seconds(page, 0.5)
}

// As the browser keeps it.
async function continue_farm(page, file) {
	await begin(page)
	const text = readFileSync(file, 'latin1')
	await page.value(`new Promise((done, failed) => {
		const wish = indexedDB.open('/saved')
		wish.onerror = failed
		wish.onsuccess = () => {
			const change = wish.result.transaction('FILE_DATA', 'readwrite')
			const contents = new TextEncoder().encode(${JSON.stringify(text)})
			change.objectStore('FILE_DATA').put({ timestamp: new Date(), mode: 0o100600, contents },
				Saved.folder + '/farm_save.dat')
			change.oncomplete = () => done(wish.result.close())
		}
	})`)
	await page.reload()
	await page.wait('window.farmTest && window.gameClock')
	await seconds(page, 0.5)
	await press(page, 'Continue')
}

// Milliseconds of a frame without and with its picture, of saving, and of a night with its save.
async function figures(page) {
	await until(page, now => now.in_game && !now.busy && !now.dialogue, 'the first morning', () => page.press('Space'))
	const all = {}
	for (const [map, column, row] of [['farm', 28, 14], ['town', 30, 24]]) {
		await page.value(`farmTest.warp('${map}', ${column}, ${row})`)
		await until(page, now => now.map === map && !now.busy, map)
		await seconds(page, 2)
		const drawn = await best(5, () => took(page, 1))
		const played = await best(3, () => took(page, 61)) - drawn
		all[map] = played / 60
		all[map + ', drawn'] = drawn
	}
	const frame = all['town, drawn']
	all.save = await best(5, () => took(page, 2, 'farmTest.save()')) - frame

	all.night = await best(2, () => night(page))
	return all
}

function keep_budgets(all) {
	console.log('    ' + Object.entries(all).map(([what, took]) => `${what}: ${took.toFixed(2)} ms`).join('   '))
	const budget = { save: 50, night: 20 + 50 }
	for (const [what, took] of Object.entries(all)) assert.ok(took <= (budget[what] ?? 4), `${what} takes ${took} ms`)
}

export default {
	async 'a first day is quick'(page) {
		await begin(page)
		await page.value('farmTest.newGame()')
		keep_budgets(await figures(page))
	},
	async 'a day of the third year is quick'(page) {
		await continue_farm(page, 'tests/bench/third_year.farm')
		keep_budgets(await figures(page))
	},
}
