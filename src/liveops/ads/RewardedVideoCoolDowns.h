// After a video its place rests for a while, and each place has so many on a day. Days are dates of
// universal time.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct DateTime;
struct IAdConfigurationProvider;

struct RewardedVideoPersistedData {
    std::string lastPlayedDate;
    int totalPlayedToday = 0;  // on that date

    void Members(MemberList& m) {
        m("lastPlayedDate", lastPlayedDate);
        m("totalPlayedToday", totalPlayedToday);
    }
};

// What a place remembers.
class RewardedVideoStorage {
public:
    static constexpr auto REWARDED_VIDEO_STORE = "RewardedVideoStore",
                          PERSISTED_VIDEO_SHOWN_ID = "WatchVideoCooldown_";

    explicit RewardedVideoStorage(const std::string& placement)
        : slot_(REWARDED_VIDEO_STORE, PERSISTED_VIDEO_SHOWN_ID + placement) {}
    RewardedVideoStorage(const RewardedVideoStorage&) = delete;

    int GetTotalVideosShownToday();  // on the date of the last one, whenever that was
    DateTime GetDateForLastVideoShown();
    void SetDateForLastVideoShown(DateTime value);  // counts one more

private:
    RewardedVideoPersistedData Load();

    PlayerPrefsSignedString slot_;
    LocalStorageJSONObject<RewardedVideoPersistedData> storage_{slot_};
};

struct IRewardedVideoCoolDowns {
    virtual ~IRewardedVideoCoolDowns() = default;
    virtual bool IsPlacementEnabled(const std::string& rewardedVideoPlacement) const = 0;
    virtual void VideoWasCompleted(const std::string& rewardedVideoPlacement) = 0;  // now
    virtual bool IsInCooldown(const std::string& rewardedVideoPlacement) const = 0;
    // "03:20", or "01:29:45"; empty when it may be shown.
    virtual std::string GetTimeLeftString(const std::string& rewardedVideoPlacement) const = 0;
};

class RewardedVideoCoolDowns : public IRewardedVideoCoolDowns {
public:
    explicit RewardedVideoCoolDowns(const IAdConfigurationProvider& configuration)
        : configuration_(configuration) {}

    bool IsPlacementEnabled(const std::string& rewardedVideoPlacement) const override;
    void VideoWasCompleted(const std::string& rewardedVideoPlacement) override;
    bool IsInCooldown(const std::string& rewardedVideoPlacement) const override {
        return SecondsLeft(rewardedVideoPlacement) > 0;
    }
    std::string GetTimeLeftString(const std::string& rewardedVideoPlacement) const override;

    int SecondsLeft(const std::string& rewardedVideoPlacement) const;  // negative: since then
    static int VideosToday(const std::string& rewardedVideoPlacement);

private:
    const IAdConfigurationProvider& configuration_;
};
