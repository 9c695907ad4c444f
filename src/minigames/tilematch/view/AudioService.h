#pragma once
#include "GameDataAsset.h"
#include "engine/sound/source.h"
#include "foundation/fibers/fiber.h"
#include "minigames/tilematch/IAudioService.h"

#include <memory>
#include <vector>

struct IManagedSoundEffectPlayer;
struct IMusicController;
struct ISoundAssetLoader;
struct ISoundEffectPlayer;
struct ISoundLevels;

namespace tiles {
// The game's sound services, which play the sounds of this minigame.
struct SoundManager {
    IManagedSoundEffectPlayer& effects;
    IMusicController& music;
    ISoundAssetLoader& clips;
    const ISoundLevels& levels;
};

class AudioService final : public IAudioService {
public:
    AudioService(const GameDataAsset& gameAssets, const SoundManager& sounds)
        : gameAssets_(gameAssets), sounds_(sounds) {}

    void PlaySound(const std::string& name) override;
    void LoopSound(const std::string& name, float volumeScale, float fadeSeconds) override;
    void StopAllSound() override;
    void PlayPlayList(const std::string& musicName, float fadeSeconds) override;
    void StopPlayList() override;
    void PauseEverything() override;
    void ResumeEverything() override;
    // Call this when the level is over. Sounds that play once go on, and so does the music, because
    // whatever comes next chooses its own.
    void Leave();

    const SoundSource* FindLoop(const std::string& name) const;  // or null

private:
    struct Loop {
        SoundSource source;
        Fiber volume;
    };
    Routine FollowVolume(SoundSource* source, float volume, float fadeSeconds) const;

    const GameDataAsset& gameAssets_;
    const SoundManager sounds_;
    std::vector<std::shared_ptr<ISoundEffectPlayer>> played_;  // until they've ended
    std::map<std::string, Loop> loopingSoundNameToSources_;
    bool hasMusic_ = false, isPaused_ = false;
};
}  // namespace tiles
