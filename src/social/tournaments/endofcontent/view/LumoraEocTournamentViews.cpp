#include "LumoraEocTournamentViews.h"

#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/slider.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/time/clock.h"
#include "ui/languages/L.h"

#include <algorithm>

namespace tournaments {
// ---------------------------------------------------------------- intro, info and errors
void LumoraEocTournamentIntroView::Members(MemberList& m) { m("token", token_); }

void LumoraEocTournamentIntroView::Actions(ActionList& a) {
    a("InvokeClosePressed", [this] { ClosePressed.Raise(); });
    a("InvokeInfoPressed", [this] { InfoPressed.Raise(); });
}

void LumoraEocTournamentInfoView::Actions(ActionList& a) {
    a("InvokeClosePressed", [this] { ClosePressed.Raise(); });
}

void LumoraEocTournamentErrorView::Members(MemberList& m) { m("errorMessage", errorMessage_); }

void LumoraEocTournamentErrorView::Actions(ActionList& a) {
    a("InvokeConfirmClicked", [this] { ConfirmClicked.Raise(); });
}

void LumoraEocTournamentErrorView::SetErrorMessage(const std::string& message) const {
    errorMessage_->Set(message);
}

// ---------------------------------------------------------------- rows
void LumoraEocLeaderboardEntry::Members(MemberList& m) {
    m("person", person_);
    m("rankLabel", rankLabel_);
    m("scoreLabel", scoreLabel_);
    m("rewards", rewards_);
    m("gold", gold_);
    m("silver", silver_);
    m("bronze", bronze_);
    m("plain", plain_);
    m("you", you_, "For the player's own row, from the fourth place on");
}

void LumoraEocLeaderboardEntry::SetPlayerData(int rank, const ILeaderboardUser& user, int score,
                                              bool isPlayer) const {
    person_->Show(user.Name(), user.Avatar());
    rankLabel_->Set(std::to_string(rank));
    scoreLabel_->Set(std::to_string(score));
    gold_->SetActive(rank == 1);
    silver_->SetActive(rank == 2);
    bronze_->SetActive(rank == 3);
    plain_->SetActive(rank > 3 && !isPlayer);
    you_->SetActive(rank > 3 && isPlayer);
}

void LumoraEocTournamentLeaderboardGroupSeparator::Members(MemberList& m) { m("label", label_); }

void LumoraEocTournamentLeaderboardGroupSeparator::SetText(const std::string& text) const {
    label_->Set(text);
}

// ---------------------------------------------------------------- the list
void LumoraEocLeaderboardWidget::Members(MemberList& m) {
    m("entryList", entryList_);
    m("errorText", errorText_);
    m("loadingPivot", loadingPivot_);
    m("useEndEntry", useEndEntry_, "Uses the rows for the end of a run");
}

void LumoraEocLeaderboardWidget::ShowLoading() const { loadingPivot_->SetActive(true); }

void LumoraEocLeaderboardWidget::ShowError(const std::string& message) const {
    loadingPivot_->SetActive(false);
    entryList_->Owner().SetActive(false);
    errorText_->Owner().SetActive(true);
    errorText_->Set(message);
}

Node& LumoraEocLeaderboardWidget::ShowEntries() const {
    loadingPivot_->SetActive(false);
    errorText_->Owner().SetActive(false);
    entryList_->Owner().SetActive(true);
    return entryList_->Content();
}

void LumoraEocLeaderboardWidget::FocusOn(const Node& row) const {
    constexpr int behindIt = 2;
    const auto rows = entryList_->Content().Children();
    const auto last = std::size_t(row.Index() + behindIt);
    if (last + 1 < rows.size())
        entryList_->Show(*rows[last]);
    else
        entryList_->SetScrollPosition({0, 0});  // also shows the margin below the last row
    entryList_->Show(row);
}

// ---------------------------------------------------------------- goals
void LumoraEocTournamentStretchGoals::Members(MemberList& m) {
    m("markers", markers_, "The largest goal first");
    m("rewardBoxes", rewardBoxes_);
    m("bar", bar_);
    m("durationCurve", durationCurve_, "Seconds, depending on how much of the bar is new");
    m("animationCurve", animationCurve_);
}

void LumoraEocTournamentStretchGoals::HideAll() const {
    SetProgress(0);
    for (const Ref<Node>& marker : markers_) marker->SetActive(false);
}

void LumoraEocTournamentStretchGoals::SetProgress(float progress) const {
    bar_->value = std::clamp(progress, 0.0f, 1.0f);
}

void LumoraEocTournamentStretchGoals::SetMarker(std::size_t marker, float positionRatio,
                                                std::vector<std::unique_ptr<Node>> rewards,
                                                const std::string& text) const {
    if (marker >= markers_.size()) return;
    markers_[marker]->SetActive(true);
    markers_[marker]->position.x = bar_->Owner().GetRectangle().Size().x * positionRatio;
    rewardBoxes_[marker]->Initialize(int(marker) + 1, std::move(rewards), text);
}

Routine LumoraEocTournamentStretchGoals::AnimateProgress(Ref<LumoraEocTournamentStretchGoals> goals,
                                                         float start, float end) {
    const float duration = goals->durationCurve_(end - start);
    for (float time = 0; goals && time < duration; time += frameClock.step) {
        const float part = goals->animationCurve_.EasedAt(time / duration);
        goals->SetProgress(start + part * (end - start));
        co_yield NextStep;
    }
    if (goals) goals->SetProgress(end);
}

// ---------------------------------------------------------------- the standings
void LumoraEocLeaderboardView::Members(MemberList& m) {
    m("stretchGoals", stretchGoals_);
    m("leaderboardWidget", leaderboardWidget_);
}

void LumoraEocLeaderboardView::Actions(ActionList& a) {
    a("InvokeClosePressed", [this] { ClosePressed.Raise(); });
    a("InvokeShowInfoViewPressed", [this] { ShowInfoView.Raise(); });
}

// ---------------------------------------------------------------- the end
void LumoraEocTournamentEndView::Members(MemberList& m) {
    m("rank", rank_);
    m("score", score_);
    m("buttonText", buttonText_);
    m("rewardPivot", rewardPivot_);
    m("noRewardsPivot", noRewardsPivot_);
    m("hasRewardPivot", hasRewardPivot_);
    m("leaderboardWidget", leaderboardWidget_);
}

void LumoraEocTournamentEndView::Actions(ActionList& a) {
    a("InvokeClaimPressed", [this] { ClaimPressed.Raise(); });
}

void LumoraEocTournamentEndView::SetRank(int rank, int score) const {
    rank_->Set(rank < 1 ? "" : std::to_string(rank));
    score_->Set(std::to_string(std::max(score, 0)));
}

Node* LumoraEocTournamentEndView::SetRewards(bool hasRewards) const {
    rewardPivot_->SetActive(hasRewards);
    hasRewardPivot_->SetActive(hasRewards);
    noRewardsPivot_->SetActive(!hasRewards);
    buttonText_->Set(hasRewards ? L::Get("Claim!") : L::Get("Okay"));
    return hasRewards ? rewardPivot_.Get() : nullptr;
}
}  // namespace tournaments
