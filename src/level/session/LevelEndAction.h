// The next step after a level. It's chosen by the player, or by the code that ends the level.
#pragma once
#include "foundation/records/members.h"

#include <optional>

struct ILevelSessionDataWriter;

NAMED_ENUM(LevelEndAction, Undefined, TryAgain, NextLevel, Home, GoToTasks, DirectlyToPrePlay)

// Part of a session's data. The code that ends a level sets it.
struct LevelEndActionResult {
    LevelEndAction endAction = LevelEndAction::Undefined;
};
void SetEndAction(ILevelSessionDataWriter& session, LevelEndAction action);

// Lets a feature choose instead. The override applies to one session, and is then cleared.
struct ILevelEndActionOverride {
    virtual ~ILevelEndActionOverride() = default;
    virtual std::optional<LevelEndAction> Override() const = 0;
    virtual void SetOverride(std::optional<LevelEndAction> action) = 0;
};
