#include "FeatureGallery.h"
#include "SampleFeature.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "liveops/features/FeatureCommands.h"

namespace {
// Other features are registered as SampleFeature would be: built with all modules. This one only
// comes when somebody wants it, so that no player's document knows it.
class SampleFeatureCommand {
public:
    SampleFeatureCommand(Commands& commands, IFeatureManager& features,
                         IFeatureActivatorRegistry& activators, IFeatureTimerRegistry& timers) {
        commands.Add("Features.Sample", "Adds the sample of a live feature, for this run",
                     [this, &features, &activators, &timers] {
                         if (!sample_) sample_.emplace(features, activators, timers);
                         return AskForFeatures(&features);
                     });
    }

private:
    std::optional<SampleFeature> sample_;
};
}  // namespace

void RegisterSampleFeature(Container& c) {
    c.AddClass<SampleFeatureCommand, Commands, IFeatureManager, IFeatureActivatorRegistry,
               IFeatureTimerRegistry>("SampleFeatureCommand");
    c.AddClass<ComponentInjector<FeatureGallery, IFeatureManager>, IFeatureManager>(
        "FeatureGalleryInjector");
}

void RegisterSampleFeatureClasses() { RegisterComponent<FeatureGallery>("FeatureGallery"); }
