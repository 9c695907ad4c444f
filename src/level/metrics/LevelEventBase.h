// What all analytics events of a level tell.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

struct LevelEventBase : BasicEvent {
    RequiredParam<int> MovesAdjusted;
    RequiredParam<std::string> MovesAdjustedByIds;

    void Members(MemberList& m) override;
    void SetMovesAdjusted(int movesAdjusted, std::string adjustedByIds) {
        MovesAdjusted = movesAdjusted;
        MovesAdjustedByIds = std::move(adjustedByIds);
    }
};
