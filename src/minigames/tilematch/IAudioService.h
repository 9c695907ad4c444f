// The sounds of the cloths, by name. One that nobody knows is an error.
#pragma once
#include <string>

namespace tiles {
struct IAudioService {
    virtual ~IAudioService() = default;
    virtual void PlaySound(const std::string& name) = 0;  // once
    // Again and again, rising for so many seconds. Each only once at a time.
    virtual void LoopSound(const std::string& name, float volumeScale, float fadeSeconds) = 0;
    virtual void StopAllSound() = 0;  // but not the music

    // One track at a time; the one before fades out meanwhile.
    virtual void PlayPlayList(const std::string& musicName, float fadeSeconds) = 0;
    virtual void StopPlayList() = 0;  // only what was begun here

    virtual void PauseEverything() = 0;  // all that the game is heard with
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
