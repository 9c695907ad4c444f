/*
 * Edits the saved story progress in the player's private settings, a JSON document held by
 * reference. Lookups return pointers to const, so each change copies the tables on its path, edits
 * the copies and sets them back from the innermost outwards. The episode class first makes sure
 * that an existing section has a list to add to.
 */
#include "StoryProgressMigration.h"

#include "foundation/collections/contains.h"

#include <algorithm>

namespace {
// Passes null on, so a chain of lookups yields null as soon as one level is missing.
const Json* Find(const Json* table, std::string_view name) {
    return table ? table->Find(name) : nullptr;
}
}  // namespace

// ---------------------------------------------------------------- tasks
const Json* TaskTreeHashtableModifier::FindCompleted(std::string_view taskTreeId) const {
    return Find(Find(Find(settings_.Find("tasktree"), "td"), taskTreeId), "completed");
}

bool TaskTreeHashtableModifier::IsCompleted(std::string_view taskTreeId,
                                            std::string_view completedId) const {
    const Json* const completed = FindCompleted(taskTreeId);
    return completed && Contains(completed->Items(), completedId, &Json::Text);
}

void TaskTreeHashtableModifier::RemoveCompletedId(std::string_view taskTreeId,
                                                  std::string_view completedIdToRemove) {
    // Guarantees that the lookups below all succeed and that the id is found before it's erased.
    if (!IsCompleted(taskTreeId, completedIdToRemove)) return;
    std::vector<Json> left = FindCompleted(taskTreeId)->Items();
    // Only the first match goes; of two equal ids, one would stay.
    left.erase(std::ranges::find(left, completedIdToRemove, &Json::Text));
    Json taskTree = *settings_.Find("tasktree"), trees = *taskTree.Find("td"),
         tree = *trees.Find(taskTreeId);
    tree.Set("completed", Json::List(std::move(left)));
    trees.Set(taskTreeId, std::move(tree));
    taskTree.Set("td", std::move(trees));
    settings_.Set("tasktree", std::move(taskTree));
}

// ---------------------------------------------------------------- episodes
EpisodeModelHashtableModifier::EpisodeModelHashtableModifier(Json& privateSettings)
    : settings_(privateSettings) {
    const Json* const episodes = settings_.Find("episodes");
    if (!episodes || episodes->Is() != Json::Kind::Table) return;
    const Json* const completed = episodes->Find("cp");
    // A "cp" of any other kind is replaced by an empty list.
    if (completed && completed->Is() == Json::Kind::List) return;
    Json changed = *episodes;
    changed.Set("cp", Json::List({}));
    settings_.Set("episodes", std::move(changed));
}

bool EpisodeModelHashtableModifier::CompleteEpisodeId(const std::string& completedId) {
    const Json* const completed = Find(settings_.Find("episodes"), "cp");
    if (!completed) return false;
    // An id that's already listed also counts as success and isn't added twice, so the caller can
    // go on to remove the old task.
    if (Contains(completed->Items(), completedId, &Json::Text)) return true;
    Json episodes = *settings_.Find("episodes"), list = *completed;
    list.Add(completedId);
    episodes.Set("cp", std::move(list));
    settings_.Set("episodes", std::move(episodes));
    return true;
}
