// Migrates story progress saved by older versions, before anything reads it.
#pragma once
#include "foundation/records/json.h"

class TaskTreeHashtableModifier {
public:
    explicit TaskTreeHashtableModifier(Json& privateSettings) : settings_(privateSettings) {}
    bool IsCompleted(std::string_view taskTreeId, std::string_view completedId) const;
    void RemoveCompletedId(std::string_view taskTreeId, std::string_view completedIdToRemove);

private:
    const Json* FindCompleted(std::string_view taskTreeId) const;
    Json& settings_;
};

// If the document's "episodes" section has no list of completed episodes, adds an empty one.
class EpisodeModelHashtableModifier {
public:
    explicit EpisodeModelHashtableModifier(Json& privateSettings);
    bool CompleteEpisodeId(const std::string& completedId);  // false if "episodes" is missing

private:
    Json& settings_;
};
