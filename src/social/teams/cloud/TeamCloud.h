/*
 * Declares the class that turns calls about teams into requests to the service. Each public method
 * takes its inputs by value and returns a Routine, and it delivers through the CloudAnswer in its
 * last parameter, which the caller reads once the Routine has ended. The private part has two
 * templates for sending, one for requests whose answer is read and one for commands that answer
 * with Nothing, plus helpers that write analytics entries. The object holds only references, so it
 * keeps no team data between calls.
 */
#pragma once
#include "ITeamCloud.h"
#include "cloud/requests/IRequestFactory.h"

struct IAnalytics;

namespace teams {
struct ITeamUserAccount;

class TeamCloud final : public ITeamCloud {
public:
    // Stores references and sends nothing. All three objects must outlive this one and any of its
    // Routines that are still running.
    TeamCloud(IRequestFactory& requests, const ITeamUserAccount& teamUserAccount,
              IAnalytics& analytics)
        : requests_(requests), teamUserAccount_(teamUserAccount), analytics_(analytics) {}

    Routine GetTeam(std::string teamId, std::vector<std::string> fields,
                    CloudAnswer<Team> result) override;
    // TeamSynchronizer passes no fields here and caches a successful answer as it stands. The id
    // of that team also decides whether the player is reported as being in a team, so an answer
    // for a player without one must have an empty id.
    Routine GetUserTeam(std::vector<std::string> fields, CloudAnswer<Team> result) override;
    // TeamStatusUpdater takes an empty id in a successful answer as "in no team". A failure must
    // therefore arrive as an error, not as an empty id, or the player would be reported as having
    // no team.
    Routine GetUserTeamId(CloudAnswer<std::string> result) override;
    // Both documents have the same type, so the compiler doesn't notice if they are swapped. What
    // to set comes first.
    Routine PatchTeamSettings(Json set, Json unset, CloudAnswer<Json> result) override;
    Routine CreateTeam(TeamSettings settings, CloudAnswer<std::string> result) override;
    Routine UpdateTeam(TeamSettings settings, CloudAnswer<Nothing> result) override;
    Routine RemoveMemberFromTeam(std::string memberId, CloudAnswer<Nothing> result) override;
    Routine JoinTeam(Team team, CloudAnswer<Nothing> result) override;
    Routine AskToJoinTeam(Team team, CloudAnswer<Nothing> result) override;
    Routine LeaveTeam(CloudAnswer<Nothing> result) override;
    Routine SearchForTeam(SearchFilters filters, std::string sortFieldName, bool descending,
                          int maxResults, CloudAnswer<std::vector<Team>> result) override;
    Routine GetTeamLeaderboard(std::string country, CloudAnswer<std::vector<Team>> result) override;
    Routine GetUserLeaderboard(std::string country,
                               CloudAnswer<std::vector<TeamUser>> result) override;
    Routine GetFriends(CloudAnswer<std::vector<TeamUser>> result) override;
    Routine GetFullChat(CloudAnswer<ChatMessages> result) override;
    // The id and the timestamp are both strings, so swapping them compiles. The id comes first.
    Routine GetChatSinceMessage(std::string latestMessageId, std::string latestMessageTimestamp,
                                CloudAnswer<ChatMessages> result) override;
    Routine SendMessage(std::string message, CloudAnswer<Nothing> result) override;
    Routine GetNewItemsCount(std::string latestReceivedTimestamp,
                             CloudAnswer<NewInboxItemCounts> result) override;
    Routine SendInvite(std::string friendProfileId, CloudAnswer<Nothing> result) override;
    Routine GetInvites(CloudAnswer<std::vector<Invite>> result) override;
    // Answers with a bool where RejectInvite answers with Nothing, so there is a value to look at
    // even if the call completed without errors.
    Routine AcceptInvite(std::string inviteId, TeamData team, CloudAnswer<bool> result) override;
    Routine RejectInvite(std::string inviteId, CloudAnswer<Nothing> result) override;
    Routine GetJoinRequests(CloudAnswer<std::vector<JoinRequest>> result) override;
    Routine AcceptJoinRequest(std::string requestId, CloudAnswer<Nothing> result) override;
    Routine RejectJoinRequest(std::string requestId, CloudAnswer<Nothing> result) override;
    Routine RequestLives(int amountOfLives, CloudAnswer<std::string> result) override;
    Routine SendLife(std::string livesRequestId, CloudAnswer<Nothing> result) override;
    Routine RequestBoosters(std::string boosterType, std::vector<BoosterRequestTier> tiers,
                            CloudAnswer<std::string> result) override;
    Routine SendBooster(std::string boosterRequestId, CloudAnswer<Nothing> result) override;
    Routine ClaimBoosters(std::string requestId, CloudAnswer<BoostersToClaim> result) override;
    Routine RequestLevelHelp(LevelHelpRequestData level,
                             CloudAnswer<RequestChatMessage> result) override;
    Routine SendLevelHelpAttemptFinished(std::string requestId, bool levelSucceeded,
                                         CloudAnswer<Nothing> result) override;
    Routine ClaimLevelHelp(std::string requestId, CloudAnswer<Nothing> result) override;
    Routine GetActiveLevelHelpRequest(CloudAnswer<RequestChatMessage> result) override;

private:
    // Sends the request. If it succeeds, reads the result and then calls succeeded, which reports
    // to analytics.
    template <class R, class T> Routine SendRequest(CloudRequest<R> request, CloudAnswer<T> result,
                                                    std::function<T(const R&)> read,
                                                    std::function<void(const T&)> succeeded = {});
    // The compiler finds E from the endpoint alone, so parameters can be given as a braced list
    // and succeeded as a lambda. There is no read function because the answer is always Nothing.
    // An empty succeeded is the default, and calling an empty std::function throws, so it has to
    // be tested first.
    template <class E>
    Routine SendCommand(const E& endpoint, const typename E::Parameters& parameters,
                        CloudAnswer<Nothing> result, std::function<void()> succeeded = {});
    void LogActivity(std::string id, std::string type, const char* state);
    void LogTeamJoined(const std::string& teamId, const char* how, int size);
    void LogJoinRequest(const Team& team, const char* who, std::string joinerId);
    // The leaver's id is an argument, so this can also serve for a member other than the player.
    void LogTeamLeft(const std::string& teamId, const char* why, int size, std::string leaverId);

    IRequestFactory& requests_;
    // Const, so this class can read the player's team account but not change it through this
    // reference.
    const ITeamUserAccount& teamUserAccount_;
    IAnalytics& analytics_;
};
}  // namespace teams
