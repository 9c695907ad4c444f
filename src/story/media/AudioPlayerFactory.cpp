/*
 * Builds players around the shared services, and lets callers play an effect without checking
 * whether there is one.
 */
#include "AudioPlayerFactory.h"

#include "SoundEffectPlayer.h"

namespace {
// Stands in when there is no sound, so that callers needn't check for null. It has no state, so
// one instance can serve them all.
struct NullPlayer final : ISoundEffectPlayer {
    const SoundClip* CurrentClip() const override { return nullptr; }
    void Play() override {}
    void PlaySequential() override {}
    void Stop() override {}
};
}  // namespace

std::shared_ptr<ISoundEffectPlayer> AudioPlayerFactory::CreateSoundEffectPlayer(
    const SoundEffectAsset& sound) {
    const auto player = std::make_shared<SoundEffectPlayer>(services_, sound);
    // Raised before the player is returned, so listeners know it before Play is called.
    PlayerCreated.Raise(*player);
    return player;
}

std::unique_ptr<IMusicPlayer> AudioPlayerFactory::CreateMusicPlayer(const MusicAsset& music) {
    return std::make_unique<MusicPlayer>(services_, music);
}

std::shared_ptr<ISoundEffectPlayer> ManagedSoundEffectPlayer::Play(const SoundEffectAsset* sound) {
    static const auto silentPlayer = std::make_shared<NullPlayer>();
    if (!sound) return silentPlayer;
    auto player = factory_.CreateSoundEffectPlayer(*sound);
    player->Play();
    return player;
}
