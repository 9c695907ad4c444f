// The view before a main level: shows its number, its goals, and the boosters that can be picked.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "liveops/ads/rewarded/view/IRewardedAdsView.h"
#include "ui/views/stack/GenericView.h"

#include <map>

// Declares the view together with the snapshot of booster states it is drawn from. The owner of
// the view fills it first, then sends a new snapshot whenever something changes, and hears of
// clicks through the events. The view changes neither the snapshot nor the inventory; what it
// remembers is its buttons, the answer to the exit warning and whether it has opened.
class PreGameBoosterButton;
class Text;
struct IBoosterDefinition;
struct IGameboardFacade;
struct ILevelInfo;

// The boosters that are offered before a level, by their item keys.
struct PreGameBoosterState {
    // An id may be in more than one of these lists; the view then goes by the first match,
    // starting with locked.
    std::vector<std::string> locked, unlimited, free;
    std::vector<std::string> picked;  // in the order of picking
    // An id without an entry is shown with an amount of 0.
    std::map<std::string, int> available;
};

class MainPreGameView : public GenericView, public IRewardedAdsView {
public:
    static constexpr auto path = "PrePlayViews/MainPreGameView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(const ILevelInfo& flowInfo, const std::vector<IBoosterDefinition*>& boosters);
    void ShowGoals(const IGameboardFacade& gameboard);
    void UpdateBoosterState(const PreGameBoosterState& state);
    void UpdateUnlimitedTimers(std::string_view item, int secondsLeft);
    void HideAll();
    Routine RunOpenViewVisuals();
    Routine ShowWarningOnExit(std::string warningMessage, EnumeratorResult<bool> cancelExitResult);
    // Turns true once the entrance animations are over and isn't reset.
    bool AwaitsAnswer() const override { return hasOpened_; }

    Event<> Exit, Play;
    Event<const std::string&> ClickedBooster;

    std::string SupportsAdsWidgetContext() const override { return "LevelStart"; }
    void PositionAdsWidget(IRewardedAdsWidget& widget) override;

private:
    enum class WarningClickState { Undefined, CancelExit, Exit };

    void ShowWarning(bool show);
    static Routine Open(Ref<MainPreGameView> view);
    static Routine ConfirmExit(Ref<MainPreGameView> view, EnumeratorResult<bool> cancels);

    TemplatePath boosterButton_, goalSlot_;
    Ref<Node> boosterAreaParent_, goals_, rewardedAdsPivot_, exitWarning_;
    Ref<Node> noGoalsNode_;  // shown if a level has no goals
    Ref<Text> levelInfoLabel_, difficultyInfoLabel_, exitWarningText_;
    std::vector<Ref<Node>> disableWhileWarningIsRunning_;
    std::vector<Ref<PreGameBoosterButton>> buttons_;
    std::vector<Connection> clicks_;
    // Written by the warning's buttons and polled by ConfirmExit, where Undefined means no answer
    // yet.
    WarningClickState warningClickState_ = WarningClickState::Undefined;
    bool hasOpened_ = false;
};
