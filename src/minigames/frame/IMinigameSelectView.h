// The view for choosing a minigame.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

struct IMinigame;
struct IMinigamesRegistry;

class IMinigameSelectView : public GenericView {
public:
    virtual void Initialize(const IMinigamesRegistry& minigames) = 0;
    Event<IMinigame*> MiniGameSelected;
    Event<> Dismiss;
};

struct IMinigamesFrontendAssetModel {
    virtual ~IMinigamesFrontendAssetModel() = default;
    virtual IMinigameSelectView& CreateMinigameSelectView() = 0;
};
