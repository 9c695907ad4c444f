// The services for the team window and the views that open from it.
#pragma once
#include "LevelSelector.h"

struct IInventoryManager;
struct IMainProgressionModel;
struct IViewPresentation;

namespace teams {
struct IDialogDisplayer;
struct ITeamBanners;
struct ITeamEvents;
struct ITeamOperations;
struct ITeamSynchronizer;
struct ITeamUserAccount;
struct ITeamsAccessState;

struct TeamWindowServices {
    IViewPresentation& views;
    ITeamOperations& operations;
    ITeamUserAccount& account;
    ITeamSynchronizer& synchronizer;
    ITeamEvents& events;
    IDialogDisplayer& dialogs;
    const ITeamBanners& banners;
    const TeamDetails& details;
    const ITeamsAccessState& access;
    LevelSelector levels;
};
}  // namespace teams
