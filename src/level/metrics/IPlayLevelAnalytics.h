// For views that show players what they would lose, and ask whether they want to continue.
#pragma once
#include <string>

struct IPlayLevelAnalytics {
    virtual ~IPlayLevelAnalytics() = default;
    virtual void LogReactAfterConsequenceView(bool playOn, int levelNumber,
                                              std::string consequenceType,
                                              std::string consequenceInfo) = 0;
};
