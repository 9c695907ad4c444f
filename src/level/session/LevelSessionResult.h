// How a visit to a level ended.
#pragma once
#include "foundation/records/members.h"

#include <memory>

struct ILevelSessionData;

NAMED_ENUM(LevelSessionResult, Invalid, LeftPreAttempt, Abandoned, Won, Failed)

// Of an attempt that has ended.
LevelSessionResult ResultOf(const ILevelSessionData& session);

struct LevelSessionResultData {
    LevelSessionResult sessionResult = LevelSessionResult::Invalid;
    std::shared_ptr<ILevelSessionData> data;
};
