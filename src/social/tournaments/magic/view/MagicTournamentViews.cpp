#include "MagicTournamentViews.h"

#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

namespace tournaments {
// ---------------------------------------------------------------- retries
void MagicTournamentOfferView::Members(MemberList& m) {
    m("retryButton", retryButton_);
    m("currency", currency_, "Shown with the price");
    m("costIcon", costIcon_, "Coins fly to it");
    m("priceText", priceText_);
    m("unlimitedLives", unlimitedLives_);
}

void MagicTournamentOfferView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseClicked.Raise(); });
    a("InvokeRetry", [this] { RetryButtonPressed.Raise(); });
}

void MagicTournamentOfferView::ShowRetry(bool isOffered, int cost, bool unlimitedLivesEnabled) {
    retryButton_->SetActive(isOffered);
    currency_->SetActive(isOffered);
    unlimitedLives_->SetActive(isOffered && unlimitedLivesEnabled);
    priceText_->Set(std::to_string(cost));
}

void MagicTournamentIntroView::Members(MemberList& m) {
    m("startButton", startButton_);
    MagicTournamentOfferView::Members(m);
}

void MagicTournamentIntroView::Actions(ActionList& a) {
    MagicTournamentOfferView::Actions(a);
    a("InvokeStart", [this] { StartClicked.Raise(); });
}

void MagicTournamentIntroView::Initialize(bool isRetry, int cost, bool unlimitedLivesEnabled) {
    startButton_->SetActive(!isRetry);
    ShowRetry(isRetry, cost, unlimitedLivesEnabled);
}

// ---------------------------------------------------------------- the end
void MagicTournamentEndView::Members(MemberList& m) {
    m("exitButton", exitButton_);
    m("claimButton", claimButton_);
    m("continueButton", continueButton_);
    m("takeButton", takeButton_, "On the prize");
    m("rankLabel", rankLabel_);
    m("rewardPackageWidget", rewardPackageWidget_);
    m("rewards", rewards_);
    MagicTournamentOfferView::Members(m);
}

void MagicTournamentEndView::SetUnclaimedState() {
    exitButton_->SetActive(false);
    claimButton_->SetActive(true);
    continueButton_->SetActive(false);
    ShowRetry(false, 0, false);
}

void MagicTournamentEndView::SetClaimedState() {
    claimButton_->SetActive(false);
    continueButton_->SetActive(true);
    ShowRetry(false, 0, false);
}

void MagicTournamentEndView::SetRetryState(int retryCost, bool unlimitedLivesEnabled,
                                           bool prizeWaits) {
    takeButton_->SetActive(prizeWaits);
    claimButton_->SetActive(false);
    continueButton_->SetActive(false);
    ShowRetry(true, retryCost, unlimitedLivesEnabled);
}

void MagicTournamentEndView::SetNoRewardState() {
    SetClaimedState();
    rewardPackageWidget_->SetActive(false);
}

// Players without points have no rank to show.
void MagicTournamentEndView::SetRank(int rank) {
    rankLabel_->Set(rank < 1 ? "" : "#" + std::to_string(rank));
}

void MagicTournamentEndView::SetReward(const std::optional<GameItemsPackage>& endReward) {
    const bool hasItems = endReward && !endReward->items.empty();
    rewardPackageWidget_->SetActive(hasItems);
    if (hasItems) rewards_->InstantiateRewards(*endReward);
}

// ---------------------------------------------------------------- the standings
void MagicTournamentLeaderboardEntry::Members(MemberList& m) {
    m("person", person_);
    m("rankLabel", rankLabel_);
    m("scoreLabel", scoreLabel_);
    m("backgroundDefault", backgroundDefault_);
    m("backgroundPlayer", backgroundPlayer_);
    m("rankBackground", rankBackground_, "Behind the first place");
    m("light", jarLight_, "Brightest in the first row");
    m("rewards", rewards_, "Only shown for the first place");
}

// The row shows its place in the list, but the prize depends on the rank.
void MagicTournamentLeaderboardEntry::UpdateVisuals(const Data& entryData) {
    person_->Show(entryData.Name, entryData.Avatar);
    rankLabel_->Set(std::to_string(entryData.Index));
    scoreLabel_->Set(std::to_string(entryData.Score));
    backgroundPlayer_->SetActive(entryData.IsPlayer);
    backgroundDefault_->SetActive(!entryData.IsPlayer);
    jarLight_->alpha = entryData.Score > 0
                           ? float(entryData.Count - entryData.Index + 1) / float(entryData.Count)
                           : 0;
    const bool isFirst = entryData.Rank == 1 && entryData.Score > 0;
    rankBackground_->SetActive(isFirst);
    rewards_->Owner().SetActive(isFirst && entryData.EndReward);
    if (isFirst && entryData.EndReward) rewards_->InstantiateRewards(*entryData.EndReward);
}

void MagicTournamentMainView::Members(MemberList& m) {
    m("entryList", entryList_);
    m("errorLabel", errorLabel_);
}

void MagicTournamentMainView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseViewPressed.Raise(); });
    a("InvokeInfo", [this] { ShowInfoViewPressed.Raise(); });
}

void MagicTournamentMainView::ShowErrorMessage(const std::string& message) {
    errorLabel_->Set(message);
    errorLabel_->Owner().SetActive(true);
}
}  // namespace tournaments
