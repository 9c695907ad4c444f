#include "RewardedVideoCoolDowns.h"

#include "AdConfigurationProvider.h"
#include "StoredAdTime.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <limits>

// ---------------------------------------------------------------- storage
RewardedVideoPersistedData RewardedVideoStorage::Load() {
    RewardedVideoPersistedData data = storage_.Load();
    const DateTime last = StoredAdTime::Read(data.lastPlayedDate), now = DateTime::UtcNow();
    if (last <= now) return data;
    if (!StoredAdTime::IsSameDay(last, now)) data.totalPlayedToday = 0;
    data.lastPlayedDate = StoredAdTime::Write(now);
    storage_.Save(data);
    return data;
}

int RewardedVideoStorage::GetTotalVideosShownToday() { return Load().totalPlayedToday; }

DateTime RewardedVideoStorage::GetDateForLastVideoShown() {
    return StoredAdTime::Read(Load().lastPlayedDate);
}

void RewardedVideoStorage::SetDateForLastVideoShown(DateTime value) {
    const RewardedVideoPersistedData before = Load();
    const bool isSameDay =
        StoredAdTime::IsSameDay(StoredAdTime::Read(before.lastPlayedDate), DateTime::UtcNow());
    storage_.Save({StoredAdTime::Write(value), isSameDay ? before.totalPlayedToday + 1 : 1});
}

// ---------------------------------------------------------------- cool-downs and limits
bool RewardedVideoCoolDowns::IsPlacementEnabled(const std::string& rewardedVideoPlacement) const {
    const auto* const entry =
        configuration_.GetRewardedVideoPlacementConfig(rewardedVideoPlacement);
    return entry && entry->isActive;
}

void RewardedVideoCoolDowns::VideoWasCompleted(const std::string& rewardedVideoPlacement) {
    RewardedVideoStorage(rewardedVideoPlacement).SetDateForLastVideoShown(DateTime::UtcNow());
}

int RewardedVideoCoolDowns::CountVideosToday(const std::string& rewardedVideoPlacement) {
    RewardedVideoStorage storage(rewardedVideoPlacement);
    const bool today =
        StoredAdTime::IsSameDay(storage.GetDateForLastVideoShown(), DateTime::UtcNow());
    return today ? storage.GetTotalVideosShownToday() : 0;
}

static std::int64_t SecondsToMidnight(DateTime now) {
    constexpr std::int64_t day = 86'400 * TimeSpan::ticksPerSecond;
    return TimeSpan{day - now.ticks % day}.Seconds();
}

int RewardedVideoCoolDowns::SecondsLeft(const std::string& rewardedVideoPlacement) const {
    const auto* const entry =
        configuration_.GetRewardedVideoPlacementConfig(rewardedVideoPlacement);
    if (!entry) return 0;
    const DateTime now = DateTime::UtcNow();
    if (CountVideosToday(rewardedVideoPlacement) >= std::max(entry->dailyLimit, 1))
        return int(SecondsToMidnight(now));
    const DateTime last = RewardedVideoStorage(rewardedVideoPlacement).GetDateForLastVideoShown();
    const TimeSpan left{entry->coolDownInSeconds * TimeSpan::ticksPerSecond - (now - last).ticks};
    using Int = std::numeric_limits<int>;
    return int(std::clamp<std::int64_t>(left.Seconds(), Int::min(), Int::max()));
}

// Only shows hours, minutes and seconds, so 25 hours are "01:00:00".
std::string RewardedVideoCoolDowns::GetTimeLeftString(
    const std::string& rewardedVideoPlacement) const {
    const int left = SecondsLeft(rewardedVideoPlacement);
    if (left < 1) return "";
    const int hours = left / 3600 % 24, minutes = left / 60 % 60, seconds = left % 60;
    return left < 3600 ? Format("{0:D2}:{1:D2}", minutes, seconds)
                       : Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds);
}
