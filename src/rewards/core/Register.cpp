#include "RewardIcon.h"
#include "RewardIconGallery.h"
#include "RewardIcons.h"
#include "boot/di/Container.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterRewardIcons(Container& c) {
    constexpr auto icons = "RewardIconsSystem";
    c.Add<RewardIconsSystem>(icons);
    c.Gives(icons, &RewardIconsSystem::iconFactory)
        .As<IRewardIconFactory, IRewardIconFactoryRegistry>();
    c.Gives(icons, &RewardIconsSystem::amountTexts).As<IRewardIconAmountTextProviderRegistry>();
    c.AddClass<RewardIconGalleryHandler, IGameItemInfoProviderRegistry, IRewardIconFactory>(
        "RewardIconGallery");
}

void RegisterRewardIconClasses() {
    RegisterComponent<RewardIcon>("RewardIcon");
    RegisterComponent<RewardIconGallery>("RewardIconGallery");
    RegisterData<RewardIconDatabase>(RewardIconDatabase::path);
}
