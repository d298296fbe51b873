"""Turns the lines of effects.txt into sounds, and weighs sounds. README.md tells how to write a line."""
import math, random, re, struct, subprocess, sys, tempfile, wave
from array import array
from pathlib import Path

RATE = 44100
LOUDNESS = -20.0  # of the loudest 200 ms, unless a recipe says otherwise
PEAK = 0.88
FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"

# How struck things ring: (pitch, strength, ringing time) of each partial, then the noise of the contact.
MATERIALS = {
    "wood": ([(1, 1, 1), (2.76, .45, .5), (5.4, .15, .25)], (500, 2600, .004, .35)),
    "box": ([(1, 1, 1), (1.58, .6, .8), (2.24, .5, .6), (2.92, .3, .5), (4.1, .15, .3)], (200, 1800, .008, .4)),
    "steel": ([(1, .8, 1), (1.006, .5, .9), (1.51, .6, .8), (2.37, .7, .6), (3.16, .4, .5), (4.21, .35, .35),
               (5.43, .2, .25), (6.8, .12, .2)], (600, 4000, .004, .4)),
    "tin": ([(1, .6, 1), (1.34, .7, .9), (1.83, .8, .9), (2.29, .6, .7), (2.71, .6, .6), (3.4, .4, .5),
             (4.3, .3, .4), (5.6, .2, .3)], (500, 3500, .01, .5)),
    "glass": ([(1, 1, 1), (2.32, .4, .6), (4.25, .15, .35)], (1500, 5000, .002, .15)),
    "relay": ([(1, 1, 1), (1.72, .8, .8), (2.9, .5, .5), (4.4, .2, .4)], (900, 5000, .003, .6)),
    "thud": ([(1, 1, 1), (1.6, .5, .6), (2.35, .25, .4)], (80, 700, .018, .5)),
}
INSTRUMENTS = {
    "celesta": 8, "musicbox": 10, "vibes": 11, "marimba": 12, "xylophone": 13, "tubular": 14, "organ": 19,
    "bass": 32, "fretless": 35, "viola": 41, "contrabass": 43, "pizzicato": 45, "harp": 46, "timpani": 47,
    "strings": 49, "muted": 59, "horns": 60, "bassoon": 70, "clarinet": 71, "flute": 73, "guitar": 24, "piano": 0,
    "pad": 89, "kalimba": 108, "agogo": 113, "woodblock": 115, "taiko": 116, "tom": 117, "reverse": 119, "fret": 120,
}
DRUMS = {
    "slap": 28, "scratch": 29, "sticks": 31, "metronome": 33, "kick": 36, "sidestick": 37, "cowbell": 56,
    "vibraslap": 58, "cabasa": 69, "maracas": 70, "guiro": 73, "longguiro": 74, "claves": 75, "hiwood": 76,
    "lowood": 77, "muffled": 80, "triangle": 81, "castanets": 85,
}


def pitch(name):
    """MIDI key of a note name: C4 is 60, Eb4 and D#4 are 63."""
    letter, sign, octave = re.fullmatch(r"([A-G])([#b]?)(-?\d)", name).groups()
    return "C D EF G A B".index(letter) + {"": 0, "#": 1, "b": -1}[sign] + 12 * int(octave) + 12


# ---- filters ----

def biquad(x, b0, b1, b2, a1, a2):
    out, x1, x2, y1, y2 = [], 0.0, 0.0, 0.0, 0.0
    for v in x:
        y = b0 * v + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2
        x2, x1, y2, y1 = x1, v, y1, y
        out.append(y)
    return out


def passing(x, hertz, high, q=.707):
    w = 2 * math.pi * min(hertz, 20000) / RATE
    c, alpha = math.cos(w), math.sin(w) / 2 / q
    a0, b = 1 + alpha, (1 + c) / 2 if high else (1 - c) / 2
    return biquad(x, b / a0, (-2 * b if high else 2 * b) / a0, b / a0, -2 * c / a0, (1 - alpha) / a0)


def band(x, low, high):
    return passing(passing(x, low, True), high, False)


def loudness(channels, window=.2):
    """The loudest window's loudness, in LUFS."""
    step, power = int(RATE * .02), []
    for x in channels:
        x = biquad(x, 1.5308412300, -2.6509799952, 1.1690790799, -1.6636551132, .7125954281)
        x = biquad(x, 1, -2, 1, -1.9891696736, .9891990357)
        sums = [sum(v * v for v in x[i:i + step]) for i in range(0, len(x), step)]
        power = [a + b for a, b in zip(power, sums)] if power else sums
    n = int(window / .02)
    best = max(sum(power[i:i + n]) for i in range(max(1, len(power) - n + 1)))
    return -.691 + 10 * math.log10(best / (window * RATE) + 1e-12)


# ---- layers: each answers samples ----

def struck(kind, hertz, ring, rnd):
    partials, (low, high, length, hiss) = MATERIALS[kind]
    out = [0.0] * int(RATE * min(3, ring * 7))
    for ratio, strength, share in partials:
        f = float(hertz) * ratio
        if f > 14000:
            continue
        w, r = 2 * math.pi * f / RATE, math.exp(-1 / (RATE * ring * share))
        c, d, y1, y2 = 2 * r * math.cos(w), r * r, 0.0, -strength * math.sin(w) / r
        for i in range(int(min(len(out), RATE * ring * share * 7))):
            y = c * y1 - d * y2
            y2, y1 = y1, y
            out[i] += y
    top = max(map(abs, out))
    contact = noise(low, high, length, rnd)
    return [v / top + hiss * (contact[i] if i < len(contact) else 0) for i, v in enumerate(out)]


def noise(low, high, ring, rnd):
    x = band([rnd.uniform(-1, 1) for _ in range(int(RATE * ring * 7))], low, high)
    return scaled([v * min(1, i / 20) * math.exp(-i / RATE / ring) for i, v in enumerate(x)])


def swish(start, end, length, rnd, peak=.4):
    """Air or friction: a band of noise that moves from one pitch to another and swells up to its peak."""
    n, low, mid, soft, out = int(RATE * length), 0.0, 0.0, 0.0, []
    for i in range(n):
        t = i / n
        f = 2 * math.sin(math.pi * start * (end / start) ** t / RATE)
        low += f * mid
        mid += f * (rnd.uniform(-1, 1) - low - .9 * mid)
        soft += min(1, 2 * f) * (mid - soft)
        out.append(soft * math.sin(math.pi / 2 * (t / peak if t < peak else (1 - t) / (1 - peak))) ** 2)
    return scaled(out)


def motor(start, end, length, rnd):
    """An electric motor that runs up or down from one pitch to another."""
    n, phase, out = int(RATE * length), 0.0, []
    for i in range(n):
        t = i / n
        phase += 2 * math.pi * (start + (end - start) * (1 - (1 - t) ** 2)) / RATE
        s = sum(math.sin(k * phase + k * k) / k ** .8 for k in (1, 2, 3, 5, 8))
        out.append(s * min(1, t / .12, (1 - t) / .25))
    return scaled(out)


def hum(hertz, length):
    """Endless hum: whole waves in the loop, with a slow swell."""
    n, f = int(RATE * length), round(hertz * length) / length
    return scaled([sum(math.sin(2 * math.pi * f * k * i / RATE + k * k) / k ** .7 for k in (1, 2, 3, 4, 6, 8))
                   * (1 + .2 * math.sin(2 * math.pi * i / n)) for i in range(n)])


def bed(low, high, length, rnd):
    """Endless noise: the filters have already heard the loop once."""
    x = [rnd.uniform(-1, 1) for _ in range(int(RATE * length))]
    return scaled(band(x + x, low, high)[len(x):])


def bark(hertz, length, rnd):
    """A dog: rough voice pulses with a rising and falling pitch through throat and muzzle."""
    n, phase, rough, out = int(RATE * length), 0.0, 0.0, []
    for i in range(n):
        t = i / n
        rough += .02 * (rnd.uniform(-1, 1) - rough)
        phase = (phase + hertz * (.62 + .55 * math.sin(math.pi * t ** .7)) * (1 + 2.5 * rough) / RATE) % 1
        voice = (1 - phase) ** 3 - .25 + .3 * rnd.uniform(-1, 1) * (1 - phase)
        out.append(voice * min(1, i / 250) * (1 - t) ** 1.1)
    w = [0.0] * n
    for f, q, g in ((620, 2.5, 1), (1150, 3.5, 1.2), (2200, 4, .6)):
        c = 2 * math.pi * f / RATE
        alpha, cos = math.sin(c) / 2 / q, math.cos(c)
        a0 = 1 + alpha
        y = biquad(out, alpha / a0, 0, -alpha / a0, -2 * cos / a0, (1 - alpha) / a0)
        w = [a + g * b for a, b in zip(w, y)]
    return scaled(w)


def chirp(length, *hertz):
    """A small throat that whistles from pitch to pitch."""
    n, phase, out = int(RATE * length), 0.0, []
    for i in range(n):
        step, part = divmod(i / n * (len(hertz) - 1), 1)
        a, b = hertz[int(step):int(step) + 2]
        phase += 2 * math.pi * a * (b / a) ** (part * part * (3 - 2 * part)) / RATE
        out.append((math.sin(phase) + .25 * math.sin(2 * phase) + .08 * math.sin(3 * phase)) * math.sin(math.pi * (i / n) ** .7) ** 1.5)
    return scaled(out)


def scaled(x):
    top = max(map(abs, x)) or 1
    return [v / top for v in x]


class Band:
    """All instrument notes of the table, played in one go by fluidsynth and cut apart."""
    SLOT = 3

    def __init__(self, notes):
        self.notes = sorted(set(notes))
        events, wait = b"", 0
        for kind, key in self.notes:
            channel = 9 if kind == "drum" else 0
            for delay, *event in ((wait, 0xC0 | channel, INSTRUMENTS.get(kind, 0)), (0, 0x90 | channel, key, 100),
                                  (2000, 0x80 | channel, key, 0), (900, 0xB0 | channel, 120, 0)):
                events += variable(delay) + bytes(event)
            wait = 100
        with tempfile.TemporaryDirectory() as d:
            Path(d, "notes.mid").write_bytes(midi([events], 1000, 1000000))
            self.sound = synth(Path(d, "notes.mid"), 1)[0]

    def play(self, kind, key, length):
        at = self.notes.index((kind, key)) * self.SLOT * RATE
        x = self.sound[at:at + self.SLOT * RATE]
        top = max(map(abs, x))
        first = next(i for i, v in enumerate(x) if abs(v) > top / 60)
        n, fade = int(length * RATE), int(max(.08, length / 2) * RATE)
        x = x[first:first + n + fade]
        return scaled([v * min(1, i / 12, (len(x) - i) / fade) for i, v in enumerate(x)])


def variable(n):
    out = [n & 127]
    while n := n >> 7:
        out.insert(0, n & 127 | 128)
    return bytes(out)


def midi(tracks, ticks, tempo):
    """A MIDI file: ticks per beat, microseconds per beat."""
    tracks = [b"\0\xff\x51\x03" + tempo.to_bytes(3, "big")] + tracks
    return struct.pack(">4sIHHH", b"MThd", 6, 1, len(tracks), ticks) + b"".join(
        struct.pack(">4sI", b"MTrk", len(t) + 4) + t + b"\0\xff\x2f\0" for t in tracks)


def synth(score, channels, gain=.5):
    """Left and right, or their middle, of a MIDI file, dry."""
    raw = score.with_suffix(".raw")
    subprocess.run(["fluidsynth", "-niq", "-R0", "-C0", f"-g{gain}", f"-r{RATE}", "-Traw", "-Ofloat", f"-F{raw}", FONT, score],
                   check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
    x = array("f", raw.read_bytes())
    return [x[0::2], x[1::2]] if channels == 2 else [array("f", ((a + b) / 2 for a, b in zip(x[0::2], x[1::2])))]


# ---- a line of the table ----

def parse(line):
    """name [loop=S] [room=G] [cut=HZ] [loud=LUFS]: layer; layer ... -> (name, settings, [(words, start, gain, times, gap, pace)])"""
    head, body = line.split(":", 1)
    name, *settings = head.split()
    layers = []
    for text in body.split(";"):
        words, at, gain, times, gap, pace = [], 0.0, 1.0, 1, 0.0, 1.0
        for w in text.split():
            if w[0] == "@":
                at = float(w[1:])
            elif w[0] == "*":
                gain = float(w[1:])
            elif m := re.fullmatch(r"x(\d+)/([\d.]+)(?:/([\d.]+))?", w):
                times, gap, pace = int(m[1]), float(m[2]), float(m[3] or 1)
            else:
                words.append(w)
        layers.append((words, at, gain, times, gap, pace))
    return name, {k: float(v) for k, v in (s.split("=") for s in settings)}, layers


def note(words):
    """(instrument, key) if this layer is played by one."""
    if words[0] == "drum":
        return "drum", DRUMS[words[1]]
    return (words[0], pitch(words[1])) if words[0] in INSTRUMENTS else None


def layer(words, loop, band_, rnd):
    if key := note(words):
        return band_.play(*key, float(words[2]) if len(words) > 2 else .4)
    kind, numbers = words[0], [float(w) for w in words[1:]]
    if kind in MATERIALS:
        detuned = 1 if kind == "glass" else rnd.uniform(.985, 1.015)  # glass is tuned to the notes beside it
        return struck(kind, numbers[0] * detuned, numbers[1], rnd)
    if kind == "swish":
        return swish(*numbers[:3], rnd, *numbers[3:])
    if kind == "chirp":
        return chirp(*numbers)
    if kind == "hum":
        return hum(numbers[0], loop)
    if kind == "bed":
        return bed(*numbers, loop, rnd)
    return {"noise": noise, "motor": motor, "bark": bark}[kind](*numbers, rnd)


def room(x, wet):
    """A small stone room around the sound."""
    x = x + [0.0] * int(RATE * .35)
    total = [0.0] * len(x)
    for delay, back in ((1051, .66), (1277, .63), (1493, .6), (1709, .57)):
        line, damp, i = [0.0] * delay, 0.0, 0
        for n, v in enumerate(x):
            y = line[i]
            damp += .45 * (y - damp)
            line[i] = v + damp * back
            total[n] += y
            i = i + 1 if i + 1 < delay else 0
    total = passing(total, 180, True)
    return [a + wet * b for a, b in zip(x, total)]


def render(recipe, band_):
    name, settings, layers = recipe
    rnd, loop = random.Random(name), settings.get("loop", 0)
    dry, endless = [0.0] * RATE, [0.0] * int(loop * RATE)
    for words, at, gain, times, gap, pace in layers:
        for _ in range(times):
            x, start = layer(words, loop, band_, rnd), int(at * RATE)
            if words[0] in ("hum", "bed"):
                endless = [a + gain * b for a, b in zip(endless, x)]
            else:
                dry += [0.0] * (start + len(x) - len(dry))
                g = gain * (rnd.uniform(.8, 1) if times > 1 else 1)
                for i, v in enumerate(x, start):
                    dry[i] += g * v
            at, gap = at + gap, gap * pace
    x = passing(room(dry, settings.get("room", .08)), settings.get("cut", 8000), False)
    x = lighter(passing(x, 35, True))
    if loop:
        for i, v in enumerate(x):
            endless[i % len(endless)] += v
        x = endless
        middle = sum(x) / len(x)
        x = [v - middle for v in x]
        # Start where the wave is nearest to silence, so that the first start doesn't click.
        first = min(range(-60, 60), key=lambda i: abs(x[i]) + abs(x[i - 1]))
        x = x[first:] + x[:first]
    else:
        top, end = max(map(abs, x)), int(settings.get("len", .95) * RATE)
        x = x[:end]
        end = next(i for i in range(len(x) - 1, 0, -1) if abs(x[i]) > top / 400) + 1
        fade = min(end // 3, int(RATE * .12))
        x = [v * min(1, ((end - i) / fade)) ** 1.5 for i, v in enumerate(x[:end])]
        x[0] = 0.0
    return levelled(x, settings.get("loud", LOUDNESS))


def lighter(x):
    """Half the bass: a phone has none, and the loudness is better spent above it."""
    low, out = 0.0, []
    for v in x:
        low += .025 * (v - low)
        out.append(v - .5 * low)
    return out


def levelled(x, loud):
    """At this loudness; what would stick out above the highest peak is rounded off."""
    knee, x = PEAK * .6, scaled(x)
    gain = 10 ** ((loud - loudness([x])) / 20)
    for _ in range(4):
        y = []
        for v in x:
            a = abs(v * gain)
            if a > knee:
                a = knee + (PEAK - knee) * math.tanh((a - knee) / (PEAK - knee))
            y.append(math.copysign(a, v))
        gain *= min(1.5, 10 ** ((loud - loudness([y])) / 20))
    return y


def save(path, x):
    with wave.open(str(path), "wb") as w:
        w.setparams((1, 2, RATE, 0, "NONE", ""))
        w.writeframes(array("h", (round(max(-1, min(1, v)) * 32767) for v in x)).tobytes())
