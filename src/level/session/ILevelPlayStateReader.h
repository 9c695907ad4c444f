// How an attempt stands. It lies in the session's data.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

class LevelPlayingContext;
enum class BoardState;
struct ILevelAttempt;
struct ILumoraLevel;
struct IStatsTrackingSystem;

// While somebody plays, Failed means that nothing is decided yet.
NAMED_ENUM(LevelState, Undetermined, Completed, Failed, Abandoned)

struct ILevelPlayStateReader {
    virtual ~ILevelPlayStateReader() = default;
    Event<int> MovesChanged;  // so many are left

    virtual const ILumoraLevel& LumoraLevel() const = 0;
    virtual const LevelPlayingContext& Context() const = 0;
    virtual LevelState State() const = 0;
    virtual int MovesUsed() const = 0;  // two at once count as one

    // The board's own answers.
    virtual BoardState GetBoardState() const = 0;
    virtual ILevelAttempt& Attempt() const = 0;
    virtual IStatsTrackingSystem* StatsTrackingSystem() const = 0;
    virtual int MovesLeft() const = 0;
};
