// A whole game: the level, its seeds, and what was done to the board at which tick. A board does
// the same again when the same is done to it.
#pragma once
#include "board/level/LevelData.h"
#include "foundation/records/kinds.h"

// One action. Kinds<LevelRecordingActionData> knows its classes.
struct LevelRecordingActionData {
    virtual ~LevelRecordingActionData() = default;
    virtual void Members(MemberList& m) = 0;
};

struct LevelRecordingStep {
    int tickCount = 0;  // ticks that were done before
    std::unique_ptr<LevelRecordingActionData> actionData;

    void Members(MemberList& m) {
        m("ti", tickCount);
        m("ad", actionData);
    }
};

struct LevelRecording {
    int seed = 0;                              // of the board
    std::optional<int> attemptSeed;            // of what no level decides; none: a fresh one
    int movesAdjustment = 0;                   // moves besides those of the level
    float fixedTimeStep = 0;                   // seconds a tick
    std::optional<std::string> bundleVersion;  // of the program that recorded it
    std::vector<LevelRecordingStep> steps;
    std::shared_ptr<LevelData> levelData;  // nobody changes it
    std::string levelName;

    void Members(MemberList& m) {
        m("s", seed);
        m("rs", attemptSeed, Mark::LeaveOut);
        m("ma", movesAdjustment);
        m("fts", fixedTimeStep);
        m("bv", bundleVersion, Mark::LeaveOut);
        m("ts", steps);
        m("ld", levelData);
        m("ln", levelName);
    }
};
