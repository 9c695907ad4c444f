// The sounds of this minigame, by name. Unknown names are errors.
#pragma once
#include <string>

namespace tiles {
struct IAudioService {
    virtual ~IAudioService() = default;
    virtual void PlaySound(const std::string& name) = 0;  // plays it once
    // Plays a sound in a loop, and fades it in. Each sound can only have one loop at a time.
    virtual void LoopSound(const std::string& name, float volumeScale, float fadeSeconds) = 0;
    virtual void StopAllSound() = 0;  // but not the music

    // Plays one track at a time. The previous one fades out while the new one starts.
    virtual void PlayPlayList(const std::string& musicName, float fadeSeconds) = 0;
    virtual void StopPlayList() = 0;  // only if it was started here

    virtual void PauseEverything() = 0;  // all sounds of the game, not only these
    virtual void ResumeEverything() = 0;

    void StopAll() {
        StopAllSound();
        StopPlayList();
    }
};

struct NoSounds final : IAudioService {
    void PlaySound(const std::string&) override {}
    void LoopSound(const std::string&, float, float) override {}
    void StopAllSound() override {}
    void PlayPlayList(const std::string&, float) override {}
    void StopPlayList() override {}
    void PauseEverything() override {}
    void ResumeEverything() override {}
};
}  // namespace tiles
