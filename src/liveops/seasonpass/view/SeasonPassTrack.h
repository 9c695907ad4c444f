// The track of a season: a column for each stage, with a card in each row, and the vault at the
// end.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/canvas/scroll_view.h"
#include "liveops/seasonpass/ISeasonPassRewards.h"
#include "liveops/seasonpass/SeasonPassClientConfig.h"
#include "ui/views/stack/GenericView.h"

class Clip;
class SeasonPassAssetLoader;
class SeasonPassRewardCard;
class SeasonPassRules;
class SeasonPassSystemComposer;
class Text;

// ---------------------------------------------------------------- a stage
struct SeasonPassStageData {
    SeasonPassRewardState FreeReward, PremiumReward;
    int StageNumber = 0;
    bool IsLocked = false, ShowVerticalLock = false;
};

// The number below a stage. Until the stage is reached, a bar is shown as well.
class SeasonPassStageProgress : public Component {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(int stageNumber, bool isLocked) const;

private:
    void SetProgress(float progress) const;

    Ref<Text> unlockedStageNumber_, lockedStageNumber_;  // each on its badge
    Ref<Node> widthTransform_;
    Ref<Clip> rectMask2D_;
    float paddingBase_ = 0;
};

class SeasonPassStage : public Component {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const SeasonPassStageData& data);
    void Fit(float height) const;  // keeps the proportions

    Event<const SeasonPassRewardIdentifier&> RewardClaimPressed;

private:
    void Show(SeasonPassRewardCard& card, Connection& pressed, const SeasonPassRewardState& state);

    Ref<Node> content_;  // keeps its size; Fit only changes its scale
    Ref<SeasonPassRewardCard> freeCard_, premiumCard_;
    Ref<Node> verticalLock_;
    Ref<SeasonPassStageProgress> stageProgress_;
    Connection freePressed_, premiumPressed_;
};

// ---------------------------------------------------------------- the vault
struct SeasonPassVaultWidgetData {
    SeasonPassVaultSetup Setup;
    bool IsActive = false, IsReached = false, IsFull = false;
    int FillAmount = 0, CurrentStageProgress = 0;
};

// Shows a node only in a certain state of the vault.
class SeasonPassVaultPivots : public Component {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const SeasonPassVaultWidgetData& data) const;

private:
    Ref<Node> visualsPivot_;
    bool showWhenReached_ = false, showWhenActive_ = false, showWhenFull_ = false;
};

class SeasonPassVaultWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;  // its size may have changed
    void Inject(SeasonPassSystemComposer& season, SeasonPassRules& rules);

private:
    void UpdateComponent();

    Ref<Text> progressText_;
    Ref<Clip> progressBarMask_;
    std::vector<Ref<SeasonPassVaultPivots>> pivots_;
    const SeasonPassRules* rules_ = nullptr;
    float progress_ = 0;
    std::vector<Connection> changed_;
};

// ---------------------------------------------------------------- the screen
class SeasonPassMainView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnEndOfFrame() override;  // the window's size may have changed

    void Inject(SeasonPassAssetLoader& assets) { assets_ = &assets; }
    // Only rebuilds the columns if their number has changed. A currentStage of -1 means that no
    // stage is reached.
    void UpdateVisuals(const ISeasonPassRewardModel::States& rewards, int currentStage);

    Event<> Dismissed;
    Event<const SeasonPassRewardIdentifier&> RewardClaimPressed;

private:
    void Rebuild(std::size_t stages);
    void ScrollTo(int stage) const;

    Ref<Node> horizontalLayoutGroup_;
    Ref<ScrollView> scrollRect_;
    Ref<Node> vaultWidget_;
    float seasonPassStagesPadding_ = 0;

    SeasonPassAssetLoader* assets_ = nullptr;
    std::vector<Ref<SeasonPassStage>> instantiatedStages_;
    std::vector<Connection> pressed_;
    int shownStage_ = 0;
    float fittedHeight_ = 0;
    bool mustScroll_ = false;
};
