// The scale of all sounds: five notes, any two of which sound well together. 0 is middle C, 5 the C
// above it.
#pragma once

// In hertz. Fractions are pitches between two notes.
float FrequencyOf(float note);
