"""Plays music.txt twice in a row and keeps the second time, so that the end rings into the beginning."""
import random, subprocess, tempfile
from array import array
from pathlib import Path

from workshop import INSTRUMENTS, RATE, loudness, midi, pitch, synth, variable

LOUDNESS = -23.0  # of the whole piece
EIGHTH = 240      # ticks
# instrument: channel, place from left to right, volume
PLAYERS = {"bass": (0, 62, 88), "guitar": (1, 44, 80), "strings": (2, 74, 50), "vibes": (3, 82, 120),
           "clarinet": (4, 54, 70), "brushes": (9, 66, 96)}
BRUSHES = {"k": (36, 44), "t": (37, 30), "s": (70, 26)}


def read(path):
    grooves, bars, beat = {}, [], 0
    for line in path.read_text().splitlines():
        if line.startswith("beat"):
            beat = int(line.split()[1])
        elif line.startswith("groove"):
            name, *parts = line.split()[1:]
            grooves[name] = parts
        elif "|" in line and line[0] != "#":
            bars.append([part.strip() for part in line.split("|")])
    return beat, grooves, bars


def arrange(grooves, bars):
    """(instrument, start, length in ticks, key, strength) of every note."""
    rnd, notes = random.Random("night shift"), []

    def add(who, at, length, key, strength):
        late = 0 if who == "strings" else rnd.randrange(12)
        notes.append((who, int(at * EIGHTH) + late, int(length * EIGHTH) - 14, key, strength + rnd.randrange(-5, 6)))

    for n, (root, chord, groove, vibes, clarinet) in enumerate(bars):
        at, root, following = n * 8, pitch(root), pitch(bars[(n + 1) % len(bars)][0])
        chord = [pitch(c) for c in chord.split()]
        low, plucked, brushed = grooves[groove]
        fifth = 7 if (root + 7) % 12 in {c % 12 for c in chord} else (chord[0] - root) % 12
        step = {"r": root, "5": root + fifth, "o": root + 12, "a": following - 1}
        for i, c in enumerate(low):
            if c in step:
                add("bass", at + i, len(low[i + 1:]) - len(low[i + 1:].lstrip("-")) + .9, step[c], 78 if i == 0 else 62)
        for i, c in enumerate(plucked):
            if c != "-":
                add("guitar", at + i, 3, chord[int(c) - 1], 62 if i % 2 else 54)
        for i, c in enumerate(brushed):
            if c != "-":
                add("brushes", at + i, 1, *BRUSHES[c])
        for key in chord[:3]:
            add("strings", at, 8, key, 50)
        for who, line in (("vibes", vibes), ("clarinet", clarinet)):
            when = at
            for key, length in (token.split(":") for token in line.split()):
                if key != "-":
                    add(who, when, int(length) + (1 if who == "vibes" else 0), pitch(key), 74 if who == "vibes" else 58)
                when += int(length)
    return notes


def track(who, notes, length):
    channel, place, volume = PLAYERS[who]
    events = [(0, 0, bytes([0xC0 | channel, 40 if who == "brushes" else INSTRUMENTS[who]])),
              (0, 0, bytes([0xB0 | channel, 10, place])), (0, 0, bytes([0xB0 | channel, 7, volume]))]
    for again in (0, length):
        for name, at, span, key, strength in notes:
            if name == who:
                events += [(again + at, 2, bytes([0x90 | channel, key, strength])),
                           (again + at + span, 1, bytes([0x80 | channel, key, 0]))]
    out, now = b"", 0
    for at, _, event in sorted(events):
        out, now = out + variable(at - now) + event, at
    return out


def make(score, target):
    beat, grooves, bars = read(score)
    notes, length = arrange(grooves, bars), len(bars) * 8 * EIGHTH
    samples = len(bars) * 4 * beat * RATE // 1000000
    with tempfile.TemporaryDirectory() as d:
        song, dry, wet = Path(d, "song.mid"), Path(d, "dry.raw"), Path(d, "wet.raw")
        song.write_bytes(midi([track(who, notes, length) for who in PLAYERS], 2 * EIGHTH, beat))
        left, right = synth(song, 2)
        both = array("f", bytes(8 * len(left)))
        both[0::2], both[1::2] = left, right
        dry.write_bytes(both.tobytes())
        raw = ["-t", "raw", "-e", "float", "-b", "32", "-r", str(RATE), "-c", "2"]
        # The cut lies a moment before the first beat, where little sounds.
        subprocess.run(["sox", *raw, dry, *raw, wet, "gain", "-12", "highpass", "35", "treble", "-4", "5000",
                        "reverb", "38", "60", "70", "100", "12", "-4", "trim", f"{samples - 1300}s", f"{samples}s"], check=True)
        sound = array("f", wet.read_bytes())
        gain = LOUDNESS - loudness([sound[0::2], sound[1::2]], samples / RATE)
        subprocess.run(["sox", "-D", *raw, wet, "-C", "5", target, "gain", f"{gain:.2f}"], check=True)
