// Somebody fishes in the page, by keys, and watches the line as a player does.
import assert from 'node:assert/strict'
import { seconds, until } from './day.mjs'

const line = async page => JSON.parse(await page.value('shore'))

async function pull(page, now) {
	if (page.pulling === now) return
	page.pulling = now
	await page.key(now ? 'keyDown' : 'keyUp', 'KeyC')
}

// Holds the key where the bar would sink below the fish, until the fight is over.
async function fight(page) {
	for (let now; (now = await line(page)).phase === 'fighting';) {
		await pull(page, now.bar + now.speed * 18 > now.fish)
		await seconds(page, 0.2)
	}
	await pull(page, false)
}

// Casts until something fights, and answers how many casts it took. What comes up without a fight is thrown after.
async function hook(page) {
	for (let casts = 1; casts < 8; ++casts) {
		await pull(page, true)
		await seconds(page, 0.5)
		await pull(page, false)
		for (let passed = 0; passed < 10 && (await line(page)).phase !== 'biting'; passed += 0.5) await seconds(page, 0.5)
		await pull(page, true)
		await seconds(page, 0.1)
		if ((await line(page)).phase === 'fighting') return casts
		await pull(page, false)
		await seconds(page, 1.5)
	}
	assert.fail('nothing bit')
}

async function goFishing(page) {
	await page.openStage('shore', { width: 320, height: 180 })
	await page.wait('window.farmTest && window.gameClock')
	await page.value('farmTest.newGame()')
	await until(page, now => now.in_game && !now.busy, 'the game')
	await page.value('farmTest.warp("forest", 35, 32)')
	await until(page, now => now.map === 'forest' && !now.busy, 'the water')
	await page.press('Digit1')
	await page.key('keyDown', 'KeyD')
	await seconds(page, 0.3)
	await page.key('keyUp', 'KeyD')
}

async function take(page, slot) {
	await page.press(slot)
	await seconds(page, 0.2)
}

export default {
	async 'three fish in a row, the last one with bait'(page) {
		await goFishing(page)
		let bait
		for (const caught of [1, 2, 3]) {
			if (caught === 3) {
				await seconds(page, 1.5) // the hands are free again
				await take(page, 'Digit2')
				await take(page, 'KeyC')
				await take(page, 'Digit1')
				bait = (await line(page)).bait
				assert.ok(bait >= 20) // chests may have held some more
			}
			await hook(page)
			if (caught === 2) await seconds(page, 0.5), await page.picture('reel')
			await fight(page)
			const now = await line(page)
			assert.deepEqual([now.phase, now.caught], ['', caught])
		}
		assert.ok((await line(page)).bait < bait)
	},

	async 'at two in the morning the night ends a fight'(page) {
		await goFishing(page)
		await hook(page)
		await pull(page, false) // the first fish does not get away
		await page.value('farmTest.setTime(2550)')
		await until(page, now => now.time >= 2550, 'ten to two')
		assert.equal((await line(page)).phase, 'fighting')
		for (let passed = 0; passed < 12 && (await line(page)).phase; ++passed) await seconds(page, 1)
		const now = await line(page)
		assert.deepEqual([now.phase, now.caught], ['', 0])
		await until(page, now => now.day === 2 && !now.busy, 'the next morning', () => page.press('Space'))
	},
}
