// Keeps a save of the player's progress from each start, so that customer support can restore it.
#pragma once
#include "Subject.h"

namespace OlderSaves {
inline constexpr auto table = "backups";
// "owner" is the id of an installation, or that of the device if it has none yet.
inline constexpr auto columns =
    "owner TEXT, saved INT, settings TEXT, user TEXT DEFAULT '', replaced INT DEFAULT 0";

inline bool areOnePlayers = false;  // true if the game runs this service for itself

struct Save {
    std::string document;
    std::int64_t saved = 0;  // seconds since 1970
};

// When a save arrives. One that the player has replaced by an older one may have been made long
// before.
enum class SaveTrigger : std::uint8_t { AtStart, WhenReplaced };
void Keep(Database& data, const std::string& owner, const Save& save, SaveTrigger came,
          std::int64_t now);

std::optional<Save> Newest(const Caller& player, std::int64_t before);
// The player's save from the latest start after this moment. If another user has saved it, it must
// have at least the document's progress, otherwise it's somebody else's.
std::optional<Save> AtStartAfter(const Caller& player, std::int64_t moment,
                                 const std::string& document);
// The newest save with more progress than the document, which is the player's current one.
std::optional<Save> FurtherThan(const Caller& player, const std::string& document);
// What the player had before going back to an older save, or the newest save with at most three
// levels less. It must have more coins or stars than the player has now and had when asking, or
// they would get back what they have spent since.
enum class Goods : std::uint8_t { Coins, Stars };
std::optional<Save> WithMore(const Caller& player, Goods goods, const std::string& document,
                             const std::string& asked);
// What the player had before going back to an older save in the last 7 days.
std::optional<Save> Replaced(const Caller& player);
// The number of levels won.
std::int64_t ProgressIn(Database& data, const std::string& document);

struct Seen {
    std::string owner;
    std::int64_t saved = 0, level = 0, coins = 0;
};
std::vector<Seen> All(Database& data);                             // the newest first
std::optional<Save> Of(const Caller& player, std::int64_t saved);  // prefers the player's own saves
}  // namespace OlderSaves
