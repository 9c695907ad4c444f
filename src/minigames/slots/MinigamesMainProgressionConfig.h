// Which minigames come between the main levels: "MinigamesMainProgression" in the configuration.
#pragma once
#include "foundation/records/members.h"

#include <algorithm>
#include <string>
#include <vector>

// Written as the numbers of the levels that it comes before, "10,10,15": twice before level 10.
struct ProgressionIndexList {
    std::vector<int> indices;  // so many levels are completed then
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

    // The first one for this slot, or none.
    const InjectedMinigame* FindSlot(int progression) const;
    void Members(MemberList& m);
};
