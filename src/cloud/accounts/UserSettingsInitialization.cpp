/*
 * Supplies two functions for the player's settings: one sets the starting amounts, the other
 * brings an older document up to date. The update moves tasks that stand for episodes from the
 * main task tree to the list of completed episodes.
 */
#include "UserSettingsInitialization.h"

#include "StoryProgressMigration.h"
#include "boot/configuration/IConfigGetter.h"
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryService.h"
#include "economy/lives/LivesConfig.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

namespace {
constexpr std::string_view mainTaskTree = "c6b73b39a6a35a64bbf99686f3597d9e",
                           secondTaskTree = "32158ea15261e4700ad0fbd696987230";

// Episodes about single characters. In older documents, they are tasks in the main tree.
constexpr struct {
    const char *episode, *completedId;
} oldEpisodes[] = {
    {"Wrenna", "0"},
    {"Marlet", "3"},
    {"Brenwyn", "4"},
    {"Solenne", "1"},
    {"Quenby", "tn9P7oEL0Eyu5XWs"},
    {"Hobbe", "EzMneUweQEu69Fui"},
    {"Dorrel", "xFhsoKh3VUyPdYKn"},
    {"Meriweth", "jeUyHFog1kuBpmDh"},
    {"Florrin", "YYi9qWDgp0yHIJ5L"},
};
}  // namespace

void PatchUpUserSettings(Json& privateSettings) {
    if (privateSettings.Is() != Json::Kind::Table) return;
    TaskTreeHashtableModifier tasks(privateSettings);
    // This must come before the loop, where "1" also stands for "Solenne". If "47" isn't
    // completed, "1" is dropped here and the episode isn't marked; if it is, the loop moves "1" to
    // the episodes.
    if (tasks.IsCompleted(mainTaskTree, "1") && !tasks.IsCompleted(secondTaskTree, "47"))
        tasks.RemoveCompletedId(mainTaskTree, "1");

    EpisodeModelHashtableModifier episodes(privateSettings);
    // The task is removed only once the episode is listed. Without an "episodes" section, it
    // stays, so no progress is lost.
    for (const auto& [episode, completedId] : oldEpisodes)
        if (tasks.IsCompleted(mainTaskTree, completedId) && episodes.CompleteEpisodeId(episode))
            tasks.RemoveCompletedId(mainTaskTree, completedId);
}

UserSettingsInitializationSystem::UserSettingsInitializationSystem(
    IConfigGetter<LivesConfig>& lives) {
    userSettingsInitializationData = {
        [&lives](IUserSettings& userSettings) {
            auto& items = userSettings.GetSettings<Inventory::PersistableState>()->items;
            items[InventoryItem::StoryCurrency] = 0;
            // Gives at least one life: a configured 0 becomes 1, while 5 stays 5. The config is
            // read when this function runs, not when it's created.
            items[InventoryItem::Life] = std::max(1, lives.Get()->notLoggedInMaxlives);
        },
        [](Json& privateSettings, Json&) { PatchUpUserSettings(privateSettings); }};
}
