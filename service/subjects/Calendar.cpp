// The calendar of live features: runs from content/Service/Calendar/, and those that commands have
// begun.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/FeatureRecords.h"
#include "engine/files/roots.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "foundation/time/date_helper.h"
#include "service/CalendarFile.h"
#include "service/Page.h"
#include "service/Subject.h"

#include <algorithm>

namespace {
// This sets how far ahead games hear of a feature's next run, the default reach of the Calendar
// command, and the width of the page's chart.
constexpr int shownDays = 28;
constexpr std::int64_t secondsOfDay = 86400;
// The start of features that only commands begin.
constexpr std::int64_t startsByCommandOnly = std::int64_t(1) << 40;

// ---------------------------------------------------------------- the runs of a feature
std::vector<CalendarRun> BegunRuns(const CalendarFile& file, Database& data) {
    // Row order decides which run wins. The latest start comes first, and for two runs begun in
    // the same second the rowid puts the later insert first. Metadata that can't be decoded
    // becomes an empty Json, so the run itself is still listed.
    std::vector<CalendarRun> runs;
    for (const Row& row : data.Query("SELECT id, start, end, meta FROM begun_runs WHERE path = ? "
                                     "ORDER BY start DESC, rowid DESC",
                                     file.Path()))
        runs.push_back({.id = row[0].Text(),
                        .start = row[1].Integer(),
                        .end = row[2].Integer(),
                        .metaData = JsonSerializer::Decode<Json>(row[3].Text()).value_or(Json())});
    return runs;
}

// Cancelling is a note of the run's id and not a deletion, so it works alike for runs in the table
// and for runs that come from the calendar's files.
bool IsCancelled(const CalendarRun& run, Database& data) {
    return !data.Query("SELECT 1 FROM cancelled_runs WHERE id = ?", run.id).empty();
}

// Runs that commands have begun are first in the list. If only one run may be on at a time, the
// first one wins.
std::vector<CalendarRun> ActiveRunsOf(const CalendarFile& file, std::int64_t now, Database& data) {
    // BegunRuns also returns runs that have ended, so the filter below has to check the time as
    // well as the cancellations. Appending the calendar's run last is what gives begun runs their
    // precedence.
    std::vector<CalendarRun> runs = BegunRuns(file, data);
    if (auto run = file.RunAt(now)) runs.push_back(std::move(*run));
    std::erase_if(runs, [&](const auto& run) { return !run.IsOn(now) || IsCancelled(run, data); });
    return runs;
}

// Runs that are no longer in the calendar count as cancelled.
std::optional<CalendarRun> FindRun(const CalendarFile& file, std::string_view id, Database& data) {
    // Begun runs are searched first, and the file is asked only if none has this id. The result is
    // empty both for an id that this feature doesn't know and for a cancelled run.
    const auto begun = BegunRuns(file, data);
    const auto found = std::ranges::find(begun, id, &CalendarRun::id);
    auto run = found == begun.end() ? file.RunWithId(id) : std::optional(*found);
    return run && !IsCancelled(*run, data) ? run : std::nullopt;
}

// ---------------------------------------------------------------- answers to games
class FeatureLists {
public:
    // Keeps references to both arguments, so they must outlive the object. The time is copied
    // once, so that every file in an answer is judged at the same moment.
    FeatureLists(const FeaturesGetParameters& asked, const Caller& caller)
        : asked_(asked), caller_(caller), now_(caller.now), data_(caller.data) {}

    // The order of the three steps matters, because the private Add keeps the first run it gets:
    // runs the game says it is in, then those that are on, then the next one. The ids in Running
    // don't say which feature they belong to, so each file is asked for each id.
    void Add(const CalendarFile& file) {
        for (const std::string& id : asked_.Running.value_or(std::vector<std::string>()))
            if (const auto run = FindRun(file, id, data_)) Add(file, *run);
        // A run whose id the file doesn't know was begun by a command. It is added even if the
        // game has turned the calendar off or the device is too new, and those two conditions hold
        // back only the calendar's own runs.
        for (const CalendarRun& run : ActiveRunsOf(file, now_, data_))
            if (StartsAutomatically(file) || !file.RunWithId(run.id)) Add(file, run);
        // The next run is announced if it starts at most 28 * 86400 = 2419200 seconds from now,
        // with the limit itself included.
        const auto next = file.NextRun(now_);
        if (StartsAutomatically(file) && next && next->start <= now_ + shownDays * secondsOfDay &&
            !IsCancelled(*next, data_))
            Add(file, *next);
    }

    // Moves the lists out, so it can only be called on an object that is given up, after the last
    // Add.
    FeaturesGetResult Result() && {
        return {.Upcoming = std::move(upcoming_),
                .Available = std::move(available_),
                .Unavailable = std::move(unavailable_),
                .Unsupported = std::move(unsupported_)};
    }

private:
    using List = std::vector<FeatureDTO>;

    // False if the game has turned the calendar off, as games run by commands do, or if the device
    // is too new for this feature.
    bool StartsAutomatically(const CalendarFile& file) const {
        // A missing parameter counts as on, and so does any text other than "off".
        const Json* const calendar = asked_.TargetingParameters.Find("calendar");
        return (!calendar || calendar->Text() != "off") && IsKnownFor(file.knownFor.seconds);
    }

    bool IsKnownFor(std::int64_t seconds) const {
        // A feature without a minimum age needs no device, so this comes before the query. With a
        // minimum, a device that isn't in the table fails. For example, a minimum of 259200
        // seconds holds the feature back until three days after the device's first time.
        if (seconds == 0) return true;
        const auto device = data_.Query("SELECT first FROM devices WHERE id = ?", caller_.device);
        return !device.empty() && caller_.SecondsSince(device[0][0].Integer()) >= seconds;
    }

    bool Accepts(const CalendarFile& file) const {
        // The game names the highest metadata version it can read for each type. A file with
        // version 3 is accepted by a game that names 3 or 4, but not by one that names 2 or leaves
        // the type out. Without any such table nothing is accepted.
        if (!asked_.AcceptedVersions) return false;
        const auto version = asked_.AcceptedVersions->find(file.type);
        return version != asked_.AcceptedVersions->end() && version->second >= file.metaVersion;
    }

    // The same run can arrive twice, for example as one the game is in and as one that is on now.
    // The search through all four lists keeps each id in one list at most.
    void Add(const CalendarFile& file, const CalendarRun& run) {
        for (const List* const list : {&upcoming_, &available_, &unavailable_, &unsupported_})
            if (Contains(*list, run.id, &FeatureDTO::Id)) return;
        // The order of these tests decides the list. A run that is over goes to unavailable_ even
        // if the game can't read its metadata, and one with unreadable metadata goes to
        // unsupported_ whether or not it has begun. Only then does the start separate upcoming_
        // from available_.
        List& list = run.IsOver(now_)      ? unavailable_
                     : !Accepts(file)      ? unsupported_
                     : !run.HasBegun(now_) ? upcoming_
                                           : available_;
        // If a game gets two runs of a type that allows only one, it ignores both.
        if (&list == &available_ && !file.allowsSeveralRuns &&
            Contains(available_, file.type, &FeatureDTO::Type))
            return;
        // MaxDuration belongs to the feature, while the minimum and the metadata belong to the
        // single run, so two runs of a feature can differ in these.
        list.push_back({.Id = run.id,
                        .Type = file.type,
                        .Name = file.name,
                        .StartAt = run.start,
                        .EndAt = run.end,
                        .MaxDuration = int(file.maxDuration.seconds),
                        .MinDuration = run.minDuration,
                        .Meta = run.metaData,
                        .MetaVersion = file.metaVersion});
    }

    const FeaturesGetParameters& asked_;
    const Caller& caller_;
    const std::int64_t now_;
    Database& data_;
    List upcoming_, available_, unavailable_, unsupported_;
};

// ---------------------------------------------------------------- the list, and the page
struct ListedRun {
    // Points into the vector that was given to RunsUntil. It is valid as long as that vector lives
    // and doesn't grow.
    const CalendarFile* file;
    CalendarRun run;
};

std::vector<ListedRun> RunsUntil(const std::vector<CalendarFile>& files, std::int64_t now,
                                 std::int64_t end, Database& data) {
    // For each file, takes the runs that are on and then walks through the calendar's later ones.
    // Begun runs need no such walk, because BeginFeature stores them with a start that has already
    // passed.
    std::vector<ListedRun> listed;
    for (const CalendarFile& file : files) {
        for (const CalendarRun& run : ActiveRunsOf(file, now, data)) listed.push_back({&file, run});
        // Each step asks for the run after the previous start, so the loop relies on NextRun
        // returning a run that begins later than the time it gets. Cancelled runs are left out,
        // but the walk goes on past them. A run that starts exactly at the end is excluded.
        for (auto run = file.NextRun(now); run && run->start < end; run = file.NextRun(run->start))
            if (!IsCancelled(*run, data)) listed.push_back({&file, *run});
    }
    // The sort is stable, so runs with the same start stay in the order of the files.
    std::ranges::stable_sort(listed, {}, [](const ListedRun& one) { return one.run.start; });
    return listed;
}

// An end of 0 stands for a run without an end, which is shown as a dash.
std::string TimeText(std::int64_t seconds) {
    return seconds
               ? ToText(DateHelper::GetDateTimeFromUnixTimestamp(seconds), "yyyy-MM-ddTHH:mm:ss")
               : "-";
}

// "on" and "off" do nothing here. The game that sends the command applies them itself.
Outcome PrintCalendar(const std::vector<CalendarFile>& files, const Caller& player,
                      const std::string& what) {
    if (what == "on" || what == "off") return "";
    // Text that isn't a number becomes 0, so the range check below refuses it with the same
    // message as a number out of range. No text at all means 28 days.
    const int days = what.empty() ? shownDays : ReadNumber<int>(what).value_or(0);
    if (days < 1 || days > 3660)
        return std::unexpected(
            Format("Use on, off or a number of days from 1 to 3660, not \"{0}\"", what));
    // The line break goes before each line but the first, so the answer doesn't end with one. If
    // no runs are listed, the answer is empty.
    std::string lines;
    for (const auto& [file, run] :
         RunsUntil(files, player.now, player.now + days * secondsOfDay, player.data))
        lines += Format("{0}{1} {2} {3} {4}", lines.empty() ? "" : "\n", TimeText(run.start),
                        TimeText(run.end), file->type, run.id);
    return lines;
}

void ShowCalendar(const std::vector<CalendarFile>& files, Page& page, Database& data) {
    // The week's start below is found by counting days since the Unix epoch, which was a Thursday.
    // Adding 3 makes the remainder 0 on Mondays: day 4 gives 7 % 7 = 0 and stays day 4, and day 6,
    // a Wednesday, gives 9 % 7 = 2 and goes back to day 4.
    const std::int64_t now = DateHelper::UnixNow();
    // Begins on this week's Monday, so that runs that end soon are still visible.
    const std::int64_t today = now / secondsOfDay, monday = today - (today + 3) % 7,
                       start = monday * secondsOfDay, length = shownDays * secondsOfDay;
    // Turns a time into a part of the chart's width: its first second is 0, and the end of the
    // four weeks is 1. A run that began before this Monday gets a negative place.
    const auto place = [&](std::int64_t time) { return double(time - start) / double(length); };
    page.Title("Calendar of live features");
    page.Text(Format("Four weeks from {0}. The line marks the current time.",
                     ToText(DateHelper::GetDateTimeFromUnixTimestamp(start), "dddd, d MMMM")));
    // The list ends where the chart ends, and not 28 days from now.
    const auto listed = RunsUntil(files, now, start + length, data);
    for (const CalendarFile& file : files) {
        // A feature without runs still gets its row, with no bars. Runs are matched to the row by
        // the address of their file, which works because RunsUntil got this same vector. A run
        // without an end reaches the right edge, at 1.
        std::vector<Page::Span> spans;
        for (const auto& [itsFile, run] : listed)
            if (itsFile == &file) spans.push_back({place(run.start), run.end ? place(run.end) : 1});
        page.Bars(file.Path(), spans, place(now));
    }
    // These names must match the actions that AddCalendar registers.
    page.Action("Begin");
    page.Action("End");
}

// ---------------------------------------------------------------- beginning and ending
void CancelActiveRuns(const CalendarFile& file, const Caller& player) {
    // This covers both begun runs and the calendar's own. The cancellation is stored without the
    // player, so it holds for everybody. The calendar's next run has another id and isn't
    // affected.
    for (const CalendarRun& run : ActiveRunsOf(file, player.now, player.data))
        player.data.Execute("INSERT OR IGNORE INTO cancelled_runs VALUES (?)", run.id);
}

std::expected<const CalendarFile*, std::string> FindFile(const std::vector<CalendarFile>& files,
                                                         const std::string& path) {
    const auto found = std::ranges::find(files, path, &CalendarFile::Path);
    if (found == files.end())
        return std::unexpected(Format("The calendar has no feature \"{0}\"", path));
    // The result points into the given vector, so the caller must keep that vector and must not
    // add to it afterwards.
    return &*found;
}

// For types that allow several runs at once, commands can begin features that aren't in the
// calendar. These are like the others of their type, but never begin by themselves.
std::optional<CalendarFile> MakeFileLikeSiblings(const std::vector<CalendarFile>& files,
                                                 const std::string& path) {
    // Splits the path at its first slash: "sale/spring" gives the type "sale" and the name
    // "spring". Without a slash, the position becomes the length of the path, so that both "sale"
    // and "sale/" fail the length check below and give no file.
    const std::size_t slash = std::min(path.find('/'), path.size());
    const auto beside = std::ranges::find_if(files, [&](const CalendarFile& file) {
        return file.allowsSeveralRuns && file.type == path.substr(0, slash);
    });
    if (beside == files.end() || slash + 1 >= path.size()) return {};
    // The copy keeps the sibling's type, duration and versions. Its runs are removed, since they
    // belong to the sibling, and its first start moves to 2^40 seconds, tens of thousands of years
    // ahead. BeginFeature also recognises such a file by that start.
    CalendarFile file = *beside;
    file.name = path.substr(slash + 1);
    file.first.seconds = startsByCommandOnly;
    file.runs.clear();
    return file;
}

std::vector<CalendarFile> AddFilesOfBegunRuns(std::vector<CalendarFile> files, Database& data) {
    // A begun run is only found through a file with its path. So each path in the table that the
    // folder doesn't have gets a file made for it, or else games and the End command would miss
    // its runs. If no sibling of its type is left, the path is skipped.
    for (const Row& row : data.Query("SELECT DISTINCT path FROM begun_runs"))
        if (!Contains(files, row[0].Text(), &CalendarFile::Path))
            if (auto file = MakeFileLikeSiblings(files, row[0].Text()))
                files.push_back(std::move(*file));
    return files;
}

// The id contains the time, so that it isn't used twice even if the service has lost its data.
std::string NewId(const CalendarFile& file, std::int64_t start, Database& data) {
    // Counts up until the id is free. With the name "spring" and the start 1000 it tries
    // "spring-begun-1000", then "spring-begun-1001". Only the local copy of the start changes, so
    // the stored run keeps its real one.
    std::string id;
    do id = Format("{0}-begun-{1}", file.name, start++);
    while (!data.Query("SELECT 1 FROM begun_runs WHERE id = ?", id).empty());
    return id;
}

Outcome BeginFeature(const CalendarFile& file, const Caller& player, std::optional<int> seconds,
                     const std::optional<RestOfLine>& metaData) {
    // A missing duration passes this check and is replaced by the feature's own further down.
    if (seconds.value_or(1) < 1) return std::unexpected("A run must last at least a second");
    // The new run takes its metadata from the calendar's next run, or from Run(1) if no other
    // follows.
    const CalendarRun like = file.NextRun(player.now).value_or(file.Run(1));
    Json meta = like.metaData;
    const bool isDescribed = metaData && !metaData->text.empty();
    // A file made from a sibling carries metadata that describes another feature, so it can't
    // serve as the default here.
    if (!isDescribed && file.first.seconds == startsByCommandOnly)
        return std::unexpected(Format(
            "The calendar has no \"{0}\", so you must describe it with metadata, as a JSON table",
            file.Path()));
    if (isDescribed) {
        const auto given = JsonSerializer::Decode<Json>(metaData->text);
        if (!given || given->Is() != Json::Kind::Table)
            return std::unexpected(
                Format("The metadata must be a JSON table, not \"{0}\"", metaData->text));
        // Only the members that are named get replaced. If the calendar has {"a":1,"b":2} and the
        // command gives {"b":3}, the run gets {"a":1,"b":3}.
        for (const auto& [name, value] : given->Members()) meta.Set(name, value);
    }
    // This comes after all the checks, so that a refused command leaves the current run on.
    if (!file.allowsSeveralRuns) CancelActiveRuns(file, player);
    const std::int64_t start = player.now - 1;  // games only begin a run a second after its start
    // At time 1000 with 60 seconds, the run is stored from 999 to 1060. A length of 0 can only
    // come from the file, and is stored as the end 0, for no end.
    const std::int64_t length = seconds.value_or(int(file.lasts.seconds));
    player.data.Execute("INSERT INTO begun_runs VALUES (?, ?, ?, ?, ?)",
                        NewId(file, start, player.data), file.Path(), start,
                        length ? player.now + length : 0, JsonSerializer::Encode(meta));
    return "";
}

Outcome EndFeature(const CalendarFile& file, const Caller& player) {
    // Without this check, ending a feature that isn't on would look like a success. Both calls use
    // the same player.now, so they see the same runs.
    if (ActiveRunsOf(file, player.now, player.data).empty())
        return std::unexpected(Format("No run of \"{0}\" is on", file.Path()));
    CancelActiveRuns(file, player);
    return "";
}
}  // namespace

void AddCalendar(Subject& subject) {
    // Reads the folder each time, so that changes to the files apply at once.
    const std::string folder = fileRoots.content + "/Service/Calendar";
    // The folder is captured by value, because the handlers are called after AddCalendar has
    // returned.
    const auto calendar = [folder](Database& data) {
        return AddFilesOfBegunRuns(ReadCalendar(folder), data);
    };
    // Suggests only the features in the folder. Begin also takes other names of a type that allows
    // several runs.
    const auto paths = [folder] {
        std::vector<std::string> all;
        for (const CalendarFile& file : ReadCalendar(folder)) all.push_back(file.Path());
        return all;
    };
    // BeginFeature inserts its values without naming columns, so their order here must stay as it
    // is there.
    subject.CreateTable("begun_runs",
                        "id TEXT PRIMARY KEY, path TEXT, start INT, end INT, meta TEXT");
    subject.CreateTable("cancelled_runs", "id TEXT PRIMARY KEY");
    subject.AddEndpoint(Endpoints::FeaturesGet,
                        [calendar](const Caller& caller,
                                   const FeaturesGetParameters& asked) -> Reply<FeaturesGetResult> {
                            FeatureLists lists(asked, caller);
                            for (const CalendarFile& file : calendar(caller.data)) lists.Add(file);
                            return std::move(lists).Result();
                        });
    subject.ActionForAll("Calendar",
                         "Lists what is on now or begins within this many days. With on or off, "
                         "sets whether the calendar begins features in this run of the game",
                         {{"what", [] { return std::vector<std::string>{"28", "on", "off"}; }}},
                         [calendar](const Caller& player, std::optional<std::string> what) {
                             return PrintCalendar(calendar(player.data), player, what.value_or(""));
                         });
    subject.ActionForAll(
        "Begin",
        "Begins a run now, in place of the current one. The metadata replaces members of the "
        "calendar's run",
        {{"type", paths}, {"seconds"}, {"metadata"}},
        [calendar](const Caller& player, std::string type, std::optional<int> seconds,
                   std::optional<RestOfLine> metaData) -> Outcome {
            // The file for a new name has to be added before FindFile, because growing the vector
            // afterwards could leave its pointer dangling.
            auto files = calendar(player.data);
            if (!Contains(files, type, &CalendarFile::Path))
                if (auto file = MakeFileLikeSiblings(files, type))
                    files.push_back(std::move(*file));
            const auto file = FindFile(files, type);
            if (!file) return std::unexpected(file.error());
            return BeginFeature(**file, player, seconds, metaData);
        });
    subject.ActionForAll(
        "End", "Cancels the current run for everybody, until the calendar's next one",
        {{"type", paths}}, [calendar](const Caller& player, std::string type) -> Outcome {
            // No file is made for an unknown name here. A feature that a command has begun is
            // already among the files, and any other has nothing to end.
            const auto files = calendar(player.data);
            const auto file = FindFile(files, type);
            if (!file) return std::unexpected(file.error());
            return EndFeature(**file, player);
        });
    subject.ShowOnPage(
        [calendar](Page& page, Database& data) { ShowCalendar(calendar(data), page, data); });
}
