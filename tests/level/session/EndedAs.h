// An attempt of which only the end is defined.
#pragma once
#include "level/session/ILevelPlayStateReader.h"

#include <stdexcept>

// Asking for the level, context or attempt throws, because there is no object to return a
// reference to. Tests that need one of them override that method.
struct EndedAs : ILevelPlayStateReader {
    explicit EndedAs(LevelState state) : state(state) {}
    const ILumoraLevel& LumoraLevel() const override { throw std::logic_error("no level"); }
    const LevelPlayingContext& Context() const override { throw std::logic_error("no level"); }
    LevelState State() const override { return state; }
    int MovesUsed() const override { return 0; }
    // Value-initialised and independent of state, so the two can disagree.
    BoardState GetBoardState() const override { return {}; }
    ILevelAttempt& Attempt() const override { throw std::logic_error("no level"); }
    IStatsTrackingSystem* StatsTrackingSystem() const override { return nullptr; }
    int MovesLeft() const override { return 0; }
    LevelState state;
};
