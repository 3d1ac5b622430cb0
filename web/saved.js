// The player's files. The program has them in memory and the browser keeps them. One page at a time plays with them, the
// one that is seen: a hidden page may be frozen or thrown away without a word, so it saves and lets the others play.
//
//   Saved.waiting = text => ...          // told when the game stands still, for another page plays, and when it goes on
//   await Saved.open(Module.FS)          // until this page may play; then the files are there
//   Saved.putAway = () => ...            // writes the game as it is now; false: it could not
//   Saved.goOnUnseen = seconds => ...    // takes it to the game server, step by step; false: it is there
//   Saved.keep()                         // after each change; Saved.kept() tells how it went
const Saved = (() => {
	const folder = '/saved/quenmoor' // in $XDG_DATA_HOME
	const [yes, notYet, no] = [0, 1, 2] // as Files::Kept
	let files

	// ---- the browser's storage
	let database
	function open() {
		return database ??= new Promise((done, failed) => {
			const wish = indexedDB.open('/saved', 21)
			wish.onupgradeneeded = () => wish.result.createObjectStore('FILE_DATA')
			wish.onsuccess = () => {
				wish.result.onclose = () => database = undefined
				done(wish.result)
			}
			wish.onerror = () => {
				database = undefined
				failed(wish.error)
			}
		})
	}
	// All that `work` asks for comes to pass, or nothing.
	async function together(mode, work) {
		const from = await open()
		return new Promise((done, failed) => {
			const changes = from.transaction('FILE_DATA', mode, { durability: 'strict' })
			const asked = work(changes.objectStore('FILE_DATA'))
			changes.oncomplete = () => done(asked.map(each => each.result))
			changes.onabort = () => failed(changes.error)
			changes.commit?.() // also when this page is closed the next moment
		})
	}

	const stored = new Map() // each file as it was written last: they are replaced, never changed
	let mark // of the last page that wrote

	async function load() {
		const [paths, entries] = await together('readonly', store => [store.getAllKeys(), store.getAll()])
		paths.forEach((path, i) => {
			if (path === 'mark') mark = entries[i]
			if (!entries[i].contents) return
			files.writeFile(path, entries[i].contents)
			stored.set(path, files.lookupPath(path).node)
		})
	}

	async function store() {
		const present = new Map(files.readdir(folder).filter(name => !name.startsWith('.')).map(name =>
			[`${folder}/${name}`, files.lookupPath(`${folder}/${name}`).node]))
		const fresh = [...present.keys()].filter(path => stored.get(path) !== present.get(path))
		const gone = [...stored.keys()].filter(path => !present.has(path))
		if (!fresh.length && !gone.length) return
		if (fresh.some(path => path.endsWith('.dat'))) navigator.storage?.persist?.().catch(() => {})
		const next = Math.random()
		await together('readwrite', store => [
			...fresh.map(path => store.put({ timestamp: new Date(), mode: 0o100600, contents: files.readFile(path) }, path)),
			...gone.map(path => store.delete(path)), store.put(next, 'mark')])
		mark = next
		fresh.forEach(path => stored.set(path, present.get(path)))
		gone.forEach(path => stored.delete(path))
	}

	let result = Promise.resolve(true), state = yes
	function keep() {
		state = notYet
		const mine = result = result.then(store).then(() => true, error => {
			console.error('The browser did not keep what was saved:', error)
			return false
		})
		mine.then(well => { if (mine === result) state = well ? yes : no })
	}

	// ---- whose turn it is. Pages at an address that is not secure have no locks
	let turn // while it is ours, or we wait for it
	let begin
	const begun = new Promise(done => begin = done)
	function take(mine) { // false when we gave up
		return new Promise(ours => {
			if (!navigator.locks) return ours(true)
			navigator.locks.request('quenmoor', { signal: mine.signal }, () => {
				ours(true)
				return new Promise(done => mine.signal.aborted ? done() : mine.signal.addEventListener('abort', done))
			}).catch(() => ours(false))
		})
	}

	const saved = { folder, keep, kept: () => state, playing: false, waiting() {}, putAway: () => true,
		goOnUnseen: () => false }

	async function seen() {
		if (turn) return
		const mine = turn = new AbortController()
		saved.waiting(true)
		if (!await take(mine)) return
		const changed = files &&
			await together('readonly', store => [store.get('mark')]).then(([last]) => last !== mark, () => false)
		if (turn !== mine) return // he has looked away meanwhile
		if (changed) return location.reload() // the farm has gone on elsewhere
		saved.playing = true
		saved.waiting(false)
		begin()
	}
	async function hidden() {
		const mine = turn
		if (!mine) return
		// What is saved nowhere else must not be overtaken by another page.
		if (saved.playing && (!saved.putAway() || !await result || !document.hidden || turn !== mine)) return
		// Another device goes on from what the game server has. Timers of a hidden page may take a second.
		for (let before = Date.now(), now; saved.playing && saved.goOnUnseen(((now = Date.now()) - before) / 1000); before = now) {
			await new Promise(done => setTimeout(done, 50))
			if (!document.hidden || turn !== mine) return
		}
		await result
		if (!document.hidden || turn !== mine) return
		saved.playing = false
		turn = undefined
		mine.abort()
	}

	saved.open = async into => {
		document.addEventListener('visibilitychange', () => document.hidden ? hidden() : seen())
		if (!document.hidden) seen()
		await begun
		files = into
		files.mkdirTree(folder)
		await load().catch(error => console.error('What was saved in this browser cannot be read:', error))
	}
	return saved
})()
