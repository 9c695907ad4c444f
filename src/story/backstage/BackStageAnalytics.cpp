#include "BackStageAnalytics.h"

#include "BackStageUnlockModel.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"
#include "story/characters/model/Character.h"

EventInfo EnterBackStageEvent::Info() const {
    return {
        .name = "enterBackStage", .category = "BackStage", .description = "Backstage is opened"};
}

EventInfo ExitBackStageEvent::Info() const {
    return {.name = "exitBackStage", .category = "BackStage", .description = "Backstage is left"};
}

EventInfo BackStageCharacterSelectEvent::Info() const {
    return {.name = "backStageCharacterSelect",
            .category = "BackStage",
            .description = "The player has chosen a person backstage"};
}

void BackStageCharacterSelectEvent::Members(MemberList& m) {
    m("CharacterName", CharacterName, "Name of selected character");
    m("IsLocked", IsLocked, "Is access to the character locked");
    m("IsComingSoon", IsComingSoon, "Is access to the character coming soon");
    BasicEvent::Members(m);
}

void BackStageAnalytics::OnEnterBackStage() { analytics_.LogEvent(EnterBackStageEvent()); }
void BackStageAnalytics::OnExitBackStage() { analytics_.LogEvent(ExitBackStageEvent()); }

void BackStageAnalytics::OnBackStageCharacterSelect(const Character& character,
                                                    const BackStageLockStatus& lockStatus) {
    BackStageCharacterSelectEvent event;
    event.CharacterName = character.CharacterName();
    event.IsLocked = lockStatus.isLocked;
    event.IsComingSoon = lockStatus.isComingSoon;
    analytics_.LogEvent(event);
}

void AddBackStageEvents(EventClasses& events) {
    events.Add<EnterBackStageEvent>();
    events.Add<ExitBackStageEvent>();
    events.Add<BackStageCharacterSelectEvent>();
}
