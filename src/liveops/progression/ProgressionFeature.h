// All parts of a feature that opens at a level. ProgressionFeatureFactory creates it.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

class ProgressionFeatureViewController;
struct IFeatureActivation;
struct IFeatureTypeHandler;
struct IProgressionFeatureActivator;
struct IProgressionFeatureAssets;
struct IProgressionFeatureClient;

struct ProgressionFeature {
    const std::string FeatureId;
    IFeatureTypeHandler& FeatureTypeHandler;
    IFeatureActivation& FeatureActivation;
    IProgressionFeatureActivator& ProgressionFeatureActivator;
    ProgressionFeatureViewController &IntroViewController, &InfoViewController;
    IProgressionFeatureClient& Client;
    IProgressionFeatureAssets& Assets;

    // Keeps the parts alive. Some of them only listen to events, so nothing else refers to them.
    std::vector<std::shared_ptr<void>> parts;
};

struct IProgressionFeaturesRegistry {
    virtual ~IProgressionFeaturesRegistry() = default;
    // Sorted by id.
    virtual std::vector<ProgressionFeature*> IterateAllFeatures() const = 0;
    virtual ProgressionFeature* TryGetFeature(std::string_view featureId) const = 0;  // or null
    // Features stay until the program ends. Throws if two of them have the same id.
    virtual ProgressionFeature& RegisterFeature(std::unique_ptr<ProgressionFeature> feature) = 0;
};
