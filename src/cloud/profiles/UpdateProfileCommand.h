// Saves the name and the face that the player has chosen. What is missing, a dialog tells.
#pragma once
#include "cloud/accounts/Profile.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IErrorMessageProvider;
struct IProfileAccess;
struct ISharedViewControllersFactory;

enum class SavedProfile : std::uint8_t {
    No,       // the player knows why
    Refused,  // by the service, or it can't be reached
    Yes
};

class UpdateProfileCommand {
public:
    UpdateProfileCommand(IProfileAccess& profileAccess, const IErrorMessageProvider& errorMessages,
                         ISharedViewControllersFactory& sharedViewControllers)
        : profileAccess_(profileAccess),
          errorMessages_(errorMessages),
          sharedViewControllers_(sharedViewControllers) {}

    // The name goes out as it is, with its blanks.
    Routine Execute(std::string profileName, Avatar avatar, EnumeratorResult<SavedProfile> result);

private:
    IProfileAccess& profileAccess_;
    const IErrorMessageProvider& errorMessages_;
    ISharedViewControllersFactory& sharedViewControllers_;
};

// A dialog with one button, until the player has closed it.
struct DialogStrings;
struct IBasicDialogViewController;
Routine ShowAndClose(std::shared_ptr<IBasicDialogViewController> dialog, DialogStrings strings);
