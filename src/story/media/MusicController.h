// Which music is heard, and how it steps back for a moment.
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

    // All sounds can be loaded by now. What was asked for before begins; the game may have been
    // quicker than its own beginning, so the boot's track is only for where nobody has asked.
    void PlayFirst(const MusicAsset* bootMusic, float fadeDuration);

private:
    Routine Duck(float duration, float volume);

    IManagedMusicPlayer& musicPlayer_;
    ISoundLevels& levels_;
    std::optional<const MusicAsset*> asked_;  // none of them is silence
    Fiber volumeDuckFiber_;
};
