// Sees to it that no sound is heard more often at one time than its asset allows.
#pragma once
#include "engine/sound/source.h"

#include <map>
#include <memory>
#include <vector>

struct SoundAsset;

class AudioSourcePool {
public:
    // It belongs to the asset as long as it plays. None when the asset has enough of them.
    std::shared_ptr<SoundSource> AcquireSoundEffectSource(const SoundAsset& asset);
    int NumOfAudioSourcesPlaying() const;

private:
    std::map<const SoundAsset*, std::vector<std::shared_ptr<SoundSource>>> pool_;
};
