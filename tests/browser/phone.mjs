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

	async 'a keyboard that was put away comes back at a tap, and its keys leave the form as it is'(page) {
		await page.open({ width: 800, height: 360, density: 1, touch: true, query: '?touch' })
		await page.wait('window.farmTest && window.gameClock')
		await seconds(page, 0.2)
		await tap(page, 'Start')
		await tap(page, 'NameEdit')
		await page.type('Mina')
		const before = await find(page, 'FarmEdit')
		await page.press('Backspace')
		await seconds(page, 0.2)
		assert.deepEqual(await find(page, 'FarmEdit'), before)

		await page.value(`void typing.addEventListener('focus', () => { window.called = true })`)
		await tap(page, 'NameEdit')
		assert.ok(await page.value('window.called'), 'the browser shows a keyboard only for a new focus')
		assert.equal(await page.value('document.activeElement.id'), 'typing')
		await tap(page, 'FarmEdit') // the first tap after the keys counts
		await page.type('Brook')
		await seconds(page, 0.2)
		await page.picture('typed')
	},

	async 'held upright, it asks to be turned in the language chosen last, and the game stands still'(page) {
		const shown = () => page.value('getComputedStyle(turn).display !== "none"')
		const begin = async () => {
			await page.wait('window.farmTest && window.gameClock')
			await seconds(page, 0.3)
		}
		await page.open({ width: 800, height: 360, density: 1, touch: true })
		await begin()
		await tap(page, 'LanguagePicker')
		for (const key of ['ArrowUp', 'Enter']) await page.press(key, 0.01), await seconds(page, 0.2) // "Español" is the last
		const chosen = await page.value('document.documentElement.lang')
		assert.notEqual(chosen, 'en')
		await page.reload()
		await begin()
		assert.equal(await page.value('document.documentElement.lang'), chosen)
		assert.equal(await page.value('turn.ariaLabel'), await page.value(`words.${chosen}.turn`))

		await page.value('farmTest.newGame()')
		await seconds(page, 2)
		assert.equal(await shown(), false)
		await page.size(360, 780, 1, true)
		assert.equal(await shown(), true)
		await page.picture('upright')
		const place = async () => (await page.value('farmTest.state()'), JSON.parse(await page.value('farmTestState')))
		const before = await place()
		await page.value('gameClock.run()')
		await page.press('KeyS', 1)
		assert.deepEqual(await place(), before)
		await page.size(780, 1100, 1, true)
		assert.equal(await shown(), false, 'a tablet has room enough')
		await page.size(360, 780)
		await page.ask('Emulation.setTouchEmulationEnabled', { enabled: false })
		assert.equal(await shown(), false, 'a narrow window cannot be turned')
	},
}
