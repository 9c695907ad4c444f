#include "MinigameMainProgressionPregameView.h"

#include "economy/items/InventoryItem.h"
#include "engine/canvas/text.h"
#include "minigames/frame/IMinigame.h"
#include "rewards/core/RewardPackage.h"

void MinigameMainProgressionPregameView::Members(MemberList& m) {
    m("title", title_);
    m("subTitle", subTitle_);
    m("backgroundPivot", backgroundPivot_);
    m("starsText", starsText_);
    m("coinsText", coinsText_);
}

void MinigameMainProgressionPregameView::Init(const IMinigame& minigame) {
    title_->Set(minigame.DisplayName());
    subTitle_->Set(minigame.PregameSubtitle());
    minigame.CreatePregameBackground(*backgroundPivot_);
}

void MinigameMainProgressionPregameView::ShowReward(const RewardPackage& reward) {
    for (const auto& [id, amount] : reward.gameItemsPackage.items) {
        if (id.item == InventoryItem::StoryCurrency) starsText_->Set(std::to_string(amount));
        if (id.item == InventoryItem::Coin) coinsText_->Set(std::to_string(amount));
    }
}

IMinigameMainProgressionPregameView&
MinigamesMainProgressionAssetModel::CreateMinigameMainProgressionPreGameView() {
    return CreateView<IMinigameMainProgressionPregameView>(
        "MinigamesMainProgression/MinigameMainProgressionPreGameView");
}
