// The state of an attempt. Part of the session's data.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

class LevelPlayingContext;
enum class BoardState;
struct ILevelAttempt;
struct ILumoraLevel;
struct IStatsTrackingSystem;

// While the level is being played, the state is Failed, which then means "not decided yet".
NAMED_ENUM(LevelState, Undetermined, Completed, Failed, Abandoned)

struct ILevelPlayStateReader {
    virtual ~ILevelPlayStateReader() = default;
    Event<int> MovesChanged;  // the argument is the number of moves left

    virtual const ILumoraLevel& LumoraLevel() const = 0;
    virtual const LevelPlayingContext& Context() const = 0;
    virtual LevelState State() const = 0;
    virtual int MovesUsed() const = 0;  // if two are taken at once, they count as one

    // These come straight from the board.
    virtual BoardState GetBoardState() const = 0;
    virtual ILevelAttempt& Attempt() const = 0;
    virtual IStatsTrackingSystem* StatsTrackingSystem() const = 0;
    virtual int MovesLeft() const = 0;
};
