// The things that players lose if they give up a level, and the view that warns them first.
#pragma once
#include "LevelPlayingContext.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct IConsequenceView {
    virtual ~IConsequenceView() = default;
    Event<> Continue;  // a button was pressed, except one that buys moves
    virtual void ShowMissingPieces() = 0;
    virtual void ShowConsequencePanel() = 0;
    virtual void AddConsequence(std::unique_ptr<Node> consequence) = 0;  // adds its icon
};

struct IConsequence {
    virtual ~IConsequence() = default;
    virtual bool IsValid(const LevelPlayingContext& context) const = 0;
    virtual Routine Show(IConsequenceView& view) = 0;
};

struct IConsequenceRegistry {
    virtual ~IConsequenceRegistry() = default;
    virtual void Register(IConsequence& consequence) = 0;
};

struct IConsequences {
    virtual ~IConsequences() = default;
    virtual Routine ShowConsequences(LevelPlayingContext context, IConsequenceView& view) = 0;
    virtual bool HasAnyValidConsequences(const LevelPlayingContext& context) const = 0;
};
