#include "MailRunGallery.h"

#include "LevelRushProgressView.h"

static constexpr int levelsOfStreets[] = {3, 5, 8}, allLevels = 16, biscuits = 3;

void MailRunGallery::Actions(ActionList& a) {
    a("Stop", [this] { Ride(1); });
    a("Street", [this] {
        Ride(Rewards()[std::size_t(std::min(2, TierAt(at_.currentStage)))]
                 .CumulativeSuccessesToUnlock -
             at_.currentStage);
    });
    a("TwelveStops", [this] { Ride(12); });
    a("Life", [this] { LoseLife(); });
    a("Setback", [this] { FallBack(); });
}

void MailRunGallery::Inject(LevelRushFeatureAssets& assets, IRewardIconFactory& icons) {
    if (!assets.AreAssetsAvailable()) return;
    at_.attemptsRemaining = at_.attemptsAllowed = biscuits;
    view_ = assets.GetAssetModel().CreateLevelRushProgressView(*place_);
    view_->Initialize(icons, at_, Rewards());
}

int MailRunGallery::TierAt(int stage) const {
    int tier = 0;
    for (const int levels : levelsOfStreets)
        if ((stage -= levels) >= 0) ++tier;
    return tier;
}

std::vector<ViewReward> MailRunGallery::Rewards() const {
    std::vector<ViewReward> rewards;
    int stage = 0;
    for (const int levels : levelsOfStreets) {
        stage += levels;
        rewards.push_back({.Items = {.items = {{{"Inventory", "Coin"}, 50 * levels}}},
                           .Availability = stage <= at_.currentStage
                                               ? ViewReward::ClaimState::Claimable
                                               : ViewReward::ClaimState::Locked,
                           .SuccessesForCompletion = levels,
                           .CumulativeSuccessesToUnlock = stage,
                           .TierIndex = int(rewards.size())});
    }
    return rewards;
}

void MailRunGallery::Show() {
    at_.currentTierIndex = TierAt(at_.currentStage);
    if (!view_) return;
    view_->UpdateProgress(at_, Rewards());
    view_->RefreshRewards(Rewards(), false);
}

// After the last box, starts again from the beginning.
void MailRunGallery::Ride(int stages) {
    const int tier = TierAt(at_.currentStage);
    at_.currentStage =
        at_.currentStage < allLevels ? std::min(at_.currentStage + stages, allLevels) : 0;
    if (TierAt(at_.currentStage) != tier) at_.attemptsRemaining = biscuits;
    Show();
}

void MailRunGallery::LoseLife() {
    if (at_.attemptsRemaining < 2) return FallBack();
    --at_.attemptsRemaining;
    Show();
}

void MailRunGallery::FallBack() {
    const int tier = TierAt(at_.currentStage);
    at_.currentStage = tier > 0 ? Rewards()[std::size_t(tier - 1)].CumulativeSuccessesToUnlock : 0;
    at_.attemptsRemaining = biscuits;
    Show();
}
