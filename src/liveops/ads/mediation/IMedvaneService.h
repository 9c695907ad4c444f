// The outside service that brings third-party ads into the game. Its library runs on threads of its
// own, and may answer late, twice or never.
#pragma once
#include <functional>
#include <map>
#include <string>

struct MedvaneEvent;

struct IMedvaneService {
    virtual ~IMedvaneService() = default;
    // Must be called once, before everything else. The service calls the listener from its own
    // thread.
    virtual void Listen(std::function<void(const MedvaneEvent&)> listener) = 0;

    virtual void SetManualLoadRewardedVideo(bool isManual) = 0;
    virtual void SetConsent(bool consent) = 0;
    virtual void SetUserId(const std::string& userId) = 0;
    virtual void SetMetaData(const std::string& key, const std::string& value) = 0;
    virtual void SetSegment(const std::map<std::string, std::string>& customParameters) = 0;
    virtual void Init(const std::string& appKey) = 0;
    virtual void OnApplicationPause(bool isPaused) = 0;

    virtual bool IsRewardedVideoAvailable() const = 0;
    virtual bool IsRewardedVideoPlacementCapped(const std::string& placement) const = 0;
    virtual void LoadRewardedVideo() = 0;
    virtual void ShowRewardedVideo(const std::string& placement) = 0;

    virtual bool IsInterstitialReady() const = 0;
    virtual void LoadInterstitial() = 0;
    virtual void ShowInterstitial(const std::string& placement) = 0;  // placement may be empty

    // True while an ad covers the game, but the game still receives the presses. Always false if
    // the ad takes them, as on phones.
    virtual bool CoversGame() const = 0;
};

// Decides whether third-party ads may be used at all.
struct IAdAvailabilityProvider {
    virtual ~IAdAvailabilityProvider() = default;
    virtual bool AreRewardedVideosEnabled() const = 0;
    virtual bool AreInterstitialsEnabled() const = 0;
};
