// Plays music and sounds by their names, as scenes do. A name is the path below content/Music or
// content/SoundEffects. Where there is none of that name, nothing is heard.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct ISoundActionUtility {
    virtual ~ISoundActionUtility() = default;
    virtual Routine PreloadSoundAsset(std::string soundAssetGuid) = 0;
    // Both end when it has begun, not when it is over.
    virtual Routine PlayMusic(std::string guid, float fadeDuration) = 0;
    virtual Routine PlaySound(std::string guid, bool duckMusicVolume) = 0;
};
