// Creates the visuals of any item. Each domain registers a factory for its own.
#pragma once
#include "GameItemWidget.h"
#include "IGameItemVisualsFactory.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

#include <map>

class GameItemVisualsFactory : public IGameItemVisualsFactory,
                               public IGameItemVisualsFactoryRegistry {
public:
    void Register(IGameItemVisualsFactory& factory) override { factories_.push_back(&factory); }
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;

private:
    std::vector<IGameItemVisualsFactory*> factories_;
};

// Fills each widget with the visuals of its item, and replaces them when the item changes.
class GameItemWidgetHandler : public ComponentLifecycleHandler<GameItemWidget> {
public:
    explicit GameItemWidgetHandler(IGameItemVisualsFactory& visualsFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          visualsFactory_(visualsFactory) {}

private:
    struct Shown {
        Connection itemChanged;
        Ref<Node> visuals;
    };

    void InitializeComponent(GameItemWidget& widget) override;
    void TeardownComponent(GameItemWidget& widget) override { shown_.erase(&widget); }
    void UpdateWidget(GameItemWidget& widget);

    IGameItemVisualsFactory& visualsFactory_;
    std::map<const GameItemWidget*, Shown> shown_;
};
