/*
 * Feeds the counters of lives from the inventory and the lives manager, and hands them over to
 * rewards that fly in. The handler keeps one controller per widget, which pushes amounts and times
 * into the widget on inventory changes and every second. While a transaction target drives the
 * widget, those pushes are dropped, and the target works out what to show from the values the
 * controller left in the widget.
 */
#include "LifeWidget.h"

#include "economy/items/InventoryItem.h"
#include "economy/lives/ILivesManager.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/languages/L.h"

void LifeWidget::Members(MemberList& m) {
    m("amount", labelAmount_);
    m("time", labelTime_);
    m("unlimited", unlimited_);
    m("spent", outOfLives_);
    m("ignoreUpdates", ignoreUpdates_);
}

void LifeWidget::Refresh(int amount, int timeLeft, bool hasUnlimitedLives,
                         RefreshTimeLabel refreshTime) {
    if (disableUpdates) return;
    // ignoreUpdates_ freezes just the number. The unlimited mark, the out-of-lives mark and the
    // time still change.
    if (!ignoreUpdates_) labelAmount_->Set(std::to_string(amount));
    unlimited_->SetActive(hasUnlimitedLives);
    labelAmount_->Owner().SetActive(!hasUnlimitedLives);
    if (outOfLives_) outOfLives_->SetActive(amount == 0 && !hasUnlimitedLives);
    if (refreshTime == RefreshTimeLabel::No) return;
    // With no time left, the label reads zeros during unlimited lives and the "Full" text
    // otherwise.
    if (timeLeft > 0)
        labelTime_->Set(L::FormatSecondsAsColumnSeparated(timeLeft, ""));
    else
        labelTime_->Set(hasUnlimitedLives ? "00:00:00" : L::Get("Full"));
}

// ---------------------------------------------------------------- the real amounts
LifeWidgetController::LifeWidgetController(LifeWidget& widget, IInventoryService& inventory,
                                           const ILivesManager& livesManager,
                                           std::optional<CountedLives>& counted)
    : widget_(widget),
      inventory_(inventory),
      livesManager_(livesManager),
      counted_(counted),
      inventoryChanged_(inventory.InventoryChanged.Connect([this](const ItemChangeInfo& info) {
          if (info.item == InventoryItem::Life || info.item == InventoryItem::UnlimitedLives)
              RefreshWidget();
      })) {
    widget.livesManager = &livesManager;
    update_.Start(RefreshEverySecond());
}

// Until boot has completed, the maximum of lives isn't known.
bool LifeWidgetController::IsTimeKnown() const {
    return livesManager_.HasUnlimitedLives() || livesManager_.LifeRegenerationMaxCount() > 0;
}

void LifeWidgetController::RefreshWidget() const {
    const bool unlimited = livesManager_.HasUnlimitedLives();
    const CountedLives now{inventory_.GetAmount(InventoryItem::Life),
                           livesManager_.GetRegenerationTimeLeft()};
    // Unlimited time fills up the lives, so the last values from before it are kept. With 3 lives
    // before the grant and 5 after, counted_ stays at 3.
    if (!unlimited || !counted_) counted_ = now;
    widget_.lastCounted = *counted_;
    widget_.Refresh(now.lives,
                    unlimited ? livesManager_.GetTimeLeftForInfiniteLives() : now.secondsToNext,
                    unlimited, IsTimeKnown() ? RefreshTimeLabel::Yes : RefreshTimeLabel::No);
}

Routine LifeWidgetController::RefreshEverySecond() const {
    // Shows the amount at once, even if the time label has to wait for the maximum of lives.
    RefreshWidget();
    for (;;) {
        while (!IsTimeKnown()) co_yield NextStep;
        RefreshWidget();
        co_yield FiberHelper::Wait(1);
    }
}

void LifeWidgetHandler::InitializeComponent(LifeWidget& widget) {
    // try_emplace keeps an existing entry, so an old controller has to go first.
    controllers_.erase(&widget);
    controllers_.try_emplace(&widget, widget, inventory_, livesManager_, counted_);
}

// ---------------------------------------------------------------- rewards that fly in
void LifeWidgetTransactionTarget::Members(MemberList& m) {
    m("gameItemId", gameItemId_);
    m("isUnlimited", isUnlimited_);
    m("lifeWidget", lifeWidget_);
}

void LifeWidgetTransactionTarget::Started(int startAmount, int endAmount) {
    endAmount_ = endAmount;
    SetAmount(startAmount);
}

// Unlimited time has already been granted, and has filled up the lives. Subtracts the part that is
// still flying in. If no time is left then, shows the lives from before the grant.
void LifeWidgetTransactionTarget::SetAmount(int amount) {
    lifeWidget_->disableUpdates = false;
    if (isUnlimited_) {
        const ILivesManager* const lives = lifeWidget_->livesManager;
        const int left = lives ? lives->GetTimeLeftForInfiniteLives() : 0;
        // With 2100 seconds left, of which a reward ending at 1800 has shown 600, the label gets
        // 600 + 2100 - 1800 = 900.
        const int timeLeft = std::max(amount + left - endAmount_, 0);
        const CountedLives& counted = lifeWidget_->lastCounted;
        lifeWidget_->Refresh(counted.lives, timeLeft > 0 ? timeLeft : counted.secondsToNext,
                             timeLeft > 0, RefreshTimeLabel::Yes);
    } else {
        lifeWidget_->Refresh(amount, 0, false, RefreshTimeLabel::No);
    }
    // Locks out the controller's refreshes until the next SetAmount or Ended. Without this, the
    // full amount would appear before the reward has landed.
    lifeWidget_->disableUpdates = true;
}
