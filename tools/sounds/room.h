// The reverberation of the room in which songs are played: a small one, of wood.
#pragma once
#include <vector>

// Returns what comes back from the walls. Both sounds are interleaved stereo. Songs are looped, so
// what still rings at the end is heard at the start.
std::vector<float> Reverberate(const std::vector<float>& sound, int rate);
