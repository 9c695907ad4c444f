// Lets members ask each other for lives. Lives that a member sends arrive in the other's inbox.
#pragma once
#include "social/chat/HelpKinds.h"
#include "social/teams/operations/ITeamOperations.h"

namespace teams {
struct TeamLivesSystem {
    TeamLivesSystem(HelpKinds& kinds, ITeamOperations& operations) {
        kinds.Register({ChatMessageType::LifeRequest, "TeamLives/MyLivesRequestMessage",
                        "TeamLives/OtherLivesRequestMessage", "TeamLives/SelectRequestLifeButton",
                        [&operations](EnumeratorResult<bool> result) {
                            return operations.RequestLives(result);
                        },
                        [&operations](std::string requestId, EnumeratorResult<bool> result) {
                            return operations.SendLifeHelp(std::move(requestId), result);
                        }});
    }
};
}  // namespace teams
