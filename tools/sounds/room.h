// The room in which songs are played: a wooden one, not large.
#pragma once
#include <vector>

// What comes back from its walls, for both ears by turns. The sound goes round without end, so what
// still rings at its end is heard at its start.
std::vector<float> Reverberate(const std::vector<float>& sound, int rate);
