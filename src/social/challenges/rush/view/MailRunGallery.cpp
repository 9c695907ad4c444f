/*
 * Simulates a run through three streets, so that the track can be tried without playing. The
 * buttons change progress_ through Advance, LoseLife or ReturnToStreetStart, which end in Show,
 * and Show passes the new state to the view. The view exists only after Inject has found the
 * assets available. Until then, the buttons still change the stage but nothing is drawn.
 */
#include "MailRunGallery.h"

#include "LevelRushProgressView.h"

// levelCount has to stay the sum of the streets: 3 + 5 + 8 = 16.
static constexpr int levelsPerStreet[] = {3, 5, 8}, levelCount = 16, attemptsPerStreet = 3;

void MailRunGallery::Actions(ActionList& a) {
    a("Stop", [this] { Advance(1); });
    a("Street", [this] {
        // At stage 4, this advances by 8 - 4 = 4 stops. At stage 16, TierAt returns 3, so the
        // index is limited to the last reward, and Advance(0) starts again from 0.
        Advance(Rewards()[std::size_t(std::min(2, TierAt(progress_.currentStage)))]
                    .CumulativeSuccessesToUnlock -
                progress_.currentStage);
    });
    a("TwelveStops", [this] { Advance(12); });  // into the last street
    a("Life", [this] { LoseLife(); });
    a("Setback", [this] { ReturnToStreetStart(); });
}

void MailRunGallery::Inject(LevelRushFeatureAssets& assets, IRewardIconFactory& icons) {
    if (!assets.AreAssetsAvailable()) return;
    progress_.attemptsRemaining = progress_.attemptsAllowed = attemptsPerStreet;
    view_ = assets.GetAssetModel().CreateLevelRushProgressView(*viewParent_);
    view_->Initialize(icons, progress_, Rewards());
}

int MailRunGallery::TierAt(int stage) const {
    int tier = 0;
    // Stage 4 becomes 1, -4 and -12, which gives tier 1. The last stage, 16, becomes 13, 8 and 0,
    // which gives 3, one more than the last index of levelsPerStreet.
    for (const int levels : levelsPerStreet)
        if ((stage -= levels) >= 0) ++tier;
    return tier;
}

std::vector<ViewReward> MailRunGallery::Rewards() const {
    std::vector<ViewReward> rewards;
    int stage = 0;
    for (const int levels : levelsPerStreet) {
        stage += levels;
        rewards.push_back({.Items = {.items = {{{"Inventory", "Coin"}, 50 * levels}}},
                           .Availability = stage <= progress_.currentStage
                                               ? ViewReward::ClaimState::Claimable
                                               : ViewReward::ClaimState::Locked,
                           .SuccessesForCompletion = levels,
                           .CumulativeSuccessesToUnlock = stage,
                           .TierIndex = int(rewards.size())});
    }
    return rewards;
}

void MailRunGallery::Show() {
    progress_.currentTierIndex = TierAt(progress_.currentStage);
    if (!view_) return;
    view_->UpdateProgress(progress_, Rewards());
    view_->RefreshRewards(Rewards(), false);
}

// After the last box, starts again from the beginning.
void MailRunGallery::Advance(int stages) {
    const int tier = TierAt(progress_.currentStage);
    progress_.currentStage = progress_.currentStage < levelCount
                                 ? std::min(progress_.currentStage + stages, levelCount)
                                 : 0;
    // Going from 16 back to 0 also changes the tier, so a new run starts with all attempts.
    if (TierAt(progress_.currentStage) != tier) progress_.attemptsRemaining = attemptsPerStreet;
    Show();
}

void MailRunGallery::LoseLife() {
    // The last attempt is never shown as 0: losing it causes the setback, which refills the
    // attempts.
    if (progress_.attemptsRemaining < 2) return ReturnToStreetStart();
    --progress_.attemptsRemaining;
    Show();
}

void MailRunGallery::ReturnToStreetStart() {
    const int tier = TierAt(progress_.currentStage);
    // The end of the street before is the start of this one: stage 5 is in tier 1, so it falls
    // back to 3.
    progress_.currentStage =
        tier > 0 ? Rewards()[std::size_t(tier - 1)].CumulativeSuccessesToUnlock : 0;
    progress_.attemptsRemaining = attemptsPerStreet;
    Show();
}
