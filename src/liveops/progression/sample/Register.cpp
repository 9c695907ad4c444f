#include "ThemedSample.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "liveops/features/FeatureCommands.h"

namespace {
// Creates the sample only when the command is called, so that it doesn't get into players' saves.
// Real features are created with all other modules.
class ThemedSampleCommand {
public:
    ThemedSampleCommand(Commands& commands, IFeatureManager& features,
                        const ProgressionFeatureThemes& themes,
                        const ProgressionFeatureFactory& factory,
                        IViewPresentation& viewPresentation) {
        commands.Add("Features.ThemedSample",
                     "Adds the sample of a live feature that opens at a level, for this run",
                     [&, this] {
                         if (!sample_) sample_.emplace(features, themes, factory, viewPresentation);
                         return RefreshCalendar(&features);
                     });
    }

private:
    std::optional<ThemedSample> sample_;
};
}  // namespace

void RegisterThemedSample(Container& c) {
    c.AddClass<ThemedSampleCommand, Commands, IFeatureManager, ProgressionFeatureThemes,
               ProgressionFeatureFactory, IViewPresentation>("ThemedSampleCommand");
}

void RegisterThemedSampleClasses() { RegisterComponent<ThemedSampleView>("ThemedSampleView"); }
