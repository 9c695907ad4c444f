// Teams and their members. Forty teams are made up and computed; only what players change in them
// is stored. Made-up players gradually join the teams that players have founded.
#pragma once
#include "Database.h"
#include "People.h"
#include "cloud/requests/TeamRecords.h"

namespace Teams {
struct Member {
    ProfileDTO profile;
    int score = 0;  // levels won, as others see them
    bool isReal = false;
    std::int64_t since = 0;  // seconds since 1970; 0: from the beginning
};

struct TeamInfo {
    // The description of made-up teams depends on the language, so MakeTeamDTO adds it.
    std::string id, name, description, banner, country;
    bool isClosed = false;
    int requiredLevel = 0;  // counted from 0
    std::string owner;      // empty: the first member is the owner
    Json settings = Json::Table({});
    int index = -1;  // in teams.txt; -1 for teams of players
    bool IsMadeUp() const { return index >= 0; }
};

// TeamOf, Find and All first apply what made-up players have done since the last request, such as
// joining a team or accepting the player.
std::string TeamOf(Database& data, const std::string& profile, std::int64_t now);  // or empty
std::vector<Member> MembersOf(Database& data, const TeamInfo& team, std::int64_t now);

std::optional<TeamInfo> Find(Database& data, const std::string& id, std::int64_t now);
std::vector<TeamInfo> All(Database& data, std::int64_t now);
std::string OwnerOf(const TeamInfo& team, const std::vector<Member>& members);
// language is an index in TranslatedText.
TeamDTO MakeTeamDTO(const TeamInfo& team, const std::vector<Member>& members, std::size_t language);

// Enter first takes the player out of their old team. If the owner leaves, the player who has been
// there longest becomes the owner, or a made-up one if no players are left. Empty teams are
// deleted.
void Enter(Database& data, const std::string& profile, const std::string& team, std::int64_t now);
void Leave(Database& data, const std::string& member, std::int64_t now);
void DeleteTeam(Database& data, const std::string& team);
// Adds a player, real or made up, to the team.
void AddMember(Database& data, const TeamInfo& team, const std::string& who, std::int64_t now);
// Makes the next made-up players join a player's team now, or ask to join it.
void AddArrivals(Database& data, const TeamInfo& team, int count, bool asks, std::int64_t now);

// A member or former member, as the others see them.
std::optional<ProfileDTO> FindMemberProfile(Database& data, const std::vector<Member>& members,
                                            const std::string& id);

// The made-up player with this id, if there is one.
std::optional<Person> FindPerson(std::string_view id);

// Must match TeamData::MAX_MEMBER_COUNT in the game, which shows it: "12/30".
inline constexpr int maxMembers = 30;
// Formats seconds since 1970 the way games expect.
std::string Timestamp(std::int64_t seconds);

// Invitations, and requests to join. They are kept after the answer, because games repeat a request
// if they got no answer to it. These values are stored as numbers, so add new ones at the end.
enum class MembershipRequest { Join, Invite };
enum class MembershipRequestState { Open, Accepted, Rejected };
void AddMembershipRequest(Database& data, MembershipRequest wish, const std::string& team,
                          const std::string& profile, const std::string& inviter, std::int64_t now);

// Changes future dates in these columns to now. They come from a clock that was ahead, and nobody
// would join, answer or help until then. Does nothing before the game's first day, because then the
// machine has lost its time, and the dates are right.
struct DateColumn {
    const char *table, *name = "made";
};
void MoveFutureDatesToNow(Database& data, std::initializer_list<DateColumn> columns,
                          std::int64_t now);
}  // namespace Teams
