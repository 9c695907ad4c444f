// Lists what the runs of a feature need, according to their metadata. Includes the active runs, and
// those in the calendar that aren't over for this player.
#pragma once
#include "cloud/prerequisites/IPrerequisites.h"
#include "liveops/features/IFeatureManager.h"
#include "liveops/features/IUnfilteredFeatures.h"

#include <set>

template <class MetaData> class FeatureMetaDataPrerequisitesProvider final
    : public IPrerequisitesProvider {
public:
    using Get = std::function<Prerequisites(const MetaData&)>;
    FeatureMetaDataPrerequisitesProvider(const IFeatureManager& featureManager,
                                         const IUnfilteredFeatures& features,
                                         const IFeatureTypeHandler& handler, Get get)
        : featureManager_(featureManager),
          features_(features),
          handler_(handler),
          getPrerequisites_(std::move(get)) {}

    Prerequisites GetAllPrerequisites() const override {
        Prerequisites all;
        std::set<std::string> known;
        const auto add = [&](const FeatureData& run) {
            if (!known.insert(run.Id).second) return;
            if (const auto metaData = featureManager_.GetFeatureInstanceMetaData<MetaData>(run))
                for (auto& one : getPrerequisites_(*metaData)) all.push_back(std::move(one));
        };
        for (const FeatureData& run : features_.GetAvailableFeaturesForHandler(handler_)) add(run);
        for (const ActivatedFeature& run : features_.GetActiveFeaturesForHandler(handler_))
            add(run->GetFeatureData());
        return all;
    }

private:
    const IFeatureManager& featureManager_;
    const IUnfilteredFeatures& features_;
    const IFeatureTypeHandler& handler_;
    const Get getPrerequisites_;
};
