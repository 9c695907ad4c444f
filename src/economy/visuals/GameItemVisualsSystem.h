// The visuals of all items, and factories for the domains whose items are simply pictures.
#pragma once
#include "GameItemVisuals.h"
#include "IconCollections.h"

class IconVisualsFactory : public IGameItemVisualsFactory {
public:
    IconVisualsFactory(std::string domain, const IIconCollection& icons)
        : domain_(std::move(domain)), icons_(icons) {}
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;

private:
    std::string domain_;
    const IIconCollection& icons_;
};

class GameItemVisualsSystem {
public:
    static constexpr auto livesIconsPath = "LivesManager/LivesManagerIconCollection";

    explicit GameItemVisualsSystem(IInventoryService& inventory);

private:
    InventoryIconCollection inventoryIcons_;

public:
    GameItemVisualsFactory visualsFactory;

private:
    IconVisualsFactory inventoryVisuals_, livesVisuals_;
};
