#include "SpecialEpisodesWidgets.h"

void SpecialOrNormalWidget::Members(MemberList& m) {
    m("special", special_);
    m("normal", normal_);
}

void SpecialOrNormalWidget::Show(bool isSpecial) const {
    for (const Ref<Node>& node : special_) node->SetActive(isSpecial);
    for (const Ref<Node>& node : normal_) node->SetActive(!isSpecial);
}

void SpecialEpisodesEventsWidget::Members(MemberList& m) {
    SpecialOrNormalWidget::Members(m);
    m("follows", reactsToChanges_, "If off, the nodes don't change after they're created");
}

void SpecialEpisodesEventsWidget::Inject(ISpecialEpisodes& specialEpisodes) {
    Show(specialEpisodes.IsCurrentEpisodeSpecial());
    if (!reactsToChanges_) return;
    enteredSpecial_ =
        specialEpisodes.CurrentEpisodeChangedToSpecial.Connect([this] { Show(true); });
    leftSpecial_ =
        specialEpisodes.CurrentEpisodeChangedToNonSpecial.Connect([this] { Show(false); });
}

void SpecialEpisodesSwitcherWidget::Inject(const ISpecialEpisodesSwitcher& switcher) {
    Show(switcher.IsRunningWithSpecialEpisodeInvolved());
}

void SpecialEpisodesCurrencyEventsWidget::Members(MemberList& m) {
    SpecialOrNormalWidget::Members(m);
    m("isPromise", needsLevelReward_, "If on, only when winning the next level brings tickets");
}

void SpecialEpisodesCurrencyEventsWidget::Inject(
    const ISpecialEpisodesCurrencyGiver& currencyGiver) {
    currencyGiver_ = &currencyGiver;
    Update();
}

void SpecialEpisodesCurrencyEventsWidget::Update() const {
    Show(needsLevelReward_ ? currencyGiver_->AmountForLevel() > 0 : currencyGiver_->ShouldGive());
}

void SpecialEpisodesCurrencyEventsWidget::OnEnabled() {
    SpecialOrNormalWidget::OnEnabled();
    if (currencyGiver_) Update();
}

// Ignores a second press while the player is on the way.
void SpecialEpisodesBackButtonWidget::Actions(ActionList& a) {
    a("InvokeClicked", [this] {
        if (!switcher_->IsRunningWithSpecialEpisodeInvolved())
            switcher_->PushFlowForLastNormalEpisode();
    });
}

// ---------------------------------------------------------------- assets
void SpecialEpisodesAssetInstantiator::Members(MemberList& m) {
    m("asset", selectedAssetId_);
    m("parent", parent_, "Its own node by default");
}

void SpecialEpisodesAssetInstantiator::Inject(SpecialEpisodesClientAssets& assets) {
    if (!assets.AreAssetsAvailable()) return;
    Node& parent = parent_ ? *parent_ : Owner();
    instance_ = parent.Add(assets.AssetModel().CopyOf(selectedAssetId_));
    instance_->SetLayerRecursively(parent.layer);
}

void SpecialEpisodesAssetInstantiator::OnDestroyed() {
    ComponentLifecycleBroadcaster::OnDestroyed();
    if (instance_) instance_->Destroy();
}
