/*
 * Carries out what a player can do with teams: checks the input, asks for confirmation, sends the
 * request and reports the result through events, dialogs and result objects. Most requests pass
 * through SendWithRetry, which repeats them after connection errors and leaves failures to
 * ShowRequestError. Changes are wrapped in RunToCompletion, so that they and their follow-up steps
 * finish even if the caller is stopped, whereas plain reads end with their caller. Copies of an
 * EnumeratorResult or CloudAnswer share one value, which is how a nested routine hands its result
 * back. The last group of methods goes straight to the cloud, without retries or dialogs.
 */
#include "TeamOperations.h"

#include "IDialogDisplayer.h"
#include "analytics/events/IAnalytics.h"
#include "cloud/profiles/NameToShow.h"
#include "economy/items/IInventoryManager.h"
#include "engine/text/normalized_names.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamAnalytics.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/cloud/FoundingPrice.h"
#include "social/teams/cloud/TeamSynchronizer.h"
#include "ui/languages/L.h"

namespace teams {
namespace {
// The flag is registered before the work starts, so that it is set however this routine ends. If
// it were set after the work instead, work that is cut short would leave RunToCompletion waiting
// forever.
Routine Finish(Routine work, EnumeratorResult<bool> isDone) {
    co_yield OnExit([isDone] { isDone.value = true; });
    co_yield std::move(work);
}

// Runs the work to its end, even if the caller is gone.
Routine RunToCompletion(Routine work) {
    // Shared with the fiber in the pool. The caller only watches this flag, so stopping the caller
    // ends the watching but not the work.
    const EnumeratorResult<bool> isDone;
    FiberCtrl::Pool().Run(Finish(std::move(work), isDone), StepOnce::Yes);
    while (!isDone) co_yield NextStep;
}
}  // namespace

// ---------------------------------------------------------------- sending requests
Routine TeamOperations::ShowRequestError(TeamRequest request, CloudOutcome outcome,
                                         EnumeratorResult<bool> retry) {
    // Connection errors are handled before the texts and for every kind of request, so even a
    // Read, whose refusals are silent, offers a retry.
    if (outcome.returnCode == ReturnCode::ClientConnectionError) {
        co_yield services_.dialogs.ShowConfirmationDialog(
            L::Get("Error"),
            L::Get(
                "You need to be connected to the internet to use this feature. Please check your "
                "connection and try again."),
            L::Get("Retry"), L::Get("Cancel"), retry);
        // Raised only when the player gives up. While they keep pressing Retry, the rest of the
        // game isn't told about the lost connection.
        if (!retry) services_.events.ConnectionLost.Raise();
    } else if (const std::string text = TextOfError(request, outcome); !text.empty()) {
        co_yield services_.dialogs.ShowErrorMessage(text);
        // The player may have been removed, so the team is fetched again. For a new team,
        // SendNewTeam does that once the price is settled.
        if (request != TeamRequest::CreateTeam) co_yield services_.synchronizer.Synchronize({});
    }
}

// Repeats the call until it succeeds, is refused or the player cancels. The last outcome stays in
// the answer, so callers find out there whether it worked. The call may run several times and
// therefore has to keep its own copies of its arguments.
template <class T> Routine TeamOperations::SendWithRetry(TeamRequest request, Call<T> call,
                                                         CloudAnswer<T> answer, Check isDone) {
    // Lives across the rounds: it is false in the first one and true in a later one, because only
    // a pressed Retry leads there.
    for (const EnumeratorResult<bool> retry;;) {
        co_yield call(answer);
        if (answer.value.DidCompleteWithoutErrors()) co_return;
        // For example, a join reaches the service but its answer is lost, and the player presses
        // Retry. The second attempt is refused because the player is in a team already. Then
        // isDone finds out whether it is the wanted team. On a first attempt the same refusal is a
        // plain error.
        if (retry && MayBeDoneAlready(request, answer.value)) {
            const EnumeratorResult<bool> done;
            // Without a check, the refusal itself counts as proof. That is how a life sent twice
            // to the same request ends as a success.
            done.value = true;
            if (isDone) co_yield isDone(done);
            // Only the return code is changed. The answer's value stays as the last call left it,
            // so it isn't filled in by this kind of success.
            if (done) co_return void(answer.value.returnCode = ReturnCode::NoError);
        }
        // ShowRequestError sets this only through the connection dialog. If it kept the true from
        // the round before, a refusal would be sent again and again.
        retry.value = false;
        co_yield ShowRequestError(request, answer.value, retry);
        if (!retry) co_return;
    }
}

template <class T>
Routine TeamOperations::SendToCompletion(TeamRequest request, Call<T> call, CloudAnswer<T> answer) {
    // Passes no check, so a refusal that MayBeDoneAlready accepts after a retry counts as done.
    // Requests that need a check call SendWithRetry themselves.
    return RunToCompletion(SendWithRetry<T>(request, std::move(call), answer));
}

// The request outlives a stopped caller, but the result is written by this routine, so it is set
// only if the caller is still waiting.
Routine TeamOperations::SendCommand(TeamRequest request, Call<Nothing> call,
                                    EnumeratorResult<bool> result) {
    const CloudAnswer<Nothing> answer;
    co_yield SendToCompletion<Nothing>(request, std::move(call), answer);
    result.value = answer.value.DidCompleteWithoutErrors();
}

Routine TeamOperations::DoWithWaitMessage(TeamRequest request, Call<Nothing> call,
                                          EnumeratorResult<bool> result) {
    // The guard belongs to this routine, so the message stays open during retries and error
    // dialogs and closes when the routine ends.
    co_yield ShowWaitMessage();
    co_yield SendCommand(request, std::move(call), result);
}

// The caller has to yield the returned guard, which ties the closing of the message to the end of
// the caller's routine. The dialogs are held by reference and have to outlive it.
On TeamOperations::ShowWaitMessage() {
    services_.dialogs.ShowWaitMessage();
    return OnExit([&dialogs = services_.dialogs] { dialogs.CloseWaitMessage(); });
}

Routine TeamOperations::ConfirmSwitch(std::string newTeam, std::string newBanner,
                                      EnumeratorResult<bool> result) {
    const Team mine = services_.account.MyTeam();
    std::string loss;
    // Being alone is tested before ownership, because a sole member who owns the team has nobody
    // to pass it on to. An ordinary member of a larger team gets no warning, and the text stays
    // empty.
    if (mine.MemberCount() == 1)
        loss = L::Get("Nobody else is in your team, so it will be gone.");
    else if (services_.account.IsTeamOwner())
        loss = L::Get("Somebody else will lead your team then.");
    return services_.dialogs.ShowSwitchTeamDialog(
        {mine.Name(), mine.Banner(), std::move(newTeam), std::move(newBanner), std::move(loss)},
        result);
}

// ---------------------------------------------------------------- founding
std::string TeamOperations::FindSettingsProblem(const TeamSettings& settings) const {
    // Returns the first problem in a fixed order: name, length, banner, coins. An empty string
    // means that there is none. Spaces around the name don't count towards its length.
    const std::string_view name = Trim(settings.Name);
    // Checks the normalized name, so one that consists only of symbols is treated like an empty
    // one.
    if (!HasLetterOrDigit(NormalizeName(name)))
        return L::Get("You need to choose a name for your team.");
    const int length = ReadingLength(name), least = services_.details.MinTeamNameLength();
    // If the reading length exceeds the number of letters, some letters count for more than one.
    // The message then asks for half the minimum, rounded up: with a minimum of 5, the player is
    // told 3.
    if (length < least)
        return Format(L::Get("Your team's name needs to be at least {0} characters long."),
                      length > CountLetters(name) ? (least + 1) / 2 : least);
    if (settings.Banner.empty()) return L::Get("You need to choose a banner for your team.");
    // Having exactly the price is enough.
    if (const int cost = services_.details.CostToCreate(); services_.inventory.Coins() < cost)
        return Format(L::Get("You need {0} coins to create a team."), cost);
    return "";
}

// Makes the same checks as CreateTeam but without a dialog, so the two can't disagree about the
// same settings and coins.
bool TeamOperations::CanCreateTeam(const TeamSettings& settings) const {
    return FindSettingsProblem(settings).empty();
}

// If the settings are refused or the player says no, the result isn't touched. Only the part after
// the confirmation runs to completion, since until then nothing has been sent or saved.
Routine TeamOperations::CreateTeam(TeamSettings settings, EnumeratorResult<bool> result) {
    if (const std::string why = FindSettingsProblem(settings); !why.empty()) {
        co_yield services_.dialogs.ShowErrorMessage(why);
        co_return;
    }
    const EnumeratorResult<bool> isWanted;
    co_yield services_.dialogs.ShowConfirmationDialog(
        L::Get("Create team?"),
        Format(L::Get("Do you want to create a team with the name {0}?"),
               NameToShow(settings.Name)),
        L::Get("Yes"), L::Get("No"), isWanted);
    if (!isWanted) co_return;
    co_yield ShowWaitMessage();
    co_yield RunToCompletion(SendNewTeam(std::move(settings), result));
}

Routine TeamOperations::SendNewTeam(TeamSettings settings, EnumeratorResult<bool> result) {
    const std::string me = services_.account.MyProfileId();
    // Has to come before the request, so that the attempt and its price are on record even if no
    // answer ever arrives.
    co_yield services_.price.SaveAttempt(settings.Name, me, services_.details.CostToCreate());
    const CloudAnswer<std::string> created;
    // Counts the calls, including repeated ones. The lambda's copy shares the number, which is
    // needed below to judge a refusal.
    const EnumeratorResult<int> attempts;
    co_yield SendWithRetry<std::string>(
        TeamRequest::CreateTeam,
        [this, settings, attempts](CloudAnswer<std::string> answer) {
            ++attempts.value;
            return services_.cloud.CreateTeam(settings, answer);
        },
        created,
        [this, name = settings.Name](EnumeratorResult<bool> done) {
            return CheckFounded(name, done);
        });
    result.value = created.value.DidCompleteWithoutErrors();
    // The price is settled before the event or the synchronization below, so that whatever reacts
    // to the new team finds this finished.
    if (result) services_.price.TakePrice(me, created.value.value);
    // After an attempt without an answer, a refusal doesn't prove that there is no team.
    services_.price.EndAttempt(me, !result && attempts == 1 && created.value.IsRefusal());
    // ShowRequestError leaves out the synchronization for a refused founding, so it happens here.
    // If the player gave up after a connection error, neither branch runs and ConnectionLost has
    // been raised already.
    if (result)
        services_.events.PlayerJoinedTeam.Raise();
    else if (created.value.IsRefusal())
        co_yield services_.synchronizer.Synchronize({});
}

// Both conditions are needed: the refusal may come from an older team with another name, or from a
// team of the same name that somebody else leads. Ownership is read after the synchronization, not
// before.
Routine TeamOperations::CheckFounded(std::string name, EnumeratorResult<bool> result) {
    const EnumeratorResult<TeamSynchronizeResult> told;
    co_yield services_.synchronizer.Synchronize(told);
    result.value = told.value.Team.Name() == name && services_.account.IsTeamOwner();
}

// ---------------------------------------------------------------- editing
Routine TeamOperations::EditTeam(TeamSettings settings, EnumeratorResult<bool> result) {
    // Only the banner is checked here. An invalid name is left to the service, whose refusal gets
    // its own text in TextOfError, and editing needs no coins or confirmation.
    if (settings.Banner.empty()) {
        co_yield services_.dialogs.ShowErrorMessage(
            L::Get("You need to choose a banner for your team."));
        co_return;
    }
    co_yield ShowWaitMessage();
    co_yield RunToCompletion(Update(std::move(settings), result));
}

Routine TeamOperations::Update(TeamSettings settings, EnumeratorResult<bool> result) {
    const CloudAnswer<Nothing> updated;
    co_yield SendWithRetry<Nothing>(
        TeamRequest::UpdateTeam,
        [this, settings](CloudAnswer<Nothing> answer) {
            return services_.cloud.UpdateTeam(settings, answer);
        },
        updated);
    result.value = updated.value.DidCompleteWithoutErrors();
    if (!result) co_return;
    // The local copy is updated before the event, so that listeners who read the account see the
    // new settings. After a failure both are left out and the old settings stay.
    services_.account.UpdateMyTeamSettingsLocally(settings);
    services_.events.TeamEdited.Raise(settings);
}

// If the player says no, nothing is sent and the result isn't touched. Success raises no event
// here, so the caller has to act on the result.
Routine TeamOperations::RemoveMemberFromTeam(TeamUser member, EnumeratorResult<bool> result) {
    const EnumeratorResult<bool> isWanted;
    co_yield services_.dialogs.ShowConfirmationDialog(
        L::Get("Remove member?"),
        Format(L::Get("Do you want to remove {0} from your team?"), NameToShow(member.Name())),
        isWanted);
    if (!isWanted) co_return;
    co_yield DoWithWaitMessage(
        TeamRequest::RemoveMember,
        [this, id = member.Id()](CloudAnswer<Nothing> answer) {
            return services_.cloud.RemoveMemberFromTeam(id, answer);
        },
        result);
}

// ---------------------------------------------------------------- joining and leaving
Routine TeamOperations::JoinTeam(Team team, EnumeratorResult<bool> result) {
    // Read once, before any dialog, and handed on to Join, so that the switch the player confirms
    // and the decision to leave first rest on the same answer.
    const bool isMember = services_.account.IsTeamMember();
    // The required level itself is enough: with a requirement of 20, level 20 passes and level 19
    // gets the message. The test comes first, so nobody confirms a switch that can't happen.
    if (services_.account.MyTeamUser().Level() < team.RequiredLevel()) {
        co_yield services_.dialogs.ShowInfoMessage(
            L::Get("Too low level"),
            L::Get(
                "You're not at a high enough level to join this team. Complete more levels, then "
                "try again."));
        co_return;
    }
    // Asking to join only starts a wait for the owner, so members aren't led to give up their team
    // for it. Below this point, a closed team means that the player has no team.
    if (isMember && team.IsClosed()) {
        co_yield services_.dialogs.ShowInfoMessage(
            L::Get("Join closed team"),
            Format(L::Get("{0} is a closed team. Please leave your current team, before requesting "
                          "access to a closed team."),
                   NameToShow(team.Name())));
        co_return;
    }
    if (isMember) {
        const EnumeratorResult<bool> switches;
        co_yield ConfirmSwitch(team.Name(), team.Banner(), switches);
        if (!switches) co_return;
    }
    co_yield ShowWaitMessage();
    // RequestToJoin doesn't get the result, because a sent request isn't a membership. For a
    // closed team the result therefore stays as the caller made it.
    if (team.IsClosed())
        co_yield RequestToJoin(std::move(team));
    else
        co_yield RunToCompletion(Join(std::move(team), isMember, result));
}

// Leaving and joining run as one piece of work under RunToCompletion. If they were separate, a
// caller that is stopped in between would leave the player without a team.
Routine TeamOperations::Join(Team team, bool leavesFirst, EnumeratorResult<bool> result) {
    if (leavesFirst) {
        const EnumeratorResult<bool> hasLeft;
        co_yield Leave(hasLeft);
        // Leave has already shown the error, and the player keeps the old team.
        if (!hasLeft) co_return;
    }
    const CloudAnswer<Nothing> joined;
    co_yield SendWithRetry<Nothing>(
        TeamRequest::JoinTeam,
        [this, team](CloudAnswer<Nothing> answer) {
            return services_.cloud.JoinTeam(team, answer);
        },
        joined,
        [this, id = team.Id()](EnumeratorResult<bool> done) { return CheckMembership(id, done); });
    result.value = joined.value.DidCompleteWithoutErrors();
    if (result) services_.events.PlayerJoinedTeam.Raise();
}

// Asks the service rather than the local account, which may not know yet about a join whose answer
// was lost. Comparing the ids tells the wanted team from any other.
Routine TeamOperations::CheckMembership(std::string teamId, EnumeratorResult<bool> result) {
    const CloudAnswer<std::string> own;
    co_yield services_.cloud.GetUserTeamId(own);
    result.value = own.value.value == teamId;
}

Routine TeamOperations::RequestToJoin(Team team) {
    const std::string name = NameToShow(team.Name());
    // Two separate results, so that the answer to the question can't be mistaken for a successful
    // request.
    const EnumeratorResult<bool> isWanted, wasSent;
    co_yield services_.dialogs.ShowConfirmationDialog(
        L::Get("Closed team"),
        Format(L::Get("{0} is a closed team. Do you want to request to join?"), name),
        L::Get("Yes"), L::Get("No"), isWanted);
    if (!isWanted) co_return;
    co_yield SendCommand(
        TeamRequest::AskToJoinTeam,
        [this, team](CloudAnswer<Nothing> answer) {
            return services_.cloud.AskToJoinTeam(team, answer);
        },
        wasSent);
    // Also true if a retry finds that the request was made already, so the player gets this
    // confirmation after a lost answer too.
    if (wasSent)
        co_yield services_.dialogs.ShowInfoMessage(
            L::Get("Request sent"), Format(L::Get("Your request to join {0} was sent. You need to "
                                                  "wait for the owner to accept you."),
                                           name));
}

// Asks for no confirmation, so a caller that wants one has to get it first. Join uses Leave
// directly, because it runs to completion already.
Routine TeamOperations::LeaveTeam(EnumeratorResult<bool> result) {
    return RunToCompletion(Leave(result));
}

Routine TeamOperations::Leave(EnumeratorResult<bool> result) {
    const CloudAnswer<Nothing> left;
    co_yield SendWithRetry<Nothing>(
        TeamRequest::LeaveTeam,
        [this](CloudAnswer<Nothing> answer) { return services_.cloud.LeaveTeam(answer); }, left);
    result.value = left.value.DidCompleteWithoutErrors();
    // Raised as soon as leaving has worked, so during a switch listeners hear of it before the new
    // team is joined.
    if (result) services_.events.PlayerLeftTeam.Raise();
}

// ---------------------------------------------------------------- invites, requests to join
Routine TeamOperations::Invite(TeamUser player, EnumeratorResult<bool> result) {
    // Checked locally against the player's own team, so no request is sent and no wait message
    // appears for a friend whose level is too low.
    if (player.Level() < services_.account.MyTeam().RequiredLevel())
        co_yield services_.dialogs.ShowErrorMessage(
            L::Get("Your friend is not at a high enough level to join your team."));
    else
        co_yield DoWithWaitMessage(
            TeamRequest::SendInvite,
            [this, id = player.Id()](CloudAnswer<Nothing> answer) {
                return services_.cloud.SendInvite(id, answer);
            },
            result);
}

Routine TeamOperations::AcceptInvite(std::string inviteId, TeamData team,
                                     EnumeratorResult<bool> result) {
    // Members confirm the switch as in JoinTeam, but no separate request to leave follows:
    // accepting the invite is the only request sent.
    if (services_.account.IsTeamMember()) {
        const EnumeratorResult<bool> switches;
        co_yield ConfirmSwitch(team.Name, team.Banner, switches);
        if (!switches) co_return;
    }
    co_yield ShowWaitMessage();
    co_yield RunToCompletion(JoinByInvite(std::move(inviteId), std::move(team), result));
}

Routine TeamOperations::JoinByInvite(std::string inviteId, TeamData team,
                                     EnumeratorResult<bool> result) {
    const CloudAnswer<bool> joined;
    co_yield SendWithRetry<bool>(
        TeamRequest::AcceptInvite,
        [this, inviteId, team](CloudAnswer<bool> answer) {
            return services_.cloud.AcceptInvite(inviteId, team, answer);
        },
        joined);
    // True whenever the service has taken the acceptance, even if the player isn't a member yet.
    // The answer's own value tells the two cases apart: true means joined, false means that the
    // owner still has to agree.
    result.value = joined.value.DidCompleteWithoutErrors();
    if (!result) co_return;
    if (joined.value.value)
        services_.events.PlayerJoinedTeam.Raise();
    else
        co_yield services_.dialogs.ShowInfoMessage(
            L::Get("Request sent"),
            L::Get("The owner of the team has been notified that you want to join. Please wait for "
                   "their response."));
}

Routine TeamOperations::RejectInvite(std::string inviteId, EnumeratorResult<bool> result) {
    // The id is copied into the lambda, because the request runs after this method has returned.
    return DoWithWaitMessage(
        TeamRequest::RejectInvite,
        [this, inviteId](CloudAnswer<Nothing> answer) {
            return services_.cloud.RejectInvite(inviteId, answer);
        },
        result);
}

Routine TeamOperations::AcceptJoinRequest(std::string requestId, std::string joinerId,
                                          EnumeratorResult<bool> result) {
    co_yield ShowWaitMessage();
    // Covers the steps after the request as well, so the analytics event is logged even if the
    // caller is stopped meanwhile.
    co_yield RunToCompletion(AcceptMember(std::move(requestId), std::move(joinerId), result));
}

Routine TeamOperations::AcceptMember(std::string requestId, std::string joinerId,
                                     EnumeratorResult<bool> result) {
    const CloudAnswer<Nothing> accepted;
    co_yield SendWithRetry<Nothing>(
        TeamRequest::AcceptJoinRequest,
        [this, requestId](CloudAnswer<Nothing> answer) {
            return services_.cloud.AcceptJoinRequest(requestId, answer);
        },
        accepted);
    if (!accepted.value.DidCompleteWithoutErrors()) co_return;
    const EnumeratorResult<TeamSynchronizeResult> told;
    // Fetched after the acceptance, so that the event reports the team's size including changes
    // made by it. With the earlier data, the new member could be missing from the count.
    co_yield services_.synchronizer.Synchronize(told);
    TeamJoinedEvent event;
    event.TeamId = told.value.Team.Id();
    event.RequestType = std::string(TeamActivityAnalyticsTypes::REQUEST_TYPE_ACCEPT);
    event.TeamSize = told.value.Team.MemberCount();
    event.JoinerProfileId = joinerId;
    services_.analytics.LogEvent(event);
    // Set last, so a caller who sees true knows that the synchronization and the event are done.
    // After a failure it isn't touched.
    result.value = true;
}

Routine TeamOperations::RejectJoinRequest(std::string requestId, EnumeratorResult<bool> result) {
    return DoWithWaitMessage(
        TeamRequest::RejectJoinRequest,
        [this, requestId](CloudAnswer<Nothing> answer) {
            return services_.cloud.RejectJoinRequest(requestId, answer);
        },
        result);
}

// ---------------------------------------------------------------- reading
Routine TeamOperations::GetTeam(std::string teamId, std::vector<std::string> fields,
                                EnumeratorResult<Team> result) {
    // As a Read, this stays silent about refusals and stops with its caller. The result takes over
    // the answer's value without its return code, so callers can't see from it why a team is
    // missing.
    const CloudAnswer<Team> read;
    co_yield SendWithRetry<Team>(
        TeamRequest::Read,
        [this, teamId, fields](CloudAnswer<Team> answer) {
            return services_.cloud.GetTeam(teamId, fields, answer);
        },
        read);
    result.value = read.value.value;
}

Routine TeamOperations::GetUserTeam(std::vector<std::string> fields,
                                    EnumeratorResult<Team> result) {
    const CloudAnswer<Team> read;
    co_yield SendWithRetry<Team>(
        TeamRequest::Read,
        [this, fields](CloudAnswer<Team> answer) {
            return services_.cloud.GetUserTeam(fields, answer);
        },
        read);
    result.value = read.value.value;
}

Routine TeamOperations::GetTeamSettings(EnumeratorResult<Json> result) {
    const EnumeratorResult<Team> team;
    // Requests just the settings field, so the other parts of this team shouldn't be relied on.
    co_yield GetUserTeam({TeamData::SETTINGS_PROPERTY_NAME}, team);
    result.value = team.value.Settings();
}

Routine TeamOperations::PatchSettings(Json set, Json unset, EnumeratorResult<Json> result) {
    const CloudAnswer<Json> patched;
    // Runs to completion because it changes something, although it is sent as a Read, which keeps
    // refusals from being shown.
    co_yield SendToCompletion<Json>(
        TeamRequest::Read,
        [this, set, unset](CloudAnswer<Json> answer) {
            return services_.cloud.PatchTeamSettings(set, unset, answer);
        },
        patched);
    result.value = patched.value.value;
}

Routine TeamOperations::Search(SearchFilters filters, std::string sortFieldName, bool descending,
                               int maxResults, CloudAnswer<std::vector<Team>> result) {
    // The answer is passed through whole, so the caller can tell a failed search from one without
    // matches. The lambda copies the filters and the order for use in retries.
    return SendWithRetry<std::vector<Team>>(
        TeamRequest::Read,
        [=, this](CloudAnswer<std::vector<Team>> answer) {
            return services_.cloud.SearchForTeam(filters, sortFieldName, descending, maxResults,
                                                 answer);
        },
        result);
}

Routine TeamOperations::GetTeamFriends(EnumeratorResult<std::vector<TeamUser>> result) {
    const CloudAnswer<std::vector<TeamUser>> friends;
    co_yield SendWithRetry<std::vector<TeamUser>>(
        TeamRequest::Read,
        [this](CloudAnswer<std::vector<TeamUser>> answer) {
            return services_.cloud.GetFriends(answer);
        },
        friends);
    result.value = friends.value.value;
}

Routine TeamOperations::GetTeamLeaderboard(std::string country,
                                           EnumeratorResult<std::vector<Team>> result) {
    const CloudAnswer<std::vector<Team>> read;
    co_yield SendWithRetry<std::vector<Team>>(
        TeamRequest::Read,
        [this, country](CloudAnswer<std::vector<Team>> answer) {
            return services_.cloud.GetTeamLeaderboard(country, answer);
        },
        read);
    // Sorted before the player's own team is added, so that an unlisted one stays at the end
    // whatever its score. A list of 100 teams then has 101 entries, and a team that is already
    // listed isn't repeated.
    std::vector<Team> teams = SortByScore(read.value.value);
    if (const Team mine = services_.account.MyTeam(); mine.Exists() && !Contains(teams, mine))
        teams.push_back(mine);
    result.value = std::move(teams);
}

Routine TeamOperations::GetUserLeaderboard(std::string country,
                                           EnumeratorResult<std::vector<TeamUser>> result) {
    const CloudAnswer<std::vector<TeamUser>> read;
    co_yield SendWithRetry<std::vector<TeamUser>>(
        TeamRequest::Read,
        [this, country](CloudAnswer<std::vector<TeamUser>> answer) {
            return services_.cloud.GetUserLeaderboard(country, answer);
        },
        read);
    result.value = SortByScore(read.value.value);
}

// ---------------------------------------------------------------- chat and help
Routine TeamOperations::SendChatMessage(std::string message, EnumeratorResult<bool> result) {
    // Shows no wait message, so the player can go on while the text is sent. A refusal leads to a
    // dialog and a synchronization, which matters if the player has been removed.
    return SendCommand(
        TeamRequest::SendChatMessage,
        [this, message](CloudAnswer<Nothing> answer) {
            return services_.cloud.SendMessage(message, answer);
        },
        result);
}

Routine TeamOperations::RequestLives(EnumeratorResult<bool> result) {
    co_yield ShowWaitMessage();
    const CloudAnswer<std::string> id;
    co_yield SendToCompletion<std::string>(
        TeamRequest::RequestLives,
        [this, lives = services_.details.RequestLivesCount()](CloudAnswer<std::string> answer) {
            return services_.cloud.RequestLives(lives, answer);
        },
        id);
    result.value = id.value.DidCompleteWithoutErrors();
}

Routine TeamOperations::SendLifeHelp(std::string requestId, EnumeratorResult<bool> result) {
    // If the answer to the first attempt is lost, a retry that is told the life was sent already
    // still sets the result to true.
    return DoWithWaitMessage(
        TeamRequest::SendLife,
        [this, requestId](CloudAnswer<Nothing> answer) {
            return services_.cloud.SendLife(requestId, answer);
        },
        result);
}

Routine TeamOperations::RequestBoosters(EnumeratorResult<bool> result) {
    co_yield ShowWaitMessage();
    const CloudAnswer<std::string> id;
    co_yield SendToCompletion<std::string>(
        TeamRequest::RequestBoosters,
        [this, boosters = ItemsToString(services_.details.HelpBoosters()),
         tiers = services_.details.BoosterTiers()](CloudAnswer<std::string> answer) {
            return services_.cloud.RequestBoosters(boosters, tiers, answer);
        },
        id);
    result.value = id.value.DidCompleteWithoutErrors();
}

Routine TeamOperations::SendBoosterHelp(std::string requestId, EnumeratorResult<bool> result) {
    return DoWithWaitMessage(
        TeamRequest::SendBooster,
        [this, requestId](CloudAnswer<Nothing> answer) {
            return services_.cloud.SendBooster(requestId, answer);
        },
        result);
}

// The whole answer goes to the caller, who needs the return code to know whether the boosters in
// it can be used.
Routine TeamOperations::ClaimBoosters(std::string requestId, CloudAnswer<BoostersToClaim> result) {
    co_yield ShowWaitMessage();
    co_yield SendToCompletion<BoostersToClaim>(
        TeamRequest::ClaimBoosters,
        [this, requestId](CloudAnswer<BoostersToClaim> answer) {
            return services_.cloud.ClaimBoosters(requestId, answer);
        },
        result);
}

Routine TeamOperations::RequestLevelHelp(LevelHelpRequestData level,
                                         CloudAnswer<RequestChatMessage> result) {
    co_yield ShowWaitMessage();
    // Sent as a Read, so a refusal shows no message and the caller has to look at the return code.
    // Connection errors still offer a retry.
    co_yield SendToCompletion<RequestChatMessage>(
        TeamRequest::Read,
        [this, level](CloudAnswer<RequestChatMessage> answer) {
            return services_.cloud.RequestLevelHelp(level, answer);
        },
        result);
}

Routine TeamOperations::SendLevelHelp(std::string requestId, bool success,
                                      EnumeratorResult<bool> result) {
    // Reports a finished attempt, passed or not. It still goes out if the caller is stopped, and
    // no wait message gets in the way.
    return SendCommand(
        TeamRequest::Read,
        [this, requestId, success](CloudAnswer<Nothing> answer) {
            return services_.cloud.SendLevelHelpAttemptFinished(requestId, success, answer);
        },
        result);
}

Routine TeamOperations::ClaimLevelHelp(std::string requestId, CloudAnswer<Nothing> result) {
    return SendToCompletion<Nothing>(
        TeamRequest::Read,
        [this, requestId](CloudAnswer<Nothing> answer) {
            return services_.cloud.ClaimLevelHelp(requestId, answer);
        },
        result);
}

// ---------------------------------------------------------------- in the background
Routine TeamOperations::GetFullChat(CloudAnswer<ChatMessages> result) {
    // This and the methods below hand the cloud's answer on untouched. A failure opens no dialog
    // and isn't repeated, so callers have to check the return code and decide when to try again.
    return services_.cloud.GetFullChat(result);
}

Routine TeamOperations::GetChatSinceMessage(std::string messageId, std::string messageTimestamp,
                                            CloudAnswer<ChatMessages> result) {
    return services_.cloud.GetChatSinceMessage(std::move(messageId), std::move(messageTimestamp),
                                               result);
}

Routine TeamOperations::GetNewItemsCount(std::string latestReceivedTimestamp,
                                         CloudAnswer<NewInboxItemCounts> result) {
    return services_.cloud.GetNewItemsCount(std::move(latestReceivedTimestamp), result);
}

Routine TeamOperations::GetInvites(CloudAnswer<std::vector<teams::Invite>> result) {
    return services_.cloud.GetInvites(result);
}

Routine TeamOperations::GetJoinRequests(CloudAnswer<std::vector<JoinRequest>> result) {
    return services_.cloud.GetJoinRequests(result);
}

Routine TeamOperations::GetActiveLevelHelpRequest(CloudAnswer<RequestChatMessage> result) {
    return services_.cloud.GetActiveLevelHelpRequest(result);
}
}  // namespace teams
