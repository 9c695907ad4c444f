// Reports the start and end of tutorials to analytics and to registered handlers.
#pragma once
#include "ITutorials.h"
#include "analytics/events/AnalyticsEvent.h"
#include "engine/node/object.h"

class EventClasses;
struct IAnalytics;
struct ITutorialViewQuery;
struct IView;
struct TutorialViewEventHandlerRegistry;

struct TutorialEventBase : AnalyticsEvent {
    RequiredParam<std::string> TutorialName, FolderId;
    OptionalParam<std::string> ConditionId;

    TutorialEventBase() = default;
    explicit TutorialEventBase(const ViewTutorials::TutorialDefinition& definition);
    void Members(MemberList& m) override;
};
struct TutorialStartedEvent : TutorialEventBase {
    using TutorialEventBase::TutorialEventBase;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};
struct TutorialEndedEvent : TutorialEventBase {
    using TutorialEventBase::TutorialEventBase;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};
struct TutorialStepEvent : AnalyticsEvent {
    RequiredParam<std::string> TutorialStepName, ViewName, StepAction;

    TutorialStepEvent() = default;
    TutorialStepEvent(const ViewTutorials::TutorialStep& step, const char* action);
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};
void AddTutorialEvents(EventClasses& events);

class TutorialAnalyticsReporter {
public:
    TutorialAnalyticsReporter(ITutorialEvents& events, IAnalytics& analytics);

private:
    Connection connections_[4];
};

// Handlers get the view that was on top when the tutorial started.
class TutorialViewEvents {
public:
    TutorialViewEvents(ITutorialEvents& events, const TutorialViewEventHandlerRegistry& handlers,
                       const ITutorialViewQuery& viewQuery);

private:
    Ref<IView> view_;
    Connection started_, ended_;
};
