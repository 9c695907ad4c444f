// Shimmerfest's views, and the rows of its standings.
#pragma once
#include "economy/grants/GameItemId.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "social/tournaments/common/ITournamentLeaderboard.h"
#include "ui/views/stack/GenericView.h"

class CanvasGroup;
class GameItemRewardInstantiator;
class PersonRow;
class Text;

namespace tournaments {
class MagicTournamentInfoView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("InvokeClose", [this] { CloseViewPressed.Raise(); });
    }
    Event<> CloseViewPressed;
};

// A view that can offer a retry.
class MagicTournamentOfferView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return !isBusy; }

    void ShowRetry(bool isOffered, int cost, bool unlimitedLivesEnabled);
    const Ref<Node>& CostIconRect() const { return costIcon_; }

    Event<> CloseClicked, RetryButtonPressed;
    bool isBusy = false;  // while coins fly or the shop is open

private:
    Ref<Node> retryButton_, currency_, unlimitedLives_, costIcon_;
    Ref<Text> priceText_;
};

class MagicTournamentIntroView : public MagicTournamentOfferView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(bool isRetry, int cost, bool unlimitedLivesEnabled);

    Event<> StartClicked;

private:
    Ref<Node> startButton_;
};

class MagicTournamentEndView : public MagicTournamentOfferView {
public:
    void Members(MemberList& m) override;

    // Each of these shows one button: Claim, Continue or Retry. With Retry, players can also just
    // take their prize.
    void SetUnclaimedState();
    void SetClaimedState();
    void SetRetryState(int retryCost, bool unlimitedLivesEnabled, bool prizeWaits);
    void SetNoRewardState();
    void SetRank(int rank);
    void SetReward(const std::optional<GameItemsPackage>& endReward);

private:
    Ref<Node> exitButton_, claimButton_, continueButton_, takeButton_, rewardPackageWidget_;
    Ref<Text> rankLabel_;
    Ref<GameItemRewardInstantiator> rewards_;
};

// ---------------------------------------------------------------- the standings
class MagicTournamentLeaderboardEntry : public Component {
public:
    struct Data {
        std::string Name;
        ::Avatar Avatar;
        int Index = 0;  // from 1; the row shows this number, not the rank
        int Count = 0;  // number of rows
        int Rank = 0, Score = 0;
        bool IsPlayer = false;
        std::optional<GameItemsPackage> EndReward;
    };

    void Members(MemberList& m) override;
    void UpdateVisuals(const Data& entryData);

private:
    Ref<PersonRow> person_;
    Ref<Text> rankLabel_, scoreLabel_;
    Ref<Node> backgroundDefault_, backgroundPlayer_, rankBackground_;
    Ref<CanvasGroup> jarLight_;  // brightest in the first row
    Ref<GameItemRewardInstantiator> rewards_;
};

class MagicTournamentMainView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    Node& EntryList() const { return *entryList_; }
    void ShowErrorMessage(const std::string& message);

    Event<> CloseViewPressed, ShowInfoViewPressed;

private:
    Ref<Node> entryList_;
    Ref<Text> errorLabel_;
};
}  // namespace tournaments
