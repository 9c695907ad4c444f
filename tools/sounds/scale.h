// The one scale of all that is heard: five notes, of which any two sound well together. 0 is middle
// C, 5 the octave above.
#pragma once

// In hertz. Between two notes lie the pitches between them.
float FrequencyOf(float note);
