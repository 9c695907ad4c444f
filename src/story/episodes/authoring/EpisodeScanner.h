// Creates the list of all episodes from content/Story. Each has a file that is named after its id,
// and its tasks are in a file with the same name in content/Story/Tasks.
#pragma once
#include "story/episodes/model/EpisodeDatabase.h"

struct ScannedEpisodes {
    EpisodeDatabase database;         // without disabled episodes
    std::vector<std::string> errors;  // a line for each, with its file
};
ScannedEpisodes ScanEpisodes(const std::string& content);

// Finds errors that would keep players from the end of a story, and tasks whose ids could be
// confused. The names of the assets are those of their files.
std::vector<std::string> FindTaskTreeErrors(const std::vector<const TaskTreeAsset*>& trees);
