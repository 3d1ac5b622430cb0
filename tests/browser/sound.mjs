import assert from 'node:assert/strict'

// Whatever goes to the loudspeaker also goes into window.heard.
const listen = `
	const connect = AudioNode.prototype.connect
	AudioNode.prototype.connect = function(to, ...more) {
		if (to instanceof AudioDestinationNode) {
			window.heard = new AnalyserNode(this.context, {fftSize: 4096})
			connect.call(this, window.heard)
		}
		return connect.call(this, to, ...more)
	}
	window.loudest = () => {
		const samples = new Float32Array(4096)
		window.heard.getFloatTimeDomainData(samples)
		return Math.max(...samples.map(Math.abs))
	}`

export default {
	async 'the page is silent until the first key, and while nobody looks at it'(page) {
		await page.ask('Page.addScriptToEvaluateOnNewDocument', { source: listen })
		await page.openStage('stroll', { width: 320, height: 180 })
		await page.wait('window.heard && window.walker')
		await page.frames(10)
		assert.equal(await page.value('loudest()'), 0)
		await page.press('KeyD')
		await page.wait('loudest() > 0.02', 10)
		await page.value(`Object.defineProperty(document, 'hidden', {get: () => window.away, configurable: true}), window.away = true`)
		await page.wait('loudest() === 0', 10)
		await page.value('window.away = false')
		await page.wait('loudest() > 0.02', 10)
	},

	async 'the title has its music, and none where the address says mute'(page) {
		await page.ask('Page.addScriptToEvaluateOnNewDocument', { source: listen })
		for (const query of ['', '?mute']) {
			await page.open({ width: 320, height: 180, query })
			await page.wait('window.heard && window.farmTest')
			await page.press('KeyD')
			const begun = await page.value('heard.context.currentTime')
			await page.wait(`heard.context.currentTime > ${begun + 1.5}`)
			if (query) assert.equal(await page.value('loudest()'), 0)
			else await page.wait('loudest() > 0.005', 10) // not at once: music has rests, too
		}
	},
}
