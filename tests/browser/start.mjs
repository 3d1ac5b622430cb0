import assert from 'node:assert/strict'

export default {
	async 'the page draws, and the picture fills the window'(page) {
		await page.open()
		await page.wait('start.style.display === "none"')
		await page.frames(10)
		await page.picture('start')
		assert.notDeepEqual(await page.colour(640, 360), [47, 74, 54], 'only the background of the page is to be seen')
		await page.size(800, 600, 2)
		await page.frames(5)
		assert.deepEqual(await page.value('[canvas.width, canvas.height]'), [1600, 1200])
	},
}
