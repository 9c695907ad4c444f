// Actions for music and sounds in scenes.
#pragma once
#include "ISoundActionUtility.h"
#include "foundation/records/members.h"
#include "story/actions/ActionLogic.h"

struct IManagedSoundEffectPlayer;
struct IMusicController;
struct ISoundAssetLoader;
struct SoundEffectAsset;

// Yes: lowers the music while the effect plays.
enum class DuckMusic : bool { No, Yes };
// Returns as soon as the effect has begun. If sound is null, nothing is heard and the music isn't
// lowered.
void PlaySoundEffect(const SoundEffectAsset* sound, DuckMusic duck,
                     IManagedSoundEffectPlayer& player, IMusicController& musicController);

// Keeps references to its three services, so they must outlive it and the routines it has started.
class SoundActionUtility final : public ISoundActionUtility {
public:
    SoundActionUtility(IManagedSoundEffectPlayer& soundEffectPlayer,
                       IMusicController& musicController, ISoundAssetLoader& soundAssetLoader)
        : soundEffectPlayer_(soundEffectPlayer),
          musicController_(musicController),
          soundAssetLoader_(soundAssetLoader) {}

    Routine PreloadSoundAsset(std::string soundAssetGuid) override;
    // The name is taken by value, because the routine waits for the loader and the caller's string
    // may be gone by then.
    Routine PlayMusic(std::string guid, float fadeDuration) override;
    Routine PlaySound(std::string guid, bool duckMusicVolume) override;

private:
    IManagedSoundEffectPlayer& soundEffectPlayer_;
    IMusicController& musicController_;
    ISoundAssetLoader& soundAssetLoader_;
};

// An action that needs a sound from the archives.
struct IAudioAction {
    virtual ~IAudioAction() = default;
    // Refers to a string inside the action, so don't keep it longer than the action.
    virtual const std::string& SoundAssetID() const = 0;
};

struct MusicActionData : ActionData, IAudioAction {
    std::string MusicId;
    // In seconds. This value holds unless the data sets another.
    float XFadeDuration = 0.5f;

    void Members(MemberList& m) override;
    const std::string& SoundAssetID() const override { return MusicId; }
};

struct PlaySoundActionData : ActionData, IAudioAction {
    std::string AssetId;
    // Effects leave the music as it is unless their data asks otherwise.
    bool DuckMusicVolume = false;

    void Members(MemberList& m) override;
    const std::string& SoundAssetID() const override { return AssetId; }
};

// MusicActionLogic and PlaySoundActionLogic also run while a scene is skipped. The scene goes on as
// soon as the sound has begun.
class MusicActionLogic final : public ActionLogic<MusicActionData> {
public:
    explicit MusicActionLogic(ISoundActionUtility& utility) : utility_(utility) {}
    Routine PreloadAssets(const MusicActionData& data, ActionRun& run) override;
    // Passes a copy of the name to the utility and returns its routine, so the routine doesn't
    // refer to data.
    Routine Run(const MusicActionData& data, ActionRun& run) override;

private:
    ISoundActionUtility& utility_;
};

class PlaySoundActionLogic final : public ActionLogic<PlaySoundActionData> {
public:
    explicit PlaySoundActionLogic(ISoundActionUtility& utility) : utility_(utility) {}
    Routine PreloadAssets(const PlaySoundActionData& data, ActionRun& run) override;
    // As with music, the utility gets a copy of the name. The routine ends when the effect has
    // begun, so a long effect doesn't hold up the scene.
    Routine Run(const PlaySoundActionData& data, ActionRun& run) override;

private:
    ISoundActionUtility& utility_;
};
