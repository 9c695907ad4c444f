// Sounds in any form that films know, such as MPEG, as they come from the web.
#pragma once
#include "engine/sound/clip.h"

// Decodes all of it, a minute at most. The error is what is wrong with it.
std::expected<SoundClip, std::string> ReadSoundInMemory(std::string_view bytes);
