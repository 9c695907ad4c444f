#include "CollectionEventsPersistableState.h"

#include <tuple>

using State = CollectionEventsPersistableState;

void State::Members(MemberList& m) {
    m("sq", CurrentEventId);
    m("cs", CurrentStep, AtLeast(0));
    m("cc", CurrentCollected, AtLeast(0));
    m("st", StartTime);
    m("et", EndTime);
    m("lt", LastTimeRegistered);
    m("hs", HasScrolledToReward);
    m("hst", HasSeenTutorial);
}

// The same event comes again after the others: then its times don't meet.
static bool IsSameRun(const State& a, const State& b) {
    return a.CurrentEventId == b.CurrentEventId && a.StartTime <= b.EndTime &&
           b.StartTime <= a.EndTime;
}

static auto Progress(const State& state) {
    return std::tuple(state.CurrentStep, state.CurrentCollected);
}

void State::MergeFromOther(const State& newest, const State*) {
    const bool hasSeenTutorial = HasSeenTutorial || newest.HasSeenTutorial;
    const bool isFurther = IsSameRun(*this, newest) ? Progress(newest) > Progress(*this)
                                                    : newest.StartTime > StartTime;
    if (isFurther) *this = newest;
    HasSeenTutorial = hasSeenTutorial;
}
