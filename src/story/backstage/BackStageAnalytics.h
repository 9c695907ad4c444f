#pragma once
#include "analytics/events/AnalyticsEvent.h"

class Character;
class EventClasses;
struct BackStageLockStatus;
struct IAnalytics;

struct EnterBackStageEvent : BasicEvent {
    EventInfo Info() const override;
};

struct ExitBackStageEvent : AnalyticsEvent {
    EventInfo Info() const override;
};

struct BackStageCharacterSelectEvent : BasicEvent {
    OptionalParam<std::string> CharacterName;
    OptionalParam<bool> IsLocked, IsComingSoon;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct IBackStageAnalytics {
    virtual ~IBackStageAnalytics() = default;
    virtual void OnEnterBackStage() = 0;
    virtual void OnExitBackStage() = 0;
    virtual void OnBackStageCharacterSelect(const Character& character,
                                            const BackStageLockStatus& lockStatus) = 0;
};

class BackStageAnalytics final : public IBackStageAnalytics {
public:
    explicit BackStageAnalytics(IAnalytics& analytics) : analytics_(analytics) {}
    void OnEnterBackStage() override;
    void OnExitBackStage() override;
    void OnBackStageCharacterSelect(const Character& character,
                                    const BackStageLockStatus& lockStatus) override;

private:
    IAnalytics& analytics_;
};

void AddBackStageEvents(EventClasses& events);
