#include "OlderSaves.h"

#include "foundation/text/format.h"

#include <algorithm>

namespace OlderSaves {
namespace {
constexpr int latest = 5;
constexpr std::int64_t secondsOfDay = 86400, keptDays = 7;

// SQL for a number in the player's document, which comes from outside. 0 if it's missing. The paths
// below must match the sections that MainProgressionModel and InventoryService save; otherwise no
// save seems to have any levels, coins or stars.
std::string InDocument(const char* path) {
    return Format(
        "coalesce(CAST(iif(json_valid(settings), json_extract(settings, '$.privateSettings.{0}'), "
        "0) AS INTEGER), 0)",
        path);
}
const std::string level = InDocument("userProgression.progress"), coins = InDocument("in.it.Coin"),
                  stars = InDocument("in.it.star");
// If the player is signed in, leaves out the saves of other users.
const std::string byPlayer = "(user = '' OR ? IN ('', user))";

std::optional<Save> First(const std::vector<Row>& found) {
    if (found.empty()) return {};
    return Save{found[0][0].Text(), found[0][1].Integer()};
}

// Finds the newest save that meets the condition, on this device or on any.
template <class... Values> std::optional<Save> FindOfDevice(const Caller& player, bool orOfAny,
                                                            const std::string& condition,
                                                            Values... values) {
    return First(player.data.Query(
        "SELECT settings, saved FROM backups WHERE (? OR owner IN (SELECT install FROM devices "
        "WHERE id = ?) OR owner IN (SELECT uid FROM devices WHERE id = ?)) AND " +
            condition + " ORDER BY saved DESC, rowid DESC LIMIT 1",
        orOfAny, player.device, player.device, values...));
}
template <class... Values>
std::optional<Save> Find(const Caller& player, const std::string& condition, Values... values) {
    return FindOfDevice(player, belongToOnePlayer, condition, values...);
}

// The value of one of the expressions above for a document.
std::int64_t NumberIn(Database& data, const std::string& what, const std::string& document) {
    return data.Query(Format("SELECT {0} FROM (SELECT ? AS settings)", what), document)[0][0]
        .Integer();
}
}  // namespace

// Keeps the latest saves, the last one of each day of the past week, the one with the most
// progress, and the last one that was replaced. If players restart the game again and again because
// something is missing, that mustn't push out the save that still has it.
void Store(Database& data, const std::string& owner, const Save& save, SaveTrigger came,
           std::int64_t now) {
    // If the clock was set back, no save stays in the future. Otherwise it would count as the
    // newest.
    data.Execute("UPDATE backups SET saved = ?1 WHERE saved > ?1", now);
    if (came == SaveTrigger::WhenReplaced)  // the game sends it again if it got no answer
        data.Execute("DELETE FROM backups WHERE owner = ? AND saved = ? AND replaced", owner,
                     save.savedAt);
    data.Execute(
        "INSERT INTO backups VALUES (?1, ?2, ?3, coalesce((SELECT user FROM devices WHERE ?1 IN "
        "(install, uid)), ''), ?4)",
        owner, save.savedAt, save.document, came == SaveTrigger::WhenReplaced);
    const auto first = [](std::string_view condition, std::string_view order, int count) {
        return Format(
            "SELECT * FROM (SELECT rowid FROM backups WHERE owner = ?1 {0} ORDER BY {1} rowid DESC "
            "LIMIT {2}) UNION ",
            condition, order, count);
    };
    const std::string lastOfDays =
        "SELECT max(rowid) FROM backups WHERE owner = ?1 AND saved / ?3 >= ?2 / ?3 - ?4 "
        "GROUP BY min(saved, ?2) / ?3";
    data.Execute(Format("DELETE FROM backups WHERE owner = ?1 AND rowid NOT IN ({0}{1}{2}{3})",
                        first("", "", latest), first("", level + " DESC,", 1),
                        first("AND replaced", "", 1), lastOfDays),
                 owner, now, secondsOfDay, keptDays);
}

std::optional<Save> FindNewest(const Caller& player, std::int64_t before) {
    return Find(player, "saved < ?", before);
}

std::optional<Save> FindFromStartAfter(const Caller& player, std::int64_t moment,
                                       const std::string& document) {
    return Find(
        player,
        Format("NOT replaced AND saved > ? AND (user = ? OR {0} >= ?) AND ", level) + byPlayer,
        moment, player.user, ProgressIn(player.data, document), player.user);
}

std::optional<Save> FindWithMoreProgress(const Caller& player, const std::string& document) {
    return Find(player, level + " > ? AND " + byPlayer, ProgressIn(player.data, document),
                player.user);
}

std::optional<Save> FindWithMoreGoods(const Caller& player, Goods goods,
                                      const std::string& document, const std::string& asked) {
    const std::string& amount = goods == Goods::Coins ? coins : stars;
    const std::int64_t left =
        std::max(NumberIn(player.data, amount, document), NumberIn(player.data, amount, asked));
    if (auto replaced = FindReplaced(player);
        replaced && NumberIn(player.data, amount, replaced->document) > left)
        return replaced;
    constexpr int levelsBack = 3;  // nobody gives up more levels to get coins back
    return Find(player, Format("{0} > ? AND {1} >= ? AND ", amount, level) + byPlayer, left,
                ProgressIn(player.data, document) - levelsBack, player.user);
}

std::optional<Save> FindReplaced(const Caller& player) {
    return FindOfDevice(player, false, "replaced AND saved > ? AND " + byPlayer,
                        player.now - keptDays * secondsOfDay, player.user);
}

std::int64_t ProgressIn(Database& data, const std::string& document) {
    return NumberIn(data, level, document);
}

// ---------------------------------------------------------------- for customer support
std::vector<Seen> All(Database& data) {
    std::vector<Seen> all;
    for (const Row& row : data.Query(Format("SELECT owner, saved, {0} + 1, {1} FROM backups "
                                            "ORDER BY saved DESC, rowid DESC",
                                            level, coins)))
        all.push_back({row[0].Text(), row[1].Integer(), row[2].Integer(), row[3].Integer()});
    return all;
}

std::optional<Save> FindByTime(const Caller& player, std::int64_t saved) {
    if (auto own = Find(player, "saved = ?", saved)) return own;
    return First(player.data.Query(
        "SELECT settings, saved FROM backups WHERE saved = ? ORDER BY rowid DESC", saved));
}
}  // namespace OlderSaves
