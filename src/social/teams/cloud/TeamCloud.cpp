/*
 * Turns each team operation into a request to an endpoint, converts the answer to the game's own
 * types, and logs an analytics event for some of those that succeed. All requests go through
 * SendRequest, which runs the request, fills in the outcome, and then calls read and, if there is
 * one, succeeded. SendCommand wraps it for requests without a value. The callbacks capture this
 * and run when the answer arrives, so the TeamCloud must exist until its routines have ended.
 */
#include "TeamCloud.h"

#include "analytics/events/IAnalytics.h"
#include "cloud/client/ErrorMessages.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/TeamRecords.h"
#include "economy/items/InventoryItem.h"
#include "foundation/log/log.h"
#include "foundation/text/strings.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamAnalytics.h"

#include <ranges>

namespace teams {
namespace {
constexpr LogCategory teamLog{"Teams"};
// For requests that shouldn't wait behind others. The inbox lists and counts, the chat, the lookup
// of the team id and the active level help request leave it out and get the default priority of
// Create.
constexpr auto interactive = RequestPriority::Interactive;
constexpr int maxLeaderboardEntries = 100;

// Tells "not given" apart from an empty value in the parameters. An empty team id, for example, is
// left out of the request, and that is how GetUserTeam asks for the player's own team.
template <class T> std::optional<T> NulloptIfEmpty(T value) {
    return value.empty() ? std::nullopt : std::optional(std::move(value));
}

// ---------------------------------------------------------------- reading the answers
Team TeamFrom(const std::optional<TeamDTO>& sent) {
    // A missing team isn't an error here. It becomes a default Team, which callers have to
    // recognise.
    return sent ? Team(TeamData::From(*sent)) : Team();
}

// Skips entries without an id, so the list can be shorter than the one that was sent.
std::vector<Team> TeamsFrom(const std::vector<TeamDTO>& sent) {
    std::vector<Team> teams;
    for (const TeamDTO& team : sent)
        if (!team.Id.empty()) teams.emplace_back(TeamData::From(team));
    return teams;
}

std::vector<TeamUser> UsersFrom(const std::vector<TeamUserWithTeamDTO>& sent) {
    std::vector<TeamUser> users;
    // A user needs a profile with an id to be listed, but not a team: without one, the user gets a
    // default Team.
    for (const auto& [profile, team] : sent)
        if (profile && !profile->Id.empty())
            users.emplace_back(TeamUserData::From(*profile), TeamFrom(team));
    return users;
}

// Copies what invites and requests to join have in common. Item has to be named by the caller,
// while Sent follows from the argument. Without a sender in the answer, Sender keeps its default.
template <class Item, class Sent>
Item ItemFrom(const Sent& sent, const std::optional<ProfileDTO>& sender, InboxItemTypes type) {
    Item item;
    item.Id = sent.Id;
    item.CreatedAt = sent.CreatedAt;
    item.Type = type;
    if (sender) item.Sender = Profile::From(*sender);
    return item;
}

// Gives a default message if the answer has no request, so its callers needn't handle a missing
// one.
RequestChatMessage LevelHelpFrom(const std::optional<LevelHelpRequestDTO>& sent) {
    return sent ? RequestChatMessage::From(*sent) : RequestChatMessage();
}

// An answer without the created item gives an empty id, although the request itself succeeded.
std::string IdFrom(const std::optional<CreatedItemRequestDTO>& sent) {
    return sent ? sent->Id : "";
}

CreateTeamParametersTeam MakeParameters(const TeamSettings& settings) {
    // Filled by position, so the order must match the fields of CreateTeamParametersTeam.
    // RequiredLevel is sent as it is stored, not as the number that MakeSettingsEvent logs.
    return {settings.Name, settings.Description, settings.Type, settings.Banner,
            settings.RequiredLevel};
}
}  // namespace

std::vector<ItemAmount> BoostersToClaim::GetBoostersToClaim() const {
    int seconds = 0;
    // Each tier that was reached overwrites the one before, so the last one wins, not the longest.
    // With tiers of 1, 3 and 5 helps for 15, 30 and 60 minutes, 4 helps give 900, then 1800, and
    // the third tier is skipped: the result is 1800 seconds.
    for (const BoosterRequestTier& tier : tiers)
        if (tier.Helps <= receivedHelps) seconds = tier.UnlimitedDuration * 60;
    std::vector<ItemAmount> boosters;
    // If no tier was reached, or the duration is zero, the list stays empty. Otherwise every item
    // gets the full duration; it isn't divided among them.
    if (seconds > 0)
        for (const std::string& item : items) boosters.push_back({item, seconds});
    return boosters;
}

// ---------------------------------------------------------------- sending requests
template <class R, class T>
Routine TeamCloud::SendRequest(CloudRequest<R> request, CloudAnswer<T> result,
                               std::function<T(const R&)> read,
                               std::function<void(const T&)> succeeded) {
    // Waits here until the request has ended. The parameters are taken by value because this is a
    // coroutine: its frame must own the request, the result and the callbacks while the caller
    // carries on.
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    // Removes what an earlier request may have left in the same result, so a failure can't be read
    // together with an old value.
    result.value = {};
    result.value.returnCode = response.GetReturnCode();
    result.value.errorInfo = Trim(response.GetErrorInfo());
    // The code and the error text are already in the result at this point. On failure the value
    // stays at its default and neither callback runs, so no analytics event is logged for a failed
    // request.
    if (!response.WasSuccessful()) {
        Log::Info(teamLog, "Request failed with error: ({0}) {1}",
                  ErrorMessages::NameOf(response.GetReturnCode()), response.GetErrorInfo());
        co_return;
    }
    // The value is stored before succeeded is called, and succeeded gets the converted value, not
    // the raw answer.
    result.value.value = read(request.GetResult());
    if (succeeded) succeeded(result.value.value);
}

template <class E>
Routine TeamCloud::SendCommand(const E& endpoint, const typename E::Parameters& parameters,
                               CloudAnswer<Nothing> result, std::function<void()> succeeded) {
    using R = typename E::Result;
    // This function isn't a coroutine, so the request is created during the call, and endpoint and
    // parameters aren't used after it returns. That's why references are enough here, unlike in
    // SendRequest.
    return SendRequest<R, Nothing>(
        requests_.Create(endpoint, parameters, interactive), std::move(result),
        [](const R&) { return Nothing(); },
        [succeeded = std::move(succeeded)](const Nothing&) {
            // SendRequest always gets the wrapping lambda and so can't tell that there is nothing
            // to call. Commands without an event leave succeeded empty, and calling an empty
            // std::function would throw.
            if (succeeded) succeeded();
        });
}

// ---------------------------------------------------------------- analytics
void TeamCloud::LogActivity(std::string id, std::string type, const char* state) {
    TeamActivityEvent event;
    // The team is looked up when the event is logged, which is after the answer has arrived, and
    // not when the request was made.
    event.TeamId = teamUserAccount_.MyTeam().Id();
    event.ActivityId = std::move(id);
    event.ActivityType = std::move(type);
    event.ActivityState = std::string(state);
    analytics_.LogEvent(event);
}

// For the player of this device, whose profile id is filled in here. The size must already include
// the new member, so callers add one to the count from before.
void TeamCloud::LogTeamJoined(const std::string& teamId, const char* how, int size) {
    TeamJoinedEvent event;
    event.TeamId = teamId;
    event.RequestType = std::string(how);
    event.TeamSize = size;
    event.JoinerProfileId = teamUserAccount_.MyProfileId();
    analytics_.LogEvent(event);
}

// The joiner is whoever would become a member: the player when asking to join, but the friend when
// the player sends an invite.
void TeamCloud::LogJoinRequest(const Team& team, const char* who, std::string joinerId) {
    JoinTeamRequestedEvent event;
    event.TeamId = team.Id();
    event.TeamName = team.Name();
    event.RequestType = std::string(who);
    event.JoinerProfileId = std::move(joinerId);
    analytics_.LogEvent(event);
}

// The size is the one without the leaver, so callers subtract one. The leaver is a parameter
// because it can be the player or a member who was removed.
void TeamCloud::LogTeamLeft(const std::string& teamId, const char* why, int size,
                            std::string leaverId) {
    TeamLeftEvent event;
    event.TeamId = teamId;
    event.ReasonLeft = std::string(why);
    event.TeamSize = size;
    event.LeaverProfileId = std::move(leaverId);
    analytics_.LogEvent(event);
}

// Shared by the events for creating and updating a team, which must therefore have the same field
// names. Event can't be deduced, so callers name it.
template <class Event>
static Event MakeSettingsEvent(const std::string& id, const TeamSettings& settings) {
    Event event;
    event.TeamId = id;
    event.TeamName = settings.Name;
    event.TeamDescription = settings.Description;
    event.TeamBannerId = settings.Banner;
    event.TeamType = settings.Type;
    // Converted to the number that players see, unlike the value in the request.
    event.LevelRequirement = GetHumanNumber(settings.RequiredLevel);
    return event;
}

// ---------------------------------------------------------------- teams
Routine TeamCloud::GetTeam(std::string teamId, std::vector<std::string> fields,
                           CloudAnswer<Team> result) {
    // Both arguments are left out if empty. Without an id the request is for the player's own
    // team, and without fields it's for the whole team.
    return SendRequest<GetTeamResult, Team>(
        requests_.Create(Endpoints::GetTeam, {NulloptIfEmpty(teamId), NulloptIfEmpty(fields)},
                         interactive),
        result, [](const GetTeamResult& sent) { return TeamFrom(sent.Team); });
}

Routine TeamCloud::GetUserTeam(std::vector<std::string> fields, CloudAnswer<Team> result) {
    return GetTeam("", std::move(fields), result);
}

Routine TeamCloud::GetUserTeamId(CloudAnswer<std::string> result) {
    // Asks for the player's own team with nothing but its id, which keeps the answer small. The
    // value is empty if there is no team in the answer.
    return SendRequest<GetTeamResult, std::string>(
        requests_.Create(Endpoints::GetTeam, {{}, std::vector<std::string>{"_id"}}), result,
        [](const GetTeamResult& sent) { return sent.Team ? sent.Team->Id : std::string(); });
}

Routine TeamCloud::PatchTeamSettings(Json set, Json unset, CloudAnswer<Json> result) {
    // The value is the settings from the answer, not a copy of what was sent.
    return SendRequest<PatchTeamSettingsResult, Json>(
        requests_.Create(Endpoints::PatchTeamSettings, {std::move(set), std::move(unset)},
                         interactive),
        result, [](const PatchTeamSettingsResult& sent) { return sent.Settings; });
}

Routine TeamCloud::CreateTeam(TeamSettings settings, CloudAnswer<std::string> result) {
    // The lambda has its own copy of the settings, because the event is made after the answer,
    // when the parameter of this function is long gone. The id comes from the answer, since the
    // team has none before.
    return SendRequest<CreateTeamResult, std::string>(
        requests_.Create(Endpoints::CreateTeam, {MakeParameters(settings)}, interactive), result,
        [](const CreateTeamResult& sent) { return sent.Team ? sent.Team->Id : std::string(); },
        [this, settings](const std::string& id) {
            analytics_.LogEvent(MakeSettingsEvent<TeamCreatedEvent>(id, settings));
        });
}

Routine TeamCloud::UpdateTeam(TeamSettings settings, CloudAnswer<Nothing> result) {
    // Unlike in CreateTeam, the answer carries no id, so the event takes it from the player's
    // current team.
    return SendCommand(Endpoints::UpdateTeam, {MakeParameters(settings)}, result, [this, settings] {
        analytics_.LogEvent(
            MakeSettingsEvent<TeamUpdatedEvent>(teamUserAccount_.MyTeam().Id(), settings));
    });
}

Routine TeamCloud::RemoveMemberFromTeam(std::string memberId, CloudAnswer<Nothing> result) {
    return SendCommand(Endpoints::RemoveTeamMember, {memberId}, result, [this, memberId] {
        // Read when the answer arrives. The subtraction below counts on MyTeam() still including
        // the removed member: with 12 members the event says 11.
        const Team team = teamUserAccount_.MyTeam();
        LogTeamLeft(team.Id(), TeamActivityAnalyticsTypes::LEAVE_TYPE_KICKED,
                    team.MemberCount() - 1, memberId);
    });
}

Routine TeamCloud::JoinTeam(Team team, CloudAnswer<Nothing> result) {
    // The copy of the team is from before the player joined, hence the added member: a team of 12
    // is logged with 13.
    return SendCommand(Endpoints::JoinTeam, {team.Id()}, result, [this, team] {
        LogTeamJoined(team.Id(), TeamActivityAnalyticsTypes::REQUEST_TYPE_AUTOMATIC,
                      team.MemberCount() + 1);
    });
}

Routine TeamCloud::AskToJoinTeam(Team team, CloudAnswer<Nothing> result) {
    // Logs a request and not a new member, because somebody still has to accept it.
    return SendCommand(Endpoints::JoinTeamRequest, {team.Id()}, result, [this, team] {
        LogJoinRequest(team, TeamActivityAnalyticsTypes::REQUEST_TYPE_REQUEST,
                       teamUserAccount_.MyProfileId());
    });
}

// Copies the id and the size, because the team may be unknown by the time the answer arrives.
Routine TeamCloud::LeaveTeam(CloudAnswer<Nothing> result) {
    // Read during the call, before the routine that is returned has sent anything.
    const Team left = teamUserAccount_.MyTeam();
    return SendCommand(Endpoints::LeaveTeam, {}, result,
                       [this, id = left.Id(), size = left.MemberCount()] {
                           LogTeamLeft(id, TeamActivityAnalyticsTypes::LEAVE_TYPE_MANUAL, size - 1,
                                       teamUserAccount_.MyProfileId());
                       });
}

Routine TeamCloud::SearchForTeam(SearchFilters filters, std::string sortFieldName, bool descending,
                                 int maxResults, CloudAnswer<std::vector<Team>> result) {
    // Filled by position, so the order must match TeamSearchFilterDTO. The filters are passed on
    // as they are; only an empty sort field is turned into a missing one.
    const TeamSearchFilterDTO wanted{filters.country, filters.name, filters.requiredLevel,
                                     filters.fullTeams, filters.type};
    return SendRequest<SearchTeamResult, std::vector<Team>>(
        requests_.Create(Endpoints::SearchTeam,
                         {wanted, NulloptIfEmpty(sortFieldName), descending, maxResults},
                         interactive),
        result, [](const SearchTeamResult& sent) { return TeamsFrom(sent.Teams); });
}

Routine TeamCloud::GetTeamLeaderboard(std::string country, CloudAnswer<std::vector<Team>> result) {
    // An empty country is left out of the request. Teams without an id are dropped afterwards, so
    // fewer than the maximum can arrive even if the service has sent that many.
    return SendRequest<GetTeamLeaderboardResult, std::vector<Team>>(
        requests_.Create(Endpoints::GetTeamLeaderboard,
                         {NulloptIfEmpty(country), maxLeaderboardEntries}, interactive),
        result, [](const GetTeamLeaderboardResult& sent) { return TeamsFrom(sent.Teams); });
}

Routine TeamCloud::GetUserLeaderboard(std::string country,
                                      CloudAnswer<std::vector<TeamUser>> result) {
    // Differs from the team leaderboard in its entries: these are profiles, each with a team if
    // one was sent.
    return SendRequest<GetTeamUserLeaderboardResult, std::vector<TeamUser>>(
        requests_.Create(Endpoints::GetTeamUserLeaderboard,
                         {NulloptIfEmpty(country), maxLeaderboardEntries}, interactive),
        result, [](const GetTeamUserLeaderboardResult& sent) { return UsersFrom(sent.Profiles); });
}

Routine TeamCloud::GetFriends(CloudAnswer<std::vector<TeamUser>> result) {
    // Friends whose team is missing from the answer are kept, with a default Team.
    return SendRequest<GetFriendsInTeamsResult, std::vector<TeamUser>>(
        requests_.Create(Endpoints::GetFriendsInTeams, {}, interactive), result,
        [](const GetFriendsInTeamsResult& sent) { return UsersFrom(sent.Friends); });
}

// ---------------------------------------------------------------- chat
Routine TeamCloud::GetFullChat(CloudAnswer<ChatMessages> result) {
    // Two empty strings become missing parameters, so the request has no starting point.
    return GetChatSinceMessage("", "", result);
}

Routine TeamCloud::GetChatSinceMessage(std::string latestMessageId,
                                       std::string latestMessageTimestamp,
                                       CloudAnswer<ChatMessages> result) {
    // The id and the timestamp are checked separately, so a caller who wants only newer messages
    // should pass both. ChatMessages::From does the whole conversion and serves directly as read.
    return SendRequest<GetTeamChatResult, ChatMessages>(
        requests_.Create(
            Endpoints::GetTeamChat,
            {NulloptIfEmpty(latestMessageId), NulloptIfEmpty(latestMessageTimestamp), {}}),
        result, ChatMessages::From);
}

Routine TeamCloud::SendMessage(std::string message, CloudAnswer<Nothing> result) {
    // The text can be moved because no callback needs it later. Sending a message logs no event.
    return SendCommand(Endpoints::SendTeamChatMessage, {std::move(message)}, result);
}

// ---------------------------------------------------------------- invites, requests to join
Routine TeamCloud::GetNewItemsCount(std::string latestReceivedTimestamp,
                                    CloudAnswer<NewInboxItemCounts> result) {
    // Changes nothing in the result's meaning if the request fails: both counts are then zero, so
    // check the outcome before treating that as an empty inbox.
    return SendRequest<TeamInboxGetNewCountResult, NewInboxItemCounts>(
        requests_.Create(Endpoints::GetInboxNewItemsCount, {std::move(latestReceivedTimestamp)}),
        result, [](const TeamInboxGetNewCountResult& sent) {
            return NewInboxItemCounts{sent.Invites, sent.JoinRequests};
        });
}

Routine TeamCloud::SendInvite(std::string friendProfileId, CloudAnswer<Nothing> result) {
    // The friend's id is needed twice, in the request and later in the event, so it's copied and
    // not moved.
    return SendCommand(
        Endpoints::CreateInviteToTeam, {friendProfileId}, result, [this, friendProfileId] {
            LogJoinRequest(teamUserAccount_.MyTeam(),
                           TeamActivityAnalyticsTypes::REQUEST_TYPE_INVITE, friendProfileId);
        });
}

Routine TeamCloud::GetInvites(CloudAnswer<std::vector<Invite>> result) {
    return SendRequest<GetTeamInvitesResult, std::vector<Invite>>(
        requests_.Create(Endpoints::GetInvitesToTeam, {}), result,
        [](const GetTeamInvitesResult& sent) {
            std::vector<Invite> invites;
            for (const TeamInviteDTO& one : sent.Invites) {
                // An invite without an id couldn't be accepted or rejected, since both requests
                // need it.
                if (one.Id.empty()) continue;
                invites.push_back(ItemFrom<Invite>(one, one.Inviter, InboxItemTypes::INVITE));
                // Without a team in the answer the invite is still listed, and its TeamData keeps
                // the default.
                if (one.Team) invites.back().TeamData = TeamData::From(*one.Team);
            }
            return invites;
        });
}

Routine TeamCloud::AcceptInvite(std::string inviteId, TeamData team, CloudAnswer<bool> result) {
    // The request can succeed without the player joining. Only the outcome "joined", after
    // trimming and in exactly this spelling, gives true; anything else is a success with the value
    // false.
    return SendRequest<AcceptTeamInviteResult, bool>(
        requests_.Create(Endpoints::AcceptInviteToTeam, {std::move(inviteId)}, interactive), result,
        [](const AcceptTeamInviteResult& sent) { return Trim(sent.Outcome) == "joined"; },
        [this, id = team.Id, size = team.MemberCount](bool joined) {
            // Without this check, an accepted invite that didn't lead to membership would be
            // logged as a new member. The size is from before joining, so one is added.
            if (joined)
                LogTeamJoined(id, TeamActivityAnalyticsTypes::REQUEST_TYPE_INVITE, size + 1);
        });
}

Routine TeamCloud::RejectInvite(std::string inviteId, CloudAnswer<Nothing> result) {
    return SendCommand(Endpoints::RejectInviteToTeam, {std::move(inviteId)}, result);
}

Routine TeamCloud::GetJoinRequests(CloudAnswer<std::vector<JoinRequest>> result) {
    return SendRequest<GetJoinTeamRequestsResult, std::vector<JoinRequest>>(
        requests_.Create(Endpoints::GetJoinTeamRequests, {}), result,
        [](const GetJoinTeamRequestsResult& sent) {
            std::vector<JoinRequest> requests;
            // Entries without an id are skipped, as for invites. The profile of the player who
            // wants to join becomes the Sender.
            for (const JoinRequestDTO& one : sent.JoinRequests)
                if (!one.Id.empty())
                    requests.push_back(
                        ItemFrom<JoinRequest>(one, one.Profile, InboxItemTypes::JOIN_REQUEST));
            return requests;
        });
}

Routine TeamCloud::AcceptJoinRequest(std::string requestId, CloudAnswer<Nothing> result) {
    // Logs no event. Only the id of the request is known here, not who is joining.
    return SendCommand(Endpoints::AcceptTeamJoinRequest, {std::move(requestId)}, result);
}

Routine TeamCloud::RejectJoinRequest(std::string requestId, CloudAnswer<Nothing> result) {
    return SendCommand(Endpoints::RejectTeamJoinRequest, {std::move(requestId)}, result);
}

// ---------------------------------------------------------------- help
Routine TeamCloud::RequestLives(int amountOfLives, CloudAnswer<std::string> result) {
    // The id in the answer is both the result and the ActivityId of the event, so later events
    // about the same request can be matched with it.
    return SendRequest<RequestLivesInTeamResult, std::string>(
        requests_.Create(Endpoints::RequestLivesInTeam, {amountOfLives, true}, interactive), result,
        [](const RequestLivesInTeamResult& sent) { return IdFrom(sent.LivesRequest); },
        [this](const std::string& id) {
            LogActivity(id, "LIFE", TeamActivityAnalyticsTypes::REQUEST_TYPE_REQUEST);
        });
}

Routine TeamCloud::SendLife(std::string livesRequestId, CloudAnswer<Nothing> result) {
    // Logged under the id of the request that is being answered, with the accept state, so it
    // pairs with the event from RequestLives.
    return SendCommand(Endpoints::SendLifeInTeam, {livesRequestId}, result, [this, livesRequestId] {
        LogActivity(livesRequestId, "LIFE", TeamActivityAnalyticsTypes::REQUEST_TYPE_ACCEPT);
    });
}

Routine TeamCloud::RequestBoosters(std::string boosterType, std::vector<BoosterRequestTier> tiers,
                                   CloudAnswer<std::string> result) {
    std::vector<RequestTierBoosterDTO> sent;
    // Taken apart by position: helps first, then minutes. ClaimBoosters reads the tiers back in
    // the same order, and GetBoostersToClaim multiplies the second number by 60, so swapping the
    // fields would change the rewards without an error.
    for (const auto& [helps, minutes] : tiers) sent.push_back({helps, minutes});
    return SendRequest<RequestBoostersInTeamResult, std::string>(
        requests_.Create(Endpoints::RequestTierBoostersInTeam,
                         {std::move(sent), std::move(boosterType), true}, interactive),
        result,
        [](const RequestBoostersInTeamResult& answer) {
            return IdFrom(answer.InventoryItemRequest);
        },
        [this](const std::string& id) {
            LogActivity(id, "BOOSTER", TeamActivityAnalyticsTypes::REQUEST_TYPE_REQUEST);
        });
}

Routine TeamCloud::SendBooster(std::string boosterRequestId, CloudAnswer<Nothing> result) {
    // Same pattern as SendLife, with a different endpoint and activity type.
    return SendCommand(Endpoints::SendTierBoosterInTeam, {boosterRequestId}, result,
                       [this, boosterRequestId] {
                           LogActivity(boosterRequestId, "BOOSTER",
                                       TeamActivityAnalyticsTypes::REQUEST_TYPE_ACCEPT);
                       });
}

Routine TeamCloud::ClaimBoosters(std::string requestId, CloudAnswer<BoostersToClaim> result) {
    return SendRequest<ClaimTierBoostersInTeamResult, BoostersToClaim>(
        requests_.Create(Endpoints::ClaimTierBoostersInTeam, {std::move(requestId)}, interactive),
        result, [](const ClaimTierBoostersInTeamResult& sent) {
            BoostersToClaim claim;
            // The request succeeded but there is nothing to claim. The empty claim makes
            // GetBoostersToClaim return an empty list.
            if (!sent.InventoryItemRequest) return claim;
            // One type string can stand for several items, and each of them gets the duration of
            // the tier.
            claim.items = StringToItems(sent.InventoryItemRequest->Type);
            claim.receivedHelps = sent.InventoryItemRequest->ReceivedHelps;
            // Keeps the order of the answer, on which the choice of the tier depends.
            for (const auto& [helps, minutes] : sent.InventoryItemRequest->Tiers)
                claim.tiers.push_back({helps, minutes});
            return claim;
        });
}

Routine TeamCloud::RequestLevelHelp(LevelHelpRequestData level,
                                    CloudAnswer<RequestChatMessage> result) {
    // The value is the complete chat message for the new request, so the caller can show it
    // without fetching the chat again.
    return SendRequest<CreateLevelHelpRequestResult, RequestChatMessage>(
        requests_.Create(Endpoints::CreateLevelHelpRequest,
                         {level.LevelDatabaseId, level.LevelIndex, level.AttemptCount},
                         interactive),
        result,
        [](const CreateLevelHelpRequestResult& sent) {
            return LevelHelpFrom(sent.LevelHelpRequest);
        },
        [this](const RequestChatMessage& request) {
            LogActivity(request.Id, "LEVEL_HELPS",
                        TeamActivityAnalyticsTypes::REQUEST_TYPE_REQUEST);
        });
}

Routine TeamCloud::SendLevelHelpAttemptFinished(std::string requestId, bool levelSucceeded,
                                                CloudAnswer<Nothing> result) {
    // The event has the accept state whether or not the level was won. The result is in the type
    // instead: a lost attempt is logged as LEVEL_HELP_FAIL.
    return SendCommand(Endpoints::UpdateLevelHelpRequestAttempt, {requestId, levelSucceeded},
                       result, [this, requestId, levelSucceeded] {
                           LogActivity(
                               requestId,
                               std::string("LEVEL_HELP_") + (levelSucceeded ? "SUCCESS" : "FAIL"),
                               TeamActivityAnalyticsTypes::REQUEST_TYPE_ACCEPT);
                       });
}

Routine TeamCloud::ClaimLevelHelp(std::string requestId, CloudAnswer<Nothing> result) {
    // Reports only success or failure. The answer's content is dropped, so the caller must know
    // the reward.
    return SendCommand(Endpoints::ClaimLevelHelpReward, {std::move(requestId)}, result);
}

Routine TeamCloud::GetActiveLevelHelpRequest(CloudAnswer<RequestChatMessage> result) {
    // No request in the answer is a success with a default message, so check the message as well
    // as the outcome.
    return SendRequest<GetLevelHelpRequestByProfileResult, RequestChatMessage>(
        requests_.Create(Endpoints::GetLevelHelpRequestByProfile, {}), result,
        [](const GetLevelHelpRequestByProfileResult& sent) {
            return LevelHelpFrom(sent.LevelHelpRequest);
        });
}
}  // namespace teams
