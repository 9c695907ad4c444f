// What follows a level: the player's choice, or that of the step that ended it.
#pragma once
#include "foundation/records/members.h"

#include <optional>

struct ILevelSessionDataWriter;

NAMED_ENUM(LevelEndAction, Undefined, TryAgain, NextLevel, Home, GoToTasks, DirectlyToPrePlay)

// Lies in each session's data. Whoever ends a level writes into it.
struct LevelEndActionResult {
    LevelEndAction endAction = LevelEndAction::Undefined;
};
void SetEndAction(ILevelSessionDataWriter& session, LevelEndAction action);

// Lets a feature decide instead, once: after the next session it is empty again.
struct ILevelEndActionOverride {
    virtual ~ILevelEndActionOverride() = default;
    virtual std::optional<LevelEndAction> Override() const = 0;
    virtual void SetOverride(std::optional<LevelEndAction> action) = 0;
};
