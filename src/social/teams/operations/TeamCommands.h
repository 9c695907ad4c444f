// "Teams.Found", "Teams.Join" and the other ways to be in a team without its window. What asks the
// player something is answered as by him: "Input.Press First".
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
    struct Needs {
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

    // It goes on while scripts answer what it asks, and the next command waits for it.
    Routine Begin(Routine work);

private:
    bool HasTeam() const;  // or says that there is none
    Routine Look(Routine work);
    void AddLooking();
    void AddChanging();
    void AddInbox();

    const Needs s_;
    int atWork_ = 0;
    const std::shared_ptr<void> work_;
};
}  // namespace teams
