// The library for outside ads that ships with the game. The game's own service takes the place of a
// real ad network. Like a real library, this one works on its own thread and sends its events from
// there.
#pragma once
#include "AdMessages.h"
#include "IMedvaneService.h"
#include "foundation/events/event.h"
#include "foundation/threads/awaited_work.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>

// Shows the ads. Its functions are called on the main thread, and must also call closed there.
struct IAdScreen {
    virtual ~IAdScreen() = default;
    virtual void PlayFilm(int film, std::function<void(bool wasWatched)> closed) = 0;
    virtual void ShowInterstitial(std::function<void()> closed) = 0;
    virtual bool IsShowing() const = 0;
};

class ServedAds : public IMedvaneService {
public:
    // address is the URL of the ads service. Delayed work starts at the end of a frame.
    ServedAds(IAdScreen& screen, std::string address, Event<>& frameEnded);
    ~ServedAds() override;  // cancels what it's doing

    void Listen(std::function<void(const MedvaneEvent&)> listener) override;
    void SetManualLoadRewardedVideo(bool isManual) override;
    void SetConsent(bool consent) override;
    void SetUserId(const std::string& userId) override;
    void SetMetaData(const std::string& key, const std::string& value) override;
    void SetSegment(const std::map<std::string, std::string>& customParameters) override;
    void Init(const std::string& appKey) override;
    void OnApplicationPause(bool) override {
    }  // delayed work only runs in frames, and a paused game has none

    bool IsRewardedVideoAvailable() const override { return IsLoaded(video_); }
    bool IsRewardedVideoPlacementCapped(const std::string& placement) const override;
    void LoadRewardedVideo() override { Load(video_); }
    void ShowRewardedVideo(const std::string& placement) override { Show(video_, placement); }

    bool IsInterstitialReady() const override { return IsLoaded(interstitial_); }
    void LoadInterstitial() override { Load(interstitial_); }
    void ShowInterstitial(const std::string& placement) override { Show(interstitial_, placement); }
    bool CoversGame() const override { return screen_.IsShowing(); }

private:
    using Work = std::function<void()>;
    struct Task {
        Work work;
        std::unique_ptr<AwaitedWork> awaited;  // with --step, frames wait for the work
    };
    struct Later {
        double dueTime;  // in WebTime
        Work work;
    };
    // Rewarded videos or full-screen ads. The mutex guards the member held.
    struct Kind {
        const bool isInterstitial;
        const MedvaneEventKind ready, loadFailed, opened, showFailed, closed;
        std::optional<MedvaneAd> held = {};
    };

    // Called on the main thread.
    void OnFrameEnd();
    bool IsLoaded(const Kind& kind) const;
    void Load(Kind& kind) {
        QueueTask([this, &kind] { LoadAd(kind); });
    }
    void Show(Kind& kind, const std::string& placement);
    void Open(const Kind& kind, const AdsResponse& answer);
    void QueueTask(Work work);

    // Called on the library's own thread.
    void Run(const std::stop_token& stop);
    void RunLater(double seconds, Work work);
    void Start();
    void LoadAd(Kind& kind);
    void HandleLoadResponse(Kind& kind, const AdsResponse& answer);
    void StoreCappedPlaces(const std::map<std::string, bool>& capped);
    void RefreshCappedPlaces();
    void RequestShow(const Kind& kind, const std::string& placement, const MedvaneAd& ad);
    void ReportAdOpened(const Kind& kind, const MedvaneAd& ad);
    void ReportAdClosed(const Kind& kind, const AdsResponse& answer, bool wasWatched);
    void RaiseEvent(const MedvaneEvent& event);

    using Then = std::function<void(const AdsResponse& answer)>;
    void SendRequest(const char* what, const AdsRequest& request, Then then);
    AdsRequest Settings() const;

    IAdScreen& screen_;
    const std::string address_;

    mutable std::mutex mutex_;  // guards the members up to the next blank line
    std::condition_variable_any wake_;
    std::deque<Task> tasks_;
    std::vector<Later> delayedWork_;
    double now_ = 0;
    AdsRequest settings_;
    std::map<std::string, bool> capped_;
    Kind video_{false,
                MedvaneEventKind::RewardedVideoAdReady,
                MedvaneEventKind::RewardedVideoAdLoadFailed,
                MedvaneEventKind::RewardedVideoAdOpened,
                MedvaneEventKind::RewardedVideoAdShowFailed,
                MedvaneEventKind::RewardedVideoAdClosed};
    Kind interstitial_{true,
                       MedvaneEventKind::InterstitialAdReady,
                       MedvaneEventKind::InterstitialAdLoadFailed,
                       MedvaneEventKind::InterstitialAdOpened,
                       MedvaneEventKind::InterstitialAdShowFailed,
                       MedvaneEventKind::InterstitialAdClosed};

    std::atomic<bool> isManual_ = false;
    std::function<void(const MedvaneEvent&)> listener_;  // set before the thread starts
    std::stop_token stop_;  // only used on the thread, like the next four members
    bool isStarted_ = false, repeatsEvents_ = false, isRefreshScheduled_ = false;
    std::vector<Kind*> requestedBeforeInit_;
    // For calls that are posted to the main thread.
    const std::shared_ptr<ServedAds*> self_ = std::make_shared<ServedAds*>(this);
    const Connection frameEnded_;
    std::jthread thread_;  // last, so that it ends before the rest is destroyed
};
