#include "GameItemVisuals.h"

#include "engine/node/rectangle.h"

std::unique_ptr<Node> GameItemVisualsFactory::TryCreateVisuals(const GameItemId& gameItemId) {
    for (IGameItemVisualsFactory* const factory : factories_)
        if (auto visuals = factory->TryCreateVisuals(gameItemId)) return visuals;
    return nullptr;
}

void GameItemWidgetHandler::InitializeComponent(GameItemWidget& widget) {
    shown_[&widget].itemChanged =
        widget.ItemChanged.Connect([this, &widget] { UpdateWidget(widget); });
    UpdateWidget(widget);
}

void GameItemWidgetHandler::UpdateWidget(GameItemWidget& widget) {
    Ref<Node>& shown = shown_[&widget].visuals;
    if (shown) shown->Destroy();
    auto visuals = visualsFactory_.TryCreateVisuals(widget.Item());
    Node& anchor = widget.Anchor();
    anchor.SetActive(bool(visuals));
    if (!visuals) return;
    visuals->SetLayerRecursively(anchor.layer);
    visuals->position = {};
    visuals->rotation = {};
    visuals->scale = {1, 1, 1};
    visuals->GetRectangle().Write({});
    shown = anchor.Add(std::move(visuals));
}
