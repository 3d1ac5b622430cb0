import assert from 'node:assert/strict'

const state = async page => JSON.parse(await page.value('farmTest.state(), farmTestState'))
const texts = async page => JSON.parse(await page.value('farmTest.texts(), farmTestTexts')).map(({ text }) => text)

async function until(page, reached, what) {
	for (let steps = 0; steps < 150; ++steps) {
		await page.value('gameClock.step(6)')
		if (await reached()) return
	}
	assert.fail(`${what} never came: ${JSON.stringify(await state(page))}`)
}

async function goToTown(page, column) {
	await page.open({ width: 800, height: 450 })
	await page.wait('window.farmTest && window.gameClock')
	await page.value('farmTest.newGame()')
	await until(page, async () => (await state(page)).in_game && !(await state(page)).busy, 'the game')
	await page.value(`farmTest.warp("town", ${column}, 22)`)
	await until(page, async () => (await state(page)).map === 'town', 'the town')
}

export default {
	async 'two pages meet in the town, and one hears what the other says'(page) {
		const other = await page.stranger()
		await goToTown(page, 26)
		await goToTown(other, 28)
		await until(page, async () => (await state(page)).others === 1, 'the other')
		await until(other, async () => (await state(other)).others === 1, 'the first')

		await other.press('KeyT')
		await other.value('gameClock.step(6)')
		await other.type('Good morning!')
		await other.value('gameClock.step(6)')
		await other.press('Enter')
		await other.value('gameClock.step(6)')
		await until(page, async () => (await texts(page)).some(text => text.endsWith(': Good morning!')), 'the word')
		await page.picture('met')

		await other.value('farmTest.warp("store", 5, 5)')
		await until(other, async () => (await state(other)).map === 'store', 'the store')
		await other.value('gameClock.step(30)')
		await until(page, async () => (await state(page)).others === 0, 'an empty street')
		assert.deepEqual(other.errors, [])
		await other.close()
	},
}
