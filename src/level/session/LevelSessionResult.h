// How a visit to a level ended.
#pragma once
#include "foundation/records/members.h"

#include <memory>

struct ILevelSessionData;

NAMED_ENUM(LevelSessionResult, Invalid, LeftPreAttempt, Abandoned, Won, Failed)

struct LevelSessionResultData {
    LevelSessionResult sessionResult = LevelSessionResult::Invalid;
    std::shared_ptr<ILevelSessionData> data;
};
