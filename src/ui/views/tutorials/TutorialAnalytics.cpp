#include "TutorialAnalytics.h"

#include "ITutorialViewQuery.h"
#include "TutorialDefinition.h"
#include "TutorialRegistries.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"

using ViewTutorials::TutorialDefinition, ViewTutorials::TutorialStep;

// ---------------------------------------------------------------- events
TutorialEventBase::TutorialEventBase(const TutorialDefinition& definition)
    : TutorialName(definition.name), FolderId(definition.stepsFolderGuid) {
    if (!definition.tutorialConditionId.empty()) ConditionId = definition.tutorialConditionId;
}

void TutorialEventBase::Members(MemberList& m) {
    m("FolderId", FolderId,
      "The uuid of the folder where the tutorial exists, this is unique per tutorial");
    m("ConditionId", ConditionId,
      "Name of the condition the tutorial is using. This is used to further identify the tutorial");
}

EventInfo TutorialStartedEvent::Info() const {
    return {.name = "tutorialStarted",
            .description = "The event is send after a new tutorial has been scheduled to start"};
}

void TutorialStartedEvent::Members(MemberList& m) {
    m("TutorialName", TutorialName, "Name of the tutorial that has started");
    TutorialEventBase::Members(m);
}

EventInfo TutorialEndedEvent::Info() const {
    return {.name = "tutorialEnded",
            .description = "The event is send after a tutorial has finished showing all the steps"};
}

void TutorialEndedEvent::Members(MemberList& m) {
    m("TutorialName", TutorialName, "Name of the tutorial that has ended");
    TutorialEventBase::Members(m);
}

TutorialStepEvent::TutorialStepEvent(const TutorialStep& step, const char* action)
    : TutorialStepName(step.stepName), ViewName(step.viewName), StepAction(action) {}

EventInfo TutorialStepEvent::Info() const {
    return {.name = "tutorialStep",
            .description =
                "Event sent on every action of the tutorial step when is being shown on "
                "to the player"};
}

void TutorialStepEvent::Members(MemberList& m) {
    m("TutorialStepName", TutorialStepName, "Name of the tutorial step that is being shown");
    m("ViewName", ViewName, "Name of the view where the step is being shown");
    m("StepAction", StepAction, "Sends the action the tutorial step is doing");
}

void AddTutorialEvents(EventClasses& events) {
    events.Add<TutorialStartedEvent>();
    events.Add<TutorialEndedEvent>();
    events.Add<TutorialStepEvent>();
}

// ---------------------------------------------------------------- listeners
TutorialAnalyticsReporter::TutorialAnalyticsReporter(ITutorialEvents& events, IAnalytics& analytics)
    : connections_{events.TutorialStarted.Connect([&](const TutorialDefinition& definition) {
                       analytics.LogEvent(TutorialStartedEvent(definition));
                   }),
                   events.TutorialEnded.Connect([&](const TutorialDefinition& definition) {
                       analytics.LogEvent(TutorialEndedEvent(definition));
                   }),
                   events.StepStarted.Connect([&](const TutorialStep& step) {
                       analytics.LogEvent(TutorialStepEvent(step, "Started"));
                   }),
                   events.StepEnded.Connect([&](const TutorialStep& step) {
                       analytics.LogEvent(TutorialStepEvent(step, "Ended"));
                   })} {}

TutorialViewEvents::TutorialViewEvents(ITutorialEvents& events,
                                       const TutorialViewEventHandlerRegistry& handlers,
                                       const ITutorialViewQuery& viewQuery)
    : started_(events.TutorialStarted.Connect([&, this](const TutorialDefinition& definition) {
          view_ = viewQuery.TopView();
          if (auto* const handler = handlers.Find(definition.tutorialEventsId))
              handler->OnTutorialStarted(view_.Get());
      })),
      ended_(events.TutorialEnded.Connect([&, this](const TutorialDefinition& definition) {
          if (auto* const handler = handlers.Find(definition.tutorialEventsId))
              handler->OnTutorialEnded(view_.Get());
      })) {}
