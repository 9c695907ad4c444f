// The themes of the team event. Besides the intro, the info and the button, they have these
// templates:
//
//   TeamCollectionMainView.json, TeamCollectionNotInTeam.json, TeamCollectionLeaveTeamView.json,
//   TeamCollectionConsequenceToken.json
#pragma once
#include "TeamCollectionViews.h"
#include "liveops/progression/ProgressionFeatureAssets.h"
#include "social/teamevents/TeamCollectionState.h"

struct TeamCollectionAssetModel : ProgressionFeatureAssetModel {
    using ProgressionFeatureAssetModel::ProgressionFeatureAssetModel;
    TeamCollectionMainView& CreateMainView() {
        return Create<TeamCollectionMainView>("TeamCollectionMainView");
    }
    TeamCollectionScreen& CreateNotInTeamView() {
        return Create<TeamCollectionScreen>("TeamCollectionNotInTeam");
    }
    TeamCollectionScreen& CreateLeaveTeamView() {
        return Create<TeamCollectionScreen>("TeamCollectionLeaveTeamView");
    }
    std::unique_ptr<Node> CreateConsequenceToken() {
        return Copy("TeamCollectionConsequenceToken");
    }
};

using TeamCollectionAssets =
    ProgressionFeatureAssets<TeamCollectionAssetModel, TeamCollectionMetaData>;
