/*
 * Shows a start view before a main level and turns the player's press into a yes or no for the
 * caller, or starts at once for players with little progress. MainPrePlaySystem picks one of the
 * two flows at each creation. The longer one creates the view, fills it from the session data,
 * shows it, and then waits step by step until start or close is pressed or the view is gone. The
 * answer travels back through wasAbandoned.
 */
#include "MainPreGame.h"

#include "board/play/IGameboardFacade.h"
#include "board/view/board/AddLook.h"
#include "board/view/goals/VisualGoalSlot.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "level/context/ILevelPlayingContextVisuals.h"
#include "level/next/ILevelInfo.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "ui/toolkit/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"

// ---------------------------------------------------------------- the view
void MainPreGameView::Members(MemberList& m) {
    m("titleLabel", titleLabel_);
    m("goals", goals_);
    m("goalSlot", goalSlot_);
}

void MainPreGameView::Actions(ActionList& a) {
    a("ClickedStart", [this] { StartClicked.Raise(); });
    a("ClickedClose", [this] { CloseClicked.Raise(); });
}

void MainPreGameView::Initialize(const ILevelInfo& levelInfo, const IGameboardFacade& gameboard) {
    titleLabel_->Set(Format(L::Get("Level {0}"), levelInfo.LumoraLevel().LevelNumber()));
    for (auto* const visuals : Owner().FindAllBelow<ILevelPlayingContextVisuals>(Search::All))
        visuals->UpdateVisuals(levelInfo.Context());
    for (IGoalData* const goal : gameboard.GetGoalsLeft()) {
        // The look is made before the slot, so that a goal without one is skipped and leaves no
        // empty slot behind.
        auto* const icon =
            AddLook<VisualGoalPiece>("GameBoard/Goals/" + std::string(goal->PieceId()), *goals_);
        if (!icon) continue;
        icon->Initialize(goal->Colors());
        auto& slot = Assets::Create<VisualGoalSlot>(goalSlot_, *goals_);
        slot.Owner().SetLayerBelow(goals_->layer);
        slot.Initialize(*goal, *icon);
    }
}

// ---------------------------------------------------------------- the flow
static Routine AskForStart(IViewPresentation* presentation, ILevelSessionDataWriter* session,
                           EnumeratorResult<bool> wasAbandoned) {
    const Ref<MainPreGameView> view = CreateView<MainPreGameView>("PrePlayViews/MainPreGameView");
    // Registered before the first wait, and checks the Ref because the view may already be gone
    // when the routine ends.
    co_yield OnExit([view, presentation] {
        if (view) presentation->CloseAndDestroyView(*view, Animate::Yes);
    });
    view->Initialize(*session->GetCustomData<ILevelInfo>(),
                     session->GetCustomData<GameboardGetter>()->gameboard);
    std::optional<bool> starts;
    const Connection start = view->StartClicked.Connect([&starts] { starts = true; });
    const Connection close = view->CloseClicked.Connect([&starts] { starts = false; });
    presentation->ShowView(*view);
    while (!starts && view) co_yield NextStep;
    // A view that vanished without an answer leaves starts empty, which counts as abandoned, just
    // like a press on close.
    wasAbandoned.value = !starts.value_or(false);
}

Routine MainPreGameFlow::Run(PreAttemptData&, ILevelSessionDataWriter& sessionData,
                             EnumeratorResult<bool> wasAbandoned) {
    // The routine holds plain pointers, so the presentation and the session data must outlive it.
    // It doesn't touch this flow object.
    return AskForStart(&viewPresentation_, &sessionData, std::move(wasAbandoned));
}

namespace {
struct BeginAtOnce : ILevelFlowPreAttempt {
    Routine Run(PreAttemptData&, ILevelSessionDataWriter&,
                EnumeratorResult<bool> wasAbandoned) override {
        return Begin(std::move(wasAbandoned));
    }
    static Routine Begin(EnumeratorResult<bool> wasAbandoned) {
        wasAbandoned.value = false;
        co_return;
    }
};
}  // namespace

bool MainPrePlaySystem::SupportsContext(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context);
}

std::unique_ptr<ILevelFlowPreAttempt> MainPrePlaySystem::Create(const LevelPlayingContext&) {
    // With the configured level left at 2, progress 1 begins at once and progress 2 gets the view.
    if (mainProgression_.GetProgress() < config_.Get()->firstPreGameViewLevel)
        return std::make_unique<BeginAtOnce>();
    return std::make_unique<MainPreGameFlow>(viewPresentation_);
}
