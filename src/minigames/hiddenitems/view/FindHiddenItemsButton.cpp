#include "FindHiddenItemsButton.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "liveops/entrypoints/FeatureButtonAnimators.h"
#include "minigames/hiddenitems/FindHiddenItemsData.h"
#include "ui/languages/L.h"

// ---------------------------------------------------------------- the button
void FindHiddenItemsFeatureButton::Members(MemberList& m) {
    m("chestImage", chestImage_);
    m("chestSprites", chestSprites_, "One for each tier");
    m("redNotification", redNotification_);
    m("tokens", flyingTokensAnimator_);
}

void FindHiddenItemsFeatureButton::SetProgress(
    const IFindHiddenItemsProgression& progression) const {
    if (chestSprites_.empty()) return;
    const auto tier = std::size_t(progression.CurrentTierIndex());
    chestImage_->picture = chestSprites_[std::min(tier, chestSprites_.size() - 1)];
}

Routine FindHiddenItemsFeatureButton::AnimateScore(int count) const {
    return flyingTokensAnimator_->AnimateTokens(count);
}

// ---------------------------------------------------------------- the button's controller
FindHiddenItemsFeatureButtonController::FindHiddenItemsFeatureButtonController(
    FindHiddenItemsFeatureButton& button, const FindHiddenItemsButtonServices& services)
    : services_(services), button_(button) {
    const auto update = [this](const auto&...) { UpdateStates(); };
    connections_.push_back(services_.activator.FeatureActivated.Connect(update));
    connections_.push_back(services_.activator.FeatureDeactivated.Connect(update));
    connections_.push_back(services_.flows.events.ProgressionChanged.Connect(update));
    connections_.push_back(
        services_.flows.inventory.InventoryChanged.Connect([this](const ItemChangeInfo& change) {
            if (change.item == InventoryItem::FindHiddenItemsObstacleRemover) UpdateStates();
        }));
    connections_.push_back(button.OnPress.Connect([this] { OnButtonPress(); }));
    UpdateStates();
}

float FindHiddenItemsFeatureButtonController::GetVerticalPosition() const {
    return button_ ? button_->Owner().WorldPosition().y : 0;
}

void FindHiddenItemsFeatureButtonController::UpdateStates() const {
    if (!button_ || !services_.activator.IsActive()) return;
    if (!services_.activator.HasExpired()) button_->SetProgress(services_.flows.progression);
    button_->SetCanClearTierNotification(services_.flows.progression.CanClearCurrentTier());
}

// The flow doesn't depend on the button, because that is replaced when the column is refreshed.
void FindHiddenItemsFeatureButtonController::OnButtonPress() const {
    if (!services_.activator.IsActive() ||
        services_.flowStack.IsFlowInStack<FindHiddenItemsMainFlow>() ||
        services_.flowStack.IsFlowInStack<FindHiddenItemsEndedFlow>())
        return;
    const bool nothingIsLeft = services_.activator.HasExpired() &&
                               !services_.flows.rewards.HasUnclaimed() &&
                               !services_.flows.progression.CanClearCurrentTier();
    if (nothingIsLeft)
        services_.flowStack.Push(std::make_shared<FindHiddenItemsEndedFlow>(services_.flows));
    else
        services_.flowStack.Push(std::make_shared<FindHiddenItemsMainFlow>(services_.flows));
}

bool FindHiddenItemsFeatureButtonController::HasAnimationsToPlay() const {
    return services_.levelRewardGiver.GetCurrentAmount() > 0;
}

Routine FindHiddenItemsFeatureButtonController::PlayAnimations() {
    const int brooms = services_.levelRewardGiver.GetCurrentAmount();
    services_.levelRewardGiver.Reset();
    return button_ ? button_->AnimateScore(brooms) : Routine();
}

// ---------------------------------------------------------------- among the side buttons
bool FindHiddenItemsFeatureSideButtonFactory::CanBeShown() const {
    return services_.activator.IsActive() && services_.flows.assets.AreAssetsAvailable();
}

FeatureSideButtonInstance* FindHiddenItemsFeatureSideButtonFactory::CreateInstance(Node& parent) {
    FindHiddenItemsFeatureButton& button =
        services_.flows.assets.GetAssetModel().CreateFindHiddenItemsFeatureButton(parent);
    button.Owner().name = Id();
    controllers_.push_back(
        std::make_unique<FindHiddenItemsFeatureButtonController>(button, services_));
    services_.animators.Register(*controllers_.back());
    return &button;
}

void FindHiddenItemsFeatureSideButtonFactory::DestroyInstance(FeatureSideButtonInstance& instance) {
    std::erase_if(controllers_, [&](const auto& controller) {
        if (controller->Button().Target() != &instance) return false;
        services_.animators.Unregister(*controller);
        return true;
    });
    instance.Owner().Destroy();
}

std::string FindHiddenItemsClientTime::FeatureType() const {
    return FindHiddenItemsFeatureHandler::type;
}
std::string FindHiddenItemsClientTime::CustomLabel() const { return L::Get("Finished"); }

// ---------------------------------------------------------------- before giving up a level
void HiddenItemsConsequenceToken::Members(MemberList& m) { m("amountLabel", amountLabel_); }

void HiddenItemsConsequenceToken::SetScore(int score) const {
    amountLabel_->Set(std::to_string(score));
}

HiddenItemsConsequence::HiddenItemsConsequence(
    FindHiddenItemsFeatureAssets& assets, const IFindHiddenItemsActivator& activator,
    const IFindHiddenItemsProgression& progression,
    const IFindHiddenItemsLevelRewardGiver& levelRewardGiver, IConsequenceRegistry& registry)
    : assets_(assets),
      activator_(activator),
      progression_(progression),
      levelRewardGiver_(levelRewardGiver) {
    registry.Register(*this);
}

// Once everything is found, levels bring no brooms, so there are none to lose.
bool HiddenItemsConsequence::IsValid(const LevelPlayingContext&) const {
    return !activator_.HasExpired() && !progression_.IsMaximumTierReached() &&
           assets_.AreAssetsAvailable();
}

Routine HiddenItemsConsequence::Show(IConsequenceView& view) {
    auto token = assets_.GetAssetModel().CreateHiddenItemsConsequenceToken();
    token->Find<HiddenItemsConsequenceToken>()->SetScore(levelRewardGiver_.GetMultipliedAmount());
    view.AddConsequence(std::move(token));
    return {};
}
