// A feature that opens at a level, put together: ProgressionFeatureFactory makes it.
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

    // What it is made of. Some of it only listens, and nobody else keeps it.
    std::vector<std::shared_ptr<void>> parts;
};

struct IProgressionFeaturesRegistry {
    virtual ~IProgressionFeaturesRegistry() = default;
    // In the order of their ids.
    virtual std::vector<ProgressionFeature*> IterateAllFeatures() const = 0;
    virtual ProgressionFeature* TryGetFeature(std::string_view featureId) const = 0;  // or null
    // They stay until the program ends. A second one with the same id is an error.
    virtual ProgressionFeature& RegisterFeature(std::unique_ptr<ProgressionFeature> feature) = 0;
};
