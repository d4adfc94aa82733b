"""Makes the app's two sounds. Plain python3."""
import math
import random
import struct
import wave
from pathlib import Path

SOUNDS = Path(__file__).resolve().parent.parent / 'assets/sounds'
RATE = 44100


def save(name, samples, peak):
    loudest = max(abs(s) for s in samples)
    samples = [s / loudest * peak for s in samples]
    SOUNDS.mkdir(parents=True, exist_ok=True)
    with wave.open(str(SOUNDS / name), 'wb') as file:
        file.setnchannels(1)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(b''.join(struct.pack('<h', round(s * 32767)) for s in samples))


def eased(samples, start, end):
    """Starts and ends in silence, so that nothing clicks."""
    begin, finish = int(start * RATE), int(end * RATE)
    for i in range(begin):
        samples[i] *= 0.5 - 0.5 * math.cos(math.pi * i / begin)
    for i in range(finish):
        samples[-1 - i] *= 0.5 - 0.5 * math.cos(math.pi * i / finish)
    return samples


def hit():
    """Ball on strings: a blunt knock, the strings' short ring, the hollow ball and a breath of felt."""
    chance = random.Random(7)
    # pitch, share, how long it rings
    rings = [(176, 0.75, 0.022), (412, 1.0, 0.026), (598, 0.62, 0.034), (1130, 0.34, 0.016), (1760, 0.20, 0.010), (2650, 0.10, 0.006)]
    samples, low, lower = [], 0.0, 0.0
    for i in range(int(0.26 * RATE)):
        t = i / RATE
        # The ball stays on the strings for some 4 ms: the pitch drops a little while it leaves.
        body = sum(share * math.exp(-t / long) * math.sin(2 * math.pi * pitch * (t - 0.0016 * math.exp(-t / 0.006)) + pitch) for pitch, share, long in rings)
        noise = chance.uniform(-1, 1)
        low += 0.42 * (noise - low)
        lower += 0.05 * (low - lower)
        felt = (low - lower) * (1.5 * math.exp(-t / 0.0035) + 0.10 * math.exp(-t / 0.028))
        court = 0.05 * (low - lower) * math.exp(-max(0, t - 0.018) / 0.05) * (t > 0.018)
        samples.append(math.tanh(1.3 * (body * 0.55 + felt)) + court)
    return eased(samples, 0.0007, 0.05)


def notes():
    """Two soft notes, a fourth apart and rising, like a wooden bar touched with a finger."""
    samples = [0.0] * int(0.95 * RATE)
    for start, pitch, loud in ((0.0, 587.33, 0.85), (0.135, 783.99, 1.0)):
        for i in range(int(start * RATE), len(samples)):
            t = i / RATE - start
            swell = 1 - math.exp(-t / 0.006)
            tone = math.sin(2 * math.pi * pitch * t) * math.exp(-t / 0.20)
            tone += 0.16 * math.sin(2 * math.pi * 2 * pitch * t) * math.exp(-t / 0.10)
            tone += 0.07 * math.sin(2 * math.pi * 3.93 * pitch * t) * math.exp(-t / 0.035)
            samples[i] += loud * swell * tone
    return eased(samples, 0.002, 0.12)


if __name__ == '__main__':
    save('hit.wav', hit(), 0.89)
    save('pelto_notify.wav', notes(), 0.70)
