// Asks whether the player wants to play a minigame that comes before the next level.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

struct IMinigame;
struct RewardPackage;

class IMinigameMainProgressionPregameView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("InvokePlayClicked", [this] { PlayClicked.Raise(); });
        a("InvokeSkipClicked", [this] { SkipClicked.Raise(); });
        a("InvokeExitClicked", [this] { ExitClicked.Raise(); });
    }
    virtual void Init(const IMinigame& minigame) = 0;
    virtual void ShowReward(const RewardPackage& reward) = 0;  // for a win

    Event<> PlayClicked, SkipClicked, ExitClicked;
};

struct IMinigamesMainProgressionAssetModel {
    virtual ~IMinigamesMainProgressionAssetModel() = default;
    virtual IMinigameMainProgressionPregameView& CreateMinigameMainProgressionPreGameView() = 0;
};
