// Analytics events about tasks, and about the looks that players choose for things and people.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct ChosenCustomization;
struct StoryTaskData;

// The part that the task events share. Derived events inherit its constructor, which lets
// TaskEventFactory build each of them from the same four arguments.
struct TaskBasicEvent : BasicEvent {
    TaskBasicEvent() = default;
    TaskBasicEvent(const StoryTaskData& taskData, int cost, std::string episodeId, int index);

    RequiredParam<std::string> Episode, Title, LocationId;
    // The calculated cost if there is one, otherwise the cost written in the task's data.
    RequiredParam<int> Cost;
    RequiredParam<bool> Automatic;
    RequiredParam<std::string> TaskId;
    RequiredParam<int> Index;

    void Members(MemberList& m) override;
};

struct TaskStartedEvent : TaskBasicEvent {
    using TaskBasicEvent::TaskBasicEvent;
    EventInfo Info() const override;
};

struct TaskCompletedEvent : TaskBasicEvent {
    using TaskBasicEvent::TaskBasicEvent;
    // In seconds, and 0 if no start was recorded for the task.
    RequiredParam<double> Duration;
    RequiredParam<bool> WasDialogSkipped;
    RequiredParam<int> TotalDialogs;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct TaskSkipEvent : TaskBasicEvent {
    using TaskBasicEvent::TaskBasicEvent;
    // Both counts are set after construction, from the progress of the scene at the moment of the
    // skip.
    RequiredParam<int> DialogCount, ChooseCount;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct TaskStopSkipEvent : TaskBasicEvent {
    using TaskBasicEvent::TaskBasicEvent;
    // Set from the action that the scene reports when a skip stops.
    RequiredParam<std::string> SkipEndReason;
    RequiredParam<int> DialogCount, ChooseCount;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct PropChosenEvent : BasicEvent {
    PropChosenEvent() = default;
    // The customizable in chosen must not be null, because its id and name are read here.
    PropChosenEvent(const ChosenCustomization& chosen, std::string episodeId);

    RequiredParam<std::string> MapPropId, MapPropName, PropVariation, PropVariationName;
    RequiredParam<bool> FirstPick;
    RequiredParam<std::string> Episode;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddStoryEvents(EventClasses& events);
