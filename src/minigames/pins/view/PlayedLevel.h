// A level that is being played. The scene steps it, and commands can still use it after the scene
// has been destroyed.
#pragma once
#include "minigames/frame/view/Physics2DUpdater.h"
#include "minigames/pins/Structure.h"

namespace pins {
struct PlayedLevel final : ISteppedWorld {
    explicit PlayedLevel(PullThePinsLevel played) : level(std::move(played)), structure(level) {
        structure.StepUntilStill();
    }
    void Step() override { structure.Step(); }

    const PullThePinsLevel level;
    Structure structure;
};

// Pictures are made for a phone that is 1080 units wide, which is 10 units in the rules.
constexpr float picturesPerUnit = 108;
inline Vector2 ToPictures(Vector2 place) { return place * picturesPerUnit; }
}  // namespace pins
