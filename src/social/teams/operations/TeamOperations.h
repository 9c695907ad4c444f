#pragma once
#include "ITeamOperations.h"
#include "TeamErrors.h"

struct IAnalytics;
struct IInventoryManager;

namespace teams {
struct IDialogDisplayer;
struct ITeamEvents;
struct ITeamSynchronizer;
struct ITeamUserAccount;
class FoundingPrice;
class TeamDetails;

class TeamOperations final : public ITeamOperations {
public:
    struct Services {
        ITeamCloud& cloud;
        ITeamUserAccount& account;
        ITeamSynchronizer& synchronizer;
        ITeamEvents& events;
        IDialogDisplayer& dialogs;
        const TeamDetails& details;
        FoundingPrice& price;
        const IInventoryManager& inventory;
        IAnalytics& analytics;
    };
    explicit TeamOperations(const Services& needs) : services_(needs) {}

    bool CanCreateTeam(const TeamSettings& settings) const override;
    Routine CreateTeam(TeamSettings settings, EnumeratorResult<bool> result) override;
    Routine EditTeam(TeamSettings settings, EnumeratorResult<bool> result) override;
    Routine RemoveMemberFromTeam(TeamUser member, EnumeratorResult<bool> result) override;
    Routine JoinTeam(Team team, EnumeratorResult<bool> result) override;
    Routine LeaveTeam(EnumeratorResult<bool> result) override;
    Routine AcceptJoinRequest(std::string requestId, std::string joinerId,
                              EnumeratorResult<bool> result) override;
    Routine RejectJoinRequest(std::string requestId, EnumeratorResult<bool> result) override;
    Routine Invite(TeamUser player, EnumeratorResult<bool> result) override;
    Routine AcceptInvite(std::string inviteId, TeamData team,
                         EnumeratorResult<bool> result) override;
    Routine RejectInvite(std::string inviteId, EnumeratorResult<bool> result) override;

    Routine GetTeam(std::string teamId, std::vector<std::string> fields,
                    EnumeratorResult<Team> result) override;
    Routine GetUserTeam(std::vector<std::string> fields, EnumeratorResult<Team> result) override;
    Routine GetTeamSettings(EnumeratorResult<Json> result) override;
    Routine PatchSettings(Json set, Json unset, EnumeratorResult<Json> result) override;
    Routine Search(SearchFilters filters, std::string sortFieldName, bool descending,
                   int maxResults, CloudAnswer<std::vector<Team>> result) override;
    Routine GetTeamFriends(EnumeratorResult<std::vector<TeamUser>> result) override;
    Routine GetTeamLeaderboard(std::string country,
                               EnumeratorResult<std::vector<Team>> result) override;
    Routine GetUserLeaderboard(std::string country,
                               EnumeratorResult<std::vector<TeamUser>> result) override;

    Routine SendChatMessage(std::string message, EnumeratorResult<bool> result) override;
    Routine RequestLives(EnumeratorResult<bool> result) override;
    Routine SendLifeHelp(std::string requestId, EnumeratorResult<bool> result) override;
    Routine RequestBoosters(EnumeratorResult<bool> result) override;
    Routine SendBoosterHelp(std::string requestId, EnumeratorResult<bool> result) override;
    Routine ClaimBoosters(std::string requestId, CloudAnswer<BoostersToClaim> result) override;
    Routine RequestLevelHelp(LevelHelpRequestData level,
                             CloudAnswer<RequestChatMessage> result) override;
    Routine SendLevelHelp(std::string requestId, bool success,
                          EnumeratorResult<bool> result) override;
    Routine ClaimLevelHelp(std::string requestId, CloudAnswer<Nothing> result) override;

    Routine GetFullChat(CloudAnswer<ChatMessages> result) override;
    Routine GetChatSinceMessage(std::string messageId, std::string messageTimestamp,
                                CloudAnswer<ChatMessages> result) override;
    Routine GetNewItemsCount(std::string latestReceivedTimestamp,
                             CloudAnswer<NewInboxItemCounts> result) override;
    Routine GetInvites(CloudAnswer<std::vector<teams::Invite>> result) override;
    Routine GetJoinRequests(CloudAnswer<std::vector<JoinRequest>> result) override;
    Routine GetActiveLevelHelpRequest(CloudAnswer<RequestChatMessage> result) override;

private:
    template <class T> using Call = std::function<Routine(CloudAnswer<T>)>;
    using Check = std::function<Routine(EnumeratorResult<bool>)>;

    // Sends a request, shows its errors, and tries again as long as the player wants to. If a
    // refusal may mean that an earlier attempt has worked, isDone finds out. Without isDone, that's
    // taken for granted.
    template <class T> Routine SendWithRetry(TeamRequest request, Call<T> call,
                                             CloudAnswer<T> answer, Check isDone = {});
    Routine ShowRequestError(TeamRequest request, CloudOutcome outcome,
                             EnumeratorResult<bool> retry);
    // These run to their end, even if the caller is gone. The result says whether the request
    // worked.
    template <class T>
    Routine SendToCompletion(TeamRequest request, Call<T> call, CloudAnswer<T> answer);
    Routine SendCommand(TeamRequest request, Call<Nothing> call, EnumeratorResult<bool> result);
    Routine DoWithWaitMessage(TeamRequest request, Call<Nothing> call,
                              EnumeratorResult<bool> result);
    On ShowWaitMessage();  // shows the wait message until the calling routine ends
    Routine ConfirmSwitch(std::string newTeam, std::string newBanner,
                          EnumeratorResult<bool> result);

    std::string FindSettingsProblem(const TeamSettings& settings) const;

    // These continue even if the caller is destroyed. RequestToJoin is the exception: only its
    // request to the service continues, not its dialogs.
    Routine SendNewTeam(TeamSettings settings, EnumeratorResult<bool> result);
    Routine CheckFounded(std::string name, EnumeratorResult<bool> result);
    Routine Update(TeamSettings settings, EnumeratorResult<bool> result);
    Routine Join(Team team, bool leavesFirst, EnumeratorResult<bool> result);
    Routine CheckMembership(std::string teamId, EnumeratorResult<bool> result);
    Routine Leave(EnumeratorResult<bool> result);
    Routine RequestToJoin(Team team);
    Routine JoinByInvite(std::string inviteId, TeamData team, EnumeratorResult<bool> result);
    Routine AcceptMember(std::string requestId, std::string joinerId,
                         EnumeratorResult<bool> result);

    const Services services_;
};
}  // namespace teams
