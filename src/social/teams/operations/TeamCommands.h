// "Teams.Found", "Teams.Join" and the other console commands for using teams without their window.
// If one of them opens a dialog, answer it with "Input.Press" and the name of a button, such as
// "First" or "Yes".
#pragma once
#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"

struct IInbox;
struct IProfileInboxSynchronizer;

namespace teams {
class DialogDisplayer;
struct ITeamBanners;
class TeamDetails;
struct ITeamOperations;
struct ITeamSynchronizer;
struct ITeamUserAccount;

class TeamCommands {
public:
    struct Services {
        Commands& commands;
        ITeamOperations& operations;
        ITeamSynchronizer& synchronizer;
        const ITeamUserAccount& account;
        const TeamDetails& details;
        const ITeamBanners& banners;
        const DialogDisplayer& dialogs;
        const ::IInbox& profileInbox;
        IProfileInboxSynchronizer& profileSynchronizer;
    };
    TeamCommands(Commands& commands, ITeamOperations& operations, ITeamSynchronizer& synchronizer,
                 const ITeamUserAccount& account, const TeamDetails& details,
                 const ITeamBanners& banners, const DialogDisplayer& dialogs,
                 const ::IInbox& profileInbox, IProfileInboxSynchronizer& profileSynchronizer);

    // Runs the work in the background, so that scripts can answer its questions. The next command
    // waits until it has ended or asks something.
    Routine RunInBackground(Routine work);

private:
    bool HasTeam() const;  // if not, the command fails
    Routine RunWithoutDialogs(Routine work);
    void AddPrintCommands();
    void AddChangeCommands();
    void AddInboxCommands();

    const Services services_;
    int runningCommands_ = 0;
    const std::shared_ptr<void> work_;
};
}  // namespace teams
