// Keeps tournaments: who competes, their scores, and who has seen the result.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/TournamentRecords.h"
#include "engine/files/roots.h"
#include "foundation/collections/contains.h"
#include "foundation/random/noise.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "service/CalendarFile.h"
#include "service/KnownPlayers.h"
#include "service/Page.h"
#include "service/Subject.h"
#include "service/Teams.h"

#include <algorithm>

namespace {
// Both are in seconds, like the other times here.
constexpr std::int64_t tournamentMinute = 60, tournamentDay = 24 * 3600;

// ---------------------------------------------------------------- what differs between tournaments
struct TournamentKind {
    std::string_view type;  // of the feature in the calendar
    int players;            // in a group, including the player
    // True if groups last until the calendar's run is over. Otherwise each group lasts as long as
    // the run's "TournamentDurationMinutes", and players can join in the first five minutes.
    bool endsWithRun;
    // The member of a score that contains the points. If this is empty, a score has "stages"
    // instead, one for each level, which the game plays back.
    std::string_view total;
    // The points that a made-up player gets between two moments.
    int (*pointsOf)(const Person& person, std::int64_t from, std::int64_t until);
    bool isOfTeam = false;  // only the members of a team compete with each other
};

// mostOfAll must be less than "FakePlayersWinningScoreThreshold" in the section "MagicTournament"
// of the configuration, because made-up players don't beat anybody who has that many.
int SparksOf(const Person& person, std::int64_t from, std::int64_t until) {
    // The remainder of 11 gives 5 to 15 points for a level. A noise value of 24 leaves 2, so this
    // person gets 7 for each level; 20 levels would make 140, which is cut to 120. The amount
    // depends on the person's seed, not on the time, so points don't fall when they are computed
    // again later.
    constexpr int fewest = 5, most = 15, mostOfAll = 120;
    const int ofLevel = fewest + int(NoiseRNGMath::Value(7, person.seed) % (most - fewest + 1));
    return std::min(CountWonLevels(person, from, until) * ofLevel, mostOfAll);
}

// People get different amounts of points for a level, as if some lost fewer levels than others. The
// amounts must be within "PointsForAttempt" in the section "LumoraEocTournament" of the
// configuration; otherwise players always win, or never.
int ThimblePointsOf(const Person& person, std::int64_t from, std::int64_t until) {
    // Works like SparksOf, but with 40 to 90 points for a level and without an upper limit on the
    // sum.
    constexpr int fewest = 40, most = 90;
    const int ofLevel = fewest + int(NoiseRNGMath::Value(11, person.seed) % (most - fewest + 1));
    return CountWonLevels(person, from, until) * ofLevel;
}

// The types are also stored in "tournament_groups". If one is renamed here, groups that were
// stored under the old name no longer find their kind.
constexpr TournamentKind tournamentKinds[] = {
    {.type = "magic-tournament",
     .players = 5,
     .endsWithRun = false,
     .total = "",
     .pointsOf = SparksOf},
    {.type = "end-of-content-tournament",
     .players = 50,
     .endsWithRun = true,
     .total = "pieces",
     .pointsOf = ThimblePointsOf},
    {.type = "team-collection",
     .players = Teams::maxMembers,
     .endsWithRun = true,
     .total = "points",
     .pointsOf = CountWonLevels,
     .isOfTeam = true},
};

// Returns null for an unknown type, which callers use to skip features that aren't tournaments.
// The pointer leads into the constant table, so groups can keep it.
const TournamentKind* TournamentKindOf(std::string_view type) {
    const auto* const found = std::ranges::find(tournamentKinds, type, &TournamentKind::type);
    return found == std::end(tournamentKinds) ? nullptr : found;
}

// ---------------------------------------------------------------- scores
int TournamentPoints(const TournamentKind& kind, const Json& score) {
    // Where scores have stages, each stage holds the sum so far, so the last one counts: stages
    // with 10 and 25 mean 25 points, not 35.
    const Json* points = score.Find(kind.total);
    if (kind.total.empty()) {
        const Json* const stages = score.Find("stages");
        const bool hasAny = stages && !stages->Items().empty();
        points = hasAny ? stages->Items().back().Find("score") : nullptr;
    }
    // Scores come from games, so the value is brought into a range that fits an int: -5 becomes 0.
    // A score without the expected member is also worth 0.
    return points ? int(std::clamp<std::int64_t>(points->Integer(), 0, 1'000'000'000)) : 0;
}

Json TournamentStage(int points, std::int64_t when) {
    return Json::Table({{"score", points}, {"level", 0}, {"attempt", 1}, {"timestamp", when}});
}

// The moment matters only for scores with stages. The others hold nothing but the sum.
Json TournamentScore(const TournamentKind& kind, int points, std::int64_t when) {
    return kind.total.empty()
               ? Json::Table({{"stages", Json::List({TournamentStage(points, when)})}})
               : Json::Table({{std::string(kind.total), points}});
}

// Returns the new score. If scores have stages, adds the latest one to those that are already
// known.
Json WithNewScore(const TournamentKind& kind, const Json& known, const Json& sent,
                  std::int64_t now) {
    // These scores are only a sum, so the new one replaces the old one completely.
    if (!kind.total.empty()) return sent;
    const Json* const stages = known.Find("stages");
    std::vector<Json> all = stages ? stages->Items() : std::vector<Json>();
    const Json* const added = sent.Find("stages");
    // Only the last of the sent stages is added: if A is known and A, B and C are sent, A and C
    // are kept. If nothing was sent, a stage without "score" is added, which TournamentPoints
    // counts as 0.
    Json stage = added && !added->Items().empty() ? added->Items().back() : Json::Table({});
    // The service's time replaces the one that the game sent, so that the stages of all players in
    // a group follow one clock.
    stage.Set("timestamp", now);
    all.push_back(std::move(stage));
    return Json::Table({{"stages", Json::List(std::move(all))}});
}

// ---------------------------------------------------------------- groups
struct TournamentGroup {
    std::int64_t id = 0;
    std::string feature;  // the run that it belongs to
    // Null if the stored type isn't in tournamentKinds. Code that computes points needs it to be
    // set.
    const TournamentKind* kind = nullptr;
    std::int64_t start = 0, length = 0;  // those of the run if kind->endsWithRun
    std::int64_t end = 0;

    // Counts back from the end instead of forward from the start, because ReadTournamentGroup may
    // move the end but not the start. With a length of 3600 and 600 seconds left, 3000 have
    // passed. Before the start the result is 0, and after the end it is the full length.
    std::int64_t Elapsed(std::int64_t now) const {
        return std::clamp<std::int64_t>(length - (end - now), 0, length);
    }
    // The moment of the end itself is already over.
    bool IsOver(std::int64_t now) const { return end <= now; }
};
// ReadTournamentGroup reads these columns by their position. Callers append a JOIN, WHERE or ORDER
// BY, which can use the alias "g".
constexpr std::string_view groupColumns =
    "SELECT g.id, g.feature, g.type, g.start, g.length, g.ends, g.seen FROM tournament_groups g ";

// If the clock is set back, the end moves along, so that nobody gets more time. The end of a run
// never moves. Groups of cancelled runs are over.
TournamentGroup ReadTournamentGroup(const Row& row, std::int64_t now, Database& data) {
    // Reading a group also writes to the database, so the order of calls with different times
    // matters.
    TournamentGroup group{row[0].Integer(), row[1].Text(),    TournamentKindOf(row[2].Text()),
                          row[3].Integer(), row[4].Integer(), row[5].Integer()};
    // With an end of 5000, last seen at 4000 and now 3400, the clock went back by 600. The end
    // becomes 4400, so 1000 seconds are left, as before.
    if (group.kind && !group.kind->endsWithRun)
        group.end -= std::max<std::int64_t>(row[6].Integer() - now, 0);
    // An end that isn't after now also makes Elapsed return the full length, so the made-up
    // players in a cancelled group have their final points at once.
    if (!data.Query("SELECT 1 FROM cancelled_runs WHERE id = ?", group.feature).empty())
        group.end = std::min(group.end, now);
    // The new end and the new "seen" must be stored together. If "seen" kept its old value, the
    // next request would move the end by the same amount again.
    data.Execute("UPDATE tournament_groups SET ends = ?, seen = ? WHERE id = ?", group.end, now,
                 group.id);
    return group;
}

struct TournamentEntry {
    TournamentGroup group;
    // Has the shape that the group's kind demands: stages, or a single sum.
    Json score;
    std::int64_t joinedAt = 0, updatedAt = 0;
    bool isPresented = false;
    std::string standings;  // as they were sent at the end
};

// The player's latest entry in a group that meets the condition. Doesn't compare dates, because the
// clock may have been ahead when the player joined an earlier one.
std::optional<TournamentEntry> FindTournamentEntry(const Caller& caller,
                                                   const std::string& condition,
                                                   const std::string& value) {
    // The condition becomes part of the SQL, so it must be a fixed text from this code with
    // exactly one placeholder, which the value fills. The highest rowid is the entry that was
    // added last.
    const auto rows = caller.data.Query(
        "SELECT e.grp, e.score, e.joined, e.updated, e.presented, e.standings FROM "
        "tournament_entries e JOIN "
        "tournament_groups g ON g.id = e.grp WHERE e.profile = ? AND " +
            condition + " ORDER BY e.rowid DESC LIMIT 1",
        caller.profile, value);
    // Without a profile there is no entry, even if a row has an empty one.
    if (caller.profile.empty() || rows.empty()) return {};
    const Row& row = rows[0];
    // The join above has just found this group, so there is a first row. It is copied, because the
    // result that holds it is gone after this statement.
    const Row group =
        caller.data.Query(std::string(groupColumns) + "WHERE g.id = ?", row[0].Integer()).at(0);
    // A stored score that can't be decoded counts as an empty one, which is worth 0 points.
    return TournamentEntry{ReadTournamentGroup(group, caller.now, caller.data),
                           JsonSerializer::Decode<Json>(row[1].Text()).value_or(Json::Table({})),
                           row[2].Integer(),
                           row[3].Integer(),
                           row[4].Integer() != 0,
                           row[5].Text()};
}

std::optional<TournamentEntry> EntryInRun(const Caller& caller,
                                          const std::optional<std::string>& feature) {
    // A request without a feature looks for an empty id.
    return FindTournamentEntry(caller, "g.feature = ?", feature.value_or(""));
}

// ---------------------------------------------------------------- who competes
struct TournamentRival {
    ProfileDTO profile;
    Json score;
    // Used for ranking here. If scores have stages, a made-up rival's score also contains later
    // ones, so the last stage there can be higher than this.
    int points = 0;  // at the moment
};

// Includes future stages, because the game plays them back until the end.
Json StagesOfPerson(const TournamentGroup& group, const Person& person, std::int64_t from) {
    // Looks at 60 moments, but never more often than once a minute. A group of one hour is checked
    // each minute, and one of a day every 1440 seconds.
    const std::int64_t step = std::max(group.length / 60, tournamentMinute);
    std::vector<Json> stages{TournamentStage(0, group.start)};
    int last = 0;
    for (std::int64_t passed = step; passed <= group.length; passed += step) {
        // The points are computed on the person's own time, which starts at "from", but the stages
        // below carry times counted from the group's start. The two differ for people who were
        // picked for a later hour.
        const int points = group.kind->pointsOf(person, from, from + passed);
        // Adds a stage only when the points have changed since the last look. The exchange
        // remembers the new value in either case.
        if (std::exchange(last, points) != points)
            stages.push_back(TournamentStage(points, group.start + passed));
    }
    return Json::Table({{"stages", Json::List(std::move(stages))}});
}

TournamentRival ComputeRival(const TournamentGroup& group, const Person& person, std::int64_t from,
                             std::int64_t now) {
    // Carries the group's progress over to the person's own time: 300 seconds into the group, a
    // person with from = 4600 is computed up to 4900.
    const std::int64_t until = from + group.Elapsed(now);
    const int points = group.kind->pointsOf(person, from, until);
    // The level grows by the same wins that the points come from, so the profile agrees with the
    // score.
    return {ProfileOfPerson(person, person.level + CountWonLevels(person, from, until)),
            group.kind->total.empty() ? StagesOfPerson(group, person, from)
                                      : TournamentScore(*group.kind, points, now),
            points};
}

struct MadeUpPlayer {
    Person person;
    std::int64_t from;  // their points are computed as if the group had started then
    int points;         // at the end
};

// Picks people who play while the group lasts. If there are too few at this hour, adds people who
// play at a later one. All names differ.
std::vector<MadeUpPlayer> FindMadeUpPlayers(const TournamentGroup& group,
                                            std::vector<std::string> names) {
    constexpr std::uint32_t asked = 200;
    constexpr std::int64_t hour = 3600;
    // One place belongs to the player.
    const std::size_t wanted = std::size_t(group.kind->players - 1);
    std::vector<MadeUpPlayer> players;
    // The same group starts at the same person each time, so its rivals needn't be stored. Ids are
    // about 1000 times the creation time: 1,700,000,123,000 gives 123,000, and a group created a
    // second later starts 1000 further on, beyond the 200 people asked here.
    const auto first = std::uint32_t(group.id % 100'000'000);
    // Asks the same 200 people again for each of 24 start hours, and stops adding once there are
    // enough. After the last hour the list may still be too short.
    for (std::int64_t from = group.start; from < group.start + tournamentDay; from += hour)
        for (std::uint32_t i = 0; i < asked && players.size() < wanted; ++i) {
            const Person person = PersonAt(first + i);
            // The points cover the whole length of the group, so whoever would end with none is
            // left out. The names include the real players and those already picked, so nobody is
            // picked twice, not even for another hour.
            const int points = group.kind->pointsOf(person, from, from + group.length);
            if (points <= 0 || Contains(names, person.name)) continue;
            players.push_back({person, from, points});
            names.push_back(person.name);
        }
    return players;
}

// Players who will be near each other in the end get different faces.
void GiveRivalsDifferentFaces(std::vector<MadeUpPlayer>& players, std::vector<std::string> faces) {
    constexpr std::size_t near = 5;
    // Sorting pointers leaves the order of the players as it is, while new faces still reach the
    // caller's list.
    std::vector<MadeUpPlayer*> list;
    for (MadeUpPlayer& player : players) list.push_back(&player);
    std::ranges::stable_sort(list, std::greater(), &MadeUpPlayer::points);
    for (MadeUpPlayer* const player : list) {
        // Only the last five faces matter: of seven, the first two go. The list begins with those
        // of the real players, so the strongest made-up players avoid them.
        if (faces.size() > near) faces.erase(faces.begin(), faces.end() - near);
        if (Contains(faces, player->person.avatar))
            player->person.avatar = OtherFace(player->person, faces);
        // Remembers the face after a possible change, since that is the one the next players must
        // differ from.
        faces.push_back(player->person.avatar);
    }
}

// Real players take the places of the weakest made-up ones.
std::vector<TournamentRival> FindMadeUpRivals(const TournamentGroup& group, std::size_t wanted,
                                              const std::vector<TournamentRival>& others,
                                              std::int64_t now) {
    std::vector<std::string> names, faces;
    for (const TournamentRival& other : others) {
        names.push_back(other.profile.UserName);
        faces.push_back(other.profile.Avatar->Value.value_or(""));
    }
    // Picks a full set first, however many real players there are, and then drops the weakest. In
    // a group of five with two real players, four are picked and one is dropped. When somebody
    // joins, the other rivals thus normally stay the same.
    std::vector<MadeUpPlayer> players = FindMadeUpPlayers(group, std::move(names));
    while (players.size() > wanted)
        players.erase(std::ranges::min_element(players, {}, &MadeUpPlayer::points));
    // Comes after the removal, so that people who aren't shown don't use up faces.
    GiveRivalsDifferentFaces(players, std::move(faces));
    std::vector<TournamentRival> rivals;
    for (const MadeUpPlayer& player : players)
        rivals.push_back(ComputeRival(group, player.person, player.from, now));
    return rivals;
}

// The team's made-up members, with the points that they have won since the start, or since they
// joined the team if that was later. These are stored each time, so that members who leave stay on
// the list with what they had.
std::vector<TournamentRival> FindTeamHelpers(const TournamentGroup& group, std::int64_t now,
                                             Database& data) {
    const auto of = data.Query("SELECT team FROM tournament_teams WHERE grp = ?", group.id);
    // If the group has no team, or the team can't be found any more, nothing is updated, and the
    // points stored earlier are still listed below.
    const auto team = of.empty() ? std::nullopt : Teams::Find(data, of[0][0].Text(), now);
    // Stops at the group's end, so later requests don't add points.
    const std::int64_t until = group.start + group.Elapsed(now);
    // Members for whom there is no made-up person are skipped; real players appear through their
    // own entries. With a start of 1000, a member who joined at 4000 and now 5000, only the wins
    // from 4000 to 5000 count. The table's key makes each write replace the previous one.
    for (const Teams::Member& member :
         team ? Teams::MembersOf(data, *team, now) : std::vector<Teams::Member>())
        if (const auto person = Teams::FindPerson(member.profile.Id))
            data.Execute("INSERT OR REPLACE INTO tournament_helpers VALUES (?, ?, ?)", group.id,
                         person->id,
                         group.kind->pointsOf(*person, std::max(group.start, member.since), until));
    std::vector<TournamentRival> helpers;
    // Reads the table only after the update above, so it contains both the present members with
    // fresh points and the former ones with their last.
    for (const Row& row :
         data.Query("SELECT profile, points FROM tournament_helpers WHERE grp = ?", group.id))
        if (const auto person = Teams::FindPerson(row[0].Text())) {
            const int points = int(row[1].Integer());
            helpers.push_back(
                {ProfileOfPerson(*person,
                                 person->level + CountWonLevels(*person, group.start, until)),
                 TournamentScore(*group.kind, points, now), points});
        }
    return helpers;
}

// The player first, then other real players, then made-up ones.
std::vector<TournamentRival> CompetitorsIn(const TournamentGroup& group, const std::string& player,
                                           std::int64_t now, Database& data) {
    std::vector<TournamentRival> all;
    // "profile <> ?" is 0 for the player and 1 for others, which sorts the player to the front.
    // SetRivalPoints relies on this order. The page passes an empty profile, so there the order is
    // by joining alone.
    for (const Row& row : data.Query("SELECT profile, score FROM tournament_entries WHERE grp = ? "
                                     "ORDER BY profile <> ?, joined, rowid",
                                     group.id, player)) {
        const Json score = JsonSerializer::Decode<Json>(row[1].Text()).value_or(Json::Table({}));
        // An entry without a profile is left out, and so its place can go to a made-up player.
        if (const auto profile = FindPlayerProfile(data, row[0].Text()))
            all.push_back({*profile, score, TournamentPoints(*group.kind, score)});
    }
    // Only groups that aren't of a team are filled up to the full size. The comparison below also
    // keeps the subtraction from going under zero, since the sizes are unsigned.
    const std::size_t places = std::size_t(group.kind->players);
    if (group.kind->isOfTeam)
        std::ranges::move(FindTeamHelpers(group, now, data), std::back_inserter(all));
    else if (all.size() < places)
        std::ranges::move(FindMadeUpRivals(group, places - all.size(), all, now),
                          std::back_inserter(all));
    // Marks come last, so they replace the points of real and made-up rivals alike, however those
    // were computed.
    for (const Row& row :
         data.Query("SELECT profile, points FROM tournament_marks WHERE grp = ?", group.id))
        for (TournamentRival& rival : all)
            if (rival.profile.Id == row[0].Text()) {
                rival.points = int(row[1].Integer());
                // The score must change with the points, because games only receive the score. A
                // history of stages shrinks to a single stage at this moment.
                rival.score = TournamentScore(*group.kind, rival.points, now);
            }
    return all;
}

// ---------------------------------------------------------------- answers to games
template <class Result> Result MakeTournamentResult(const Caller& caller,
                                                    const TournamentEntry& entry,
                                                    Result result = {}) {
    // Serves the result types of several requests, which share these members. A caller can pass in
    // a result that it has already begun to fill.
    const TournamentGroup& group = entry.group;
    result.FeatureId = group.feature;
    result.Entry.emplace();
    result.Entry->Type = group.kind->type;
    result.Entry->UpdatedAt = Teams::Timestamp(entry.updatedAt);
    result.Entry->CreatedAt = Teams::Timestamp(entry.joinedAt);
    result.Entry->Presented = entry.isPresented;
    result.Entry->FeatureId = group.feature;
    result.Entry->TournamentId = group.id;
    // Has the same form as the ids of the competitors' entries below.
    result.Entry->Id = Format("{0}-{1}", group.id, caller.profile);
    result.Entry->Profile = caller.profile;
    result.Entry->Score = entry.score;
    // Standings are stored when the result is first presented. Until then this gives nothing, and
    // the competitors are computed afresh.
    const auto told =
        JsonSerializer::Decode<GenericTournamentProfileCompetitorsDTO>(entry.standings);
    result.Competitors.emplace(told.value_or(GenericTournamentProfileCompetitorsDTO()));
    // Once presented, the stored list is final. If it can't be decoded, the standings are computed
    // again.
    if (entry.isPresented && told) return result;
    result.Competitors->Profiles.emplace();
    for (TournamentRival& rival : CompetitorsIn(group, caller.profile, caller.now, caller.data)) {
        // Reads the profile's id before the profile itself is moved away below.
        result.Competitors->Entries.push_back({Format("{0}-{1}", group.id, rival.profile.Id),
                                               rival.profile.Id, std::move(rival.score)});
        result.Competitors->Profiles->push_back(std::move(rival.profile));
    }
    return result;
}

using TournamentStatus = GenericTournamentProfileStatusResult;

TournamentStatus MakeTournamentStatus(const Caller& caller, const TournamentEntry& entry) {
    auto result = MakeTournamentResult<TournamentStatus>(caller, entry);
    // This is the end as adjusted by ReadTournamentGroup, not necessarily the one set at the
    // start.
    result.EndAt = entry.group.end;
    return result;
}

// The game recognises these texts, and the last one only with this code (TournamentResponse.cpp).
const Refusal noTournamentRuns{ReturnCode::NotAllowedOperation,
                               "No tournament is currently running"},
    tournamentIsOver{ReturnCode::NotAllowedOperation, "Tournament has ended"},
    noTournamentEntry{ReturnCode::InvalidOrMissingDataInBody,
                      "Could not find tournament entry for device/user"};

// ---------------------------------------------------------------- joining
struct TournamentRun {
    const TournamentKind* kind;
    CalendarRun run;
};

std::optional<TournamentRun> FindTournamentRun(const std::string& id, const std::string& calendar,
                                               Database& data) {
    // Comes first, because a cancelled run may still be in "begun_runs" or in the calendar.
    if (!data.Query("SELECT 1 FROM cancelled_runs WHERE id = ?", id).empty()) return {};
    // For a run that has already begun, the stored dates and settings take precedence over the
    // calendar files.
    for (const Row& row :
         data.Query("SELECT path, start, end, meta FROM begun_runs WHERE id = ?", id))
        if (const auto* const kind = TournamentKindOf(row[0].Text()))
            return TournamentRun{
                kind,
                {.id = id,
                 .start = row[1].Integer(),
                 .end = row[2].Integer(),
                 .metaData = JsonSerializer::Decode<Json>(row[3].Text()).value_or(Json())}};
    // Reached if no usable run was stored. Files of other features have no kind and are passed
    // over.
    for (const CalendarFile& file : ReadCalendar(calendar))
        if (const auto* const kind = TournamentKindOf(file.type))
            if (const auto run = file.RunWithId(id)) return TournamentRun{kind, *run};
    return {};
}

TournamentGroup NewTournamentGroup(const Caller& caller, const TournamentRun& of) {
    const Json* const minutes = of.run.metaData.Find("TournamentDurationMinutes");
    TournamentGroup group{.feature = of.run.id, .kind = of.kind, .start = caller.now};
    // The group takes over the dates of the run, so players who join late still compete from the
    // run's start.
    if (of.kind->endsWithRun) {
        group.start = of.run.start;
        group.end = of.run.end;
    } else {
        // Without a setting the group lasts 60 minutes. A setting of 45 puts the end 2700 seconds
        // from now.
        group.end = caller.now + (minutes ? minutes->Integer() : 60) * tournamentMinute;
    }
    group.length = group.end - group.start;
    // Ids rise with the creation time, which OpenTournamentGroup and ForgetOldTournaments use to
    // find the latest groups. The factor leaves room for several groups in one second; the loop
    // takes the next free id.
    group.id = caller.now * 1000;
    while (!caller.data.Query("SELECT 1 FROM tournament_groups WHERE id = ?", group.id).empty())
        ++group.id;
    // The last value starts "seen" at now, so the first reading doesn't take the clock for set
    // back.
    caller.data.Execute("INSERT INTO tournament_groups VALUES (?, ?, ?, ?, ?, ?, ?)", group.id,
                        group.feature, std::string(of.kind->type), group.start, group.length,
                        group.end, caller.now);
    return group;
}

TournamentGroup GroupOfTeam(const Caller& caller, const TournamentRun& of,
                            const std::string& team) {
    // Returns at the first row, so a team shares one group in a run. The first member who joins
    // creates it.
    for (const Row& row : caller.data.Query(
             std::string(groupColumns) +
                 "JOIN tournament_teams t ON t.grp = g.id WHERE g.feature = ? AND t.team = ?",
             of.run.id, team))
        return ReadTournamentGroup(row, caller.now, caller.data);
    TournamentGroup group = NewTournamentGroup(caller, of);
    caller.data.Execute("INSERT INTO tournament_teams VALUES (?, ?)", group.id, team);
    return group;
}

// Finds a group that still accepts players and has a free place, and that the player hasn't been
// in. If there is none, creates one.
TournamentGroup OpenTournamentGroup(const Caller& caller, const TournamentRun& of) {
    constexpr std::int64_t takesPlayersFor = 5 * tournamentMinute;
    // Tries the newest groups first, since these are the most likely to be open still. The limit
    // on the count makes room for real players only; made-up ones don't take up places.
    for (const Row& row : caller.data.Query(
             std::string(groupColumns) +
                 "WHERE g.feature = ? AND NOT EXISTS (SELECT 1 FROM tournament_entries "
                 "WHERE grp = g.id AND profile = ?) AND (SELECT count(*) FROM "
                 "tournament_entries WHERE grp = g.id) < ? ORDER BY g.id DESC",
             of.run.id, caller.profile, of.kind->players)) {
        // Also stores the adjusted end of groups that are then turned down.
        const TournamentGroup group = ReadTournamentGroup(row, caller.now, caller.data);
        // At exactly 300 seconds a group with its own duration is closed to new players. A group
        // that lasts as long as the run stays open until its end.
        if (!group.IsOver(caller.now) &&
            (of.kind->endsWithRun || group.Elapsed(caller.now) < takesPlayersFor))
            return group;
    }
    return NewTournamentGroup(caller, of);
}

// Keeps old groups for a while, so that players who come back late still get their prizes. Always
// keeps the latest hundred, because they may only seem old to a clock that is ahead.
void ForgetOldTournaments(const Caller& caller) {
    // Groups go first, because the loop below deletes whatever refers to a group that no longer
    // exists.
    caller.data.Execute(
        "DELETE FROM tournament_groups WHERE ends < ? AND id NOT IN (SELECT id FROM "
        "tournament_groups ORDER BY id DESC LIMIT 100)",
        caller.now - 60 * tournamentDay);
    for (const char* const table :
         {"tournament_entries", "tournament_marks", "tournament_teams", "tournament_helpers"})
        caller.data.Execute(
            Format("DELETE FROM {0} WHERE grp NOT IN (SELECT id FROM tournament_groups)", table));
}

// Ignores scores that aren't higher.
void UpdateTournamentScore(const Caller& caller, TournamentEntry& entry, const Json& sent) {
    const TournamentKind& kind = *entry.group.kind;
    // An equal score is ignored too, so a repeated request neither adds a stage nor changes the
    // time of the update.
    if (TournamentPoints(kind, sent) <= TournamentPoints(kind, entry.score)) return;
    // The entry in memory changes along with the row, so an answer made from it afterwards shows
    // the new score.
    entry.score = WithNewScore(kind, entry.score, sent, caller.now);
    entry.updatedAt = caller.now;
    caller.data.Execute(
        "UPDATE tournament_entries SET score = ?, updated = ? WHERE grp = ? AND "
        "profile = ?",
        JsonSerializer::Encode(entry.score), caller.now, entry.group.id, caller.profile);
    // A mark would otherwise keep hiding the points that the player has really won, because
    // CompetitorsIn applies marks last.
    caller.data.Execute("DELETE FROM tournament_marks WHERE grp = ? AND profile = ?",
                        entry.group.id, caller.profile);
}

// Players stay in their group until they have been shown its result, because with a place in
// another one they would lose their prize. Games may also ask again if the first answer was lost.
Reply<TournamentStatus> JoinTournamentGroup(const Caller& caller,
                                            const GenericTournamentJoinParameters& asked,
                                            const std::string& calendar) {
    if (caller.profile.empty()) return Refusal{ReturnCode::ProfileMissing, "No profile"};
    ForgetOldTournaments(caller);
    // Three cases follow. An entry in a group that is still going only takes the new score. An
    // entry whose result hasn't been shown is returned as it is. Otherwise the player gets a new
    // entry.
    auto entry = EntryInRun(caller, asked.FeatureId);
    if (!entry || entry->group.IsOver(caller.now)) {
        const auto run = FindTournamentRun(asked.FeatureId.value_or(""), calendar, caller.data);
        // Checked before the old entry is returned. After the end of a run, players get a result
        // that they haven't seen through FindUnclaimedTournament instead.
        if (!run || !run->run.IsOn(caller.now)) return noTournamentRuns;
        if (entry && !entry->isPresented) return MakeTournamentStatus(caller, *entry);
        const std::string team =
            run->kind->isOfTeam ? Teams::TeamOf(caller.data, caller.profile, caller.now) : "";
        // Players without a team get the same refusal as when nothing is running.
        if (run->kind->isOfTeam && team.empty()) return noTournamentRuns;
        // Replaces an old entry only in memory. Its row stays, but the new row has a higher rowid,
        // so FindTournamentEntry finds the new one from now on.
        entry.emplace(run->kind->isOfTeam ? GroupOfTeam(caller, *run, team)
                                          : OpenTournamentGroup(caller, *run));
        // Starting from an empty score, this keeps at most the last stage that was sent.
        entry->score = WithNewScore(*run->kind, Json::Table({}), asked.Score, caller.now);
        entry->joinedAt = entry->updatedAt = caller.now;
        // The last two values say that the result hasn't been presented and that there are no
        // stored standings yet.
        caller.data.Execute("INSERT INTO tournament_entries VALUES (?, ?, ?, ?, ?, 0, '')",
                            entry->group.id, caller.profile, JsonSerializer::Encode(entry->score),
                            caller.now, caller.now);
    } else {
        // Joining again thus works like submitting a score, and the answer shows the group that
        // the player is already in.
        UpdateTournamentScore(caller, *entry, asked.Score);
    }
    return MakeTournamentStatus(caller, *entry);
}

// ---------------------------------------------------------------- other requests
Reply<NullResult> SubmitToTournament(const Caller& caller,
                                     const GenericTournamentSubmitParameters& asked) {
    auto entry = EntryInRun(caller, asked.FeatureId);
    if (!entry) return noTournamentEntry;
    // Points that were won in time may arrive late. The game doesn't count any after the end.
    const std::int64_t late = entry->isPresented ? 0 : tournamentDay;
    if (entry->group.IsOver(caller.now - late)) return tournamentIsOver;
    // A score that isn't higher changes nothing but still gets the normal answer, so games can
    // send one twice.
    UpdateTournamentScore(caller, *entry, asked.Score);
    return NullResult();
}

Reply<TournamentStatus> GetTournamentStatusReply(const Caller& caller,
                                                 const GenericTournamentIdParameters& asked) {
    const auto entry = EntryInRun(caller, asked.FeatureId);
    if (!entry) return noTournamentEntry;
    return MakeTournamentStatus(caller, *entry);
}

// Games ask again if the first answer was lost. They then get the same standings, even if points
// have arrived since, because the prize was based on them.
Reply<GenericTournamentProfilePresentResult> PresentTournament(
    const Caller& caller, const GenericTournamentIdParameters& asked) {
    using enum PresentResultEnum;
    GenericTournamentProfilePresentResult result;
    result.PresentResult = NoValidEntry;
    const auto entry = EntryInRun(caller, asked.FeatureId);
    if (!entry) return result;
    // Passes the begun result through, which keeps its PresentResult until the next lines set it.
    result = MakeTournamentResult(caller, *entry, result);
    const bool isOver = entry->group.IsOver(caller.now);
    // While the group is going, the game gets the present standings but nothing is stored, so
    // asking early doesn't use up the result.
    result.PresentResult = !isOver              ? TournamentActive
                           : entry->isPresented ? PreviouslyPresented
                                                : Presented;
    // Only the first answer after the end stores anything. It saves exactly the competitors that
    // are being sent, and MakeTournamentResult returns them from then on.
    if (isOver && !entry->isPresented)
        caller.data.Execute(
            "UPDATE tournament_entries SET presented = 1, standings = ? WHERE grp = ? AND "
            "profile = ?",
            JsonSerializer::Encode(*result.Competitors), entry->group.id, caller.profile);
    return result;
}

Reply<TournamentStatus> FindUnclaimedTournament(
    const Caller& caller, const GenericTournamentGetPastUnclaimedParameters& asked) {
    // Considers only the latest entry whose result hasn't been presented. If its group is still
    // going, the answer is an empty status.
    const auto entry =
        FindTournamentEntry(caller, "e.presented = 0 AND g.type = ?", asked.Kind.value_or(""));
    if (!entry || !entry->group.IsOver(caller.now)) return TournamentStatus();
    return MakeTournamentStatus(caller, *entry);
}

// ---------------------------------------------------------------- actions, and the page
std::expected<TournamentEntry, std::string> EntryOfType(const Caller& player,
                                                        const std::string& type) {
    // Separates a mistyped type from a player without an entry. It also ensures that the group
    // found below has a kind.
    if (!TournamentKindOf(type))
        return std::unexpected(Format("There is no tournament \"{0}\"", type));
    auto entry = FindTournamentEntry(player, "g.type = ?", type);
    if (!entry) return std::unexpected("The player hasn't joined any tournament of this type");
    return std::move(*entry);
}

std::vector<TournamentRival> RankedRivals(std::vector<TournamentRival> rivals) {
    // The sort is stable, so among equal points the order of CompetitorsIn remains: the player,
    // then other real players, then made-up ones.
    std::ranges::stable_sort(rivals, std::greater(), &TournamentRival::points);
    return rivals;
}

Outcome PrintTournamentStandings(const Caller& player, const std::string& type) {
    const auto entry = EntryOfType(player, type);
    if (!entry) return std::unexpected(entry.error());
    std::string lines;
    // The points are those of this moment, including marks.
    for (const TournamentRival& rival :
         RankedRivals(CompetitorsIn(entry->group, player.profile, player.now, player.data)))
        lines +=
            Format("{0}{1} {2}", lines.empty() ? "" : "\n", rival.points, rival.profile.UserName);
    return lines;
}

Outcome SetRivalPoints(const Caller& player, const std::string& type, int points) {
    const auto entry = EntryOfType(player, type);
    if (!entry) return std::unexpected(entry.error());
    if (points < 0) return std::unexpected("The points must be at least 0");
    // The player is at index 0, so index 1 is the first rival: a real player if there is another
    // one, otherwise a made-up one or a helper of the team.
    const auto all = CompetitorsIn(entry->group, player.profile, player.now, player.data);
    if (all.size() < 2) return std::unexpected("The player is alone in this group");
    // Replaces an earlier mark for the same rival. A real player's mark lasts until a higher score
    // arrives, while a made-up one's stays as long as the group is stored.
    player.data.Execute("INSERT OR REPLACE INTO tournament_marks VALUES (?, ?, ?)", entry->group.id,
                        all[1].profile.Id, points);
    return "";
}

void ShowTournaments(Page& page, Database& data) {
    const auto now = DateHelper::UnixNow();
    page.Title("Tournaments");
    const auto rows = data.Query(std::string(groupColumns) + "ORDER BY g.ends DESC LIMIT 12");
    if (rows.empty()) return page.Text("Nobody has joined one yet.");
    for (const Row& row : rows) {
        // Opening the page therefore counts as seeing the group: its "seen" and its end are
        // updated as for a request from a game.
        const TournamentGroup group = ReadTournamentGroup(row, now, data);
        // CompetitorsIn needs the kind to compute points, so a group of an unknown type can't be
        // shown.
        if (!group.kind) continue;
        // Rounds up to whole minutes, so 61 seconds show as 2 and the last second still as 1.
        page.Text(group.IsOver(now)
                      ? Format("{0}, over", group.feature)
                      : Format("{0}, {1} min left", group.feature, (group.end - now + 59) / 60));
        std::vector<std::vector<std::string>> standings;
        for (const TournamentRival& rival : RankedRivals(CompetitorsIn(group, "", now, data)))
            standings.push_back({std::to_string(rival.points), rival.profile.UserName});
        page.Table({"points", "name"}, standings);
    }
    page.Action("Rival");
}

std::vector<std::string> TournamentTypes() {
    std::vector<std::string> types;
    // Taken from the table of kinds, so the actions offer a new kind without any change here.
    for (const TournamentKind& kind : tournamentKinds) types.emplace_back(kind.type);
    return types;
}
}  // namespace

void AddTournaments(Subject& subject) {
    const std::string calendar = fileRoots.content + "/Service/Calendar";
    // "seen" is the time of the last request.
    subject.CreateTable(
        "tournament_groups",
        "id INTEGER PRIMARY KEY, feature TEXT, type TEXT, start INT, length INT, ends INT, "
        "seen INT");
    // There is no key over group and profile. The rowid gives the order in which entries were
    // added, which FindTournamentEntry depends on.
    subject.CreateTable(
        "tournament_entries",
        "grp INT, profile TEXT, score TEXT, joined INT, updated INT, presented INT, "
        "standings TEXT DEFAULT ''");
    // The key lets SetRivalPoints replace a mark instead of adding a second one.
    subject.CreateTable("tournament_marks",
                        "grp INT, profile TEXT, points INT, PRIMARY KEY (grp, profile)");
    // The key allows only one team for each group.
    subject.CreateTable("tournament_teams", "grp INTEGER PRIMARY KEY, team TEXT");
    // The key lets FindTeamHelpers overwrite a member's points at each request.
    subject.CreateTable("tournament_helpers",
                        "grp INT, profile TEXT, points INT, PRIMARY KEY (grp, profile)");
    subject.AddEndpoint(
        Endpoints::GenericTournamentProfileJoin,
        [calendar](const Caller& caller, const GenericTournamentJoinParameters& asked) {
            return JoinTournamentGroup(caller, asked, calendar);
        });
    subject.AddEndpoint(Endpoints::GenericTournamentProfileSubmit, SubmitToTournament);
    subject.AddEndpoint(Endpoints::GenericTournamentProfileStatus, GetTournamentStatusReply);
    subject.AddEndpoint(Endpoints::GenericTournamentProfilePresent, PresentTournament);
    subject.AddEndpoint(Endpoints::GenericTournamentProfileGetPastUnclaimed,
                        FindUnclaimedTournament);
    // The groups themselves stay for the other players. In groups without a team, a made-up player
    // can take the free place.
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        data.Execute("DELETE FROM tournament_entries WHERE profile = ?", leaver.profile);
    });
    subject.Action("Standings", "Prints the standings in the player's tournament, the best first",
                   {{"type", TournamentTypes}}, [](const Caller& player, std::string type) {
                       return PrintTournamentStandings(player, type);
                   });
    subject.Action("Rival", "Gives the first rival in the player's tournament this many points",
                   {{"type", TournamentTypes}, {"points"}},
                   [](const Caller& player, std::string type, int points) {
                       return SetRivalPoints(player, type, points);
                   });
    subject.ShowOnPage(ShowTournaments);
}
