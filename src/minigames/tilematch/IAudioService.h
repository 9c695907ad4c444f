// The sounds of the cloths, by name.
#pragma once
#include <string>

namespace tiles {
struct IAudioService {
    virtual ~IAudioService() = default;
    virtual void PlaySound(const std::string& name) = 0;
};

struct NoSounds final : IAudioService {
    void PlaySound(const std::string&) override {}
};
}  // namespace tiles
