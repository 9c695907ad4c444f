// The rules for dreams: the "VideoMatchLevels" section of the configuration.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>
#include <vector>

struct ICompletedTasks;

struct IRequirement {
    virtual ~IRequirement() = default;
    virtual bool FulfillsRequirement(const ICompletedTasks& completedTasks,
                                     int mainProgression) const = 0;
    virtual bool IgnoresTaskRequirement() const = 0;
};

struct Requirement final : IRequirement {
    bool IgnoreTaskRequirement = false;
    std::string TaskIdRequirement, TaskTreeIdRequirement;
    int MainProgressionRequirement = 0;  // completed main levels

    void Members(MemberList& m);
    bool FulfillsRequirement(const ICompletedTasks& completedTasks,
                             int mainProgression) const override;
    bool IgnoresTaskRequirement() const override { return IgnoreTaskRequirement; }
    bool FulfillsProgressionRequirement(int mainProgression) const {
        return mainProgression >= MainProgressionRequirement;
    }
    bool FulfillsTaskRequirement(const ICompletedTasks& completedTasks) const;
};

struct VideoMatchLevelRules {
    std::string Id;
    bool Enabled = false;
    std::optional<Requirement> AvailableRequirements, DownloadRequirements;  // empty: never
    int LevelPlayFrequency = 100;  // main levels before it can be replayed
    int MaxAllowedMainProgressionForPlaying = -1;
    bool CanReplayTheLevel = false;
    bool ShowPreGameView = true;

    void Members(MemberList& m);
    bool IsTooLateAt(int mainProgression) const {
        return MaxAllowedMainProgressionForPlaying >= 0 &&
               MaxAllowedMainProgressionForPlaying < mainProgression;
    }
};

struct VideoMatchLevelsConfig {
    bool FeatureEnabled = false;
    std::vector<VideoMatchLevelRules> LevelRules;

    void Members(MemberList& m);
    const VideoMatchLevelRules* FindRules(const std::string& id) const;  // the first, or null
    const VideoMatchLevelRules* FindEnabledRules(const std::string& id) const;  // null if disabled
};
