#include "RewardedAdsWidgetDatabase.h"

#include "IRewardedAdsView.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"

void* RewardedAdsWidgetDatabase::Create(std::string_view context,
                                        void* (*cast)(IRewardedAdsWidget&)) {
    const auto* const database = Templates::Current().FindData<RewardedAdsWidgetDatabase>(path);
    if (!database) return nullptr;
    for (const TemplatePath& widget : database->widgetTemplates) {
        auto* const original = Assets::Get<IRewardedAdsWidget>(widget);
        if (original && original->SupportsContext(context) && cast(*original))
            return cast(
                Assets::Create<IRewardedAdsWidget>(widget, NodeTree::Current().PersistentScene()));
    }
    return nullptr;
}
