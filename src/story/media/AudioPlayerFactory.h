// Creates the players of effects and music, and holds what they share.
#pragma once
#include "AudioSourcePool.h"
#include "IManagedSoundEffectPlayer.h"
#include "MusicPlayer.h"
#include "foundation/random/noise.h"

struct IAudioAssetLoader;
struct ISoundLevels;

// AudioPlayerFactory fills this by position, so levels and loader must stay the first two members.
struct SoundServices {
    const ISoundLevels& levels;
    IAudioAssetLoader& loader;
    AudioSourcePool pool = {};
    // Its own generator, because replays depend on the game's random numbers.
    NoiseRNG random = NoiseRNG();
    std::map<const SoundEffectAsset*, double> lastPlayed = {};  // only for effects with a cooldown
};

struct IAudioPlayerFactory {
    virtual ~IAudioPlayerFactory() = default;
    // Listeners get a reference, not a share in the ownership. Only effects are announced, not
    // music.
    Event<ISoundEffectPlayer&> PlayerCreated;

    // An effect's player can have several owners, while a music player has exactly one.
    virtual std::shared_ptr<ISoundEffectPlayer> CreateSoundEffectPlayer(
        const SoundEffectAsset& sound) = 0;
    virtual std::unique_ptr<IMusicPlayer> CreateMusicPlayer(const MusicAsset& music) = 0;
};

class AudioPlayerFactory final : public IAudioPlayerFactory {
public:
    AudioPlayerFactory(const ISoundLevels& levels, IAudioAssetLoader& loader)
        : services_{levels, loader} {}

    std::shared_ptr<ISoundEffectPlayer> CreateSoundEffectPlayer(
        const SoundEffectAsset& sound) override;
    std::unique_ptr<IMusicPlayer> CreateMusicPlayer(const MusicAsset& music) override;

private:
    // One set per factory: players from two factories would share neither the pool nor the
    // cooldowns.
    SoundServices services_;
};

// Accepts null as a sound and then returns a silent player. Otherwise the effect has already been
// started when its player is returned.
class ManagedSoundEffectPlayer final : public IManagedSoundEffectPlayer {
public:
    explicit ManagedSoundEffectPlayer(IAudioPlayerFactory& factory) : factory_(factory) {}
    std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) override;

private:
    // Not owned, so the factory must outlive this object.
    IAudioPlayerFactory& factory_;
};
