#include "Teams.h"

#include "CalendarFile.h"
#include "KnownPlayers.h"
#include "TranslatedText.h"
#include "engine/files/roots.h"
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/random/guid.h"
#include "foundation/random/noise.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"
#include "foundation/time/date.h"

#include <algorithm>

namespace Teams {
namespace {
constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
// The levels that made-up teams require, counted from 0. The first one mustn't be higher than
// "Unlocked Level" in the section "Teams" of the configuration; otherwise there is no team that new
// players can join.
constexpr int firstLevel = 56, lastLevel = 79;
// The game's first day, 1 January 2026. If the clock shows an earlier time, the machine has lost
// it.
constexpr std::int64_t firstDay = 20'454 * day;

// ---------------------------------------------------------------- made-up teams
struct Entry {
    std::string sign, name;
    TranslatedText about;
};

// Each line describes a team, with its banner first: "pretzel Early Bakers: Up before the
// gulls.|Vor den Möwen auf.|…". Its members and the level that it requires depend on its place in
// the file, so add new teams at the end.
const std::vector<Entry>& Entries() {
    static const std::vector<Entry> all = [] {
        const std::string text =
            ValueOrThrow(FileSystem::ReadAllText(fileRoots.content + "/Service/teams.txt"));
        std::vector<Entry> entries;
        for (const std::string_view line : Split(Trim(text), '\n')) {
            const std::size_t name = line.find(' ') + 1, end = line.find(": ");
            entries.push_back({std::string(line.substr(0, name - 1)),
                               std::string(line.substr(name, end - name)),
                               ReadTranslatedText(line.substr(end + 2))});
        }
        return entries;
    }();
    return all;
}

std::uint32_t Draw(int place, std::uint32_t what) {
    return NoiseRNGMath::Value(what, NoiseRNGMath::Value(std::uint32_t(place), 64));
}

// One in four is closed, and three of the others are full.
bool IsClosedTeam(int place) { return place % 4 == 3; }
bool IsFullTeam(int place) { return place == 17 || place == 30 || place == 38; }
int CountPeople(int place) {
    constexpr int fewest = 8, span = 16;
    return IsFullTeam(place) ? maxMembers : fewest + int(Draw(place, 1) % span);
}

std::string MadeUpTeamId(int place) { return Format("town-{0}", place); }
std::uint32_t FirstSeedAt(int place) { return 100'000u + std::uint32_t(place) * 100u; }

TeamInfo ComputeTeam(int place) {
    const Entry& entry = Entries()[std::size_t(place)];
    return {.id = MadeUpTeamId(place),
            .name = entry.name,
            .banner = entry.sign,
            .country = PersonAt(FirstSeedAt(place)).country,
            .isClosed = IsClosedTeam(place),
            .requiredLevel = place % 5 < 3
                                 ? firstLevel
                                 : firstLevel + int(Draw(place, 3) % (lastLevel - firstLevel + 1)),
            .index = place};
}

const CalendarFile& TeamEventCalendar() {
    static const CalendarFile file = ValueOrThrow(CalendarFile::Read(ValueOrThrow(
        FileSystem::ReadAllText(fileRoots.content + "/Service/Calendar/team-collection.json"))));
    return file;
}

// 0 if the calendar doesn't say how many points the last shelf needs.
double PointsOfLastShelf(const Json& tier) {
    const Json* const shelves = tier.Find("mr");
    const Json* const points =
        shelves && !shelves->Items().empty() ? shelves->Items().back().Find("rp") : nullptr;
    return points ? points->Number() : 0;
}

// Picks the tier of the team event in which the made-up members fill about four fifths of the last
// shelf. It takes players to fill all of it.
int ChooseTier(int place) {
    constexpr int runs = 8;
    constexpr double share = 0.8;
    double won = 0;
    for (int number = 1; number <= runs; ++number) {
        const CalendarRun run = TeamEventCalendar().Run(number);
        for (int i = 0; i < CountPeople(place); ++i)
            won +=
                CountWonLevels(PersonAt(FirstSeedAt(place) + std::uint32_t(i)), run.start, run.end);
    }
    const Json settings = TeamEventCalendar().Run(1).metaData;
    const Json* const tiers = settings.Find("tmr");
    if (!tiers) return 0;
    const auto best = std::ranges::min_element(tiers->Items(), {}, [&](const Json& tier) {
        return std::abs(won / runs / PointsOfLastShelf(tier) - share);
    });
    return int(best - tiers->Items().begin());
}

// Members have at least the level that the team requires.
int LevelAtJoining(const Person& person, int requiredLevel) {
    return std::max(person.level, requiredLevel + 1 + person.level % 12);
}

// Counts from the game's first day on. If a machine had lost its time when players met somebody,
// that was in 1970, and a hundred thousand levels ago.
Member ComputeMember(const Person& person, int levelThen, std::int64_t then, std::int64_t now) {
    const int won = levelThen - 1 + CountWonLevels(person, std::max(then, firstDay), now);
    return {.profile = ProfileOfPerson(person, won + 1), .score = won, .since = then};
}

// ---------------------------------------------------------------- teams of players
TeamInfo TeamFromRow(const Row& row) {
    return {.id = row[0].Text(),
            .name = row[1].Text(),
            .description = row[2].Text(),
            .banner = row[3].Text(),
            .country = row[4].Text(),
            .isClosed = row[5].Text() == "closed",
            .requiredLevel = int(row[6].Integer()),
            .owner = row[7].Text()};
}
constexpr std::string_view founded =
    "SELECT id, name, description, banner, country, type, level, owner FROM teams ";

bool HasMadeUpOwner(const TeamInfo& team) { return team.IsMadeUp() || FindPerson(team.owner); }

// When made-up players join, in seconds since the team was founded: one after a minute, five after
// a day, twelve after a week. That leaves room for friends.
constexpr std::int64_t arrivals[] = {minute,    50 * minute, 4 * hour, 10 * hour, 22 * hour,
                                     40 * hour, 60 * hour,   3 * day,  4 * day,   5 * day,
                                     6 * day,   7 * day,     9 * day,  11 * day,  13 * day,
                                     16 * day,  19 * day,    22 * day, 25 * day,  28 * day};

int CountMembers(Database& data, const std::string& team) {
    return int(
        data.Query("SELECT count(*) FROM team_members WHERE team = ?", team)[0][0].Integer());
}

bool HasNamesake(Database& data, const std::string& team, const Person& person) {
    return !data.Query(
                    "SELECT 1 FROM team_members JOIN profiles ON profiles.id = member WHERE "
                    "team = ? AND name = ?",
                    team, person.name)
                .empty();
}

// Makes the next made-up player join, or ask to join. Each person only does so once.
void AddMadeUpPlayer(Database& data, const TeamInfo& team, bool asks, std::int64_t when) {
    const Row row = data.Query("SELECT rowid, arrived FROM teams WHERE id = ?", team.id).at(0);
    data.Execute("UPDATE teams SET arrived = arrived + 1 WHERE id = ?", team.id);
    const auto next = std::uint32_t(1'000'000 + row[0].Integer() * 100 + row[1].Integer());
    Person person = PersonAt(next);
    // The other half of the team's hundred seeds is free, because only twenty people join without a
    // command.
    if (HasNamesake(data, team.id, person)) person = PersonAt(next + 50);
    if (asks)
        AddMembershipRequest(data, MembershipRequest::Join, team.id, person.id, "", when);
    else if (CountMembers(data, team.id) < maxMembers)
        AddMember(data, team, person.id, when);
}

// Adds the made-up players who are due by now, or their requests to join.
void AddDueArrivals(Database& data, const TeamInfo& team, std::int64_t now) {
    const Row row = data.Query("SELECT made, arrived FROM teams WHERE id = ?", team.id).at(0);
    for (std::size_t next = std::size_t(row[1].Integer()); next < std::size(arrivals); ++next) {
        const std::int64_t when = row[0].Integer() + arrivals[next];
        if (when > now) break;
        AddMadeUpPlayer(data, team, team.isClosed && !HasMadeUpOwner(team), when);
    }
}

std::optional<TeamInfo> FindPlayersTeam(Database& data, const std::string& id, std::int64_t now) {
    const auto rows = data.Query(std::string(founded) + "WHERE id = ?", id);
    if (rows.empty()) return {};
    TeamInfo team = TeamFromRow(rows[0]);
    AddDueArrivals(data, team, now);
    return team;
}

// Made-up owners accept requests after a while, if there is room. The player joins the first team
// that accepts.
void AcceptDueRequests(Database& data, const std::string& profile, std::int64_t now) {
    constexpr std::int64_t takes = 20 * minute;
    for (const Row& row :
         data.Query("SELECT team, made FROM team_wishes WHERE profile = ? AND kind = ? AND "
                    "state = ? AND made <= ? ORDER BY made",
                    profile, int(MembershipRequest::Join), int(MembershipRequestState::Open),
                    now - takes)) {
        const auto team = Find(data, row[0].Text(), now);
        if (!team || !HasMadeUpOwner(*team)) continue;
        if (int(MembersOf(data, *team, now).size()) >= maxMembers) continue;
        return Enter(data, profile, team->id, row[1].Integer() + takes);
    }
}

// Gives different faces to members who are next to each other in the game's list, which begins with
// the best.
void GiveNeighboursDifferentFaces(std::vector<Member>& members) {
    std::vector<Member*> list;
    for (Member& member : members) list.push_back(&member);
    std::ranges::stable_sort(list, std::greater(), &Member::score);
    const auto faceOf = [&](std::size_t place) {
        return place < list.size() ? list[place]->profile.Avatar->Value.value_or("") : "";
    };
    for (std::size_t i = 0; i < list.size(); ++i) {
        const auto person = FindPerson(list[i]->profile.Id);
        const std::vector<std::string> around{faceOf(i - 1), faceOf(i + 1)};
        if (person && Contains(around, faceOf(i)))
            list[i]->profile.Avatar->Value = OtherFace(*person, around);
    }
}

std::string StoredTeamOf(Database& data, const std::string& profile) {
    const auto rows = data.Query("SELECT team FROM team_members WHERE member = ?", profile);
    return rows.empty() ? "" : rows[0][0].Text();
}
}  // namespace

std::string Timestamp(std::int64_t seconds) {
    return ToText(DateTime::On(1970, 1, 1) + TimeSpan::FromSeconds(double(seconds)),
                  "yyyy-MM-ddTHH:mm:ss.fffZ");
}

// ---------------------------------------------------------------- finding
static TeamInfo WithSettings(TeamInfo team, Database& data) {
    const auto rows = data.Query("SELECT settings FROM team_settings WHERE team = ?", team.id);
    if (!rows.empty())
        team.settings = JsonSerializer::Decode<Json>(rows[0][0].Text()).value_or(Json::Table({}));
    if (!team.IsMadeUp()) return team;
    // Games change the tier after each event. Made-up teams never fall below the tier that suits
    // their members.
    constexpr const char* tier = "tct";
    const Json* const moved = team.settings.Find(tier);
    const int own = ChooseTier(team.index);
    team.settings.Set(tier, moved ? std::max(int(moved->Integer()), own) : own);
    return team;
}

std::optional<TeamInfo> Find(Database& data, const std::string& id, std::int64_t now) {
    for (int place = 0; place < int(Entries().size()); ++place)
        if (MadeUpTeamId(place) == id) return WithSettings(ComputeTeam(place), data);
    const auto team = FindPlayersTeam(data, id, now);
    return team ? std::optional(WithSettings(*team, data)) : std::nullopt;
}

std::vector<TeamInfo> All(Database& data, std::int64_t now) {
    std::vector<TeamInfo> all;
    for (const Row& row : data.Query(std::string(founded) + "ORDER BY made")) {
        all.push_back(TeamFromRow(row));
        AddDueArrivals(data, all.back(), now);
    }
    for (int place = 0; place < int(Entries().size()); ++place) all.push_back(ComputeTeam(place));
    return all;
}

std::string TeamOf(Database& data, const std::string& profile, std::int64_t now) {
    if (profile.empty()) return "";
    const std::string team = StoredTeamOf(data, profile);
    if (!team.empty()) return team;
    AcceptDueRequests(data, profile, now);
    return StoredTeamOf(data, profile);
}

std::vector<Member> MembersOf(Database& data, const TeamInfo& team, std::int64_t now) {
    std::vector<Member> members;
    if (team.IsMadeUp()) {
        // The made-up members only begin to win levels when the first device is registered.
        const Json first = data.Query("SELECT min(first) FROM devices")[0][0];
        const std::int64_t met = first.Is() == Json::Kind::Null ? now : first.Integer();
        for (int i = 0; i < CountPeople(team.index); ++i) {
            const Person person = PersonAt(FirstSeedAt(team.index) + std::uint32_t(i));
            members.push_back(
                ComputeMember(person, LevelAtJoining(person, team.requiredLevel), met, now));
            members.back().since = 0;
        }
    }
    for (const Row& row : data.Query("SELECT member, since, person, level FROM team_members WHERE "
                                     "team = ? ORDER BY since, rowid",
                                     team.id)) {
        if (row[2].Integer() >= 0) {
            members.push_back(ComputeMember(PersonAt(std::uint32_t(row[2].Integer())),
                                            int(row[3].Integer()), row[1].Integer(), now));
        } else if (const auto player = FindPlayerProfile(data, row[0].Text())) {
            members.push_back(
                {*player, int(LevelOf(player->PublicData)) - 1, true, row[1].Integer()});
        }
    }
    GiveNeighboursDifferentFaces(members);
    return members;
}

std::optional<ProfileDTO> FindMemberProfile(Database& data, const std::vector<Member>& members,
                                            const std::string& id) {
    const auto known =
        std::ranges::find(members, id, [](const Member& one) { return one.profile.Id; });
    if (known != members.end()) return known->profile;
    const auto person = FindPerson(id);
    return person ? ProfileOfPerson(*person, person->level) : FindPlayerProfile(data, id);
}

std::string OwnerOf(const TeamInfo& team, const std::vector<Member>& members) {
    return !team.owner.empty() || members.empty() ? team.owner : members.front().profile.Id;
}

TeamDTO MakeTeamDTO(const TeamInfo& team, const std::vector<Member>& members,
                    std::size_t language) {
    TeamDTO sent;
    sent.Type = team.isClosed ? TeamType::closed : TeamType::open;
    sent.Id = team.id;
    sent.Name = team.name;
    sent.Description =
        team.IsMadeUp() ? Entries()[std::size_t(team.index)].about[language] : team.description;
    sent.Banner = team.banner;
    sent.RequiredLevel = team.requiredLevel;
    sent.Owner = OwnerOf(team, members);
    sent.Country = team.country;
    sent.Settings = team.settings;
    sent.MembersCount = int(members.size());
    for (const Member& member : members) {
        sent.Score += member.score;
        sent.AllMembers.push_back({member.profile, member.score, 0});
    }
    return sent;
}

// ---------------------------------------------------------------- joining and leaving
static void StoreMembershipChange(Database& data, const std::string& team, const std::string& who,
                                  bool hasJoined, std::int64_t when) {
    data.Execute("INSERT INTO team_notes VALUES (?, ?, ?, ?)", team, who, hasJoined, when);
}

void Enter(Database& data, const std::string& profile, const std::string& team, std::int64_t now) {
    Leave(data, profile, now);
    StoreMembershipChange(data, team, profile, true, now);
    data.Execute("INSERT INTO team_members VALUES (?, ?, ?, -1, 0)", profile, team, now);
    data.Execute("INSERT INTO team_joins VALUES (?, ?)", profile, now);
    data.Execute("UPDATE team_wishes SET state = ?, made = ? WHERE profile = ? AND team = ?",
                 int(MembershipRequestState::Accepted), now, profile, team);
    // Deletes the other requests to join. Otherwise one could be accepted after the player has left
    // this team.
    data.Execute("DELETE FROM team_wishes WHERE kind = ? AND profile = ? AND state = ?",
                 int(MembershipRequest::Join), profile, int(MembershipRequestState::Open));
}

std::optional<Person> FindPerson(std::string_view id) {
    constexpr std::string_view start = "person-";
    if (!id.starts_with(start)) return {};
    const auto seed = ReadNumber<int>(id.substr(start.size()));
    return seed ? std::optional(PersonAt(std::uint32_t(*seed))) : std::nullopt;
}

void AddMember(Database& data, const TeamInfo& team, const std::string& who, std::int64_t now) {
    const auto person = FindPerson(who);
    if (!person) return Enter(data, who, team.id, now);
    StoreMembershipChange(data, team.id, who, true, now);
    data.Execute("INSERT OR REPLACE INTO team_members VALUES (?, ?, ?, ?, ?)", who, team.id, now,
                 person->seed, LevelAtJoining(*person, team.requiredLevel));
}

void Leave(Database& data, const std::string& member, std::int64_t now) {
    const std::string team = StoredTeamOf(data, member);
    if (team.empty()) return;
    FindPlayersTeam(data, team, now);  // adds those who should have joined by now
    StoreMembershipChange(data, team, member, false, now);
    data.Execute("DELETE FROM team_members WHERE member = ?", member);
    const auto heir = data.Query(
        "SELECT member FROM team_members WHERE team = ? ORDER BY person >= 0, since, rowid LIMIT 1",
        team);
    if (heir.empty()) return DeleteTeam(data, team);
    const std::string leader = heir[0][0].Text();
    if (data.Execute("UPDATE teams SET owner = ? WHERE id = ? AND owner = ?", leader, team,
                     member) &&
        FindPerson(leader))  // a made-up owner only reads the requests from now on
        data.Execute("UPDATE team_wishes SET made = ? WHERE team = ? AND kind = ? AND state = ?",
                     now, team, int(MembershipRequest::Join), int(MembershipRequestState::Open));
}

void DeleteTeam(Database& data, const std::string& team) {
    if (!data.Execute("DELETE FROM teams WHERE id = ?", team)) return;
    data.Execute("DELETE FROM team_members WHERE team = ?", team);
    data.Execute("DELETE FROM team_wishes WHERE team = ?", team);
}

void AddArrivals(Database& data, const TeamInfo& team, int count, bool asks, std::int64_t now) {
    for (int i = 0; i < count; ++i) AddMadeUpPlayer(data, team, asks, now);
}

void AddMembershipRequest(Database& data, MembershipRequest wish, const std::string& team,
                          const std::string& profile, const std::string& inviter,
                          std::int64_t now) {
    data.Execute("INSERT INTO team_wishes VALUES (?, ?, ?, ?, ?, ?, 0)", NewGuid(), int(wish), team,
                 profile, inviter, now);
}

void MoveFutureDatesToNow(Database& data, std::initializer_list<DateColumn> columns,
                          std::int64_t now) {
    if (now < firstDay) return;
    for (const auto& [table, column] : columns)
        data.Execute(Format("UPDATE {0} SET {1} = ?1 WHERE {1} > ?1", table, column), now);
}
}  // namespace Teams
