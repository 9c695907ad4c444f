#include "PrerequisiteResolver.h"
#include "ThemedFeatureAssets.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/IContentManifestTransition.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "foundation/console/commands.h"
#include "foundation/flows/full_screen.h"
#include "foundation/text/format.h"

namespace {
struct ThemedFeatureCommands {
    ThemedFeatureCommands(Commands& commands, const ThemedFeatureAssetsGenerator& generator,
                          const AutomaticAssetBundlesSystem& archives) {
        commands.Add(
            "Features.Assets",
            "Lists the archive that each themed feature would show now, and where it is",
            [&commands, &generator, &archives] {
                for (const auto& [feature, identifier] : generator.GeneratedThemedFeatureAssets()) {
                    if (!identifier->CanProvide())
                        return commands.Fail("There is no content/Themes/" + feature + "/Default");
                    const AssetIdentifier archive = identifier->Get();
                    PrintLine(
                        Format("{0} {1} {2}", feature, archive.Id, archives.StateOf(archive)));
                }
            });
    }
};
}  // namespace

void RegisterThemedFeatures(Container& c) {
    c.AddClass<AutomaticAssetBundleResolver, IAutomaticAssetBundlesAccessRepository,
               IExistenceQuerier, IPrerequisites>("AutomaticAssetBundlesPrerequisitesComposer");
    c.AddClass<PrerequisiteResolver, IPrerequisites, AssetSyncEvents, IApplicationLifeCycleEvents,
               IFullScreenManager, IContentManifestTransition, IFeatureEvents>(
        "PrerequisitesSystemComposer");
    c.AddClass<ThemedFeatureAssetsServices, IPrerequisites, IFeatureManager, IUnfilteredFeatures,
               FeatureAssetsServices>("ThemedFeatureAssetsServices")
        .As<ThemedFeatureAssetsServices>();
    c.AddClass<ThemedFeatureAssetsGenerator, ThemedFeatureAssetsServices>(
         "ThemedFeatureAssetsSystemComposer")
        .As<ThemedFeatureAssetsGenerator>();
    c.AddClass<ThemedFeatureCommands, Commands, ThemedFeatureAssetsGenerator,
               AutomaticAssetBundlesSystem>("ThemedFeatureCommands");
}
