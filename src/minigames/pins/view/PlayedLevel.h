// A level in play: the scene steps it, and commands can ask for it when that has gone.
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

// Pictures are made for a phone 1080 units wide, on which 10 of the rules' units have room.
constexpr float picturesPerUnit = 108;
inline Vector2 ToPictures(Vector2 place) { return place * picturesPerUnit; }
}  // namespace pins
