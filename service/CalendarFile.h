// The runs of a live feature, as described by a file in content/Service/Calendar/. They are
// computed, never stored: the third run of "sample" is always "sample-3".
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <expected>
#include <optional>

// Written as "2026-01-05 08:00", in UTC.
struct CalendarMoment {
    std::int64_t seconds = 0;  // since 1970
};
bool FromText(std::string_view text, CalendarMoment& moment);
std::string ToText(const CalendarMoment& moment);

// Written as "7d" or "1h 30m".
struct CalendarSpan {
    std::int64_t seconds = 0;  // 0: not set
};
bool FromText(std::string_view text, CalendarSpan& span);
std::string ToText(const CalendarSpan& span);

struct CalendarRun {
    std::string id;
    std::int64_t start = 0, end = 0;  // seconds since 1970; end is 0 if there is none
    int minDuration = 0;
    Json metaData;

    bool HasBegun(std::int64_t now) const { return start <= now; }
    bool IsOver(std::int64_t now) const { return end > 0 && end <= now; }
    bool IsOn(std::int64_t now) const { return HasBegun(now) && !IsOver(now); }
};

struct CalendarFile {
    static std::expected<CalendarFile, std::string> Read(std::string_view text);
    static std::string FindError(std::string_view text);  // empty if the text is valid

    // Types that allow several runs at once have a folder: "special-offer/harbour.json".
    std::string type, name;
    bool allowsSeveralRuns = false;

    CalendarMoment first;
    CalendarSpan every, lasts;  // without "every", there is one run; without "lasts", it never ends
    CalendarSpan maxDuration, minDuration;
    CalendarSpan knownFor;  // only for devices that the service has known at least this long
    int metaVersion = 1;
    std::vector<Json> runs;  // the metadata of the runs, used in turn

    void Members(MemberList& m);

    std::string Path() const { return allowsSeveralRuns ? type + "/" + name : type; }
    CalendarRun Run(std::int64_t number) const;  // counted from 1
    std::optional<CalendarRun> RunWithId(std::string_view id) const;
    std::optional<CalendarRun> RunAt(std::int64_t now) const;
    std::optional<CalendarRun> NextRun(std::int64_t now) const;
};

// Reads all files of a folder. If one of them is wrong, throws an error that names it.
std::vector<CalendarFile> ReadCalendar(const std::string& folder);
