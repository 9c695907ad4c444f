// Saves the name and the face that the player has chosen. If one is missing, a dialog says so.
#pragma once
#include "cloud/accounts/Profile.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IErrorMessageProvider;
struct IProfileAccess;
struct ISharedViewControllersFactory;

enum class SaveProfileResult : std::uint8_t {
    No,       // the name or face is missing, or the player has closed the view
    Refused,  // the service has refused it, or can't be reached
    Yes
};

class UpdateProfileCommand {
public:
    UpdateProfileCommand(IProfileAccess& profileAccess, const IErrorMessageProvider& errorMessages,
                         ISharedViewControllersFactory& sharedViewControllers)
        : profileAccess_(profileAccess),
          errorMessages_(errorMessages),
          sharedViewControllers_(sharedViewControllers) {}

    // Sends the name unchanged, including spaces at its ends.
    Routine Execute(std::string profileName, Avatar avatar,
                    EnumeratorResult<SaveProfileResult> result);

private:
    IProfileAccess& profileAccess_;
    const IErrorMessageProvider& errorMessages_;
    ISharedViewControllersFactory& sharedViewControllers_;
};

struct DialogStrings;
struct IBasicDialogViewController;

// Shows a dialog with one button, and waits until the player has closed it.
Routine ShowAndClose(std::shared_ptr<IBasicDialogViewController> dialog, DialogStrings strings);
