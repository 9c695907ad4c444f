#include "CalendarFile.h"

#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"
#include "foundation/time/date_helper.h"

#include <climits>
#include <set>
#include <stdexcept>

// ---------------------------------------------------------------- times
static constexpr std::string_view momentPattern = "yyyy-MM-dd HH:mm";

bool FromText(std::string_view text, CalendarMoment& moment) {
    const auto date = ParseDate(text, momentPattern);
    if (date) moment.seconds = std::int64_t(DateTimeExtensions::ToUtcEpoch(*date));
    return date.has_value();
}
std::string ToText(const CalendarMoment& moment) {
    return ToText(DateHelper::GetDateTimeFromUnixTimestamp(moment.seconds), momentPattern);
}

static int SecondsIn(char unit) {
    switch (unit) {
        case 'd': return 86400;
        case 'h': return 3600;
        case 'm': return 60;
        case 's': return 1;
        default: return 0;
    }
}

bool FromText(std::string_view text, CalendarSpan& span) {
    std::int64_t seconds = 0;
    for (const std::string_view part : Split(text, ' ')) {
        const int unit = part.empty() ? 0 : SecondsIn(part.back());
        const auto count = ReadNumber<int>(part.substr(0, part.size() - !part.empty()));
        if (!unit || !count || *count < 1) return false;
        seconds += std::int64_t(*count) * unit;
    }
    if (seconds > INT_MAX) return false;
    span.seconds = seconds;
    return true;
}
std::string ToText(const CalendarSpan& span) { return Format("{0}s", span.seconds); }

// ---------------------------------------------------------------- files
void CalendarFile::Members(MemberList& m) {
    m("first", first);
    m("every", every);
    m("lasts", lasts);
    m("maxDuration", maxDuration);
    m("minDuration", minDuration);
    m("knownFor", knownFor);
    m("metaVersion", metaVersion);
    m("runs", runs);
}

static std::string FindScheduleError(const CalendarFile& file) {
    if (!file.first.seconds) return "\"first\" is missing";
    if (file.every.seconds && !file.lasts.seconds)
        return "\"every\" needs \"lasts\", because a run that never ends can't be repeated";
    if (file.every.seconds && file.lasts.seconds > file.every.seconds)
        return "\"lasts\" must not be longer than \"every\", or two runs would be on at once";
    for (const Json& metaData : file.runs)
        if (metaData.Is() != Json::Kind::Table) return "each of the \"runs\" must be a table";
    return "";
}

std::expected<CalendarFile, std::string> CalendarFile::Read(std::string_view text) {
    const auto parsed = JsonText::Parse(text, JsonText::Content);
    if (!parsed) return std::unexpected(parsed.error());
    CalendarFile file;
    std::vector<std::string> problems;
    parsed->Top().Read(memberType<CalendarFile>, &file, problems);
    if (problems.empty())
        if (std::string fault = FindScheduleError(file); !fault.empty())
            problems.push_back(std::move(fault));
    if (!problems.empty()) return std::unexpected(problems.front());
    return file;
}

std::string CalendarFile::FindError(std::string_view text) {
    const auto file = Read(text);
    return file ? "" : file.error();
}

// ---------------------------------------------------------------- runs
CalendarRun CalendarFile::Run(std::int64_t number) const {
    const std::int64_t start = first.seconds + (number - 1) * every.seconds;
    return {
        .id = Format("{0}-{1}", name, number),
        .start = start,
        .end = lasts.seconds ? start + lasts.seconds : 0,
        .minDuration = int(minDuration.seconds),
        .metaData = runs.empty() ? Json::Table({}) : runs[std::size_t(number - 1) % runs.size()]};
}

std::optional<CalendarRun> CalendarFile::RunWithId(std::string_view id) const {
    if (!id.starts_with(name + "-")) return {};
    const int number = ReadNumber<int>(id.substr(name.size() + 1)).value_or(0);
    if (number < 1 || (number > 1 && !every.seconds)) return {};
    return Run(number);
}

std::optional<CalendarRun> CalendarFile::RunAt(std::int64_t now) const {
    if (now < first.seconds) return {};
    CalendarRun run = Run(every.seconds ? (now - first.seconds) / every.seconds + 1 : 1);
    return run.IsOn(now) ? std::optional(std::move(run)) : std::nullopt;
}

std::optional<CalendarRun> CalendarFile::NextRun(std::int64_t now) const {
    if (now < first.seconds) return Run(1);
    if (!every.seconds) return {};
    return Run((now - first.seconds) / every.seconds + 2);
}

// ---------------------------------------------------------------- the folder
std::vector<CalendarFile> ReadCalendar(const std::string& folder) {
    std::vector<CalendarFile> files;
    const auto add = [&](const std::string& below, std::string type) {
        using enum FileSystem::SearchOption;
        for (const std::string& found : FileSystem::EnumerateFiles(
                 folder + below, "*.json", FileSystem::PathMode::NameOnly, TopDirectoryOnly)) {
            const std::string path = folder + below + "/" + found;
            const auto text = FileSystem::ReadAllText(path);
            auto file = text ? CalendarFile::Read(*text) : std::unexpected(text.error());
            if (!file) throw std::runtime_error(Format("{0}: {1}", path, file.error()));
            file->name = found.substr(0, found.size() - std::string_view(".json").size());
            file->allowsSeveralRuns = !type.empty();
            file->type = type.empty() ? file->name : type;
            files.push_back(std::move(*file));
        }
    };
    add("", "");
    for (const std::string& type :
         FileSystem::EnumerateDirectories(folder, "*", FileSystem::PathMode::NameOnly))
        add("/" + type, type);
    std::set<std::string> names;  // must be unique, because the ids of runs begin with them
    for (const CalendarFile& file : files)
        if (!names.insert(file.name).second)
            throw std::runtime_error(
                Format("{0}/{1}.json: another file has the same name", folder, file.Path()));
    return files;
}
