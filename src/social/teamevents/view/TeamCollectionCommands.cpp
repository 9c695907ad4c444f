#include "TeamCollectionCommands.h"

#include "TeamCollectionClient.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "liveops/progression/ProgressionFeatureViews.h"

#include <algorithm>

namespace {
using Services = TeamCollectionFlowServices;

void PrintShelves(const Services& s) {
    for (const TeamCollectionMilestoneData& shelf : s.milestones.GetComponentData())
        PrintLine(Format("shelf {0} {1}", shelf.Id,
                         shelf.HasClaimed ? "claimed"
                         : shelf.CanClaim ? "ready"
                                          : "filling"));
}

Routine Print(const Services* s) {
    const auto state = s->run.GetInstanceData();
    if (!state) co_return PrintLine("run none");
    co_yield s->standings.UpdateLocalLeaderboard();
    PrintLine(Format("run {0} {1} {2}", s->run.GetFeatureId(),
                     !s->run.IsOn()       ? "over"
                     : s->run.HasJoined() ? "running"
                                          : "open",
                     std::max(s->run.GetSecondsLeft(), 0)));
    PrintLine(Format("team {0}", s->standings.GetTeamScore()));
    PrintLine(Format("own {0}", s->standings.GetOwnScore()));
    PrintLine(Format("unsent {0}", state->UnsubmittedPoints));
    PrintLine(Format("tier {0}", std::max(state->Tier, 0)));
    PrintShelves(*s);
    if (const auto board = s->standings.GetLeaderboard())
        for (const auto& member : board->Entries())
            PrintLine(Format("member {0} {1} {2}", member.Rank, member.Score,
                             member.LeaderboardUser->Name()));
}

TeamCollectionMainView* FindMainView() {
    return NodeTree::Current().Root().FindBelow<TeamCollectionMainView>();
}

Routine UntilAtRest() {
    while (FindMainView() && !FindMainView()->Shelves().IsAtRest()) co_yield NextStep;
}

// Behind the intro the shelves open by themselves.
const char* WayIn() {
    const bool isIntroOpen = NodeTree::Current().Root().FindBelow<ProgressionFeatureIntroView>();
    return isIntroOpen ? "Input.Press Go" : "Input.Press TeamCollection";
}

// What is in the way has been said on the screen by then, and waits there for an answer.
Routine Open(Commands* commands, const TeamCollectionFlows* flows) {
    if (!FindMainView()) co_yield commands->Run(WayIn());
    constexpr int untilItBegins = 60;  // frames
    for (int i = 0; !FindMainView() && (i < untilItBegins || flows->IsRunningAnyFlow()); ++i) {
        if (i >= untilItBegins && !flows->WhatIsInTheWay().empty()) break;  // a dialog says so
        co_yield NextStep;
    }
    const std::string why = flows->WhatIsInTheWay();
    if (!FindMainView()) co_return commands->Fail(why.empty() ? "Something else is open" : why);
    co_yield UntilAtRest();
}

Routine Claim(Commands* commands, const Services* s, const TeamCollectionFlows* flows,
              int threshold) {
    if (!FindMainView()) co_yield Open(commands, flows);
    if (!FindMainView()) co_return;
    const auto all = s->milestones.GetComponentData();
    const auto shelf = std::ranges::find(all, threshold, &TeamCollectionMilestoneData::Id);
    const char* const why = shelf == all.end()       ? "There is no such chest"
                            : shelf->HasClaimed      ? "That chest is open already"
                            : !shelf->HasContributed ? "The player has no share in it"
                            : !shelf->CanClaim       ? "That shelf isn't full"
                                                     : nullptr;
    if (why) co_return commands->Fail(why);
    co_yield commands->Run(Format("Input.Press Chest{0}", shelf - all.begin()));
}

Routine Give(Commands* commands, const Services* s, const TeamCollectionClient* client,
             int amount) {
    const GameItemAmount points{
        {TeamCollectionStandings::DOMAIN_ID, TeamCollectionStandings::TEAM_COLLECTION_POINTS},
        amount};
    if (const auto can = s->standings.CanConsumeGameItem(points); !can)
        co_return commands->Fail(can.error());
    client->GivePoints(amount);
    co_yield s->standings.UpdateLocalLeaderboard();
}

// The standings may have to come first; then the next return shows the end.
Routine ReturnUntilItEnds(Commands* commands, const Services* s) {
    constexpr int mostReturns = 4, framesToLoad = 60;
    for (int i = 0; i < mostReturns && s->run.HasActiveFeature() && !FindMainView(); ++i) {
        co_yield commands->Run("FullScreenManager.ChangeToSameScreen");
        for (int frame = 0; frame < framesToLoad && !FindMainView(); ++frame) co_yield NextStep;
    }
}

Routine Settle(Commands* commands, const Services* s, const TeamCollectionFlows* flows) {
    if (!s->run.HasActiveFeature() || s->run.IsOn())
        co_return commands->Fail("No prizes of a team are due");
    co_yield ReturnUntilItEnds(commands, s);
    if (FindMainView()) {
        co_yield UntilAtRest();
        co_yield commands->Run("Input.Press Close");
    }
    constexpr int framesToOpen = 90;
    for (int frame = 1; flows->IsRunningAnyFlow(); ++frame) {
        co_yield NextStep;
        if (frame % framesToOpen == 0 && !NodeTree::Current().Root().FindNodes("TapArea").empty())
            co_yield commands->Run("Input.Press TapArea");
    }
}
}  // namespace

void AddTeamCollectionCommands(Commands& commands, const TeamCollectionFlowServices& services,
                               TeamCollectionFlows& flows, const TeamCollectionClient& client) {
    commands.Add("TeamCollection.Print", "What the player's team has gathered",
                 [&services] { return Print(&services); });
    commands.Add("TeamCollection.Open", "Presses the side button, until the shelves are at rest",
                 [&] { return Open(&commands, &flows); });
    commands.Add("TeamCollection.Claim", "Opens the chest of a shelf", {{"threshold"}},
                 [&](int threshold) { return Claim(&commands, &services, &flows, threshold); });
    commands.Add("TeamCollection.Settle", "Goes through the end, with its prizes",
                 [&] { return Settle(&commands, &services, &flows); });
    commands.Add("TeamCollection.Points", "Gives points as a won level does", {{"amount"}},
                 [&](int amount) { return Give(&commands, &services, &client, amount); });
}
