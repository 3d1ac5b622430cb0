// Two browsers meet in the town, over the stand-in for the game server.
import assert from 'node:assert/strict'
import { state } from './day.mjs'
import { openServer } from './move.mjs'

const texts = async page => JSON.parse(await page.value('farmTest.texts(), farmTestTexts')).map(({ text }) => text)

// Answers take real time, and only frames look at them.
async function until(page, reached, what) {
	for (let tries = 0; tries < 100; ++tries) {
		if (reached(await state(page), await texts(page))) return
		await page.value('gameClock.step(12)')
	}
	assert.fail(`waited in vain for ${what}: ${JSON.stringify(await state(page))}`)
}

async function goToTown(page, address, column) {
	page.address = address
	await page.open({ width: 640, height: 360 })
	await page.wait('window.farmTest && window.gameClock')
	await until(page, now => now.online, 'the match')
	await page.value('farmTest.newGame()')
	await until(page, now => now.in_game && !now.busy, 'the game')
	await page.value(`farmTest.warp("town", ${column}, 22)`)
	await until(page, now => now.map === 'town', 'the town')
}

export default {
	async 'two who are in the town see each other, and one hears what the other says'(page) {
		const server = await openServer()
		try {
			const other = await page.stranger()
			await goToTown(page, server.address, 26)
			await goToTown(other, server.address, 28)
			await until(page, now => now.others === 1, 'the other')
			await until(other, now => now.others === 1, 'the first')

			await other.press('KeyT')
			await other.value('gameClock.step(6)')
			await other.type('Good morning!')
			await other.value('gameClock.step(6)')
			await other.press('Enter')
			await other.value('gameClock.step(6)')
			await until(page, (_, seen) => seen.some(text => text.endsWith(': Good morning!')), 'the greeting')
			await page.picture('met')

			await other.value('farmTest.warp("store", 5, 5)')
			await until(other, now => now.map === 'store', 'the store')
			await other.value('gameClock.step(30)')
			await until(page, now => now.others === 0, 'an empty street')
			assert.deepEqual(other.errors, [])
		} finally {
			server.close()
		}
	},
}
