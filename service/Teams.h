// Who is in which team. The town has forty of its own, which are computed; only what players do to
// them is stored. A team that a player has founded gets company by and by.
#pragma once
#include "Database.h"
#include "People.h"
#include "cloud/requests/TeamRecords.h"

namespace Teams {
struct Member {
    ProfileDTO profile;
    int score = 0;  // levels won, as others see them
    bool isPlayer = false;
    std::int64_t since = 0;  // 0: always
};

struct Known {
    std::string id, name, description, banner, country;  // the town describes its own in ToSend
    bool isClosed = false;
    int requiredLevel = 0;  // counted from 0
    std::string owner;      // empty: the first member
    Json settings = Json::Table({});
    int place = -1;  // of the town's own
    bool IsOfTown() const { return place >= 0; }
};

// Both as they are at that moment, which may be later than when somebody last looked.
std::string TeamOf(Database& data, const std::string& profile, std::int64_t now);  // or empty
std::vector<Member> MembersOf(Database& data, const Known& team, std::int64_t now);

std::optional<Known> Find(Database& data, const std::string& id, std::int64_t now);
std::vector<Known> All(Database& data, std::int64_t now);
std::string OwnerOf(const Known& team, const std::vector<Member>& members);
// The language is its column in what people of the town say.
TeamDTO ToSend(const Known& team, const std::vector<Member>& members, std::size_t language);

// The team is left before, if there is one. Who owns it hands it on to whoever has been there
// longest, of players first; an empty one ends.
void Enter(Database& data, const std::string& profile, const std::string& team, std::int64_t now);
void Leave(Database& data, const std::string& member, std::int64_t now);
void End(Database& data, const std::string& team);
// Whom the owner lets in: a player, or somebody of the town.
void Admit(Database& data, const Known& team, const std::string& who, std::int64_t now);
// People of the town who were on their way to a player's team are there now, or ask to be.
void Hurry(Database& data, const Known& team, int count, bool asks, std::int64_t now);

// Whoever is or was in the team, as the others see them.
std::optional<ProfileDTO> SeenIn(Database& data, const std::vector<Member>& members,
                                 const std::string& id);

// Somebody of the town by the id under which others know them, if it is one.
std::optional<Person> PersonWith(std::string_view id);

inline constexpr int mostMembers = 30;
// In the form that games can read.
std::string Timestamp(std::int64_t seconds);

// Invitations, and those who ask to join. What was answered is remembered: the answer may not have
// arrived, and is asked for again.
enum class Wish { Join, Invite };
enum class WishState { Open, Accepted, Rejected };
void AddWish(Database& data, Wish wish, const std::string& team, const std::string& profile,
             const std::string& inviter, std::int64_t now);
}  // namespace Teams
