// The Golden Thimble's views, including its standings.
#pragma once
#include "LumoraEocRewardBox.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "social/tournaments/common/ITournamentLeaderboard.h"
#include "ui/views/stack/GenericView.h"

class Bar;
class PersonRow;
class ScrollView;

namespace tournaments {
class LumoraEocTournamentIntroView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void DisableObjectsBeforeClosing() const { token_->SetActive(false); }
    Event<> ClosePressed, InfoPressed;

private:
    Ref<Node> token_;
};

class LumoraEocTournamentInfoView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<> ClosePressed;
};

class LumoraEocTournamentErrorView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetErrorMessage(const std::string& message) const;
    Event<> ConfirmClicked;

private:
    Ref<Text> errorMessage_;
};

// ---------------------------------------------------------------- the standings
// A row of the standings.
class LumoraEocLeaderboardEntry : public Component {
public:
    void Members(MemberList& m) override;
    void SetPlayerData(int rank, const ILeaderboardUser& user, int score, bool isPlayer) const;
    Node& Rewards() const { return *rewards_; }

private:
    Ref<PersonRow> person_;
    Ref<Text> rankLabel_, scoreLabel_;
    Ref<Node> rewards_, gold_, silver_, bronze_, plain_, you_;
};

class LumoraEocTournamentLeaderboardGroupSeparator : public Component {
public:
    void Members(MemberList& m) override;
    void SetText(const std::string& text) const;

private:
    Ref<Text> label_;
};

class LumoraEocLeaderboardWidget : public Component {
public:
    void Members(MemberList& m) override;
    bool UseEndEntry() const { return useEndEntry_; }

    void ShowLoading() const;
    void ShowError(const std::string& message) const;
    Node& ShowEntries() const;            // returns the node for the rows
    void FocusOn(const Node& row) const;  // also shows some rows after it

private:
    Ref<ScrollView> entryList_;
    Ref<Text> errorText_;
    Ref<Node> loadingPivot_;
    bool useEndEntry_ = false;
};

// A bar with the player's progress. The three largest individual goals are marked on it.
class LumoraEocTournamentStretchGoals : public Component {
public:
    void Members(MemberList& m) override;
    void HideAll() const;
    void SetProgress(float progress) const;
    // Marker 0 is the largest goal.
    void SetMarker(std::size_t marker, float positionRatio,
                   std::vector<std::unique_ptr<Node>> rewards, const std::string& text) const;
    static Routine AnimateProgress(Ref<LumoraEocTournamentStretchGoals> goals, float start,
                                   float end);

private:
    std::vector<Ref<Node>> markers_;
    std::vector<Ref<LumoraEocTournamentRewardBox>> rewardBoxes_;
    Ref<Bar> bar_;
    Curve durationCurve_, animationCurve_;
};

class LumoraEocLeaderboardView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return areGoalsPaid; }

    LumoraEocTournamentStretchGoals& StretchGoals() const { return *stretchGoals_; }
    LumoraEocLeaderboardWidget& LeaderboardWidget() const { return *leaderboardWidget_; }

    Event<> ClosePressed, ShowInfoView;
    bool areGoalsPaid = false;  // nothing more will be paid, so the view can close

private:
    Ref<LumoraEocTournamentStretchGoals> stretchGoals_;
    Ref<LumoraEocLeaderboardWidget> leaderboardWidget_;
};

class LumoraEocTournamentEndView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    LumoraEocLeaderboardWidget& LeaderboardWidget() const { return *leaderboardWidget_; }
    void SetRank(int rank, int score) const;
    Node* SetRewards(bool hasRewards) const;  // returns the node for the prize, or null

    Event<> ClaimPressed;

private:
    Ref<Text> rank_, score_, buttonText_;
    Ref<Node> rewardPivot_, noRewardsPivot_, hasRewardPivot_;
    Ref<LumoraEocLeaderboardWidget> leaderboardWidget_;
};
}  // namespace tournaments
