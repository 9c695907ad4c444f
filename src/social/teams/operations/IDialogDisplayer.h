// The dialogs about teams. Closing one without an answer counts as "no". Texts must be translated.
// In SwitchTeamInfo, names are as the players have typed them, and Loss is what becomes of a team
// that the player owns.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

namespace teams {
struct SwitchTeamInfo {
    std::string CurrentTeamName, CurrentTeamBanner, NewTeamName, NewTeamBanner, Loss;
};

struct IDialogDisplayer {
    virtual ~IDialogDisplayer() = default;
    // For steps towards what the player wants. The positive button is the main one.
    virtual Routine ShowConfirmationDialog(std::string header, std::string message,
                                           std::string positiveButton, std::string negativeButton,
                                           EnumeratorResult<bool> result) = 0;
    // For what can't be undone. The buttons are "Yes" and "No", and "No" is the main one.
    virtual Routine ShowConfirmationDialog(std::string header, std::string message,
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
