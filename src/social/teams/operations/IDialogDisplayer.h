// What teams say to the player, and ask. No answer counts as "no". Texts come translated; names
// that players have given come as they are.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

namespace teams {
struct SwitchTeamInfo {
    std::string CurrentTeamName, CurrentTeamBanner, NewTeamName, NewTeamBanner;
};

struct IDialogDisplayer {
    virtual ~IDialogDisplayer() = default;
    virtual Routine ShowConfirmationDialog(std::string header, std::string message,
                                           std::string positiveButton, std::string negativeButton,
                                           EnumeratorResult<bool> result) = 0;
    // "Yes" and "No".
    virtual Routine ShowConfirmationDialog(std::string header, std::string message,
                                           EnumeratorResult<bool> result) = 0;
    // The same, where "Yes" is what the player has come for.
    virtual Routine ShowFoundingDialog(std::string header, std::string message,
                                       EnumeratorResult<bool> result) = 0;
    virtual Routine ShowInfoMessage(std::string header, std::string message) = 0;
    virtual Routine ShowErrorMessage(std::string error) = 0;
    virtual Routine ShowSwitchTeamDialog(SwitchTeamInfo teams, EnumeratorResult<bool> result) = 0;

    // There is one at most; the first who closes it does so for all.
    virtual void ShowWaitMessage() = 0;
    virtual void CloseWaitMessage() = 0;
};
}  // namespace teams
