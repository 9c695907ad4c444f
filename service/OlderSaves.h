// Stores the saves that games send, so that customer support can restore them.
#pragma once
#include "Subject.h"

namespace OlderSaves {
inline constexpr auto table = "backups";
// "owner" is the id of an installation, or that of the device if it has none yet.
inline constexpr auto columns =
    "owner TEXT, saved INT, settings TEXT, user TEXT DEFAULT '', replaced INT DEFAULT 0";

// True if all saves belong to one player, whose game runs this service.
inline bool belongToOnePlayer = false;

struct Save {
    std::string document;
    std::int64_t savedAt = 0;  // seconds since 1970
};

// Why a game sent a save: it started, or the player replaced this save with an older one. Replaced
// saves may arrive much later, because games send them until they get an answer.
enum class SaveTrigger : std::uint8_t { AtStart, WhenReplaced };
void Store(Database& data, const std::string& owner, const Save& save, SaveTrigger came,
           std::int64_t now);

std::optional<Save> FindNewest(const Caller& player, std::int64_t before);
// The save from the player's latest start after this moment. If the player has signed in or out
// since, the save must have at least the document's progress. Otherwise it may be somebody else's.
std::optional<Save> FindFromStartAfter(const Caller& player, std::int64_t moment,
                                       const std::string& document);
// The newest save with more progress than the document, which is the player's current save.
std::optional<Save> FindWithMoreProgress(const Caller& player, const std::string& document);
// The save that the player replaced with an older one, or the newest one that is at most three
// levels behind. It must have more coins or stars than the player has now, and than they had when
// asking. Otherwise they would get back what they have spent since.
enum class Goods : std::uint8_t { Coins, Stars };
std::optional<Save> FindWithMoreGoods(const Caller& player, Goods goods,
                                      const std::string& document, const std::string& asked);
// The save that the player replaced with an older one, if that was in the last 7 days.
std::optional<Save> FindReplaced(const Caller& player);
// The number of levels won.
std::int64_t ProgressIn(Database& data, const std::string& document);

struct Seen {
    std::string owner;
    std::int64_t savedAt = 0, level = 0, coins = 0;
};
std::vector<Seen> All(Database& data);  // the newest first
// Prefers the player's own saves.
std::optional<Save> FindByTime(const Caller& player, std::int64_t saved);
}  // namespace OlderSaves
