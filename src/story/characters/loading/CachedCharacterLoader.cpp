/*
 * Keeps the templates of an episode's people, so that later requests for them are answered without
 * loading. LoadEpisodeAssets finds the people through the episode's tasks and their scenes, then
 * fills the cache one by one. LoadCharacterTemplate reads from it and passes other ids on to the
 * wrapped loader.
 */
#include "CachedCharacterLoader.h"

#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/episodes/model/Episode.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"

#include <algorithm>

// Lists people in the order in which scenes need them.
std::vector<std::string> CachedCharacterLoader::FindAllCharactersInEpisode(
    const Episode& episode) const {
    std::vector<std::string> found;
    const ICutsceneInfoDatabase* const scenes = cutsceneInfoDatabaseFactory_.Database();
    const auto tree = episode.story ? taskTreeFactory_.CreateFromAsset(*episode.story) : nullptr;
    // Without a story, a task tree or scenes the list is empty, and Load then merely clears the
    // cache.
    if (!scenes || !tree) return found;
    for (const StoryTaskData* const task : tree->GetTasks())
        if (const CutsceneInfo* const scene = scenes->TryGetInfo(task->cutsceneGuid))
            for (const std::string& id : scene->UsedCharacters)
                if (!std::ranges::count(found, id)) found.push_back(id);
    return found;
}

// The list is made during this call and moved into the routine, which therefore doesn't use the
// episode later.
Routine CachedCharacterLoader::LoadEpisodeAssets(const Episode& episode) {
    return Load(FindAllCharactersInEpisode(episode));
}

// People who can't be loaded now are tried again when a scene needs them.
Routine CachedCharacterLoader::Load(std::vector<std::string> characterIds) {
    cachedCharacters_.clear();
    for (const std::string& id : characterIds) {
        // A new result for each person, so that a failed load can't store the previous person's
        // template.
        EnumeratorResult<CharacterTemplate> result;
        co_yield characterLoader_.LoadCharacterTemplate(id, result);
        if (result.value) cachedCharacters_[id] = result.value;
    }
}

Routine CachedCharacterLoader::LoadCharacterTemplate(std::string characterId,
                                                     EnumeratorResult<CharacterTemplate> result) {
    const auto cached = cachedCharacters_.find(characterId);
    if (cached == cachedCharacters_.end())
        co_yield characterLoader_.LoadCharacterTemplate(std::move(characterId), result);
    else
        result.value = cached->second;
}
