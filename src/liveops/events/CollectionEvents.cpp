#include "CollectionEvents.h"

#include "liveops/features/IFeatureCalendar.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
#include <cstdint>
#include <utility>

using SharedState = std::shared_ptr<CollectionEventsPersistableState>;

SharedState CollectionEvents::State() const {
    return userSettings_.GetSettings<CollectionEventsPersistableState>();
}

std::shared_ptr<const CollectEvent> CollectionEvents::Current() const {
    return featureInfo_.GetEventWithId(State()->CurrentEventId);
}

// If the clock is set back, moves the event back by the same time, so the player keeps the time
// that was left. Undoes this if the clock later jumps ahead by as much, because it was right
// before. Otherwise, the event would be over after an evening with the clock in the past.
DateTime CollectionEvents::Now() const {
    constexpr std::int64_t inaccuracy = 600;  // seconds
    const SharedState state = State();
    const DateTime now = DateTime::UtcNow();
    const std::int64_t passed = (now - state->LastTimeRegistered).Seconds();
    // True if the event began while the clock was in the past, and the clock is right again.
    if (passed >= state->SecondsMovedBack + state->SecondsInPastAtStart - inaccuracy)
        state->SecondsMovedBack += std::exchange(state->SecondsInPastAtStart, 0);
    std::int64_t shift = 0;
    if (passed < 0)
        shift = passed;
    else if (passed >= state->SecondsMovedBack - inaccuracy)
        shift = state->SecondsMovedBack;
    state->SecondsMovedBack -= shift;
    state->StartTime = state->StartTime + TimeSpan::FromSeconds(double(shift));
    state->EndTime = state->EndTime + TimeSpan::FromSeconds(double(shift));
    state->LastTimeRegistered = now;
    return now;
}

// ---------------------------------------------------------------- the current event
bool CollectionEvents::IsAnyRunning() const {
    const SharedState state = State();
    if (!CanRunAny() || state->CurrentEventId.empty()) return false;
    if (Current()) return Now() <= state->EndTime;
    state->CurrentEventId.clear();  // the configuration no longer has it
    userSettings_.SaveLocalSettings();
    return false;
}

bool CollectionEvents::CompletedCurrentSequence() const {
    const auto event = Current();
    return !event || State()->CurrentStep >= int(event->Sequence.size());
}

bool CollectionEvents::TryStartNext() {
    if (!calendar_.IsCalendarOn() || !CanRunAny() ||
        (IsAnyRunning() && !CompletedCurrentSequence()) ||
        featureInfo_.Config()->DisableStartingNewEvents)
        return false;
    return StartNext();
}

// Returns the next event that may start. After the last one, the search begins again at the first.
// If no event may start, returns the first.
static const CollectEvent& NextAfter(const std::vector<CollectEvent>& events, std::string_view id) {
    const auto mayStart = [](const CollectEvent& event) { return !event.PreventFromStarting; };
    const auto current = std::ranges::find(events, id, &CollectEvent::Id);
    if (current != events.end())
        if (const auto next = std::find_if(current + 1, events.end(), mayStart);
            next != events.end())
            return *next;
    const auto first = std::ranges::find_if(events, mayStart);
    return first == events.end() ? events.front() : *first;
}

bool CollectionEvents::StartNext() {
    const auto config = featureInfo_.Config();
    if (config->CollectEvents.empty()) return false;
    StartEventSequence(NextAfter(config->CollectEvents, State()->CurrentEventId));
    return true;
}

void CollectionEvents::StartEventSequence(const CollectEvent& event) {
    const SharedState state = State();
    const DateTime now = DateTime::UtcNow();
    *state = {.CurrentEventId = event.Id,
              .EventCount = state->EventCount + 1,
              .StartTime = now,
              .EndTime = now + TimeSpan::FromSeconds(event.DurationInHours * 3600.0),
              .LastTimeRegistered = now,
              .SecondsInPastAtStart = state->SecondsMovedBack + state->SecondsInPastAtStart,
              .HasSeenTutorial = state->HasSeenTutorial};
    userSettings_.SaveLocalSettings();
    ProgressChanged.Raise();
}

// ---------------------------------------------------------------- collecting
// Keeps the count within the goal, because the configuration may have changed since the last level.
static StepProgressData CurrentProgressOf(const CollectEvent& event,
                                          const CollectionEventsPersistableState& state) {
    const CollectEventStep& step = event.Sequence[std::size_t(state.CurrentStep)];
    const int goal = std::max(step.Goal, 1), collected = std::min(state.CurrentCollected, goal);
    return {event.Id,  event.CollectItemType, state.CurrentStep, goal, collected,
            collected, step.Rewards};
}

CollectResult CollectionEvents::Collect(const CollectedItems& collectedItems) {
    CollectResult result;
    result.hasActiveCollectionEvent = IsAnyRunning();
    if (!result.hasActiveCollectionEvent) return result;
    const auto event = Current();
    result.finalStepIndex = int(event->Sequence.size()) - 1;
    const auto found = collectedItems.collected.find(event->CollectItemType);
    const int amount = found == collectedItems.collected.end() ? 0 : found->second;
    const auto step = GetCurrentStepState();
    if (amount < 1 && !(step && step->Completed())) {
        if (step) result.progress.push_back(*step);
        return result;
    }
    Fill(*event, amount, result);
    userSettings_.SaveLocalSettings();
    ProgressChanged.Raise();
    NewCollectResult.Raise(result);
    return result;
}

// Pieces that are left after the last step are lost.
void CollectionEvents::Fill(const CollectEvent& event, int amount, CollectResult& result) {
    const SharedState state = State();
    std::int64_t left = std::int64_t(state->CurrentCollected) + amount;
    while (state->CurrentStep <= result.finalStepIndex) {
        StepProgressData& step = result.progress.emplace_back(CurrentProgressOf(event, *state));
        step.currentCollected = int(std::min<std::int64_t>(left, step.collectGoal));
        state->CurrentCollected = step.currentCollected;
        if (!step.Completed()) return;
        result.rewards.push_back(std::make_shared<RewardData>(event.Id, step.stepIndex,
                                                              step.rewards, state->EventCount));
        left -= step.collectGoal;
        ++state->CurrentStep;
        state->CurrentCollected = 0;
    }
}

// ---------------------------------------------------------------- queries
std::string CollectionEvents::GetCurrentCollectItemType() const {
    const auto event = Current();
    return event ? event->CollectItemType : "";
}

std::string CollectionEvents::GetCurrentName() const {
    const auto event = Current();
    return event ? event->Name : "";
}

std::string CollectionEvents::GetCurrentInfoText() const {
    const auto event = Current();
    return event ? event->InfoText : "";
}

std::optional<StepProgressData> CollectionEvents::GetCurrentStepState() const {
    if (!IsAnyRunning() || CompletedCurrentSequence()) return std::nullopt;
    return CurrentProgressOf(*Current(), *State());
}

std::vector<CollectEventStep> CollectionEvents::GetAllSteps() const {
    return IsAnyRunning() ? Current()->Sequence : std::vector<CollectEventStep>();
}

TimeSpan CollectionEvents::GetTimeLeftForRunningEvent() const {
    const DateTime now = Now();  // must come first, because it may change EndTime
    return State()->EndTime - now;
}

void CollectionEvents::HasScrolledToReward() {
    State()->HasScrolledToReward = true;
    userSettings_.SaveLocalSettings();
}
