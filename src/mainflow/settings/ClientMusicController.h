// Silences the music while an ad plays. The player's setting stays as it is.
#pragma once
#include "liveops/ads/IMusicControlProvider.h"
#include "story/media/ISoundLevels.h"

class ClientMusicController final : public IMusicControlProvider {
public:
    explicit ClientMusicController(ISoundLevels& levels) : levels_(levels) {}

    void PauseMusic() override {
        if (!levels_.IsAllowedToPlayMusic()) return;
        wasAllowedToPlayMusic_ = true;
        levels_.SetMusicSilenced(true);
    }
    void ResumeMusic() override {
        if (levels_.IsAllowedToPlayMusic() || !wasAllowedToPlayMusic_) return;
        wasAllowedToPlayMusic_ = false;
        levels_.SetMusicSilenced(false);
    }
    bool IsAllowedToPlayMusic() const override { return levels_.IsAllowedToPlayMusic(); }

private:
    ISoundLevels& levels_;
    bool wasAllowedToPlayMusic_ = false;
};
