// The outside service that brings ads of others into the game: a library of strangers. It has
// threads of its own, and answers late, twice or never.
#pragma once
#include <functional>
#include <map>
#include <string>

struct MedvaneEvent;

struct IMedvaneService {
    virtual ~IMedvaneService() = default;
    // Called from a thread of the service's own. Before anything else; one listener.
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
    virtual void ShowInterstitial(const std::string& placement) = 0;  // empty: without one

    virtual bool CoversGame() const = 0;  // an ad stands before it now, and takes all presses
};

// Whether its ads may be used at all.
struct IAdAvailabilityProvider {
    virtual ~IAdAvailabilityProvider() = default;
    virtual bool AreRewardedVideosEnabled() const = 0;
    virtual bool AreInterstitialsEnabled() const = 0;
};
