#pragma once
#include "GameDataAsset.h"
#include "minigames/tilematch/IAudioService.h"
#include "story/media/IManagedSoundEffectPlayer.h"

namespace tiles {
class AudioService final : public IAudioService {
public:
    AudioService(const GameDataAsset& gameAssets, IManagedSoundEffectPlayer& player)
        : gameAssets_(gameAssets), player_(player) {}
    void PlaySound(const std::string& name) override {
        player_.Play(gameAssets_.GetAssetData<SoundEffectAsset>(name));
    }

private:
    const GameDataAsset& gameAssets_;
    IManagedSoundEffectPlayer& player_;
};
}  // namespace tiles
