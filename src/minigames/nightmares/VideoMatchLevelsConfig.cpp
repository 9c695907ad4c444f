#include "VideoMatchLevelsConfig.h"

#include "story/tasks/model/ITaskTreeFactory.h"

#include <algorithm>

void Requirement::Members(MemberList& m) {
    m("IgnoreTaskRequirement", IgnoreTaskRequirement,
      "Will this level ignore any task requirement for being played.");
    m("TaskIdRequirement", TaskIdRequirement,
      "The task id required to be reached. Found in Vellum.");
    m("TaskTreeIdRequirement", TaskTreeIdRequirement,
      "The task tree id required to be reached. Found in Vellum.");
    m("MainProgressionRequirement", MainProgressionRequirement,
      "Main progression number seen by the player before they can play the level");
}

bool Requirement::FulfillsRequirement(const ICompletedTasks& completedTasks,
                                      int mainProgression) const {
    return FulfillsProgressionRequirement(mainProgression) &&
           FulfillsTaskRequirement(completedTasks);
}

bool Requirement::FulfillsTaskRequirement(const ICompletedTasks& completedTasks) const {
    return IgnoreTaskRequirement ||
           completedTasks.IsCompleted(TaskTreeIdRequirement, TaskIdRequirement);
}

void VideoMatchLevelRules::Members(MemberList& m) {
    m("Id", Id, "The id of the level. Needs to match the one found in Vellum.");
    m("Enabled", Enabled, "Is the level enabled");
    m("AvailableRequirements", AvailableRequirements, "All requirement data for being available");
    m("DownloadRequirements", DownloadRequirements,
      "All requirement data for being able to start downloading the level");
    m("LevelPlayFrequency", LevelPlayFrequency,
      "How often is the player able to play the level. Based on main progression.");
    m("MaxAllowedMainProgressionForPlaying", MaxAllowedMainProgressionForPlaying,
      "The level is not allowed to play for players who progression is beyond the number. If its "
      "set to -1 it is ignored");
    m("CanReplayTheLevel", CanReplayTheLevel, "Can the player ever replay the level.");
    m("ShowPreGameView", ShowPreGameView, "Should the pregame view be shown?");
}

void VideoMatchLevelsConfig::Members(MemberList& m) {
    m("FeatureEnabled", FeatureEnabled, "Are any Video match levels enabled?");
    m("LevelRules", LevelRules, "Rules for each video match level");
}

const VideoMatchLevelRules* VideoMatchLevelsConfig::FindRules(const std::string& id) const {
    const auto found = std::ranges::find(LevelRules, id, &VideoMatchLevelRules::Id);
    return found == LevelRules.end() ? nullptr : &*found;
}

const VideoMatchLevelRules* VideoMatchLevelsConfig::FindEnabledRules(const std::string& id) const {
    const VideoMatchLevelRules* const rules = FindRules(id);
    return rules && rules->Enabled ? rules : nullptr;
}
