// Packs a sound into a Vorbis file. Quality runs from 0 to 1.
#pragma once
#include <string>
#include <vector>

// The samples of all channels are interleaved.
std::string WriteVorbis(const std::vector<float>& sound, int channels, int rate, float quality);
