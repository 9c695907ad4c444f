// The screens of customer support. Each routine shows one, and ends when that has closed.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

namespace support {
struct IUserSupportViewControllerFactory {
    virtual ~IUserSupportViewControllerFactory() = default;
    virtual Routine ShowConversation() = 0;
    virtual Routine ShowUserInformationInput() = 0;  // asks for the player's name
    virtual Routine ShowAvailableMessages() = 0;     // tells the player that there are new messages
    virtual Routine ShowClaimEngagementRewards(std::string context) = 0;
    // Gives the player gifts whose claim was answered late, then shows new rewards to claim, then
    // reports new messages.
    virtual Routine ShowPopup() = 0;
    virtual Routine ShowBackupDialogue() = 0;
    virtual Routine ShowImageUpload() = 0;
    virtual Routine ShowUrls(std::vector<std::string> urls) = 0;
    virtual Routine ShowAlert(std::string message) = 0;
};
}  // namespace support
