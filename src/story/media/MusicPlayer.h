// Plays tracks in a loop. One fades out while the next one fades in.
#pragma once
#include "IManagedMusicPlayer.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <memory>
#include <vector>

struct IAudioPlayerFactory;
struct SoundServices;
class SoundSource;

// Plays one track.
struct IMusicPlayer {
    virtual ~IMusicPlayer() = default;
    virtual bool IsPlaying() const = 0;  // false while it fades out
    virtual void Play(float fadeDuration) = 0;
    // MusicPlayer stops at once if the duration isn't above zero. Otherwise it keeps its source
    // until the fade is over.
    virtual void Stop(float fadeDuration) = 0;
    virtual const SoundSource* Source() const = 0;  // null while stopped
};

class MusicPlayer final : public IMusicPlayer {
public:
    MusicPlayer(SoundServices& services, const MusicAsset& music)
        : services_(services), music_(music) {}

    bool IsPlaying() const override;
    void Play(float fadeDuration) override;
    void Stop(float fadeDuration) override;
    const SoundSource* Source() const override { return source_.get(); }

private:
    void StartNextClip();
    void FadeTo(float volume, float duration);
    void ReleaseSource();
    // Needs a source, as does ReleaseSource.
    void RefreshVolume();
    Routine FadeVolume(float duration, float target);
    Routine FadeOut(float duration);
    Routine FollowSettings();

    SoundServices& services_;
    const MusicAsset& music_;
    // Shared with the pool, which counts it towards the asset's limit while it plays.
    std::shared_ptr<SoundSource> source_;
    // Kept when the track stops, so the next start goes on to the following clip.
    int sequentialStep_ = -1;
    bool isStopping_ = false;
    float clipVolume_ = 1, fadeVolume_ = 1;
    // Two fibers, because the settings must still be followed when no fade is running.
    Fiber fadeFiber_, volumeFiber_;
};

class ManagedMusicPlayer final : public IManagedMusicPlayer {
public:
    explicit ManagedMusicPlayer(IAudioPlayerFactory& factory) : factory_(factory) {}

    void Play(const MusicAsset* musicAsset, float fadeDuration) override;
    void Stop() override;

    struct Track {
        const MusicAsset* music;
        // Held by pointer, so the reference that PlayerOf returns stays valid when tracks_ grows.
        std::unique_ptr<IMusicPlayer> player;
    };
    const std::vector<Track>& Tracks() const { return tracks_; }  // all that were ever played
    // Also raised when a track is called back during its fade-out, but not when Play finds it
    // already playing.
    Event<const MusicAsset&> TrackStarted;

private:
    IMusicPlayer& PlayerOf(const MusicAsset& music);

    IAudioPlayerFactory& factory_;
    std::vector<Track> tracks_;
};
