// Offers more moves when the player has lost. The view only shows the offer and raises events.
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

// A component on the view's node or below that reacts when the player has bought moves for coins.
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
    // Shows an offer for money in place of the one for coins. Returns false if there is none.
    bool TryShowQuickRefillWidget();
    void HideQuickRefillWidget();
    void IgnoreQuitInput() { ignoreQuit_ = true; }  // the player has decided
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
    Ref<GameItemRewardInstantiator> rewards_;  // boosters that come with the moves
    Ref<Text> consequencesLabel_;              // a question, or a heading above what can be lost
    Ref<ConsequencesContainer> consequencesContainer_;
    ConsequencePanels panels_;
    Ref<Node> rewardedAdsPivot_;
    std::vector<Ref<Node>> defaultContinueContent_;  // the offer for coins
    Ref<IQuickRefillWidget> quickRefillWidget_;
    ISpendItemAnimationFlowFactory* animationFlowFactory_ = nullptr;
    bool ignoreQuit_ = false;
};

// The character who sits in this view with a snapped thread, and is glad if the player buys moves.
class OutOfMovesFailCharacter : public Component, public IOutOfMovesContinueAction {
public:
    void Members(MemberList& m) override;
    void OnContinue(OutOfMovesView& view, ContinueLevelAction continueLevelAction) override;

private:
    Ref<CutsceneWidget> cutsceneWidget_;
    std::string continueBought_;  // scene to play when the player buys moves
};
