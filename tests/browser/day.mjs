import assert from 'node:assert/strict'

export const state = async page => JSON.parse(await page.value('farmTest.state(), farmTestState'))
export const seconds = (page, count) => page.value(`gameClock.step(${Math.round(count * 60)})`)

// Each step draws one picture, which takes its time without a graphics chip.
export async function until(page, reached, what, act = () => {}) {
	for (let passed = 0; passed < 30; ++passed) {
		const now = await state(page)
		if (reached(now)) return now
		await act()
		await seconds(page, 1)
	}
	assert.fail(`${what} never came: ${JSON.stringify(await state(page))}`)
}

export async function press(page, name) {
	await page.value(`farmTest.find(${JSON.stringify(name)})`)
	const { x, y } = JSON.parse(await page.value('farmTestFound'))
	assert.ok(x > 0, `${name} is to be seen`)
	await page.click(x, y)
	await seconds(page, 0.5)
}

async function tap(page, key) {
	await page.key('keyDown', key)
	await page.key('keyUp', key)
}

async function click(page, column, row, button) {
	await page.value(`farmTest.groundPoint(${column + 0.5}, ${row + 0.5})`)
	const { x, y } = JSON.parse(await page.value('farmTestGround'))
	await page.click(x, y, button)
	await seconds(page, 1.2)
	return until(page, now => !now.click_moving && !now.action, `the end of what begins at ${column}, ${row}`)
}

// Reads on, and takes what is offered first, until the scene is over.
async function watch(page) {
	for (let steps = 0; steps < 250; ++steps) {
		const now = await state(page)
		if (!now.busy) return
		if (now.dialogue) await tap(page, 'Space')
		await seconds(page, now.dialogue ? 0.5 : 1)
	}
	assert.fail('the scene never ended')
}

// Where neither stone nor tree is in the way, which differs from farm to farm.
async function till(page) {
	for (let column = 27; column < 35; ++column) {
		await click(page, column, 13, 'right')
		const { hint } = await click(page, column, 14, 'left')
		if (hint) return [column, 14, hint]
	}
	assert.fail('nothing could be tilled')
}

export default {
	async 'a day is begun, worked on, slept over and saved, and goes on after a reload'(page) {
		await page.open({ width: 640, height: 360 })
		await page.wait('window.farmTest && window.gameClock')
		await seconds(page, 1)
		await press(page, 'Start')
		await press(page, 'NameEdit')
		await page.type('Mina')
		await press(page, 'StartButton')
		await press(page, 'Close')
		await until(page, now => now.map === 'farmhouse' && !now.busy, 'the first morning')

		await page.key('keyDown', 'KeyS')
		await until(page, now => now.map === 'farm', 'the way out of the house')
		await page.key('keyUp', 'KeyS')
		await seconds(page, 1)
		await watch(page) // the mayor has brought something
		const [column, row, ...hints] = await till(page)
		for (const item of ['Digit6', 'Digit4']) { // seeds, then water
			await tap(page, item)
			hints.push((await click(page, column, row, 'left')).hint)
		}
		assert.equal(new Set(hints).size, 3, `sown and watered: ${hints}`)
		await page.picture('farm')

		await click(page, 27, 9, 'right')
		await until(page, now => now.map === 'farmhouse' && !now.busy, 'the way home')
		await click(page, 9, 2, 'right')
		await click(page, 10, 1, 'right')
		assert.ok((await state(page)).dialogue, 'the bed asks')
		await until(page, now => now.day === 2 && !now.busy, 'the next morning', () => tap(page, 'Space'))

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
		await page.wait('Saved.kept() === 0')

		await page.reload()
		await page.wait('window.farmTest && window.gameClock')
		await seconds(page, 1)
		await press(page, 'Continue')
		const after = await until(page, now => now.in_game && !now.busy, 'the saved farm')
		assert.deepEqual([after.map, after.day, after.money], ['town', before.day, before.money])
	},
}
