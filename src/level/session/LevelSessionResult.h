// How a level session ended.
#pragma once
#include "foundation/records/members.h"

#include <memory>

struct ILevelSessionData;

NAMED_ENUM(LevelSessionResult, Invalid, LeftPreAttempt, Abandoned, Won, Failed)

// Only for attempts that have ended.
LevelSessionResult ResultOf(const ILevelSessionData& session);

struct LevelSessionResultData {
    LevelSessionResult sessionResult = LevelSessionResult::Invalid;
    std::shared_ptr<ILevelSessionData> data;
};
