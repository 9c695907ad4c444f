// The counter of lives. Shows how many there are and the time until the next one, or how long they
// stay unlimited.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "economy/grants/GameItemId.h"
#include "economy/items/IInventoryService.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber.h"
#include "rewards/effects/IRewardTransactionTarget.h"

#include <map>
#include <optional>

struct ILivesManager;

struct CountedLives {
    int lives = 0, secondsToNext = 0;
};

enum class RefreshTimeLabel : bool { No, Yes };

class LifeWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    void Refresh(int amount, int timeLeft, bool hasUnlimitedLives, RefreshTimeLabel refreshTime);

    const ILivesManager* livesManager = nullptr;  // set by LifeWidgetController
    bool disableUpdates = false;                  // while a reward flies in: Refresh does nothing
    CountedLives lastCounted;  // the latest values without unlimited lives, if there were any

private:
    Ref<Text> labelAmount_, labelTime_;
    Ref<Node> unlimited_;   // shown instead of the amount
    Ref<Node> outOfLives_;  // shown when no life is left
    bool ignoreUpdates_ = false;
};

// Refreshes one counter when lives change, and once a second.
class LifeWidgetController {
public:
    LifeWidgetController(LifeWidget& widget, IInventoryService& inventory,
                         const ILivesManager& livesManager, std::optional<CountedLives>& counted);
    void RefreshWidget() const;

private:
    bool IsTimeKnown() const;
    Routine RefreshEverySecond() const;

    LifeWidget& widget_;
    IInventoryService& inventory_;
    const ILivesManager& livesManager_;
    std::optional<CountedLives>& counted_;
    Connection inventoryChanged_;
    Fiber update_;
};

class LifeWidgetHandler : public ComponentLifecycleHandler<LifeWidget> {
public:
    LifeWidgetHandler(IInventoryService& inventory, ILivesManager& livesManager)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          inventory_(inventory),
          livesManager_(livesManager) {}

private:
    void InitializeComponent(LifeWidget& widget) override;
    void TeardownComponent(LifeWidget& widget) override { controllers_.erase(&widget); }

    IInventoryService& inventory_;
    const ILivesManager& livesManager_;
    std::optional<CountedLives> counted_;  // shared by all widgets, even later ones
    std::map<const LifeWidget*, LifeWidgetController> controllers_;
};

// Lets a reward set the counter while it flies in. There is one target for lives and one for
// unlimited time.
class LifeWidgetTransactionTarget : public Component,
                                    public IRewardTransactionTarget,
                                    public IRewardTransactionTargetLifetime {
public:
    void Members(MemberList& m) override;

    GameItemId GetGameItemId() const override { return gameItemId_; }
    Node& RectTransform() override { return Owner(); }
    void SetAmount(int amount) override;
    void Started(int startAmount, int endAmount) override;
    void Ended() override { lifeWidget_->disableUpdates = false; }

private:
    GameItemId gameItemId_;
    bool isUnlimited_ = false;
    Ref<LifeWidget> lifeWidget_;
    int endAmount_ = 0;
};
