// Section "BackStage" of the configuration: when the player may go there, and whom he may dress.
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
