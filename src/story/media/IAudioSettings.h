// Whether the player wants to hear anything.
#pragma once

struct IAudioSettings {
    virtual ~IAudioSettings() = default;
    virtual bool IsAllowedToPlaySoundEffects() const = 0;
};

// Until players can choose.
struct AudioAlwaysOn final : IAudioSettings {
    bool IsAllowedToPlaySoundEffects() const override { return true; }
};
