/*
 * Fills the story's analytics events with values and describes their parameters. The constructors
 * copy what they need from the task or the choice, so an event doesn't depend on that data
 * afterwards. Each Members function names its own parameters first and then calls the one of its
 * base, which adds the shared ones.
 */
#include "StoryEvents.h"

#include "analytics/events/EventClasses.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/ICustomizable.h"
#include "story/episodes/model/TaskTreeData.h"

// Returns the given placeholder for an empty text, so that the parameter still has a readable
// value.
static std::string TextOr(const std::string& text, const char* none) {
    return text.empty() ? none : text;
}

// ---------------------------------------------------------------- tasks
TaskBasicEvent::TaskBasicEvent(const StoryTaskData& taskData, int cost, std::string episodeId,
                               int index)
    : Episode(std::move(episodeId)),
      Title(taskData.title),
      LocationId(TextOr(taskData.locationId, "none")),
      Cost(cost),
      Automatic(taskData.automatic),
      TaskId(taskData.id),
      Index(index) {}

// The names in quotes are separate from the C++ names, so renaming a member leaves the reported
// name as it is.
void TaskBasicEvent::Members(MemberList& m) {
    m("Episode", Episode, "The id of the episode.");
    m("Title", Title, "The title of the task.");
    m("LocationId", LocationId, "The location id.");
    m("Cost", Cost, "The currency cost of a task.");
    m("Automatic", Automatic, "Is the task running automatically.");
    m("TaskId", TaskId, "The id of the task");
    m("Index", Index, "Index of the task, use this to sort chronologically");
    BasicEvent::Members(m);
}

EventInfo TaskStartedEvent::Info() const {
    return {.name = "taskStarted", .description = "Logged when a cut scene is started."};
}

EventInfo TaskCompletedEvent::Info() const {
    return {.name = "taskCompleted", .description = "Logged when a cut scene is completed."};
}

// The three values aren't set by the constructor; StoryProgressionAnalytics fills them in before
// it logs the event.
void TaskCompletedEvent::Members(MemberList& m) {
    m("Duration", Duration, "The duration in seconds the task took.");
    // False for a task without a scene, for which TotalDialogs is 0.
    m("WasDialogSkipped", WasDialogSkipped, "Was any dialog skipped in the task.");
    m("TotalDialogs", TotalDialogs, "How many dialogs did the task contain");
    TaskBasicEvent::Members(m);
}

EventInfo TaskSkipEvent::Info() const {
    return {.name = "taskSkip", .description = "Logged when part of a cutscene is skipped"};
}

// Shared by the two skip events, so that their descriptions of the count can't drift apart.
static constexpr const char* dialogCountDescription =
    "How many dialogs actions have ran ( how far into the task we are includes skipped dialogs )";

void TaskSkipEvent::Members(MemberList& m) {
    m("DialogCount", DialogCount, dialogCountDescription);
    m("ChooseCount", ChooseCount, "How many choice actions ran");
    TaskBasicEvent::Members(m);
}

EventInfo TaskStopSkipEvent::Info() const {
    return {
        .name = "taskStopSkip",
        .description = "Logged when a skip is interrupted for a reason other than the task ending"};
}

void TaskStopSkipEvent::Members(MemberList& m) {
    // Holds the type name of the action at which the skip stopped.
    m("SkipEndReason", SkipEndReason, "Why the skip stopped before task completion");
    m("DialogCount", DialogCount, dialogCountDescription);
    m("ChooseCount", ChooseCount, "How many choice actions have ran ");
    TaskBasicEvent::Members(m);
}

// ---------------------------------------------------------------- choices
PropChosenEvent::PropChosenEvent(const ChosenCustomization& chosen, std::string episodeId)
    : MapPropId(chosen.customizable->Id()),
      MapPropName(chosen.customizable->Name()),
      PropVariation(TextOr(chosen.variationId.value_or(""), "<none>")),
      PropVariationName(TextOr(chosen.variationName, "<none>")),
      FirstPick(chosen.openedBy == OpenedBy::Story),
      Episode(std::move(episodeId)) {}

EventInfo PropChosenEvent::Info() const {
    return {.name = "propChosen",
            .description = "The event is sent when the user chooses a variation on a prop"};
}

void PropChosenEvent::Members(MemberList& m) {
    m("MapPropId", MapPropId, "The id of the prop.");
    m("MapPropName", MapPropName, "The name of the prop.");
    m("PropVariation", PropVariation, "The variation id chosen");
    m("PropVariationName", PropVariationName, "The variation name chosen");
    // True if the story opened the choice, and false if it was opened in another way. Earlier
    // choices aren't looked up.
    m("FirstPick", FirstPick, "Is this the first time it was chosen");
    m("Episode", Episode, "Episode id");
    BasicEvent::Members(m);
}

// Lists the five concrete events. TaskBasicEvent is left out because it serves as their common
// base; a new event needs its own line here.
void AddStoryEvents(EventClasses& events) {
    events.Add<TaskStartedEvent>();
    events.Add<TaskCompletedEvent>();
    events.Add<TaskSkipEvent>();
    events.Add<TaskStopSkipEvent>();
    events.Add<PropChosenEvent>();
}
