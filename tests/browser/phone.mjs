import assert from 'node:assert/strict'

const seconds = (page, count) => page.value(`gameClock.step(${Math.round(count * 60)})`)
const find = async (page, name) => {
	await page.value(`farmTest.find(${JSON.stringify(name)})`)
	return JSON.parse(await page.value('farmTestFound'))
}
async function tap(page, name) {
	const { x, y } = await find(page, name)
	await page.fingers({ x, y })
	await seconds(page, 0.05)
	await page.fingers()
	await seconds(page, 0.2)
}

export default {
	async 'what is written in stays above the keyboard'(page) {
		await page.open({ width: 800, height: 360, density: 1, touch: true, query: '?touch' })
		await page.wait('window.farmTest && window.gameClock')
		await seconds(page, 0.2)
		await tap(page, 'Start')
		const { y: before } = await find(page, 'PetEdit')
		await tap(page, 'PetEdit')
		const keyboard = { height: 170, scale: 1 } // what it leaves of the page
		await page.value(`void Object.defineProperty(window, 'visualViewport', {value: ${JSON.stringify(keyboard)}})`)
		await seconds(page, 0.1)
		await page.type('Mo')
		await seconds(page, 0.1)
		await page.picture('keyboard')
		const { y } = await find(page, 'PetEdit')
		assert.ok(before > keyboard.height, 'it would have been hidden')
		assert.ok(y > 0 && y < keyboard.height - 10, `it stands at ${y}`)

		await page.value('visualViewport.height = innerHeight')
		await seconds(page, 0.1)
		assert.equal((await find(page, 'PetEdit')).y, before)
	},
}
