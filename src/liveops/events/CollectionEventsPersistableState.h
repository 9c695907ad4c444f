// Which event runs, and how far the player has come in it.
#pragma once
#include "foundation/records/members.h"
#include "foundation/time/date.h"

struct CollectionEventsPersistableState {
    std::string CurrentEventId;  // of the latest one, also when it is over; empty: none yet
    int CurrentStep = 0;         // behind the last one when all are filled
    int CurrentCollected = 0;    // for this step
    int Number = 0;              // so many have begun; 0 in documents from before they were counted
    DateTime StartTime, EndTime, LastTimeRegistered;
    bool HasScrolledToReward = false, HasSeenTutorial = false;

    void Members(MemberList& m);
    // Takes over the other one's event as a whole, or nothing of it. Each machine begins them by
    // itself, and the same number is the same event, on whatever day.
    void MergeFromOther(const CollectionEventsPersistableState& newest,
                        const CollectionEventsPersistableState* last);
};
