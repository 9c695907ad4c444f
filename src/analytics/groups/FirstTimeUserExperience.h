/*
 * Turns a step of the enum into an event with its number, a description and whether it was
 * skipped, and defines the settings section that lists the numbers of the steps already seen. The
 * logger works through two references, one to the analytics and one to that section, and owns
 * neither.
 */
#pragma once
#include "IFirstTimeUserExperienceAnalytics.h"
#include "analytics/events/AnalyticsEvent.h"
#include "persistence/settings/IUserSettingsGetter.h"

#include <vector>

class EventClasses;
struct IAnalytics;

struct FirstTimeUserExperienceEvent : AnalyticsEvent {
    static constexpr const char* name = "ftueFunnel";

    FirstTimeUserExperienceEvent() = default;
    // The enum goes out as its plain number, for example 13 for Task1End.
    FirstTimeUserExperienceEvent(FirstTimeUserExperienceStep step, const char* description,
                                 bool wasSkipped)
        : StepNumber(int(step)), StepDesc(description), StepSkipped(wasSkipped) {}

    RequiredParam<int> StepNumber;
    RequiredParam<std::string> StepDesc;
    RequiredParam<bool> StepSkipped;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// The "ftue" section of the player's document.
struct FTUEPersistableState {
    std::vector<int> SeenSteps;

    void Members(MemberList& m) { m("steps", SeenSteps); }
    void MergeFromOther(const FTUEPersistableState& newest, const FTUEPersistableState* last);
};

class FirstTimeUserExperienceAnalytics final : public IFirstTimeUserExperienceAnalytics {
public:
    FirstTimeUserExperienceAnalytics(IAnalytics& analytics,
                                     const IUserSettingsGetter<FTUEPersistableState>& state)
        : analytics_(analytics), state_(state) {}
    void Log(FirstTimeUserExperienceStep step, bool wasSkipped) override;

private:
    // Both must outlive this object, because it holds references.
    IAnalytics& analytics_;
    const IUserSettingsGetter<FTUEPersistableState>& state_;
};

void AddFirstSteps(EventClasses& events);
