#pragma once

class Commands;
class TeamCollectionClient;
class TeamCollectionFlows;
struct TeamCollectionFlowServices;

void AddTeamCollectionCommands(Commands& commands, const TeamCollectionFlowServices& services,
                               TeamCollectionFlows& flows, const TeamCollectionClient& client);
