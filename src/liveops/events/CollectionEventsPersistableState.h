// The stored state: the current event, and the player's progress in it.
#pragma once
#include "foundation/records/members.h"
#include "foundation/time/date.h"

struct CollectionEventsPersistableState {
    std::string CurrentEventId;  // the latest event, even if it's over; empty if there is none
    int CurrentStep = 0;         // index; one past the last step if all are filled
    int CurrentCollected = 0;    // in this step
    int EventCount = 0;          // number of events begun so far; 0 in old documents
    DateTime StartTime, EndTime, LastTimeRegistered;
    std::int64_t SecondsMovedBack = 0;  // by how much the clock has moved StartTime and EndTime
    // How far in the past the clock may have been when the event began.
    std::int64_t SecondsInPastAtStart = 0;
    bool HasScrolledToReward = false, HasSeenTutorial = false;

    void Members(MemberList& m);
    // Takes over the other device's event as a whole, or not at all. Each device begins events by
    // itself. Events with the same id and number are the same event, even if they began at
    // different times.
    void MergeFromOther(const CollectionEventsPersistableState& newest,
                        const CollectionEventsPersistableState* last);
};
