#include "scale.h"

#include <algorithm>
#include <cmath>

float FrequencyOf(float note) {
    // 12 is the note of the next octave. 14 is never read.
    constexpr float semitones[] = {0, 2, 4, 7, 9, 12, 14};
    constexpr float middleC = 261.626f;
    const float octave = std::floor(note / 5), step = note - 5 * octave;
    const int below = std::min(int(step), 4);  // just below an octave, step is rounded up to 5
    const float between = step - float(below);
    const float low = semitones[below], high = semitones[below + 1];
    return middleC * std::exp2(octave + (low + (high - low) * between) / 12);
}
