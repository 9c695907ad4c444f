#include "LastCompletedIndexModel.h"

#include "persistence/settings/IUserSettings.h"
#include "persistence/settings/IUserSettingsGetter.h"

#include <tuple>

void MinigameMainProgressionPersistableState::Members(MemberList& m) {
    m("lci", LastCompletedIndex, AtLeast(0));
    m("lcc", LastCompletedCounter, AtLeast(0));
}

// What has paid stays closed, whichever device it was on.
void MinigameMainProgressionPersistableState::MergeFromOther(
    const MinigameMainProgressionPersistableState& newest,
    const MinigameMainProgressionPersistableState*) {
    if (std::tie(newest.LastCompletedIndex, newest.LastCompletedCounter) >
        std::tie(LastCompletedIndex, LastCompletedCounter))
        *this = newest;
}

int LastCompletedIndexModel::LastCompletedIndex() const { return state_.Get()->LastCompletedIndex; }
int LastCompletedIndexModel::LastCompletedCounter() const {
    return state_.Get()->LastCompletedCounter;
}

void LastCompletedIndexModel::SetLastCompletedIndex(int index) {
    state_.Get()->LastCompletedIndex = index;
    userSettings_.SaveLocalSettings();
    LastCompletedIndexChanged.Raise();
}

void LastCompletedIndexModel::SetLastCompletedCounter(int counter) {
    state_.Get()->LastCompletedCounter = counter;
    userSettings_.SaveLocalSettings();
    LastCompletedCounterChanged.Raise();
}
