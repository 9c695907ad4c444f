// The "BackStage" section of the configuration: when backstage opens, and whom players can dress
// there.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct BackStageCharacterUnlockRequirements {
    std::string Name;
    bool IsComingSoon = false;
    int UnlocksAtLevel = 0, EpisodeRequired = 0;  // 0: none

    void Members(MemberList& m);
};

struct BackStageConfiguration {
    bool FeatureEnabled = true;
    int UnlocksAtLevel = 0, EpisodeRequired = 0;
    std::vector<BackStageCharacterUnlockRequirements> CharacterUnlockRequirements;

    void Members(MemberList& m);
};
