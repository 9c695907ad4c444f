// Keeps teams: who has founded them, who is in them, and who would like to join.
#include "service/Teams.h"

#include "cloud/requests/Endpoints.h"
#include "engine/host/facts.h"
#include "engine/text/normalized_names.h"
#include "foundation/random/guid.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "foundation/time/date_helper.h"
#include "service/KnownPlayers.h"
#include "service/Page.h"
#include "service/Subject.h"
#include "service/TranslatedText.h"

#include <algorithm>

namespace {
using namespace Teams;

// The game compares the texts of refusals letter by letter (TeamErrors.cpp), to explain them to the
// player, and to find out whether an earlier attempt has worked.
constexpr const char* isInTeam = "Profile is already part of a team";

// ---------------------------------------------------------------- the caller's team
// If the player has signed in to an account with a team, that is their team. They then leave the
// one that they joined as a guest.
std::string TeamOfCaller(const Caller& caller) {
    const std::string team = TeamOf(caller.data, caller.profile, caller.now);
    if (team.empty()) return team;
    for (const Row& row : caller.data.Query("SELECT own FROM devices WHERE id = ?", caller.device))
        if (const std::string guest = row[0].Text(); !guest.empty() && guest != caller.profile)
            Leave(caller.data, guest, caller.now);
    return team;
}

std::optional<TeamInfo> FindTeamOfCaller(const Caller& caller) {
    return Find(caller.data, TeamOfCaller(caller), caller.now);
}

// Not set if the caller doesn't own the team.
std::optional<TeamInfo> TeamOwnedByCaller(const Caller& caller) {
    std::optional<TeamInfo> team = FindTeamOfCaller(caller);
    return team && !caller.profile.empty() && team->owner == caller.profile ? team : std::nullopt;
}

const Refusal notAllowed{ReturnCode::NotAllowedOperation, "Only the team's owner can do this"},
    noTeam{ReturnCode::NotFound, "There is no such team"},
    noProfile{ReturnCode::ProfileMissing, "No profile"};

TeamDTO ReadTeamDTO(const Caller& caller, const TeamInfo& team) {
    return MakeTeamDTO(team, MembersOf(caller.data, team, caller.now),
                       FindLanguageColumn(caller.data, caller.device));
}

int LevelIndexOf(const Caller& caller) {
    const auto player = FindPlayerProfile(caller.data, caller.profile);
    return player ? int(LevelOf(player->PublicData)) - 1 : 0;
}

// ---------------------------------------------------------------- founding and editing
// Must accept names as long as the field in TeamCreationTabContent.json takes (20 letters), because
// the game tells players that a refused name has forbidden characters.
bool IsTeamName(std::string_view name) {
    constexpr int longestTeamName = 30;
    if (!HasLetterOrDigit(NormalizeName(name)) || CountLetters(name) > longestTeamName ||
        StripEmojis(name) != name)
        return false;
    while (!name.empty()) {
        const char32_t letter = TakeLetter(name);
        if (IsControl(letter) || (letter >= 0x2190 && letter < 0x2C00)) return false;
    }
    return true;
}

std::optional<Refusal> CheckTeamSettings(const std::optional<CreateTeamParametersTeam>& team) {
    if (!team || !IsTeamName(team->Name.value_or("")))
        return Refusal{ReturnCode::InvalidOrMissingDataInBody, "The name isn't valid"};
    const std::string type = team->Type.value_or("open");
    if ((type != "open" && type != "closed") || team->Banner.value_or("").empty())
        return Refusal{ReturnCode::ValidationError, "A team needs a type and a banner"};
    return {};
}

// Stores the name exactly as it was sent. If the answer is lost, the game recognises the new team
// by its name, and only then takes the price (FoundingPrice.cpp).
void KeepSettings(const Caller& caller, const std::string& id,
                  const CreateTeamParametersTeam& team) {
    caller.data.Execute(
        "UPDATE teams SET name = ?, description = ?, type = ?, banner = ?, level = ?, writer = ? "
        "WHERE id = ?",
        *team.Name, team.Description.value_or(""), team.Type.value_or("open"), *team.Banner,
        std::max(team.RequiredLevel, 0), caller.profile, id);
}

Reply<CreateTeamResult> AddFoundedTeam(const Caller& caller, const CreateTeamParameters& asked,
                                       const std::string& country) {
    if (caller.profile.empty()) return noProfile;
    if (!TeamOfCaller(caller).empty()) return Refusal{ReturnCode::NotAllowedOperation, isInTeam};
    if (auto why = CheckTeamSettings(asked.Team)) return *why;
    const std::string id = NewGuid();
    caller.data.Execute("INSERT INTO teams (id, owner, country, made) VALUES (?, ?, ?, ?)", id,
                        caller.profile, country, caller.now);
    KeepSettings(caller, id, *asked.Team);
    Enter(caller.data, caller.profile, id, caller.now);
    return CreateTeamResult{TeamIdDTO{id}};
}

Reply<NullResult> EditTeam(const Caller& caller, const UpdateTeamParameters& asked) {
    const auto team = TeamOwnedByCaller(caller);
    if (!team) return notAllowed;
    if (auto why = CheckTeamSettings(asked.Team)) return *why;
    KeepSettings(caller, team->id, *asked.Team);
    return NullResult();
}

// Any member can change the team's settings, because features store their data in them.
Reply<PatchTeamSettingsResult> PatchSettings(const Caller& caller,
                                             const PatchTeamSettingsParameters& asked) {
    const auto team = FindTeamOfCaller(caller);
    if (!team) return notAllowed;
    Json settings = team->settings;
    for (const auto& [name, value] : asked.Unset.Members()) settings.Remove(name);
    for (const auto& [name, value] : asked.Set.Members()) settings.Set(name, value);
    caller.data.Execute("INSERT OR REPLACE INTO team_settings VALUES (?, ?)", team->id,
                        JsonSerializer::Encode(settings));
    return PatchTeamSettingsResult{settings};
}

Reply<NullResult> TransferTeam(const Caller& caller, const ChangeTeamOwnerParameters& asked) {
    const auto team = TeamOwnedByCaller(caller);
    const std::string heir = asked.NewOwnerId.value_or("");
    if (!team || TeamOf(caller.data, heir, caller.now) != team->id) return notAllowed;
    caller.data.Execute("UPDATE teams SET owner = ? WHERE id = ?", heir, team->id);
    return NullResult();
}

// Succeeds even if the member was already removed, because games repeat requests.
Reply<NullResult> RemoveMember(const Caller& caller, const RemoveTeamMemberParameters& asked) {
    const auto team = TeamOwnedByCaller(caller);
    const std::string member = asked.ProfileId.value_or("");
    if (!team || member == caller.profile) return notAllowed;
    if (!caller.data
             .Query("SELECT 1 FROM team_members WHERE member = ? AND team = ?", member, team->id)
             .empty())
        Leave(caller.data, member, caller.now);
    return NullResult();
}

// ---------------------------------------------------------------- finding teams
bool IncludesField(const std::vector<std::string>& fields, std::string_view name) {
    return fields.empty() || std::ranges::count(fields, name) > 0;
}

Reply<GetTeamResult> ReadTeam(const Caller& caller, const GetTeamParameters& asked) {
    MoveFutureDatesToNow(caller.data,
                         {{"teams"}, {"team_members", "since"}, {"team_joins"}, {"team_wishes"}},
                         caller.now);
    const auto team =
        asked.TeamId ? Find(caller.data, *asked.TeamId, caller.now) : FindTeamOfCaller(caller);
    if (!team) return GetTeamResult{};
    TeamDTO sent = ReadTeamDTO(caller, *team);
    if (!IncludesField(asked.Fields.value_or(std::vector<std::string>()), "members"))
        sent.AllMembers.clear();
    return GetTeamResult{std::move(sent)};
}

// Converts letters such as "Ö" as well, so that "öl" finds "Ölhafen".
std::u32string ToLowerCase(std::string_view text) {
    std::u32string small;
    while (!text.empty()) {
        const char32_t letter = TakeLetter(text);
        const bool isCapital = (letter >= U'A' && letter <= U'Z') ||
                               (letter >= U'À' && letter <= U'Þ' && letter != U'×');
        small += isCapital ? letter + 32 : letter;
    }
    return small;
}

bool Matches(const TeamDTO& team, const TeamSearchFilterDTO& wanted) {
    const bool isFull = team.MembersCount >= maxMembers;
    return (!wanted.Country || team.Country == *wanted.Country) &&
           (!wanted.Name || ToLowerCase(team.Name).contains(ToLowerCase(*wanted.Name))) &&
           (!wanted.MaxRequiredLevel || team.RequiredLevel <= *wanted.MaxRequiredLevel) &&
           (!wanted.Full || isFull == *wanted.Full) &&
           (!wanted.Type || (team.Type == TeamType::closed) == (*wanted.Type == "closed"));
}

std::vector<TeamDTO> AllTeams(const Caller& caller) {
    std::vector<TeamDTO> teams;
    for (const TeamInfo& team : All(caller.data, caller.now))
        teams.push_back(ReadTeamDTO(caller, team));
    return teams;
}

template <class T> void LimitSize(std::vector<T>& list, std::optional<int> most) {
    if (most && int(list.size()) > std::max(*most, 0)) list.resize(std::size_t(std::max(*most, 0)));
}

Reply<SearchTeamResult> SearchTeams(const Caller& caller, const SearchTeamParameters& asked) {
    const TeamSearchFilterDTO wanted = asked.Filters.value_or(TeamSearchFilterDTO());
    SearchTeamResult result;
    for (TeamDTO& team : AllTeams(caller)) {
        if (!Matches(team, wanted)) continue;
        team.AllMembers.clear();
        result.Teams.push_back(std::move(team));
    }
    if (asked.SortField == "_id") std::ranges::sort(result.Teams, {}, &TeamDTO::Id);
    if (asked.Descending.value_or(false)) std::ranges::reverse(result.Teams);
    LimitSize(result.Teams, asked.MaxResults);
    return result;
}

Reply<GetTeamLeaderboardResult> RankTeams(const Caller& caller,
                                          const GetTeamLeaderboardParameters& asked) {
    GetTeamLeaderboardResult result{AllTeams(caller)};
    std::erase_if(result.Teams, [&](const TeamDTO& team) {
        return asked.Country && team.Country != *asked.Country;
    });
    std::ranges::stable_sort(result.Teams, std::greater(), &TeamDTO::Score);
    for (TeamDTO& team : result.Teams) team.AllMembers.clear();
    LimitSize(result.Teams, asked.MaxResults);
    return result;
}

Reply<GetTeamUserLeaderboardResult> RankPlayers(const Caller& caller,
                                                const GetTeamUserLeaderboardParameters& asked) {
    GetTeamUserLeaderboardResult result;
    for (TeamDTO& team : AllTeams(caller)) {
        const std::vector<TeamUserDTO> members = std::exchange(team.AllMembers, {});
        for (const TeamUserDTO& member : members)
            if (!asked.Country || member.Country == *asked.Country)
                result.Profiles.push_back({member, team});
    }
    std::ranges::stable_sort(result.Profiles, std::greater(),
                             [](const TeamUserWithTeamDTO& one) { return one.Profile->Score; });
    LimitSize(result.Profiles, asked.MaxResults);
    return result;
}

Reply<GetFriendsInTeamsResult> ListFriendsInTeams(const Caller& caller, const NullParameters&) {
    GetFriendsInTeamsResult result;
    for (const Row& row : caller.data.Query(
             "SELECT DISTINCT devices.profile FROM friends JOIN users ON users.external = friend "
             "JOIN devices ON devices.user = users.id WHERE friends.user = ? AND "
             "devices.profile <> ''",
             caller.user)) {
        const auto team =
            Find(caller.data, TeamOf(caller.data, row[0].Text(), caller.now), caller.now);
        if (!team) continue;
        TeamDTO sent = ReadTeamDTO(caller, *team);
        for (const TeamUserDTO& member : std::exchange(sent.AllMembers, {}))
            if (member.Id == row[0].Text()) result.Friends.push_back({member, sent});
    }
    return result;
}

// ---------------------------------------------------------------- joining
// Must check whether the player is in a team before it checks the team itself. If the answer to a
// successful request was lost, the game recognises that by isInTeam, even if the team is full now.
std::optional<Refusal> CheckMayJoin(const Caller& caller, const std::optional<TeamInfo>& team) {
    // Players shouldn't reach this limit: the game leaves the old team before it joins the new one,
    // so they would be in neither.
    constexpr int mostJoins = 100, secondsOfDay = 24 * 3600;
    constexpr int code = ReturnCode::ValidationError;
    if (caller.profile.empty()) return noProfile;
    if (!TeamOfCaller(caller).empty()) return Refusal{code, isInTeam};
    if (!team) return noTeam;
    if (int(MembersOf(caller.data, *team, caller.now).size()) >= maxMembers)
        return Refusal{code, "Team is full"};
    if (LevelIndexOf(caller) < team->requiredLevel)
        return Refusal{code, "Team level requirement not met"};
    if (caller.data
            .Query("SELECT count(*) FROM team_joins WHERE profile = ? AND made > ?", caller.profile,
                   caller.now - secondsOfDay)[0][0]
            .Integer() >= mostJoins)
        return Refusal{code, "Profile joined too many teams"};
    return {};
}

Reply<NullResult> JoinTeam(const Caller& caller, const JoinTeamParameters& asked) {
    const auto team = Find(caller.data, asked.TeamId.value_or(""), caller.now);
    if (auto why = CheckMayJoin(caller, team)) return *why;
    if (team->isClosed) return Refusal{ReturnCode::NotAllowedOperation, "Team is closed"};
    Enter(caller.data, caller.profile, team->id, caller.now);
    return NullResult();
}

Reply<NullResult> AskToJoin(const Caller& caller, const JoinTeamRequestParameters& asked) {
    const auto team = Find(caller.data, asked.TeamId.value_or(""), caller.now);
    if (auto why = CheckMayJoin(caller, team)) return *why;
    if (!caller.data
             .Query("SELECT 1 FROM team_wishes WHERE kind = ? AND team = ? AND profile = ? AND "
                    "state = ?",
                    int(MembershipRequest::Join), team->id, caller.profile,
                    int(MembershipRequestState::Open))
             .empty())
        return Refusal{ReturnCode::ValidationError, "A request to join this team was already made"};
    AddMembershipRequest(caller.data, MembershipRequest::Join, team->id, caller.profile, "",
                         caller.now);
    return NullResult();
}

// Succeeds even if the player has no team.
Reply<NullResult> LeaveTeam(const Caller& caller, const NullParameters&) {
    Leave(caller.data, caller.profile, caller.now);
    return NullResult();
}

// Also deletes teams without other players, if this player was in them, or wrote their name and
// description.
void ForgetMember(Database& data, const Subject::DeletedAccount& leaver) {
    if (leaver.profile.empty()) return;
    const std::int64_t now = DateHelper::UnixNow();
    const std::string own = TeamOf(data, leaver.profile, now);
    Leave(data, leaver.profile, now);
    for (const Row& row :
         data.Query("SELECT id FROM teams WHERE (id = ? OR writer = ?) AND id NOT IN "
                    "(SELECT team FROM team_members WHERE person < 0)",
                    own, leaver.profile))
        DeleteTeam(data, row[0].Text());
    data.Execute("DELETE FROM team_wishes WHERE profile = ?", leaver.profile);
    data.Execute("DELETE FROM team_joins WHERE profile = ?", leaver.profile);
}

// ---------------------------------------------------------------- invitations, requests to join
struct MembershipRequestRow {
    std::string id, team, profile, inviter;
    std::int64_t createdAt = 0;
    MembershipRequestState state = MembershipRequestState::Open;
};

std::vector<MembershipRequestRow> ReadMembershipRequests(const Caller& caller,
                                                         MembershipRequest kind,
                                                         const std::string& column,
                                                         const std::string& value) {
    std::vector<MembershipRequestRow> all;
    for (const Row& row :
         caller.data.Query("SELECT id, team, profile, inviter, made, state FROM team_wishes WHERE "
                           "kind = ? AND " +
                               column + " = ? ORDER BY made, rowid",
                           int(kind), value))
        all.push_back({row[0].Text(), row[1].Text(), row[2].Text(), row[3].Text(), row[4].Integer(),
                       MembershipRequestState(row[5].Integer())});
    return all;
}

bool TryInvite(const Caller& player, const TeamInfo& team) {
    const std::vector<Member> members = MembersOf(player.data, team, player.now);
    if (int(members.size()) >= maxMembers) return false;
    AddMembershipRequest(player.data, MembershipRequest::Invite, team.id, player.profile,
                         OwnerOf(team, members), player.now);
    return true;
}

// Now and then, invites players to a made-up team. The teams take turns. Begins a day after the
// player was first seen, and pauses for a few days after each answer.
void InviteToMadeUpTeam(const Caller& player, const std::vector<MembershipRequestRow>& earlier) {
    constexpr std::int64_t day = 24 * 3600, peace = 3 * day;
    const Json met =
        player.data.Query("SELECT min(first) FROM devices WHERE profile = ?", player.profile)[0][0];
    if (met.Is() == Json::Kind::Null || player.SecondsSince(met.Integer()) < day ||
        std::ranges::any_of(earlier, [&](const MembershipRequestRow& one) {
            return one.state == MembershipRequestState::Open ||
                   player.SecondsSince(one.createdAt) < peace;
        }))
        return;
    const std::string own = TeamOfCaller(player);
    const int level = LevelIndexOf(player);
    std::vector<TeamInfo> teams = All(player.data, player.now);
    std::erase_if(teams, [&](const TeamInfo& team) {
        return !team.IsMadeUp() || team.id == own || team.requiredLevel > level;
    });
    if (teams.empty()) return;
    auto next = teams.begin() + player.now / peace % std::ssize(teams);
    // Continues after the last of these teams that has invited the player.
    for (const MembershipRequestRow& one : earlier)
        if (const auto known = std::ranges::find(teams, one.team, &TeamInfo::id);
            known != teams.end())
            next = known + 1;
    std::ranges::rotate(teams, next);
    for (const TeamInfo& team : teams)
        if (TryInvite(player, team)) return;
}

std::vector<MembershipRequestRow> InvitesOf(const Caller& caller) {
    const auto read = [&] {
        return ReadMembershipRequests(caller, MembershipRequest::Invite, "profile", caller.profile);
    };
    InviteToMadeUpTeam(caller, read());
    return read();
}
// Only owners can see the requests to join.
std::vector<MembershipRequestRow> JoinRequestsFor(const Caller& caller) {
    const auto team = TeamOwnedByCaller(caller);
    return team ? ReadMembershipRequests(caller, MembershipRequest::Join, "team", team->id)
                : std::vector<MembershipRequestRow>();
}

std::optional<ProfileDTO> FindProfileOf(const Caller& caller, const std::string& id) {
    const auto person = FindPerson(id);
    return person ? ProfileOfPerson(*person, person->level) : FindPlayerProfile(caller.data, id);
}

// Stores the answer to an invitation or a request to join. Its time replaces that of the request.
void Settle(const Caller& caller, const MembershipRequestRow& wish, MembershipRequestState state) {
    caller.data.Execute("UPDATE team_wishes SET state = ?, made = ? WHERE id = ?", int(state),
                        caller.now, wish.id);
}

Reply<NullResult> InvitePlayer(const Caller& caller, const CreateTeamInviteParameters& asked) {
    const auto team = FindTeamOfCaller(caller);
    const std::string player = asked.InvitedProfileId.value_or("");
    if (!team) return notAllowed;
    if (!FindPlayerProfile(caller.data, player))
        return Refusal{ReturnCode::NotFound, "There is no player with this id"};
    const auto open = ReadMembershipRequests(caller, MembershipRequest::Invite, "profile", player);
    if (std::ranges::none_of(open, [&](const MembershipRequestRow& one) {
            return one.team == team->id && one.state == MembershipRequestState::Open;
        }))
        AddMembershipRequest(caller.data, MembershipRequest::Invite, team->id, player,
                             caller.profile, caller.now);
    return NullResult();
}

Reply<GetTeamInvitesResult> ListInvites(const Caller& caller, const NullParameters&) {
    GetTeamInvitesResult result;
    for (const MembershipRequestRow& one : InvitesOf(caller))
        if (const auto team = Find(caller.data, one.team, caller.now);
            team && one.state == MembershipRequestState::Open) {
            TeamDTO sent = ReadTeamDTO(caller, *team);
            sent.AllMembers.clear();
            result.Invites.push_back({one.id, Timestamp(one.createdAt),
                                      FindProfileOf(caller, one.inviter), std::move(sent)});
        }
    return result;
}

const MembershipRequestRow* FindMembershipRequest(const std::vector<MembershipRequestRow>& all,
                                                  const std::optional<std::string>& id) {
    const auto found = std::ranges::find(all, id.value_or(""), &MembershipRequestRow::id);
    return found == all.end() ? nullptr : &*found;
}

// Also takes the player out of the old team, because the game sends no request for that.
Reply<AcceptTeamInviteResult> AcceptInvite(const Caller& caller,
                                           const RespondToTeamInviteParameters& asked) {
    const std::vector<MembershipRequestRow> all = InvitesOf(caller);
    const MembershipRequestRow* const invite = FindMembershipRequest(all, asked.InviteId);
    const auto team = invite ? Find(caller.data, invite->team, caller.now) : std::nullopt;
    if (!team || invite->state == MembershipRequestState::Rejected) return noTeam;
    if (TeamOfCaller(caller) != team->id) {
        if (int(MembersOf(caller.data, *team, caller.now).size()) >= maxMembers)
            return Refusal{ReturnCode::ValidationError, "Team is full"};
        Enter(caller.data, caller.profile, team->id, caller.now);
    }
    Settle(caller, *invite, MembershipRequestState::Accepted);
    return AcceptTeamInviteResult{"joined"};
}

Reply<NullResult> RejectInvite(const Caller& caller, const RespondToTeamInviteParameters& asked) {
    const std::vector<MembershipRequestRow> all = InvitesOf(caller);
    const MembershipRequestRow* const invite = FindMembershipRequest(all, asked.InviteId);
    if (!invite) return Refusal{ReturnCode::NotFound, "There is no such invitation"};
    if (invite->state == MembershipRequestState::Open)
        Settle(caller, *invite, MembershipRequestState::Rejected);
    return NullResult();
}

Reply<GetJoinTeamRequestsResult> ListJoinRequests(const Caller& caller, const NullParameters&) {
    GetJoinTeamRequestsResult result;
    for (const MembershipRequestRow& one : JoinRequestsFor(caller))
        if (one.state == MembershipRequestState::Open)
            result.JoinRequests.push_back(
                {one.id, Timestamp(one.createdAt), FindProfileOf(caller, one.profile)});
    return result;
}

Reply<NullResult> AnswerJoinRequest(const Caller& caller, const std::optional<std::string>& id,
                                    MembershipRequestState answer) {
    const auto team = TeamOwnedByCaller(caller);
    const std::vector<MembershipRequestRow> all = JoinRequestsFor(caller);
    const MembershipRequestRow* const request = FindMembershipRequest(all, id);
    if (!request) return Refusal{ReturnCode::NotFound, "There is no such request"};
    if (request->state != MembershipRequestState::Open) return NullResult();
    if (answer == MembershipRequestState::Accepted) {
        if (int(MembersOf(caller.data, *team, caller.now).size()) >= maxMembers)
            return Refusal{ReturnCode::ValidationError, "Team is full"};
        AddMember(caller.data, *team, request->profile, caller.now);
    }
    Settle(caller, *request, answer);
    return NullResult();
}

// Leaves out requests to join an open team, because TeamInbox doesn't list them.
Reply<TeamInboxGetNewCountResult> CountNewItems(const Caller& caller,
                                                const TeamInboxGetNewCountParameters& asked) {
    std::string last = asked.LastReceivedInboxTimestamp.value_or("");
    if (last > Timestamp(caller.now)) last.clear();  // from a clock that was ahead
    const auto count = [&](const std::vector<MembershipRequestRow>& all) {
        return int(std::ranges::count_if(all, [&](const MembershipRequestRow& one) {
            return one.state == MembershipRequestState::Open && Timestamp(one.createdAt) > last;
        }));
    };
    const auto team = TeamOwnedByCaller(caller);
    return TeamInboxGetNewCountResult{count(InvitesOf(caller)),
                                      team && team->isClosed ? count(JoinRequestsFor(caller)) : 0};
}

// ---------------------------------------------------------------- actions, and the page
Outcome InviteByTeam(const Caller& player, const std::optional<std::string>& wanted) {
    if (player.profile.empty())
        return std::unexpected("The player has no profile yet. Create one with Player.Name");
    const std::string own = TeamOf(player.data, player.profile, player.now);
    for (const TeamInfo& team : All(player.data, player.now)) {
        if (wanted ? team.id != *wanted && team.name != *wanted : team.id == own) continue;
        if (TryInvite(player, team)) return team.name;
    }
    return std::unexpected("There is no such team, or it's full");
}

Outcome AddApplicants(const Caller& player, int count) {
    const auto team =
        Find(player.data, TeamOf(player.data, player.profile, player.now), player.now);
    if (!team || team->owner != player.profile)
        return std::unexpected("The player doesn't own a team");
    if (count < 1 || count > 10)
        return std::unexpected("The number of players must be from 1 to 10");
    AddArrivals(player.data, *team, count, true, player.now);
    return "";
}

Outcome ExpelPlayer(const Caller& player) {
    if (TeamOf(player.data, player.profile, player.now).empty())
        return std::unexpected("The player has no team");
    Leave(player.data, player.profile, player.now);
    return "";
}

void ShowTeams(Page& page, Database& data) {
    page.Title("Teams");
    const std::int64_t now = DateHelper::UnixNow();
    std::vector<std::vector<std::string>> rows;
    for (const TeamInfo& team : All(data, now)) {
        const std::vector<Member> members = MembersOf(data, team, now);
        std::string latest;
        for (const Member& member : members)
            if (member.since)
                latest += Format("{0}{1} ({2})", latest.empty() ? "" : ", ",
                                 member.profile.UserName, Ago(member.since));
        rows.push_back({team.name, team.banner, team.isClosed ? "closed" : "open",
                        std::to_string(team.requiredLevel + 1), std::to_string(members.size()),
                        latest});
    }
    page.Table({"team", "banner", "type", "from level", "members", "who has joined"}, rows);
    page.Action("Invite");
    page.Action("Apply", {"1"});
    page.Action("Expel");
}
}  // namespace

void AddTeams(Subject& subject) {
    subject.CreateTable(
        "teams",
        "id TEXT PRIMARY KEY, name TEXT DEFAULT '', description TEXT DEFAULT '', banner "
        "TEXT DEFAULT '', type TEXT DEFAULT 'open', level INT DEFAULT 0, owner TEXT, "
        "country TEXT, made INT, arrived INT DEFAULT 0, writer TEXT DEFAULT ''");
    subject.CreateTable("team_members",
                        "member TEXT PRIMARY KEY, team TEXT, since INT, person INT, level INT");
    subject.CreateTable("team_settings", "team TEXT PRIMARY KEY, settings TEXT");
    subject.CreateTable("team_notes", "team TEXT, member TEXT, joined INT, made INT");
    subject.CreateTable("team_joins", "profile TEXT, made INT");
    subject.CreateTable(
        "team_wishes",
        "id TEXT PRIMARY KEY, kind INT, team TEXT, profile TEXT, inviter TEXT, made INT, "
        "state INT");

    subject.AddEndpoint(Endpoints::CreateTeam,
                        [country = hostFacts.country](const auto& caller, const auto& asked) {
                            return AddFoundedTeam(caller, asked, country);
                        });
    subject.AddEndpoint(Endpoints::UpdateTeam, EditTeam);
    subject.AddEndpoint(Endpoints::PatchTeamSettings, PatchSettings);
    subject.AddEndpoint(Endpoints::ChangeTeamOwner, TransferTeam);
    subject.AddEndpoint(Endpoints::RemoveTeamMember, RemoveMember);
    subject.AddEndpoint(Endpoints::GetTeam, ReadTeam);
    subject.AddEndpoint(Endpoints::SearchTeam, SearchTeams);
    subject.AddEndpoint(Endpoints::GetTeamLeaderboard, RankTeams);
    subject.AddEndpoint(Endpoints::GetTeamUserLeaderboard, RankPlayers);
    subject.AddEndpoint(Endpoints::GetFriendsInTeams, ListFriendsInTeams);
    subject.AddEndpoint(Endpoints::JoinTeam, JoinTeam);
    subject.AddEndpoint(Endpoints::JoinTeamRequest, AskToJoin);
    subject.AddEndpoint(Endpoints::LeaveTeam, LeaveTeam);
    subject.AddEndpoint(Endpoints::CreateInviteToTeam, InvitePlayer);
    subject.AddEndpoint(Endpoints::GetInvitesToTeam, ListInvites);
    subject.AddEndpoint(Endpoints::AcceptInviteToTeam, AcceptInvite);
    subject.AddEndpoint(Endpoints::RejectInviteToTeam, RejectInvite);
    subject.AddEndpoint(Endpoints::GetJoinTeamRequests, ListJoinRequests);
    using Answered = RespondToTeamJoinRequestParameters;
    subject.AddEndpoint(
        Endpoints::AcceptTeamJoinRequest, [](const Caller& caller, const Answered& asked) {
            return AnswerJoinRequest(caller, asked.RequestId, MembershipRequestState::Accepted);
        });
    subject.AddEndpoint(
        Endpoints::RejectTeamJoinRequest, [](const Caller& caller, const Answered& asked) {
            return AnswerJoinRequest(caller, asked.RequestId, MembershipRequestState::Rejected);
        });
    subject.AddEndpoint(Endpoints::GetInboxNewItemsCount, CountNewItems);

    subject.OnUserDeleted(ForgetMember);
    subject.Count("teams", [](Database& data) {
        return data.Query("SELECT count(*) FROM teams")[0][0].Integer();
    });
    subject.Action("Invite",
                   "Sends the player an invitation from this team, or from any but their own",
                   {{"team"}}, [](const Caller& player, std::optional<std::string> team) {
                       return InviteByTeam(player, team);
                   });
    subject.Action("Apply", "Makes made-up players ask to join the player's team", {{"count"}},
                   [](const Caller& player, std::optional<int> count) {
                       return AddApplicants(player, count.value_or(1));
                   });
    subject.Action("Expel", "Removes the player from their team", {},
                   [](const Caller& player) { return ExpelPlayer(player); });
    subject.ShowOnPage(ShowTeams);
}
