import assert from 'node:assert/strict'

const state = async page => JSON.parse(await page.value('farmTest.state(), farmTestState'))
const seconds = (page, count) => page.value(`gameClock.step(${Math.round(count * 60)})`)

async function until(page, reached, what) {
	for (let passed = 0; passed < 20; passed += 0.5) {
		const now = await state(page)
		if (reached(now)) return now
		await seconds(page, 0.5)
	}
	assert.fail(`${what} never came: ${JSON.stringify(await state(page))}`)
}

async function press(page, name) {
	await page.value(`farmTest.find(${JSON.stringify(name)})`)
	const { x, y } = JSON.parse(await page.value('farmTestFound'))
	assert.ok(x > 0, `${name} is to be seen`)
	await page.click(x, y)
	await seconds(page, 1)
}

export default {
	async 'a day is begun, worked on, saved, and goes on after a reload'(page) {
		await page.open({ width: 960, height: 540 })
		await page.wait('window.farmTest && window.gameClock')
		await page.value('farmTest.newGame()')
		await until(page, now => now.map === 'farmhouse' && !now.busy, 'the first morning')

		await page.key('keyDown', 'KeyS')
		await until(page, now => now.map === 'farm' && !now.busy, 'the way out of the house')
		await page.key('keyUp', 'KeyS')
		await page.picture('farm')

		await page.value(`farmTest.warp('town', 20, 20)`)
		await until(page, now => now.map === 'town' && !now.busy, 'the town')
		await page.value('farmTest.warp(7, "here"), farmTest.warp("farm", 1e300, 5), farmTest.setTime(99999)')
		await page.value('farmTest.setTime(1300), farmTest.save()')
		await seconds(page, 0.5)
		const before = await state(page)
		assert.deepEqual([before.time, before.map], [1300, 'town'])

		await page.value(`farmTest.groundPoint(${before.x}, ${before.z}), farmTest.texts()`)
		const feet = JSON.parse(await page.value('farmTestGround'))
		assert.ok(feet.x > 300 && feet.x < 660 && feet.y > 100 && feet.y < 440, `the player stands at ${feet.x}, ${feet.y}`)
		const texts = JSON.parse(await page.value('farmTestTexts')), [width, height] = before.logical
		const clock = texts.find(({ text }) => text.startsWith('1:00'))
		assert.ok(clock.rect[0] > width / 2 && clock.rect[0] + clock.rect[2] < width && clock.rect[1] < height / 4)
		await page.wait('!flushing')

		await page.reload()
		await page.wait('window.farmTest && window.gameClock')
		await seconds(page, 1)
		await press(page, 'Continue')
		const after = await until(page, now => now.in_game && !now.busy, 'the saved farm')
		assert.deepEqual([after.map, after.day, after.money], ['town', before.day, before.money])
	},
}
