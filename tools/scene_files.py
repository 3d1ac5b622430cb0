"""The cut-scenes: one file a villager in scenes/, with staging and words together. scenes/how.md tells how they are written.

read(folder, problems) answers (texts, table, hints): the texts as {key: (where, {language: text})}; the scenes as the game
loads them, each text replaced by its key; what leads to them, as {scene: (where, its row, key of the line)}. What is wrong
is added to problems, with file and line.
"""
import re

LANGUAGES = ["ko", "en", "zh", "ja", "es"]
SIDES = {"up": "0,-1", "down": "0,1", "left": "-1,0", "right": "1,0"}
WEATHERS = {"any", "sun", "rain", "snow"}
DAYS = {"mon", "tue", "wed", "thu", "fri", "sat", "sun"}
SEASONS = {"spring", "summer", "fall", "winter"}
# What follows each command; a word in brackets may be left out. Commands with a text take it from the lines below them.
COMMANDS = {
    "music": "track", "sound": "effect", "player": "place side", "actor": "who place side", "walk": "who place",
    "face": "who side", "say": "who", "narrate": "", "choice": "who", "emote": "who mark", "wait": "seconds",
    "anim": "who motion", "prop": "item place", "fly": "item place", "burst": "look place", "away": "item",
    "turn": "item", "look": "place seconds", "give": "item count", "friend": "who points", "flag": "name",
    "recipe": "item", "fade": "", "picture": "", "end": "",
}
EVENING = 1700
HEARD_AT = {2: {"h0"}, 4: {"h3"}, 6: {"h6"}, 8: {"h8"}, 10: {"h8", "dating"},
            14: {"married", "married_morning", "married_night"}}
WITH_TEXT = {"say", "narrate", "choice"}
PLACE = re.compile(r"([a-z]\w*)(?:\+(-?\d+,-?\d+))?$")
NUMBERS = {"seconds", "count", "points"}


def number(word):
    try:
        return float(word) if "." in word else int(word)
    except ValueError:
        return None


class Reader:
    def __init__(self, file, people, problems):
        self.file, self.people, self.problems = file, people, problems
        self.texts, self.table = {}, []
        self.scene = self.into = None
        self.hints = {}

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
                self.scene = {"id": rest, "script": []}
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
        if self.scene and (not self.scene["script"] or self.scene["script"][-1]["do"] != "end"):
            self.wrong(f"{self.scene['id']} has no end")
        if self.scene and self.scene.get("hearts") and self.scene["time"][0] >= EVENING:
            self.check_hint()

    # Nobody walks there by chance at that hour: a line heard at those hearts makes the player want to.
    def check_hint(self):
        _, scene, key = self.hints.get(self.scene["id"], (0, self.scene, ""))
        if not key:
            return self.wrong(f"{scene['id']} plays in the evening, and no hint leads there")
        situation = key.split(".")[-2]
        if situation not in HEARD_AT[scene["hearts"]]:
            self.wrong(f"{scene['id']}: with {scene['hearts']} hearts nobody hears {situation}")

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
        elif word == "hint" and len(rest) == 1:
            scene["hint"] = f"dialogue.lines.{scene['npc']}.{rest[0]}"
            self.hints[scene["id"]] = (self.where, scene, scene["hint"])
        elif word == "needs" and rest and rest[0] in ("flag", "first_visit", "date"):
            scene[rest[0]] = {"season": rest[1], "day": int(rest[2]), "year": int(rest[3]) if len(rest) > 3 else 0} \
                if rest[0] == "date" else rest[1] if rest[0] == "flag" else True
        else:
            self.wrong(f"{word} {' '.join(rest)} can't be understood")

    def command(self, word, rest):
        wanted = COMMANDS[word].split()
        if len(rest) != len(wanted):
            return self.wrong(f"{word} wants: {COMMANDS[word] or 'nothing'}")
        command = {"do": "put", "who": ["player"]} if word == "player" else {"do": "put" if word == "actor" else word}
        for kind, given in zip(wanted, rest):
            if kind == "side" and given not in SIDES:
                self.wrong(f"{given} is no side")
            if kind == "place" and not PLACE.match(given):
                self.wrong(f"{given} is no place; write anchor+columns,rows")
            if kind in NUMBERS and number(given) is None:
                self.wrong(f"{given} is no number")
            if kind == "who" or (kind == "place" and given in self.people):
                command["who"] = given.split(",")
            elif kind == "place" and (found := PLACE.match(given)):
                command.update({"at": found[1], "off": found[2] or "0,0"})
            else:
                command[kind if kind == "side" else "n" if kind in NUMBERS else "what"] = \
                    SIDES.get(given) if kind == "side" else number(given) if kind in NUMBERS else given
        script = self.scene["script"]
        if script and script[-1]["do"] == "end":
            self.wrong("something comes after the end")
        script.append(command)
        self.into = None
        if word in WITH_TEXT:
            self.place(command, "text", f"{len(script) - 1}.{1 if word == 'narrate' else 2}")

    def answer(self, word, rest):
        choice = self.scene["script"][-1] if self.scene["script"] else {"do": None}
        if choice["do"] != "choice":
            return self.wrong(f"{word} belongs to a choice")
        answers, at = choice.setdefault("answers", []), len(self.scene["script"]) - 1
        if word == "answer":
            if number(rest) is None:
                return self.wrong("an answer names its points")
            answers.append({"points": number(rest)})
            self.place(answers[-1], "text", f"{at}.3.{len(answers) - 1}.0")
        elif answers:
            self.place(answers[-1], "reply", f"{at}.3.{len(answers) - 1}.2")

    def place(self, record, field, at):  # the lines below are its text
        key = f"events.{self.scene['id']}.script.{at}"
        record[field] = key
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
    texts, table, hints = {}, [], {}
    files = sorted(folder.glob("*.scene"))
    people = {"player", "{spouse}"} | {file.stem for file in files}
    for file in files:
        reader = Reader(file, people, problems)
        more, scenes = reader.read()
        hints.update(reader.hints)
        texts.update(more)
        table += scenes
    return texts, table, hints
