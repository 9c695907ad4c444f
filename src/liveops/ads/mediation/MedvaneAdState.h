// One ad, from its request until it has closed.
#pragma once
#include "IMedvaneService.h"
#include "MedvaneData.h"
#include "MedvaneEvents.h"
#include "foundation/fibers/routine.h"

#include <set>

// Events may arrive late or twice, so those with the auction id of an earlier ad are ignored.
class MedvaneAdState {
public:
    // In seconds. After loadTimeout, a request counts as failed. After showTimeout, an ad counts as
    // closed.
    static constexpr double loadTimeout = 60, showTimeout = 120;
    using AdStarted = std::function<void(const std::string& auctionId)>;
    using ClosedAdIds = std::set<std::string>;  // the auction ids of earlier ads

    bool IsLoading() const;
    bool IsPlaying() const { return isPlaying_; }
    const std::string& AuctionId() const { return auctionId_; }  // empty until the service sends it

protected:
    MedvaneAdState(IMedvaneService& service, MedvaneEvents& events, const ClosedAdIds& overAds)
        : service_(service),
          overAds_(overAds),
          eventReceived_(events.EventReceived.Connect(
              [this](const MedvaneEvent& event) { HandleEvent(event); })) {}
    ~MedvaneAdState() = default;

    virtual void HandleEvent(const MedvaneEvent& event) = 0;
    // Returns false if the event is about an earlier ad, or about another ad than the one that's
    // playing.
    bool AcceptAdEvent(const MedvaneEvent& event);
    bool AcceptReadyEvent(const MedvaneEvent& event);
    void SetLoading(bool isLoading);
    Routine WaitUntilClosed() const;

    IMedvaneService& service_;
    bool isPlaying_ = false,
         wasOpened_ = false;  // wasOpened_: the ad has opened, and may have closed

private:
    const ClosedAdIds& overAds_;
    std::string auctionId_;
    double loadingUntil_ = 0;
    const Connection eventReceived_;
};

class MedvaneRewardedVideo final : public MedvaneAdState {
public:
    MedvaneRewardedVideo(IMedvaneService& service, MedvaneEvents& events,
                         const ClosedAdIds& overAds, const MedvaneData& medvaneData);

    void Load();  // does nothing if the service has a video, or loads videos by itself
    Routine Show(std::string placementName, AdStarted videoStarted);
    bool WasSeen() const { return wasOpened_; }

private:
    void HandleEvent(const MedvaneEvent& event) override;
    bool FetchesAutomatically() const {
        return medvaneData_.rewardedVideoLoadMode == RewardedVideoLoadMode::Auto;
    }

    const MedvaneData& medvaneData_;
};

class MedvaneInterstitial final : public MedvaneAdState {
public:
    MedvaneInterstitial(IMedvaneService& service, MedvaneEvents& events, const ClosedAdIds& overAds)
        : MedvaneAdState(service, events, overAds) {}

    void Load();
    Routine Show(std::string placementName, AdStarted interstitialStarted);

private:
    void HandleEvent(const MedvaneEvent& event) override;
};
