// Plays music and sounds by name, as scenes do. A name is the path below content/Music or
// content/SoundEffects. Unknown names are ignored.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct ISoundActionUtility {
    virtual ~ISoundActionUtility() = default;
    virtual Routine PreloadSoundAsset(std::string soundAssetGuid) = 0;
    // PlayMusic and PlaySound end when the sound has begun, not when it's over.
    virtual Routine PlayMusic(std::string guid, float fadeDuration) = 0;
    virtual Routine PlaySound(std::string guid, bool duckMusicVolume) = 0;
};
