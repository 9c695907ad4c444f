#include "LegacyTimers.h"

#include "KorvanePlayerPrefs.h"
#include "TimeTracker.h"
#include "foundation/log/log.h"
#include "foundation/records/json_text.h"
#include "foundation/time/date_helper.h"

#include <map>

namespace {
constexpr LogCategory timeTracking{"TimeTracking"};
constexpr const char* legacyName = "PersistedTimeStampManager";

struct LegacyTimerData {
    std::string PersistTimeStamp;
    std::int64_t Duration = 0;
    void Members(MemberList& m) {
        m("ts", PersistTimeStamp);
        m("du", Duration);
    }
};

struct PersistedLegacyTimersData {
    std::map<std::string, LegacyTimerData> Data;
    void Members(MemberList& m) { m("timeStamps", Data); }
};

PersistedLegacyTimersData LoadLegacyTimers() {
    const std::string text = KorvanePlayerPrefs::GetSignedString(legacyName);
    if (text.empty()) return {};
    auto stored = JsonSerializer::Decode<PersistedLegacyTimersData>(text);
    if (stored) return std::move(*stored);
    Log::Error(timeTracking, "Persisted timers' JSON was malformatted");
    return {};
}
}  // namespace

std::vector<TimerData> TakeLegacyTimers() {
    if (!KorvanePlayerPrefs::HasKey(legacyName)) return {};
    std::vector<TimerData> timers;
    for (const auto& [identifier, data] : LoadLegacyTimers().Data) {
        const auto start =
            DateHelper::ParseDateTimeCultureSafe(data.PersistTimeStamp, "yyyy-MM-dd HH:mm:ss");
        if (start)
            timers.push_back(
                {identifier, std::int64_t(DateTimeExtensions::ToUtcEpoch(*start)), data.Duration});
        else
            Log::Error(timeTracking, "Ignored an old timer: {0}", start.error());
    }
    KorvanePlayerPrefs::SetSignedString(legacyName,
                                        JsonSerializer::Encode(PersistedLegacyTimersData{}));
    return timers;
}
