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

    // Code that needs random numbers keeps its own generator. CreateRandom always gives the same
    // numbers for the same seed. CreateAttemptRandom is for things that differ in each attempt,
    // such as the contents of a chest.
    virtual std::unique_ptr<IRandom> CreateRandom() = 0;
    virtual std::unique_ptr<IRandom> CreateAttemptRandom() = 0;
    virtual int RandomNumberCount() const = 0;  // numbers drawn from all these generators

    // For random numbers that are needed outside the board. These mustn't use up the board's own,
    // because a replay doesn't ask for them.
    virtual int AttemptSeed() const = 0;

    // The first step runs inside this call, the others at the end of each tick. So a routine that a
    // system starts in its tick advances twice in that tick.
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

    // The first system that is a T, or null. This is a slow search, so don't repeat it in every
    // tick.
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
    Event<> TickBegins;  // FrameCount doesn't include this tick yet
    Event<> TickEnds;

protected:
    virtual const std::vector<std::unique_ptr<ISystem>>& Systems() const = 0;
};
