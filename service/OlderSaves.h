// What players have reached, as it was kept at each start: customer support can give it back.
#pragma once
#include "Subject.h"

namespace OlderSaves {
inline constexpr auto table = "backups";
// The owner is an installation, or the device from before it has a name.
inline constexpr auto columns =
    "owner TEXT, saved INT, settings TEXT, user TEXT DEFAULT '', replaced INT DEFAULT 0";

inline bool areOnePlayers = false;  // the game runs this service for itself

struct Save {
    std::string document;
    std::int64_t saved = 0;  // seconds since 1970
};

// One that was replaced by an older one comes later than it was made.
enum class Came : std::uint8_t { AtStart, WhenReplaced };
void Keep(Database& data, const std::string& owner, const Save& save, Came came, std::int64_t now);

std::optional<Save> Newest(const Caller& player, std::int64_t before);
// What the player had at the latest start after this moment. Whoever has signed in since, and is
// behind this document, is somebody else.
std::optional<Save> AtStartAfter(const Caller& player, std::int64_t moment,
                                 const std::string& document);
// The newest one that is further than this document, which the player has now.
std::optional<Save> FurtherThan(const Caller& player, const std::string& document);
// One with more of them than the player has and had when asking, or they would get back what they
// have spent since: what they had before going back to an older save, or the newest with hardly
// less progress.
enum class Goods : std::uint8_t { Coins, Stars };
std::optional<Save> WithMore(const Caller& player, Goods goods, const std::string& document,
                             const std::string& asked);
// What the player had before going back to an older save, in the last few days.
std::optional<Save> Replaced(const Caller& player);
// How far a document is: won levels.
std::int64_t ProgressIn(Database& data, const std::string& document);

struct Seen {
    std::string owner;
    std::int64_t saved = 0, level = 0, coins = 0;
};
std::vector<Seen> All(Database& data);                             // the newest first
std::optional<Save> Of(const Caller& player, std::int64_t saved);  // any of them; theirs first
}  // namespace OlderSaves
