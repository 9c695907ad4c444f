#include "TeamCollectionCommands.h"

#include "TeamCollectionClient.h"
#include "TeamCollectionMainViewUxData.h"
#include "engine/node/templates.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/running_work.h"
#include "foundation/text/format.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

// The button that a player presses to continue. After the intro, the shelves open by themselves.
static std::string FindNextButton(IView& view) {
    return tournaments::MainScreenNavigator::FindFirstActive(view,
                                                             {"TapArea", "Go", "Close", "First"});
}

TeamCollectionCommands::TeamCollectionCommands(Commands& commands,
                                               const TeamCollectionFlowServices& services,
                                               TeamCollectionFlows& flows,
                                               const TeamCollectionClient& client,
                                               const IViewStack& viewStack,
                                               const IMainViewController& mainViews)
    : commands_(commands),
      services_(services),
      flows_(flows),
      client_(client),
      viewStack_(viewStack),
      navigator_(commands, viewStack, mainViews, FindNextButton) {
    commands.Add("TeamCollection.Print", "Prints what the player's team has collected",
                 [this] { return Print(); });
    commands.Add("TeamCollection.Open",
                 "Presses the side button, and waits until the shelves stop moving",
                 [this] { return Open(); });
    commands.Add("TeamCollection.Sample", "Shows the shelves of a made-up team",
                 [this] { return ShowSample(); });
    commands.Add("TeamCollection.Claim", "Opens the chest of a shelf", {{"threshold"}},
                 [this](int threshold) { return Claim(threshold); });
    commands.Add("TeamCollection.Settle", "Goes through the end of a run, and collects its prizes",
                 [this] { return Settle(); });
    commands.Add("TeamCollection.Points", "Gives points, like a won level", {{"amount"}},
                 [this](int amount) { return Give(amount); });
}

// ---------------------------------------------------------------- printing
void TeamCollectionCommands::PrintShelves() const {
    for (const TeamCollectionMilestoneData& shelf : services_.milestones.GetComponentData())
        PrintLine(Format("shelf {0} {1}", shelf.Id,
                         shelf.HasClaimed ? "claimed"
                         : shelf.CanClaim ? "ready"
                                          : "filling"));
}

Routine TeamCollectionCommands::Print() const {
    const TeamCollectionRun& run = services_.run;
    TeamCollectionStandings& standings = services_.standings;
    const auto state = run.GetInstanceData();
    if (!state) co_return PrintLine("run none");
    co_yield standings.UpdateLocalLeaderboard();
    PrintLine(Format("run {0} {1} {2}", run.GetFeatureId(),
                     !run.IsOn()       ? "over"
                     : run.HasJoined() ? "running"
                                       : "open",
                     std::max(run.GetSecondsLeft(), 0)));
    PrintLine(Format("team {0}", standings.GetTeamScore()));
    PrintLine(Format("own {0}", standings.GetOwnScore()));
    PrintLine(Format("unsent {0}", state->UnsubmittedPoints));
    PrintLine(Format("tier {0}", std::max(state->Tier, 0)));
    PrintShelves();
    if (const auto board = standings.GetLeaderboard())
        for (const auto& member : board->Entries())
            PrintLine(Format("member {0} {1} {2}", member.Rank, member.Score,
                             member.LeaderboardUser->Name()));
}

// ---------------------------------------------------------------- acting like the player
// Returns false if the shelves only show a sample.
bool TeamCollectionCommands::IsOpen() const {
    return flows_.IsRunningAnyFlow() &&
           dynamic_cast<const TeamCollectionMainView*>(viewStack_.ForemostView());
}

// If the calendar has a new run, returns to the main screen, where it starts.
Routine TeamCollectionCommands::StartPendingRun() {
    return navigator_.ReturnToMainScreenUntil(
        [this] { return !services_.run.IsNextRunAvailable(); });
}

// If a dialog says why the shelves can't open, it stays open.
Routine TeamCollectionCommands::Open() {
    co_yield StartPendingRun();
    if (!services_.run.HasActiveFeature()) co_return commands_.Fail(flows_.FindProblem());
    co_yield RunningWork::WaitUntilIdle();
    co_yield navigator_.PressButtonsUntil(
        [this] { return IsOpen() || navigator_.IsOnMainScreen(); });
    if (navigator_.IsOnMainScreen()) {
        co_yield commands_.Run("Input.Press TeamCollection");
        co_yield RunningWork::WaitUntilIdle();
    }
    if (IsOpen()) co_return;
    const std::string why = flows_.FindProblem();
    commands_.Fail(why.empty() ? "Another view is open" : why);
}

// Opens the shelves again, because they aren't refreshed while they're open.
Routine TeamCollectionCommands::Claim(int threshold) {
    co_yield navigator_.PressButtonsUntil([this] { return navigator_.IsOnMainScreen(); });
    co_yield Open();
    if (!IsOpen()) co_return;
    const auto all = services_.milestones.GetComponentData();
    const auto shelf = std::ranges::find(all, threshold, &TeamCollectionMilestoneData::Id);
    const char* const why = shelf == all.end()       ? "There is no such chest"
                            : shelf->HasClaimed      ? "That chest is already open"
                            : !shelf->HasContributed ? "The player hasn't brought any points"
                            : !shelf->CanClaim       ? "That shelf isn't full yet"
                                                     : nullptr;
    if (why) co_return commands_.Fail(why);
    co_yield commands_.Run(Format("Input.Press Chest{0}", shelf - all.begin()));
}

// If the final standings don't arrive within seconds, the end is only shown at a later return.
Routine TeamCollectionCommands::Settle() {
    const TeamCollectionRun& run = services_.run;
    if (!run.HasActiveFeature() || run.IsOn()) co_return commands_.Fail("No team event has ended");
    if (!services_.connection.IsConnected()) co_return commands_.Fail(flows_.FindProblem());
    const std::string ended = run.GetFeatureId();
    co_yield navigator_.ReturnToMainScreenUntil([&] { return run.GetFeatureId() != ended; });
    if (run.GetFeatureId() == ended) co_return commands_.Fail(flows_.FindProblem());
    if (services_.milestones.LastPaidRunId() != ended)
        commands_.Fail("The event has ended without a prize for the player");
}

// ---------------------------------------------------------------- for trying things out
Routine TeamCollectionCommands::Give(int amount) {
    co_yield StartPendingRun();
    const GameItemAmount points{
        {TeamCollectionStandings::DOMAIN_ID, TeamCollectionStandings::TEAM_COLLECTION_POINTS},
        amount};
    if (const auto can = services_.standings.CanConsumeGameItem(points); !can)
        co_return commands_.Fail(can.error());
    client_.GivePoints(amount);
    co_yield services_.standings.UpdateLocalLeaderboard();
}

// Uses the look of the current run. The player doesn't have to be in a team.
Routine TeamCollectionCommands::ShowSample() {
    co_yield StartPendingRun();
    if (!services_.run.HasActiveFeature()) co_return commands_.Fail("There is no team event now");
    if (!services_.assets.AreAssetsAvailable())
        co_return commands_.Fail("Its pictures haven't been downloaded yet");
    const auto* const sample = Templates::Current().FindData<TeamCollectionMainViewUxData>(
        TeamCollectionMainViewUxData::path);
    const Ref<TeamCollectionMainView> view = services_.assets.Get().CreateMainView();
    view->Show(sample->Team(), sample->Data());
    ViewAnswer<TeamCollectionScreen::ScreenAction> answer;
    answer.AnswerWith(view->ActionChosen);
    FiberCtrl::Pool().Run(ShowUntil(services_.views, view, answer));
}
