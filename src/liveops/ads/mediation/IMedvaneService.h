// The outside service that brings ads of others into the game, as far as its start needs it.
#pragma once
#include <map>
#include <string>

struct IMedvaneService {
    virtual ~IMedvaneService() = default;
    virtual void SetManualLoadRewardedVideo(bool isManual) = 0;
    virtual void SetConsent(bool consent) = 0;
    virtual void SetUserId(const std::string& userId) = 0;
    virtual void SetMetaData(const std::string& key, const std::string& value) = 0;
    virtual void SetSegment(const std::map<std::string, std::string>& customParameters) = 0;
    virtual void Init(const std::string& appKey) = 0;
    virtual void OnApplicationPause(bool isPaused) = 0;
};

// Whether its ads may be used at all.
struct IAdAvailabilityProvider {
    virtual ~IAdAvailabilityProvider() = default;
    virtual bool AreRewardedVideosEnabled() const = 0;
    virtual bool AreInterstitialsEnabled() const = 0;
};
