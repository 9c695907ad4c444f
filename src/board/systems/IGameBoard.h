// The board of one level, as its systems, pieces and states see it.
#pragma once
#include "ISystem.h"
#include "foundation/events/event.h"
#include "fwd.h"

#include <memory>
#include <vector>

class Routine;

class IGameBoard {
public:
    virtual ~IGameBoard() = default;

    virtual ::Pieces& Pieces() = 0;
    virtual ::Cells& Cells() = 0;
    virtual const GameBoardSettings& Setup() const = 0;
    virtual int Seed() const = 0;
    virtual int FrameCount() const = 0;  // ticks so far

    // Everybody who needs random numbers keeps a generator of his own; each begins with the same.
    // What no level decides, such as the contents of a surprise, differs between attempts.
    virtual std::unique_ptr<IRandom> CreateRandom() = 0;
    virtual std::unique_ptr<IRandom> CreateAttemptRandom() = 0;
    virtual int NumbersDrawn() const = 0;  // from all of these generators

    // For questions from outside: a replay doesn't ask them, so their numbers mustn't count.
    virtual int AttemptSeed() const = 0;

    // The first step runs inside the call, the others at the end of each tick: a routine that is
    // started by a system's tick advances twice in that tick.
    virtual void RunLogic(Routine routine) = 0;
    virtual bool IsLogicRunning() const = 0;
    virtual void Destroy() = 0;

    virtual BoardInput& Input() = 0;
    virtual ::MovesTracker& MovesTracker() = 0;
    virtual IGameboardPausing& GameboardPausing() = 0;
    virtual ::LevelType LevelType() const = 0;
    virtual IDynamicDifficultyAdjustmentFacade* DDA() const = 0;
    virtual IBoardStability* Stability() = 0;
    virtual IAttackSystem& Attacking() = 0;

    // The first system that is a T, in the order of adding. Look systems up when you are made or
    // started, never inside a tick.
    template <class T> T* GetSystem() const {
        for (const auto& system : Systems())
            if (auto* found = dynamic_cast<T*>(system.get())) return found;
        return nullptr;
    }

    template <class T> std::vector<T*> FindSystemsImplementing() const {
        std::vector<T*> all;
        for (const auto& system : Systems())
            if (auto* found = dynamic_cast<T*>(system.get())) all.push_back(found);
        return all;
    }

    Event<IGameBoard&> OnBoardLoaded, OnStart, OnDestroy;
    Event<> TickBegins;  // the ticks so far don't count it yet
    Event<> TickEnds;

protected:
    virtual const std::vector<std::unique_ptr<ISystem>>& Systems() const = 0;
};
