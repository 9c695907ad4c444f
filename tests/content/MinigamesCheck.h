// Checks that a level of the minigame is left each time that the play button can offer it, even if
// players always win as many levels as they can. Otherwise they would miss the reward.
#pragma once
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "minigames/frame/view/MinigamesLevelRequirements.h"
#include "minigames/slots/MinigamesMainProgressionConfig.h"

class MinigamesCheck {
public:
    static std::vector<std::string> Faults(const std::string& content) {
        const auto sections = JsonSerializer::Decode<Sections>(
            FileSystem::ReadAllText(content + "/Configuration/configuration.json").value_or(""));
        if (!sections) return {"The configuration can't be read"};
        std::vector<std::string> faults;
        for (InjectedMinigame game : sections->offered.InjectedGames) {
            std::ranges::sort(game.ProgressionIndices.indices);
            int won = 0;
            for (const int index : game.ProgressionIndices.indices) {
                const int locked = sections->FindLockedLevel(game.MinigameId, won, index + 1);
                if (!locked)
                    faults.push_back(Format("No level of {0} is kept for the time before level {1}",
                                            game.MinigameId, index + 1));
                won = locked;
            }
        }
        return faults;
    }

private:
    struct Sections {
        MinigamesMainProgressionConfig offered;
        MinigamesLevelRequirementConfig locks;

        void Members(MemberList& m) {
            m("MinigamesMainProgression", offered);
            m("MinigamesLevelRequirements", locks);
        }
        // The first level after those that were won that is still locked before this main level,
        // or 0.
        int FindLockedLevel(const std::string& game, int won, int mainLevel) const {
            int first = 0;
            for (const MinigameLevelRequirements& one : locks.MinigameRequirements)
                for (const MainProgressionLevelRequirement& lock : one.MainProgressionRequirements)
                    if (one.GameId == game && lock.MinigameLevelNumber > won &&
                        lock.MainProgressionToReach > mainLevel &&
                        (!first || lock.MinigameLevelNumber < first))
                        first = lock.MinigameLevelNumber;
            return first;
        }
    };
};
