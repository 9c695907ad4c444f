// Offers more moves for a lost board. It only shows and tells what was pressed.
#pragma once
#include "ConsequencePanels.h"
#include "ConsequencesContainer.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "level/session/IConsequence.h"
#include "liveops/ads/rewarded/view/IRewardedAdsView.h"
#include "ui/views/stack/GenericView.h"

class GameItemRewardInstantiator;
class CutsceneWidget;
class Image;
class OutOfMovesView;
class Text;
enum class ContinueLevelAction;
struct IContinueCostProvider;
struct ILevelMetricsReader;
struct IQuickRefillWidget;
struct ISpendItemAnimationFlowFactory;
struct IVisualGameboardFacade;

// On the view or below it: answers what the player has decided.
struct IOutOfMovesContinueAction {
    virtual ~IOutOfMovesContinueAction() = default;
    virtual void OnContinue(OutOfMovesView& view, ContinueLevelAction continueLevelAction) = 0;
};

class OutOfMovesView : public GenericView, public IConsequenceView, public IRewardedAdsView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(const IContinueCostProvider& costProvider,
                    const ILevelMetricsReader& metricsReader,
                    IVisualGameboardFacade& visualGameboard,
                    ISpendItemAnimationFlowFactory& animationFlowFactory);
    void SetupRewards(const IContinueCostProvider& costProvider);
    Routine AnimateContinue(const IContinueCostProvider& costProvider);
    // An offer for money may take the place of the one for coins. No: there is none.
    bool TryShowQuickRefillWidget();
    void HideQuickRefillWidget();
    void IgnoreQuitInput() { ignoreQuit_ = true; }  // it is decided
    bool AwaitsAnswer() const override { return !ignoreQuit_; }

    void ShowMissingPieces() override { panels_.SetPivotsState(true); }
    void ShowConsequencePanel() override { panels_.SetPivotsState(false); }
    void AddConsequence(std::unique_ptr<Node> consequence) override;

    std::string SupportsAdsWidgetContext() const override { return "OutOfMoves"; }
    void PositionAdsWidget(IRewardedAdsWidget& widget) override;

    Event<> ContinueClicked, GoHomeClicked;

private:
    void AddMissingGoals(const ILevelMetricsReader& metricsReader,
                         IVisualGameboardFacade& visualGameboard);

    Ref<Text> costLabel_, movesLabel_, iconMovesLabel_;
    Ref<Image> costIcon_;
    Ref<Node> layout_;
    TemplatePath goalSlot_;
    Ref<GameItemRewardInstantiator> rewards_;  // what comes with the moves
    Ref<Text> consequencesLabel_;              // asks, until there is something to lose
    Ref<ConsequencesContainer> consequencesContainer_;
    ConsequencePanels panels_;
    Ref<Node> rewardedAdsPivot_;
    std::vector<Ref<Node>> defaultContinueContent_;  // the offer for coins
    Ref<IQuickRefillWidget> quickRefillWidget_;
    ISpendItemAnimationFlowFactory* animationFlowFactory_ = nullptr;
    bool ignoreQuit_ = false;
};

// Somebody sits there with the thread that has snapped, and is glad of bought moves.
class OutOfMovesFailCharacter : public Component, public IOutOfMovesContinueAction {
public:
    void Members(MemberList& m) override;
    void OnContinue(OutOfMovesView& view, ContinueLevelAction continueLevelAction) override;

private:
    Ref<CutsceneWidget> cutsceneWidget_;
    std::string continueBought_;  // the scene that follows then
};
