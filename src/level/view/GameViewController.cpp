/*
 * Builds the view around the board for one attempt at a level and connects it to the board. The
 * constructor shows the view, mounts the level's content in it, initializes the components found
 * there and then sets up goals and boosters. Initialize later makes pausing possible, the Animate
 * routines leave the opening and closing to the content, and ShutDown detaches the board from the
 * view before closing it. Components are found through a cache, which also makes sure that each
 * one is initialized before use.
 */
#include "GameViewController.h"

#include "GameboardViewController.h"
#include "StretchOver.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/goals/VisualGoalPiece.h"
#include "level/boosters/IBoosterStateInfo.h"
#include "level/boosters/IInGameBoosterPanelComponent.h"
#include "level/boosters/IIngameBoosterController.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/start/IPreGameBoosterPanelComponent.h"
#include "level/start/PreGameBoosters.h"
#include "level/widgets/DummyCollectGoalPanel.h"
#include "level/widgets/ICollectGoalPanelComponent.h"
#include "ui/views/elements/ElementIds.h"
#include "ui/views/stack/IViewPresentation.h"

#include <algorithm>
#include <typeinfo>

GameViewController::GameViewController(const GameViewControllerServices& services)
    : services_(services),
      view_(CreateView<GameView>("LevelPlaying/GameView")),
      contentInstance_(services.assets.GetGameViewContent()) {
    // The session data must contain the state reader, as it is used here and in MountContent
    // without a null check.
    const auto& playState = *services_.sessionData.GetCustomData<ILevelPlayStateReader>();
    services_.viewPresenter.ShowView(*view_);
    // Has to come before the next steps, which search below the view for visuals, components,
    // animators and pivots. Parts that the content brings along would be missed if it were mounted
    // later.
    MountContent();
    view_->UpdateContextVisuals(playState.Context());
    InitializeComponents();
    view_->SearchForAnimatorsAndPivots(view_->Root());
    view_->Initialize(playState);
    view_->SetLevelAssetInfo(services_.lumoraLevel);
    pauseClicked_ = view_->PauseButtonClicked.Connect([this] { Pause(); });
    boardPressed_ = view_->BoardPressed.Connect([this] { services_.gameboard.Visuals()->Press(); });
    // Hidden until Initialize. GameView also ignores the button's action while it is hidden, so
    // the player can't pause during the setup.
    view_->SetPauseButtonVisible(false);
    SetupGoalPanel();
    SetupInGameBoosters();
    SetupPreGameBoosters();
    view_->StartBoardFadeIn();
}

// Closes the view of a level that was cut short, for example by a restart. Its parts read the
// attempt in each frame, and the attempt is destroyed next.
GameViewController::~GameViewController() {
    if (view_) services_.viewPresenter.CloseAndDestroyView(*view_, Animate::No);
}

void GameViewController::MountContent() {
    MoveAndFill(contentInstance_->ContentRoot(), view_->Root());
    contentInstance_->Initialize(*services_.sessionData.GetCustomData<ILevelPlayStateReader>());
}

// Initializes one component of each class.
void GameViewController::InitializeComponents() {
    for (auto* const component : view_->Root().FindAllBelow<ILevelAttemptViewComponent>()) {
        // Compares the actual classes of the objects, not the interface they are found by. With
        // components of classes A, B and A again, for example, the list gets the first A and B,
        // and the second A is never initialized here.
        const auto isOfSameClass = [component](const Ref<ILevelAttemptViewComponent>& known) {
            const ILevelAttemptViewComponent& one = *known;
            return typeid(one) == typeid(*component);
        };
        if (std::ranges::none_of(cachedComponents_, isOfSameClass))
            cachedComponents_.emplace_back(*component);
    }
    // Goes through a copy, because a component's Initialize may lead to a call of
    // FindComponentByCast, which can add to the list and would invalidate the iterators of this
    // loop.
    for (const auto& component : std::vector(cachedComponents_))
        component->Initialize(services_.sessionData);
}

// Finds inactive components as well, and initializes them when they're first requested.
void* GameViewController::FindComponentByCast(Cast cast) {
    // A cached component may have been destroyed along with its node, so each reference is checked
    // first.
    for (const auto& component : cachedComponents_)
        if (void* const found = component ? cast(*component) : nullptr) return found;
    const auto all = view_->Root().FindAllBelow<ILevelAttemptViewComponent>(Search::All);
    for (auto* const component : all)
        if (void* const found = cast(*component)) {
            // Added before it is initialized, so a request for the same type during Initialize
            // finds it here instead of initializing it a second time.
            cachedComponents_.emplace_back(*component);
            component->Initialize(services_.sessionData);
            return found;
        }
    return nullptr;
}

// One panel for all controllers. As a static object it outlives each of them, so the board can
// keep its reference after a level's view is gone.
static ICollectGoalPanel& NoGoalPanel() {
    static DummyCollectGoalPanel nowhere;
    return nowhere;
}

void GameViewController::SetupGoalPanel() {
    IVisualGameboardFacade& visuals = *services_.gameboard.Visuals();
    auto* const component = FindComponent<ICollectGoalPanelComponent>();
    // The board gets a panel in any case, even if the level's content has none.
    if (!component) return visuals.InjectCollectGoalPanel(NoGoalPanel());
    visuals.InjectCollectGoalPanel(component->Panel());
    std::vector<std::pair<IGoalData*, VisualGoalPiece*>> goals;
    // Goals without an icon are left out. If the board has three goals left and there is no piece
    // for one of them, the panel is set up with two pairs.
    for (IGoalData* const goal : services_.gameboard.GetGoalsLeft())
        if (VisualGoalPiece* const icon = visuals.CreateVisualGoalPiece(goal->IconId())) {
            icon->Initialize(goal->Colors());
            goals.emplace_back(goal, icon);
        }
    component->Panel().SetupGoals(goals);
}

void GameViewController::SetupInGameBoosters() {
    auto* const panel = FindComponent<IInGameBoosterPanelComponent>();
    // Without a panel, the controller is never created, and the reset in ShutDown then has no
    // effect.
    if (!panel) return;
    // Created before the controller, which is given a reference to it.
    boosterStateInfo_ =
        services_.boosterStateInfoFactory.Create(services_.gameboard, services_.lumoraLevel);
    ingameBoosterController_ = services_.ingameBoosterControllerFactory.Create(
        services_.gameboard, *panel, *boosterStateInfo_);
    ingameBoosterController_->Initialize();
}

// In some kinds of levels, players pick these boosters in this view, before the first move.
void GameViewController::SetupPreGameBoosters() {
    // Most likely absent in levels where the boosters are picked elsewhere, so a missing panel
    // isn't an error.
    if (auto* const panel = FindComponent<IPreGameBoosterPanelComponent>())
        panel->SetupBoosterButtons(PreGameBoosters(services_.boosters));
}

// ---------------------------------------------------------------- the board's place
GameboardAnchorPosition GameViewController::GameboardPosition() const {
    return contentInstance_ ? contentInstance_->GameboardPosition()
                            : GameboardAnchorPosition::Center;
}

Node* GameViewController::GameboardRect() { return contentInstance_->GameboardRect(); }

std::optional<MinBoardSize> GameViewController::OverrideMinBoardSize() const {
    return contentInstance_->OverrideMinBoardSize();
}

// Separate from the constructor, so the caller decides when the player can start to pause.
void GameViewController::Initialize() { view_->SetPauseButtonVisible(true); }

// ---------------------------------------------------------------- opening and closing
// Other code may already have closed the view.
Routine GameViewController::AnimateIn() {
    if (!view_) return {};
    return contentInstance_->AnimateBeginning(*this, services_.gameboardViewController);
}

Routine GameViewController::AnimateOut() {
    if (!view_) return {};
    // The fade starts with this call and isn't waited for. The returned routine covers only the
    // content's own closing animation.
    view_->StartBoardFadeOut();
    return contentInstance_->AnimateEnd(*this, services_.gameboardViewController);
}

// Checks the content instead of the view, so it doesn't depend on whether the view has been closed
// first.
Routine GameViewController::CleanUp() {
    return contentInstance_ ? contentInstance_->CleanUp() : Routine();
}

// The board may stay visible after this view has closed, so it gets a dummy goal panel.
void GameViewController::ShutDown(Animate animate) {
    // Comes before the check, so the controller goes away even if the view was closed elsewhere.
    // It also has to go before the view does, because it was created with a panel that is part of
    // the view.
    ingameBoosterController_.reset();
    if (!view_) return;
    // Has to happen before the view is closed, since the board's current goal panel belongs to a
    // component in it.
    services_.gameboard.Visuals()->InjectCollectGoalPanel(NoGoalPanel());
    services_.viewPresenter.CloseAndDestroyView(*view_, animate);
}

// ---------------------------------------------------------------- pause
// Only pauses while the board takes moves, because unpausing opens the board's input, whoever has
// closed it. So to prevent pauses, for example while the player aims a booster, close this input.
void GameViewController::Pause() {
    // A click at any other time is dropped and not made up for later.
    if (pauseEnabled_ && services_.gameboard.BoardInput().IsBoardInteractable())
        services_.gameboard.Visuals()->Pause();
}

// Turns off the flag first, so no click can start a new pause after this one ends. Unpause is
// called even if the game isn't paused, and it opens the board's input, so a caller that needs the
// input closed must close it after this call.
void GameViewController::DisablePause() {
    pauseEnabled_ = false;
    services_.gameboard.Visuals()->Unpause();
}

// ---------------------------------------------------------------- factory
std::unique_ptr<IGameboardViewController>
LevelAttempControllersFactory::CreateGameboardViewController() {
    return std::make_unique<GameboardViewController>(viewPresenter_);
}

std::unique_ptr<IGameViewController> LevelAttempControllersFactory::CreateGameViewController(
    const ILevelSessionData& data, IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
    IGameViewContentAssets& assets, IGameboardViewController& gameboardViewController) {
    // The values are matched to the fields by position, so their order must follow the declaration
    // of GameViewControllerServices.
    return std::make_unique<GameViewController>(GameViewControllerServices{
        viewPresenter_, boosterStateInfoFactory_, ingameBoosterControllerFactory_, boosters_,
        gameboardViewController, data, gameboard, lumoraLevel, assets});
}
