// One evening and the next morning among chest, kitchen, bed and shop, with as many presses as tests/game/evening.cpp
// needs on the desktop. The ways between are left out. A finger asks for the price before it sells.
import assert from 'node:assert/strict'
import { gunzipSync, gzipSync } from 'node:zlib'
import { seconds, state, until } from './day.mjs'

const presses = 37
const harvest = ['parsnip', 'potato', 'cauliflower', 'green_bean', 'kale', 'leek']

// ---- the farm as the browser keeps it
const stored = (mode, work) => `new Promise((done, failed) => {
	const path = '/saved/quenmoor/farm_save.dat', wish = indexedDB.open('/saved', 21)
	wish.onupgradeneeded = () => wish.result.createObjectStore('FILE_DATA')
	wish.onerror = failed
	wish.onsuccess = () => {
		const change = wish.result.transaction('FILE_DATA', '${mode}'), files = change.objectStore('FILE_DATA')
		const asked = ${work}
		change.onabort = failed
		change.oncomplete = () => (wish.result.close(), done(asked.result))
	}
})`
export async function read(page) {
	const text = await page.value(`${stored('readonly', 'files.get(path)')}.then(file => new TextDecoder().decode(file.contents))`)
	return JSON.parse(gunzipSync(Buffer.from(text.split(':')[1], 'base64')))
}
async function write(page, farm) {
	const json = Buffer.from(JSON.stringify(farm)), text = `${json.length}:${gzipSync(json).toString('base64')}`
	const file = `{timestamp: new Date(), mode: 0o100600, contents: new TextEncoder().encode('${text}')}`
	await page.value(`${stored('readwrite', `files.put(${file}, path)`)}.then(() => 0)`)
}
async function save(page) {
	await page.value('farmTest.save()')
	await seconds(page, 0.2)
	await page.wait('Saved.kept() === 0')
	return read(page)
}

// Whatever a saved farm doesn't tell is as on the first day.
const bag = [{ id: 'hoe' }, ...Array(5).fill(null), ...harvest.map(id => ({ id, n: 4 })), { id: 'wood', n: 121 }, { id: 'egg' },
	{ id: 'small_glow_ring' }, { id: 'melon', n: 2 }, ...Array(20).fill(null)]
const farm = {
	version: 3, seed: 7, profile: { name: 'Mina', farm: 'Brook' }, inventory: bag, backpack: 24, money: 1000, time: 1900,
	house: { level: 1 }, flags: { ev_intro: true }, recipes: { crafting: ['chest'], cooking: ['fried_egg'] },
	npc: { manseok: { met: true, talked: true } }, location: { map: 'farmhouse', x: 8, y: 7 },
	maps: { farmhouse: { visited: true, objects: { '8,6': { t: 'obj', id: 'chest' } } } },
}

export async function begin(page, how, farm) {
	await page.open({ ...how, query: 'saved.js' }) // a page of the same storage, without the game
	await write(page, farm)
	page.errors.length = 0 // it has no icon
	await page.open(how)
	await page.wait('window.farmTest && window.gameClock', 100)
	await seconds(page, 1)
}

// ---- what hands do
export class Hands {
	constructor(page, fingers) { Object.assign(this, { page, fingers, presses: 0 }) }

	async find(name) {
		await this.page.value(`farmTest.find('${name}')`)
		return JSON.parse(await this.page.value('farmTestFound'))
	}
	async touch({ x, y }, { button = 'left', held = 0.05 } = {}) {
		++this.presses
		if (!this.fingers) return this.page.click(x, y, button)
		await this.page.fingers({ x, y })
		await seconds(this.page, held)
		await this.page.fingers()
	}
	async press(name, how) {
		const place = await this.find(name)
		assert.ok(place.x > 0, `${name} is to be seen`)
		await this.touch(place, how)
		await seconds(this.page, 0.5)
	}
	async by(key, shown) { // fingers press what is shown
		if (this.fingers) return this.press(shown)
		++this.presses
		await this.page.press(key, 0)
		await seconds(this.page, 0.5)
	}
	async open(name, key) {
		await this.by(key, 'HUD_' + name)
		assert.equal((await state(this.page)).screen, name)
	}
	async close() {
		await this.by('Escape', 'Close')
		await until(this.page, now => !now.busy && !now.screen, 'the way back')
	}
	async reach_for(map, beside, tile) {
		await this.page.value(`farmTest.warp('${map}', ${beside})`)
		await until(this.page, now => now.map === map && !now.busy, map)
		await seconds(this.page, 0.5)
		await this.page.value(`farmTest.groundPoint(${tile[0] + 0.5}, ${tile[1] + 0.5})`)
		await this.touch(JSON.parse(await this.page.value('farmTestGround')), { button: 'right' })
		await seconds(this.page, 1)
	}
	async read_on() {
		if (!this.fingers) return this.by('Space')
		for (const name of ['Choice0', 'Next', 'Close'])
			if ((await this.find(name)).x > 0) return this.press(name)
		await this.touch({ x: 300, y: 150 })
		await seconds(this.page, 0.5)
	}
}

async function evening(page, how) {
	await begin(page, how, farm)
	const one = new Hands(page, how.touch)
	const has = (farm, id) => farm.inventory.reduce((sum, slot) => sum + (slot?.id === id ? slot.n : 0), 0)
	await until(page, now => now.in_game && !now.busy, 'the evening', async () => {
		if ((await one.find('Continue')).x > 0) await one.press('Continue')
	})
	one.presses = 0

	await one.reach_for('farmhouse', [8, 7], [8, 6])
	assert.equal((await state(page)).screen, 'chest')
	for (let i = 6; i < 12; ++i) await one.press(`Bag_${i}`)
	await one.close()

	await one.open('inventory', 'KeyE')
	await one.press('Bag_12', { button: 'right', held: 0.5 })
	await one.press('Bag_16')
	await page.picture(`evening-bag${how.touch ? '-touch' : ''}`)
	await one.press('Tab_crafting')
	await one.press('Recipe_chest')
	await one.close()

	await one.reach_for('farmhouse', [2, 2], [2, 1])
	await one.press('Recipe_fried_egg')
	await one.close()
	const made = await save(page)
	assert.deepEqual(made.maps.farmhouse.objects['8,6'].items.filter(Boolean).map(({ id, n }) => [id, n]), harvest.map(id => [id, 4]))
	assert.deepEqual(['chest', 'wood', 'egg', 'fried_egg'].map(id => has(made, id)), [1, 71, 0, 1])
	assert.ok(made.inventory[12] && made.inventory[16], 'the wood was split')

	await one.reach_for('farmhouse', [13, 2], [14, 2])
	for (let pages = 0; pages < 2; ++pages) await one.read_on()
	const evening = one.presses
	await until(page, now => now.day === 2 && !now.busy, 'the next morning', () => one.read_on())
	one.presses = evening

	await page.value('farmTest.setTime(1000)')
	await one.reach_for('store', [4, 5], [4, 4]) // he has a word for everybody before he sells
	await until(page, now => !now.dialogue, 'his last word', () => one.read_on())
	one.presses = evening
	if ((await state(page)).screen !== 'shop') await one.reach_for('store', [4, 5], [4, 4])
	else ++one.presses
	assert.equal((await state(page)).screen, 'shop')
	if (one.fingers) await one.press('Sell_15')
	await one.press('Sell_15')
	for (let i = 0; i < 8; ++i)
		if (one.fingers) await one.press('Buy_parsnip_seeds_5')
		else {
			const { x, y } = await one.find('Buy_parsnip_seeds')
			await page.move(x, y)
			await seconds(page, 0.05)
			await one.by('KeyX')
		}
	await page.picture(`evening-shop${how.touch ? '-touch' : ''}`)
	await one.close()

	await one.open('inventory', 'KeyE')
	await one.press('Bag_14')
	await one.press('Ring_0')
	await one.close()
	await one.open('map', 'KeyM')
	await one.close()
	const bought = await save(page)
	assert.equal(has(bought, 'parsnip_seeds'), 40)
	assert.equal(has(bought, 'melon'), 0)
	assert.equal(bought.rings[0], 'small_glow_ring')
	assert.equal(one.presses, presses + (one.fingers ? 1 : 0))
}

export default {
	async 'an evening and a morning with mouse and keys'(page) {
		await evening(page, { width: 960, height: 540 })
	},
	async 'an evening and a morning with fingers'(page) {
		await evening(page, { width: 914, height: 411, touch: true, query: '?touch' })
	},
}
