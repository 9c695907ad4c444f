// Console commands "Support.…", which do what players do at the support desk.
#pragma once
#include <memory>

class Commands;
class Routine;
struct ISupportedAttachments;
struct IViewStack;

namespace support {
class SupportCloud;
class UserSupportIntegration;
struct IConversations;
struct IUser;
struct SupportNavigation;

struct SupportCommandServices {
    Commands& commands;
    const IViewStack& viewStack;
    const IUser& user;
    IConversations& conversations;
    SupportCloud& cloud;
    const UserSupportIntegration& integration;
    const ISupportedAttachments& gameAttachments;
};

class SupportCommands {
public:
    explicit SupportCommands(const SupportCommandServices& services);

private:
    Routine Go(std::shared_ptr<SupportNavigation> navigation) const;
    Routine Write(std::string text) const;
    Routine SendPicture(std::string file) const;
    Routine Claim() const;
    Routine Restore() const;
    Routine Print() const;
    void PrintCatalogue() const;

    const SupportCommandServices& services_;
};
}  // namespace support
