#include "PersistableStateHandler.h"

// The player's document isn't saved at once, but with its next save.
void PersistableStateHandler::Save() {
    storage_.Save(state_);
    auto& mirror = userSettings_.Get()->ActiveTests;
    mirror.clear();
    for (const AbTest& test : state_.ActivatedTests) mirror.push_back({test.Id, test.Group.Id});
    for (const AbServerTest& test : state_.ReceivedServerTests)
        mirror.push_back({test.AbTestId, test.AbTestGroupId});
}
