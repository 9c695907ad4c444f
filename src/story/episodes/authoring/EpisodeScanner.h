// Makes the list of all episodes out of content/Story: a file for each, whose name is its id, and
// its tasks under the same name in content/Story/Tasks.
#pragma once
#include "story/episodes/model/EpisodeDatabase.h"

struct ScannedEpisodes {
    EpisodeDatabase database;         // without those that are switched off
    std::vector<std::string> faults;  // a line for each, with its file
};
ScannedEpisodes ScanEpisodes(const std::string& content);

// What would keep the player from the end of a story, or lead two modules to one task. An asset has
// the name of its file.
std::vector<std::string> FaultsOfTrees(const std::vector<const TaskTreeAsset*>& trees);
