#include "TeamTalk.h"

#include "KnownPlayers.h"
#include "Remarks.h"
#include "Words.h"
#include "engine/files/roots.h"
#include "engine/text/normalized_names.h"
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/random/guid.h"
#include "foundation/random/noise.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <limits>
#include <map>
#include <optional>
#include <ranges>

namespace TeamTalk {
namespace {
constexpr std::int64_t minute = 60, day = 24 * 60 * minute;
constexpr int historyDays = 9;  // how far back unprompted remarks go; none is repeated in that time
constexpr int minHelloDelay = 4, helloDelayRange = 6;  // seconds after somebody has joined

// ---------------------------------------------------------------- the lines
// talk.txt must have every occasion that is asked for here; otherwise the service crashes.
const Remarks& RemarksFor(std::string_view occasion) {
    static const auto all =
        ReadRemarks(ValueOrThrow(FileSystem::ReadAllText(fileRoots.content + "/Service/talk.txt")));
    return all.find(occasion)->second;
}

// Returns different lines for consecutive numbers. Each round begins one line further on, so that a
// team that only gets every fourth number also sees all lines in time.
const std::string& LineFor(std::string_view occasion, std::int64_t number, std::size_t language) {
    const Remarks& remarks = RemarksFor(occasion);
    const std::size_t place = std::size_t(number) + std::size_t(number) / remarks.size();
    return remarks[place % remarks.size()].text[language];
}

// The remarks that made-up players make unprompted. Their subjects take turns.
const Remarks& UnpromptedRemarks() {
    static const Remarks all = [] {
        std::multimap<std::size_t, Remark> mixed;
        for (const char* const subject : {"day", "won", "weather", "gulls", "fabric", "town"})
            for (const Remark& one : RemarksFor(subject))
                mixed.emplace(&one - RemarksFor(subject).data(), one);
        const auto inOrder = std::views::values(mixed);
        return Remarks(inOrder.begin(), inOrder.end());
    }();
    return all;
}

std::uint32_t Draw(std::uint32_t seed, std::int64_t what) {
    return NoiseRNGMath::Value(std::uint32_t(what), NoiseRNGMath::Value(seed, 66));
}

std::uint32_t HashId(const std::string& id) { return std::uint32_t(std::hash<std::string>()(id)); }

// ---------------------------------------------------------------- who is in the team
bool HasJoined(const Line& note) { return note.trigger == std::string_view("profile-added"); }

struct MadeUpMember {
    Person person;
    std::int64_t since, until = std::numeric_limits<std::int64_t>::max();
    bool IsMemberAt(std::int64_t when) const { return since <= when && when < until; }
};
std::vector<MadeUpMember> FindMadeUpMembers(const std::vector<Teams::Member>& members) {
    std::vector<MadeUpMember> town;
    for (const Teams::Member& member : members)
        if (const auto person = Teams::FindPerson(member.profile.Id))
            town.push_back({*person, member.since});
    return town;
}

// Includes people who have left, so that their remarks stay, and so that answers keep their
// authors.
std::vector<MadeUpMember> MembersSoFar(const std::vector<Teams::Member>& members,
                                       const std::vector<Line>& notes) {
    std::vector<MadeUpMember> town = FindMadeUpMembers(members);
    std::map<std::string, std::int64_t> came;
    for (const Line& note : notes) {
        const auto person = Teams::FindPerson(note.member);
        if (person && HasJoined(note))
            came[note.member] = note.createdAt;
        else if (person && came.contains(note.member))
            town.push_back({*person, came[note.member], note.createdAt});
    }
    std::ranges::sort(
        town, {}, [](const MadeUpMember& one) { return std::pair(one.since, one.person.seed); });
    return town;
}

// New members count as playing for a few minutes after they have joined.
bool IsPlaying(const MadeUpMember& one, std::int64_t when) {
    constexpr std::int64_t newcomersStay = 10 * minute;
    if (!one.IsMemberAt(when)) return false;
    const auto sitting = FindPlayTime(one.person, when / day);
    return when < one.since + newcomersStay ||
           (sitting && sitting->begins <= when && when < sitting->ends);
}

// ---------------------------------------------------------------- answers
struct Reader {
    const Person* person;
    std::int64_t when;
};

// Returns a person who is playing when the line is written, otherwise the next one to join or to
// start playing. New members say hello first.
std::optional<Reader> FirstReaderOf(const Line& line, const std::vector<MadeUpMember>& town,
                                    std::uint32_t chance) {
    std::vector<Reader> there;
    std::optional<Reader> next;
    for (const MadeUpMember& one : town) {
        if (one.person.id == line.member) continue;
        const std::int64_t hasGreeted = one.since + minHelloDelay + helloDelayRange;
        if (IsPlaying(one, line.createdAt))
            there.push_back({&one.person, std::max(line.createdAt, hasGreeted)});
        const auto mayBe = [&](std::int64_t when) {
            if (when > line.createdAt && one.IsMemberAt(when) && (!next || when < next->when))
                next = {&one.person, when};
        };
        mayBe(hasGreeted);
        for (const std::int64_t today : {line.createdAt / day, line.createdAt / day + 1})
            if (const auto sitting = FindPlayTime(one.person, today))
                mayBe(std::max(sitting->begins, hasGreeted));
    }
    return there.empty() ? next : there[chance % there.size()];
}

// Returns when the answer arrives. Not set if nobody reads the line.
std::optional<std::int64_t> AddAnswer(const Line& line, const std::string& text,
                                      const std::vector<MadeUpMember>& town, std::int64_t now,
                                      std::vector<Line>& lines) {
    const std::uint32_t chance = HashId(line.id);
    const auto reader = FirstReaderOf(line, town, chance);
    if (!reader) return {};
    const std::int64_t when = reader->when + 5 + (chance >> 8) % 36;
    if (when <= now) lines.push_back({"answer-" + line.id, reader->person->id, text, when});
    return when;
}

// Greetings, here and in IsGreeting, must be written as NormalizeName returns them.
const std::vector<std::string_view>& Greetings() {
    static const std::vector<std::string_view> all = Split(
        "hello|hi|hey|hiya|howdy|ahoy|ahoi|greetings|good day|good morning|good evening|good "
        "afternoon|"
        "hallo|hallöchen|moin|servus|grüezi|grüss gott|guten morgen|guten tag|guten abend|"
        "olá|ola|oi|oie|bom dia|boa tarde|boa noite|e aí|hola|bonjour|salut|ciao|"
        "こんにちは|こんにちわ|おはよう|こんばんは|はじめまして|初めまして|ハロー|やっほー|"
        "你好|您好|大家好|各位好|早上好|下午好|晚上好|早安|嗨|哈喽",
        '|');
    return all;
}

}  // namespace

// Some words are only greetings at the beginning of a line.
bool IsGreeting(std::string_view text) {
    constexpr std::string_view beginnings[] = {"morning", "evening", "afternoon",
                                               "tag",     "やあ",    "どうも"};
    const auto greets = [&](std::string_view word) { return HasWord(text, word); };
    return std::ranges::any_of(Greetings(), greets) ||
           std::ranges::any_of(beginnings, [&](std::string_view word) {
               return text.starts_with(word) && greets(word);
           });
}

namespace {
// "Hello?" isn't a question.
bool IsQuestion(std::string_view text) {
    constexpr std::string_view asking[] = {"か", "吗", "呢"};
    return (text.contains('?') || Contains(asking, LastLetterOf(text))) &&
           std::ranges::none_of(Greetings(), [&](std::string_view word) {
               return text.starts_with(word) && !HasLetterOrDigit(text.substr(word.size()));
           });
}

// Answers a player's first line of the day, whatever it says. Later ones are answered if they are
// questions or greetings, unless somebody has just answered.
void AddAnswers(const std::vector<Line>& written, const std::vector<MadeUpMember>& town,
                std::size_t language, std::int64_t now, std::vector<Line>& lines) {
    constexpr int linesBetween = 3;
    constexpr std::int64_t talkLasts = 10 * minute;
    const Line* answered = nullptr;
    std::int64_t answer = 0;
    for (const Line& line : written) {
        const std::string text = NormalizeName(line.text);
        const bool asks = IsQuestion(text), goesOn = answered && &line - answered <= linesBetween &&
                                                     line.createdAt < answer + talkLasts;
        if (!line.isFirstOfDay && (goesOn || (!asks && !IsGreeting(text)))) continue;
        const std::string& reply = LineFor(asks ? "answer" : "greeting", line.number, language);
        if (const auto when = AddAnswer(line, reply, town, now, lines)) {
            answered = &line;
            answer = *when;
        }
    }
}

// ---------------------------------------------------------------- what they say unprompted
std::optional<std::int64_t> FindRemarkTime(const Person& person, std::int64_t today) {
    const std::uint32_t mood = Draw(person.seed, today);
    const auto sitting = FindPlayTime(person, today);
    if (!sitting || mood % 2) return {};
    return sitting->begins + (mood >> 4) % (sitting->ends - sitting->begins);
}

// A team goes through all remarks, but says so few each day that none is repeated for more than a
// week. New members are last in the order, and those who leave count until the end of the day.
// Otherwise lines that players have already read would change.
void AddTalk(const std::string& team, const std::vector<MadeUpMember>& town, std::size_t language,
             std::int64_t now, std::vector<Line>& lines) {
    const Remarks& talk = UnpromptedRemarks();
    const std::int64_t first = HashId(team),
                       linesOfADay = std::int64_t(talk.size() - 1) / historyDays;
    for (std::int64_t today = now / day - historyDays + 1; today <= now / day; ++today) {
        std::int64_t said = 0;
        for (const MadeUpMember& one : town) {
            const auto when = FindRemarkTime(one.person, today);
            if (!when || *when < one.since || one.until <= today * day) continue;
            if (said == linesOfADay) break;
            const std::int64_t number = first + today * linesOfADay + said++;
            if (*when >= one.until || *when > now) continue;
            const Remark& remark = talk[std::size_t(number) % talk.size()];
            const Line line{Format("{0}-{1}", one.person.id, today), one.person.id,
                            remark.text[language], *when};
            if (remark.answer) AddAnswer(line, (*remark.answer)[language], town, now, lines);
            lines.push_back(line);
        }
    }
}

// ---------------------------------------------------------------- when somebody joins
std::string NameOf(Database& data, const std::string& id) {
    if (const auto person = Teams::FindPerson(id)) return person->name;
    const auto player = FindPlayerProfile(data, id);
    return player ? player->UserName : "";
}

// New made-up players say hello, and a member who was there before welcomes everybody who joins.
void AddWelcomes(Database& data, const std::vector<Line>& notes,
                 const std::vector<MadeUpMember>& town, std::size_t language, std::int64_t now,
                 std::vector<Line>& lines) {
    for (const Line& note : notes) {
        const std::string name = HasJoined(note) ? NameOf(data, note.member) : "";
        if (name.empty()) continue;
        const std::uint32_t chance = HashId(note.id);
        const auto say = [&](const char* what, const std::string& who, std::string text,
                             std::int64_t when) {
            if (when <= now) lines.push_back({what + note.id, who, std::move(text), when});
        };
        if (Teams::FindPerson(note.member))
            say("hello-", note.member, LineFor("hello", note.number, language),
                note.createdAt + minHelloDelay + chance % helloDelayRange);
        std::vector<const MadeUpMember*> there;
        for (const MadeUpMember& one : town)
            if (one.person.id != note.member && one.IsMemberAt(note.createdAt - 1))
                there.push_back(&one);
        if (!there.empty())
            say("welcome-", there[(chance >> 8) % there.size()]->person.id,
                Format(LineFor("welcome", note.number, language), name),
                note.createdAt + 10 + chance % 45);
    }
}

// Each day, the team's made-up members thank players for the first life that they get.
void AddThanks(Database& data, const std::vector<MadeUpMember>& town, std::size_t language,
               std::int64_t now, std::vector<Line>& lines) {
    constexpr std::size_t start = std::string_view("lives-").size();
    std::int64_t latest = 0;
    for (const Row& row : data.Query("SELECT help, made FROM team_helpers WHERE help LIKE "
                                     "'lives-person-%' AND made >= ? ORDER BY made",
                                     (now / day - historyDays + 1) * day)) {
        const std::string help = row[0].Text(), asker = help.substr(start, help.rfind('-') - start);
        const std::int64_t today = row[1].Integer() / day,
                           when = row[1].Integer() + 8 + HashId(help) % 20;
        if (today == latest || when > now ||
            std::ranges::none_of(town, [&](const auto& one) { return one.person.id == asker; }))
            continue;
        latest = today;
        lines.push_back({"thanks-" + help, asker, LineFor("thanks", today, language), when});
    }
}

std::vector<Line> ReadPlayerLines(Database& data, const std::string& team) {
    std::vector<Line> lines;
    for (const Row& row :
         data.Query("SELECT id, member, text, made, rowid, row_number() OVER (PARTITION BY member, "
                    "made / ? ORDER BY rowid) FROM team_lines WHERE team = ? ORDER BY rowid DESC "
                    "LIMIT 100",
                    day, team))
        lines.push_back({row[0].Text(), row[1].Text(), row[2].Text(), row[3].Integer(), nullptr,
                         row[4].Integer(),
                         row[5].Integer() == 1 && !Teams::FindPerson(row[1].Text())});
    std::ranges::reverse(lines);
    return lines;
}

std::vector<Line> ReadNotes(Database& data, const std::string& team) {
    std::vector<Line> notes;
    for (const Row& row :
         data.Query("SELECT rowid, member, joined, made FROM team_notes WHERE team = ? "
                    "ORDER BY rowid DESC LIMIT 50",
                    team))
        notes.push_back({Format("note-{0}", row[0].Integer()), row[1].Text(), "", row[3].Integer(),
                         row[2].Integer() ? "profile-added" : "profile-removed", row[0].Integer()});
    std::ranges::reverse(notes);
    return notes;
}
}  // namespace

std::vector<Line> LinesOf(Database& data, const std::string& team,
                          const std::vector<Teams::Member>& members, std::size_t language,
                          std::int64_t now) {
    constexpr std::size_t mostLines = 100;
    const std::vector<Line> written = ReadPlayerLines(data, team), notes = ReadNotes(data, team);
    const std::vector<MadeUpMember> town = MembersSoFar(members, notes);
    std::vector<Line> lines;
    AddTalk(team, town, language, now, lines);
    AddAnswers(written, town, language, now, lines);
    AddWelcomes(data, notes, town, language, now, lines);
    AddThanks(data, town, language, now, lines);
    // Puts what players have done after computed lines of the same second, because somebody may
    // already have read those.
    lines.insert(lines.end(), notes.begin(), notes.end());
    lines.insert(lines.end(), written.begin(), written.end());
    std::ranges::stable_sort(lines, {}, &Line::createdAt);
    if (lines.size() > mostLines) lines.erase(lines.begin(), lines.end() - mostLines);
    return lines;
}

int CountPlaying(const std::vector<Teams::Member>& members, std::int64_t now) {
    return int(std::ranges::count_if(FindMadeUpMembers(members), [now](const MadeUpMember& one) {
        return IsPlaying(one, now);
    }));
}

// ---------------------------------------------------------------- lives
// When the lives arrive, in seconds after somebody has asked. Must be less than "Request Cooldown
// Duration" in the section "Teams" of the configuration. After that time, players can ask again,
// and the new request deletes the old one, with all lives that haven't arrived yet.
static constexpr std::int64_t lifeDelays[livesPerRequest] = {45, 12 * minute, 35 * minute,
                                                             70 * minute, 115 * minute};

static std::vector<std::string> FindHelpers(const std::vector<MadeUpMember>& town,
                                            const std::string& asker, std::uint32_t chance,
                                            std::int64_t passed) {
    std::vector<std::string> helpers;
    for (std::size_t i = 0; i < town.size() && int(helpers.size()) < livesPerRequest; ++i) {
        const Person& person = town[(i + chance) % town.size()].person;
        if (passed < lifeDelays[helpers.size()]) break;
        if (person.id != asker) helpers.push_back(person.id);
    }
    return helpers;
}

// Each made-up player asks for lives every second day, provided they play on that day. The request
// stays open long enough to get all lives.
std::vector<LivesRequest> FindLivesRequests(const std::vector<Teams::Member>& members,
                                            std::int64_t now) {
    constexpr std::int64_t openFor = 3 * 60 * minute;
    const std::vector<MadeUpMember> town = FindMadeUpMembers(members);
    std::vector<LivesRequest> all;
    for (const Teams::Member& member : members) {
        const auto person = Teams::FindPerson(member.profile.Id);
        if (!person) continue;
        const std::int64_t today = now / day;
        const auto sitting = FindPlayTime(*person, today);
        if (!sitting || (today + person->seed) % 2 || sitting->ends < member.since) continue;
        const std::int64_t made = (sitting->begins + sitting->ends) / 2;
        if (made > now || now - made > openFor) continue;
        all.push_back({Format("lives-{0}-{1}", person->id, today), member,
                       FindHelpers(town, person->id, Draw(person->seed, today), now - made), made});
    }
    return all;
}

void DeliverLives(Database& data, const std::string& profile, std::int64_t now) {
    for (const Row& help : data.Query("SELECT id, team, made FROM team_helps WHERE member = ? AND "
                                      "kind = ? AND claimed = 0",
                                      profile, int(HelpKind::Lives))) {
        const std::string id = help[0].Text();
        const auto team = Teams::Find(data, help[1].Text(), now);
        if (!team) continue;
        const auto helpers =
            FindHelpers(FindMadeUpMembers(Teams::MembersOf(data, *team, now)), profile,
                        std::uint32_t(std::hash<std::string>()(id)), now - help[2].Integer());
        for (const std::string& helper : helpers) {
            const auto count = data.Query(
                "SELECT count(*), sum(member = ?) FROM team_helpers WHERE "
                "help = ?",
                helper, id)[0];
            if (count[0].Integer() >= livesPerRequest) break;
            if (count[1].Integer()) continue;
            data.Execute("INSERT INTO team_helpers VALUES (?, ?, ?, 1)", id, helper, now);
            data.Execute("INSERT INTO inbox (id, profile, type, person) VALUES (?, ?, 'life', ?)",
                         NewGuid(), profile, Teams::FindPerson(helper)->seed);
        }
    }
}
}  // namespace TeamTalk
