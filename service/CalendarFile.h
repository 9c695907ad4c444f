// When the runs of a live feature begin and end, as a file in content/Service/Calendar/ says it.
// They are computed, never stored: the third run of "sample" is "sample-3" for ever.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <expected>
#include <optional>

// "2026-01-05 08:00", universal time.
struct CalendarMoment {
    std::int64_t seconds = 0;  // since 1970
};
bool FromText(std::string_view text, CalendarMoment& moment);
std::string ToText(const CalendarMoment& moment);

// "7d", "1h 30m".
struct CalendarSpan {
    std::int64_t seconds = 0;  // 0: there is none
};
bool FromText(std::string_view text, CalendarSpan& span);
std::string ToText(const CalendarSpan& span);

struct CalendarRun {
    std::string id;
    std::int64_t start = 0, end = 0;  // seconds since 1970; no end: 0
    int minDuration = 0;
    Json metaData;

    bool HasBegun(std::int64_t now) const { return start <= now; }
    bool IsOver(std::int64_t now) const { return end > 0 && end <= now; }
    bool IsOn(std::int64_t now) const { return HasBegun(now) && !IsOver(now); }
};

struct CalendarFile {
    static std::expected<CalendarFile, std::string> Read(std::string_view text);
    static std::string FaultOf(std::string_view text);  // or nothing

    // Of a type that allows several runs at once there is a folder: "special-offer/harbour.json".
    std::string type, name;
    bool allowsSeveral = false;

    CalendarMoment first;
    CalendarSpan every, lasts;  // without the first: once; without the second: no end
    CalendarSpan maxDuration, minDuration;
    CalendarSpan knownFor;  // only for devices that the service has known for so long
    int metaVersion = 1;
    std::vector<Json> runs;  // what is special about them, in turn

    void Members(MemberList& m);

    std::string Path() const { return allowsSeveral ? type + "/" + name : type; }
    CalendarRun Run(std::int64_t number) const;  // from 1 on
    std::optional<CalendarRun> RunWithId(std::string_view id) const;
    std::optional<CalendarRun> RunAt(std::int64_t now) const;
    std::optional<CalendarRun> NextRun(std::int64_t now) const;
};

// All of a folder. Throws a sentence about the first file that can't be read.
std::vector<CalendarFile> ReadCalendar(const std::string& folder);
