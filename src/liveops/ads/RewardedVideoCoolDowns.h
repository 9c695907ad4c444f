// Limits videos at each place: a cool-down after each one, and a maximum per day. Days are in UTC.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct DateTime;
struct IAdConfigurationProvider;

struct RewardedVideoPersistedData {
    std::string lastPlayedDate;
    int totalPlayedToday = 0;  // on the day of the last video

    void Members(MemberList& m) {
        m("lastPlayedDate", lastPlayedDate);
        m("totalPlayedToday", totalPlayedToday);
    }
};

// Stores how many videos one place has shown, and when the last one was.
class RewardedVideoStorage {
public:
    static constexpr auto REWARDED_VIDEO_STORE = "RewardedVideoStore",
                          PERSISTED_VIDEO_SHOWN_ID = "WatchVideoCooldown_";

    explicit RewardedVideoStorage(const std::string& placement)
        : slot_(REWARDED_VIDEO_STORE, PERSISTED_VIDEO_SHOWN_ID + placement) {}
    RewardedVideoStorage(const RewardedVideoStorage&) = delete;

    int GetTotalVideosShownToday();  // on the day of the last video, even if that's long ago
    DateTime GetDateForLastVideoShown();
    void SetDateForLastVideoShown(DateTime value);  // also adds 1 to that day's videos

private:
    RewardedVideoPersistedData Load();

    PlayerPrefsSignedString slot_;
    LocalStorageJSONObject<RewardedVideoPersistedData> storage_{slot_};
};

struct IRewardedVideoCoolDowns {
    virtual ~IRewardedVideoCoolDowns() = default;
    virtual bool IsPlacementEnabled(const std::string& rewardedVideoPlacement) const = 0;
    virtual void VideoWasCompleted(const std::string& rewardedVideoPlacement) = 0;
    virtual bool IsInCooldown(const std::string& rewardedVideoPlacement) const = 0;
    // "03:20", or "01:29:45"; empty if there is nothing to wait for.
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

    // 0 or less if there is nothing to wait for.
    int SecondsLeft(const std::string& rewardedVideoPlacement) const;
    static int CountVideosToday(const std::string& rewardedVideoPlacement);

private:
    const IAdConfigurationProvider& configuration_;
};
