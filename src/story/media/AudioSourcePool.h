// Limits how many times a sound can play at once, as its asset says.
#pragma once
#include "engine/sound/source.h"

#include <map>
#include <memory>
#include <vector>

struct SoundAsset;

class AudioSourcePool {
public:
    // The source counts towards the limit while it plays. If the limit is reached, either stops the
    // source that has played the largest part of its clip, or returns null, as the asset says.
    std::shared_ptr<SoundSource> AcquireSoundEffectSource(const SoundAsset& asset);
    int NumOfAudioSourcesPlaying() const;

private:
    std::map<const SoundAsset*, std::vector<std::shared_ptr<SoundSource>>> pool_;
};
