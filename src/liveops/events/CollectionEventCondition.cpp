/*
 * Says yes once, when first asked while an event runs.
 */
#include "CollectionEventCondition.h"

#include "CollectionEventsPersistableState.h"
#include "ICollectionEvents.h"
#include "persistence/settings/IUserSettings.h"

bool CollectionEventCondition::CanRun() {
    const auto state = userSettings_.GetSettings<CollectionEventsPersistableState>();
    if (state->HasSeenTutorial || !collectionEvents_.IsAnyRunning()) return false;
    // Asking uses up the one chance, so call this only when the tutorial can follow.
    state->HasSeenTutorial = true;
    userSettings_.SaveLocalSettings();
    return true;
}
