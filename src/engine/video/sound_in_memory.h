// Sounds from the web, in any format that films can have, such as MPEG.
#pragma once
#include "engine/sound/clip.h"

// Decodes the whole sound, but at most a minute of it. The error says what is wrong with it.
std::expected<SoundClip, std::string> ReadSoundInMemory(std::string_view bytes);
