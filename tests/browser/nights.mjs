// Three days before a feast, with a sale, rain, a purchase and an invitation. After each night the page is loaded anew.
import assert from 'node:assert/strict'
import { seconds, state, until } from './day.mjs'
import { Hands, begin, read } from './evening.mjs'

const farm = {
	version: 3, seed: 7, profile: { name: 'Mina', farm: 'Brook' }, money: 500, day: 10, days_played: 10, time: 600, tomorrow: 'rain',
	inventory: [{ id: 'parsnip', n: 9 }], flags: { ev_intro: true }, location: { map: 'farmhouse', x: 6, y: 7 },
	npc: { manseok: { met: true, talked: true } },
	mail_read: ['grandma_letter', 'mom_welcome', 'dad_welcome', 'mayor_hall', 'mayor_mines', 'manseok_store', 'gichun_rod', 'sunrye_pet',
		'dasom_buildings', 'dusik_tavern', 'sea_museum'],
}

async function nights(page, how) {
	await begin(page, how, farm)
	const one = new Hands(page, how.touch)
	const go_on = () => until(page, now => now.in_game && !now.busy && !now.dialogue, 'the farm', async () => {
		if ((await one.find('Continue')).x > 0) await one.press('Continue')
		else await one.read_on()
	})
	const sleep = async () => {
		const { day } = await state(page)
		await one.reach_for('farmhouse', [9, 2], [10, 1])
		let billed = false
		const morning = await until(page, now => now.day === day + 1 && !now.busy, 'the next morning', async () => {
			billed ||= (await state(page)).screen === 'summary'
			await one.read_on()
		})
		assert.ok(billed, 'the night is told')
		await page.wait('Saved.kept() === 0')
		await page.reload()
		await page.wait('window.farmTest && window.gameClock', 100)
		await seconds(page, 0.2)
		const after = await go_on()
		assert.deepEqual([after.day, after.money, after.time], [morning.day, morning.money, morning.time])
		return after
	}
	await go_on()

	await one.reach_for('farm', [32, 10], [32, 9])
	const sold = await sleep()
	assert.ok(sold.money > 500 + 9 * 30, `the bin has paid: ${sold.money}`)

	assert.equal((await read(page)).weather, 'rain')
	await page.value('farmTest.setTime(1000)')
	await one.reach_for('store', [4, 5], [4, 4])
	await until(page, now => !now.dialogue, 'his last word', () => one.read_on())
	if ((await state(page)).screen !== 'shop') await one.reach_for('store', [4, 5], [4, 4])
	await one.press('Buy_parsnip_seeds')
	await one.close()
	assert.equal((await sleep()).money, sold.money - 20)

	await one.reach_for('farm', [21, 10], [21, 9])
	assert.equal((await state(page)).screen, 'letter')
	const words = JSON.parse(await page.value('farmTest.texts(), farmTestTexts')).map(({ text }) => text)
	assert.ok(words.includes('Egg Hunt, Spring 13'), `the letter says: ${words}`)
}

export default {
	async 'each morning goes on after a reload as the night has left it'(page) {
		await nights(page, { width: 400, height: 225 })
	},
}
