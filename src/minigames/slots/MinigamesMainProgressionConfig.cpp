#include "MinigamesMainProgressionConfig.h"

#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"

std::string ToText(const ProgressionIndexList& list) {
    std::string levelNumbers;
    for (const int index : list.indices)
        levelNumbers += (levelNumbers.empty() ? "" : ",") + std::to_string(index + 1);
    return levelNumbers;
}

// Skips everything that isn't a level number.
bool FromText(std::string_view levelNumbers, ProgressionIndexList& list) {
    list.indices.clear();
    for (std::string_view entry : Split(levelNumbers, ',')) {
        entry = Trim(entry);
        if (entry.starts_with('+')) entry.remove_prefix(1);
        if (const auto number = ReadNumber<int>(entry); number && *number > 0)
            list.indices.push_back(*number - 1);
    }
    return true;
}

void InjectedMinigame::Members(MemberList& m) {
    m("minigameId", MinigameId, "Id of minigame, eg TripleMatch");
    m("levelNumbers", ProgressionIndices, "The main levels that it comes before: \"31,71\"");
}

const InjectedMinigame* MinigamesMainProgressionConfig::FindSlot(int progression) const {
    const auto found = std::ranges::find_if(InjectedGames, [progression](const auto& injected) {
        return injected.CountLevelNumber(progression) > 0;
    });
    return found != InjectedGames.end() ? &*found : nullptr;
}

void MinigamesMainProgressionConfig::Members(MemberList& m) { m("InjectedGames", InjectedGames); }
