// Starts the outside service once boot has completed, and tells it when the game rests. What it
// calls back from threads of its own goes through MainThread::Post.
#pragma once
#include "IMedvaneService.h"
#include "MedvaneConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"
#include "liveops/ads/IRewardedVideoProvider.h"

struct IApplicationLifeCycleEvents;
struct IConstantsProvider;
struct IRewardedVideoPresenter;
struct ISystemInfo;

void InitializeMedvane(IMedvaneService& service, const MedvaneData& data);

class MedvaneMediation {
public:
    MedvaneMediation(IApplicationLifeCycleEvents& lifeCycle, Event<bool>& pauseChanged,
                     IMedvaneService& service, MedvaneData data);

private:
    const MedvaneData data_;
    const Connection bootCompleted_, pauseChanged_;
};

// Nobody is there: it is told all, and never has an ad.
class NoMedvaneService : public IMedvaneService, public IRewardedVideoProvider {
public:
    explicit NoMedvaneService(const IAdAvailabilityProvider& availability)
        : availability_(availability) {}

    void SetManualLoadRewardedVideo(bool) override {}
    void SetConsent(bool) override {}
    void SetUserId(const std::string&) override {}
    void SetMetaData(const std::string&, const std::string&) override {}
    void SetSegment(const std::map<std::string, std::string>&) override {}
    void Init(const std::string& appKey) override;
    void OnApplicationPause(bool) override {}

    bool IsVideoAvailableForContext(const AdGroupContext&) const override { return false; }
    bool IsPreparingVideoForContext(const AdGroupContext&) const override { return false; }
    void RequestVideo() override {}
    int Priority() const override { return MedvaneData().rewardedVideoAdPriority; }
    std::string AdProviderDisplayName() const override { return "Medvane"; }
    bool AreVideosEnabled() const override { return availability_.AreRewardedVideosEnabled(); }
    Routine ShowVideo(AdGroupContext, VideoStarted, VideoCompleted) override { co_return; }

private:
    const IAdAvailabilityProvider& availability_;
};

class MedvaneMediationSystem {
public:
    MedvaneMediationSystem(IApplicationLifeCycleEvents& lifeCycle, ISystemInfo& systemInfo,
                           const IConstantsProvider& constants,
                           const IConfigGetter<MedvaneConfig>& config,
                           IAdAvailabilityProvider& availability, IRewardedVideoPresenter& videos);

private:
    NoMedvaneService service_;
    MedvaneMediation mediation_;
};
