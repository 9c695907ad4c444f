// Reports the player's progress to outside services.
#pragma once
#include "SpecificExternalAnalyticsConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"

// Listens to two models for as long as it lives and passes matching events on to
// IExternalAnalytics. It keeps references, so the services and the config getter must outlive it.
struct IEpisodeModel;
struct IExternalAnalytics;
struct IMainProgressionModel;

class SpecificExternalAnalyticsEmitter {
public:
    SpecificExternalAnalyticsEmitter(IExternalAnalytics& externalAnalytics,
                                     IEpisodeModel& episodeModel,
                                     IMainProgressionModel& mainProgressionModel,
                                     const IConfigGetter<SpecificExternalAnalyticsConfig>& config);

private:
    void OnProgressChanged();
    void OnEpisodeCompleted(const std::string& episodeId);

    IExternalAnalytics& externalAnalytics_;
    const IMainProgressionModel& mainProgressionModel_;
    const IConfigGetter<SpecificExternalAnalyticsConfig>& configGetter_;
    // Declared last, so they are destroyed before the references that their handlers use.
    Connection episodeCompleted_, progressChanged_;
};
