"""The cut-scenes: one file a villager in scenes/, with staging and words together. scenes/how.md tells how they are written.

read(folder, problems) answers (texts, table): the texts as {key: (where, {language: text})}, the scenes as the game loads
them, each text replaced by its key. What is wrong is added to problems, with file and line.
"""
import re

LANGUAGES = ["ko", "en", "zh", "ja", "es"]
SIDES = {"up", "down", "left", "right"}
WEATHERS = {"any", "sun", "rain", "snow"}
DAYS = {"mon", "tue", "wed", "thu", "fri", "sat", "sun"}
SEASONS = {"spring", "summer", "fall", "winter"}
# What follows each command; a word in brackets may be left out. Commands with a text take it from the lines below them.
COMMANDS = {
    "music": "track", "sound": "effect", "player": "place side", "actor": "who place side", "walk": "who place",
    "face": "who side", "say": "who", "narrate": "", "choice": "who", "emote": "who mark", "wait": "seconds",
    "anim": "who motion", "prop": "item place", "give": "item count", "friend": "who points", "flag": "name",
    "recipe": "item", "fade": "", "picture": "", "end": "",
}
WITH_TEXT = {"say", "narrate", "choice"}
PLACE = re.compile(r"[a-z]\w*(\+-?\d+,-?\d+)?$")


def number(word):
    try:
        return float(word) if "." in word else int(word)
    except ValueError:
        return None


class Reader:
    def __init__(self, file, problems):
        self.file, self.problems = file, problems
        self.texts, self.table = {}, []
        self.scene = self.into = None

    def wrong(self, what):
        self.problems.append(f"{self.where}: {what}")

    def read(self):
        for line, raw in enumerate(self.file.read_text(encoding="utf-8").splitlines(), 1):
            self.where = f"scenes/{self.file.name}:{line}"
            text = raw.strip()
            if not text or text.startswith("#"):
                continue
            word, _, rest = text.partition(" ")
            if word == "scene":
                self.close()
                self.scene = {"id": rest, "npc": "", "hearts": 0, "map": "", "time": [600, 2600], "weather": "any",
                              "days": [], "seasons": [], "require": {}, "script": []}
                self.table.append(self.scene)
                self.into = None
            elif self.scene is None:
                self.wrong("a file begins with a scene")
            elif word in LANGUAGES:
                self.text(word, rest.strip())
            elif word == "as" and self.into:
                self.variant(rest)
            elif word in ("answer", "reply"):
                self.answer(word, rest)
            elif word in COMMANDS:
                self.command(word, rest.split())
            else:
                self.header(word, rest.split())
        self.close()
        return self.texts, self.table

    def close(self):
        if self.scene and self.scene["script"] and self.scene["script"][-1][0] != "end":
            self.wrong(f"{self.scene['id']} has no end")

    def header(self, word, rest):
        scene = self.scene
        if scene["script"]:
            return self.wrong(f"nobody knows the command {word}")
        if word == "with" and rest:
            scene["npc"] = rest[0]
            scene["hearts"] = number(rest[1]) or 0 if len(rest) > 1 else 0
        elif word == "at" and len(rest) == 2 and re.fullmatch(r"\d+-\d+", rest[1]):
            scene["map"], scene["time"] = rest[0], [int(part) for part in rest[1].split("-")]
        elif word == "weather" and len(rest) == 1 and rest[0] in WEATHERS:
            scene["weather"] = rest[0]
        elif word == "days" and set(rest) <= DAYS:
            scene["days"] = rest
        elif word == "seasons" and set(rest) <= SEASONS:
            scene["seasons"] = rest
        elif word == "needs" and rest and rest[0] in ("flag", "first_visit", "date"):
            scene["require"] = {"flag": rest[-1]} if rest[0] == "flag" else \
                {"date": [rest[1], *map(int, rest[2:])]} if rest[0] == "date" else {"first_visit": True}
        else:
            self.wrong(f"{word} {' '.join(rest)} can't be understood")

    def command(self, word, rest):
        wanted = COMMANDS[word].split()
        if len(rest) != len(wanted):
            return self.wrong(f"{word} wants: {COMMANDS[word] or 'nothing'}")
        command = [word]
        for kind, given in zip(wanted, rest):
            if kind == "side" and given not in SIDES:
                self.wrong(f"{given} is no side")
            if kind == "place" and not PLACE.match(given):
                self.wrong(f"{given} is no place; write anchor+columns,rows")
            value = number(given) if kind in ("seconds", "count", "points") else given
            if value is None:
                self.wrong(f"{given} is no number")
            command.append(value)
        script = self.scene["script"]
        if script and script[-1][0] == "end":
            self.wrong("something comes after the end")
        script.append(command)
        self.into = None
        if word in WITH_TEXT:
            self.place(command, f"{len(script) - 1}.{len(command)}")
            if word == "choice":
                command.append([])

    def answer(self, word, rest):
        choice = self.scene["script"][-1] if self.scene["script"] else [None]
        if choice[0] != "choice":
            return self.wrong(f"{word} belongs to a choice")
        options, at = choice[3], len(self.scene["script"]) - 1
        if word == "answer":
            if number(rest) is None:
                return self.wrong("an answer names its points")
            options.append([])
            self.place(options[-1], f"{at}.3.{len(options) - 1}.0")
            options[-1].append(number(rest))
        elif options:
            self.place(options[-1], f"{at}.3.{len(options) - 1}.2")

    def place(self, command, at):  # the lines below are its text
        key = f"events.{self.scene['id']}.script.{at}"
        command.append("@{" + key + "}")
        self.key = key
        self.into = self.texts[key] = (self.where, {})

    def variant(self, who):  # the same moment in another's words: the spouse's
        base = self.key
        if not self.texts.get(base, (0, 1))[1]:
            del self.texts[base]
        self.into = self.texts[f"{base}.{who}"] = (self.where, {})

    def text(self, language, words):
        if self.into is None:
            return self.wrong("nobody says this")
        if language in self.into[1]:
            return self.wrong(f"{language} stands twice")
        self.into[1][language] = words


def read(folder, problems):
    texts, table = {}, []
    for file in sorted(folder.glob("*.scene")):
        more, scenes = Reader(file, problems).read()
        texts.update(more)
        table += [scene for scene in scenes if scene["script"]]  # the others are not written yet
    return texts, table
