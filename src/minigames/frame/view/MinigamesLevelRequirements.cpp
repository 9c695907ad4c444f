/*
 * Decides whether a level of a minigame may be played, and tells the player if it may not.
 * RequirementsMet asks its logic for an unmet requirement and answers at once if there is none.
 * Otherwise it shows a view with the reason and waits for the player to close it or choose to
 * play. Choosing to play asks for the minigames to be left, and schedules the start of the next
 * main level for when the view stack is down to one view.
 */
#include "MinigamesLevelRequirements.h"

#include "boot/configuration/IConfigGetter.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelFlowStarter.h"
#include "minigames/frame/IMinigame.h"
#include "story/tasks/flow/TaskActionRunner.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

// ---------------------------------------------------------------- the configuration
void MainProgressionLevelRequirement::Members(MemberList& m) {
    m("MinigameLevelNumber", MinigameLevelNumber, "The level number this requirement applies to");
    m("MainProgressionToReach", MainProgressionToReach,
      "Main progression to reach to unlock this level");
}

void MinigameLevelRequirements::Members(MemberList& m) {
    m("gameId", GameId, "Id of minigame, eg TripleMatch");
    m("MainProgressionRequirements", MainProgressionRequirements,
      "List of main progression requirements for this mini game");
}

void MinigamesLevelRequirementConfig::Members(MemberList& m) {
    m("MinigameRequirements", MinigameRequirements, "Requirements for all minigames");
}

// ---------------------------------------------------------------- what is missing
// If there are several rows for a minigame or a level, the first one wins. The player's next main
// level is GetProgress() + 1.
std::optional<LevelRequirementDescription> MainProgressionLevelRequirementLogic::FindUnmet(
    const LevelRequirementHandlerContext& context) const {
    // Without a configuration nothing is required. The same goes for a minigame or a level that
    // has no row.
    const auto config = config_.Get();
    if (!config) return {};
    const auto& games = config->MinigameRequirements;
    const auto game =
        std::ranges::find(games, context.Minigame.Id(), &MinigameLevelRequirements::GameId);
    if (game == games.end()) return {};
    const auto& levels = game->MainProgressionRequirements;
    // LevelIndex counts from 0 and the configured numbers from 1, so index 4 looks for the row of
    // level 5.
    const auto level = std::ranges::find(levels, context.LevelIndex + 1,
                                         &MainProgressionLevelRequirement::MinigameLevelNumber);
    // If level 20 has to be reached, a progress of 18 makes 19 the next level, which isn't enough.
    // A progress of 19 makes it 20, and the requirement is met.
    if (level == levels.end() || progression_.GetProgress() + 1 >= level->MainProgressionToReach)
        return {};
    return LevelRequirementDescription{
        Format(L::Get("Reach level {0} to unlock more 3D levels"), level->MainProgressionToReach)};
}

std::optional<LevelRequirementDescription> LevelRequirementLogicRegistry::FindUnmet(
    const LevelRequirementHandlerContext& context) const {
    // Logics are asked in the order they were registered, and the first unmet requirement ends the
    // search.
    for (const ILevelRequirementLogic* const logic : logics_)
        if (auto unmet = logic->FindUnmet(context)) return unmet;
    return {};
}

// ---------------------------------------------------------------- telling the player
void MinigamesLevelRequirementView::Members(MemberList& m) {
    m("reasonLabel", reasonLabel_);
    m("iconImage", iconImage_);
}

void MinigamesLevelRequirementView::Actions(ActionList& a) {
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
    a("InvokePlayClicked", [this] { PlayClicked.Raise(); });
}

void MinigamesLevelRequirementView::Show(const std::string& reason, const IMinigame& minigame) {
    reasonLabel_->Set(reason);
    iconImage_->picture = minigame.Icon();
    // A minigame without an icon hides the whole node of the image.
    iconImage_->Owner().SetActive(minigame.Icon());
}

// Waits until the minigames are closed, and only the main view is open.
static Routine StartNextLevel(const IViewStack* viewStack, ILevelFlowStarter* starter) {
    while (viewStack->Count() > 1) co_yield NextStep;
    starter->StartNextLevel();
}

Routine MinigamesLevelRequirementHandler::RequirementsMet(
    LevelRequirementHandlerContext context, EnumeratorResult<LevelRequirementResult> result) {
    const auto unmet = logic_.FindUnmet(context);
    // Written before the first wait, so the early return below already leaves a complete answer.
    // ExitMinigames stays false until the player chooses to play.
    result.value = {.RequirementsWereMet = !unmet, .ExitMinigames = false};
    if (!unmet) co_return;
    const Ref<MinigamesLevelRequirementView> view = CreateView<MinigamesLevelRequirementView>(
        "MinigamesLevelRequirements/MinigamesLevelRequirementView");
    view->Show(unmet->Description, context.Minigame);
    // Pairs each event with the answer it stands for. If neither was raised, ValueOr(false) below
    // has the same effect as closing the view.
    const ViewAnswer<bool> plays{{view->CloseClicked, false}, {view->PlayClicked, true}};
    co_yield ShowUntil(viewStack_, view, plays);
    result.value.ExitMinigames = plays.ValueOr(false);
    if (plays.ValueOr(false))
        taskActionRunner_.ScheduleAction([views = &viewStack_, starter = &levelFlowStarter_] {
            // The wait runs in a fiber of its own, so the scheduled action doesn't have to last
            // until the minigames are closed. Only the two pointers are captured, not this
            // handler, so both services must live until the next level has started.
            FiberCtrl::Pool().Run(StartNextLevel(views, starter));
        });
}
