// What the service may know of the player's progress and purse when it deals settings and content.
#pragma once
#include "cloud/requests/ITargetingParametersHandler.h"

class LivesManager;
class TimedClientParametersTracker;
struct IEpisodeModel;
struct IGameItemAmountGetter;
struct ILevelAttemptsTracker;
struct ILevelInfoFetcher;

// Nobody else may use its keys.
class ClientTargetingParametersProvider : public ITargetingParametersProvider {
public:
    ClientTargetingParametersProvider(ITargetingParametersHandler& handler,
                                      const IEpisodeModel& episodeModel,
                                      ILevelInfoFetcher& levelInfoFetcher,
                                      const ILevelAttemptsTracker& levelAttemptsTracker,
                                      const LivesManager& lives,
                                      TimedClientParametersTracker& timedParameters,
                                      const IGameItemAmountGetter& amounts);

    Json GetAdditionalTargetingParameters() const override;

private:
    int AmountOf(const char* item) const;

    const IEpisodeModel& episodeModel_;
    ILevelInfoFetcher& levelInfoFetcher_;
    const ILevelAttemptsTracker& levelAttemptsTracker_;
    const LivesManager& lives_;
    TimedClientParametersTracker& timedParameters_;
    const IGameItemAmountGetter& amounts_;
};
