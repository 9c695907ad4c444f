#pragma once
#include "IPlayLevelAnalytics.h"
#include "analytics/events/AnalyticsEvent.h"

struct IAnalytics;

class PlayLevelAnalytics : public IPlayLevelAnalytics {
public:
    struct ReactOnConsequenceView : BasicEvent {
        RequiredParam<bool> PlayOn;  // false: the player starts the level again
        RequiredParam<int> LevelNumber;
        RequiredParam<std::string> ConsequenceType, ConsequenceInfo;

        EventInfo Info() const override {
            return {.name = "reactOnConsequenceView", .category = "PlayLevel"};
        }
        void Members(MemberList& m) override;
    };

    explicit PlayLevelAnalytics(IAnalytics& analytics) : analytics_(analytics) {}
    void LogReactAfterConsequenceView(bool playOn, int levelNumber, std::string consequenceType,
                                      std::string consequenceInfo) override;

private:
    IAnalytics& analytics_;
};
