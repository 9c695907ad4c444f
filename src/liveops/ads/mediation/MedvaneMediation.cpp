#include "MedvaneMediation.h"

#include "boot/constants/IConstantsProvider.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/host/host.h"
#include "foundation/log/log.h"
#include "liveops/ads/IRewardedVideoPresenter.h"
#include "persistence/device/ISystemInfo.h"

static constexpr LogCategory medvaneLog{"Medvane Mediation"};

// The service takes its settings only before its start.
void InitializeMedvane(IMedvaneService& service, const MedvaneData& data) {
    if (data.rewardedVideoLoadMode == RewardedVideoLoadMode::Manual)
        service.SetManualLoadRewardedVideo(true);
    service.SetConsent(true);
    service.SetUserId(data.userId);
    service.SetMetaData("Medvane_Coppa", "true");
    if (!data.segmentCustomParameters.empty()) service.SetSegment(data.segmentCustomParameters);
    service.Init(data.appKey);
}

MedvaneMediation::MedvaneMediation(IApplicationLifeCycleEvents& lifeCycle,
                                   Event<bool>& pauseChanged, IMedvaneService& service,
                                   MedvaneData data)
    : data_(std::move(data)),
      bootCompleted_(
          lifeCycle.BootCompleted.Connect([this, &service] { InitializeMedvane(service, data_); })),
      pauseChanged_(pauseChanged.Connect(
          [&service](bool isPaused) { service.OnApplicationPause(isPaused); })) {}

void NoMedvaneService::Init(const std::string&) {
    Log::Info(medvaneLog, "There is no service for ads of others");
}

MedvaneMediationSystem::MedvaneMediationSystem(IApplicationLifeCycleEvents& lifeCycle,
                                               ISystemInfo& systemInfo,
                                               const IConstantsProvider& constants,
                                               const IConfigGetter<MedvaneConfig>& config,
                                               IAdAvailabilityProvider& availability,
                                               IRewardedVideoPresenter& videos)
    : service_(availability),
      mediation_(lifeCycle, Host::Current().PauseChanged, service_,
                 {.appKey = constants.FindConstantValue("MEDVANE_APP_KEY").value_or(""),
                  .userId = systemInfo.GetDeviceId(),
                  .rewardedVideoLoadMode = config.Get()->loadMode,
                  .placementNamesByAdGroupContext = config.Get()->PlacementNames()}) {
    videos.RegisterRewardedVideoProvider(service_);
}
