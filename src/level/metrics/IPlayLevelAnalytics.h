// For the view that shows what another try would cost.
#pragma once
#include <string>

struct IPlayLevelAnalytics {
    virtual ~IPlayLevelAnalytics() = default;
    virtual void LogReactAfterConsequenceView(bool playOn, int levelNumber,
                                              std::string consequenceType,
                                              std::string consequenceInfo) = 0;
};
