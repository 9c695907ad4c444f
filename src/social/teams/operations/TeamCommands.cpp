/*
 * Adds the "Teams" console commands, whose work is done by coroutines that call the team
 * operations and print or synchronize afterwards. Commands that only print run under
 * RunWithoutDialogs and fail as soon as a dialog opens. Most commands that change something go
 * through RunInBackground, which counts them in runningCommands_ and waits until the running work
 * is idle. An open dialog counts as idle, so the next command can answer it while the work goes on
 * behind it.
 */
#include "TeamCommands.h"

#include "DialogDisplayer.h"
#include "ITeamOperations.h"
#include "OperationsByName.h"
#include "cloud/inbox/IProfileInboxSynchronizer.h"
#include "economy/inbox/IInbox.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamConfig.h"
#include "social/teams/banners/TeamBanners.h"
#include "social/teams/cloud/TeamSynchronizer.h"

#include <algorithm>

namespace teams {
namespace {
constexpr const char* unreachableMessage =
    "The service can't be reached, or it has refused the request";

// ---------------------------------------------------------------- printing
void PrintTeam(const Team& team) {
    if (!team.Exists()) return PrintLine("team none");
    PrintLine(Format("team {0} {1}", team.Id(), team.Name()));
    PrintLine("banner " + team.Banner());
    PrintLine("type " + team.Type());
    PrintLine(Format("level {0}", team.RequiredLevelHumanNumber()));
    PrintLine(Format("members {0}", team.MemberCount()));
    for (const TeamUser& member : SortByScore(team.GetMembers()))
        PrintLine(Format("member {0} {1} {2} {3}", member.Score(),
                         member.IsTeamOwner() ? "owner" : "member", member.Id(), member.Name()));
}

// The outcome is collected in told, so that the command can fail. The commands that change
// something pass {} instead and ignore how the synchronization went.
Routine SynchronizeOrFail(ITeamSynchronizer* synchronizer, Commands* commands) {
    const EnumeratorResult<TeamSynchronizeResult> told;
    co_yield synchronizer->Synchronize(told);
    if (!told.value.WasSuccessful) commands->Fail(unreachableMessage);
}

// The name is taken by value and the services as pointers, because a coroutine runs on after its
// caller's own variables are gone.
Routine Search(std::string name, ITeamOperations* operations, const ITeamUserAccount* account,
               Commands* commands) {
    SearchFilters filters;
    if (name.empty()) {  // teams that can be joined at once
        filters.fullTeams = false;
        // The player's own level serves as the filter, so the list depends on who is playing.
        filters.requiredLevel = account->MyTeamUser().Level();
        filters.type = TeamTypes::OPEN;
    } else {
        filters.name = name;
    }
    constexpr int most = 100;
    const CloudAnswer<std::vector<Team>> found;
    // With a name, this is the same request as the operation "Search" of "Teams.Call". The limit
    // is only sent along; the loop below prints whatever comes back.
    co_yield operations->Search(filters, name.empty() ? "" : TeamData::ID_PROPERTY_NAME,
                                !name.empty(), most, found);
    if (!found.value.DidCompleteWithoutErrors()) co_return commands->Fail(unreachableMessage);
    for (const Team& team : found.value.value)
        PrintLine(Format("{0} {1} {2} {3} {4}", team.Id(), team.MemberCount(), team.Type(),
                         team.RequiredLevelHumanNumber(), team.Name()));
}

// ---------------------------------------------------------------- joining and changing
Routine RunAndSynchronize(Routine work, ITeamSynchronizer* synchronizer) {
    // The order matters: the team is fetched only after the change has ended, or the stored team
    // could still be the one from before. The fetch follows whether or not the change went well.
    co_yield std::move(work);
    co_yield synchronizer->Synchronize({});
}

Routine Join(std::string teamId, ITeamOperations* operations, ITeamSynchronizer* synchronizer,
             Commands* commands) {
    // Only the id is known, but JoinTeam needs a whole team, so it is fetched first. An unknown id
    // leaves a team that doesn't exist, and the command fails before it tries to join.
    const EnumeratorResult<Team> team;
    co_yield operations->GetTeam(teamId, {}, team);
    if (!team.value.Exists()) co_return commands->Fail("There is no team \"" + teamId + "\"");
    co_yield operations->JoinTeam(team, {});
    co_yield synchronizer->Synchronize({});
}

// ---------------------------------------------------------------- the inbox
Routine PrintInbox(ITeamOperations* operations, const ::IInbox* profileInbox,
                   IProfileInboxSynchronizer* profileSynchronizer, Commands* commands) {
    // Brings the profile inbox up to date before its lives are counted. Lives come from that
    // inbox, while invitations and requests come from the team operations.
    co_yield profileSynchronizer->SynchronizeNow();
    PrintLine(
        Format("lives {0}", std::ranges::count_if(profileInbox->GetAll(), [](const auto& one) {
                   return one->ItemType() == "life";
               })));
    const CloudAnswer<std::vector<Invite>> invites;
    const CloudAnswer<std::vector<JoinRequest>> requests;
    co_yield operations->GetInvites(invites);
    co_yield operations->GetJoinRequests(requests);
    if (!invites.value.DidCompleteWithoutErrors()) co_return commands->Fail(unreachableMessage);
    for (const Invite& one : invites.value.value)
        PrintLine(Format("invite {0} {1} {2}", one.Id, one.TeamData.Id, one.TeamData.Name));
    for (const JoinRequest& one : requests.value.value)
        PrintLine(Format("request {0} {1} {2}", one.Id, one.Sender.Id, one.Sender.Name));
}

// These names are the words to type, as in "Teams.Answer someId accept".
NAMED_ENUM(InboxAnswer, reject, accept)

Routine AnswerInboxItem(std::string id, bool accepts, ITeamOperations* operations,
                        ITeamSynchronizer* synchronizer, Commands* commands) {
    // An id alone doesn't tell whether it belongs to an invitation or to a request, so both lists
    // are fetched and searched, invitations first.
    const CloudAnswer<std::vector<Invite>> invites;
    const CloudAnswer<std::vector<JoinRequest>> requests;
    co_yield operations->GetInvites(invites);
    co_yield operations->GetJoinRequests(requests);
    const auto invite = std::ranges::find(invites.value.value, id, &Invite::Id);
    const auto request = std::ranges::find(requests.value.value, id, &JoinRequest::Id);
    // The item itself is needed, not just its id: accepting an invitation takes the team's data,
    // and accepting a request takes the sender's id. The iterators stay valid during the yields,
    // as the lists live in this coroutine. If neither list has the id, nothing is sent or
    // synchronized.
    if (invite != invites.value.value.end())
        co_yield accepts ? operations->AcceptInvite(id, invite->TeamData, {})
                         : operations->RejectInvite(id, {});
    else if (request != requests.value.value.end())
        co_yield accepts ? operations->AcceptJoinRequest(id, request->Sender.Id, {})
                         : operations->RejectJoinRequest(id, {});
    else
        co_return commands->Fail("The inbox has no \"" + id + "\"");
    co_yield synchronizer->Synchronize({});
}
}  // namespace

// Keeps references to the services, and hands out functions that hold this, so the services must
// outlive the object and the object must stay in place while its commands can be called. The
// function given to RunningWork reports work only while a command is running and no dialog is
// open.
TeamCommands::TeamCommands(Commands& commands, ITeamOperations& operations,
                           ITeamSynchronizer& synchronizer, const ITeamUserAccount& account,
                           const TeamDetails& details, const ITeamBanners& banners,
                           const DialogDisplayer& dialogs, const ::IInbox& profileInbox,
                           IProfileInboxSynchronizer& profileSynchronizer)
    : services_{commands, operations,   synchronizer,       account, details, banners,
                dialogs,  profileInbox, profileSynchronizer},
      work_(RunningWork::Add(
          "teams", [this] { return runningCommands_ && !services_.dialogs.IsShowingDialog(); })) {
    AddPrintCommands();
    AddChangeCommands();
    AddInboxCommands();
    // Operations called by name are run and counted like the other commands that change something.
    AddOperationsByName(commands, operations,
                        [this](Routine work) { return RunInBackground(std::move(work)); });
}

// Counts the work as running from its first step to its end. OnExit is set up before the work
// begins, so the count goes down again however the work ends; a count that stayed up would keep
// later commands waiting.
static Routine Count(Routine work, int* atWork) {
    ++*atWork;
    co_yield OnExit([atWork] { --*atWork; });
    co_yield std::move(work);
}

Routine TeamCommands::RunInBackground(Routine work) {
    // The pool owns the work, so it can go on after this command has returned, for example while a
    // dialog waits for an answer. StepOnce::Yes asks for a first step at once, which raises the
    // count; otherwise the wait could find nothing running and end too early.
    FiberCtrl::Pool().Run(Count(std::move(work), &runningCommands_), StepOnce::Yes);
    return RunningWork::WaitUntilIdle();
}

// For commands that only print something. If they open a dialog, it asks whether to try again, so
// the command fails.
Routine TeamCommands::RunWithoutDialogs(Routine work) {
    // Looks for a dialog between steps instead of simply yielding to the work. A plain yield would
    // come back only at the end of the work, which may itself be waiting for the dialog to be
    // answered.
    for (const Fiber looking(std::move(work)); !looking.IsTerminated(); co_yield NextStep)
        if (services_.dialogs.IsShowingDialog())
            co_return services_.commands.Fail(unreachableMessage);
}

void TeamCommands::AddPrintCommands() {
    services_.commands.Add("Teams.Print", "Prints the player's team, as the game has stored it",
                           [this] { PrintTeam(services_.account.MyTeam()); });
    services_.commands.Add(
        "Teams.Synchronize", "Fetches the player's team from the service",
        [this] { return SynchronizeOrFail(&services_.synchronizer, &services_.commands); });
    services_.commands.Add(
        "Teams.Search",
        "Lists teams whose name contains this text. Without a name, lists teams that the player "
        "can join at once",
        {{"name"}}, [this](std::optional<std::string> name) {
            return RunWithoutDialogs(Search(name.value_or(""), &services_.operations,
                                            &services_.account, &services_.commands));
        });
}

// Also fails the command when there is no team, so callers only have to return an empty routine.
bool TeamCommands::HasTeam() const {
    if (services_.account.MyTeam().Exists()) return true;
    services_.commands.Fail("The player has no team");
    return false;
}

void TeamCommands::AddChangeCommands() {
    using Text = std::optional<std::string>;
    // Reads the banners each time it is called, so the ids offered are those known at that moment.
    const auto bannerIds = [this] {
        std::vector<std::string> ids;
        for (const TeamBanner& banner : services_.banners.GetAllBanners()) ids.push_back(banner.id);
        return ids;
    };
    // Lays the given options over the settings and leaves the others as they were. "Teams.Found"
    // starts from standard settings, "Teams.Edit" from the team's present ones.
    const auto change = [](TeamSettings settings, const Text& banner, const Text& type,
                           std::optional<int> level, const Text& description) {
        if (banner) settings.Banner = *banner;
        if (type) settings.Type = *type;
        // The command takes levels counted from 1, while the settings count from 0, so level 10 is
        // stored as 9.
        if (level) settings.RequiredLevel = *level - 1;
        if (description) settings.Description = *description;
        return settings;
    };
    services_.commands.Add(
        "Teams.Found", "Founds a team for coins. By default, it's open and has the first banner",
        {{"name"}, {"banner", bannerIds}, {"type"}, {"level"}, {"description"}},
        [this, change](std::string name, Text banner, Text type, std::optional<int> level,
                       Text description) {
            // MinRequiredLevel goes in unchanged, as it is already in the form that the settings
            // use. Only a level typed by the user is lowered by one.
            const TeamSettings standard{name, "", TeamTypes::OPEN,
                                        services_.banners.GetDefaultBannerId(),
                                        services_.details.MinRequiredLevel()};
            return RunInBackground(
                RunAndSynchronize(services_.operations.CreateTeam(
                                      change(standard, banner, type, level, description), {}),
                                  &services_.synchronizer));
        });
    services_.commands.Add(
        "Teams.Edit", "Changes the settings of the player's own team",
        {{"banner", bannerIds}, {"type"}, {"level"}, {"description"}},
        [this, change](Text banner, Text type, std::optional<int> level, Text description) {
            if (!HasTeam()) return Routine();
            // Starting from the present settings means that "Teams.Edit" with only a level keeps
            // the banner, type and description.
            const TeamSettings now = services_.account.MyTeam().GetTeamSettings();
            return RunInBackground(
                services_.operations.EditTeam(change(now, banner, type, level, description), {}));
        });
    services_.commands.Add(
        "Teams.Join", "Joins an open team, or asks to join a closed one", {{"id"}},
        [this](std::string id) {
            return RunInBackground(Join(std::move(id), &services_.operations,
                                        &services_.synchronizer, &services_.commands));
        });
    services_.commands.Add("Teams.Leave", "Leaves the player's team", [this] {
        if (!HasTeam()) return Routine();
        return RunInBackground(
            RunAndSynchronize(services_.operations.LeaveTeam({}), &services_.synchronizer));
    });
    const auto members = [this] {
        std::vector<std::string> ids;
        for (const TeamUser& member : services_.account.MyTeam().GetMembers())
            ids.push_back(member.Id());
        return ids;
    };
    services_.commands.Add(
        "Teams.Remove", "Removes a member from the player's team", {{"id", members}},
        [this](std::string id) {
            // The operation takes a whole TeamUser, so the id is looked up among the stored
            // members. A player without a team has no members to find and gets the same message as
            // for an unknown id.
            for (const TeamUser& member : services_.account.MyTeam().GetMembers())
                if (member.Id() == id)
                    return RunInBackground(services_.operations.RemoveMemberFromTeam(member, {}));
            services_.commands.Fail("The team has no member \"" + id + "\"");
            return Routine();
        });
}

void TeamCommands::AddInboxCommands() {
    services_.commands.Add(
        "Teams.Inbox", "Prints lives, invitations, and requests to join the player's team", [this] {
            // This only prints, so it must not leave a dialog waiting behind it.
            return RunWithoutDialogs(PrintInbox(&services_.operations, &services_.profileInbox,
                                                &services_.profileSynchronizer,
                                                &services_.commands));
        });
    services_.commands.Add(
        "Teams.Answer", "Answers an invitation or a request to join", {{"id"}, {"answer"}},
        [this](std::string id, InboxAnswer answer) {
            // An answer changes the team or the inbox, so it runs in the background, where a
            // dialog may open and be answered by a later command.
            return RunInBackground(AnswerInboxItem(std::move(id), answer == InboxAnswer::accept,
                                                   &services_.operations, &services_.synchronizer,
                                                   &services_.commands));
        });
}
}  // namespace teams
