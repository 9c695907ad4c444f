#include "People.h"

#include "cloud/names/FirstNames.h"
#include "engine/files/roots.h"
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/random/noise.h"
#include "foundation/records/json_text.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <iterator>
#include <vector>

namespace {
// ---------------------------------------------------------------- who they are
// The faces that suit names with this mark, "f" or "m". Only reads their ids, because the pictures
// belong to the game's main thread.
std::vector<std::string> ReadFaces(std::string_view mark) {
    const std::string text = ValueOrThrow(
        FileSystem::ReadAllText(fileRoots.content + "/ProfileAvatars/AvatarSpriteContainer.json"));
    const JsonText document = ValueOrThrow(JsonText::Parse(text, JsonText::Content));
    std::vector<std::string> faces;
    const auto add = [&](const auto&, JsonText::Entry avatar) {
        if (CanCombineGenders(mark, avatar.Find("mark").Text()))
            faces.push_back(avatar.Find("id").Text());
    };
    add("", document.Top().Find("defaultAvatarSprite"));
    document.Top().Find("avatarSprites").Each(add);
    return faces;
}

const std::vector<std::string>& FacesFor(std::string_view mark) {
    static const std::vector<std::string> women = ReadFaces("f"), men = ReadFaces("m");
    return mark == "m" ? men : women;
}

// Only countries with about the same time of day, because the hours below are the same for
// everybody.
constexpr const char* countries[] = {"GB", "IE", "PT", "ES", "FR", "BE", "NL",
                                     "DE", "DK", "NO", "SE", "PL", "IT"};

// Traits that are drawn at random for each person. In place of a trait, Draw also accepts a day,
// counted since 1970. If you change the order of the traits, or the length of a list from which
// they are drawn (even names.txt and the list of faces), people who are already in players' teams
// get other names, faces or levels.
enum Trait : std::uint32_t { FaceTrait, CountryTrait, LevelTrait, HabitTrait, KeennessTrait };

// Applies the noise twice, because after the first time consecutive seeds are still too much alike.
std::uint32_t Draw(std::uint32_t seed, std::uint32_t what) {
    return NoiseRNGMath::Value(NoiseRNGMath::Value(what, seed), seed);
}

template <class List> const auto& DrawFrom(const List& list, std::uint32_t seed, Trait what) {
    return list[Draw(seed, what) % std::size(list)];
}

const FirstName& NameAt(std::uint32_t seed) {
    // The number of names mustn't be a multiple of this, otherwise only a few of them are used.
    constexpr std::uint64_t stride = 73;
    return AllFirstNames()[seed * stride % AllFirstNames().size()];
}

// Groups begin at a multiple of 100. Within a group, people take turns with the faces that suit
// them, so that few look alike.
std::string FaceAt(std::uint32_t seed) {
    constexpr std::uint32_t largestGroup = 100;
    const std::uint32_t first = seed - seed % largestGroup;
    const std::string_view mark = NameAt(seed).gender;
    std::uint32_t turn = Draw(first, FaceTrait);
    for (std::uint32_t other = first; other < seed; ++other) turn += NameAt(other).gender == mark;
    return FacesFor(mark)[turn % FacesFor(mark).size()];
}

// ---------------------------------------------------------------- when they play
constexpr std::int64_t secondsPerHour = 3600, secondsPerDay = 24 * secondsPerHour,
                       secondsPerLevel = 240;

struct PlayHabit {
    int begins, ends;  // the hours of the day between which they play, once
    int maxLevels;     // in a day; less than 15 an hour, because each takes 4 minutes
    bool playsOnlyOnSundays = false;
};
constexpr PlayHabit habits[] = {
    {6, 9, 8}, {12, 14, 10}, {17, 22, 20}, {18, 23, 14}, {0, 4, 16}, {10, 19, 40, true},
};

bool IsSunday(std::int64_t day) { return day % 7 == 3; }  // 1 January 1970 was a Thursday

std::optional<PlayTime> ComputePlayTime(std::uint32_t seed, std::int64_t day) {
    const PlayHabit& habit = DrawFrom(habits, seed, HabitTrait);
    if (habit.playsOnlyOnSundays && !IsSunday(day)) return {};
    const std::uint32_t today = Draw(seed, std::uint32_t(day)),
                        most = habit.maxLevels / 2 +
                               Draw(seed, KeennessTrait) % std::uint32_t(habit.maxLevels / 2 + 1);
    const std::int64_t won = today % (most + 1),
                       spare = (habit.ends - habit.begins) * secondsPerHour - won * secondsPerLevel,
                       begins = day * secondsPerDay + habit.begins * secondsPerHour +
                                (today >> 8) % spare;
    return won ? std::optional(PlayTime{begins, begins + won * secondsPerLevel}) : std::nullopt;
}

// How many levels the person has won on that day before that moment.
std::int64_t WonOnDay(std::uint32_t seed, std::int64_t day, std::int64_t moment) {
    const auto sitting = ComputePlayTime(seed, day);
    return sitting ? std::clamp<std::int64_t>((moment - sitting->begins) / secondsPerLevel, 0,
                                              (sitting->ends - sitting->begins) / secondsPerLevel)
                   : 0;
}
}  // namespace

Person PersonAt(std::uint32_t seed) {
    constexpr std::uint32_t highestLevel = 80;
    // Takes the lower of two random numbers, so that more people are near the beginning.
    const std::uint32_t level = Draw(seed, LevelTrait);
    return {.seed = seed,
            .id = Format("person-{0}", seed),
            .name = std::string(NameAt(seed).name),
            .avatar = FaceAt(seed),
            .country = DrawFrom(countries, seed, CountryTrait),
            .level = 1 + int(std::min(level % highestLevel, (level >> 12) % highestLevel))};
}

std::string OtherFace(const Person& person, const std::vector<std::string>& taken) {
    const std::vector<std::string>& all = FacesFor(NameAt(person.seed).gender);
    const auto free =
        std::ranges::find_if(all, [&](const std::string& face) { return !Contains(taken, face); });
    return free == all.end() ? person.avatar : *free;
}

std::optional<PlayTime> FindPlayTime(const Person& person, std::int64_t day) {
    return ComputePlayTime(person.seed, day);
}

int CountWonLevels(const Person& person, std::int64_t from, std::int64_t until) {
    std::int64_t won = 0;
    if (from < until)
        for (std::int64_t day = from / secondsPerDay; day <= until / secondsPerDay; ++day)
            won += WonOnDay(person.seed, day, until) - WonOnDay(person.seed, day, from);
    return int(won);
}
