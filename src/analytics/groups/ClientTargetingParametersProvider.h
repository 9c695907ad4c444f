// The player's progress and items, which the service can use to choose settings and content.
#pragma once
#include "cloud/requests/ITargetingParametersHandler.h"

class LivesManager;
class TimedClientParametersTracker;
struct IEpisodeModel;
struct IGameItemAmountGetter;
struct ILevelAttemptsTracker;
struct ILevelInfoFetcher;

// No other provider may use the same keys.
class ClientTargetingParametersProvider : public ITargetingParametersProvider {
public:
    // Creating the object is enough to register it. The handler isn't kept, but the other
    // arguments are held by reference and must outlive the provider.
    ClientTargetingParametersProvider(ITargetingParametersHandler& handler,
                                      const IEpisodeModel& episodeModel,
                                      ILevelInfoFetcher& levelInfoFetcher,
                                      const ILevelAttemptsTracker& levelAttemptsTracker,
                                      const LivesManager& lives,
                                      TimedClientParametersTracker& timedParameters,
                                      const IGameItemAmountGetter& amounts);

    // Builds a new table on each call.
    Json GetAdditionalTargetingParameters() const override;

private:
    int AmountOf(const char* item) const;

    const IEpisodeModel& episodeModel_;
    // Not const, because its method is called through a plain reference. A const method may still
    // do so, as its constness doesn't extend to what a reference member refers to.
    ILevelInfoFetcher& levelInfoFetcher_;
    const ILevelAttemptsTracker& levelAttemptsTracker_;
    const LivesManager& lives_;
    TimedClientParametersTracker& timedParameters_;
    const IGameItemAmountGetter& amounts_;
};
