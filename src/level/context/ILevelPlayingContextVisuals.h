// Part of a view that looks different in some kinds of levels.
#pragma once

class LevelPlayingContext;

struct ILevelPlayingContextVisuals {
    virtual ~ILevelPlayingContextVisuals() = default;
    virtual void UpdateVisuals(const LevelPlayingContext& context) = 0;
};
