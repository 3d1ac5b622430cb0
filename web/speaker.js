// Runs on the browser's own thread for sound. Plays what page.js sends and tells it after every 128 samples how many
// were played, and whether any were missing: then the sound fades for a moment, so that nothing clicks.
registerProcessor('speaker', class extends AudioWorkletProcessor {
	constructor() {
		super()
		this.waiting = []
		this.place = 0 // in the first of them
		this.played = 0
		this.last = 0
		this.level = 0
		this.port.onmessage = event => this.waiting.push(event.data)
	}
	process(inputs, outputs) {
		const out = outputs[0][0]
		let missing = false
		for (let i = 0; i < out.length; ++i) {
			const piece = this.waiting[0]
			if (piece) {
				this.last = piece[this.place]
				++this.played
				if (++this.place === piece.length) this.waiting.shift(), this.place = 0
			}
			missing ||= !piece
			this.level = Math.min(Math.max(this.level + (piece ? 1 : -1) / 64, 0), 1)
			out[i] = this.last * this.level
		}
		this.port.postMessage({ played: this.played, missing })
		return true
	}
})
