/*
 * Declares the dialogs of the team features on top of two services: a factory for shared dialogs
 * and spinners, and the presentation that shows the team views. Dialogs that wait for the player
 * are counted, so other code can ask whether one is open.
 */
#pragma once
#include "IDialogDisplayer.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"

struct IViewPresentation;

namespace teams {
class DialogDisplayer final : public IDialogDisplayer {
public:
    DialogDisplayer(ISharedViewControllersFactory& controllers, IViewPresentation& views)
        : controllers_(controllers), views_(views) {}

    Routine ShowConfirmationDialog(std::string header, std::string message,
                                   std::string positiveButton, std::string negativeButton,
                                   EnumeratorResult<bool> result) override;
    Routine ShowConfirmationDialog(std::string header, std::string message,
                                   EnumeratorResult<bool> result) override;
    Routine ShowInfoMessage(std::string header, std::string message) override;
    Routine ShowErrorMessage(std::string error) override;
    Routine ShowSwitchTeamDialog(SwitchTeamInfo teams, EnumeratorResult<bool> result) override;
    void ShowWaitMessage() override;
    void CloseWaitMessage() override;

    bool IsShowingDialog() const { return openDialogs_ > 0; }  // the wait message doesn't count

private:
    // The shared path for the confirmation without custom buttons and for info and error messages.
    // wasFirst becomes true only for the first button.
    Routine Show(std::string header, std::string message, std::string first, std::string second,
                 EnumeratorResult<bool> wasFirst);

    ISharedViewControllersFactory& controllers_;
    IViewPresentation& views_;
    // Set only while the wait message is open, and owned here.
    std::unique_ptr<ISpinnerViewController> waitSpinner_;
    // A count rather than a flag, because dialogs can overlap: if two are open and one closes, it
    // goes from 2 to 1 and a dialog still counts as showing.
    int openDialogs_ = 0;
};
}  // namespace teams
