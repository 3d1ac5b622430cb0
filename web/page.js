// What the page does for the program: the functions that src/engine/page_calls.h declares.
// Linked with --js-library, which writes functions out one by one: "function" is spelled out, and what they share is
// in $Page.
mergeInto(LibraryManager.library, {
	// Sends sound ahead to speaker.js: as little as this browser needs to play on while a frame is drawn.
	$Speaker: {
		open: function(rate) {
			var context = Speaker.context = new AudioContext({sampleRate: rate, latencyHint: 'interactive'})
			var least = 0.02, most = 0.12 // seconds
			var ahead = least, sent = 0, gap = true
			context.audioWorklet.addModule('speaker.js').then(function() {
				var speaker = new AudioWorkletNode(context, 'speaker', {numberOfInputs: 0, outputChannelCount: [1]})
				speaker.port.onmessage = function(event) {
					if (context.state === 'closed') return
					// Every gap teaches it to look farther ahead; it takes minutes to forget that.
					if (event.data.missing && !gap) ahead = Math.min(ahead * 1.3, most)
					gap = event.data.missing
					ahead = Math.max(ahead - 1e-6, least)
					var count = Math.ceil(ahead * rate) - (sent - event.data.played)
					if (count <= 0) return
					var samples = _page_sound(count) / 4
					samples = HEAPF32.slice(samples, samples + count)
					speaker.port.postMessage(samples, [samples.buffer])
					sent += count
				}
				speaker.connect(context.destination)
			}, function(error) { console.error('There is no sound:', error) })
			// Sound begins with the player's first key or press, and again when a call has interrupted it.
			;['keydown', 'pointerdown', 'touchend'].forEach(function(type) {
				addEventListener(type, function() { context.state !== 'running' && context.state !== 'closed' && context.resume() }, true)
			})
		},
	},
	page_open_sound__deps: ['$Speaker'],
	page_open_sound: function(rate) {
		if (!window.AudioWorkletNode) return false // as at an address that is not secure
		try {
			Speaker.open(rate)
			return true
		} catch (error) {
			return false
		}
	},
	page_close_sound__deps: ['$Speaker'],
	page_close_sound: function() { Speaker.context && Speaker.context.close() },

	// The browser's own requests and sockets, each under a number that the program gives it.
	$Network: {
		sockets: {},
		longest: 4 << 20, // bytes of a reply
		// All of a reply, unless it becomes too long.
		read: function(reply, stop) {
			var pieces = [], size = 0, reader = reply.body.getReader()
			function next() {
				return reader.read().then(function(piece) {
					if (piece.done) return new Blob(pieces).text()
					size += piece.value.length
					if (size > Network.longest) {
						stop.abort()
						throw new Error('too long')
					}
					pieces.push(piece.value)
					return next()
				})
			}
			return next()
		},
	},
	page_fetch__deps: ['$Network', '$Page'],
	page_fetch: function(number, method, url, headers, body, seconds) {
		var stop = new AbortController(), status = 0
		// By the second: while the page itself stands still, as when it loads, it does not wait for the server.
		var clock = setInterval(function() { --seconds < 0 && stop.abort() }, 1000)
		var wish = {method: UTF8ToString(method), headers: JSON.parse(UTF8ToString(headers)), signal: stop.signal,
			redirect: 'error', credentials: 'omit', cache: 'no-store', referrerPolicy: 'no-referrer'}
		if (wish.method !== 'GET') wish.body = UTF8ToString(body)
		function end(come, text) {
			clearInterval(clock)
			Page.answer(text)
			_page_fetched(number, come)
		}
		fetch(UTF8ToString(url), wish).then(function(reply) {
			status = reply.status
			return reply.body ? Network.read(reply, stop) : reply.text()
		}).then(function(text) { end(status, text) }, function() { end(0, '') })
	},
	page_open_socket__deps: ['$Network', '$Page'],
	page_open_socket: function(number, url) {
		var socket
		try {
			socket = Network.sockets[number] = new WebSocket(UTF8ToString(url))
		} catch (error) {
			return _page_socket_closed(number)
		}
		socket.onopen = function() { _page_socket_opened(number) }
		socket.onmessage = function(event) {
			if (typeof event.data !== 'string') return
			Page.answer(event.data)
			_page_received(number)
		}
		socket.onclose = function() { _page_socket_closed(number) }
	},
	page_send__deps: ['$Network'],
	page_send: function(number, text) {
		var socket = Network.sockets[number]
		if (socket && socket.readyState === 1) socket.send(UTF8ToString(text))
	},
	page_close_socket__deps: ['$Network'],
	page_close_socket: function(number) {
		var socket = Network.sockets[number]
		if (!socket) return
		delete Network.sockets[number]
		socket.onopen = socket.onmessage = socket.onclose = null
		socket.close()
	},

	$Page: {
		// Leaves a text where Page::answer() finds it.
		answer: function(text) {
			text = text === undefined || text === null ? '' : String(text)
			var size = lengthBytesUTF8(text)
			stringToUTF8(text, _page_room(size), size + 1)
		},
		density: function() { return window.devicePixelRatio || 1 },

		// ---- typing. The page's own field lies unseen over the one that the program draws.
		field: null,
		typing: false,
		areas: [],
		waits: '.', // stays in the field, so that the keyboards of phones have something to delete

		type: function(area, tapped) {
			var field = Page.field || Page.make_field()
			if (tapped) field.blur() // or a keyboard that was put away does not come back
			field.style.left = area[0] + 'px'
			field.style.top = area[1] + 'px'
			field.style.width = area[2] + 'px'
			field.style.height = area[3] + 'px'
			Page.typing = true
			if (document.activeElement !== field) field.focus({preventScroll: true})
		},
		stop_typing: function() {
			Page.typing = false
			if (Page.field) Page.clear()
			document.getElementById('canvas').focus({preventScroll: true})
		},
		clear: function() {
			Page.field.value = Page.waits
			Page.field.setSelectionRange(1, 1)
		},
		// Keys for the program go where SDL listens, whichever element had them.
		key: function(type, event) {
			var init = {bubbles: false, cancelable: true}
			var names = ['code', 'key', 'keyCode', 'which', 'location', 'repeat', 'ctrlKey', 'shiftKey', 'altKey', 'metaKey']
			names.forEach(function(name) { init[name] = event[name] })
			var copy = new KeyboardEvent(type, init)
			copy.ours = true
			document.getElementById('canvas').dispatchEvent(copy)
		},
		composition: function(text) { Page.answer(text), _page_composed() },
		text: function(text) { Page.answer(text), _page_typed() },

		make_field: function() {
			var field = Page.field = document.createElement('input')
			field.id = 'typing'
			field.setAttribute('autocomplete', 'off')
			field.setAttribute('autocapitalize', 'off')
			field.setAttribute('autocorrect', 'off')
			field.setAttribute('spellcheck', 'false')
			// Below 16px some phones zoom in. Presses go through to the canvas.
			field.style.cssText = 'position:fixed;margin:0;padding:0;border:0;opacity:0;pointer-events:none;font-size:16px'
			document.body.appendChild(field)

			field.addEventListener('focus', Page.clear)
			field.addEventListener('keydown', function(event) {
				if (event.isComposing || event.keyCode === 229) return // the input method has it
				var command = event.ctrlKey || event.metaKey
				if (command && event.code === 'KeyV') return // arrives as text
				Page.key('keydown', event)
				if (command || event.key.length > 1) event.preventDefault()
			})
			field.addEventListener('keyup', function(event) { Page.key('keyup', event) })
			field.addEventListener('beforeinput', function(event) {
				if (event.isComposing || event.inputType === 'insertCompositionText') return
				event.preventDefault()
				if (event.inputType === 'deleteContentBackward') { // a phone's keyboard sends no keys
					var key = {code: 'Backspace', key: 'Backspace', keyCode: 8}
					Page.key('keydown', key)
					Page.key('keyup', key)
				} else if (event.inputType === 'insertLineBreak') {
					var enter = {code: 'Enter', key: 'Enter', keyCode: 13}
					Page.key('keydown', enter)
					Page.key('keyup', enter)
				} else if (event.inputType.indexOf('insert') === 0 && event.inputType !== 'insertFromComposition') {
					var text = event.data || (event.dataTransfer ? event.dataTransfer.getData('text/plain') : '')
					if (text) Page.text(text)
				}
			})
			field.addEventListener('compositionupdate', function(event) { Page.composition(event.data) })
			field.addEventListener('compositionend', function(event) {
				Page.composition('')
				if (event.data) Page.text(event.data)
				setTimeout(Page.clear, 0) // some browsers still write into it now
			})
			return field
		},

		start: function() {
			var canvas = document.getElementById('canvas')
			// Keys go to the canvas but while somebody types.
			canvas.addEventListener('pointerdown', function() { Page.typing || canvas.focus({preventScroll: true}) }, true)
			// The browser's own keys stay its own: reload, full screen, zoom, tabs.
			;['keydown', 'keyup'].forEach(function(type) {
				canvas.addEventListener(type, function(event) {
					var modifier = /^(Control|Meta|Shift|Alt)/.test(event.code)
					if (!event.ours && !modifier && (/^F\d/.test(event.key) || event.ctrlKey || event.metaKey))
						event.stopImmediatePropagation()
				}, true)
			})
			// Phones open their keyboard only from within the player's own tap.
			canvas.addEventListener('touchend', function(event) {
				var finger = event.changedTouches[0]
				var hit = Page.areas.find(function(area) {
					var x = finger.clientX - area[0], y = finger.clientY - area[1]
					return x >= 0 && y >= 0 && x < area[2] && y < area[3]
				})
				if (hit) Page.type(hit, true)
			}, true)
			// The back gesture of a phone is the game's; the page is left when the game does not want it.
			if (Page.handheld()) {
				canvas.addEventListener('touchend', function() { history.pushState('game', '') }, {once: true})
				window.addEventListener('popstate', function() {
					if (Page.leaving) return
					history.pushState('game', '')
					Page.key('keydown', {code: 'BrowserBack', key: 'BrowserBack', keyCode: 166})
				})
			}
		},
		leaving: false,
		handheld: function() {
			return navigator.maxTouchPoints > 0 && matchMedia('(hover: none) and (pointer: coarse)').matches
		},
	},

	page_start__deps: ['$Page'],
	page_start: function() {
		Page.start()
		Module.begin()
	},
	page_cannot_draw: function() { Module.cannotDraw() },

	page_origin__deps: ['$Page'],
	page_origin: function() { Page.answer(location.origin) },
	page_query__deps: ['$Page'],
	page_query: function(name) {
		var value = new URLSearchParams(location.search).get(UTF8ToString(name))
		Page.answer(value)
		return value !== null
	},
	page_language__deps: ['$Page'],
	page_language: function() { Page.answer(navigator.language) },

	page_value__deps: ['$Page'],
	page_value: function(name) { Page.answer(window[UTF8ToString(name)]) },
	page_publish: function(name, text) { window[UTF8ToString(name)] = UTF8ToString(text) },
	page_call: function(name, list) {
		var called = window[UTF8ToString(name)]
		if (typeof called === 'function') called.apply(window, JSON.parse(UTF8ToString(list)))
	},
	page_offer__deps: ['$Page'],
	page_offer: function(object, name, number) {
		object = UTF8ToString(object)
		var offered = function() {
			Page.answer(JSON.stringify(Array.from(arguments)))
			_page_called(number)
		}
		offered.number = number
		window[object] = window[object] || {}
		window[object][UTF8ToString(name)] = offered
	},
	page_withdraw: function(object, name, number) {
		var holder = window[UTF8ToString(object)]
		name = UTF8ToString(name)
		if (holder && holder[name] && holder[name].number === number) delete holder[name]
	},

	page_keep_files: function() { Saved.keep() },
	page_kept: function() { return Saved.kept() },
	page_leave__deps: ['$Page'],
	page_leave: function() {
		Page.leaving = true
		history.go(history.state === 'game' ? -2 : -1)
		setTimeout(function() { location.reload() }, 1000) // there was nothing before: begin again
	},

	page_hidden: function() { return document.hidden || Module.waits() },
	page_handheld__deps: ['$Page'],
	page_handheld: function() { return Page.handheld() },
	page_density__deps: ['$Page'],
	page_density: function() { return Page.density() },
	page_edge__deps: ['$Page'],
	page_edge: function(side) {
		var edge = getComputedStyle(document.documentElement).getPropertyValue(['--left', '--top', '--right'][side])
		return (parseFloat(edge) || 0) * Page.density()
	},
	page_keyboard_height__deps: ['$Page'],
	page_keyboard_height: function() {
		if (!Page.typing || !window.visualViewport) return 0
		return Math.max(0, window.innerHeight - visualViewport.height * visualViewport.scale) * Page.density()
	},
	page_copy: function(text) {
		if (navigator.clipboard) navigator.clipboard.writeText(UTF8ToString(text)).catch(function() {})
	},
	page_type__deps: ['$Page'],
	page_type: function(x, y, width, height) { Page.type([x, y, width, height]) },
	page_stop_typing__deps: ['$Page'],
	page_stop_typing: function() { Page.stop_typing() },
	page_text_fields__deps: ['$Page'],
	page_text_fields: function(areas, count) {
		Page.areas = []
		for (var i = 0; i < count; ++i) Page.areas.push(Array.from(HEAPF32.subarray(areas / 4 + i * 4, areas / 4 + i * 4 + 4)))
	},
})
