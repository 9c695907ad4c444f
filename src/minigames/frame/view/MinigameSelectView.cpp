#include "MinigameSelectView.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigamesRegistry.h"

void MinigameButton::Members(MemberList& m) {
    m("icon", icon_);
    m("label", label_);
}

void MinigameButton::Initialize(const Picture* iconImage, const std::string& label) {
    label_->Set(label);
    if (iconImage) icon_->picture = iconImage;
    icon_->SetEnabled(iconImage);
}

void LevelSelectButton::Members(MemberList& m) {
    m("label", label_);
    m("enabledRoot", enabledRoot_);
    m("disabledRoot", disabledRoot_);
}

void LevelSelectButton::Initialize(int levelIndex, bool levelEnabled) {
    levelIndex_ = levelIndex;
    levelEnabled_ = levelEnabled;
    enabledRoot_->SetActive(levelEnabled);
    disabledRoot_->SetActive(!levelEnabled);
    label_->Set(std::to_string(levelIndex + 1));
}

void MinigameSelectView::Members(MemberList& m) {
    m("button", buttonTemplate_);
    m("buttonsLayoutGroup", buttonsLayoutGroup_);
}

void MinigameSelectView::Initialize(const IMinigamesRegistry& minigames) {
    for (IMinigame* const minigame : minigames.IterateMinigames()) {
        if (!minigame->AssetsReady()) continue;
        Node& node = *buttonTemplate_.Copy(*buttonsLayoutGroup_);
        node.name = minigame->Id();
        auto& button = TypeQuery::FindImplementationOfTypeOnPrefab<MinigameButton>(node);
        button.Initialize(minigame->Icon(), minigame->DisplayName());
        pressed_.push_back(
            button.OnPress.Connect([this, minigame] { MiniGameSelected.Raise(minigame); }));
    }
}

IMinigameSelectView& MinigamesFrontendAssetModel::CreateMinigameSelectView() {
    return CreateView<IMinigameSelectView>("MinigamesFrontend/MinigameSelectView");
}
