#include "GameItemVisualsSystem.h"

#include "engine/canvas/image.h"
#include "engine/node/templates.h"

std::unique_ptr<Node> IconVisualsFactory::TryCreateVisuals(const GameItemId& gameItemId) {
    const Picture* const icon =
        gameItemId.domain == domain_ ? icons_.FindIcon(gameItemId.item) : nullptr;
    if (!icon) return nullptr;
    auto visuals = Templates::Current().GetOriginal("ui/Icon").Copy();
    visuals->Find<Image>()->picture = icon;
    return visuals;
}

static const IIconCollection& LivesIcons() {
    return Templates::Current().GetData<IconCollection>(GameItemVisualsSystem::livesIconsPath);
}

GameItemVisualsSystem::GameItemVisualsSystem(IInventoryService& inventory)
    : inventoryIcons_(inventory),
      inventoryVisuals_("Inventory", inventoryIcons_),
      livesVisuals_("LivesManager", LivesIcons()) {
    visualsFactory.Register(inventoryVisuals_);
    visualsFactory.Register(livesVisuals_);
}
