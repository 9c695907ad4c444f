// All requests to the service about teams. There is always a result. If the request has failed, the
// result contains the error instead of a value.
#pragma once
#include "cloud/requests/CloudResponse.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "social/teams/ChatMessages.h"

#include <map>

namespace teams {
// How a request ended. It starts out as a failure, so a result that is read before an answer has
// been written to it counts as an error and not as a success.
struct CloudOutcome {
    int returnCode = ReturnCode::UnexpectedError;
    std::string errorInfo = "no response";
    // Zero and positive codes are successes, negative ones are errors.
    bool DidCompleteWithoutErrors() const { return returnCode >= 0; }
    // True if the service has refused. Without a readable answer, it may still have done what was
    // asked.
    bool IsRefusal() const {
        // A lost connection and an unexpected error are the two failures that leave the outcome
        // open. FoundingPrice::EndAttempt depends on this difference: only a refusal may delete
        // the note of a price.
        return returnCode < 0 && returnCode != ReturnCode::ClientConnectionError &&
               returnCode != ReturnCode::UnexpectedError;
    }
};

// After a failure, value is just a default T. Check DidCompleteWithoutErrors() before using it,
// because an empty list or id can also come from a successful request.
template <class T> struct CloudResult : CloudOutcome {
    T value{};
};
// The routine writes a CloudResult into the value of the EnumeratorResult, so what was asked for
// is in result.value.value, next to result.value.returnCode.
template <class T> using CloudAnswer = EnumeratorResult<CloudResult<T>>;
// The value type of requests that only succeed or fail.
struct Nothing {};

// What a claimed booster request has earned. ClaimBoosters fills it in, and GetBoostersToClaim()
// then works out the amounts.
struct BoostersToClaim {
    std::vector<std::string> items;
    int receivedHelps = 0;
    // Must be in ascending order of helps, because the last tier that was reached decides the
    // duration.
    std::vector<BoosterRequestTier> tiers;

    // The seconds of each booster, from the highest tier that was reached.
    std::vector<ItemAmount> GetBoostersToClaim() const;
};

struct NewInboxItemCounts {
    int invites = 0, joinRequests = 0;
};

// Each method returns a routine and writes its outcome to result, so read the result after the
// routine has ended. Arguments are passed by value, so the caller needn't keep its own strings and
// lists alive while the request runs.
struct ITeamCloud {
    virtual ~ITeamCloud() = default;

    // If fields is empty, all of them are fetched.
    virtual Routine GetTeam(std::string teamId, std::vector<std::string> fields,
                            CloudAnswer<Team> result) = 0;
    // If the answer contains no team, this is still a success, with a default Team as the value.
    virtual Routine GetUserTeam(std::vector<std::string> fields, CloudAnswer<Team> result) = 0;
    // Succeeds with an empty id if the answer contains no team.
    virtual Routine GetUserTeamId(CloudAnswer<std::string> result) = 0;
    virtual Routine PatchTeamSettings(Json set, Json unset, CloudAnswer<Json> result) = 0;
    // The value is the id of the new team. A failure that isn't a refusal doesn't prove that the
    // team wasn't created.
    virtual Routine CreateTeam(TeamSettings settings, CloudAnswer<std::string> result) = 0;
    virtual Routine UpdateTeam(TeamSettings settings, CloudAnswer<Nothing> result) = 0;
    virtual Routine RemoveMemberFromTeam(std::string memberId, CloudAnswer<Nothing> result) = 0;
    virtual Routine JoinTeam(Team team, CloudAnswer<Nothing> result) = 0;
    virtual Routine AskToJoinTeam(Team team, CloudAnswer<Nothing> result) = 0;
    virtual Routine LeaveTeam(CloudAnswer<Nothing> result) = 0;
    virtual Routine SearchForTeam(SearchFilters filters, std::string sortFieldName, bool descending,
                                  int maxResults, CloudAnswer<std::vector<Team>> result) = 0;
    virtual Routine GetTeamLeaderboard(std::string country,
                                       CloudAnswer<std::vector<Team>> result) = 0;
    virtual Routine GetUserLeaderboard(std::string country,
                                       CloudAnswer<std::vector<TeamUser>> result) = 0;
    virtual Routine GetFriends(CloudAnswer<std::vector<TeamUser>> result) = 0;

    virtual Routine GetFullChat(CloudAnswer<ChatMessages> result) = 0;
    // Leaving both arguments empty fetches the same as GetFullChat.
    virtual Routine GetChatSinceMessage(std::string latestMessageId,
                                        std::string latestMessageTimestamp,
                                        CloudAnswer<ChatMessages> result) = 0;
    virtual Routine SendMessage(std::string message, CloudAnswer<Nothing> result) = 0;

    virtual Routine GetNewItemsCount(std::string latestReceivedTimestamp,
                                     CloudAnswer<NewInboxItemCounts> result) = 0;
    virtual Routine SendInvite(std::string friendProfileId, CloudAnswer<Nothing> result) = 0;
    virtual Routine GetInvites(CloudAnswer<std::vector<Invite>> result) = 0;
    // The result is true if the player is in that team now.
    virtual Routine AcceptInvite(std::string inviteId, TeamData team, CloudAnswer<bool> result) = 0;
    virtual Routine RejectInvite(std::string inviteId, CloudAnswer<Nothing> result) = 0;
    virtual Routine GetJoinRequests(CloudAnswer<std::vector<JoinRequest>> result) = 0;
    virtual Routine AcceptJoinRequest(std::string requestId, CloudAnswer<Nothing> result) = 0;
    virtual Routine RejectJoinRequest(std::string requestId, CloudAnswer<Nothing> result) = 0;

    // Requests for lives and boosters return their id.
    virtual Routine RequestLives(int amountOfLives, CloudAnswer<std::string> result) = 0;
    // Takes the id of the request for lives, not the id of the player who asked.
    virtual Routine SendLife(std::string livesRequestId, CloudAnswer<Nothing> result) = 0;
    virtual Routine RequestBoosters(std::string boosterType, std::vector<BoosterRequestTier> tiers,
                                    CloudAnswer<std::string> result) = 0;
    virtual Routine SendBooster(std::string boosterRequestId, CloudAnswer<Nothing> result) = 0;
    // Gives nothing to the player by itself. The caller has to hand out what GetBoostersToClaim()
    // returns.
    virtual Routine ClaimBoosters(std::string requestId, CloudAnswer<BoostersToClaim> result) = 0;
    virtual Routine RequestLevelHelp(LevelHelpRequestData level,
                                     CloudAnswer<RequestChatMessage> result) = 0;
    virtual Routine SendLevelHelpAttemptFinished(std::string requestId, bool levelSucceeded,
                                                 CloudAnswer<Nothing> result) = 0;
    virtual Routine ClaimLevelHelp(std::string requestId, CloudAnswer<Nothing> result) = 0;
    // Succeeds with a default message if there is no such request.
    virtual Routine GetActiveLevelHelpRequest(CloudAnswer<RequestChatMessage> result) = 0;
};
}  // namespace teams
