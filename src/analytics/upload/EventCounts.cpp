/*
 * Turns counts stored under text keys into packages for sending. ToKey and FromKey must agree on
 * the order and number of the parts, and IsExpired reads the days that DayOf writes, through the
 * same format.
 */
#include "EventCounts.h"

#include "foundation/random/guid.h"
#include "foundation/records/json_numbers.h"
#include "foundation/text/strings.h"
#include "foundation/time/date.h"

#include <cmath>

namespace {
constexpr std::string_view dayFormat = "yyyy-MM-dd";
// Must match keptDays in service/Subject.h: the service deletes older records, so it couldn't
// compare their counts with anything.
constexpr int maxAgeInDays = 30;
}  // namespace

std::string EventStorageKeys::ToKey() const {
    return Format("{0}|{1}|{2}|{3}|{4}", EventSchemaHash, EventName, VersionCode, VersionName,
                  Date);
}

std::optional<EventStorageKeys> EventStorageKeys::FromKey(std::string_view key) {
    const auto parts = Split(key, '|');
    std::int64_t code = 0;
    // A "|" inside a name would give six parts, so the key is refused and CreatePackages skips its
    // count.
    if (parts.size() != 5 || !JsonNumbers::ReadInteger(parts[2], code)) return {};
    return EventStorageKeys{std::string(parts[0]), std::string(parts[1]), int(code),
                            std::string(parts[3]), std::string(parts[4])};
}

std::vector<EventCountPackage> CreatePackages(const StoredEvents& counts,
                                              const ApplicationData& data) {
    // The day leads the group key and the map is sorted, so packages of older days come first. Two
    // events of one day and version share a package; another day starts a new one.
    std::map<std::string, EventCountPackage> packages;  // by day and version
    for (const auto& [key, count] : counts.Events) {
        const auto keys = EventStorageKeys::FromKey(key);
        if (!keys) continue;
        const auto [at, isNew] = packages.try_emplace(
            Format("{0}|{1}|{2}", keys->Date, keys->VersionName, keys->VersionCode));
        EventCountPackage& package = at->second;
        // The guid is made once per package and stored with it, so a package that is sent again
        // carries the same one.
        if (isNew)
            package = {data.UserId,       NewGuid(),         keys->Date,
                       keys->VersionName, keys->VersionCode, data.Platform};
        package.EventCounts.push_back({keys->EventSchemaHash, keys->EventName, count});
    }
    std::vector<EventCountPackage> all;
    for (auto& [group, package] : packages) all.push_back(std::move(package));
    return all;
}

std::string DayOf(double unixTimestamp) {
    // For example, 90000.7 is cut to 90000 seconds, which falls on 1970-01-02.
    return ToText(DateTime::On(1970, 1, 1) + TimeSpan::FromSeconds(std::trunc(unixTimestamp)),
                  dayFormat);
}

bool IsExpired(std::string_view day) {
    const auto date = ParseDate(day, dayFormat);
    // A day that can't be read counts as expired. One 31 days back is expired, one 29 days back
    // isn't.
    return !date || (DateTime::UtcNow() - *date).Days() > maxAgeInDays;
}
