/*
 * Keeps the player's progress through minigame slots, and the scenes that have paid, in the user
 * settings. Getters read the current state each time instead of keeping a copy, so they also see
 * what a sync has changed. Setters write the state and save it, and those for the index and
 * counter then raise their event. MergeFromOther combines the progress of two devices.
 */
#include "LastCompletedIndexModel.h"

#include "foundation/collections/contains.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/settings/IUserSettingsGetter.h"

#include <tuple>

void MinigameMainProgressionPersistableState::Members(MemberList& m) {
    m("lci", LastCompletedIndex, AtLeast(0));
    m("lcc", LastCompletedCounter, AtLeast(0));
    m("scn", PaidInScenes);
}

// Slots and scenes that have paid on one device don't pay again on another.
void MinigameMainProgressionPersistableState::MergeFromOther(
    const MinigameMainProgressionPersistableState& newest,
    const MinigameMainProgressionPersistableState*) {
    // The index decides and the counter only breaks ties, so slot 5 with counter 0 beats slot 4
    // with counter 100. Both values are taken together: the higher of each would give slot 5 with
    // counter 100, which marks a slot as skipped that the player has never skipped.
    const auto latest = std::tie(newest.LastCompletedIndex, newest.LastCompletedCounter);
    if (latest > std::tie(LastCompletedIndex, LastCompletedCounter))
        std::tie(LastCompletedIndex, LastCompletedCounter) = latest;
    // Payments are united, so neither side loses one and no scene is added twice.
    for (const std::string& id : newest.PaidInScenes)
        if (!Contains(PaidInScenes, id)) PaidInScenes.push_back(id);
}

// Also raises the event after a sync, because another device may have closed the slot.
LastCompletedIndexModel::LastCompletedIndexModel(IUserSettings& userSettings,
                                                 const IUserSettingsGetter<State>& state)
    : userSettings_(userSettings),
      state_(state),
      synced_(userSettings.SettingsSynced.Connect([this] { LastCompletedIndexChanged.Raise(); })) {}

int LastCompletedIndexModel::LastCompletedIndex() const { return state_.Get()->LastCompletedIndex; }
int LastCompletedIndexModel::LastCompletedCounter() const {
    return state_.Get()->LastCompletedCounter;
}

// The counter is left as it is, so a caller that moves on to another slot has to set it
// separately. The event comes last, so that listeners find the new index already stored.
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

bool LastCompletedIndexModel::HasPaidInScene(const std::string& id) const {
    return Contains(state_.Get()->PaidInScenes, id);
}

void LastCompletedIndexModel::SetPaidInScene(const std::string& id) {
    state_.Get()->PaidInScenes.push_back(id);
    userSettings_.SaveLocalSettings();
}
