#include "CollectionEventsPersistableState.h"

#include <tuple>

using State = CollectionEventsPersistableState;

void State::Members(MemberList& m) {
    m("sq", CurrentEventId);
    m("cs", CurrentStep, AtLeast(0));
    m("cc", CurrentCollected, AtLeast(0));
    m("n", EventCount, AtLeast(0));
    m("st", StartTime);
    m("et", EndTime);
    m("lt", LastTimeRegistered);
    m("mb", SecondsMovedBack, AtLeast(0));
    m("ps", SecondsInPastAtStart, AtLeast(0));
    m("hs", HasScrolledToReward);
    m("hst", HasSeenTutorial);
}

// In old documents, events have no number. Two runs of the same event are then told apart by their
// times. These can overlap if the player was quick. Then the runs are different if only one of them
// has begun since the last synchronisation.
static bool IsSameRun(const State& a, const State& b, const State* last) {
    if (a.EventCount > 0) return a.CurrentEventId == b.CurrentEventId;
    const auto hasGoneOn = [last](const State& state) {
        return last && (state.StartTime - last->StartTime).Seconds() > 0;  // stored in seconds
    };
    return a.CurrentEventId == b.CurrentEventId && hasGoneOn(a) == hasGoneOn(b) &&
           a.StartTime <= b.EndTime && b.StartTime <= a.EndTime;
}

static auto Progress(const State& state) {
    return std::tuple(state.CurrentStep, state.CurrentCollected);
}

void State::MergeFromOther(const State& newest, const State* last) {
    const bool hasSeenTutorial = HasSeenTutorial || newest.HasSeenTutorial;
    const bool isFurther = EventCount != newest.EventCount  ? newest.EventCount > EventCount
                           : IsSameRun(*this, newest, last) ? Progress(newest) > Progress(*this)
                                                            : newest.StartTime > StartTime;
    if (isFurther) *this = newest;
    HasSeenTutorial = hasSeenTutorial;
}
