// A whole game: the level, its seeds, and what was done to the board at which tick. Doing the same
// to the same board again gives the same game.
#pragma once
#include "board/level/LevelData.h"
#include "foundation/records/kinds.h"

// One action. Its classes are registered in Kinds<LevelRecordingActionData>.
struct LevelRecordingActionData {
    virtual ~LevelRecordingActionData() = default;
    virtual void Members(MemberList& m) = 0;
};

struct LevelRecordingStep {
    int tickCount = 0;  // the number of ticks before it
    std::unique_ptr<LevelRecordingActionData> actionData;

    void Members(MemberList& m) {
        m("ti", tickCount);
        m("ad", actionData);
    }
};

struct LevelRecording {
    int seed = 0;                              // the board's
    std::optional<int> attemptSeed;            // for what differs between attempts; none: random
    int movesAdjustment = 0;                   // added to the moves of the level
    float fixedTimeStep = 0;                   // seconds per tick
    std::optional<std::string> bundleVersion;  // of the program that recorded it
    std::vector<LevelRecordingStep> steps;
    std::shared_ptr<LevelData> levelData;  // must not be changed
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
