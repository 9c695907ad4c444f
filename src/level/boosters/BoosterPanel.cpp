/*
 * Fills the panel with one button per booster and keeps the buttons up to date during a level.
 * Initialize supplies the level's state, SetupBoosterButtons the board's side, and DetachFromBoard
 * drops both. Clicks are passed on through BoosterButtonClicked. The flow that uses a booster sets
 * selectedBooster and then calls UpdateButtons, which works out each button's state from it.
 */
#include "BoosterPanel.h"

#include "BoosterConfirmationOverlay.h"
#include "BoosterPanelSimplePositionAnimation.h"
#include "board/boosters/IBoosterUtility.h"
#include "engine/assets/asset_loader.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/start/IBoosterModel.h"

#include <algorithm>

void BoosterPanel::Members(MemberList& m) {
    m("activationPivot", activationPivot_);
    m("boosterButton", boosterButton_);
    m("panel", panel_);
    m("boosterPanelSimplePositionAnimation", boosterPanelSimplePositionAnimation_);
    m("confirmationOverlayContainer", confirmationOverlayContainer_);
    m("selectedBoosterButtonPivot", selectedBoosterButtonPivot_);
}

void BoosterPanel::Initialize(const ILevelSessionData& data) {
    // Can be null, in which case CanUseBoosters is false.
    playStateReader_ = data.GetCustomData<ILevelPlayStateReader>();
}

// The state is Failed until the level is decided.
bool BoosterPanel::CanUseBoosters() const {
    return boosterPanelSimplePositionAnimation_->IsVisible() && playStateReader_ &&
           playStateReader_->State() == LevelState::Failed;
}

void BoosterPanel::SetupBoosterButtons(std::vector<IBoosterDefinition*> boosters,
                                       IBoosterUtility& boosterUtility,
                                       IBoosterStateInfo& boosterStateInfo) {
    boosterUtility_ = &boosterUtility;
    boosterStateInfo_ = &boosterStateInfo;
    boosterStateInfo.SetupParent(*boosterPanelSimplePositionAnimation_);
    // Stable, so boosters that unlock at the same level keep their given order: levels 5, 2, 5
    // become 2, 5, 5. The list is a copy, so the caller's order doesn't change.
    std::ranges::stable_sort(boosters, {}, [](const IBoosterDefinition* booster) {
        return booster->MetaData().unlockAtLevelIndex;
    });
    for (IBoosterDefinition* const booster : boosters) AddButton(*booster);
    panel_->SetLayerRecursively(panel_->layer);
    // Only sets a flag, so several changes between two updates cost a single refresh.
    availabilityChanged_ =
        boosterUtility.BoosterAvailabilityChanged.Connect([this] { buttonStateDirty_ = true; });
    UpdateButtons();
}

void BoosterPanel::AddButton(IBoosterDefinition& booster) {
    auto& button = Assets::Create<BoosterButton>(boosterButton_, *panel_);
    button.Owner().name = booster.MetaData().id;
    button.Setup(booster, *selectedBoosterButtonPivot_);
    // The connection is kept with the panel, because its handler uses this.
    clicks_.push_back(
        button.OnClick.Connect([this](const std::string& id) { BoosterButtonClicked.Raise(id); }));
    buttons_.emplace_back(button);
}

// From here on UpdateButtons returns early and CanUseBoosters is false, which also ends a booster
// flow that is still running.
void BoosterPanel::DetachFromBoard() {
    availabilityChanged_ = {};
    playStateReader_ = nullptr;
    boosterUtility_ = nullptr;
    boosterStateInfo_ = nullptr;
}

void BoosterPanel::UpdateButtons() {
    buttonStateDirty_ = false;
    // Set and cleared together with boosterUtility_, so this one check covers both.
    if (!boosterStateInfo_) return;
    for (const Ref<BoosterButton>& button : buttons_)
        button->Update(boosterStateInfo_->Get(button->Booster(), selectedBooster),
                       boosterUtility_->IsBoosterFree(button->BoosterId()));
}

void BoosterPanel::OnUpdate() {
    // Refreshes on every update while the pivot is active, otherwise only after a change in
    // availability.
    if (activationPivot_->Active() || buttonStateDirty_) UpdateButtons();
}
