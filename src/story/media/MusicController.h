// Changes the music, or lowers it for a while.
#pragma once
#include "IMusicController.h"
#include "foundation/fibers/fiber.h"

#include <optional>

struct IManagedMusicPlayer;
struct ISoundLevels;

class MusicController final : public IMusicController {
public:
    MusicController(IManagedMusicPlayer& musicPlayer, ISoundLevels& levels)
        : musicPlayer_(musicPlayer), levels_(levels) {}

    void Play(const MusicAsset* musicAsset, float fadeDuration) override;
    void Stop() override;
    void DuckVolume(float duration, float volume) override;

    // Call this once all sounds can be loaded. Starts the music that was requested before, or the
    // boot music if nothing was.
    void PlayInitialMusic(const MusicAsset* bootMusic, float fadeDuration);

private:
    Routine Duck(float duration, float volume);

    IManagedMusicPlayer& musicPlayer_;
    ISoundLevels& levels_;
    std::optional<const MusicAsset*> requested_;  // null: silence was requested
    Fiber volumeDuckFiber_;
};
