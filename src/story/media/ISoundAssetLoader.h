// Finds sounds by name, whichever archive they're in.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

struct ClipEntry;
struct MusicAsset;
struct SoundAsset;
struct SoundClip;
struct SoundEffectAsset;

struct LoadedSoundData {
    struct LoadedClip {
        const SoundClip* audioClip;  // null if it couldn't be loaded
        const ClipEntry* definition;
    };
    std::vector<LoadedClip> clips;  // in the same order as in the asset
};

struct IAudioAssetLoader {
    virtual ~IAudioAssetLoader() = default;
    // Returns at once, so it only finds clips in archives that are already open.
    virtual LoadedSoundData LoadAudioClips(const SoundAsset& asset) = 0;
};

struct ISoundAssetLoader : IAudioAssetLoader {
    // The results stay null if the asset can't be loaded.
    virtual Routine LoadSoundEffectAsset(std::string assetId,
                                         EnumeratorResult<const SoundEffectAsset*> result) = 0;
    virtual Routine LoadMusicAsset(std::string assetId,
                                   EnumeratorResult<const MusicAsset*> result) = 0;
    virtual Routine EnsureBundleReady(std::string soundAssetGuid) = 0;
};
