#include "FeatureGallery.h"
#include "SampleFeature.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "liveops/features/FeatureCommands.h"

namespace {
// Other features register their class here, so that it's built with all modules. The sample is only
// added by command, so that it never gets into a player's document.
class SampleFeatureCommand {
public:
    SampleFeatureCommand(Commands& commands, IFeatureManager& features,
                         IFeatureActivatorRegistry& activators, IFeatureTimerRegistry& timers) {
        commands.Add("Features.Sample", "Adds a sample of a live feature for this run of the game",
                     [this, &features, &activators, &timers] {
                         if (!sample_) sample_.emplace(features, activators, timers);
                         return RefreshCalendar(&features);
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
