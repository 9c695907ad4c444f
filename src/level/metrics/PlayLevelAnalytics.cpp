#include "PlayLevelAnalytics.h"

#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"

void PlayLevelAnalytics::ReactOnConsequenceView::Members(MemberList& m) {
    m("PlayOn", PlayOn);
    m("LevelNumber", LevelNumber);
    m("ConsequenceType", ConsequenceType);
    m("ConsequenceInfo", ConsequenceInfo);
    BasicEvent::Members(m);
}

void PlayLevelAnalytics::LogReactAfterConsequenceView(bool playOn, int levelNumber,
                                                      std::string consequenceType,
                                                      std::string consequenceInfo) {
    ReactOnConsequenceView event;
    event.PlayOn = playOn;
    event.LevelNumber = levelNumber;
    event.ConsequenceType = std::move(consequenceType);
    event.ConsequenceInfo = std::move(consequenceInfo);
    analytics_.LogEvent(event);
}
