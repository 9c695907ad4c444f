// Everything that players can do with teams. The player confirms important steps first, and most
// errors are shown. A result of type bool is true if the operation has succeeded.
//
// Once its request is sent, an operation that changes something runs to its end, including its
// events and its price, even if the caller is gone. For example, founding a team closes the view
// that has started it.
#pragma once
#include "social/teams/cloud/ITeamCloud.h"

namespace teams {
// What the inbox needs. These show no errors.
struct ITeamInboxOperations {
    virtual ~ITeamInboxOperations() = default;

    virtual Routine GetNewItemsCount(std::string latestReceivedTimestamp,
                                     CloudAnswer<NewInboxItemCounts> result) = 0;
    virtual Routine GetInvites(CloudAnswer<std::vector<Invite>> result) = 0;
    virtual Routine GetJoinRequests(CloudAnswer<std::vector<JoinRequest>> result) = 0;
};

struct ITeamOperations : ITeamInboxOperations {
    virtual bool CanCreateTeam(const TeamSettings& settings) const = 0;  // shows no errors
    virtual Routine CreateTeam(TeamSettings settings, EnumeratorResult<bool> result) = 0;
    virtual Routine EditTeam(TeamSettings settings, EnumeratorResult<bool> result) = 0;
    virtual Routine RemoveMemberFromTeam(TeamUser member, EnumeratorResult<bool> result) = 0;

    // The result is also false if the player has only asked to join a closed team.
    virtual Routine JoinTeam(Team team, EnumeratorResult<bool> result) = 0;
    virtual Routine LeaveTeam(EnumeratorResult<bool> result) = 0;
    virtual Routine AcceptJoinRequest(std::string requestId, std::string joinerId,
                                      EnumeratorResult<bool> result) = 0;
    virtual Routine RejectJoinRequest(std::string requestId, EnumeratorResult<bool> result) = 0;
    virtual Routine Invite(TeamUser player, EnumeratorResult<bool> result) = 0;
    virtual Routine AcceptInvite(std::string inviteId, TeamData team,
                                 EnumeratorResult<bool> result) = 0;
    virtual Routine RejectInvite(std::string inviteId, EnumeratorResult<bool> result) = 0;

    // If fields is empty, all of them are fetched. The result is empty if that fails.
    virtual Routine GetTeam(std::string teamId, std::vector<std::string> fields,
                            EnumeratorResult<Team> result) = 0;
    virtual Routine GetUserTeam(std::vector<std::string> fields, EnumeratorResult<Team> result) = 0;
    virtual Routine GetTeamSettings(EnumeratorResult<Json> result) = 0;
    virtual Routine PatchSettings(Json set, Json unset, EnumeratorResult<Json> result) = 0;
    virtual Routine Search(SearchFilters filters, std::string sortFieldName, bool descending,
                           int maxResults, CloudAnswer<std::vector<Team>> result) = 0;
    virtual Routine GetTeamFriends(EnumeratorResult<std::vector<TeamUser>> result) = 0;
    // The best come first. If the player's own team isn't among them, it's added at the end.
    virtual Routine GetTeamLeaderboard(std::string country,
                                       EnumeratorResult<std::vector<Team>> result) = 0;
    virtual Routine GetUserLeaderboard(std::string country,
                                       EnumeratorResult<std::vector<TeamUser>> result) = 0;

    virtual Routine SendChatMessage(std::string message, EnumeratorResult<bool> result) = 0;
    virtual Routine RequestLives(EnumeratorResult<bool> result) = 0;
    virtual Routine SendLifeHelp(std::string requestId, EnumeratorResult<bool> result) = 0;
    virtual Routine RequestBoosters(EnumeratorResult<bool> result) = 0;
    virtual Routine SendBoosterHelp(std::string requestId, EnumeratorResult<bool> result) = 0;
    virtual Routine ClaimBoosters(std::string requestId, CloudAnswer<BoostersToClaim> result) = 0;
    virtual Routine RequestLevelHelp(LevelHelpRequestData level,
                                     CloudAnswer<RequestChatMessage> result) = 0;
    virtual Routine SendLevelHelp(std::string requestId, bool success,
                                  EnumeratorResult<bool> result) = 0;
    virtual Routine ClaimLevelHelp(std::string requestId, CloudAnswer<Nothing> result) = 0;

    // These show no errors.
    virtual Routine GetFullChat(CloudAnswer<ChatMessages> result) = 0;
    virtual Routine GetChatSinceMessage(std::string messageId, std::string messageTimestamp,
                                        CloudAnswer<ChatMessages> result) = 0;
    virtual Routine GetActiveLevelHelpRequest(CloudAnswer<RequestChatMessage> result) = 0;
};
}  // namespace teams
