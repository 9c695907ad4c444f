// What the window of teams and all that opens from it go by.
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
