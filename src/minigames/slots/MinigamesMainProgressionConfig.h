// Defines which minigames come before which main levels: the "MinigamesMainProgression" section of
// the configuration.
#pragma once
#include "foundation/records/members.h"

#include <algorithm>
#include <string>
#include <vector>

// Written as a list of level numbers: "10,10,15" means twice before level 10 and once before level
// 15.
struct ProgressionIndexList {
    std::vector<int> indices;  // the number of levels completed before each
    bool operator==(const ProgressionIndexList&) const = default;
};
std::string ToText(const ProgressionIndexList& list);
bool FromText(std::string_view levelNumbers, ProgressionIndexList& list);

struct InjectedMinigame {
    std::string MinigameId;
    ProgressionIndexList ProgressionIndices;

    int CountLevelNumber(int progression) const {
        return int(std::ranges::count(ProgressionIndices.indices, progression));
    }
    void Members(MemberList& m);
};

struct MinigamesMainProgressionConfig {
    std::vector<InjectedMinigame> InjectedGames;

    // The first entry for this slot, or null.
    const InjectedMinigame* FindSlot(int progression) const;
    void Members(MemberList& m);
};
