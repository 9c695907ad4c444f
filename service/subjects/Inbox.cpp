// Stores what others have sent to players, such as lives, and whether it has been used.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ProfileRecords.h"
#include "foundation/random/guid.h"
#include "service/KnownPlayers.h"
#include "service/Page.h"
#include "service/People.h"
#include "service/Subject.h"
#include "service/TeamTalk.h"

namespace {
// Made-up players are stored by their seed, real ones by their profile.
InboxGetResultSender SenderOf(const Row& item, const std::vector<Teams::Member>& team,
                              Database& data) {
    auto sender = Teams::FindMemberProfile(data, team, item[3].Text());
    if (!sender)
        sender =
            Teams::FindMemberProfile(data, team, PersonAt(std::uint32_t(item[2].Integer())).id);
    return {sender->Avatar, sender->UserName};
}

Reply<InboxGetResult> ListInbox(const Caller& caller, const NullParameters&) {
    TeamTalk::DeliverLives(caller.data, caller.profile, caller.now);
    const auto team = Teams::Find(
        caller.data, Teams::TeamOf(caller.data, caller.profile, caller.now), caller.now);
    const std::vector<Teams::Member> members =
        team ? Teams::MembersOf(caller.data, *team, caller.now) : std::vector<Teams::Member>();
    std::vector<InboxGetResultProfileInbox> waiting;
    for (const Row& item : caller.data.Query("SELECT id, type, person, sender FROM inbox WHERE "
                                             "profile = ? AND used = 0 ORDER BY rowid",
                                             caller.profile))
        waiting.push_back({item[0].Text(), item[1].Text(), SenderOf(item, members, caller.data)});
    return InboxGetResult{std::move(waiting)};
}

// An item can only be used once, even from another device. Use another code for any other refusal:
// after this one, the game takes the item for used and doesn't report it again, so the player would
// get it twice.
Reply<NullResult> UseInboxItem(const Caller& caller, const InboxUseItemParameters& asked) {
    if (!caller.data.Execute("UPDATE inbox SET used = ? WHERE id = ? AND profile = ? AND used = 0",
                             caller.now, asked.InboxItemId.value_or(""), caller.profile))
        return Refusal{ReturnCode::NotAllowedOperation,
                       "The item was already used, or never existed"};
    return NullResult();
}

Outcome SendLives(const Caller& player, std::optional<int> count) {
    if (player.profile.empty())
        return std::unexpected("The player has no profile yet. Create one with Player.Name");
    if (count && (*count < 1 || *count > 100))
        return std::unexpected("The number of lives must be from 1 to 100");
    // Each life has a different sender.
    std::int64_t person = player.data.Query("SELECT count(*) FROM inbox")[0][0].Integer();
    for (int i = 0; i < count.value_or(1); ++i)
        player.data.Execute(
            "INSERT INTO inbox (id, profile, type, person) VALUES (?, ?, 'life', ?)", NewGuid(),
            player.profile, person++);
    return "";
}

void ShowInboxes(Page& page, Database& data) {
    page.Title("Lives from friends");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query("SELECT p.name, sum(i.used = 0), sum(i.used > 0) FROM inbox i "
                                     "JOIN profiles p ON p.id = i.profile GROUP BY p.id"))
        rows.push_back(
            {row[0].Text(), std::to_string(row[1].Integer()), std::to_string(row[2].Integer())});
    if (!rows.empty()) page.Table({"player", "waiting", "used"}, rows);
    page.Action("SendLife", {"1"});
}
}  // namespace

void AddInbox(Subject& subject) {
    subject.CreateTable(
        "inbox",
        "id TEXT PRIMARY KEY, profile TEXT, type TEXT, person INT, used INT DEFAULT 0, "
        "sender TEXT DEFAULT ''");
    subject.AddEndpoint(Endpoints::GetProfileInbox, ListInbox);
    subject.AddEndpoint(Endpoints::UseProfileInboxItem, UseInboxItem);
    subject.Count("lives used", [](Database& data) {
        return data.Query("SELECT count(*) FROM inbox WHERE used > 0")[0][0].Integer();
    });
    subject.Action(
        "SendLife", "Sends the player lives from made-up players", {{"count"}},
        [](const Caller& player, std::optional<int> count) { return SendLives(player, count); });
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        data.Execute("DELETE FROM inbox WHERE profile = ?", leaver.profile);
    });
    subject.ShowOnPage(ShowInboxes);
}
