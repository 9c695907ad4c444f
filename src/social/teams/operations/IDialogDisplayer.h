// The dialogs about teams. Closing one without an answer counts as "no". Texts must be translated.
// In SwitchTeamInfo, names are as the players have typed them.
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
    // With the buttons "Yes" and "No".
    virtual Routine ShowConfirmationDialog(std::string header, std::string message,
                                           EnumeratorResult<bool> result) = 0;
    // The same, but "Yes" is the main button, because founding a team is what the player wants.
    virtual Routine ShowFoundingDialog(std::string header, std::string message,
                                       EnumeratorResult<bool> result) = 0;
    virtual Routine ShowInfoMessage(std::string header, std::string message) = 0;
    virtual Routine ShowErrorMessage(std::string error) = 0;
    virtual Routine ShowSwitchTeamDialog(SwitchTeamInfo teams, EnumeratorResult<bool> result) = 0;

    // There is only one wait message at a time. The first call that closes it does so for all
    // callers.
    virtual void ShowWaitMessage() = 0;
    virtual void CloseWaitMessage() = 0;
};
}  // namespace teams
