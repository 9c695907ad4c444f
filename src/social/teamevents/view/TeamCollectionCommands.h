// Console commands for the team event. Some act like a player who opens the shelves and collects
// the prizes.
#pragma once
#include "TeamCollectionFlows.h"
#include "social/tournaments/common/view/MainScreenNavigator.h"

class TeamCollectionClient;

class TeamCollectionCommands {
public:
    TeamCollectionCommands(Commands& commands, const TeamCollectionFlowServices& services,
                           TeamCollectionFlows& flows, const TeamCollectionClient& client,
                           const IViewStack& viewStack, const IMainViewController& mainViews);

private:
    Routine Print() const;
    void PrintShelves() const;
    bool IsOpen() const;  // the view with the team's shelves is on top
    Routine StartPendingRun();
    Routine Open();
    Routine Claim(int threshold);
    Routine Settle();
    Routine Give(int amount);
    Routine ShowSample();

    Commands& commands_;
    const TeamCollectionFlowServices& services_;
    TeamCollectionFlows& flows_;
    const TeamCollectionClient& client_;
    const IViewStack& viewStack_;
    tournaments::MainScreenNavigator navigator_;
};
