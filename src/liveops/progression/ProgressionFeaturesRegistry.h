#pragma once
#include "ProgressionFeature.h"

#include <map>
#include <stdexcept>

class ProgressionFeaturesRegistry : public IProgressionFeaturesRegistry {
public:
    std::vector<ProgressionFeature*> IterateAllFeatures() const override {
        std::vector<ProgressionFeature*> all;
        for (const auto& [id, feature] : features_) all.push_back(feature.get());
        return all;
    }
    ProgressionFeature* TryGetFeature(std::string_view featureId) const override {
        const auto found = features_.find(featureId);
        return found == features_.end() ? nullptr : found->second.get();
    }
    ProgressionFeature& RegisterFeature(std::unique_ptr<ProgressionFeature> feature) override {
        const auto [place, isNew] = features_.try_emplace(feature->FeatureId, std::move(feature));
        if (!isNew) throw std::logic_error("There are two features \"" + place->first + "\"");
        return *place->second;
    }

private:
    std::map<std::string, std::unique_ptr<ProgressionFeature>, std::less<>> features_;
};
