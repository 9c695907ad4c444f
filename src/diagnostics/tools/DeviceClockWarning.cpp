/*
 * Compares this machine's UTC clock with the time in the service's answers, and shows a label
 * while they are too far apart. The checker turns each answer into an offset and raises one of two
 * events, or none. The view adds its label on the first and drops it on the second.
 */
#include "DeviceClockWarning.h"

#include "engine/panels/panels.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"

#include <cstdlib>

namespace {
constexpr std::int64_t offsetToShowWarning = 60'000;  // ms

// Uses the largest unit that fits and cuts off the rest: -90,000 gives "-1 min(s)", and 999 gives
// "999 ms".
std::string FormatTime(std::int64_t milliseconds) {
    constexpr struct {
        std::int64_t length;
        const char* name;
    } units[] = {
        {86'400'000, "day(s)"}, {3'600'000, "hour(s)"}, {60'000, "min(s)"}, {1000, "sec(s)"}};
    const char* const sign = milliseconds < 0 ? "-" : "";
    const std::int64_t size = std::abs(milliseconds);
    for (const auto& [length, name] : units)
        if (size >= length) return Format("{0}{1} {2}", sign, size / length, name);
    return Format("{0}{1} ms", sign, size);
}
}  // namespace

// The handler captures this, so the checker must not be moved after it is built.
TimeChecker::TimeChecker(ICloudResponseEvents& cloudResponseEvents)
    : serverTimeUpdated_(cloudResponseEvents.ServerTimeUpdated.Connect(
          [this](std::int64_t serverTick) { HandleOffset(serverTick); })) {}

void TimeChecker::HandleOffset(std::int64_t serverTick) {
    const DateTime serverTime = DateHelper::GetDateTimeFromUnixTimestamp(serverTick);
    // The previous offset is kept so that OffsetStopped is raised once, when the clocks come back
    // within the limit, and not with each good answer. It starts at 0, so a good first answer
    // raises nothing.
    const std::int64_t before = timeOffsetMilliseconds_;
    // Dividing by the ticks in a millisecond gives the offset in the unit of the limit. Exactly
    // 60,000 is still within it.
    timeOffsetMilliseconds_ =
        (DateTime::UtcNow() - serverTime).ticks / (TimeSpan::ticksPerSecond / 1000);
    if (std::abs(timeOffsetMilliseconds_) > offsetToShowWarning)
        OffsetDetected.Raise(serverTime, timeOffsetMilliseconds_);
    else if (std::abs(before) > offsetToShowWarning)
        OffsetStopped.Raise();
}

std::string TimeTravelView::TextFor(DateTime serverDateTime, std::int64_t offsetInMilliseconds) {
    return Format("Offset: {0} - (Server Time: {1} UTC)", FormatTime(offsetInMilliseconds),
                  ToText(serverDateTime, "yyyy-MM-dd HH:mm"));
}

TimeTravelView::TimeTravelView(TimeChecker& timeChecker)
    : detected_(
          timeChecker.OffsetDetected.Connect([this](DateTime serverTime, std::int64_t offset) {
              // Repeated events leave an existing label alone. After OffsetStopped has cleared it,
              // the next offset makes a new one with fresh figures.
              if (!label_)
                  label_ = Panels::AddLabel({.text = TextFor(serverTime, offset),
                                             .position = {2 / 3.0f, 0},
                                             .shift = {-325, 0},
                                             .size = {650, 50},
                                             .fontSize = 24,
                                             .background = {1, 0.98f, 0.94f, 0.8f}});
          })),
      stopped_(timeChecker.OffsetStopped.Connect([this] { label_ = nullptr; })) {}
