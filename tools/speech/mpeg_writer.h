// Packs a sound of one channel into an MPEG audio file. The same sound gives the same bytes.
#pragma once
#include <span>
#include <string>

std::string WriteMpeg(std::span<const float> sound, int rate);
