// Edits what older versions have stored of the story, before anything reads it.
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

// Gives the section of the episodes a list of completed ones, if it's there without.
class EpisodeModelHashtableModifier {
public:
    explicit EpisodeModelHashtableModifier(Json& privateSettings);
    bool CompleteEpisodeId(const std::string& completedId);  // false without that section

private:
    Json& settings_;
};
