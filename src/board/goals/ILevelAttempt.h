// One attempt at a level: from the moment when the player may move until it's won, out of moves or
// failed.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

#include <memory>
#include <typeinfo>

NAMED_ENUM(BoardState, Running, CompletedGoals, OutOfMoves, Failed)

struct ILevelAttemptData {
    virtual ~ILevelAttemptData() = default;
};

struct ILevelAttempt {
    virtual ~ILevelAttempt() = default;
    virtual bool SupportsContinue() const = 0;  // true if the player may continue after losing
    virtual bool RequiresPreGameSpawnMask() const = 0;
    virtual BoardState State() const = 0;

    // Step the routine once per frame, after the board's ticks. After a continue, you can run it
    // again.
    virtual Routine RunAttempt(EnumeratorResult<BoardState> result) = 0;

    // The data of this kind of attempt, such as its LevelAttemptMovesReader or its
    // LevelAttemptTimer. Null if it has no T.
    template <class T> T* Get() const { return static_cast<T*>(FindData(typeid(T))); }
    template <class T> bool Has() const { return Get<T>() != nullptr; }

protected:
    virtual ILevelAttemptData* FindData(const std::type_info& type) const = 0;
};

// Implemented by a system if its kind of level has its own rules for winning and losing. Whatever
// wins the level must also be a goal or an IExternalGoalTracker. Otherwise, hints, boosters,
// tutorials and recordings go on after the win, because they only check the goals and the moves.
struct ILevelAttemptMaker {
    virtual ~ILevelAttemptMaker() = default;
    virtual std::unique_ptr<ILevelAttempt> MakeAttempt() = 0;
};
