// Keeps what the members of a team write, ask for and give.
#include "cloud/requests/Endpoints.h"
#include "foundation/random/guid.h"
#include "service/KnownPlayers.h"
#include "service/Subject.h"
#include "service/TeamTalk.h"
#include "service/Teams.h"
#include "service/TranslatedText.h"

#include <algorithm>

namespace {
// Stores a team's messages and its members' requests for lives, boosters and help with levels, and
// answers the game's calls about them. A player's request is a row in team_helps with its
// parameters as JSON, and each piece of help is a row in team_helpers that refers to it by id.
// AddHelper decides whether a player may help; boosters and levels are claimed later, while lives
// go into the asker's inbox. ReadChat gathers all of this into one answer. Made-up members can
// also ask for lives without a row in team_helps, so lives take a second path for them.
constexpr std::int64_t secondsOnline = 120;
const Refusal notMember{ReturnCode::NotAllowedOperation, "The player isn't in this team"};

// An empty result means that the player has no team. Callers that write under the team's id must
// check this first.
std::string ChatTeamOf(const Caller& caller) {
    return Teams::TeamOf(caller.data, caller.profile, caller.now);
}

// ---------------------------------------------------------------- the chat
// Games send the same message again if they get no answer.
bool IsRepeatedMessage(const Caller& caller, const std::string& team, const std::string& text) {
    constexpr std::int64_t takesAnswers = 60;  // seconds
    // Only the team's newest line is compared, so the same words count as new once somebody else
    // has written or 60 seconds have passed. The order is by rowid because several lines can be
    // made in the same second.
    const auto last = caller.data.Query(
        "SELECT member, text, made FROM team_lines WHERE team = ? ORDER BY rowid DESC LIMIT 1",
        team);
    return !last.empty() && last[0][0].Text() == caller.profile && last[0][1].Text() == text &&
           caller.SecondsSince(last[0][2].Integer()) < takesAnswers;
}

Reply<NullResult> SendMessage(const Caller& caller, const SendTeamChatMessageParameters& asked) {
    // In bytes. The field in ChatTabContent.json takes 300 letters, each of up to four bytes.
    constexpr std::size_t longestLine = 2000;
    const std::string team = ChatTeamOf(caller), text = asked.Text.value_or("");
    if (team.empty()) return notMember;
    // The size is in bytes: 300 letters of four bytes make 1200, which is well within the limit.
    if (text.empty() || text.size() > longestLine)
        return Refusal{ReturnCode::ValidationError, "The message is empty or too long"};
    // A repeat gets the same answer as a stored message, so the game learns that its first attempt
    // has worked.
    if (IsRepeatedMessage(caller, team, text)) return NullResult();
    caller.data.Execute("INSERT INTO team_lines VALUES (?, ?, ?, ?, ?)", NewGuid(), team,
                        caller.profile, text, caller.now);
    return NullResult();
}

// Sends the lines after the last one that the game has, or all if that one isn't known.
void AddLinesToResult(const Caller& caller, const Teams::TeamInfo& team,
                      const std::vector<Teams::Member>& members, const std::string& last,
                      GetTeamChatResult& result) {
    const std::vector<TeamTalk::Line> lines = TeamTalk::LinesOf(
        caller.data, team.id, members, FindLanguageColumn(caller.data, caller.device), caller.now);
    // With lines a, b and c, a game that has b gets only c. A game that has c gets nothing, and
    // FullRefresh stays false. An unknown id gives the end of the list, so the loop starts at the
    // first line and never steps past the end.
    const auto known = std::ranges::find(lines, last, &TeamTalk::Line::id);
    result.FullRefresh = known == lines.end();
    for (auto line = result.FullRefresh ? lines.begin() : known + 1; line != lines.end(); ++line) {
        ChatMessageDTO& sent = result.Messages.emplace_back();
        sent.Id = line->id;
        sent.Text = line->text;
        sent.Sender = Teams::FindMemberProfile(caller.data, members, line->member);
        sent.Team = team.id;
        sent.Type = line->trigger ? "system" : "text";
        // Only system lines have a trigger, and it is sent in Meta beside the text.
        if (line->trigger) sent.Meta = Json::Table({{"trigger", line->trigger}});
        sent.CreatedAt = Teams::Timestamp(line->createdAt);
    }
}

// ---------------------------------------------------------------- requests for help
using TeamTalk::HelpKind;

// A row of team_helps. The details are the JSON of the parameters that the request was made with,
// and their type depends on the kind.
struct HelpRequest {
    std::string id, team, asker, details;
    std::int64_t createdAt = 0;
    bool isClaimed = false;
};

// A row of team_helpers. Only help with a level can have succeeded set to false; lives and
// boosters are stored as successes.
struct Helper {
    std::string member;
    std::int64_t createdAt = 0;
    bool succeeded = false;
};

// Replaces the player's last request of this kind.
std::string OpenRequest(const Caller& caller, const std::string& team, HelpKind kind,
                        const std::string& details) {
    // Helpers are found by the id of the request, so a new id lets the new request begin without
    // any.
    std::string id = NewGuid();
    // Kinds are stored as numbers. Changing the values of HelpKind would give existing rows
    // another meaning.
    caller.data.Execute("DELETE FROM team_helps WHERE member = ? AND kind = ?", caller.profile,
                        int(kind));
    caller.data.Execute("INSERT INTO team_helps VALUES (?, ?, ?, ?, ?, ?, 0)", id, int(kind), team,
                        caller.profile, details, caller.now);
    return id;
}

// The column becomes part of the SQL text, so it must be a fixed name from the code and never
// something that a game sent. The value is bound as usual. Rows come in the order in which they
// were added.
template <class Value>
std::vector<HelpRequest> ReadHelpRequests(const Caller& caller, HelpKind kind,
                                          const std::string& column, const Value& value) {
    std::vector<HelpRequest> all;
    for (const Row& row :
         caller.data.Query("SELECT id, team, member, details, made, claimed FROM team_helps WHERE "
                           "kind = ? AND " +
                               column + " = ? ORDER BY rowid",
                           int(kind), value))
        all.push_back({row[0].Text(), row[1].Text(), row[2].Text(), row[3].Text(), row[4].Integer(),
                       row[5].Integer() != 0});
    return all;
}

std::vector<Helper> HelpersOf(const Caller& caller, const std::string& help) {
    std::vector<Helper> all;
    for (const Row& row : caller.data.Query(
             "SELECT member, made, succeeded FROM team_helpers WHERE help = ? ORDER BY rowid",
             help))
        all.push_back({row[0].Text(), row[1].Integer(), row[2].Integer() != 0});
    return all;
}

// Keeps the order in which the helpers came. IsVisibleTo counts these entries to see whether a
// request for lives is full.
std::vector<ReceivedItemsDTO> ReceivedOf(const Caller& caller, const std::string& help) {
    std::vector<ReceivedItemsDTO> received;
    for (const Helper& helper : HelpersOf(caller, help))
        received.push_back({helper.member, Teams::Timestamp(helper.createdAt)});
    return received;
}

// T must be the type that was encoded for this kind of request. Details that can't be decoded give
// a T with its default values instead of an error, so a request for lives then counts as one for 0
// lives.
template <class T> T DetailsOf(const HelpRequest& help) {
    return JsonSerializer::Decode<T>(help.details).value_or(T());
}

// Reads the helpers from the database on each call, so a caller that has just added one gets it in
// the answer. The team is a parameter and isn't taken from the request.
LevelHelpRequestDTO LevelHelpOf(const Caller& caller, const std::string& team,
                                const HelpRequest& help) {
    const auto level = DetailsOf<CreateLevelHelpRequestParameters>(help);
    LevelHelpRequestDTO sent;
    sent.Id = help.id;
    sent.Attempts = level.Attempts;
    sent.LevelDatabaseId = level.LevelDatabaseId.value_or("");
    sent.LevelId = level.LevelId;
    sent.Team = team;
    sent.Claimed = help.isClaimed;
    sent.Profile = FindPlayerProfile(caller.data, help.asker);
    // A request has just one stored time, so both fields get it, even after somebody has helped.
    sent.CreatedAt = sent.UpdatedAt = Teams::Timestamp(help.createdAt);
    for (const Helper& helper : HelpersOf(caller, help.id))
        sent.Helpers.push_back({FindPlayerProfile(caller.data, helper.member),
                                Teams::Timestamp(helper.createdAt), helper.succeeded});
    return sent;
}

// Returns the requests by players who are still in the team.
std::vector<HelpRequest> RequestsIn(const Caller& caller, const std::string& team,
                                    const std::vector<Teams::Member>& members, HelpKind kind) {
    // A row keeps the team it was opened in. The asker may have left since then, so the list is
    // compared with the present members.
    std::vector<HelpRequest> all = ReadHelpRequests(caller, kind, "team", team);
    std::erase_if(all, [&](const HelpRequest& help) {
        return std::ranges::none_of(
            members, [&](const Teams::Member& member) { return member.profile.Id == help.asker; });
    });
    return all;
}

// Once a request has got all its lives, only the asker and those who have sent one see it.
bool IsVisibleTo(const LivesRequestDTO& asked, const std::string& asker,
                 const std::string& reader) {
    // With an Amount of 5 and four lives received, everybody in the team sees the request. The
    // fifth life hides it from those who haven't sent one. With an Amount of 0 only the asker sees
    // it, as long as nobody has sent a life.
    return int(asked.ReceivedLives.size()) < asked.Amount || asker == reader ||
           std::ranges::count(asked.ReceivedLives, reader, &ReceivedItemsDTO::Sender);
}

void AddLivesRequestsToResult(const Caller& caller, const std::string& team,
                              const std::vector<Teams::Member>& members,
                              GetTeamChatResult& result) {
    // The asker's id comes separately because IsVisibleTo compares ids, while the request itself
    // holds a whole profile.
    const auto tell = [&](LivesRequestDTO asked, const std::string& asker) {
        if (IsVisibleTo(asked, asker, caller.profile))
            result.LifeRequests.push_back(std::move(asked));
    };
    // First come the requests with a row in team_helps. NeedLives stores such rows for made-up
    // members too, so an asker here isn't always a real player.
    for (const HelpRequest& help : RequestsIn(caller, team, members, HelpKind::Lives)) {
        const auto lives = DetailsOf<RequestLivesInTeamParameters>(help);
        tell({help.id, Teams::FindMemberProfile(caller.data, members, help.asker),
              lives.Amount.value_or(0), ReceivedOf(caller, help.id),
              Teams::Timestamp(help.createdAt)},
             help.asker);
    }
    // These requests have no row. They are worked out from the members and the time, but lives
    // that players send to them are stored in team_helpers under their ids.
    for (const TeamTalk::LivesRequest& one : TeamTalk::FindLivesRequests(members, caller.now)) {
        LivesRequestDTO asked{one.id, one.asker.profile, TeamTalk::livesPerRequest,
                              ReceivedOf(caller, one.id), Teams::Timestamp(one.createdAt)};
        // Lives from stored helpers are already in the list, and the made-up helpers only fill
        // what is left. If a request takes 5 lives and players have sent 2, at most 3 made-up
        // helpers are added. They have no time of their own here, so they get that of the request.
        for (const std::string& helper : one.helpers)
            if (int(asked.ReceivedLives.size()) < asked.Amount)
                asked.ReceivedLives.push_back({helper, asked.CreatedAt});
        tell(std::move(asked), one.asker.profile.Id);
    }
}

Reply<GetTeamChatResult> ReadChat(const Caller& caller, const GetTeamChatParameters& asked) {
    const auto team = Teams::Find(caller.data, ChatTeamOf(caller), caller.now);
    if (!team) return notMember;
    // Games only ask for what follows their last line. Nothing follows a line from the future.
    Teams::MoveFutureDatesToNow(caller.data, {{"team_notes"}, {"team_lines"}, {"team_helps"}},
                                caller.now);
    // This comes before the requests and their helpers are read, so the answer already includes
    // what it changes.
    TeamTalk::DeliverLives(caller.data, caller.profile, caller.now);
    // One list of members serves the lines and all kinds of requests, so the whole answer agrees
    // on who is in the team.
    const std::vector<Teams::Member> members = Teams::MembersOf(caller.data, *team, caller.now);
    GetTeamChatResult result;
    AddLinesToResult(caller, *team, members, asked.LastReceivedMessageId.value_or(""), result);
    AddLivesRequestsToResult(caller, team->id, members, result);
    for (const HelpRequest& help : RequestsIn(caller, team->id, members, HelpKind::Boosters)) {
        // Claimed requests for boosters are left out, while claimed ones for levels are still sent
        // with Claimed set.
        if (help.isClaimed) continue;
        const auto boosters = DetailsOf<RequestTierBoostersInTeamParameters>(help);
        result.TierHelpRequests.push_back(
            {help.id, FindPlayerProfile(caller.data, help.asker), 0, ReceivedOf(caller, help.id),
             Teams::Timestamp(help.createdAt), boosters.Type.value_or(""),
             boosters.Tiers.value_or(std::vector<RequestTierBoosterDTO>())});
    }
    for (const HelpRequest& help : RequestsIn(caller, team->id, members, HelpKind::Level))
        result.LevelHelpRequests.push_back(LevelHelpOf(caller, team->id, help));
    // A player can have several devices, so profiles are counted once each. A device counts if it
    // was seen less than 120 seconds ago. The members that CountPlaying finds are added to that.
    result.OnlineMembersCount =
        TeamTalk::CountPlaying(members, caller.now) +
        int(caller.data
                .Query("SELECT count(DISTINCT profile) FROM devices JOIN team_members ON member = "
                       "profile WHERE team = ? AND seen > ?",
                       team->id, caller.now - secondsOnline)[0][0]
                .Integer());
    return result;
}

// ---------------------------------------------------------------- giving help
// Nobody can help twice, and nobody can help themselves. Helping twice must be refused before the
// request counts as full: if the answer to the first attempt was lost, the game recognises by that
// refusal that it has worked.
std::optional<Refusal> AddHelper(const Caller& caller, HelpKind kind, const std::string& id,
                                 const char* unknown, const char* again, std::size_t most,
                                 bool succeeded = true) {
    // The team is looked up again for each attempt, so a player who has changed teams can't help
    // in the old one.
    const std::string team = ChatTeamOf(caller);
    if (team.empty()) return notMember;
    const auto found = ReadHelpRequests(caller, kind, "id", id);
    constexpr int code = ReturnCode::ValidationError;
    // An unknown id, a request in another team and the player's own request all get the same
    // refusal.
    if (found.empty() || found[0].team != team || found[0].asker == caller.profile)
        return Refusal{code, unknown};
    const std::vector<Helper> helpers = HelpersOf(caller, found[0].id);
    if (std::ranges::count(helpers, caller.profile, &Helper::member)) return Refusal{code, again};
    // A limit of 0 refuses everybody, because even an empty list has reached it.
    if (helpers.size() >= most) return Refusal{code, unknown};
    // The row is written only after all checks. The table has no key that would stop a second row
    // for the same helper, so the check above is what prevents it.
    caller.data.Execute("INSERT INTO team_helpers VALUES (?, ?, ?, ?)", id, caller.profile,
                        caller.now, int(succeeded));
    // An empty result means that the help was stored. Callers do the rest of their work only then.
    return {};
}

// Made-up players use their lives at once, so these don't go into an inbox. The refusals have the
// same order as in AddHelper.
Reply<NullResult> SendLifeToMadeUpPlayer(const Caller& caller, const std::string& id) {
    const auto team = Teams::Find(caller.data, ChatTeamOf(caller), caller.now);
    if (!team) return notMember;
    const auto asking =
        TeamTalk::FindLivesRequests(Teams::MembersOf(caller.data, *team, caller.now), caller.now);
    const auto found = std::ranges::find(asking, id, &TeamTalk::LivesRequest::id);
    // Stored helpers are read even if the request is no longer among those asking. A game that
    // repeats a successful attempt is then still told that it has already sent a life.
    const std::vector<Helper> helpers = HelpersOf(caller, id);
    constexpr int code = ReturnCode::ValidationError;
    if (std::ranges::count(helpers, caller.profile, &Helper::member))
        return Refusal{code, "Life already send to this request"};
    // Both kinds of helpers count towards the limit. If it is 5, two players and three made-up
    // helpers fill the request, and the next life is refused.
    if (found == asking.end() ||
        helpers.size() + found->helpers.size() >= TeamTalk::livesPerRequest)
        return Refusal{code, "Invalid lifeRequestId"};
    caller.data.Execute("INSERT INTO team_helpers VALUES (?, ?, ?, 1)", id, caller.profile,
                        caller.now);
    return NullResult();
}

Reply<NullResult> SendLife(const Caller& caller, const SendLifeInTeamParameters& asked) {
    const std::string id = asked.LifeRequestId.value_or("");
    const auto found = ReadHelpRequests(caller, HelpKind::Lives, "id", id);
    // An id without a row in team_helps can still belong to a request that is worked out from the
    // members.
    if (found.empty()) return SendLifeToMadeUpPlayer(caller, id);
    // Amount comes from the asker's game. A negative number would become a huge limit when turned
    // into std::size_t, so it is raised to 0 first.
    const int wanted = DetailsOf<RequestLivesInTeamParameters>(found[0]).Amount.value_or(0);
    if (auto why = AddHelper(caller, HelpKind::Lives, id, "Invalid lifeRequestId",
                             "Life already send to this request", std::size_t(std::max(wanted, 0))))
        return *why;
    // Made-up members with a stored request get no inbox entry, but their helper is still recorded
    // above. For a real asker, each accepted helper adds one life, since a refused repeat has
    // returned before this.
    if (!Teams::FindPerson(found[0].asker))
        caller.data.Execute(
            "INSERT INTO inbox (id, profile, type, person, sender) VALUES (?, ?, 'life', 0, ?)",
            NewGuid(), found[0].asker, caller.profile);
    return NullResult();
}

Reply<RequestBoostersInTeamResult> SendBooster(const Caller& caller,
                                               const SendTierBoosterInTeamParameters& asked) {
    const std::string id = asked.InventoryItemRequestId.value_or("");
    // A request for boosters names no number of helpers, so the largest size of a team is the
    // limit.
    if (auto why = AddHelper(caller, HelpKind::Boosters, id, "Invalid inventoryItemRequestId",
                             "Item already send to this request", Teams::maxMembers))
        return *why;
    return RequestBoostersInTeamResult{CreatedItemRequestDTO{id}};
}

Reply<ClaimTierBoostersInTeamResult> ClaimBoosters(const Caller& caller,
                                                   const ClaimBoostersInTeamParameters& asked) {
    const auto found = ReadHelpRequests(caller, HelpKind::Boosters, "id",
                                        asked.InventoryItemRequestId.value_or(""));
    // An unknown id, somebody else's request and a claimed one get the same refusal, so the
    // boosters of a request are handed out once.
    if (found.empty() || found[0].asker != caller.profile || found[0].isClaimed)
        return Refusal{ReturnCode::ValidationError, "Inventory item request already claimed"};
    caller.data.Execute("UPDATE team_helps SET claimed = 1 WHERE id = ?", found[0].id);
    const auto boosters = DetailsOf<RequestTierBoostersInTeamParameters>(found[0]);
    // The last value is the number of helpers at the moment of claiming. Once a request is
    // claimed, ReadChat no longer offers it to the team.
    return ClaimTierBoostersInTeamResult{
        InventoryTierItemDTO{found[0].id, boosters.Type.value_or(""),
                             boosters.Tiers.value_or(std::vector<RequestTierBoosterDTO>()),
                             int(HelpersOf(caller, found[0].id).size())}};
}

Reply<GetLevelHelpRequestByProfileResult> ReadOwnLevelHelp(const Caller& caller,
                                                           const NullParameters&) {
    // OpenRequest keeps one request of a kind for each player, so there is at most one to look at.
    // Without an open request the answer is an empty result, not a refusal.
    for (const HelpRequest& help :
         ReadHelpRequests(caller, HelpKind::Level, "member", caller.profile))
        if (!help.isClaimed)
            return GetLevelHelpRequestByProfileResult{
                LevelHelpOf(caller, ChatTeamOf(caller), help)};
    return GetLevelHelpRequestByProfileResult{};
}

Reply<UpdateLevelHelpRequestResult> AddLevelTry(const Caller& caller,
                                                const UpdateLevelHelpRequestParameters& asked) {
    const std::string id = asked.LevelHelpRequestId.value_or("");
    const auto found = ReadHelpRequests(caller, HelpKind::Level, "id", id);
    // Attempts is how many players may try the level. An unknown id gives 0 here, and AddHelper
    // then refuses it.
    const int attempts =
        found.empty() ? 0 : DetailsOf<CreateLevelHelpRequestParameters>(found[0]).Attempts;
    // A failed try also uses up an attempt, and PassedLevel only decides what is stored as
    // succeeded.
    if (auto why =
            AddHelper(caller, HelpKind::Level, id, "Invalid levelHelpRequestId",
                      "Level already tried", std::size_t(std::max(attempts, 0)), asked.PassedLevel))
        return *why;
    // AddHelper has succeeded, so found can't be empty here. The helpers are read again, so the
    // answer includes this try.
    return UpdateLevelHelpRequestResult{LevelHelpOf(caller, ChatTeamOf(caller), found[0])};
}

Reply<ClaimLevelHelpResult> ClaimLevel(const Caller& caller,
                                       const ClaimLevelHelpParameters& asked) {
    // The update both checks and claims: it changes a row only if the request belongs to the
    // player and is still open. When no row was changed, the claim is refused, so repeating it
    // can't succeed twice.
    if (!caller.data.Execute(
            "UPDATE team_helps SET claimed = 1 WHERE id = ? AND member = ? AND claimed = 0",
            asked.LevelHelpRequestId.value_or(""), caller.profile))
        return Refusal{ReturnCode::NotAllowedOperation,
                       "The request was already claimed, or never existed"};
    return ClaimLevelHelpResult();
}
// ---------------------------------------------------------------- actions
// Returns the id of a made-up member of the player's team, and sets team to the id of the team.
std::expected<std::string, std::string> FindMadeUpTeammate(const Caller& player,
                                                           std::string& team) {
    // Takes the first member who isn't real, so repeated actions use the same one while the list
    // of members stays the same.
    const auto known = Teams::Find(player.data, ChatTeamOf(player), player.now);
    if (!known) return std::unexpected("The player has no team");
    team = known->id;
    for (const Teams::Member& member : Teams::MembersOf(player.data, *known, player.now))
        if (!member.isReal) return member.profile.Id;
    return std::unexpected("There are no made-up players in the player's team yet");
}

// Writes straight into the table, without the limits on length and repeats that SendMessage has
// for players. An empty text in the outcome means success.
Outcome SendChatMessage(const Caller& player, const std::string& text) {
    std::string team;
    const auto who = FindMadeUpTeammate(player, team);
    if (!who) return std::unexpected(who.error());
    player.data.Execute("INSERT INTO team_lines VALUES (?, ?, ?, ?, ?)", NewGuid(), team, *who,
                        text, player.now);
    return "";
}

Outcome NeedLives(const Caller& player) {
    std::string team;
    const auto who = FindMadeUpTeammate(player, team);
    if (!who) return std::unexpected(who.error());
    // Unlike OpenRequest, this leaves earlier requests of the same member in place, so using it
    // twice gives two requests. The details are encoded like a player's, so ReadChat and SendLife
    // treat them alike.
    player.data.Execute(
        "INSERT INTO team_helps VALUES (?, ?, ?, ?, ?, ?, 0)", NewGuid(), int(HelpKind::Lives),
        team, *who,
        JsonSerializer::Encode(RequestLivesInTeamParameters{TeamTalk::livesPerRequest, true}),
        player.now);
    return "";
}

// Sends the lives at once that others would otherwise send after some time.
Outcome HelpPlayer(const Caller& player, int count) {
    // OpenRequest leaves a player one request for lives, so the first is the current one.
    const auto helps = ReadHelpRequests(player, HelpKind::Lives, "member", player.profile);
    if (helps.empty()) return std::unexpected("The player hasn't asked for lives");
    const auto team = Teams::Find(player.data, ChatTeamOf(player), player.now);
    if (!team) return std::unexpected("The player has no team");
    for (const Teams::Member& member : Teams::MembersOf(player.data, *team, player.now)) {
        // Read again in each round, so that the lives sent in earlier rounds count towards the
        // limit.
        const std::vector<Helper> helpers = HelpersOf(player, helps[0].id);
        if (count <= 0 || helpers.size() >= TeamTalk::livesPerRequest) break;
        const auto person = Teams::FindPerson(member.profile.Id);
        // Real members have no person behind them and are passed over, as are those who have
        // already helped.
        if (!person || std::ranges::count(helpers, person->id, &Helper::member)) continue;
        player.data.Execute("INSERT INTO team_helpers VALUES (?, ?, ?, 1)", helps[0].id, person->id,
                            player.now);
        // A life from a made-up member names its person by the seed. One from a player, in
        // SendLife, has 0 there and the player's profile as the sender.
        player.data.Execute(
            "INSERT INTO inbox (id, profile, type, person) VALUES (?, ?, 'life', ?)", NewGuid(),
            player.profile, person->seed);
        --count;
    }
    // If three lives were wanted and only two members could help, both lives stay sent and the
    // outcome is still the error. A count of 0 or less sends nothing and succeeds. Reaching the
    // limit of the request early gives the error as well.
    return count > 0 ? Outcome(std::unexpected("Nobody else in the team can help")) : Outcome("");
}
}  // namespace

void AddTeamChat(Subject& subject) {
    // The rows are inserted without column names, so the order of the columns here must match
    // every INSERT into these tables.
    subject.CreateTable("team_lines",
                        "id TEXT PRIMARY KEY, team TEXT, member TEXT, text TEXT, made INT");
    subject.CreateTable(
        "team_helps",
        "id TEXT PRIMARY KEY, kind INT, team TEXT, member TEXT, details TEXT, made INT, "
        "claimed INT");
    // The help column can also hold ids of made-up members' requests that have no row in
    // team_helps.
    subject.CreateTable("team_helpers", "help TEXT, member TEXT, made INT, succeeded INT");
    subject.AddEndpoint(Endpoints::SendTeamChatMessage, SendMessage);
    subject.AddEndpoint(Endpoints::GetTeamChat, ReadChat);
    subject.AddEndpoint(
        Endpoints::RequestLivesInTeam,
        [](const Caller& caller,
           const RequestLivesInTeamParameters& asked) -> Reply<RequestLivesInTeamResult> {
            // Checked before OpenRequest, which would otherwise delete the player's last request
            // and store the new one under an empty team.
            const std::string team = ChatTeamOf(caller);
            if (team.empty()) return notMember;
            return RequestLivesInTeamResult{CreatedItemRequestDTO{
                OpenRequest(caller, team, HelpKind::Lives, JsonSerializer::Encode(asked))}};
        });
    subject.AddEndpoint(Endpoints::SendLifeInTeam, SendLife);
    subject.AddEndpoint(
        Endpoints::RequestTierBoostersInTeam,
        [](const Caller& caller,
           const RequestTierBoostersInTeamParameters& asked) -> Reply<RequestBoostersInTeamResult> {
            const std::string team = ChatTeamOf(caller);
            if (team.empty()) return notMember;
            return RequestBoostersInTeamResult{CreatedItemRequestDTO{
                OpenRequest(caller, team, HelpKind::Boosters, JsonSerializer::Encode(asked))}};
        });
    subject.AddEndpoint(Endpoints::SendTierBoosterInTeam, SendBooster);
    subject.AddEndpoint(Endpoints::ClaimTierBoostersInTeam, ClaimBoosters);
    subject.AddEndpoint(
        Endpoints::CreateLevelHelpRequest,
        [](const Caller& caller,
           const CreateLevelHelpRequestParameters& asked) -> Reply<CreateLevelHelpRequestResult> {
            const std::string team = ChatTeamOf(caller);
            if (team.empty()) return notMember;
            OpenRequest(caller, team, HelpKind::Level, JsonSerializer::Encode(asked));
            // Reads back the row that OpenRequest has just written. It has deleted the player's
            // older request of this kind, so the first row is the new one.
            return CreateLevelHelpRequestResult{LevelHelpOf(
                caller, team,
                ReadHelpRequests(caller, HelpKind::Level, "member", caller.profile).at(0))};
        });
    subject.AddEndpoint(Endpoints::UpdateLevelHelpRequestAttempt, AddLevelTry);
    subject.AddEndpoint(Endpoints::ClaimLevelHelpReward, ClaimLevel);
    subject.AddEndpoint(Endpoints::GetLevelHelpRequestByProfile, ReadOwnLevelHelp);
    subject.Action(
        "Say", "Makes a made-up member of the player's team write this", {{"text"}},
        [](const Caller& player, RestOfLine text) { return SendChatMessage(player, text.text); });
    subject.Action("NeedLives", "Makes a made-up member of the player's team ask for lives", {},
                   [](const Caller& player) { return NeedLives(player); });
    subject.Action("Help", "Makes this many made-up members send the player a life", {{"count"}},
                   [](const Caller& player, std::optional<int> count) {
                       // Without a number, one member helps.
                       return HelpPlayer(player, count.value_or(1));
                   });
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        data.Execute("DELETE FROM team_lines WHERE member = ?", leaver.profile);
        data.Execute("DELETE FROM team_helps WHERE member = ?", leaver.profile);
    });
}
