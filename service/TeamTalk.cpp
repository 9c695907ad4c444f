#include "TeamTalk.h"

#include "KnownPlayers.h"
#include "Said.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/random/guid.h"
#include "foundation/random/noise.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <limits>
#include <map>

namespace TeamTalk {
namespace {
constexpr std::int64_t minute = 60, day = 24 * 60 * minute;

// ---------------------------------------------------------------- their lines
using Lines = std::map<std::string, std::vector<Said>, std::less<>>;

// Below the name of each occasion a row for each line, in all languages.
const Lines& AllLines() {
    static const Lines all = [] {
        const std::string text =
            ValueOrThrow(FileSystem::ReadAllText(fileRoots.content + "/Service/talk.txt"));
        Lines lines;
        std::vector<Said>* occasion = nullptr;
        for (const std::string_view row : Split(Trim(text), '\n')) {
            if (row.contains('|'))
                occasion->push_back(ReadSaid(row));
            else
                occasion = &lines[std::string(row)];
        }
        return lines;
    }();
    return all;
}

std::uint32_t Draw(std::uint32_t seed, std::int64_t what) {
    return NoiseRNGMath::Value(std::uint32_t(what), NoiseRNGMath::Value(seed, 66));
}

// Whoever says one today has another one for each of the next days.
std::string Pick(const char* occasion, std::uint32_t seed, std::int64_t today,
                 std::size_t language) {
    const std::vector<Said>& lines = AllLines().find(occasion)->second;
    return lines[(Draw(seed, 0) + std::uint64_t(today)) % lines.size()][language];
}

// What they say by themselves. Members of a team have neighbouring numbers, so nothing is heard
// twice within a week.
std::string PickTalk(std::uint32_t seed, std::int64_t today, std::size_t language) {
    static const std::vector<Said> all = [] {
        std::vector<Said> lines;
        for (const char* const occasion : {"hello", "won", "weather", "gulls", "fabric"}) {
            const std::vector<Said>& some = AllLines().find(occasion)->second;
            lines.insert(lines.end(), some.begin(), some.end());
        }
        return lines;
    }();
    constexpr std::uint64_t membersOfATeam = 11, mixed = 37;
    return all[(seed + std::uint64_t(today) * membersOfATeam) * mixed % all.size()][language];
}

bool HasJoined(const Line& note) { return note.trigger == std::string_view("profile-added"); }

struct Somebody {
    Person person;
    std::int64_t since, until = std::numeric_limits<std::int64_t>::max();
    bool IsThere(std::int64_t when) const { return since <= when && when < until; }
};
std::vector<Somebody> TownIn(const std::vector<Teams::Member>& members) {
    std::vector<Somebody> town;
    for (const Teams::Member& member : members)
        if (const auto person = Teams::PersonWith(member.profile.Id))
            town.push_back({*person, member.since});
    return town;
}

// With those who have left: what they said until then stays, and so does who has answered whom.
std::vector<Somebody> TownSoFar(const std::vector<Teams::Member>& members,
                                const std::vector<Line>& notes) {
    std::vector<Somebody> town = TownIn(members);
    std::map<std::string, std::int64_t> came;
    for (const Line& note : notes) {
        const auto person = Teams::PersonWith(note.member);
        if (person && HasJoined(note))
            came[note.member] = note.made;
        else if (person && came.contains(note.member))
            town.push_back({*person, came[note.member], note.made});
    }
    std::ranges::sort(town, {},
                      [](const Somebody& one) { return std::pair(one.since, one.person.seed); });
    return town;
}

bool IsPlaying(const Somebody& one, std::int64_t when) {
    const auto sitting = SittingOn(one.person, when / day);
    return one.IsThere(when) && sitting && sitting->begins <= when && when < sitting->ends;
}

// ---------------------------------------------------------------- what they say by themselves
void AddTalk(const std::vector<Somebody>& town, std::size_t language, std::int64_t now,
             std::vector<Line>& lines) {
    constexpr int daysBack = 12;
    for (const Somebody& one : town)
        for (std::int64_t today = now / day - daysBack; today <= now / day; ++today) {
            const std::uint32_t seed = one.person.seed, mood = Draw(seed, today);
            const auto sitting = SittingOn(one.person, today);
            if (!sitting || mood % 2) continue;
            const std::int64_t when =
                sitting->begins + (mood >> 4) % (sitting->ends - sitting->begins);
            if (!one.IsThere(when) || when > now) continue;
            lines.push_back({Format("{0}-{1}", one.person.id, today), one.person.id,
                             PickTalk(seed, today, language), when});
        }
}

// ---------------------------------------------------------------- how they react
bool IsGreeting(std::string_view text) {
    constexpr std::string_view words[] = {
        "ello",     "Hi",         "hi ",  "orning", "vening", "hoy",      "allo",
        "Moin",     "uten ",      "Olá",  "olá",    "om dia", "oa noite", "こんにちは",
        "おはよう", "こんばんは", "你好", "早上好", "晚上好"};
    return std::ranges::any_of(words, [&](std::string_view word) { return text.contains(word); });
}

struct Reader {
    const Person* person;
    std::int64_t when;
};

// One of those who play when it is written, else whoever sits down next.
std::optional<Reader> FirstReaderOf(const Line& line, const std::vector<Somebody>& town,
                                    std::uint32_t chance) {
    std::vector<const Person*> there;
    std::optional<Reader> next;
    for (const Somebody& one : town) {
        if (one.person.id == line.member) continue;
        if (IsPlaying(one, line.made)) there.push_back(&one.person);
        for (const std::int64_t today : {line.made / day, line.made / day + 1})
            if (const auto sitting = SittingOn(one.person, today);
                sitting && sitting->begins > line.made && one.IsThere(sitting->begins) &&
                (!next || sitting->begins < next->when))
                next = {&one.person, sitting->begins};
    }
    return there.empty() ? next : Reader{there[chance % there.size()], line.made};
}

void AddAnswers(const std::vector<Line>& written, const std::vector<Somebody>& town,
                std::size_t language, std::int64_t now, std::vector<Line>& lines) {
    constexpr int linesBetween = 3;
    int since = linesBetween;
    for (const Line& line : written) {
        ++since;
        const bool asks = line.text.contains('?') || line.text.contains("？");
        if ((!asks && !IsGreeting(line.text)) || since <= linesBetween) continue;
        const auto chance = std::uint32_t(std::hash<std::string>()(line.id));
        const auto reader = FirstReaderOf(line, town, chance);
        if (!reader) continue;
        since = 0;
        const std::int64_t when = reader->when + 5 + (chance >> 8) % 36;
        if (when <= now)
            lines.push_back({"answer-" + line.id, reader->person->id,
                             Pick(asks ? "answer" : "greeting", chance, line.made / day, language),
                             when});
    }
}

std::string NameOf(Database& data, const std::string& id) {
    if (const auto person = Teams::PersonWith(id)) return person->name;
    const auto player = PlayerWith(data, id);
    return player ? player->UserName : "";
}

void AddWelcomes(Database& data, const std::vector<Line>& notes, const std::vector<Somebody>& town,
                 std::size_t language, std::int64_t now, std::vector<Line>& lines) {
    for (const Line& note : notes) {
        const std::string name = HasJoined(note) ? NameOf(data, note.member) : "";
        if (name.empty()) continue;
        std::vector<const Somebody*> there;
        for (const Somebody& one : town)
            if (one.person.id != note.member && one.IsThere(note.made - 1)) there.push_back(&one);
        const auto chance = std::uint32_t(std::hash<std::string>()(note.id));
        const std::int64_t when = note.made + 10 + chance % 45;
        if (there.empty() || when > now) continue;
        lines.push_back({"welcome-" + note.id, there[(chance >> 8) % there.size()]->person.id,
                         Format(Pick("welcome", chance, 0, language), name), when});
    }
}

std::vector<Line> ReadWritten(Database& data, const std::string& team) {
    std::vector<Line> lines;
    for (const Row& row : data.Ask("SELECT id, member, text, made FROM team_lines WHERE team = ? "
                                   "ORDER BY rowid DESC LIMIT 100",
                                   team))
        lines.push_back({row[0].Text(), row[1].Text(), row[2].Text(), row[3].Whole()});
    std::ranges::reverse(lines);
    return lines;
}

std::vector<Line> ReadNotes(Database& data, const std::string& team) {
    std::vector<Line> notes;
    for (const Row& row :
         data.Ask("SELECT rowid, member, joined, made FROM team_notes WHERE team = ? "
                  "ORDER BY rowid DESC LIMIT 50",
                  team))
        notes.push_back({Format("note-{0}", row[0].Whole()), row[1].Text(), "", row[3].Whole(),
                         row[2].Whole() ? "profile-added" : "profile-removed"});
    return notes;
}
}  // namespace

std::vector<Line> LinesOf(Database& data, const std::string& team,
                          const std::vector<Teams::Member>& members, std::size_t language,
                          std::int64_t now) {
    constexpr std::size_t mostLines = 100;
    const std::vector<Line> written = ReadWritten(data, team), notes = ReadNotes(data, team);
    const std::vector<Somebody> town = TownSoFar(members, notes);
    std::vector<Line> lines;
    AddTalk(town, language, now, lines);
    AddAnswers(written, town, language, now, lines);
    AddWelcomes(data, notes, town, language, now, lines);
    // Of one second, what players do comes last: somebody may have read the others already.
    lines.insert(lines.end(), notes.begin(), notes.end());
    lines.insert(lines.end(), written.begin(), written.end());
    std::ranges::stable_sort(lines, {}, &Line::made);
    if (lines.size() > mostLines) lines.erase(lines.begin(), lines.end() - mostLines);
    return lines;
}

int CountPlaying(const std::vector<Teams::Member>& members, std::int64_t now) {
    return int(std::ranges::count_if(TownIn(members),
                                     [now](const Somebody& one) { return IsPlaying(one, now); }));
}

// ---------------------------------------------------------------- lives
// When they come, in seconds since somebody has asked.
static constexpr std::int64_t lifeComes[livesAskedFor] = {45, 12 * minute, 35 * minute, 70 * minute,
                                                          115 * minute};

static std::vector<std::string> HelpersBy(const std::vector<Somebody>& town,
                                          const std::string& asker, std::uint32_t chance,
                                          std::int64_t passed) {
    std::vector<std::string> helpers;
    for (std::size_t i = 0; i < town.size() && int(helpers.size()) < livesAskedFor; ++i) {
        const Person& person = town[(i + chance) % town.size()].person;
        if (passed < lifeComes[helpers.size()]) break;
        if (person.id != asker) helpers.push_back(person.id);
    }
    return helpers;
}

// Each of them about every second day that they play, for as long as it takes to get all.
std::vector<Asking> AskingForLives(const std::vector<Teams::Member>& members, std::int64_t now) {
    constexpr std::int64_t openFor = 3 * 60 * minute;
    const std::vector<Somebody> town = TownIn(members);
    std::vector<Asking> all;
    for (const Teams::Member& member : members) {
        const auto person = Teams::PersonWith(member.profile.Id);
        if (!person) continue;
        const std::int64_t today = now / day;
        const auto sitting = SittingOn(*person, today);
        if (!sitting || (today + person->seed) % 2 || sitting->ends < member.since) continue;
        const std::int64_t made = (sitting->begins + sitting->ends) / 2;
        if (made > now || now - made > openFor) continue;
        all.push_back({Format("lives-{0}-{1}", person->id, today), member,
                       HelpersBy(town, person->id, Draw(person->seed, today), now - made), made});
    }
    return all;
}

void DeliverLives(Database& data, const std::string& profile, std::int64_t now) {
    constexpr int lives = 0;  // the kind of help
    for (const Row& help : data.Ask("SELECT id, team, made FROM team_helps WHERE member = ? AND "
                                    "kind = ? AND claimed = 0",
                                    profile, lives)) {
        const std::string id = help[0].Text();
        const auto team = Teams::Find(data, help[1].Text(), now);
        if (!team) continue;
        const auto helpers =
            HelpersBy(TownIn(Teams::MembersOf(data, *team, now)), profile,
                      std::uint32_t(std::hash<std::string>()(id)), now - help[2].Whole());
        for (const std::string& helper : helpers) {
            const auto count = data.Ask(
                "SELECT count(*), sum(member = ?) FROM team_helpers WHERE "
                "help = ?",
                helper, id)[0];
            if (count[0].Whole() >= livesAskedFor) break;
            if (count[1].Whole()) continue;
            data.Do("INSERT INTO team_helpers VALUES (?, ?, ?, 1)", id, helper, now);
            data.Do("INSERT INTO inbox (id, profile, type, person) VALUES (?, ?, 'life', ?)",
                    NewGuid(), profile, Teams::PersonWith(helper)->seed);
        }
    }
}
}  // namespace TeamTalk
