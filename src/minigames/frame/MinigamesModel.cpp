/*
 * Reads and merges minigame progress, and saves the settings whenever SetProgress is called.
 */
#include "MinigamesModel.h"

#include "IMinigame.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/settings/IUserSettingsGetter.h"

#include <algorithm>

// Keeps the higher progress of each minigame, so that players never lose any.
void MinigamesPersistableState::MergeFromOther(const MinigamesPersistableState& newest,
                                               const MinigamesPersistableState*) {
    for (const auto& [id, progress] : newest.minigamesProgress) {
        // A minigame missing here starts at 0 and takes the other's value; one missing there is
        // left alone.
        int& mine = minigamesProgress[id];
        mine = std::max(mine, progress);
    }
}

void MinigamesModel::SetProgress(const IMinigame& minigame, int progress) {
    state_.Get()->minigamesProgress[minigame.Id()] = std::max(progress, 0);
    userSettings_.SaveLocalSettings();
    // Raised last, so that listeners read the new progress.
    ProgressChanged.Raise(minigame);
}

int MinigamesModel::GetProgress(const IMinigame* minigame) const {
    if (!minigame) return 0;
    const auto state = state_.Get();
    // find adds no entry, unlike [], so a minigame without one just reads as 0.
    const auto found = state->minigamesProgress.find(minigame->Id());
    return found == state->minigamesProgress.end() ? 0 : found->second;
}
